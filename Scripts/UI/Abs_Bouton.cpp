/*
 * Supplies the scaling, pulsing, holding and touch-area control that concrete buttons build on,
 * without reading any input itself. Pulser and Tenir each advance by one frame's time per call,
 * and Lacher resets the hold. Pulse and press write the scale as a share of ScaleInitial, which
 * Created takes from the object when it is zero.
 */
#include "Scripts/UI/Abs_Bouton.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/math/Easing.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Abs_Bouton, Component) {
    FIELD(onclick);
    FIELD(onclickID);
    FIELD(ID);
    FIELD(onPress);
    FIELD(onRelease);
    FIELD(LongPressDelay);
    FIELD(isActive);
    FIELD(fondBouton);
    FIELD(spriteBase);
    FIELD(spriteAlternatif);
    FIELD(spriteGris);
    FIELD(DoClignotement);
    FIELD(SpeedClignotement);
    FIELD(ScaleInitial);
    FIELD(Over);
    FIELD(Down);
    FIELD(doFX);
    FIELD(DoScale);
    FIELD(SmoothScale);
    FIELD(SizeForScale);
    FIELD(SpeedScale);
    FIELD(coliderDisabled);
}

void Abs_Bouton::Created() {
    if (ScaleInitial.Length() < 1e-5f) ScaleInitial = Object().LocalScale();
    if (!fondBouton) fondBouton = Get<SpriteRenderer>();
    if (fondBouton && !spriteBase) spriteBase = fondBouton->ShownSprite();
    bCollider = Get<TouchArea>();
    SetCollider(!coliderDisabled);
}

void Abs_Bouton::SetCollider(bool actif) {
    coliderDisabled = !actif;
    if (bCollider) bCollider->SetEnabled(actif);
}

// The remainder is carried over, so long frames lose no time. With a half-period of 0.25, a frame
// of 0.6 from t 0 flips the phase twice, leaves t at 0.1 and returns false, as the phase ends
// where it began.
bool Abs_Bouton::Battement::Avancer(float demiPeriode) {
    if (demiPeriode <= 0) return false;
    bool avant = phase;
    for (t += Time::Delta(); t >= demiPeriode; t -= demiPeriode) phase = !phase;
    return phase != avant;
}

void Abs_Bouton::Pulser(float demiPeriode) {
    if (!DoScale || demiPeriode <= 0) return;
    // Without SmoothScale the scale is written only in frames where the phase turns, which makes
    // it jump.
    if (!pulsation.Avancer(demiPeriode) && !SmoothScale) return;
    float u = pulsation.t / demiPeriode;
    float share = Ease(Easing::InOutQuad, pulsation.phase ? u : 1 - u);
    Object().SetLocalScale(ScaleInitial * Lerp(1.f, SizeForScale, share));
}

void Abs_Bouton::Tenir() {
    if (longPressed) return;
    tPressed += Time::Delta();
    if (tPressed <= LongPressDelay) return;
    // Set before the call, so the hold already counts as long while LongPress runs. It then fires
    // no more until Lacher.
    longPressed = true;
    LongPress();
    tPressed = 0;
}

void Abs_Bouton::Enfoncer() { Object().SetLocalScale(ScaleInitial * Down); }

Task<> Abs_Bouton::FakeDownEffect() {
    Enfoncer();
    co_await UnscaledSeconds(0.15);
    Object().SetLocalScale(ScaleInitial);
}

// Touches are answered only when the growth has ended. The size is passed on as it is, not
// multiplied by ScaleInitial.
void Abs_Bouton::Surgir(float taille, float duree, float attente) {
    Tweens::Kill(Object());
    Tweens::Scale(Object(), taille, duree).Ease(Easing::OutBack).Delay(attente).OnEnd({this, &Abs_Bouton::EnableCollider});
}
void Abs_Bouton::Rentrer(float duree, float attente) {
    // Touches stop at once, even when the shrinking itself is delayed.
    DisableCollider();
    Tweens::Kill(Object());
    Tweens::Scale(Object(), 0, duree).Ease(Easing::InBack).Delay(attente);
}
