// Balls of the exit tray go on to the next level, and levels open.
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/tween/Tween.h"

// The exit tray

void Vue_CoinPusher::ActionCollecteBilles(bool firstCollecte) {
    JouerMusiqueNiveau();
    Navigation::DisplayMenuEtPlus(false);
    if (EtapeTuto etape = ModelTuto::GetTutoActu(TypeTuto::VidageSalleDesPerles)) {
        // OnAffichePusher looks up its steps by this type, so the tutorial carries on from there.
        // InterrompreCochon puts it back to STD.
        typeTutoActu = TypeTuto::VidageSalleDesPerles;
        return AfficherTuto(etape, {}, -1, 0.5f);
    }
    // Nothing is collected yet: the dialogue brings up the button, and pressing that starts
    // OnCollecteBilles.
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::ParcoursDescend),
        {.afficherBtn = {this, &Vue_CoinPusher::AfficherBtnCollectBille}, .nbPerles = ModelPusher::GetNiveau(indexNiveau).BillesCollectables});
    if (firstCollecte) tutoPusher->AfficherOverlaySalleDesPerles();
}

void Vue_CoinPusher::AfficherBtnCollectBille(const std::string& txtBtn) {
    Navigation::SetBtnCommunEtAfficher(txtBtn, {this, &Vue_CoinPusher::OnCollecteBilles}, CouleurTextClignote::Jaune, true);
    Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
}

Task<> Vue_CoinPusher::OnCollecteBillesAsync() {
    constexpr float MONTRE_SORTIE = 4;  // units that the page slides up
    // Named so that it lives until the coroutine ends, which includes the awaited
    // OnCompleteCollecteBilles.
    const RetientFile vol;
    tutoPusher->CacherOverlaySalleDesPerles();
    Navigation::CacheBoutonCentral(true);
    CacheBulleCochon(false, true);
    // Handed over by reference, so this coroutine must not end before the answer has come.
    Signal reponse;
    ActionsPusher::CollecterBilles(indexNiveau, reponse);
    compteurBouclier->AfficherBoucliers(false);
    // The request is already under way, so the slide covers part of the wait. The balls move only
    // once both are done.
    co_await DeplacerContenu(_snapController->GetPosSnapPositions(indexNiveau) + MONTRE_SORTIE, 1);
    co_await Until(reponse);
    co_await OnCompleteCollecteBilles();
}

Task<> Vue_CoinPusher::OnCompleteCollecteBilles() {
    // Copied now: the awaits below give other code time to change the page or the next answer's
    // figures.
    const int page = indexNiveau, billes = FromServicesPusher::AddBillesNextLevel;
    const Ref<NiveauCoinPusher> ici = listNiveaux[page];
    // The last level has no successor; its balls go to the map, and an empty suivant marks that
    // case throughout.
    const Ref<NiveauCoinPusher> suivant = page + 1 < NB_NIVEAUX ? listNiveaux[page + 1] : Ref<NiveauCoinPusher>();
    if (!suivant && !_mapCoinPusher->cochonIsArrived) HideCochon();
    const Action<> compter = suivant ? Action<>(suivant.Get(), &NiveauCoinPusher::AnimIncrementeStartMachine)
                                     : Action<>(_mapCoinPusher.Get(), &MapCoinPusher::AnimIncrementeBille);
    const ParamsNiveauCoinPusher params = ModelPusher::GetNiveau(page);
    co_await ici->GetMachineSortie()->PlayAnimSortie(billes, compter);
    // This tray has been emptied. Once NewCheckRecolteEnAttente has run below, a value in here
    // means that another harvest waits.
    machineSortie = {};
    ici->InitNiveau(params, -1);
    if (suivant) {
        // The counting animation stops before InitNiveau puts the level in its final state.
        suivant->StopAimStartMachine();
        suivant->InitNiveau(ModelPusher::GetNiveau(page + 1), -1);
    } else {
        co_await _mapCoinPusher->CochonArrive(true);
        co_await _mapCoinPusher->AnimationBillesCochon(billes);
        co_await AsyncDelay(0.2f);
        co_await AffichageAnimGainGold(FromServicesPusher::GainGoldNextLevel);
        co_await AsyncDelay(0.2f);
    }
    co_await AsyncDelay(tpsAttenteApresRecolte);
    NewCheckRecolteEnAttente(page);
    // With more to collect the page stays and the harvest starts over; the move to the next page
    // waits until nothing is left.
    if (machineSortie) {
        RecolteBonusEnAttente(false);
    } else {
        if (suivant) HideCochon();
        co_await DeplacerContenu(_snapController->GetPosSnapPositions(page + 1), 1);
        // Left empty, it lets the arrival end in its usual way; filled, it puts the unlocking show
        // in place of that end.
        Action<> ensuite;
        if (hasDeblocageNivCollecteBille)
            ensuite = {this, [this] { ActionDeblocageNiveau(ModelPusher::NiveauMax, ModelPusher::NiveauMaxApres); }};
        NewOnChangeNiveau(page + 1, ensuite);
    }
    co_await WaitForNextFrame();
    co_await GameController::UnloadUnusedAssetsAsync(false, 0);
}

