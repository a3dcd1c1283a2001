/*
 * Takes a ball through the jackpot, back up to the launcher, and shows what it won. Jouer drives
 * each step: on levels with reels it hands over to Tirer, one ball at a time, and otherwise to
 * Traverser, where several balls may roll at once. Tirer spins the reels while the ball returns,
 * stops them on the slots of the step, then lets GagnerBilles or Gagner present the result through
 * Montrer, which keeps a single show alive in animGainBonus. The rest handles lights, the table of
 * gains with its tutorial, and gains played without a launch.
 */
#include "Scripts/CoinPusher/Machines/MachineBonus.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Effets/FXChenillard.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Merge/MiniJeux/Cash/SlotColonne.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// The members under FIELD may be missing and are tested before use. Those under REQUIRED are used
// without a test.
DESCRIBE(MachineBonus, MachineFinale) {
    REQUIRED(effetLumieres);
    REQUIRED(flechesLumieres);
    REQUIRED(tourniquet);
    REQUIRED(goJackpot);
    FIELD(infoBulleGains);
    FIELD(btnInfoBulleGain);
    REQUIRED(jackpot);
    METHOD(DisplayBulleInfo);
    METHOD(TestJackpotBouclier);
    METHOD(TestJackpotAttaque);
    METHOD(TestJackpotBille);
    METHOD(TestJackpotBonus);
}

// Has to run before a ball is played: hasBonus decides in Jouer between the reels and the plain
// way through.
void MachineBonus::SetNumNiveau(int numNiveau) {
    hasBonus = ModelPusher::GetNiveau(numNiveau).HasJackpot;
    goJackpot->SetActive(hasBonus);
}

// A ball

Task<> MachineBonus::Jouer(EtapeBille etape, Action<> onComplete, bool multibille) {
    if (!etape->Est<SequenceBonus>()) {
        onComplete();
        co_return;
    }
    while (AnimEncours) co_await WaitForNextFrame();
    // Set before the next suspension, so of several balls that wait, one gets through and the
    // others find the flag set again. Without reels it stays false and balls may overlap.
    AnimEncours = hasBonus;

    const auto& bonus = etape->As<SequenceBonus>();
    // Loads what follows the gain before the ball has even rolled. An attack counts only without
    // bonus balls, because Tirer gives those precedence over the gain.
    if (ParamsMiniJeux::MinijeuEnCours()) Vue_CoinPusher::ChargerTransitionMiniJeu();
    else if (!bonus.billesBonus && bonus.LastGainSlot && bonus.LastGainSlot->typeGain == TypeGainSTD::Attaque) Vue_CoinPusher::ChargerAttaqueJackpot();
    AnimationLumieres();
    if (hasBonus) {
        // The flag is cleared straight after the draw: if it stayed set, every later ball would
        // wait forever in the loop above.
        co_await Attendre(Tirer(etape, multibille));
        AnimEncours = false;
    } else {
        co_await Attendre(Traverser());
        // Only the first ball of a group brings the compliment; FinirGroupe arms it again for the
        // next group.
        if (std::exchange(firstBille, false)) AnimGainWinBox::PlayAnimationJackpot(multibille);
        // A ball without a completion ends here and leaves the lights on. The one that carries the
        // completion closes the group and switches them off.
        if (!onComplete) co_return;
        co_await FinirGroupe();
    }
    ResetFleches();
    StopFlechesLumieres();
    _niveau->GetMachineStart()->StopAnimBonus();
    effetLumieres->Clear();
    effetLumieres->stop = true;
    onComplete();
}

// The guard lasts for the whole way. Revenir takes one of its own, but they are counted, so
// isBillePlaying does not drop in between.
Task<> MachineBonus::Traverser() {
    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    const EnMouvement mouvement(*this);
    if (!_trajetBilles.empty()) co_await Rouler(_trajetBilles.front(), bille);
    co_await Revenir(bille);
}

