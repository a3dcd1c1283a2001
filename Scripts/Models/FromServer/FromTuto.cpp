/*
 * Applies the reply to a tutorial step. PaseDatas clears the last result, passes purchases on,
 * reads the step's gains unless the first name was refused, and loads the next sequences in both
 * cases. LireGenre may start a reload of the texts, whose end is told by a callback;
 * ChargementDesTextes stays true until then.
 */
#include "Scripts/Models/FromServer/FromTuto.h"

#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using F = FromTuto;
using X = ExtensionsDico;

StatusValidationEtapeTuto F::LastStatus;
int F::JetonsLivres, F::PerlesLivres;
bool F::NoGenre, F::ChargementDesTextes;

PROGRAM_LOAD(FromTuto) {
    // The definitions above give no start values, so this call sets them, LastStatus above all,
    // before the same function is registered for later resets.
    FromTuto::ResetStatics();
    StaticManager::AddResetStaticAction(&FromTuto::ResetStatics);
}

void F::ResetStatics() {
    LastStatus = StatusValidationEtapeTuto::Unknown;
    JetonsLivres = PerlesLivres = 0;
    NoGenre = ChargementDesTextes = false;
}

static void LireGenre(const Json& block) {
    std::string genre = X::GetString(block, "genre");
    if (genre.empty()) return;
    F::NoGenre = X::GetIntBool(block, "no_genre");
    if (!ModelPersonalisationTextes::SetGenre(genre)) return;
    // Set before the call, so that a callback run at once would still leave it false.
    F::ChargementDesTextes = true;
    ControllerChargement::ChangeLangue(ModelPersonalisationTextes::Langue, true, true, [] { F::ChargementDesTextes = false; }, false);
}

static void LireEtapeValidee(const Json& block) {
    // Without the field the known country and its eligibility are kept.
    if (block.Find("iso_pays")) {
        ModelJoueur::isoPays = X::GetString(block, "iso_pays");
        ModelJoueur::PaysEligible = X::GetIntBool(block, "pays_eligible");
    }
    F::JetonsLivres = X::GetInt(block, "jetons_livres");
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    F::PerlesLivres = X::GetInt(block, "gain_perles");
    if (F::PerlesLivres >= 1) ModelPusher::FromNiveau(block["niveau_pusher"]);
    LireGenre(block);
}

RetourServeur F::PaseDatas(const Json& reply) {
    // Cleared before the service check, so an invalid reply does not leave the last step's gains
    // behind.
    JetonsLivres = PerlesLivres = 0;
    LastStatus = StatusValidationEtapeTuto::Unknown;
    const Json& block = reply["CLIENT__tuto"];
    ModelAchat::FromServerData(block);
    if (X::GetInt(block, "service_demande") != 1) return RetourServeur::ACTION_NON_VALIDE;

    bool refused = X::GetIntBool(block, "erreur_prenom");
    int next = X::GetInt(block, "next_edit_pseudo");
    // A refusal writes next even when it is 0; without one, 0 leaves the earlier value in place.
    if (refused || next > 0) ModelJoueur::NextEditionPrenom = next;
    if (std::string prenom = X::GetString(block, "prenom_joueur"); !prenom.empty()) ModelProfilSocial::SetPseudo(prenom);
    if (!refused) LireEtapeValidee(block);
    LastStatus = refused ? StatusValidationEtapeTuto::PrenomInvalide : StatusValidationEtapeTuto::Success;

    ModelTuto::FromServer(block["sequences_tuto"], TypeTuto::STD);
    ModelPrincipal::EtatBoutique = X::GetInt(block, "etat_boutique");
    ModelPrincipal::ChasseAuTresorActive = X::GetIntBool(block, "chasse_au_tresor_active", ModelPrincipal::ChasseAuTresorActive);
    return RetourServeur::SUCCESS;
}
