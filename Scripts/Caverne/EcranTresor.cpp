/*
 * Gives the treasure screens their shared tools: timed dialogue in the mascot's bubble, an idle
 * hint, walks along a path and the flight of a key. SequenceDialogue, AfficherBulle and Taire all
 * cancel tokenSourceBulle first, so a new text or a silence ends the dialogue under way. The
 * subclass says through Parole who speaks and where.
 */
#include "Scripts/Caverne/EcranTresor.h"

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(EcranTresor, AsyncBehaviour) {
    FIELD(vitesseCochon);
    FIELD(tpsAttenteMultipleDialogue);
    FIELD(tpsAttenteFinDialogue);
}

// With no steps and no ENSUITE this only stops the dialogue under way.
void EcranTresor::SequenceDialogue(EtapesTuto etapes, const std::string& clesRequises, const Action<>& ensuite) {
    tokenSourceBulle.Cancel();
    tokenSourceBulle = CancelSource(*this);
    dialogue_ = !etapes.empty() || ensuite;
    if (dialogue_) Dialoguer(std::move(etapes), clesRequises, ensuite, tokenSourceBulle);
}

// The arguments are taken by value because the coroutine goes on after its caller's own have gone.
Task<> EcranTresor::Dialoguer(EtapesTuto etapes, std::string clesRequises, Action<> ensuite, CancelToken token) {
    if (tpsAvantDialogue > 0) co_await AsyncDelay(tpsAvantDialogue).With(token);
    for (const EtapeTuto& etape : etapes) {
        if (etape != etapes.front()) co_await AsyncDelay(tpsAttenteMultipleDialogue).With(token);
        Signal dit;
        OptionsParole parole = Parole();
        parole.onComplete = dit;
        parole.canSkip = false;
        if (animeRepos == AnimeCochon::Iddle) parole.cochonBulle->RunPlaySequenceAnimation(etape->sequences_anime);
        Vue_CoinPusher::AfficherBulleCochonText(Texte::Replace(etape->Texte(), {"{cleRequise}"}, {clesRequises}), parole);
        co_await Until(dit).With(token);
    }
    // Steps that lead to ENSUITE wait only the pause between two texts; otherwise the last text
    // stays for the longer end time before the bubble hides.
    co_await AsyncDelay(ensuite ? tpsAttenteMultipleDialogue : tpsAttenteFinDialogue).With(token);
    if (ensuite) ensuite();
    else Vue_CoinPusher::CacheBulleCochon(true, true);
}

void EcranTresor::AfficherBulle(int texte) {
    tokenSourceBulle.Cancel();
    OptionsParole parole = Parole();
    parole.canSkip = false;
    Vue_CoinPusher::AfficherBulleCochonText(ModelTexte::GetTexte(texte), parole);
}

void EcranTresor::Taire() {
    tokenSourceBulle.Cancel();
    Vue_CoinPusher::CacheBulleCochon(false, true);
}

void EcranTresor::ResetSequenceDialogue() {
    // The flag is cleared as it is read, so a second call does nothing until SequenceDialogue
    // starts another dialogue.
    if (!std::exchange(dialogue_, false)) return;
    tokenSourceBulle.Cancel();
    _inactiveTime = 0;
    Parole().cochonBulle->PlayAnimation(animeRepos);
}

// Any input sets the clock back to 0; after 4 idle seconds the hint shows unless the bubble is
// already there. Showing it leaves the clock running, so if the bubble hides at 7 seconds the hint
// can return at once. Past 100 the clock starts again from 0.
void EcranTresor::CompterInactivite(int texte) {
    constexpr float PATIENCE = 4, RECOMMENCE = 100;
    if (!Vue_CoinPusher::canDetectInactivite || VariablesGlobales::animationEnCours) return;
    if (Input::AnythingWentDown()) _inactiveTime = 0;
    _inactiveTime += Time::Delta();
    if (_inactiveTime > RECOMMENCE) _inactiveTime = 0;
    const Ref<BulleParlerCochon> bulle = Vue_CoinPusher::GetBulleCochon();
    if (_inactiveTime < PATIENCE || !bulle || bulle->IsActive()) return;
    AfficherBulle(texte);
    MainTuto::ShowMain();
    Vue_CoinPusher::StaticActiveDetectInactive(true);
}

Task<> EcranTresor::Marcher(Ref<Waypoints> trajet, Ref<SceneObject> corps, AnimeCochon marche) {
    const float longueur = trajet->GetLength();
    Parole().cochonBulle->PlayAnimation(marche);
    Regarder(true);
    Vec3 avant = trajet->EvaluateDistance(0);
    for (float distance = 0; distance < longueur;) {
        // Held to the length, so the last step lands exactly on the end: at speed 2, a frame of
        // 0.1 s moves 0.2, or less if less is left.
        distance = std::min(distance + vitesseCochon * Time::Delta(), longueur);
        const Vec3 ici = trajet->EvaluateDistance(distance);
        // On a vertical stretch he keeps the side he last faced.
        if (ici.x != avant.x) Regarder(ici.x > avant.x);
        corps->SetPosition(ici);
        avant = ici;
        co_await WaitForNextFrame();
    }
    Parole().cochonBulle->PlayAnimation(animeRepos);
}

Task<> EcranTresor::RelireCles() {
    Signal aJour;
    ActionsCollections::MajCollections(aJour, true, false);
    // The header is refreshed only after the reply, so that it does not show the old keys.
    co_await Until(aJour);
    Navigation::MajCleHeader();
}

// The flight has two parts: 0.4 s up and to the right while the key grows by a tenth, then after
// 0.1 s another 0.4 s into the lock. The scale tweens are not awaited, as they last just as long
// as the moves beside them.
Task<> EcranTresor::VolCle(Ref<SceneObject> cle, Vec3 depart, float echelle, Ref<SceneObject> serrure) {
    cle->SetActive(true);
    cle->SetLocalScale(echelle);
    cle->SetPosition(depart);
    Tweens::Scale(*cle, echelle * 1.1f, 0.4f).Ease(Easing::Linear);
    SFXManager::PlayFX(CommonSFX::Swoosh);
    co_await Tweens::Move(*cle, depart + Vec3(1.5f, 1.5f, 0), 0.4f);
    Tweens::Scale(*cle, serrure->WorldScale().x, 0.4f).Ease(Easing::Linear).Delay(0.1f);
    co_await Tweens::Move(*cle, serrure->Position(), 0.4f).Ease(Easing::InBack).Delay(0.1f);
}
