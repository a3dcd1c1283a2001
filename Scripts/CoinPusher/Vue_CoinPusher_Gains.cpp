// Gains that fly over the home view.
#include <array>
#include <numeric>

#include "Scripts/Caverne/ChasseAuTresor.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/DisplayCoinPusher.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimGainGold.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAnimsGains.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/data/Templates.h"

namespace {

// The most items one flight launches, however large the gain. 12000 gold makes 12000 / 100 = 120
// items in AnimationGainGold, which Voler clamps to 50, while the text still shows 12000 because
// cnt takes the full amount.
constexpr int ITEMS_AU_PLUS = 50;

// Where nothing can fly, the amount rises alone.
void MontrerMontant(FXGains::TypeGain typeGain, int montant, const Vec3& position) {
    FXGains::StartFXGain({.type = typeGain, .from = position.xy(), .cnt = montant, .durationTextY = 2,
                          .sortingLayer = SortingLayer::SurPopUp, .sortingOrder = 3});
}

int Total(const std::vector<int>& nbBilles) { return std::accumulate(nbBilles.begin(), nbBilles.end(), 0); }

/// Items fly to a counter; the screen takes no touch meanwhile. PREMIER is told of the first one that lands.
Task<> Voler(const char* cle, FXGains::TypeGain type, int nb, int montant, Vec3 position, Ref<SceneObject> compteur, Action<> premier) {
    const CouvreEcran couvre(cle, 0);
    Signal atterris;
    // Without a counter the items have nowhere to land, so nb becomes 0 and only the amount rises.
    FXGains::ParamFX vol{.type = type, .nb = compteur ? std::clamp(nb, 0, ITEMS_AU_PLUS) : 0, .from = position.xy(), .to = compteur,
                         .itemStartScale = 0.1f, .scaleOnHit = false, .cnt = montant, .scaleTxt = 1.5f,
                         .sortingLayer = SortingLayer::SurPopUp, .sortingOrder = 3};
    // The exchange empties premier on the first landing, so later ones call an empty action. The
    // counter is thus told once of the full gain and not once per item.
    vol.OnStepComplete = Unowned{[premier]() mutable { std::exchange(premier, {})(); }};
    vol.onComplete = atterris;
    // Read before the move, as vol can't be relied on afterwards. With no item in the air there is
    // no landing to wait for, so the coroutine then ends without waiting on atterris.
    const bool vole = vol.nb > 0;
    FXGains::StartFXGain(std::move(vol));
    if (vole) co_await Until(atterris);
}

}  // namespace

// Works with or without a home view. With one, MontrerGain runs the callbacks from its coroutine,
// after the treasure hunt's panel has closed if it must. Without one, onStart, the rising amount
// and onComplete follow each other before this returns.
void Vue_CoinPusher::FxGain(FXGains::TypeGain typeGain, int gain, const Vec3& position, bool ignoreInterActions, const Action<>& onStart,
                            const Action<>& onComplete) {
    if (InstanceVueCoinPusher) {
        InstanceVueCoinPusher->MontrerGain(typeGain, gain, position, ignoreInterActions, onStart, onComplete);
        return;
    }
    onStart();
    MontrerMontant(typeGain, gain, position);
    onComplete();
}

// Takes the same two paths as FxGain. nbBilles is indexed by level; without a view only its sum is
// shown, so {3, 0, 4} rises as 7.
void Vue_CoinPusher::FxGainBilles(std::vector<int> nbBilles, const Vec3& position, bool ignoreInterActions, const Action<>& onStart,
                                  const Action<>& onComplete) {
    if (InstanceVueCoinPusher) {
        InstanceVueCoinPusher->MontrerGainBilles(std::move(nbBilles), position, ignoreInterActions, onStart, onComplete);
        return;
    }
    onStart();
    MontrerMontant(FXGains::TypeGain::BILLE1, Total(nbBilles), position);
    onComplete();
}

