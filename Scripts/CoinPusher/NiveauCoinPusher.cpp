/*
 * Keeps a level ready between launches: it fills the machines, shows the arrows at rest, offers to
 * empty the win box and runs the ten-ball show. InitNiveau must come first, since it hands the
 * machines this level and their content; later calls look machines up in that list or pass the
 * work on to niveauCommun. The end callback stored in _OnFinSequence is shared with the replay,
 * which calls it once the last step is over. multiplicateurx10Actif links the show, its removal
 * and the blinking that ResetNiveau restarts.
 */
#include "Scripts/CoinPusher/NiveauCoinPusher.h"

#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCommun.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimModeX10.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"

DESCRIBE(NiveauCoinPusher, AsyncBehaviour) {
    FIELD(_machineCoinPushers);
    FIELD(_startMachine);
    FIELD(machineTirelire);
    FIELD(machineBonus);
    FIELD(machineSortie);
    REQUIRED(niveauCommun);
    FIELD(animationFleches);
    FIELD(tpsAttente);
    FIELD(tpsLanceBille);
    FIELD(tpsAttenSequence);
}

// Set-up

void NiveauCoinPusher::InitNiveau(const ParamsNiveauCoinPusher& paramsNiveau, int skipNiveauDeblocage) {
    numNiveau = paramsNiveau.numNiveau;
    // With NiveauMax at 2, levels 0 to 2 are open and level 3 is locked.
    const bool bloque = ModelPusher::NiveauMax < numNiveau;
    // The default of -1 passes the first test, so the display is refreshed. With 3, level 3 alone
    // is left as it is.
    if (skipNiveauDeblocage < 0 || skipNiveauDeblocage != numNiveau) niveauCommun->DisplayNiveauBloquer(numNiveau, bloque);
    paramsNiveau.InitNumMachines(_machineCoinPushers);
    if (!bloque) {
        _startMachine->InitMachine(paramsNiveau.nbBillesNiveau);
        for (const Ref<MachineCoinPusher>& machine : _machineCoinPushers) machine->SetNiveau(this);
        paramsNiveau.InitMachines(_machineCoinPushers);
    }
    niveauCommun->GetInfoNiveau()->Init(numNiveau);
    // Must follow InitMachine, because it compares the launcher's new ball count with the
    // threshold.
    EnleverMultiplicateur();
}

void NiveauCoinPusher::RecupMachinesNiveau() { _machineCoinPushers = Object().GetAll<MachineCoinPusher>(false); }
// Walks the list that RecupMachinesNiveau fills, so it has to be called second.
void NiveauCoinPusher::RecupIdFin() {
    for (const Ref<MachineCoinPusher>& machine : _machineCoinPushers) machine->RecupMachineFin();
}

// The first machine that accepts the id wins. An unknown id gives an empty Ref, which the caller
// has to test.
Ref<MachineCoinPusher> NiveauCoinPusher::GetMachine(const std::string& id) const {
    for (const Ref<MachineCoinPusher>& machine : _machineCoinPushers)
        if (machine->IsSameId(id)) return machine;
    return {};
}

Ref<RepartiteurFin> NiveauCoinPusher::GetRepartiteurFin() const { return niveauCommun->GetRepartiteurFin(); }
Ref<SceneObject> NiveauCoinPusher::GetPosCochon() const { return machineTirelire->GetPosCochon(); }

// False for a level without machines. The replay polls it once a frame before it opens the win box
// and before it closes a launch.
bool NiveauCoinPusher::AnimMachineEnCours() const {
    return std::any_of(_machineCoinPushers.begin(), _machineCoinPushers.end(), [](const auto& machine) { return machine->isBillePlaying; });
}

// Adds up the balls of all distributors but the win box, where balls have already arrived. One
// ball in each of two distributors makes 2, so true; a single ball gives false.
bool NiveauCoinPusher::IsVidageRepartiteur() const {
    int billes = 0;
    for (const Ref<MachineCoinPusher>& machine : _machineCoinPushers)
        if (machine.As<Repartiteur>() && !machine.As<RepartiteurFin>()) billes += machine->GetNbBilles();
    return billes > 1;
}

bool NiveauCoinPusher::HasToCollecteWinBox() const { return GetRepartiteurFin()->GetNbBilles() > 0; }

void NiveauCoinPusher::HideBulleMachine() {
    for (const Ref<MachineCoinPusher>& machine : _machineCoinPushers)
        if (machine.As<AccuCoinPusher>()) machine->HideBulle();
}

// Around launches

