/*
 * Turns a shop reply into outcome fields and updates the player's balances, levels and tutorial.
 * PaseDatas resets a few fields, passes the "CLIENT__boutique" block to ModelAchat, then uses
 * service_demande to choose the handler for the kind of purchase. The handlers share small helpers
 * for changed levels and received balls. Outcomes stay in statics until a later reply overwrites
 * them, so a caller should read only those of the operation it asked for. A refusal with a known
 * status still gives SUCCESS; ACTION_NON_VALIDE means a missing block, an unknown operation or an
 * unknown offer status.
 */
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"

#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromValidePaiementMobile;
using X = ExtensionsDico;

StatusAchatOffre F::status_achat_offre = AtLoad(status_achat_offre);
std::string F::id_offre = AtLoad(id_offre);
int F::nb_jeton_livre = AtLoad(nb_jeton_livre);
int F::niv_max = AtLoad(niv_max);
float F::last_payment_benefUSD = AtLoad(last_payment_benefUSD);
std::string F::last_payment_benefCUR = AtLoad(last_payment_benefCUR);
float F::last_payment_benefValue = AtLoad(last_payment_benefValue);
StatusAchatBouclier F::status_achat_bouclier = AtLoad(status_achat_bouclier, StatusAchatBouclier::unknown);
StatusAchatMedaille F::status_achat_medailles = AtLoad(status_achat_medailles, StatusAchatMedaille::unknown);
bool F::EchangeJetonsOK = AtLoad(EchangeJetonsOK);
std::vector<int> F::EchangeJetonsBillesRecues = AtLoad(EchangeJetonsBillesRecues);

// Several server texts may share one value: "OK" and "paiement_valide_plateforme" both mean
// success. A text without a row here makes AchatOffre answer ACTION_NON_VALIDE, so a new server
// status needs its own row.
static constexpr struct {
    std::string_view status;
    StatusAchatOffre value;
} STATUS_OFFRE[] = {
    {"OK", StatusAchatOffre::success},
    {"paiement_valide_plateforme", StatusAchatOffre::success},
    {"promo_indisponible", StatusAchatOffre::promo_indisponible},
    {"achat_refuse", StatusAchatOffre::achat_refuse},
    {"deja_livre", StatusAchatOffre::deja_livre},
    {"erreur_validation", StatusAchatOffre::erreur_validation},
    {"ERREUR_LIVRAISON_PAIEMENT", StatusAchatOffre::erreur_validation},
    {"must_retry", StatusAchatOffre::must_retry},
    {"xsolla_rien", StatusAchatOffre::cancelled},
};

static void NiveauxFromServer(const Json& niveaux) {
    for (const Json& niveau : niveaux.Items())
        if (niveau.IsList()) ModelPusher::FromNiveau(niveau);
}

// Without "billes_livre" the list becomes empty, so the balls of an earlier purchase are not taken
// for those of this one.
static void BillesLivrees(const Json& block) {
    F::EchangeJetonsBillesRecues = X::GetListInt(block, "billes_livre").value_or(std::vector<int>());
}

static void Livraison(const Json& block) {
    F::nb_jeton_livre = X::GetInt(block, "nb_jeton_livre");
    F::niv_max = X::GetInt(block, "niv_max");
    // With NiveauMax 4 and NiveauMaxApres 5, a niv_max of 5 changes nothing and the waiting unlock
    // survives. A niv_max of 6 raises both to 6, and the ball offers are computed again for the
    // new level.
    if (std::max(ModelPusher::NiveauMax, ModelPusher::NiveauMaxApres) < F::niv_max) {  // an unlock that waits is still to be shown
        ModelPusher::NiveauMax = ModelPusher::NiveauMaxApres = F::niv_max;
        ModelAchatBilles::MajOffresPourClient();
    }
    F::last_payment_benefUSD = X::GetFloat(block, "benef_USD");
    F::last_payment_benefCUR = X::GetString(block, "benef_CUR");
    F::last_payment_benefValue = X::GetFloat(block, "benef_CUR_value");
    // The server sends new totals, not gains. The present value serves as the default, so a reply
    // without the key leaves the balance as it was.
    ModelJoueur::jetons = X::GetInt(block, "nb_jeton", ModelJoueur::jetons);
    ModelJoueur::gold = X::GetInt(block, "gold", ModelJoueur::gold);
    NiveauxFromServer(block["niveaux_maj"]);
    BillesLivrees(block);
    ModelPusher::ModeX10Dispo = X::GetIntBool(block, "mode_x10_dispo", ModelPusher::ModeX10Dispo);
    ModelPrincipal::ChasseAuTresorActive =
        X::GetIntBool(block, "chasse_au_tresor_active", ModelPrincipal::ChasseAuTresorActive);
    // Comes last, once balances, levels and modes are stored, so that the views find the new
    // values.
    GameController::UpdateViewApresAchat(false);
}

