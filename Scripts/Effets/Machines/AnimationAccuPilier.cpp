/*
 * Moves pillars or pistons as balls take the ways, and hands the opening to shared lever parts.
 * Both accumulators pass the states on to attente, stop its animation before they empty, and start
 * it again after the reset. The pillar one leaves the emptying to vidage and waits for its signal,
 * while the piston one works with fixed delays and switches levierPoser's detection on around the
 * moves of its lever.
 */
#include "Scripts/Effets/Machines/AnimationAccuPilier.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/LeviersEtPistons.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimPillier, AsyncBehaviour) {
    REQUIRED(parentCorps);
    REQUIRED(parentBout);
    FIELD(rotationCorps);
    FIELD(rotationBout);
    FIELD(tpsRotation);
}

// Both tweens are killed first, or one still running would overwrite the angles set here. Without
// anim the pose is set at once and nothing is awaited; with it, waiting for one tween is enough,
// as both last tpsRotation.
Task<> AnimPillier::SetPilier(bool isIddle, bool anim) {
    const float duree = anim ? tpsRotation : 0;
    Tweens::Kill(parentCorps);
    Tweens::Kill(parentBout);
    const float corps = isIddle ? 0 : rotationCorps, bout = isIddle ? 0 : rotationBout;
    if (!anim) {
        parentCorps->SetLocalAngle(corps);
        parentBout->SetLocalAngle(bout);
        co_return;
    }
    Tweens::RotateLocal(*parentCorps, {0, 0, corps}, duree).Ease(Easing::Linear);
    co_await Tweens::RotateLocal(*parentBout, {0, 0, bout}, duree).Ease(Easing::Linear);
}

DESCRIBE(AnimPiston, AsyncBehaviour) {
    REQUIRED(parentTige);
    REQUIRED(rouage);
    REQUIRED(spLumiere);
    FIELD(lumiereRouge);
    FIELD(lumiereVerte);
    FIELD(posYTigeIddle);
    FIELD(posYTigeMort);
    FIELD(rotationRouage);
    FIELD(tpsAnim);
}

Task<> AnimPiston::SetPiston(bool isIddle, bool anim) {
    const float y = isIddle ? posYTigeIddle : posYTigeMort, angle = isIddle ? 0 : rotationRouage;
    Tweens::Kill(parentTige);
    Tweens::Kill(rouage);
    if (anim) {
        Tweens::MoveLocalY(*parentTige, y, tpsAnim).Ease(Easing::Linear);
        co_await Tweens::RotateLocal(*rouage, {0, 0, angle}, tpsAnim).Ease(Easing::Linear);
    } else {
        parentTige->SetLocalY(y);
        rouage->SetLocalAngle(angle);
    }
    // Reached after the move, so an animated piston keeps its old light until it arrives: red for
    // idle, green for pushed.
    spLumiere->SetSprite(isIddle ? lumiereRouge : lumiereVerte);
}

// Pillars

DESCRIBE(AnimationAccuPilier, AnimationAccu) {
    REQUIRED(animsPilier);
    REQUIRED(attente);
    REQUIRED(vidage);
    REQUIRED(_niveauStaticSo);
    FIELD(tpsVidageTuto);
}

void AnimationAccuPilier::Activer(const Etats& etats) {
    attente->SetPistonActif(etats);
    vidage->SetPistonActif(etats);
}

void AnimationAccuPilier::Montrer() {
    for (size_t i = 0; i < _etatsCheminInit.size() && i < animsPilier.size(); ++i) animsPilier[i]->SetPilier(_etatsCheminInit[i] == 0, false);
    Activer(_etatsCheminInit);
}

Task<> AnimationAccuPilier::AnimationEtatChemin(int chemin, Etats etats) {
    Activer(etats);
    if (const Ref<AnimPillier> pilier = ExtensionsList::GetOrEmpty(animsPilier, chemin))
        pilier->SetPilier(ExtensionsList::GetOrEmpty(etats, chemin) == 0, true);
    // The pillar's move isn't awaited, so the task ends at once; this statement is what makes the
    // body a coroutine.
    co_return;
}