Task<> NiveauCoinPusher::AnimStartMachine(bool droit) {
    niveauCommun->CacherFleches();
    niveauCommun->LancerBille(droit);
    co_await _startMachine->AnimMachine(droit);
}

void NiveauCoinPusher::ActionCollecterRepartiteurFin(Action<> onComplete) {
    constexpr int TEXTE_COCHON = 1184, TEXTE_BOUTON = 449;
    // Kept until the replay ends: StartSequenceEnCours takes no callback of its own, so the end of
    // that replay calls this one.
    _OnFinSequence = std::move(onComplete);
    Vue_CoinPusher::AfficherBulleCochonText(ModelTexte::GetTexte(TEXTE_COCHON),
        {.onComplete = [] { Vue_CoinPusher::StaticActiveDetectInactive(false); }, .canSkip = false});
    Navigation::AutoriseClickBtnCentral();
    Navigation::SetActionsBoutonCommun({this, &NiveauCoinPusher::OnContinueCollecte});
    Navigation::DisplayBoutonCommun(true, false);
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(TEXTE_BOUTON), CouleurTextClignote::Jaune, false);
}

void NiveauCoinPusher::OnContinueCollecte() {
    Navigation::CacheBoutonCentral(true);
    Vue_CoinPusher::CacheBulleCochon(false, true);
    // The replay is the completion of the emptying, so it reads the steps only after the emptying
    // has reported back.
    ActionsPusher::VidageWinbox(numNiveau, {this, &NiveauCoinPusher::StartSequenceEnCours});
}

void NiveauCoinPusher::AnimGainBillesAccu(const InfoLivraisonAccu& info, const Action<>& onComplete) {
    // An unknown id and a machine of another type both end in the else branch, where the callback
    // runs at once so that the caller's chain goes on.
    if (Ref<AccuCoinPusher> accu = GetMachine(info.accu).As<AccuCoinPusher>())
        accu->RemplissageRapideAsync(info.billes_avant, info.billes_apres, onComplete);
    else onComplete();
}

void NiveauCoinPusher::AnimIncrementeStartMachine() { _startMachine->IncrementeBillesAnimBonus(); }
void NiveauCoinPusher::StopAimStartMachine() { _startMachine->StopAnimBonus(); }

void NiveauCoinPusher::PlayMusicWinBox() {
    constexpr int BEAUCOUP = 3;
    // Levels beyond the list share its last track: with five tracks, level 7 takes index 4. The
    // cast gives std::min two arguments of the same type.
    const int niveau = std::min(numNiveau, int(MusicManager::MUSICS_LEVELS.size()) - 1);
    // Three balls still play the level's own music; the fourth brings that of the win box.
    MusicManager::PlayMusic(GetRepartiteurFin()->GetNbBilles() > BEAUCOUP ? MusicManager::MUSIC_WINBOX : MusicManager::MUSICS_LEVELS[niveau],
                            2, 1, 0);
}

void NiveauCoinPusher::DisplayMachinesOverlay(bool active, bool tuyauGold, bool goldEnAvant) {
    _startMachine->ActiveSortingGroupStarter(active);
    machineBonus->DisplaySurOverlay(active);
    machineSortie->DisplaySurOverlay(active);
    machineTirelire->DisplaySurOverlay(active, tuyauGold);
    // Without goldEnAvant the header is not touched in either direction, so the call that switches
    // off needs the same value as the one that switched on.
    if (!goldEnAvant) return;
    Navigation::HeaderSorting(active, SortingLayer::Front, 0);  // below the overlay: of the header only gold stays lit
    ConsommableCommun::ActiveGroupGold(active);
}

// The arrows at rest

void NiveauCoinPusher::ResetNiveau(bool hasTuto) {
    if (!hasTuto) niveauCommun->SequenceFlechesGaucheDroite(true);
    // The old loop holds a token of the old source. It is cancelled before the source is replaced,
    // or two loops would run side by side.
    tokenSourceFleche.Cancel();
    tokenSourceFleche = CancelSource(*this);
    if (!animationFleches.empty()) BouclerFleches(tokenSourceFleche);
    // Each replay stops this blinking when it begins, so it is started again here while the mode
    // is still on.
    if (multiplicateurx10Actif) _startMachine->PlayX10Clignote();
}

Task<> NiveauCoinPusher::BouclerFleches(CancelToken token) {
    while (true) {
        std::vector<Task<>> vagues;
        for (const Ref<AnimationFlechesTuyau>& fleches : animationFleches) {
            vagues.push_back(fleches->AnimationFlechesIddle());
            co_await AsyncDelay(tpsAttente).With(token);
        }
        co_await All(std::move(vagues));
        // Gives up at least one frame per round, even if the waves end at once and tpsAttente is
        // zero.
        co_await WaitForNextFrame().With(token);
    }
}