// Without a way out the ball is counted by the launcher at once.
Task<> MachineBonus::Revenir(Ref<BilleCoinPusher> bille, bool vite) {
    const EnMouvement mouvement(*this);
    if (trajetSortie) co_await Rouler(trajetSortie, bille, -1, vite);
    _niveau->GetMachineStart()->IncrementeBilles(true);
}

// The reels

Task<> MachineBonus::Tirer(EtapeBille etape, bool vite) {
    const auto& bonus = etape->As<SequenceBonus>();
    const std::optional<GainSlotCP>& gain = bonus.LastGainSlot;
    std::vector<int> slots = bonus.Slots;
    // Ensures three reels whatever the step holds: [2, 1] becomes [2, 1, -1], and a fourth value
    // is dropped.
    slots.resize(3, -1);

    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    if (!_trajetBilles.empty()) co_await Rouler(_trajetBilles.front(), bille, -1, vite);
    // Not awaited yet: the ball rolls back up while the reels are set spinning. They are stopped
    // only after it has arrived, further down.
    const Task<> retour = Revenir(bille, vite);
    SFXManager::PlayFX(CommonSFX::PerleTourneJackpot);
    Tourner();
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Mignon);
    SFXManager::PlayFX(CommonSFX::SpinMachine, true, 1, true);
    jackpot->LancerLesRouleaux();
    co_await retour;

    constexpr int COMPLIMENT = 3;  // balls without a gain from one compliment to the next
    using enum TypeGainSTD;
    // Gains of other types count as none here. A real one takes away a compliment that is still
    // showing and restarts the count.
    if (bonus.billesBonus > 0 || (gain && (gain->typeGain == Bouclier || gain->typeGain == Attaque || gain->typeGain == PieceMerge))) {
        if (!AnimGainWinBox::finAnimation) AnimGainWinBox::Disparition();
        nbBillePasse = 0;
    } else if (nbBillePasse++ % COMPLIMENT == 0) {
        // The count is read before it grows, so after a gain the 1st, 4th and 7th ball without one
        // get a compliment (0, 3 and 6 divide by 3).
        AnimGainWinBox::PlayAnimationJackpot(false);
    }

    co_await Attendre(jackpot->StopperLesRouleauxUnParUn(slots[0], slots[1], slots[2], vite ? 0.6f : 1));
    SFXManager::StopSFX(CommonSFX::SpinMachine);
    _niveau->GetMachineStart()->StopAnimBonus();
    // Bonus balls win over a gain when a step has both: the gain is then not shown.
    if (bonus.billesBonus > 0) co_await Attendre(GagnerBilles(slots, bonus.billesBonus));
    else co_await Attendre(Gagner(slots, gain));
    // GagnerBilles may have hidden the symbols for its show.
    jackpot->DisplaySlots(true);
}

void MachineBonus::Tourner() {
    // A turn left over from the ball before would otherwise go on pulling at the same rotation,
    // and its end would start a second return to rest.
    Tweens::Kill(tourniquet);
    Tweens::SpinLocal(*tourniquet, {0, 0, -78}, 0.3f).OnEnd({this, [this] { Tweens::RotateLocal(*tourniquet, {}, 1.5f); }});
}

// What was won

Task<> MachineBonus::GagnerBilles(std::vector<int> slots, int nombre) {
    constexpr float ECART = 0.1f;
    AnimationFlechesLumieres();
    // No show, for want of a prefab, does not cost the player the balls: they are sent up below
    // all the same.
    if (const Ref<AnimationGainBonus> spectacle = Montrer(Vue_CoinPusher::GetPrefabGainBonusBille(nombre))) {
        jackpot->DisplaySlots(false);
        co_await Attendre(spectacle->PlayAnimation(slots, jackpot, nombre));
    }
    std::vector<Task<>> billes;
    for (int i = 0; i < nombre; ++i) {
        // Each ball is started without waiting for it, 0.1 s after the one before, so with 5 the
        // last sets off about 0.4 s after the first. All then waits for the slowest.
        billes.push_back(RevenirEnPlus());
        co_await AsyncDelay(ECART);
    }
    co_await All(std::move(billes));
    // Asked again through the member, because the show may have been destroyed while the balls
    // rolled.
    if (animGainBonus) animGainBonus->PlayAnimationFinBille();
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle);
}