// A gain that nothing carries to its counter. During a launch the models hold what this brings as well, and the counters
// reach that step by step: then only the gain is added, to the header and to the level that is played.
void Vue_CoinPusher::MontrerSoldes(int gold, const std::vector<int>& nbBilles, int boucliers) {
    const bool lancer = lancerRetient_.has_value();
    ConsommableCommun::UpdateStaticJetonText(-1, true);
    // Say the header shows 1000 during a launch and the model already holds 1500, 200 of it from
    // this gain. Reading the model would jump to 1500 and give away the rest of the launch; adding
    // the gain shows 1200.
    if (!lancer) ConsommableCommun::UpdateStaticTextGold(-1);
    else if (gold > 0) ConsommableCommun::StaticAnimIncrementeGold(gold, false, false);
    if (!lancer) compteurBouclier->UpdateTxtBoucliers(-1);
    else if (boucliers > 0) CompteurBouclier::_AjouterBoucliers(boucliers);
    for (int niveau = 0; niveau < NB_NIVEAUX; ++niveau) {
        const Ref<StartMachine> lanceur = listNiveaux[niveau]->GetMachineStart();
        // Only the played level during a launch gets the gain on top of what its launcher shows;
        // the other launchers are set from the model. nbBilles may be shorter than the list of
        // levels, as with the {} that MontrerGain passes.
        if (!lancer || listNiveaux[niveau] != _niveauActu) lanceur->InitMachine(ModelPusher::GetNiveau(niveau).nbBillesNiveau);
        else if (const int gain = ExtensionsList::GetOrEmpty(nbBilles, niveau)) lanceur->InitMachine(lanceur->GetNbBilles() + gain);
    }
}
void Vue_CoinPusher::StaticMontrerSoldes(int gold, const std::vector<int>& nbBilles, int boucliers) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->MontrerSoldes(gold, nbBilles, boucliers);
}

// The treasure hunt's panel makes way first. A reward that comes while another screen covers the panel leaves it alone.

Task<Action<>> Vue_CoinPusher::FermerPanneauPourGain(bool achat) {
    // MontrerGain passes ignoreInterActions as achat: a purchase closes the panel even when it is
    // inactive in the scene, a plain reward only when it is active. With nothing to close, the
    // result is an empty action.
    if (!chasseAuTresor || (!achat && !chasseAuTresor->Object().IsActiveInScene())) co_return Action<>();
    Signal ferme;
    const Action<> fin = FermerLaChasseAuTresorSansLeOnClose(ferme);
    co_await Until(ferme);
    if (fin) ChasseTresorClosedForAnime();
    // The caller must run this action once the gain has been shown, since the panel was closed
    // without its own closing callback.
    co_return fin;
}

// The parameters are values because the coroutine goes on after FxGain has returned, when
// references to the caller's arguments might no longer hold.
Task<> Vue_CoinPusher::MontrerGain(FXGains::TypeGain typeGain, int gain, Vec3 position, bool ignoreInterActions, Action<> onStart,
                                   Action<> onComplete) {
    const Action<> finPanneau = co_await FermerPanneauPourGain(ignoreInterActions);
    // The panel's action runs before the caller's. Both are captured by value, so fin stays usable
    // after this coroutine ends, which the shield branch needs because it hands fin over without
    // waiting.
    const Action<> fin = Unowned{[finPanneau, onComplete] {
        finPanneau();
        onComplete();
    }};
    onStart();
    // When rewards can't be shown, nothing flies: the amount rises, MontrerSoldes brings the
    // counters up to date and fin runs at once. ignoreInterActions bypasses the test.
    if (!ignoreInterActions && !PopupsInterActions::CanShowRewards()) {
        MontrerMontant(typeGain, gain, position);
        MontrerSoldes(typeGain == FXGains::TypeGain::GOLD ? gain : 0, {}, typeGain == FXGains::TypeGain::BOUCLIER ? gain : 0);
        fin();
    } else if (typeGain == FXGains::TypeGain::GOLD) {
        co_await AnimationGainGold(gain, position, fin);
    } else if (typeGain == FXGains::TypeGain::JETON) {
        co_await AnimationGainJetons(gain, position, fin);
    } else if (typeGain == FXGains::TypeGain::BOUCLIER) {
        CompteurBouclier::AnimationGainBouclier(gain, position, fin);
    }
}

Task<> Vue_CoinPusher::AnimationGainGold(int nbGold, Vec3 position, Action<> onComplete) {
    const RetientFile vol;
    const Action<> premier(this, [nbGold] {
        ConsommableCommun::PlayAnimVerte();
        ConsommableCommun::StaticAnimIncrementeGold(nbGold, true, false);
    });
    // One coin stands for 100 gold: 250 gives 2 coins, and 99 gives none, so Voler doesn't wait.
    co_await Voler("AnimationGainGold", FXGains::TypeGain::GOLD, nbGold / 100, nbGold, position, ConsommableCommun::GetPieceGold(), premier);
    onComplete();
    // Runs whether or not coins have flown, so the header is refreshed even when no landing has
    // triggered premier.
    ConsommableCommun::UpdateStaticTextGold(-1);
}