void NiveauCoinPusher::StopAnimationFleche() {
    niveauCommun->StopAnimFleche();
    tokenSourceFleche.Cancel();
    // The waves are not given the token, so cancelling ends the loop but not a wave under way; the
    // arrows are reset one by one.
    for (const Ref<AnimationFlechesTuyau>& fleches : animationFleches) fleches->ResetFleches();
}

void NiveauCoinPusher::CacherFleches() { niveauCommun->CacherFleches(); }
void NiveauCoinPusher::AfficherFleches() {
    niveauCommun->AfficherFleches();
    niveauCommun->SequenceFlechesGaucheDroite(false);
}

// Ten balls at once

namespace {
// Ties the scroll lock to a scope, so that every way out of the show gives scrolling back. It does
// not remember an earlier state: the end always enables.
struct SansDefilement {
    SansDefilement() { Vue_CoinPusher::EnableScroll(false); }
    ~SansDefilement() { Vue_CoinPusher::EnableScroll(true); }
};
}  // namespace

Task<> NiveauCoinPusher::AnimMultiplicateur() {
    if (!ModelPusher::ModeX10Dispo || multiplicateurx10Actif || _startMachine->GetNbBilles() < ParamsCoinPusher::declanchement_mode_x10)
        co_return;
    // Set before the first wait, so that a second call in the meantime leaves at the test above.
    multiplicateurx10Actif = true;
    // A reward may have come while the pearls did. What it brings may fly to another level, and take the page there.
    while (PopupManager::HasPopup() || PopupManager::EstRetenu()) co_await WaitForNextFrame();
    if (Vue_CoinPusher::InstanceVueCoinPusher->PageActuelle() != numNiveau) {
        // The show has not run, so the flag is taken back and a later call can try again.
        multiplicateurx10Actif = false;
        co_return;
    }
    // These four guards last until the coroutine ends, also when the load fails, and are released
    // in reverse order, the darkness first.
    const RetientFile vol;
    const RetientPopups popups("AnimMultiplicateur");
    const SansDefilement page;
    const CouvreEcran ecran("AnimMultiplicateur", 0);  // the show brings its own darkness
    const Ref<SceneObject> modele = co_await Templates::LoadAsync("FX/AnimModeX10");
    if (!modele) {
        Hey::LOGError("AnimMultiplicateur: there is no show \"FX/AnimModeX10\"");
        GameController::ResetGame();
        co_return;
    }
    const Ref<AnimModeX10> spectacle = Scene::Copy(modele->Get<AnimModeX10>(), Object());
    Vue_CoinPusher::StaticActiveDetectInactive(false);  // who watches it needs no hint
    co_await spectacle->Animation(_startMachine);
    Vue_CoinPusher::StaticActiveDetectInactive(true);
    // The copy is destroyed before the unload, since what it still uses would not count as unused.
    Scene::Destroy(Ref<SceneObject>(spectacle->Object()));
    GameController::UnloadUnusedAssets(false, 0);
}

// The reverse of the test that turns the mode on: with a threshold of 10, ten balls keep it and
// nine end it. Calling it while the mode is off does nothing.
void NiveauCoinPusher::EnleverMultiplicateur() {
    if (!multiplicateurx10Actif || _startMachine->GetNbBilles() >= ParamsCoinPusher::declanchement_mode_x10) return;
    multiplicateurx10Actif = false;
    _startMachine->DisplayMultiplicateur(false);
}

// Banner and locked display

void NiveauCoinPusher::AfficherInfo(bool start, bool isTuto) { niveauCommun->GetInfoNiveau()->AffichageInfo(start, isTuto); }
void NiveauCoinPusher::HideInfo(bool desactiveOverlay) { niveauCommun->GetInfoNiveau()->DisappearInfo(desactiveOverlay); }
void NiveauCoinPusher::StopAffichageInfo() { niveauCommun->GetInfoNiveau()->StopAffichage(); }
void NiveauCoinPusher::SurNiveau(const Action<>& onComplete, const Action<>& stopAffichage, bool desactiveOverlay) {
    niveauCommun->GetInfoNiveau()->SurNiveau(onComplete, stopAffichage, desactiveOverlay);
}
// Unlocks whatever NiveauMax says. Without a locked display there is nothing to do.
void NiveauCoinPusher::ForceDeblocage() { niveauCommun->DisplayNiveauBloquer(numNiveau, false); }
Task<> NiveauCoinPusher::AnimationDeblocage(int niveau) { co_await niveauCommun->AnimationDeblocage(niveau); }
