#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class Drawable;
class Material;
class SpriteStencilMask;
class Text;
class TouchArea;

/// On the object of a mask: shows what lies below it only inside the mask. For lists that scroll: it can be touched only
/// inside the touch area of its object, or of the nearest parent with one.
class StencilMaskGroup : public Component {
    COMPONENT(StencilMaskGroup)
public:
    /// To call when something new lies deeper than the object's own children.
    void ForceMaj() { SetChildSpriteMasks(); }
    void ForceMajDelayed();  ///< once nothing has called it for a moment

    void Enabled() override;
    void Disabled() override;
    void ChildrenChanged() override { SetChildSpriteMasks(); }
    void LateStep() override;  ///< what took another material is cut again before it is drawn

private:
    /// Something that is cut: what it wore before, and the copy of it that it wears now.
    struct Coupe {
        Ref<Component> quoi;
        Shared<Material>* porte;  ///< a member of it
        Shared<Material> sien, copie;
    };
    struct Copie {
        Shared<Material> de, copie;
    };

    void SetChildSpriteMasks();
    void Activer(bool actif);
    void LimiterTouches();
    void Couper(Component& quoi);
    void CouperTexte(Text& text);  ///< after its layout, which may have added parts or brought another material
    Shared<Material> CopieDe(const Shared<Material>& material);

    Ref<SpriteStencilMask> stencilMask;  ///< none: the one of its object
    bool isEnabled = false;
    int MaterialIsInit = -1;             ///< the number that the copies are for
    std::vector<Coupe> coupes_;
    std::vector<Copie> copies_;
    std::vector<Ref<TouchArea>> zones_;  ///< that can be touched only inside
};