Task<> Vue_CoinPusher::AnimationGainJetons(int nbJetons, Vec3 position, Action<> onComplete) {
    const RetientFile vol;
    const Action<> premier(this, [] { ConsommableCommun::AnimationTxtJeton(-1, 0.3f); });
    co_await Voler("AnimGainJetons", FXGains::TypeGain::JETON, nbJetons, nbJetons, position, ConsommableCommun::GetPosJeton(), premier);
    onComplete();
    ConsommableCommun::UpdateStaticJetonText(-1, true);
}

// Balls fly to the launchers of their levels, and the page follows them

Task<> Vue_CoinPusher::MontrerGainBilles(std::vector<int> nbBilles, Vec3 position, bool ignoreInterActions, Action<> onStart,
                                         Action<> onComplete) {
    const Action<> finPanneau = co_await FermerPanneauPourGain(ignoreInterActions);
    onStart();
    if (isOnMap()) _mapCoinPusher->cochonIsArrived = false;
    // Same test as in MontrerGain, the other way round. Both branches finish before finPanneau and
    // onComplete run below.
    if (ignoreInterActions || PopupsInterActions::CanShowRewards()) {
        co_await AnimationGainBilles(nbBilles, position);
    } else {
        MontrerMontant(FXGains::TypeGain::BILLE1, Total(nbBilles), position);
        MontrerSoldes(0, nbBilles);
    }
    finPanneau();
    onComplete();
}

Task<> Vue_CoinPusher::AnimationGainBilles(std::vector<int> nbBilles, Vec3 posDepart) {
    const RetientFile retient;
    const CouvreEcran couvre("AnimationGainBilles", 0);
    // Pads a short list with zeros, so that the loops below can index it by any level.
    nbBilles.resize(NB_NIVEAUX);  // the shop sells balls of all levels; those of the first four fly
    auto prochain = [nbBilles](int niveau) {
        while (niveau < NB_NIVEAUX && nbBilles[niveau] <= 0) ++niveau;
        return niveau;
    };
    // The highest level that gains balls, where the page ends up; it stays 0 if none does. For {0,
    // 5, 0, 3} the flights go to levels 1 and 3, and dernier is 3.
    int dernier = 0;
    for (int niveau = 0; niveau < NB_NIVEAUX; ++niveau)
        if (nbBilles[niveau] > 0) dernier = niveau;
    onScroll = true;
    // Equals NB_NIVEAUX when no level gains anything, hence the fallback to page 0 on the next
    // line.
    const int premier = prochain(0);
    GoToNiveau(premier < NB_NIVEAUX ? premier : 0, {.changeNiveau = false, .direct = true});
    if (display) display->CheckFondDansEcran();

    constexpr size_t VOLENT = 4;
    FXGains::ParamMultibilles vol{.positionDepart = posDepart.xy(), .sortingLayer = SortingLayer::SurPopUp,
                                  .durationTextY = dureeTxtGainBille, .delaiEntreFx = delayEntreFxGainBille, .maxItems = ITEMS_AU_PLUS};
    std::copy_n(nbBilles.begin(), VOLENT, vol.nbBilles.begin());
    for (size_t niveau = 0; niveau < VOLENT; ++niveau) {
        const Ref<StartMachine> lanceur = listNiveaux[niveau]->GetMachineStart();
        // Levels without a gain are pushed too, so that positionArrivee keeps the same index as
        // nbBilles.
        vol.positionArrivee.push_back(lanceur->Object());
        // Who came to rest below the reward's window shows these balls already.
        if (nbBilles[niveau] > 0) lanceur->InitMachine(std::max(0, ModelPusher::GetNiveau(int(niveau)).nbBillesNiveau - nbBilles[niveau]));
    }
    vol.onStepComplete = {this, [this](int niveau) { listNiveaux[niveau]->GetMachineStart()->IncrementeBillesAnimBonus(); }};
    vol.onFxComplete = {this, [this, prochain](int niveau) {
        const Ref<StartMachine> lanceur = listNiveaux[niveau]->GetMachineStart();
        lanceur->StopAnimBonus();
        // Sets the exact count from the model, whatever the landings have added: maxItems limits
        // the items, so there may be fewer landings than balls.
        lanceur->InitMachine(ModelPusher::GetNiveau(niveau).nbBillesNiveau);
        // The search covers levels that don't fly as well. With gains on levels 1 and 5, the page
        // turns to 5 once the balls of level 1 have arrived.
        if (const int suivant = prochain(niveau + 1); suivant < NB_NIVEAUX) GoToNiveau(suivant, {.changeNiveau = false, .niveauActuForce = niveau});
    }};
    Signal tous;
    vol.onCompleteAll = tous;
    // If the first gain lies beyond the flying levels, or there is none, no flight starts and tous
    // must not be awaited.
    if (premier < int(VOLENT)) {
        FXGains::StartFXMultibilles(vol);
        co_await Until(tous);
    }
    // These launchers had no flight to update them, so they take their count straight from the
    // model.
    for (size_t niveau = VOLENT; niveau < NB_NIVEAUX; ++niveau)
        if (nbBilles[niveau] > 0) listNiveaux[niveau]->GetMachineStart()->InitMachine(ModelPusher::GetNiveau(niveau).nbBillesNiveau);

    constexpr int BILLES_ET_JETONS = 1;
    if (ModelPrincipal::EtatBoutique == BILLES_ET_JETONS) Navigation::AfficherBoutonHeader(true);
    Navigation::AfficherFooter(false, false, true);
    GoToNiveau(dernier, {.changeNiveau = false, .direct = true, .hideCochon = false});
    // The page moves above were asked for with changeNiveau = false, so the level is set by hand
    // here before NewOnChangeNiveau handles the arrival.
    indexNiveau = dernier;
    onScroll = true;
    NewOnChangeNiveau(dernier, {});
}

