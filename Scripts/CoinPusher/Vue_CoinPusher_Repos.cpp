// The home view at rest. Whatever led there (an arrival, the end of a launch, a panel or shop that closed), it is brought
// there in one place; who takes over from the mascot puts away what he has laid over the page.
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"

void Vue_CoinPusher::Retenir(std::optional<RetientPopups>& prise, const char* nom) {
    if (!prise) prise.emplace(nom);  // an old one that gave way would let a pop-up in just now
}

// Nothing is pending on the level

void Vue_CoinPusher::PretAJouer() {
    if (isStartVue && showBienvenue && ModelPrincipal::PusherBienvenue) {
        showBienvenue = false;
        isSequenceBienvenue = true;
        DisplayOverlay(true, 0.9f, true);
        StaticActiveSortingGroupCochon(true, SortingLayer::FX);
        Navigation::HeaderSorting(true, SortingLayer::FX, 0);
        SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::ParcoursBienvenue), {.hideBulle = true});
        return;
    }
    isSequenceBienvenue = false;
    AuRepos(false);
}

void Vue_CoinPusher::RetourAuRepos() {
    showBienvenue = false;
    if (TestNoBtnsHeader) FondrePlus();
    AuRepos(true);
    GameController::UnloadUnusedAssets(true, 0.5f);
}

void Vue_CoinPusher::AuRepos(bool finSequenceBille) {
    onCompleteRecolteEnAttente = {};
    hasAffichedPopUpInstantane = false;
    isPusherAfficher = true;
    RangerTuto(0);
    ResetApresRecolte(true);
    boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::ActionLancerBille});
    _niveauStaticSo->ResetNiveau();
    _niveauStaticSo->EnableAfficheBulle(true);
    MajNiveaux(-1);
    UpdateConsommable();
    EnableScroll(true);
    if (sequenceDialogueActu.empty()) ActiveDetectInactive(true);

    AffichageBonBouton(finSequenceBille);
    if (!canPlayNiveau) _niveauActu->CacherFleches();  // they invite to launch
    _niveauActu->ResetNiveau(!canPlayNiveau);
    if (!TestNoBtnsHeader || !plusDePerles) MontrerCadre();
    FinPremiereArrivee();
    lancerRetient_.reset();
}

// The tokens move over a little for it. Not beneath a pop-up, whose picture would stay there while it slides.
void Vue_CoinPusher::FondrePlus() {
    const Ref<SceneObject> jetons = ConsommableCommun::GetPosCompteurJetons();
    if (jetons && !PopupManager::HasPopup()) Fondu::Enchainer(*jetons);
}

void Vue_CoinPusher::MontrerCadre() {
    Navigation::AfficherHeader(true, Navigation::SurPopup());
    Navigation::AfficherFooter(true, Navigation::SurPopup(), true);
    Navigation::AfficheCompteurJetonsAuto();
    Navigation::DisplayMenuEtPlus(true);
}

void Vue_CoinPusher::FinPremiereArrivee() {
    if (std::exchange(isStartVue, false)) MontrerCadre();
    arriveeRetient_.reset();
}

// What covered the page has gone: what waits there comes first, as on arriving

void Vue_CoinPusher::Reprendre() {
    isPusherAfficher = true;
    if (EstSurNiveau() && indexNiveau <= ModelPusher::NiveauMax) return OnAffichePusher(true);
    ActiveDetectInactive(true);
    MajNiveaux(-1);
    EnableScroll(true);
    AffichageBonBouton(false);
}

// Another screen, or a move of the page

void Vue_CoinPusher::InterrompreCochon(bool activeDetectActive) {
    etapeTuto_.Cancel();
    typeTutoActu = TypeTuto::STD;
    CacheBulleCochon(activeDetectActive, true);
    tutoPusher->Ranger();
    RangerTuto(0);
}
