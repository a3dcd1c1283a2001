/*
 * Gives a sprite a material with a stencil test and shares it among components of the same type
 * and number. EnsureMaterials looks the pair up in stencilMaterials, makes the material on first
 * use and counts the users; Cleanup takes one user off and drops the entry with the last. cle_
 * holds the pair that a component is counted under, so repeated calls of EnsureMaterials count it
 * once.
 */
#include "Scripts/UI/SpriteStencilMask.h"

#include <fmt/format.h>

#include <map>

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteStencilMask, Component) {
    FIELD(spriteRenderer);
    FIELD(MaskType);
    FIELD(StencilID);
    FIELD(StencilComp);
    FIELD(StencilOpPass);
    FIELD(StencilOpFail);
}

namespace {

struct Partage {
    Shared<Material> material;
    int usage = 0;
};
std::map<std::pair<StencilType, int>, Partage> stencilMaterials;

Shared<Material> Faire(StencilType type, int id, Material::Compare comparer, Material::StencilOp passe, Material::StencilOp echoue) {
    Shared<Material> material = Material::Of("tavrinEx/SpriteStencil");
    Properties& p = material->properties;
    if (type == StencilType::Mask) p.Set("_Color", CLEAR);
    p.Set("_Cutoff", type == StencilType::Mask ? 0.1f : 0);
    p.Set("_StencilID", float(id));
    p.Set("_StencilComp", float(comparer));
    p.Set("_StencilOpPass", float(passe));
    p.Set("_StencilOpFail", float(echoue));
    return material;
}

}  // namespace

PROGRAM_LOAD(SpriteStencilMask) { stencilMaterials.clear(); }

Shared<Material> SpriteStencilMask::GetStencilMaterial(StencilType stencilType, int id) {
    using enum Material::Compare;
    // In the order of StencilType, whose value is the index here.
    constexpr Material::Compare COMPARER[] = {Off, Always, Equal, NotEqual};
    auto ecrire = stencilType == StencilType::Mask ? Material::StencilOp::Replace : Material::StencilOp::Keep;
    Shared<Material> material = Faire(stencilType, id, COMPARER[int(stencilType)], ecrire, ecrire);
    material->name = fmt::format("ST_SpriteStencil_{}_{}", EnumName(stencilType), id);
    return material;
}

void SpriteStencilMask::Created() {
    if (!spriteRenderer) spriteRenderer = Get<SpriteRenderer>();
    EnsureMaterials();
}

void SpriteStencilMask::EnsureMaterials() {
    if (!spriteRenderer || !IsEnabled()) return;
    // Sprites of type None share one entry, whatever their StencilID.
    Cle cle(MaskType, MaskType == StencilType::None ? 0 : StencilID);
    if (cle_ == cle) return;
    Partage& partage = stencilMaterials[cle];
    if (!partage.material) {
        partage.material = Faire(MaskType, StencilID, StencilComp, StencilOpPass, StencilOpFail);
        partage.material->name = fmt::format("SpriteStencil_{}_{}", EnumName(MaskType), StencilID);
    }
    ++partage.usage;
    spriteRenderer->material = partage.material;
    // Cleanup reads and resets cle_, so the new pair may be stored only after it; otherwise the
    // count just added would be taken off again.
    Cleanup();
    cle_ = cle;
}

void SpriteStencilMask::Cleanup() {
    if (!cle_) return;
    auto found = stencilMaterials.find(*cle_);
    // The entry may be gone already, since stencilMaterials is cleared as a whole at PROGRAM_LOAD.
    if (found != stencilMaterials.end() && --found->second.usage < 1) stencilMaterials.erase(found);
    cle_.reset();
}
