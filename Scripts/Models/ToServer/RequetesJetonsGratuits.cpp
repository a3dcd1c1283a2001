/*
 * Fills the advert requests from state held elsewhere. Consent and reward state are read when the
 * fields are written, whereas the report of a viewing is frozen as text at construction.
 */
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"

#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"

void PHP_Video_Impression::Champs(Json& champs) const {
    champs.Set("ad_consent_type", AdImplementation::ConsentType).Set("ad_consent_response", AdImplementation::ConsentResponse);
    // The advert's figures travel as one text field that holds a whole object, so they are nested
    // inside datas and not set beside the consent fields.
    Json datas = Json::Object({{"revenue_currency", revenue_currency},
                               {"impression_revenue", impression_revenue},
                               {"revenue_precision", revenue_precision},
                               {"rewarded", int(rewarded)}});
    champs.Set("datas", datas.Write());
}

// Copies all it needs out of infos, including the player's number as known at this moment. An
// empty currency is reported as USD, while "EUR" stays "EUR".
PHP_Video_Infos::PHP_Video_Infos(const AdViewInfo& infos)
    : PHP_Base(ActionsServeur::VIDEOS_ADS, 2),
      datas(Json::Object({{"user_id", infos.UserID},
                          {"network", infos.Network},
                          {"complete", int(infos.Complete)},
                          {"nb_clicks", infos.NbClicks},
                          {"type", infos.Type},
                          {"ecpm", infos.eCPM},
                          {"revenus", infos.Revenus},
                          {"revenus_cur", infos.RevenusCurrency.empty() ? "USD" : infos.RevenusCurrency},
                          {"no_joueur", ModelJoueur::IDJoueur}})
                .Write()) {}

void PHP_Video_RewardJetons::Champs(Json& champs) const {
    champs.Set("etape", ModelVideoAds::JetonEtape).Set("vip", int(ModelVideoAds::IsVIP));
}
