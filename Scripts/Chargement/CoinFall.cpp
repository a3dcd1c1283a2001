/*
 * Lets a curtain of coins fall in front of the screen and away again. Created fixes for each coin
 * a start above, a resting place, an end below and a delay, and leaves the curtain hidden. In and
 * Out then replay these values through Lancer. Out leaves timers behind that hide the curtain
 * later, so In and ResetAndHide cancel them first.
 */
#include "Scripts/Chargement/CoinFall.h"

#include <algorithm>

#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CoinFall, Component) {
    REQUIRED(bCollider);
    REQUIRED(parent);
    REQUIRED(transforms);
    FIELD(offsetYout);
}

static float maxDelay = AtLoad(maxDelay);
static double dernierIn = AtLoad(dernierIn);  // game time

float CoinFall::TempsAnim() { return maxDelay + 0.8f; }
// With maxDelay at 0.4 the cover takes 1.2 s; 0.5 s after In, 0.7 s are left. Once the coins have
// landed it stays at 0.
float CoinFall::GetTempsRestant() { return std::max(float(dernierIn + TempsAnim() - Time::Now()), 0.f); }

void CoinFall::Created() {
    for (const Ref<SceneObject>& piece : transforms) {
        Vec3 pose = piece->LocalPosition();
        // Height sets the order: a coin resting at y -6 waits 0 s and one at y 10 waits 0.5 s,
        // each plus up to 0.2 s of chance.
        float haut = float(Random::Range(25, 35)), delai = Random::Range(0.f, 0.2f) + (pose.y + 6) / 32;
        chutes.push_back({pose + Vec3(0, haut, 0), pose, pose - Vec3(0, offsetYout, 0), delai, {}});
    }
    float premier = 1e9f;
    for (const Chute& chute : chutes) premier = std::min(premier, chute.delai);
    maxDelay = 0;
    // Shifts the delays so that the first coin starts at once: 0.3 and 0.5 become 0 and 0.2, and
    // maxDelay is 0.2.
    for (Chute& chute : chutes) maxDelay = std::max(maxDelay, chute.delai -= premier);
    ResetAndHide();
}

Tween& CoinFall::Lancer(size_t i, const Vec3& de, const Vec3& vers, float duree) {
    Chute& chute = chutes[i];
    // An earlier fall may still be running, and two tweens must not move one coin.
    chute.tween.Kill();
    transforms[i]->SetLocalPosition(de);
    chute.tween = Tweens::MoveLocal(*transforms[i], vers, duree);
    return chute.tween.Delay(chute.delai);
}

void CoinFall::In(const Action<>& onComplete) {
    AnnulerMinuteries();
    parent->SetActive(true);
    bCollider->SetActive(true);
    dernierIn = Time::Now();
    for (size_t i = 0; i < chutes.size(); ++i) Lancer(i, chutes[i].enHaut, chutes[i].pose, 0.7f);
    if (chutes.empty()) onComplete();
    else chutes.back().tween.OnEnd(onComplete);
}

void CoinFall::Out(const Action<>& onComplete) {
    if (onComplete) SetTimeout::AddUnscaled(onComplete, 0.1f);
    // The last coin starts after maxDelay and falls for 1.1 s; hiding sooner would cut it off.
    SetTimeout::AddUnscaled({this, &CoinFall::HideComplete}, maxDelay + 1.1f);
    SetTimeout::AddUnscaled({this, &CoinFall::RemoveCollider}, 0.1f);
    for (size_t i = 0; i < chutes.size(); ++i) Lancer(i, chutes[i].pose, chutes[i].enBas, 1.1f).Ease(Easing::OutBack);
}

void CoinFall::ResetAndHide() {
    AnnulerMinuteries();
    HideComplete();
    RemoveCollider();
    for (size_t i = 0; i < chutes.size(); ++i) {
        chutes[i].tween.Kill();
        if (transforms[i]) transforms[i]->SetLocalPosition(chutes[i].enHaut);
    }
}

void CoinFall::AnnulerMinuteries() {
    SetTimeout::Remove({this, &CoinFall::HideComplete});
    SetTimeout::Remove({this, &CoinFall::RemoveCollider});
}
void CoinFall::HideComplete() { parent->SetActive(false); }
void CoinFall::RemoveCollider() { bCollider->SetActive(false); }
