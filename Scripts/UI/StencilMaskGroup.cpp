/*
 * Cuts what lies below an object to a mask by giving each drawn component a copy of its material
 * that tests the stencil number. SetChildSpriteMasks is the centre: it gives back the earlier
 * materials, cuts anew if the group is enabled, and then limits the touch areas. Enabling,
 * disabling, changed children and, through LateStep, a replaced material lead to it. coupes_
 * records who wears which copy, and copies_ keeps one copy per source material.
 */
#include "Scripts/UI/StencilMaskGroup.h"

#include <algorithm>

#include "Scripts/UI/SpriteStencilMask.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/data/Describe.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(StencilMaskGroup, Component) {
    FIELD(stencilMask);
    METHOD(ForceMaj);
}

namespace {

/// Where a component keeps its material, or null when it draws nothing.
Shared<Material>* LookOf(Component& component) {
    if (auto* drawable = dynamic_cast<Drawable*>(&component)) return &drawable->material;
    if (auto* part = dynamic_cast<TextPart*>(&component)) return &part->material;
    return nullptr;
}

}  // namespace

void StencilMaskGroup::Enabled() {
    if (!stencilMask) stencilMask = Get<SpriteStencilMask>();
    Activer(true);
}

void StencilMaskGroup::Disabled() { Activer(false); }

void StencilMaskGroup::Activer(bool actif) {
    // Set before SetChildSpriteMasks, which reads it to choose between cutting anew and only
    // giving back.
    isEnabled = actif;
    // Its own object would never come back with its parents.
    if (stencilMask && &stencilMask->Object() != &Object()) stencilMask->Object().SetActive(actif);
    SetChildSpriteMasks();
}

void StencilMaskGroup::SetChildSpriteMasks() {
    if (!stencilMask) return;
    // Copies carry the mask's number, so they are dropped when it has changed. MaterialIsInit
    // takes the new number here, before CopieDe writes it into new copies.
    if (std::exchange(MaterialIsInit, stencilMask->StencilId()) != stencilMask->StencilId()) copies_.clear();

    std::vector<Coupe> avant = std::exchange(coupes_, {});
    std::vector<Ref<Component>> dessous;
    if (isEnabled) dessous = Object().GetAll<Component>();
    for (const Coupe& coupe : avant) {
        if (!coupe.quoi) continue;
        if (*coupe.porte == coupe.copie) *coupe.porte = coupe.sien;  // otherwise it got another one meanwhile
        // What is still below keeps its laidOut handler, and AddOnce further down adds no second
        // one.
        if (isEnabled && coupe.quoi->Object().IsBelow(Object())) continue;
        if (auto text = coupe.quoi.As<Text>()) text->laidOut.Remove({this, &StencilMaskGroup::CouperTexte});
    }
    for (const Ref<Component>& component : dessous) {
        if (component->Get<SpriteStencilMask>() == stencilMask) continue;
        Couper(*component);
        if (auto text = component.As<Text>()) text->laidOut.AddOnce({this, &StencilMaskGroup::CouperTexte});
    }
    LimiterTouches();
}

void StencilMaskGroup::LateStep() {
    const auto change = [](const Coupe& coupe) { return coupe.quoi && *coupe.porte != coupe.copie; };
    if (std::any_of(coupes_.begin(), coupes_.end(), change)) SetChildSpriteMasks();
}

void StencilMaskGroup::LimiterTouches() {
    // Earlier limits are lifted first, so areas that have left the object, or whose group is now
    // disabled, keep none.
    for (const Ref<TouchArea>& zone : zones_)
        if (zone) zone->within = {};
    zones_.clear();
    Ref<TouchArea> dedans = Object().GetInParents<TouchArea>();
    if (!isEnabled || !dedans) return;
    for (const Ref<TouchArea>& zone : Object().GetAll<TouchArea>()) {
        // The limiting area may be the object's own, and it must not be limited by itself.
        if (zone == dedans) continue;
        zone->within = dedans;
        zones_.push_back(zone);
    }
}

void StencilMaskGroup::Couper(Component& quoi) {
    Shared<Material>* porte = LookOf(quoi);
    if (!porte) return;
    auto* text = dynamic_cast<Text*>(&quoi);
    Shared<Material> sien = *porte;
    *porte = CopieDe(text ? text->Look() : sien ? sien : Material::Sprite());
    // sien may be null, and then null is put back later, although the copy was made from another
    // material.
    coupes_.push_back({quoi, porte, sien, *porte});
}

void StencilMaskGroup::CouperTexte(Text& text) {
    if (!isEnabled) return;
    for (Component* component : text.Object().Components()) {
        const Shared<Material>* porte = LookOf(*component);
        auto coupe = [&](const Coupe& c) { return c.quoi == component && c.copie == *porte; };
        // Only parts that do not wear a recorded copy are cut, so the others get no second entry.
        if (porte && std::find_if(coupes_.begin(), coupes_.end(), coupe) == coupes_.end()) Couper(*component);
    }
    ForceMajDelayed();  // a row that is written anew may have new pictures too
}

void StencilMaskGroup::ForceMajDelayed() { SetTimeout::Add({this, &StencilMaskGroup::ForceMaj}, 0.2f); }

Shared<Material> StencilMaskGroup::CopieDe(const Shared<Material>& material) {
    for (const Copie& copie : copies_)
        if (copie.de == material) return copie.copie;
    Shared<Material> copie = material->Clone();
    copie->properties.Set("_Stencil", float(MaterialIsInit));
    copie->properties.Set("_StencilComp", float(Material::Compare::Equal));
    copies_.push_back({material, copie});
    return copie;
}
