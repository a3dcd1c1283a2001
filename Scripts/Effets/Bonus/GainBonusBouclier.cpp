/*
 * Plays the gain of shields from the reels to the shield counter. PlayAnimation sends the symbols
 * to one place, and the first arrival starts the clip of the large shield, which sets the moment
 * of the split through SeparationBoucliers. The won shields then float until AnimRecolte sends
 * them one by one to the counter and destroys the object. Several coroutines run unawaited side by
 * side, and the flags premierCarteMilieu and separation tell PlayAnimation when to go on.
 */
#include "Scripts/Effets/Bonus/GainBonusBouclier.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GainBonusBouclier, GainBonusSymboles) {
    REQUIRED(posInitCartes);
    FIELD(posFinal);
    REQUIRED(parentsBouclier);
    REQUIRED(moveCartes);
    REQUIRED(glowFx);
    REQUIRED(particleJaune);
    REQUIRED(glowAnimRecolte);
    REQUIRED(animator);
    REQUIRED(goOne);
    REQUIRED(goTwo);
    FIELD(rotationZ);
    FIELD(posXCartesX2);
    FIELD(tpsScaleFinal);
    FIELD(tpsAvantRecolte);
    FIELD(tpsAvantFade);
    FIELD(offsetCartesRecolte);
    FIELD(scaleCartesRecolte);
    FIELD(scaleCartesRecolteFin);
    METHOD(AfficheBonNbBouclier);
    METHOD(SeparationBoucliers);
}

// Also clears separation, which an earlier show leaves true; the next one would then split before
// its clip says so.
void GainBonusBouclier::Reset() {
    for (const Ref<MoveAroundCenter>& mouvement : moveCartes) mouvement->StopAnime();
    for (const Ref<SceneObject>& bouclier : parentsBouclier) {
        bouclier->SetActive(false);
        bouclier->SetLocalY(0.9f);
    }
    for (const Ref<SceneObject>& cache : {Ref(glowFx->Object()), Ref(animator->Object()), cochonDouble, goOne, goTwo}) cache->SetActive(false);
    glowFx->SetAlpha(0.9f);
    glowFx->Object().SetLocalScale({1.96f, 1.65f, 1});
    separation = false;
}

void GainBonusBouclier::AfficheBonNbBouclier() { (_nbBoucliers > 1 ? goTwo : goOne)->SetActive(true); }

// The symbol itself flies, so it is hidden only on arrival. Each flight sets the flag, but
// PlayAnimation waits just for the first.
Task<> GainBonusBouclier::Lancer(int index) {
    co_await Envoler(_animationGainBonus->GetItemJackpot(index), {.repos = posInitCartes.at(index), .arrivee = posFinal,
                     .duree = tpsScaleFinal, .grandit = 5.5f, .taille = 3.5f, .penche = rotationZ});
    _animationGainBonus->HideItemJackpot(index);
    premierCarteMilieu = true;
}

Task<> GainBonusBouclier::PlayAnimation(int nbBouclier) {
    constexpr float ECART = 0.2f;
    // Each shield needs an object of its own, so 5 won with 2 objects show 2. The later loops use
    // this number as their bound for the index.
    _nbBoucliers = std::min(nbBouclier, int(parentsBouclier.size()));
    Reset();
    premierCarteMilieu = false;
    for (int index : IndexAffiches()) {
        Lancer(index);
        co_await AsyncDelay(ECART);
    }
    while (!premierCarteMilieu) co_await WaitForNextFrame();

    SFXManager::PlayFX(CommonSFX::GainBouclierJackpot, true, 1, false);
    animator->Object().SetActive(true);
    const Task<> grandBouclier = AnimatorExtensions::PlayAsync(animator, "gainBouclier");
    RemplacerCochon(true);
    co_await Navigation::AwaitFlash();
    particleJaune->Play();
    glowFx->Object().SetActive(true);
    while (!separation && grandBouclier.IsRunning()) co_await WaitForNextFrame();
    // Reached on the clip's call or, if that never comes, at the clip's end. By default two
    // shields go to x -0.86 and 0.86, a single one to 0.
    for (int i = 0; i < _nbBoucliers; ++i) Flotter(i, _nbBoucliers != 2 ? 0 : i ? posXCartesX2 : -posXCartesX2);
    while (grandBouclier.IsRunning()) co_await WaitForNextFrame();
    co_await AsyncDelay(tpsAvantRecolte);
    co_await AnimRecolte();
}

Task<> GainBonusBouclier::Flotter(int index, float x) {
    constexpr float ATTEND = 0.15f, TAILLE = 3.5f, DEPART = 1.55f, HAUTEUR = 1.6f;
    SceneObject& bouclier = *parentsBouclier[index];
    bouclier.SetActive(true);
    bouclier.SetLocalScale(TAILLE);
    bouclier.SetLocalY(DEPART);
    co_await Tweens::MoveLocal(bouclier, {x, HAUTEUR, 0}, tpsScaleFinal).Delay(ATTEND);
    // The base place is taken after the move, when the shield stands where it is to float.
    moveCartes.at(index)->SetBasePos();
    moveCartes.at(index)->LancerAnime(true, true, AxeMouvement::VERTICAL);
}

// To the counter

Task<> GainBonusBouclier::AnimRecolte() {
    constexpr float ECART = 0.15f;
    particleJaune->Stop();
    Tweens::Fade(*glowFx, 0, tpsFade);
    Tweens::Scale(glowFx->Object(), 0.1f, tpsFade);
    AnimatorExtensions::PlayAsync(animator, "gainBouclierFade");
    if (const Ref<SceneObject> compteur = CompteurBouclier::GetPosBouclier())
        glowAnimRecolte->Object().SetPosition(compteur->Position() + Vec3(0.1f, -0.1f));
    for (int i = 0; i < _nbBoucliers; ++i) {
        Recolter(i);
        co_await AsyncDelay(ECART);
    }
    // A flight takes 0.2 + 0.2 s, and the loop ends 0.15 s after the last one started. The
    // remaining 0.25 s are the default here, so the mascot returns as the last shield arrives.
    co_await AsyncDelay(tpsAvantFade);
    RemplacerCochon(false);
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle);
    while (glowAnimRecolte->isPlaying()) co_await WaitForNextFrame();
    co_await AsyncDelay(tpsFade);
    Scene::Destroy(Ref<SceneObject>(Object()));
}

Task<> GainBonusBouclier::Recolter(int index) {
    constexpr float ETAPE = 0.2f;
    SceneObject& bouclier = *parentsBouclier[index];
    moveCartes.at(index)->StopAnime();
    Tweens::Scale(bouclier, scaleCartesRecolte, ETAPE);
    co_await Tweens::MoveLocal(bouclier, bouclier.LocalPosition() - offsetCartesRecolte, ETAPE);
    // Without a counter the flight is left out, but the shield is hidden and the light plays all
    // the same.
    if (const Ref<SceneObject> compteur = CompteurBouclier::GetPosBouclier()) {
        Tweens::Scale(bouclier, scaleCartesRecolteFin, ETAPE);
        co_await Tweens::Move(bouclier, compteur->Position(), ETAPE);
    }
    bouclier.SetActive(false);
    // Shields land 0.15 s apart, so a light that still plays runs on instead of starting anew.
    if (!glowAnimRecolte->isPlaying()) glowAnimRecolte->Play(0);
}
