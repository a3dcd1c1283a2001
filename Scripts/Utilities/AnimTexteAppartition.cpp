/*
 * Plays a text that pops up over an overlay and leaves with two copies behind it. Enabled starts
 * the task Show, which pulses the text, holds it, swings it and sends it off through Partir, the
 * step that each kind defines for itself. The Sortie given by a kind's constructor fits the swing
 * and the copies to that exit. At the end Show calls Fini, deactivates the object and puts
 * everything back for the next activation.
 */
#include "Scripts/Utilities/AnimTexteAppartition.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimTexteAppartition, AsyncBehaviour) {
    FIELD(MiddleY);
    FIELD(AlphaOverlay);
    FIELD(tApparition);
    FIELD(tPause);
    FIELD(tDisparition);
    FIELD(KeepOverlay);
    FIELD(SROverlay);
    REQUIRED(Texte);
    REQUIRED(TextePersistance1);
    REQUIRED(TextePersistance2);
}
DESCRIBE(AnimTexteAppartitionEtRepartEnBas, AnimTexteAppartition) {}
DESCRIBE(AnimTexteAppartitionEtRepartEnHaut, AnimTexteAppartition) {}
DESCRIBE(AnimTexteAppartitionEtRepartVersTarget, AnimTexteAppartition) {
    REQUIRED(Target);
    FIELD(scaleFinal);
}

void AnimTexteAppartition::Created() {
    if (SROverlay) SROverlay->SetAlpha(0);
    ResetPos();
}

void AnimTexteAppartition::Enabled() {
    // A play left over from an earlier activation would otherwise move the same objects as the new
    // one.
    enCours_.Stop();
    enCours_ = Show();
}

void AnimTexteAppartition::ResetPos() {
    if (SROverlay) {
        Tweens::Kill(SROverlay);
        if (!KeepOverlay) SROverlay->SetAlpha(0);
    }
    // Killed before the values are set, since a running tween would overwrite them.
    Tweens::Kill(Texte);
    Texte->SetLocalScale(0.5f);
    Texte->SetLocalPosition({0, MiddleY});
    for (const auto& copie : {TextePersistance1, TextePersistance2}) {
        Tweens::Kill(copie);
        copie->SetActive(false);
        copie->SetLocalPosition({0, sortie_.repos});
    }
}

Task<> AnimTexteAppartition::Show() {
    // Splits the exit: 0.55 s gives a swing of 0.2475 s and a departure of 0.3025 s. The second
    // copy takes 0.2 s less than the departure, so tDisparition has to stay above about 0.37.
    const float elan = 0.45f * tDisparition, depart = 0.55f * tDisparition;
    ResetPos();
    if (SROverlay) Tweens::Fade(*SROverlay, AlphaOverlay, 0.2f);
    co_await Tweens::Scale(*Texte, 1.2f, tApparition / 2);
    co_await Tweens::Scale(*Texte, 0.9f, tApparition / 2);
    co_await Tweens::MoveLocalY(*Texte, sortie_.elan, elan).Delay(tPause);

    auto suivre = [&](SceneObject& copie, float duration, float delay) {
        Partir(copie, duration, delay).OnStart({&copie, [&copie] { copie.SetActive(true); }});
    };
    suivre(*TextePersistance1, depart - 0.1f, sortie_.suite1);
    suivre(*TextePersistance2, depart - 0.2f, sortie_.suite2);
    // Only the text is awaited. Copies that are still under way when it arrives are stopped by the
    // ResetPos below.
    co_await Partir(*Texte, depart, 0);
    Fini();
    // Inactive first, so that nobody sees the text jump back.
    Object().SetActive(false);
    ResetPos();
}

Tween AnimTexteAppartitionEtRepartEnBas::Partir(SceneObject& texte, float duration, float delay) {
    return Tweens::MoveLocalY(texte, -6, duration).Delay(delay);
}

Tween AnimTexteAppartitionEtRepartEnHaut::Partir(SceneObject& texte, float duration, float delay) {
    return Tweens::MoveLocalY(texte, 10, duration).Delay(delay);
}

// The scale runs beside the move with the same times; only the move is returned, for Show to await
// or to hang OnStart on. The target's position is read when the tween is made.
Tween AnimTexteAppartitionEtRepartVersTarget::Partir(SceneObject& texte, float duration, float delay) {
    Tweens::Scale(texte, scaleFinal, duration).Delay(delay);
    return Tweens::Move(texte, Target->Position(), duration).Delay(delay);
}

void AnimTexteAppartitionEtRepartVersTarget::ResetPos() {
    AnimTexteAppartition::ResetPos();
    // The copies shrink on their way out, which the base does not undo. 0.9 is the scale that the
    // text has after its pulse.
    TextePersistance1->SetLocalScale(0.9f);
    TextePersistance2->SetLocalScale(0.9f);
}

void AnimTexteAppartitionEtRepartVersTarget::Enabled() {
    // Cleared before the play starts, so it stays false until Fini ends this one.
    animFini = false;
    AnimTexteAppartition::Enabled();
}
