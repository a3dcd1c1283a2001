/*
 * Gathers five small readers of replies around the account: unread messages, the message list, the
 * profile, push notifications and the language. Each takes its own block, checks it by service
 * number or by its being an object, and writes to static models. They do not depend on one
 * another.
 */
#include "Scripts/Models/FromServer/FromServicesCompte.h"

#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMessages.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using X = ExtensionsDico;

int FromNotifsPush::next_maj_notifID = AtLoad(next_maj_notifID);

RetourServeur FromMajApresMessages::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__maj_apres_messages"];
    if (X::GetInt(block, "service_demande") != 1) return RetourServeur::ACTION_NON_VALIDE;
    ModelPrincipal::NbMessagesCRMNonLus = X::GetInt(block, "messages_non_lus_nb");
    ModelPrincipal::HeureMessagesCRMNonLus = X::GetInt(block, "messages_non_lus_heure");
    return RetourServeur::SUCCESS;
}

RetourServeur FromServicesMessages::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__messages"];
    switch (X::GetInt(block, "service_demande")) {
        case 1: ModelMessages::FromListMessages(block["messages"]); return RetourServeur::SUCCESS;
        case 2:
            // This count goes to ModelMessages; the one in ModelPrincipal, set after login and by
            // the reader above, is not changed here.
            ModelMessages::NbMessagesNonLus = X::GetInt(block, "messages_crm_non_lus");
            GameController::UpdateView();
            return RetourServeur::SUCCESS;
        // Accepted so that the request does not fail, though nothing is kept from it.
        case 3: return RetourServeur::SUCCESS;  // whether the player may write
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
}

RetourServeur FromMajApresProfil::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__maj_apres_profil"];
    switch (X::GetInt(block, "service_demande")) {
        case 1:
            // Currency and rate keep their present values when the reply leaves them out. The
            // eligibility below has no such fallback.
            ModelJoueur::Devise = X::GetString(block, "devise", ModelJoueur::Devise);
            ModelJoueur::TauxDeChange = X::GetFloat(block, "taux_change", ModelJoueur::TauxDeChange);
            ModelJoueur::PaysEligible = X::GetIntBool(block, "pays_eligible");
            ModelCaverne::FromPHPDatas(block["data_caverne"]);
            return RetourServeur::SUCCESS;
        // Holds until the next login, which reads this flag again from the server.
        case 2: ModelJoueur::AffichePopupLike = false; return RetourServeur::SUCCESS;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
}

RetourServeur FromNotifsPush::PaseDatas(const Json& reply) {
    // Reset before the check, so the values differ by case: 0 after a reply that was turned down,
    // -1 after a good one without a time.
    next_maj_notifID = 0;
    const Json& block = reply["CLIENT__mise_a_jour_notif_push_info"];
    if (X::GetInt(block, "service_demande") != 1) return RetourServeur::ACTION_NON_VALIDE;
    next_maj_notifID = X::GetInt(block, "next_maj_notif", -1);
    // Reached only by a good reply, so a rejected one leaves the stored time alone.
    PreferencesJoueur::NextTimeNotifRegID = next_maj_notifID;
    return RetourServeur::SUCCESS;
}

RetourServeur FromServiceChangeLangue::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__changer_langue"];
    // No service number is looked at here; the presence of the block decides.
    if (!block.IsObject()) return RetourServeur::ACTION_NON_VALIDE;
    ModelPersonalisationTextes::FromGetTextDatas(block);
    return RetourServeur::SUCCESS;
}
