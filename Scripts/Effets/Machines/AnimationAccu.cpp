/*
 * Draws the states of an accumulator's ways as bulbs or traffic lights and swings the lever that
 * lets balls out. _etatsCheminInit is the shared record: SetEtatsChemin stores the states and has
 * the subclass's Montrer draw them, and Change compares new states with it. Both displays here
 * store new states before they wait, and ResetAnim closes the lever, clears the record and draws
 * again.
 */
#include "Scripts/Effets/Machines/AnimationAccu.h"

#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

// The lever

RECORD(LevierAccu) {
    REQUIRED(levier);
    FIELD(angleOuvertLevier);
    FIELD(levierInverse);
}

// Kills the lever's earlier tween first, so that an opening and a closing can't both turn it. The
// new tween is returned so that callers can ease it or poll it.
Tween LevierAccu::Tourner(float angle, float duree, float delai) const {
    Tweens::Kill(levier);
    return Tweens::RotateLocal(*levier, {0, 0, angle}, duree).Delay(delai);
}

// A plain lever passes at 350, since 350 <= 353.18, but not at 355; a mirrored one passes at 10
// but not at 5. Plain at exactly 0 passes too, so ask once the lever has begun to turn.
bool LevierAccu::LaissePasser() const {
    constexpr float ASSEZ = 6.82f;
    const float angle = levier->LocalAngle();
    return levierInverse ? angle >= ASSEZ : angle <= 360 - ASSEZ;
}

// What all kinds share

DESCRIBE(AnimationAccu, AsyncBehaviour) {}

void AnimationAccu::SetEtatsChemin(const Etats& etats, const Etats&) {
    _etatsCheminInit = etats;
    Montrer();
}

void AnimationAccu::Enabled() {
    if (!_etatsCheminInit.empty()) Montrer();
}

Task<> AnimationAccu::AnimationCheminMort(Etats) { co_await AsyncDelay(0.1f); }

bool AnimationAccu::Change(int chemin, const Etats& etats) const {
    return ExtensionsList::GetOrEmpty(etats, chemin) != ExtensionsList::GetOrEmpty(_etatsCheminInit, chemin);
}

void AnimationAccu::ResetEtatCheminsApresVidage() { _etatsCheminInit.assign(_etatsCheminInit.size(), 0); }

// Waits out the same delay that the tween has, then tests once a frame. It ends as soon as a ball
// fits through, which may be before the full angle, or when the tween is no longer active.
Task<> AnimationAccu::Ouvrir(LevierAccu levier, float delai) {
    const Tween tourne = levier.Tourner(levier.Ouvert(), 0.2f, delai);
    if (delai > 0) co_await AsyncDelay(delai);
    do co_await WaitForNextFrame();
    while (tourne.IsActive() && !levier.LaissePasser());
}

// Bulbs

DESCRIBE(AnimAccuAmpoule, AnimationAccu) {
    REQUIRED(ampoulesEteint);
    REQUIRED(ampoulesAllume);
    REQUIRED(levier);
    FIELD(electricite);
    FIELD(tpsLevierVidageTuto);
}

// A state of 2 would turn both bulbs of a way off. Each list has its own bound because their
// lengths may differ.
void AnimAccuAmpoule::Montrer() {
    for (size_t i = 0; i < _etatsCheminInit.size(); ++i) {
        if (i < ampoulesEteint.size()) ampoulesEteint[i]->SetActive(_etatsCheminInit[i] == 0);
        if (i < ampoulesAllume.size()) ampoulesAllume[i]->SetActive(_etatsCheminInit[i] == 1);
    }
}

Task<> AnimAccuAmpoule::AnimationEtatChemin(int, Etats etats) {
    SetEtatsChemin(etats);
    co_await AsyncDelay(0.2f);
}

Task<> AnimAccuAmpoule::AnimationVidage(int, Etats etats, bool isTuto) {
    SetEtatsChemin(etats);
    for (const Ref<SRMovieClip>& arc : electricite) arc->Play(0);
    co_await AsyncDelay(0.1f);
    levier.Tourner(levier.Ouvert(), isTuto ? tpsLevierVidageTuto : 0.2f).Ease(Easing::Linear);
}

void AnimAccuAmpoule::ResetAnim() {
    if (!electricite.empty()) electricite.back()->Stop();  // the others end by themselves
    levier.Tourner(0, 0.15f);
    ResetEtatCheminsApresVidage();
    Montrer();
}

// Traffic lights

DESCRIBE(AnimAccuLumiere, AnimationAccu) {
    REQUIRED(lumieresChemins);
    REQUIRED(lumiereLevier);
    REQUIRED(rouge);
    REQUIRED(vert);
    REQUIRED(levier);
}

void AnimAccuLumiere::Montrer() {
    for (size_t i = 0; i < _etatsCheminInit.size() && i < lumieresChemins.size(); ++i)
        lumieresChemins[i]->SetSprite(_etatsCheminInit[i] ? vert : rouge);
}

Task<> AnimAccuLumiere::AnimationEtatChemin(int, Etats etats) {
    SetEtatsChemin(etats);
    co_await AsyncDelay(0.2f);
}

Task<> AnimAccuLumiere::AnimationVidage(int, Etats etats, bool) {
    SetEtatsChemin(etats);
    lumiereLevier->SetSprite(vert);
    co_await AsyncDelay(0.1f);
    // Not awaited, so the task ends while the lever is still turning.
    levier.Tourner(levier.Ouvert(), 0.2f);
}

void AnimAccuLumiere::ResetAnim() {
    levier.Tourner(0, 0.15f);
    lumiereLevier->SetSprite(rouge);
    ResetEtatCheminsApresVidage();
    Montrer();
}
