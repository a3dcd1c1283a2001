// What a launch leaves is settled one thing at a time: each starts the checks anew when it is over.
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/VueInteractionCochon.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/AbsPopupData.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/draw/SpriteRenderer.h"

// What is pending

void Vue_CoinPusher::OnFinSequenceBille() {
    // The checks run in order of priority. A branch deals with one matter and hands on encore,
    // which comes back to the top, so what is left gets its turn on a later pass.
    const Action<> encore(this, &Vue_CoinPusher::OnFinSequenceBille);
    Time::SetScale(1);
    _inactiveTime = 0;
    BilleEnCours = false;
    const bool miniJeu = ParamsMiniJeux::MinijeuEnCours();
    if (!miniJeu) StaticPlayAnimCochon(AnimeCochon::Iddle);
    if (miniJeu) return ActionLancerMiniJeuJackpot(encore);
    if (VariablesGlobales::attaqueEnCours) {
        OuRecommencer(GainAttaque(encore));
        return;
    }
    if (_niveauActu->HasToCollecteWinBox()) return OnVidageWinBox(encore);

    // The loop relies on another delivery being handed out at each call; otherwise one for a
    // different level would keep it turning for ever.
    while (const std::optional<InfoLivraisonAccu> livraison = InfoLivraisonAccu::AfficherInfoLivraison()) {
        const Ref<AccuCoinPusher> accu = _niveauActu->GetMachine(livraison->accu).As<AccuCoinPusher>();
        if (!accu) continue;  // of another level
        OuRecommencer(MontrerLivraison(accu, *livraison));
        return;
    }
    // Continues with the offers rather than with encore: the checks above are not run again after
    // the tray. HasToCollecteMachineSortie notes a pending unlock for itself.
    if (machineSortie) return HasToCollecteMachineSortie({this, &Vue_CoinPusher::OnFinSequenceBilleComplete});
    if (!ModelPusher::DeblocageNiveauEnAttente()) return OnFinSequenceBilleComplete();
    ResetApresRecolte(false);
    boutonInterrupteur->DesactiveBouton(true);
    ActionDeblocageNiveau(ModelPusher::NiveauMax, ModelPusher::NiveauMaxApres);
}

// The parameters are copies, and the two signals live in the coroutine, so they last through the
// waits. The filling starts only once the text has been said.
Task<> Vue_CoinPusher::MontrerLivraison(Ref<AccuCoinPusher> accu, InfoLivraisonAccu livraison) {
    constexpr int TEXTE_LIVRAISON = 1582;
    constexpr float LIRE = 1;  // seconds for the text, besides those in which the machine fills
    boutonInterrupteur->DesactiveBouton(true);
    ResetApresRecolte(false);
    Navigation::CacheBoutonCentral(false);
    Signal dit, rempli;
    accu->FocusGainBille(Texte::Replace(ModelTexte::GetTexte(TEXTE_LIVRAISON), {"{nb}"}, {Texte::ToSpacedString(livraison.billes_livrees)}), dit);
    co_await Until(dit);
    _niveauActu->AnimGainBillesAccu(livraison, rempli);
    co_await Until(rempli);
    co_await AsyncDelay(LIRE);
    accu->EnleverFocusMachine();
    // Starts the checks anew, which is how a second delivery gets shown.
    OnFinSequenceBille();
}

// What is offered then

