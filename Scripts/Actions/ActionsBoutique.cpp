/*
 * Runs the player's purchases and the refresh of the shop's offers. Both forms of AchatOffre go
 * through Acheter, which lets one real-money purchase run at a time and holds its completion in
 * OnCompleteAchatOffre until the store answers. Purchases paid with tokens or medals compare the
 * balance first, then read the status that the reply left in FromValidePaiementMobile. MajBoutique
 * gathers the callers that arrive during a refresh into one event, which MajBoutiqueComplete
 * fires.
 */
#include "Scripts/Actions/ActionsBoutique.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Boutique/AppStore_IAPv5.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsBoucliers.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/Models/ToServer/RequetesBoutique.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Event.h"

using M = ActionsBoutique;
using std::make_shared;
using Paiement = PHP_Boutique_ValidationPaiement::Paiement;

bool M::maj_boutique_en_cours = AtLoad(maj_boutique_en_cours);
static Event<bool> OnMajBoutiqueComplete = AtLoad(OnMajBoutiqueComplete);
static Action<bool, std::string> OnCompleteAchatOffre = AtLoad(OnCompleteAchatOffre);  // of the purchase that runs

PROGRAM_LOAD(ActionsBoutique) { StaticManager::AddResetStaticAction(&ActionsBoutique::ResetStatics); }

// Completions still held are dropped without being called.
void M::ResetStatics() {
    maj_boutique_en_cours = false;
    OnMajBoutiqueComplete = {};
    OnCompleteAchatOffre = {};
}

// The server knows of a payment that is under way when its offer is a timed one or brings balls, so that the offer
// outlives its end while the player pays.
template <class Offre>
static void Acheter(const Offre& offre, bool enValidation, const Paiement& paiement,
                    const Action<bool, std::string>& OnComplete) {
    constexpr int TEXTE_ACHAT_EN_COURS = 398;
    // The first test catches a purchase begun here, the second one that the store has under way.
    if (OnCompleteAchatOffre || AppStore_IAPv5::achat_en_cours)
        return OnComplete(false, ModelTexte::GetTexte(TEXTE_ACHAT_EN_COURS));
    // This hold and the overlay below are undone under the same two keys when the store answers.
    InactivityChecker::PreventResetAfterFocusIn("boutique_offre");
    ScreenLoader::ShowOverlay("boutique", 0.3f);
    // A filled OnCompleteAchatOffre marks a purchase as running, so an empty OnComplete is
    // replaced by one that does nothing.
    OnCompleteAchatOffre = OnComplete ? OnComplete : Unowned{[](bool, const std::string&) {}};
    if (enValidation) EnvoiServeur::Envoyer(make_shared<PHP_Boutique_StartValidationPaiement>(paiement));

    AppStore_IAPv5::BuyConsumable(offre, Unowned{[enValidation, paiement](const AppStore_IAPv5::Resultat& resultat) {
        InactivityChecker::StopPreventResetAfterFocusIn("boutique_offre");
        ScreenLoader::HideOverlay("boutique");
        // Emptied before it is called, so that a completion which starts another purchase does not
        // find this one still registered.
        std::exchange(OnCompleteAchatOffre, {})(resultat.success, resultat.errorMessage);
        // The announcement is withdrawn according to validatedByServer, not success.
        if (enValidation && !resultat.validatedByServer)
            EnvoiServeur::Envoyer(make_shared<PHP_Boutique_AnnulerValidationPaiement>(paiement));
    }});
}

void M::AchatOffre(const Shared<OffreJeton>& offre, const Action<bool, std::string>& OnComplete) {
    Acheter(offre, offre->isSpecial || offre->isWelcome, {offre->id_offre()}, OnComplete);
}

void M::AchatOffre(const Shared<OffreInstantBille>& offre, const Action<bool, std::string>& OnComplete) {
    // -1 stands for no promotion under way.
    int promo = ModelAchatPromos::PromoEnCours() ? ModelAchatPromos::NumPromo : -1;
    Acheter(offre, true, {offre->id_offre(), offre->palier_offres, promo}, OnComplete);
}

void M::AchatBoucliers(const Shared<OffreBouclier>& offre, const Action<bool>& OnComplete) {
    // A balance equal to the price is enough: 50 tokens buy an offer at 50, 49 complete with
    // false.
    if (ModelJoueur::jetonsTotal() < offre->nb_jetons) return OnComplete(false);
    EnvoiServeur::Acheter("achat_boucliers", make_shared<PHP_Boutique_AchatBoucliers>(offre->num), Unowned{[OnComplete] {
        OnComplete(FromValidePaiementMobile::status_achat_bouclier == StatusAchatBouclier::success);
    }});
}

void M::AcheterBillesAvecDesMedailles(const Shared<OffreMedaillesEnBilles>& offre, const Action<bool>& OnComplete) {
    if (ModelJoueur::medailles < offre->nbMedailles) return OnComplete(false);
    EnvoiServeur::Acheter("achat_medailles", make_shared<PHP_Boutique_AchatMedailles>(offre->num), Unowned{[OnComplete] {
        OnComplete(FromValidePaiementMobile::status_achat_medailles == StatusAchatMedaille::success);
    }});
}

// The flag is lowered and the event emptied before the callers run, so one that asks again from
// its completion starts a new request and joins a new event.
static void MajBoutiqueComplete() {
    M::maj_boutique_en_cours = false;
    std::exchange(OnMajBoutiqueComplete, {})(true);
    GameController::UpdateView();
}

// While a refresh is under way a caller only joins it, even with force. Otherwise an unforced call
// outside the shop's opening waits for the refresh time: if that is 1000, a call at 999 completes
// with false and one at 1000 asks the server.
void M::MajBoutique(const Action<bool>& OnComplete, bool force, bool ouvertureBoutique) {
    if (!maj_boutique_en_cours) {
        if (!force && !ouvertureBoutique && ModelPrincipal::GetTimeStamp() < ModelAchatJetons::next_refresh_boutique())
            return OnComplete(false);
        maj_boutique_en_cours = true;
        EnvoiServeur::Envoyer(make_shared<PHP_Boutique_GetOffres>(ouvertureBoutique), &MajBoutiqueComplete);
    }
    OnMajBoutiqueComplete.Add(OnComplete);
}