Task<> MachineBonus::RevenirEnPlus() {
    if (trajetSortie) co_await Rouler(trajetSortie, GetBilleLibre());
    _niveau->GetMachineStart()->IncrementeBillesAnimBonus();
}

Task<> MachineBonus::Gagner(std::vector<int> slots, std::optional<GainSlotCP> gain) {
    // The pipe and the machines of the ending are lowered first, whatever was won. Only the cases
    // that break bring the machines back up at the end.
    AllumerTuyau(false);
    EleverTout(false);
    // The home view takes over from a mini-game's show and from an attack's: the machines stay in the dark
    switch (gain ? gain->typeGain : TypeGainSTD::Loup) {
        // Loup stands in for no gain and leads to the default case, so the cases that read
        // gain->valeur have a gain.
        case TypeGainSTD::PieceMerge:
            SFXManager::PlayFX(CommonSFX::FxBigWin);
            if (const auto spectacle = Montrer(Vue_CoinPusher::GetPrefabGainBonus(gain->valeur))) co_await spectacle->PlayAnimation(slots, jackpot);
            co_return;
        case TypeGainSTD::Attaque:
            MusicManager::PlayMusic(MusicManager::MUSIC_ATTAQUE, 2, 1, 0);
            // Stays set when this method returns; DisplayBulleInfo refuses to open the table as
            // long as it is.
            VariablesGlobales::attaqueEnCours = true;
            Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::VolIddle);
            if (const auto spectacle = Montrer(Vue_CoinPusher::GetPrefabGainAttaque())) co_await spectacle->PlayAnimation(slots, jackpot);
            co_return;
        case TypeGainSTD::Bouclier:
            SFXManager::PlayFX(CommonSFX::MusiqueGainBouclier);
            CompteurBouclier::_ChangeSortingBouclier(false, true);
            if (const auto spectacle = Montrer(Vue_CoinPusher::GetPrefabGainBouclier()))
                co_await Attendre(spectacle->PlayAnimationBouclier(slots, gain->valeur, jackpot));
            // Added after the show and also without one, so the shields do not depend on a prefab.
            // The short delay comes before the counter's sorting is changed back.
            CompteurBouclier::_AjouterBoucliers(gain->valeur);
            co_await AsyncDelay(0.25f);
            CompteurBouclier::_ChangeSortingBouclier(true, false);
            break;
        default:
            if (!gain) Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle);
    }
    EleverTout(true);
}

void MachineBonus::EleverTout(bool active) {
    Fondu::Enchainer();
    DisplaySurOverlay(active);
    _niveau->GetMachineSortie()->DisplaySurOverlay(active);
    _niveau->GetMachineTirelire()->DisplaySurOverlay(active, true);
    _niveau->GetRepartiteurFin()->ActiveSurbrillance(active, true);
    _niveau->GetMachineStart()->ActiveSortingGroupStarter(active);
}

// Its show

Ref<AnimationGainBonus> MachineBonus::Montrer(const Ref<AnimationGainBonus>& modele) {
    // Leaves before the old show is destroyed: without a prefab, the previous one stays.
    if (!modele) return {};
    DestroyAnimationGain();
    return animGainBonus = Scene::Copy(modele, _niveau->Object());
}

// Polls the task instead of awaiting it, so the caller goes on once it no longer runs, even if it
// broke off. Jouer relies on this to release AnimEncours.
Task<> MachineBonus::Attendre(Task<> spectacle) {
    while (spectacle.IsRunning()) co_await WaitForNextFrame();
}

void MachineBonus::DestroyAnimationGain() {
    if (animGainBonus) animGainBonus->DestroyAnimation();
    // Forgetting the show makes a second call harmless, such as the one from Destroyed.
    animGainBonus = {};
}