// A new level

void Vue_CoinPusher::ActionDeblocageNiveau(int nivMaxAvant, int nivMaxApres) {
    constexpr int TEXTE_COCHON = 529, TEXTE_BOUTON = 1164;
    MusicManager::PlayMusic(MusicManager::MUSIC_UNLOCK_LEVEL, 2, 1, 0);
    hasDeblocageNivCollecteBille = false;
    // Holds ForceDeblocageNiveaux back until the show is over. When levels 4 and 5 open after 3, a
    // call in the meantime opens nothing beyond 3.
    nivMaxMontre = nivMaxAvant;
    ActionsPusher::ValiderDeblocageNiveau();
    AfficherBulleCochonText(TexteNiveau(TEXTE_COCHON, nivMaxAvant + 1), {.canSkip = false});
    VariablesGlobales::animationEnCours = true;
    Navigation::DisplayMenuEtPlus(false);
    Navigation::SetBtnCommunEtAfficher(TexteNiveau(TEXTE_BOUTON, nivMaxAvant + 1),
        {this, [this, nivMaxAvant, nivMaxApres] { OuRecommencer(DebloquageNiveau(nivMaxAvant, nivMaxApres)); }}, CouleurTextClignote::Jaune, true);
}

Task<> Vue_CoinPusher::DebloquageNiveau(int nivMaxAvant, int nivMaxApres) {
    constexpr float AU_PLUS = 0.8f;
    CacheBulleCochon(false, true);
    Navigation::CacheBoutonCentral(true);
    // Starts after the old maximum: from 3 to 5 it shows 4, then 5. Equal values show nothing.
    for (int niveau = nivMaxAvant + 1; niveau <= nivMaxApres; ++niveau) {
        compteurBouclier->AfficherBoucliers(false);
        HideCochon();
        const float but = _snapController->GetPosSnapPositions(niveau);
        const float distance = std::abs(but - _snapController->GetPosSnapPositions(indexNiveau));
        co_await DeplacerContenu(but, std::min(distance / vitesse, AU_PLUS)).Ease(Easing::Linear);
        co_await AsyncDelay(0.2f);
        // A number equal to NB_NIVEAUX is past the last level and stands for the map, which has
        // its own animation.
        if (niveau < NB_NIVEAUX) {
            // The level passes its own number as the one to skip, where other calls pass -1,
            // because its opening is played next.
            listNiveaux[niveau]->InitNiveau(ModelPusher::GetNiveau(niveau), niveau);
            co_await listNiveaux[niveau]->AnimationDeblocage(niveau);
        } else {
            co_await _mapCoinPusher->AnimationDeblocage(niveau);
        }
    }
    VariablesGlobales::animationEnCours = false;
    // Has to be raised before the next call, whose minimum would otherwise still stop at the old
    // level.
    nivMaxMontre = NB_NIVEAUX;
    ForceDeblocageNiveaux(ModelPusher::NiveauMax);  // what was bought meanwhile
    NewCheckRecolteEnAttente(nivMaxAvant);
    // The content has moved without indexNiveau following. If the target equals indexNiveau,
    // NewOnChangeNiveau would return early without this flag and drop its end action.
    onScroll = true;
    if (machineSortie) {
        // Tells GoToNiveau where the content really stands. Measured from indexNiveau, the way
        // back could come out as zero and the page would jump instead of sliding.
        const Deplacement retour{.onCompleteChangeNiveau = {this, [this] { ActionCollecteBilles(true); }}, .niveauActuForce = nivMaxApres};
        GoToNiveau(nivMaxAvant, retour);
    } else {
        // The loop has already brought the content to this page, so the arrival alone is enough.
        NewOnChangeNiveau(ModelPusher::NiveauMaxApres, {});
    }
}

void Vue_CoinPusher::ForceDeblocageNiveaux(int nivMax) {
    if (!InstanceVueCoinPusher) return;
    // The smallest bound wins: asked for 6 with NiveauMax at 5 and a show that began at 3, levels
    // 0 to 3 open. The last term keeps the index inside listNiveaux, and a negative result opens
    // none.
    nivMax = std::min({nivMax, ModelPusher::NiveauMax, InstanceVueCoinPusher->nivMaxMontre, NB_NIVEAUX - 1});  // its show opens a new one
    for (int niveau = 0; niveau <= nivMax; ++niveau) InstanceVueCoinPusher->listNiveaux[niveau]->ForceDeblocage();
}