Task<> AnimationAccuPilier::AnimationVidage(int, Etats etats, bool isTuto) {
    attente->SetPistonActif(etats);
    attente->StopperAnime();
    LevierEtPistonsVidage::BilleVidage portee;
    // Without pillar info portee stays as built by default, and the emptying runs all the same.
    if (const auto info = _niveauStaticSo->PrendreInfoPilier())
        portee = {info->bille->Object(), info->trajetBille, info->billefrom, info->billeto, info->trajetBilleComplete};
    Signal ouvert;
    vidage->LancerAnimeVidage(ouvert, isTuto ? tpsVidageTuto : 0, portee);
    co_await Until(ouvert);
}

// The states are cleared first because Activer passes them on. attente's LancerAnime is handed to
// vidage instead of being called here, so the restart is left to the way back up.
void AnimationAccuPilier::ResetAnim() {
    ResetEtatCheminsApresVidage();
    Activer(_etatsCheminInit);
    vidage->LancerAnimeRemontee({attente.Get(), &LevierEtPistons::LancerAnime});
}

// Pistons

DESCRIBE(AnimationAccuPiston, AnimationAccu) {
    REQUIRED(animsPiston);
    REQUIRED(effetMort);
    REQUIRED(attente);
    REQUIRED(levierPoser);
    FIELD(delayVidage);
}

void AnimationAccuPiston::Montrer() {
    for (size_t i = 0; i < _etatsCheminInit.size() && i < animsPiston.size(); ++i) animsPiston[i]->SetPiston(_etatsCheminInit[i] == 0, false);
    attente->SetPistonActif(_etatsCheminInit);
}

Task<> AnimationAccuPiston::AnimationEtatChemin(int chemin, Etats etats) {
    attente->SetPistonActif(etats);
    const Ref<AnimPiston> piston = ExtensionsList::GetOrEmpty(animsPiston, chemin);
    if (piston && Change(chemin, etats)) co_await piston->SetPiston(ExtensionsList::GetOrEmpty(etats, chemin) == 0, true);
}

// Sends every piston back, whatever its state, and all at the same time, since no move is awaited.
// Callers wait for the duration themselves.
void AnimationAccuPiston::Liberer() {
    for (const Ref<AnimPiston>& piston : animsPiston) piston->SetPiston(true, true);
}

Task<> AnimationAccuPiston::AnimationCheminMort(Etats etats) {
    attente->SetPistonActif(etats);
    attente->StopperAnime();
    effetMort->Object().SetActive(true);
    effetMort->Play(0);
    co_await AsyncDelay(0.2f);
    Liberer();
    // Takes the first piston's duration for all of them; a slower one would still be moving when
    // attente starts again. Without pistons the wait is 0.
    co_await AsyncDelay(animsPiston.empty() ? 0.f : animsPiston[0]->tpsAnim);
    attente->LancerAnime();
    _etatsCheminInit = etats;
}

// Detection is on from before the piston moves until delayVidage has passed. With the defaults the
// piston needs 0.2 s and the delay is 0.3 s, so the whole move is covered; keep delayVidage above
// tpsAnim.
Task<> AnimationAccuPiston::AnimationVidage(int chemin, Etats etats, bool) {
    attente->SetPistonActif(etats);
    attente->StopperAnime();
    levierPoser->ActiverDetection();
    const Ref<AnimPiston> piston = ExtensionsList::GetOrEmpty(animsPiston, chemin);
    if (piston && Change(chemin, etats)) piston->SetPiston(ExtensionsList::GetOrEmpty(etats, chemin) == 0, true);
    co_await AsyncDelay(delayVidage);
    levierPoser->DesctiverDetection();
}

// The record is cleared before the first wait, so that Change measures the next ball against free
// ways.
Task<> AnimationAccuPiston::Fermer() {
    ResetEtatCheminsApresVidage();
    attente->SetPistonActif(_etatsCheminInit);
    levierPoser->ActiverDetection();
    Liberer();
    co_await AsyncDelay(animsPiston.empty() ? 0.f : animsPiston[0]->tpsAnim);
    levierPoser->DesctiverDetection();
    attente->LancerAnime();
}
