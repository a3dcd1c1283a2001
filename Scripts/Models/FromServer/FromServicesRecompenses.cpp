/*
 * Turns the reply to a reward claim into a popup or an error text. PaseDatas clears the last
 * result, reads the server's status, updates the player and his levels when it is 0, and then
 * calls HandleRecompense, which consumes the reward.
 */
#include "Scripts/Models/FromServer/FromServicesRecompenses.h"

#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/RecompenseExterne.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServicesRecompenses;
using X = ExtensionsDico;
using enum ResultatRecolteRecompense;

ResultatRecolteRecompense F::RecompenseStatus = AtLoad(RecompenseStatus, UNKNOWN);
std::shared_ptr<RecompenseExterne> F::RecompenseRecue = AtLoad(RecompenseRecue);

RetourServeur F::PaseDatas(const Json& reply) {
    RecompenseRecue = nullptr;
    RecompenseStatus = UNKNOWN;
    const Json& block = reply["CLIENT__ext_recompense"];
    const int service = X::GetInt(block, "service_demande");
    if (service != 1 && service != 2) return RetourServeur::ACTION_NON_VALIDE;

    ModelJoueur::LimiteRecompense = X::GetIntBool(block, "limite_recompense");
    RecompenseStatus = ResultatRecolteRecompense(X::GetInt(block, "status"));
    if (RecompenseStatus == RECOMPENSE_OK) {
        // A status of 0 with an unreadable reward becomes RECOMPENSE_INVALIDE, so the error text
        // shows instead of the popup; the player's data and levels below are still read.
        if (auto recompense = RecompenseExterne::FromServiceRecompense(block["recompense"]))
            RecompenseRecue = std::make_shared<RecompenseExterne>(*recompense);
        else RecompenseStatus = RECOMPENSE_INVALIDE;
        ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
        for (const Json& niveau : block["liste_pusher"].Items())
            if (niveau.IsList()) ModelPusher::FromNiveau(niveau);
    }
    HandleRecompense();
    return RetourServeur::SUCCESS;
}

bool F::HandleRecompense() {
    // Takes the reward out of the static field, so it shows once. PaseDatas has already called
    // this: a second call finds nothing and shows text 1218, even after a success.
    const auto recompense = std::exchange(RecompenseRecue, nullptr);
    if (!recompense || RecompenseStatus != RECOMPENSE_OK) {
        AffichageTexte::AfficheMessageErreur(RecompenseStatus == RECOMPENSE_TROP_DE_DEMANDES ? 1220
                                             : RecompenseStatus == RECOMPENSE_DEJA_COLLECTE  ? 1219
                                                                                             : 1218);
        return false;
    }
    PopupManager::AffichePopup(std::make_shared<Data_RecompenseRecue>(recompense), true, true);
    return true;
}