void Vue_CoinPusher::OnFinSequenceBilleComplete() {
    // This encore restarts only the second series of checks. RetourAuRepos is reached when a pass
    // finds nothing more to show.
    const Action<> encore(this, &Vue_CoinPusher::OnFinSequenceBilleComplete);
    JouerMusiqueNiveau();

    const EtapeTuto etape = ModelTuto::GetTutoActu();
    // Steps from remonte_niveau__1 to remonte_niveau__4, both included, are not shown here and let
    // the checks go on.
    if (etape && (etape->action_user < InteractionTuto::remonte_niveau__1 || etape->action_user > InteractionTuto::remonte_niveau__4)) {
        ResetApresRecolte(false);
        if (etape->IsFullscreenDialog()) {
            BoutonSprite::ClearAutoriseClic();
            vueInteractionCochon->Open(etape, encore);
        } else {
            AfficherTuto(etape, encore, -1, -1);
        }
        return;
    }
    if (ModelMinuteGrumbo::HasMinuteGrumboDispo()) return AfficherMinuteGrumbo(encore);
    if (CanAffichePopupInstantNiv1())
        if (const auto offres = ModelAchatBilles::GetOffresInstant(); !offres.empty()) return AfficherPopUpInstant(offres, encore);
    // On a level without balls at least two offers are needed, whereas one is enough for the first
    // level's test above.
    if (!hasAffichedPopUpInstantane && ModelPusher::GetNiveau(indexNiveau).nbBillesNiveau < 1)
        if (const auto offres = ModelAchatBilles::GetOffresInstantNiveau(indexNiveau); offres.size() >= 2)
            return AfficherPopUpInstant(offres, encore);

    if (!pubMontree_ && ModelVideoAds::MustShowInterstitialPusher()) {
        pubMontree_ = true;  // one that could not be shown stays due
        ResetApresRecolte(true);
        if (!ModelAchatJetons::GetOffrePopupVideoAds()) return VoirPubInterstitial();
        auto vip = std::make_shared<Data_DeviensVIP>(true, Data_DeviensVIP::GainJeton());
        // Shared by the three callbacks: closing the popup after a button was chosen must not
        // continue a second time, while closing it without a choice still has to continue.
        auto choisi = std::make_shared<bool>(false);
        vip->OnClickBouton1 = {this, [this, choisi] { *choisi = true, VoirPubInterstitial(); }};
        vip->OnClickBouton2 = {this, [choisi, encore] { *choisi = true, encore(); }};
        vip->OnClosed = {this, [choisi, encore] {
            if (!*choisi) encore();
        }};
        return PopupManager::AffichePopup(vip);
    }
    RetourAuRepos();
}

// The offers

void Vue_CoinPusher::AfficherMinuteGrumbo(const Action<>& ensuite) {
    // The callback keeps the screen cover alive after this method returns, and drops it first when
    // the answer comes. A failed request or an empty list simply goes on to ensuite.
    auto attente = std::make_shared<CouvreEcran>("getMinuteGrumbo", 0.3f, false);
    ActionsPusher::GetMinuteGrumbo({this, [this, ensuite, attente](bool valide) mutable {
        attente.reset();
        if (!valide || ModelMinuteGrumbo::Dialogues.empty()) return ensuite();
        showBienvenue = false;
        ResetApresRecolte(true);
        vueInteractionCochon->Open(ModelMinuteGrumbo::Dialogues.front(), ensuite);
    }});
}

bool Vue_CoinPusher::CanAffichePopupInstantNiv1() const {
    // Levels count from 0, so index 0 is the first one.
    return indexNiveau == 0 && !hasAffichedPopUpInstantane && ChercheNiveauAvecBille() == 0 && ModelPusher::GetNiveau(0).nbBillesNiveau <= 0;
}

void Vue_CoinPusher::AfficherPopUpInstant(const std::vector<Shared<OffreInstantBille>>& offres, const Action<>& _onClosed) {
    ResetApresRecolte(true);
    // Closing the popup runs the checks again; without this flag the same offer would open once
    // more.
    hasAffichedPopUpInstantane = true;
    auto popup = std::make_shared<Data_Instantane>(offres, indexNiveau);
    popup->OnClosed = _onClosed;
    PopupManager::AffichePopup(popup);
}