Task<> MachineBonus::DestroyAnimationAttaque() {
    // animGainBonus is kept here; DestroyAnimationGain or the next Montrer lets go of it.
    if (animGainBonus) co_await Attendre(animGainBonus->DisparitionAttaque());
}

// Lights

void MachineBonus::AnimationLumieres() {
    // The ball before has left stop set, so it is cleared before blinking starts anew.
    effetLumieres->stop = false;
    effetLumieres->SetClignote(0.2f, 3, 0, 0);
}

void MachineBonus::AnimationFlechesLumieres() {
    flechesLumieres->stop = false;
    flechesLumieres->SetClignote(0.2f, 4, 0, 0);
}

void MachineBonus::StopFlechesLumieres() {
    flechesLumieres->stop = true;
    flechesLumieres->Clear();
}

// The table of what can be won

void MachineBonus::DisplayBulleInfo() {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours) return;
    if (!_niveauStaticSo->canAfficheBulle || !infoBulleGains) return;
    // Comes after the refusals above, so a tap that opens nothing leaves the tutorial waiting. The
    // flag is cleared before the call, so the action runs once per ForceActionTuto.
    if (std::exchange(forceClickTuto, false)) _onClickTuto();
    if (infoBulleGains->isBulleAfficher) {
        _niveauStaticSo->BulleGainsJackpot(false, {});
        infoBulleGains->CacherBulleInfo();
    } else {
        _niveau->CacherFleches();  // one of them would stand half in the light
        _niveauStaticSo->BulleGainsJackpot(true, infoBulleGains);
        infoBulleGains->AfficherBulleInfo();
        if (PreferencesJoueur::AVuInfobulleSlotPusher != 1) PreferencesJoueur::AVuInfobulleSlotPusher = 1;
    }
}

void MachineBonus::ForceActionTuto(const Action<>& onClickTuto) {
    forceClickTuto = true;
    _onClickTuto = onClickTuto;
    // Earlier permissions are dropped first, so that the info button is the one added. Without
    // that button, none is added here.
    BoutonSprite::ClearAutoriseClic();
    if (!btnInfoBulleGain) return;
    BoutonSprite::AutoriseClicOn(*btnInfoBulleGain);
    MainTuto::ShowMain(btnInfoBulleGain->Object().Position(), false, false, true);
}

// Gains to look at

void MachineBonus::Tester(const std::string& etape, const Action<>& onComplete) {
    // ETAPE holds members without the outer braces: "slots": [2, 1, 3] becomes {"to": id, "slots":
    // [2, 1, 3]}, addressed to this machine.
    const EtapeBille jouee = SequenceBille::GetSequence(Json::Read(R"({"to": ")" + _idMachine + R"(", )" + etape + "}"));
    SetTimeout::Add({this, [this, jouee, onComplete] { PlayTrajet(jouee, onComplete); }}, 0);
}

void MachineBonus::TestJackpotBouclier(int nb) { Tester(R"("slots": [0, 0, 0], "gain": [4, )" + std::to_string(nb) + "]"); }
void MachineBonus::TestJackpotAttaque() { Tester(R"("slots": [2, 1, 3], "gain": [5, 0])"); }
void MachineBonus::TestJackpotBille(int nb) {
    // Sets overlay, pig and machine by hand, as no launch has done so before this gain.
    Vue_CoinPusher::StaticDisplayOverlay(true, 0.85f, true);
    Vue_CoinPusher::StaticActiveSortingGroupCochon(true, SortingLayer::FX);
    DisplaySurOverlay(true);
    Tester(R"("slots": [0, 0, 0], "billesBonus": )" + std::to_string(nb));
}
void MachineBonus::TestJackpotBonus(int type) {
    // The completion opens the mini-game once the ball's step is over.
    Tester(R"("slots": [0, 0, 0], "gain": [9, )" + std::to_string(type) + "]", Unowned{[] { Vue_CoinPusher::ShowTestMiniJeu(); }});
}
