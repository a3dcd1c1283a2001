/*
 * Spreads replies about adverts over the video and player models. A reply that brings a reward
 * goes through LireRecompense, which also fills the three static fields; the other services leave
 * those alone.
 */
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServicesVideosAds;
using X = ExtensionsDico;

bool F::StatusRewardJeton = AtLoad(StatusRewardJeton);
int F::TotalGainsJetons = AtLoad(TotalGainsJetons);
std::vector<int> F::GainsJetons = AtLoad(GainsJetons);

static void LirePublicites(const Json& block) {
    ModelVideoAds::FromServer(block["infos_video_ads"]);
    ModelVideoAds::JetonsAdsFromServer(block["infos_jetons_gratuits_ads"]);
}

static void LireRecompense(const Json& block) {
    // The tokens are read even when the reward is refused.
    ModelJoueur::JetonsFromBDD(block["jetons"]);
    F::StatusRewardJeton = X::GetString(block["erreur"], "msg").empty();
    // An error message means no reward: the gains then keep their earlier values, so
    // StatusRewardJeton must be looked at before them.
    if (!F::StatusRewardJeton) return;
    F::TotalGainsJetons = X::GetInt(block, "gain_jetons");
    // Without a list the gains become empty rather than stale.
    F::GainsJetons = X::GetListInt(block, "liste_gains_jetons").value_or(std::vector<int>());
    LirePublicites(block);
}

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__video"];
    switch (X::GetInt(block, "service_demande")) {
        case 1: break;
        case 2: ModelVideoAds::FromServer(block["infos_video_ads"]); break;
        case 3: LireRecompense(block); break;
        case 4:
            LirePublicites(block);
            ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
            break;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    return RetourServeur::SUCCESS;
}
