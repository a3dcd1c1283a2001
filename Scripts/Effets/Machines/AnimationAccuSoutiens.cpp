/*
 * Plays the knocking down and raising of supports, together with a lever and, in some variants, a
 * figure that reacts. Bouger moves one support, and Remonter and RemonterLibres raise several with
 * a pause between them; both read _etatsCheminInit, so the moment at which a method updates that
 * record decides which supports move. After a full emptying it is cleared before the supports
 * rise, after a dead way it is replaced once they have been sent up. The variants differ in who
 * moves the lever and in what the raising waits for.
 */
#include "Scripts/Effets/Machines/AnimationAccuSoutiens.h"

#include "Scripts/Effets/LeviersEtPistons.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

// Supports

DESCRIBE(AnimationAccuSoutiens, AnimationAccu) {
    FIELD(animSoutiens);
    FIELD(animatorMort);
    FIELD(testDernierSoutient);
    METHOD(TestDernierSoutient);
}

// While it isn't running the states are just kept in the record; Enabled calls this again.
void AnimationAccuSoutiens::Montrer() {
    if (IsRunning()) Poser(_etatsCheminInit);
}

void AnimationAccuSoutiens::TestDernierSoutient() { Poser(testDernierSoutient); }

void AnimationAccuSoutiens::Poser(const Etats& etats) {
    for (size_t i = 0; i < etats.size() && i < animSoutiens.size(); ++i) animSoutiens[i]->Play(etats[i] ? "soutient_mort" : "soutient_iddle");
}

Task<> AnimationAccuSoutiens::Bouger(int chemin, int etat) {
    co_await AnimatorExtensions::PlayAsync(ExtensionsList::GetOrEmpty(animSoutiens, chemin), etat ? "soutient_toMort" : "soutient_toIddle");
}

// Needs the record cleared beforehand, as a way still marked taken is skipped. The moves aren't
// awaited: with 4 supports and a pause of 0.05 s they start at 0, 0.05, 0.1 and 0.15 s, and the
// task ends at 0.2 s even if the last is still rising.
Task<> AnimationAccuSoutiens::Remonter(float pause) {
    for (size_t i = 0; i < animSoutiens.size(); ++i) {
        if (!ExtensionsList::GetOrEmpty(_etatsCheminInit, int(i))) Bouger(int(i), 0);  // a next ball may have come already
        co_await AsyncDelay(pause);
    }
}

// The record must still hold the old states here, and etats may differ from it just by freed ways,
// since each change is played as a rise. From {1, 1, 0} to {0, 0, 0}, supports 0 and 1 start at 0
// and 0.1 s; the unchanged way costs its pause too.
Task<> AnimationAccuSoutiens::RemonterLibres(Etats etats, float pause) {
    for (size_t i = 0; i < etats.size(); ++i) {
        if (Change(int(i), etats)) Bouger(int(i), 0);
        co_await AsyncDelay(pause);
    }
}

bool AnimationAccuSoutiens::JouerMort(const char* etat) {
    return animatorMort && animatorMort->HasState(etat) && animatorMort->Play(etat);
}

// The lever lies on one

DESCRIBE(AnimationAccuLevier, AnimationAccuSoutiens) {
    REQUIRED(levier);
    FIELD(trLevierAide);
    FIELD(rotationInit);
    FIELD(remonterLevier);
    FIELD(delayLevierDescendVidage);
    FIELD(attenteRemonteSupport);
    FIELD(delayRemonteLevier);
    FIELD(rotationResetAnim);
}

void AnimationAccuLevier::FrameStep() {
    if (const Ref<SceneObject> aide = ExtensionsList::GetOrEmpty(trLevierAide, animSoutienActuIddle))
        levier.levier->SetLocalAngles(aide->LocalAngles() * (levier.levierInverse ? -1.f : 1.f));
}

// The last free way wins: {0, 0, 1} gives 1, and {1, 1, 1} leaves -1, no support.
void AnimationAccuLevier::Montrer() {
    AnimationAccuSoutiens::Montrer();
    animSoutienActuIddle = -1;
    for (size_t i = 0; i < _etatsCheminInit.size(); ++i)
        if (!_etatsCheminInit[i]) animSoutienActuIddle = int(i);
}

Task<> AnimationAccuLevier::AnimationEtatChemin(int chemin, Etats etats) {
    co_await Bouger(chemin, ExtensionsList::GetOrEmpty(etats, chemin));
}

Task<> AnimationAccuLevier::AnimationVidage(int chemin, Etats etats, bool) {
    // Comes before the lever turns, or FrameStep would lay it back on its support each frame
    // against the tween.
    animSoutienActuIddle = -1;
    Bouger(chemin, ExtensionsList::GetOrEmpty(etats, chemin));
    co_await Ouvrir(levier, delayLevierDescendVidage);
}