static RetourServeur AchatOffre(const Json& block) {
    F::id_offre = X::GetString(block, "id_offre");
    const auto* row = std::find_if(std::begin(STATUS_OFFRE), std::end(STATUS_OFFRE),
                                   [&](const auto& row) { return row.status == block["status"].Text(); });
    // status_achat_offre keeps its earlier value here, so the returned result must be checked
    // before that field is read.
    if (row == std::end(STATUS_OFFRE)) return RetourServeur::ACTION_NON_VALIDE;
    // Refusals are recorded as well, but only success and deja_livre go on to Livraison.
    F::status_achat_offre = row->value;
    // One that was delivered before, while its reply was lost, brings the balances alone.
    if (row->value == StatusAchatOffre::success || row->value == StatusAchatOffre::deja_livre) Livraison(block);
    // The player's data and the video ad state are read for every recognised status, refusals
    // included.
    ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
    ModelVideoAds::FromServer(block["infos_video_ads"]);
    ModelVideoAds::JetonsAdsFromServer(block["infos_jetons_gratuits_ads"]);
    return RetourServeur::SUCCESS;
}

static void AchatBoucliers(const Json& block) {
    const std::string& status = block["status"].Text();
    // Unlike an offer, an unexpected status does not reject the reply: it is stored as unknown,
    // and PaseDatas still returns SUCCESS.
    F::status_achat_bouclier = status == "OK"                ? StatusAchatBouclier::success
                               : status == "pas_assez_jetons" ? StatusAchatBouclier::pas_assez_de_jetons
                                                              : StatusAchatBouclier::unknown;
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    ModelJoueur::boucliers = X::GetInt(block, "nb_boucliers", ModelJoueur::boucliers);
}

static void AchatMedailles(const Json& block) {
    const std::string& status = block["status"].Text();
    F::status_achat_medailles = status == "OK"                   ? StatusAchatMedaille::success
                                : status == "pas_assez_medailles" ? StatusAchatMedaille::pas_assez_de_medailles
                                                                  : StatusAchatMedaille::unknown;
    ModelJoueur::medailles = X::GetInt(block, "medailles");
    NiveauxFromServer(block["niveaux_maj"]);
    BillesLivrees(block);
}

static void AchatBille(const Json& block) {
    // A refused exchange leaves EchangeJetonsBillesRecues as an earlier purchase filled it, so
    // this flag must be checked before the balls are read.
    F::EchangeJetonsOK = block["status"].Text() == "OK";
    if (F::EchangeJetonsOK) {
        BillesLivrees(block);
        NiveauxFromServer(block["liste_pusher"]);
        // The purchase may itself complete a tutorial step. Only then does the reply replace the
        // standard tutorial sequences and the shop's state.
        if (X::GetInt(block, "etape_tuto_validee") == 1) {
            ModelTuto::FromServer(block["sequences_tuto"], TypeTuto::STD);
            ModelPrincipal::EtatBoutique = X::GetInt(block, "etat_boutique");
        }
        ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(block);
    }
    // Outside the condition, so a refusal also brings the token balance in line with the server's.
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    ModelPrincipal::ChasseAuTresorActive =
        X::GetIntBool(block, "chasse_au_tresor_active", ModelPrincipal::ChasseAuTresorActive);
}

RetourServeur F::PaseDatas(const Json& reply) {
    // These three are reset before the block is looked up, so even an unusable reply cannot leave
    // the product, revenue or level of an earlier payment to be counted again.
    id_offre.clear();
    last_payment_benefUSD = 0;
    niv_max = 0;
    Json block = X::GetDictionary(reply, "CLIENT__boutique");
    if (!block) return RetourServeur::ACTION_NON_VALIDE;
    // Runs for every operation, before the switch. For 2, 6 and 7 it is all the reading that is
    // needed.
    ModelAchat::FromServerData(block);

    switch (X::GetInt(block, "service_demande")) {
        case 0:
        case 1: return AchatOffre(block);
        case 2:  // the offers, and payments that begin or were given up: the shop's state says it all
        case 6:
        case 7: break;
        case 3: AchatBoucliers(block); break;
        case 4: AchatMedailles(block); break;
        case 5: AchatBille(block); break;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    return RetourServeur::SUCCESS;
}
