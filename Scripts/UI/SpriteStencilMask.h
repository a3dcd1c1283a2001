#pragma once
#include <optional>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

class SpriteRenderer;

enum class StencilType { None, Mask, VisibleInsideMask, VisibleOutsideMask };

/// Makes its sprite a mask, or lets it be seen only inside or only outside the masks of the same number. A mask must be
/// drawn before what it cuts. What lies below a mask's object is cut by a StencilMaskGroup.
class SpriteStencilMask : public Component {
    COMPONENT(SpriteStencilMask)
public:
    /// A new material for that type and number.
    static Shared<Material> GetStencilMaterial(StencilType stencilType, int id);  ///< not used yet

    int StencilId() const { return StencilID; }
    void EnsureMaterials();

    void Created() override;
    void Enabled() override { EnsureMaterials(); }
    void Destroyed() override { Cleanup(); }
    void FieldsAnimated() override { EnsureMaterials(); }

private:
    using Cle = std::pair<StencilType, int>;
    void Cleanup();

    Ref<SpriteRenderer> spriteRenderer;  ///< none: the one of its object
    StencilType MaskType = StencilType::VisibleInsideMask;
    int StencilID = 1;

    // The test of a material that it makes; it shares one that others of its type and number made.

    Material::Compare StencilComp = Material::Compare::Off;
    Material::StencilOp StencilOpPass = Material::StencilOp::Keep, StencilOpFail = Material::StencilOp::Keep;

    std::optional<Cle> cle_;  ///< of the material that it holds
};
