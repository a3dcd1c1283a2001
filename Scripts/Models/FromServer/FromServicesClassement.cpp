/*
 * Reads the replies about the ranking: service 1 loads the ranking with the player's data, 2
 * handles a like, and 3 a new grade. All three refresh the ranking's general information. A
 * refused like still returns SUCCESS, so the outcome has to be read from the static
 * ResultatLikerRanking.
 */
#include "Scripts/Models/FromServer/FromServicesClassement.h"

#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServicesClassement;
using X = ExtensionsDico;
using Classement = ModelClassementMondial;

int F::BillesRecuesPassageGrade = AtLoad(BillesRecuesPassageGrade);
// The member bears the name of its type, so the leading colons are needed to reach the enum from
// here.
ResultatLikerRanking F::ResultatLikerRanking = AtLoad(F::ResultatLikerRanking, ::ResultatLikerRanking::FAIL);

static ResultatLikerRanking LireResultat(const Json& block) {
    using enum ResultatLikerRanking;
    static constexpr struct {
        const char* texte;
        ResultatLikerRanking resultat;
    } RESULTATS[] = {{"LIKE_INDISPONIBLE_NOMBRE", LIKE_INDISPONIBLE_NOMBRE},
                     {"LIKE_INDISPONIBLE_TEMPS", LIKE_INDISPONIBLE_TEMPS},
                     {"JETONS_FULL", JETONS_FULL},
                     {"DEJA_LIKE", DEJA_LIKE},
                     {"OK", OK},
                     {"OK_ET_GAIN_JETON", OK_ET_GAIN_JETON}};
    const auto& erreur = ModelPrincipal::LastError;
    // The message of an error wins over the status. With the message "DEJA_LIKE" the status is not
    // read at all; an error with an empty message falls back to it. A text outside the table gives
    // FAIL.
    const std::string texte = erreur && !erreur->msg.empty() ? erreur->msg : X::GetString(block, "status");
    for (const auto& row : RESULTATS)
        if (texte == row.texte) return row.resultat;
    return FAIL;
}

static void Liker(const Json& block) {
    const auto resultat = F::ResultatLikerRanking = LireResultat(block);
    Classement::InfosFromServer(block["infos_classement"]);
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    // Three numbers are needed before indexing. A missing or shorter list leaves the likes
    // unchanged, and further numbers are ignored.
    if (auto joueur = X::GetListInt(block, "nb_likes_joueur"); joueur && joueur->size() >= 3)
        Classement::MajLikesJoueur((*joueur)[0], (*joueur)[1], (*joueur)[2]);
    // Only an accepted like moves the time of the last one; a refusal must not restart it.
    if (resultat == ResultatLikerRanking::OK || resultat == ResultatLikerRanking::OK_ET_GAIN_JETON)
        Classement::last_like_client = ModelPrincipal::GetTimeStampMs();
}

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__concours_mondial"];
    switch (X::GetInt(block, "service_demande")) {
        case 1:
            Classement::RankingFromServer(block["ranking"]);
            Classement::InfosFromServer(block["infos_classement"]);
            ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
            return RetourServeur::SUCCESS;
        case 2: Liker(block); return RetourServeur::SUCCESS;
        case 3:
            Classement::InfosFromServer(block["infos_classement"]);
            BillesRecuesPassageGrade = X::GetInt(block, "gain_perles");
            // The level is reloaded only if the reply carries one as a list; the perles are stored
            // either way.
            if (block["data_pusher"].IsList()) ModelPusher::FromNiveau(block["data_pusher"]);
            return RetourServeur::SUCCESS;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
}