Task<> AnimationAccuLevier::Fermer() {
    if (rotationResetAnim != -1) levier.levier->SetLocalAngle(rotationResetAnim);
    levier.Tourner(rotationInit.z, remonterLevier, delayRemonteLevier);
    ResetEtatCheminsApresVidage();
    co_await Remonter(attenteRemonteSupport);
    // Waits until the supports have been sent up, because it gives the lever back to FrameStep.
    // With the defaults the lever turns for 0.15 s and Remonter takes 0.15 s per support, so with
    // two or more the tween is over by now.
    Montrer();
    animSoutienActuIddle = 0;
}

// The lever rests on all

DESCRIBE(AnimationAccuLevierBouge, AnimationAccuSoutiens) {
    REQUIRED(levierPoser);
    FIELD(delayVidage);
}

void AnimationAccuLevierBouge::Montrer() {
    AnimationAccuSoutiens::Montrer();
    levierPoser->ActiverDetection();
}

Task<> AnimationAccuLevierBouge::AnimationEtatChemin(int chemin, Etats etats) {
    if (Change(chemin, etats)) co_await Bouger(chemin, ExtensionsList::GetOrEmpty(etats, chemin));
}

Task<> AnimationAccuLevierBouge::AnimationVidage(int chemin, Etats etats, bool) {
    if (Change(chemin, etats)) Bouger(chemin, ExtensionsList::GetOrEmpty(etats, chemin));
    co_await AsyncDelay(delayVidage);
}

Task<> AnimationAccuLevierBouge::Fermer() {
    ResetEtatCheminsApresVidage();
    co_await Remonter(0.05f);
}

DESCRIBE(AnimationAccuMortLevierBouge, AnimationAccuLevierBouge) {
    FIELD(effetMort);
    FIELD(playAnimMortActifApresVidage);
    FIELD(delayAnimSoutientMort);
    FIELD(delayAnimSoutientVidage);
    FIELD(delayAnimMortCheminIddle);
}

Task<> AnimationAccuMortLevierBouge::SetImgCheminAsync(int) {
    JouerMort("mort_chemin");
    co_await AsyncDelay(delayAnimMortCheminIddle);
    SetImgIddle();
}

Task<> AnimationAccuMortLevierBouge::AnimationEtatChemin(int chemin, Etats etats) {
    if (Change(chemin, etats)) SetImgCheminAsync(ExtensionsList::GetOrEmpty(etats, chemin));
    co_await AnimationAccuLevierBouge::AnimationEtatChemin(chemin, etats);
}

Task<> AnimationAccuMortLevierBouge::AnimationCheminMort(Etats etats) {
    if (effetMort) {
        effetMort->Object().SetActive(true);
        effetMort->Play(0);
    }
    // A figure that lacks this state, or no figure at all, costs no delay.
    if (JouerMort("mort_actif")) co_await AsyncDelay(delayAnimSoutientMort);
    co_await RemonterLibres(etats, 0.1f);
    JouerMort("mort_iddle");
    // Not a mere repeat of the line above: the octopus overrides it to change its sprite and plays
    // no state there.
    SetImgIddle();
    _etatsCheminInit = etats;
}

Task<> AnimationAccuMortLevierBouge::AnimationVidage(int chemin, Etats etats, bool isTuto) {
    JouerMort("mort_vidage");
    if (Change(chemin, etats)) SetImgCheminAsync(ExtensionsList::GetOrEmpty(etats, chemin));
    co_await AnimationAccuLevierBouge::AnimationVidage(chemin, etats, isTuto);
}

Task<> AnimationAccuMortLevierBouge::Fermer() {
    if (playAnimMortActifApresVidage && JouerMort("mort_actif")) co_await AsyncDelay(delayAnimSoutientVidage);
    co_await AnimationAccuLevierBouge::Fermer();
    JouerMort("mort_iddle");
    SetImgIddle();
}

DESCRIBE(AnimationAccuMortLevierBougePieuvre, AnimationAccuMortLevierBouge) {
    FIELD(rendererImg);
    FIELD(imgIddle);
    FIELD(imgSetChemin);
}

Task<> AnimationAccuMortLevierBougePieuvre::SetImgCheminAsync(int etat) {
    // Any state but 1 leaves the face as it is.
    if (!rendererImg || etat != 1) co_return;
    rendererImg->SetSprite(imgSetChemin);
    co_await AsyncDelay(delayAnimMortCheminIddle);
    SetImgIddle();
}

void AnimationAccuMortLevierBougePieuvre::SetImgIddle() {
    if (rendererImg) rendererImg->SetSprite(imgIddle);
}

// A lever of its own

DESCRIBE(AnimationAccuSoutientChacun, AnimationAccuSoutiens) {
    REQUIRED(levier);
    FIELD(remonterLevier);
    FIELD(delayReset);
    FIELD(delayLevierDescendVidage);
    FIELD(playAnimMortActifApresVidage);
    METHOD(CanSoutientMort);
}

