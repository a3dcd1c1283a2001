/*
 * Animates the creatures that take balls and throw them again. The machine awaits their tasks, so
 * the moment a throw returns is the moment the ball may leave. The crab waits for a signal from
 * its clip, the mole for a fixed time, and the wolf for the ball to roll through his mouth. Crab
 * and mole turn by mirroring one object, whose size they read once in Created.
 */
#include "Scripts/Effets/Machines/AnimationMangeBille.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(AnimationMangeBille, AsyncBehaviour) { METHOD(CanLanceBille); }

// Checks once a frame for CanLanceBille. A clip that ends without calling it also ends the wait,
// so the machine cannot hang on it.
Task<> AnimationMangeBille::Lancer(Ref<Animator> animator, const char* etat) {
    // Still true from the last throw; left so, the wait would end at once.
    canLanceBille = false;
    const Task<> lance = AnimatorExtensions::PlayAsync(animator, etat);
    while (!canLanceBille && lance.IsRunning()) co_await WaitForNextFrame();
}

// Sets the sign of x from an absolute size instead of negating the current scale, so turning twice
// to the same side changes nothing.
static void Miroir(SceneObject& objet, float taille, bool retourne) {
    objet.SetLocalScale({retourne ? -taille : taille, taille, objet.LocalScale().z});
}

// The crab

DESCRIBE(AnimationMangeBilleCrabe, AnimationMangeBille) {
    REQUIRED(animator);
    REQUIRED(toFlip);
}

// Read from y, since x may already be negative in a mirrored object.
void AnimationMangeBilleCrabe::Created() { scale = toFlip->LocalScale().y; }
void AnimationMangeBilleCrabe::Tourner(bool right) { Miroir(*toFlip, scale, !right); }

void AnimationMangeBilleCrabe::MangeBille(bool mangeLaBille, bool right) {
    if (!mangeLaBille) return;
    SFXManager::PlayFX(CommonSFX::CrabeMangePerle);
    // Mirroring swaps the sides of the drawing, so the clip is chosen relative to it. A ball on
    // the right of a mirrored crab gives true != true, hence crabe_casse_gauche.
    const bool retourne = toFlip->LocalScale().x < 0;
    animator->Play(right != retourne ? "crabe_casse" : "crabe_casse_gauche");
}

// A ball exactly above or below the crab counts as coming on the left.
bool AnimationMangeBilleCrabe::SetEtatMangeBille(Vec3 positionBille, bool) { return positionBille.x > toFlip->Position().x; }

Task<> AnimationMangeBilleCrabe::LancerBille(Vec3 positionEnvoie) {
    Tourner(positionEnvoie.x < toFlip->Position().x);  // it is drawn throwing to the left
    co_await Lancer(animator, "crabe_lance");
}

Task<> AnimationMangeBilleCrabe::LancerBille(bool right) {
    Tourner(right);
    co_await Lancer(animator, "crabe_lance");
}

// The mole

DESCRIBE(AnimationMangeBilleFaceBille, AnimationMangeBille) {
    REQUIRED(animator);
    REQUIRED(toFaceBille);
    FIELD(posLocalFlip);
    FIELD(tpsAvantLanceBille);
}

void AnimationMangeBilleFaceBille::Created() { scale = toFaceBille->LocalScale().y; }

void AnimationMangeBilleFaceBille::TournerDeFace() {
    Miroir(*toFaceBille, scale, false);
    toFaceBille->SetLocalPosition({});
}

void AnimationMangeBilleFaceBille::Tourner(bool right) {
    Miroir(*toFaceBille, scale, !right);
    toFaceBille->SetLocalPosition(ExtensionsList::GetOrEmpty(posLocalFlip, right ? 0 : 1));
}

void AnimationMangeBilleFaceBille::MangeBille(bool mangeLaBille, bool right) {
    // prend_ holds the current clip of taking a ball, which Envoyer waits for; a new ball replaces
    // it.
    prend_.Stop();
    TournerDeFace();
    if (!mangeLaBille) {
        prend_ = AnimatorExtensions::PlayAsync(animator, right ? "LanceBilleDroit" : "LanceBilleGauche");
        return;
    }
    SFXManager::PlayFXRandom(SFXManager::TaupeGardePerle);
    // Runs after the pick-up clip, which is played facing front: only then does the mole turn to
    // the side of the ball and idle.
    const Action<> ensuite(this, [this, right] {
        Tourner(right);
        animator->Switch("taupe_iddle");
    });
    prend_ = AnimatorExtensions::PlayAsync(animator, right ? "RamasseBilleDroit" : "RamasseBilleGauche", ensuite);
}

bool AnimationMangeBilleFaceBille::SetEtatMangeBille(Vec3 positionBille, bool) { return positionBille.x > toFaceBille->Position().x; }

// Returns tpsAvantLanceBille after the throw clip starts, while CanLanceBille plays no part. The
// sound, if wanted, falls on that same moment.
Task<> AnimationMangeBilleFaceBille::Envoyer(bool sonne) {
    while (prend_.IsRunning()) co_await WaitForNextFrame();  // it has the ball in its paws first
    animator->Play("taupe_lance");
    co_await AsyncDelay(tpsAvantLanceBille);
    if (sonne) SFXManager::PlayFXRandom(SFXManager::TaupeEnvoiPerle);
}

Task<> AnimationMangeBilleFaceBille::LancerBille(Vec3 positionEnvoie) {
    Tourner(positionEnvoie.x < toFaceBille->Position().x);  // it is drawn throwing to the left
    co_await Envoyer(true);
}

Task<> AnimationMangeBilleFaceBille::LancerBille(bool right) {
    Tourner(right);
    co_await Envoyer(false);
}

// The wolf

DESCRIBE(AnimationMangeBilleLoup, AnimationMangeBille) {
    REQUIRED(animator);
    REQUIRED(trajetBouche);
    REQUIRED(bille);
    METHOD(PlayOuvreRamasse);
    METHOD(PlayOuvreMange);
    METHOD(PlayFermeRamasse);
    METHOD(PlayFermeMange);
    METHOD(PlayIddle);
}

void AnimationMangeBilleLoup::Jouer(const char* etat) { animator->Play(etat); }

Task<> AnimationMangeBilleLoup::MangeBilleAsync(bool mangeLaBille) {
    if (mangeLaBille) PlayOuvreMange();
    else PlayOuvreRamasse();
    // The opening clip is not awaited, so the ball starts rolling as the mouth opens; the closing
    // clip waits until the ball is through.
    co_await trajetBouche->Rouler(bille);
    if (mangeLaBille) PlayFermeMange();
    else PlayFermeRamasse();
}
