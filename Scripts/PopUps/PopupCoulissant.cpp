/*
 * Slides a panel in over a veil and out again, fitted to the width of the screen. Started
 * subscribes to changes of resolution, hides the veil and calls Entrer; Sortir awaits Partir,
 * destroys the object and then runs its action. Entrer and Partir kill the running tweens first,
 * so either can cut the other short.
 */
#include "Scripts/PopUps/PopupCoulissant.h"

#include <algorithm>

#include "Scripts/Utilities/Prises.h"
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

void PopupCoulissant::Started() {
    SuivreEcran();
    Overlay->SetAlpha(0);
    Entrer();
}

void PopupCoulissant::SuivreEcran() {
    ResolutionUtils::OnResolutionChangeSimple.AddOnce({this, &PopupCoulissant::OnResize});
    OnResize();
}

void PopupCoulissant::OnResize() {
    // With the default values a view 4 wide gives 0.72, and from 5 upwards the scale stays at 0.9.
    LePopup->SetLocalScale(std::min(scaleMax, ResolutionUtils::SpriteViewWidth() * scaleMax / sizeBase));
}

void PopupCoulissant::Entrer() {
    Tweens::Kill(Overlay);
    Tweens::Fade(*Overlay, voile, 0.3f);
    Tweens::Kill(LePopup);
    LePopup->SetLocalX(depart);
    constexpr float DUREE = 0.25f;
    RetenirDoigtHatif(DUREE);
    Tweens::MoveLocalX(*LePopup, 0, DUREE).Ease(Easing::OutBack).OnEnd({this, &PopupCoulissant::PopupOk});
}

Tween PopupCoulissant::Partir() {
    constexpr float DUREE = 0.25f;
    Tweens::Kill(Overlay);
    Tweens::Fade(*Overlay, 0, DUREE);
    Tweens::Kill(LePopup);
    return Tweens::MoveLocalX(*LePopup, HORS_ECRAN, DUREE).Ease(Easing::InBack);
}

Task<> PopupCoulissant::Sortir(Action<> fin) {
    // A second call ends here and its action does not run.
    if (std::exchange(sort, true)) co_return;
    co_await Partir();
    Scene::Destroy(&Object());
    fin();
}

void PopupCoulissant::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &PopupCoulissant::OnResize}); }
