/*
 * Applies the replies about tokens between friends: service 1 refreshes the player, 2 reports a
 * token sent, 3 a token received, and all three refresh the friends and the exchange data. The two
 * statuses are kept for whoever made the request.
 */
#include "Scripts/Models/FromServer/FromServicesJetonsGratuits.h"

#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServicesJetonsGratuits;
using X = ExtensionsDico;

int F::StatusEnvoi = AtLoad(StatusEnvoi, SANS_REPONSE), F::StatusReception = AtLoad(StatusReception, SANS_REPONSE);

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__jetons_gratuits"];
    const int service = X::GetInt(block, "service_demande");
    ModelAchat::FromServerData(block);
    if (service < 1 || service > 3) return RetourServeur::ACTION_NON_VALIDE;
    if (service != 1 && X::GetString(block, "status") != "OK")
        ComportementErreurs::ResetGameFromError("a token between friends failed", ComportementErreurs::ListeErreurs::UNDEFINED);

    if (service == 1) ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
    // A reply without the field gives -10, not 0, which would pass for success. StatusReception
    // stays as the last service 3 reply set it.
    if (service == 2) StatusEnvoi = X::GetInt(block, "status_envoi", SANS_REPONSE);
    if (service == 3) {
        StatusReception = X::GetInt(block, "status_reception", SANS_REPONSE);
        ModelJoueur::JetonsFromBDD(block["jetons"]);
    }
    ModelAmis::FromListAmis(block["liste_amis"]);
    ModelJetonsGratuits::FromServer(block["infos_echanges_jetons"]);
    return RetourServeur::SUCCESS;
}