// The large panel

Task<Ref<AnimGainGold>> Vue_CoinPusher::GetPrefabGainGold(int montantGold) {
    constexpr const char* NOMS[] = {"GainGoldCashFlow", "GainGoldMoneyBooster", "GainGoldSuperWin", "GainGoldFortuneTriumph"};
    const int palier = ParamsAnimsGains::GetNumAnimForGainGold(montantGold);
    const CouvreEcran couvre("GetPrefabGainGold", 0);
    // The tier is the index into NOMS: 2 loads GainGoldSuperWin. A tier outside 0 to 3 falls back
    // to the first panel.
    const Ref<SceneObject> modele = co_await Templates::LoadAsync("AnimGainGold/" + std::string(NOMS[palier > 0 && palier < 4 ? palier : 0]));
    co_return modele ? modele->Get<AnimGainGold>() : Ref<AnimGainGold>();
}

Task<> Vue_CoinPusher::AffichageAnimGainGold(int montant) {
    const Ref<AnimGainGold> modele = co_await GetPrefabGainGold(montant);
    // Leaves before the overlay is raised, so a missing panel doesn't darken the screen.
    if (!modele) co_return;
    const Ref<AnimGainGold> panneau = Scene::Copy(modele, Object());
    DisplayOverlay(true, 1, true);
    co_await panneau->StartAnimation(montant);
    DisplayOverlay(false, 0.9f, true);
    Scene::Destroy(Ref<SceneObject>(panneau->Object()));
}

// What the jackpot's shows are copied from

Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonusBille(int nb) {
    if (!InstanceVueCoinPusher) return {};
    // Any number other than 20 gets the x10 show.
    return nb == 20 ? InstanceVueCoinPusher->gainBillesX20 : InstanceVueCoinPusher->gainBillesX10;
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonus(int type) {
    // An empty reference stands for both a missing view and a type outside gainMerge, so callers
    // must test the result.
    if (!InstanceVueCoinPusher || type < 0 || type >= int(InstanceVueCoinPusher->gainMerge.size())) return {};
    return InstanceVueCoinPusher->gainMerge[type];
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBouclier() {
    return InstanceVueCoinPusher ? InstanceVueCoinPusher->gainBouclier : Ref<AnimationGainBonus>();
}
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainAttaque() {
    return InstanceVueCoinPusher ? InstanceVueCoinPusher->gainAttaque : Ref<AnimationGainBonus>();
}
