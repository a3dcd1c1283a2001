#include "Scripts/PopUps/PopupCoulissant.h"

#include <algorithm>

#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PopupCoulissant, AsyncBehaviour) {
    REQUIRED(LePopup);
    REQUIRED(Overlay);
    FIELD(voile);
    FIELD(sizeBase);
    FIELD(scaleMax);
}

static constexpr float HORS_ECRAN = -7;

void PopupCoulissant::Started() {
    ResolutionUtils::OnResolutionChangeSimple.Add({this, &PopupCoulissant::GestionScale});
    GestionScale();
    Overlay->SetAlpha(0);
    Tweens::Fade(*Overlay, voile, 0.3f);
    LePopup->SetLocalX(HORS_ECRAN);
    Tweens::MoveLocalX(*LePopup, 0, 0.25f).Ease(Easing::OutBack).OnEnd({this, [this] { OnAffiche(); }});
}

void PopupCoulissant::GestionScale() {
    LePopup->SetLocalScale(std::min(scaleMax, ResolutionUtils::SpriteViewWidth() * scaleMax / sizeBase));
}

Task<> PopupCoulissant::Sortir(Action<> fin) {
    if (std::exchange(sort, true)) co_return;
    Tweens::Kill(LePopup);
    Tweens::Fade(*Overlay, 0, 0.25f);
    co_await Tweens::MoveLocalX(*LePopup, HORS_ECRAN, 0.25f).Ease(Easing::InBack);
    Scene::Destroy(&Object());
    fin();
}

void PopupCoulissant::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &PopupCoulissant::GestionScale}); }