Task<> AnimationAccuSoutientChacun::Reposer(float delai) {
    co_await AsyncDelay(delai);
    JouerMort("mort_iddle");
}

/// Until the figure lets the supports up, or has ended.
Task<> AnimationAccuSoutientChacun::AttendreMort() {
    // Cleared before the clip starts, since the clip itself sets it through CanSoutientMort.
    // Without a figure it is true at once and nothing is waited for; a clip that ends without the
    // call releases the loop as well.
    canSoutientMort = !animatorMort;
    const Task<> joue = AnimatorExtensions::PlayAsync(animatorMort, "mort_actif");
    while (!canSoutientMort && joue.IsRunning()) co_await WaitForNextFrame();
}

Task<> AnimationAccuSoutientChacun::AnimationEtatChemin(int chemin, Etats etats) {
    if (!Change(chemin, etats)) co_return;
    const int etat = ExtensionsList::GetOrEmpty(etats, chemin);
    SetImgChemin(etat);
    co_await Bouger(chemin, etat);
    SetImgIddle();
}

Task<> AnimationAccuSoutientChacun::AnimationCheminMort(Etats etats) {
    AnimCheminMort();
    co_await AttendreMort();
    co_await RemonterApresMort(etats);
    JouerMort("mort_iddle");
    SetImgIddle();
    // Stored last, because RemonterApresMort finds the freed ways by comparing etats with the old
    // record.
    _etatsCheminInit = etats;
}

Task<> AnimationAccuSoutientChacun::AnimationVidage(int chemin, Etats etats, bool) {
    JouerMort("mort_vidage");
    if (Change(chemin, etats)) {
        SetImgChemin(ExtensionsList::GetOrEmpty(etats, chemin));
        Bouger(chemin, ExtensionsList::GetOrEmpty(etats, chemin));
    }
    co_await Ouvrir(levier, delayLevierDescendVidage);
    AnimFinVidage();
}

Task<> AnimationAccuSoutientChacun::Fermer() {
    ResetEtatCheminsApresVidage();
    if (playAnimMortActifApresVidage) co_await AttendreMort();
    JouerMort("mort_iddle");
    levier.Tourner(0, remonterLevier, delayReset);
    co_await Remonter(0.05f);
    SetImgIddle();
}

DESCRIBE(AnimationAccuSoutientChacunMexique, AnimationAccuSoutientChacun) {}

// Unlike RemonterLibres it keeps the tasks and ends when the slowest support is up. The starts are
// still 0.2 s apart: if ways 0 and 2 are freed, they begin at 0 and 0.4 s.
Task<> AnimationAccuSoutientChacunMexique::RemonterApresMort(Etats etats) {
    std::vector<Task<>> montent;
    for (size_t i = 0; i < etats.size(); ++i) {
        if (Change(int(i), etats)) montent.push_back(Bouger(int(i), 0));
        co_await AsyncDelay(0.2f);
    }
    co_await All(std::move(montent));
}

DESCRIBE(AnimationAccuSoutientChacunPieuvre, AnimationAccuSoutientChacun) {
    FIELD(rendererImg);
    FIELD(imgIddle);
    FIELD(imgSetChemin);
    REQUIRED(tentacule);
    REQUIRED(gestes);
}

// Stops the pending chain first, or it would send the tentacle to rest in the middle of the new
// gesture. A gesture's range runs from its own entry to the next one: with gestes {0, 12, 30, 45},
// Salue gets 12 and 30. Repos alone loops, so JouerPuisRepos can wait for the others to end.
void AnimationAccuSoutientChacunPieuvre::Jouer(Geste geste) {
    enchaine_.Stop();
    const int suivant = geste + 1;
    tentacule->PlayWithOptions({.frame = 0, .loop = geste == Repos,
        .plage = SRMovieClip::Plage{ExtensionsList::GetOrEmpty(gestes, geste), ExtensionsList::GetOrEmpty(gestes, suivant)}});
}

Task<> AnimationAccuSoutientChacunPieuvre::JouerPuisRepos(Geste geste) {
    Jouer(geste);
    while (tentacule->isPlaying()) co_await WaitForNextFrame();
    Jouer(Repos);
}

void AnimationAccuSoutientChacunPieuvre::SetImgChemin(int etat) {
    if (rendererImg && etat == 1) rendererImg->SetSprite(imgSetChemin);
    enchaine_ = JouerPuisRepos(Salue);
}

void AnimationAccuSoutientChacunPieuvre::SetImgIddle() {
    if (rendererImg) rendererImg->SetSprite(imgIddle);
    enchaine_ = JouerPuisRepos(Sort);
}

void AnimationAccuSoutientChacunPieuvre::AnimFinVidage() {
    JouerMort("mort_actif");
    // Played without a return to rest, so the tentacle stays in until another gesture begins.
    Jouer(Rentre);
}
