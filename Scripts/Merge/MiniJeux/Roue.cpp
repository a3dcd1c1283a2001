/*
 * Spins a wheel and moves the flap that its pegs strike. LancerLaRoue starts the coroutine
 * Tourner, which speeds up, holds its speed until SetPositionArret has named a segment and a full
 * turn is done, then eases to the stop angle; ForceStop cuts the first phases short. The angle
 * decreases as the wheel turns. Meanwhile FrameStep derives the flap's position from angle_, which
 * the coroutine updates.
 */
#include "Scripts/Merge/MiniJeux/Roue.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Audio/SFXManager.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/math/Easing.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Roue, AsyncBehaviour) {
    REQUIRED(ParentSpin);
    REQUIRED(Spin);
    REQUIRED(TaquetTransform);
    REQUIRED(SpinFlou);
    FIELD(spinrapidemult);
    FIELD(decalageRotationBase);
    FIELD(spinrapidestop);
    FIELD(minActionStop);
    FIELD(vitesseMinAcceleration);
}

static constexpr float SEGMENT = 60;

void Roue::InitRoue() { SpinFlou->color.a = 0; }

void Roue::Started() {
    Started_ = true;
    InitRoue();
    // Makes up for a launch that was asked before the component had started.
    if (std::exchange(SpinWaiting, false)) LancerLaRoue();
}

void Roue::LancerLaRoue() {
    if (Destroyed_ || SpinEnCours) return;
    if (!Started_) {
        SpinWaiting = true;
        return;
    }
    Tweens::Kill(*Spin);
    // Forgets the previous target, so SetPositionArret has to come after this point or it is lost.
    IndexPosFinal = -1;
    SpinEnCours = true;
    Tourner();
}

void Roue::SetPositionArret(int posFinal) { IndexPosFinal = posFinal; }

void Roue::ForceStop() {
    if (decelerating) return;
    accelerating = false;
    decelerating = true;
    Ralentir();
}

void Roue::Ralentir() {
    // ForceStop and the slowing phase both come here; the flag lets onDeccelerate fire once per
    // spin.
    if (!std::exchange(ralentit, true)) onDeccelerate();
}

float Roue::DefinirPositionArret(int position, std::optional<bool> minOuMax) {
    constexpr float DECALAGE = 24, DEMI_PICOT = 2.05f, TAQUET = 9.35f;
    // Position 2 gives 206.05 to 254.65 degrees: 24 + 60 * 3 + 2.05 and 24 + 60 * 4 - 9.35. With
    // no target, -1 lands a whole turn above position 5, hence on the same segment.
    const float bas = DECALAGE + SEGMENT * float(5 - position) + DEMI_PICOT, haut = DECALAGE + SEGMENT * float(6 - position) - TAQUET;
    return minOuMax ? (*minOuMax ? haut : bas) : Random::Range(bas, haut);
}

Task<> Roue::Tourner() {
    constexpr float VITESSE_MAX = 720, VITESSE_ARRET = 120, FIN = 0.85f;
    SFXSpinManager::PlayFX(SpinSFX::SpinLoop, true, 1, true);
    isSpinning = SpinRapide = accelerating = true;
    decelerating = ralentit = false;
    const float depart = Spin->LocalAngle();
    float parcouru = 0, vitesse = 10;

    while (accelerating) {
        const bool lente = vitesse < vitesseMinAcceleration;
        // Grows per frame, not per second: 10, 50, 250, then 720 instead of 1250. With the default
        // threshold of 250, onAccelerate fires on the second frame.
        vitesse = std::min(vitesse * 5, VITESSE_MAX);
        if (lente && vitesse >= vitesseMinAcceleration) onAccelerate();
        if (vitesse >= VITESSE_MAX) accelerating = false;
        Tourner(depart - (parcouru += vitesse * Time::Delta()));
        co_await WaitForNextFrame();
    }
    while (!decelerating) {
        if (IndexPosFinal >= 0 && parcouru > 360) decelerating = true;
        Tourner(depart - (parcouru += vitesse * Time::Delta()));
        co_await WaitForNextFrame();
    }
    Tweens::Fade(*SpinFlou, 0, 0.2f);

    const float debut = angle_, arret = DefinirPositionArret(IndexPosFinal);
    float reste = arret - debut;
    while (reste > -360) reste -= 360;
    // The loop above leaves at least one full turn, always downwards. From -500 to 206.05, reste
    // goes from 706.05 to -373.95, which takes about 3.1 seconds.
    const float duree = -reste / VITESSE_ARRET;
    const double quand = Time::Now();
    bool presque = false;
    while (SpinEnCours) {
        const float t = float(Time::Now() - quand) / duree;
        // At 0.85 the easing has covered all but 0.15^5 of the way, about 0.03 degrees of 374, so
        // the jump to arret after the loop cannot be seen.
        if (t >= FIN) SpinEnCours = false;
        if (t >= minActionStop && !std::exchange(presque, true)) onStop();
        if (t > spinrapidestop && std::exchange(SpinRapide, false)) {
            SFXSpinManager::StopSFX(SpinSFX::SpinLoop);
            Ralentir();
        }
        Tourner(debut + Ease(Easing::OutQuint, std::min(t, 1.f)) * reste);
        if (SpinEnCours) co_await WaitForNextFrame();
    }
    Tourner(arret);
    SpinFlou->color.a = 0;
    isSpinning = decelerating = false;
}

void Roue::Tourner(float angle) {
    angle_ = angle;
    Spin->SetLocalAngle(angle);
}

void Roue::FrameStep() {
    // The second test lets the flap finish its fall after the wheel has stopped.
    if (isSpinning || taquet_ > 0) BattreTaquet();
}

/// A peg lifts the flap, which falls back behind it.
void Roue::BattreTaquet() {
    constexpr float PICOT = 0.1f, CHUTE = 0.85f, APPROCHE = 0.9f, LEVE = 40;
    // b is the place within a segment, from 0 to below 1. floor keeps it so for negative angles:
    // -0.75 gives segment -1 and b 0.25.
    const float a = (angle_ + decalageRotationBase) / SEGMENT, b = a - std::floor(a);
    const int segment = int(std::floor(a));
    if (b > 0 && b < PICOT) {
        if (SpinRapide) {
            taquet_ = 30 + (b - PICOT) * spinrapidemult / PICOT;
        } else {
            taquet_ = 15 * (PICOT - b) / PICOT;
            // Limits the clicks to one per 0.4 seconds, since b stays in the peg's range for
            // several frames.
            if (isSpinning && Time::UnscaledNow() - lastTic > 0.4) {
                lastTic = Time::UnscaledNow();
                SFXSpinManager::PlayFXRandom({SpinSFX::tac1, SpinSFX::tac2, SpinSFX::tac3});
            }
        }
    } else if (b >= APPROCHE) {
        taquet_ = SpinRapide ? LEVE : 15 + 25 * (1 - (b - APPROCHE) / PICOT);
    } else if (SpinRapide && segment != bitAvant) {
        // At 720 degrees per second and 30 frames, a frame turns 24 degrees, 0.4 of a segment, and
        // can skip the peg's range; the changed segment still shows that a peg went by.
        taquet_ = LEVE;
    } else if (b <= CHUTE) {
        taquet_ = std::max(0.f, taquet_ - (SpinRapide ? 50 : 300) * Time::Delta());
    }
    bitAvant = segment;
    TaquetTransform->SetLocalAngle(taquet_);
}