void Vue_CoinPusher::VoirPubInterstitial() {
    ModelVideoAds::ShowInterstitialPusher({this, [this](bool montree) {
        constexpr int TEXTE_PAS_DE_PUB = 315;
        if (!montree) AffichageTexte::AfficheMessage(ModelTexte::GetTexte(TEXTE_PAS_DE_PUB));
        // Shown or not, the checks resume. The caller has already set pubMontree_, so they go past
        // the advert.
        OnFinSequenceBilleComplete();
    }});
}

// Win box and exit tray

int Vue_CoinPusher::CheckWinBoxEnCours() const {
    // Finds the lowest level concerned, or -1. The bound keeps the index inside the list: with
    // NB_NIVEAUX at 5 and NiveauMax at 5, the scan stops at 4.
    for (int niveau = 0; niveau <= std::min(ModelPusher::NiveauMax, NB_NIVEAUX - 1); ++niveau)
        if (listNiveaux[niveau]->HasToCollecteWinBox()) return niveau;
    return -1;
}

int Vue_CoinPusher::CheckNiveauRecoltable() const {
    for (int niveau = 0; niveau <= std::min(ModelPusher::NiveauMax, NB_NIVEAUX - 1); ++niveau)
        if (ModelPusher::GetNiveau(niveau).IsSortieCollectable()) return niveau;
    return -1;
}

void Vue_CoinPusher::NewCheckRecolteEnAttente(int niveau) {
    // The range is tested before the model is read, so the -1 of CheckNiveauRecoltable is accepted
    // and leaves machineSortie empty, which means nothing to collect.
    const bool recoltable = niveau >= 0 && niveau < NB_NIVEAUX && ModelPusher::GetNiveau(niveau).IsSortieCollectable();
    machineSortie = recoltable ? listNiveaux[niveau]->GetMachineSortie() : Ref<MachineSortie>();
}

void Vue_CoinPusher::OnVidageWinBox(const Action<>& onComplete) {
    _niveauActu->PlayMusicWinBox();
    // Still set when this method returns, as the emptying goes on until onComplete.
    vidageWinBoxEnCours = true;
    Navigation::DisplayMenuEtPlus(false);
    StaticPlayAnimCochon(AnimeCochon::Iddle);
    StaticActiveSortingGroupCochon(true, SortingLayer::FX);
    boutonInterrupteur->DesactiveBouton(true);
    _niveauActu->ActionCollecterRepartiteurFin(onComplete);
}

void Vue_CoinPusher::HasToCollecteMachineSortie(const Action<>& onComplete) {
    ResetApresRecolte(false);
    // Must be stored before RecolteBonusEnAttente, which may call it immediately.
    onCompleteRecolteEnAttente = onComplete;
    hasDeblocageNivCollecteBille = ModelPusher::DeblocageNiveauEnAttente();
    RecolteBonusEnAttente(true);
}

void Vue_CoinPusher::RecolteBonusEnAttente(bool firstCollecte) {
    if (machineSortie) {
        boutonInterrupteur->DesactiveBouton(true);
        // With NiveauMax at 2, a tray is collected from level 1, but on level 2 it is dropped and
        // the stored callback runs.
        if (indexNiveau < ModelPusher::NiveauMax) return ActionCollecteBilles(firstCollecte);
        machineSortie = {};  // no level below to go to yet
    }
    onCompleteRecolteEnAttente();
}

void Vue_CoinPusher::ResetApresRecolte(bool clearAutoriseClic) {
    // The opacity has to be read before DisplayOverlay, which sets it to 0 at once here.
    if (overlayFX->color.a > 0) Fondu::Enchainer();  // what stood lit above the overlay goes back below it
    // While isBulleAfficher is set, the machine's bubble and the mascot's layer are left as they
    // are.
    if (!_niveauStaticSo->isBulleAfficher) {
        _niveauActu->HideBulleMachine();
        StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    }
    DisplayOverlay(false, 0.9f, false);
    _niveauActu->DisplayMachinesOverlay(false, true, true);
    if (clearAutoriseClic) BoutonSprite::ClearAutoriseClic();
}
