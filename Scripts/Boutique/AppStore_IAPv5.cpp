#include "Scripts/Boutique/AppStore_IAPv5.h"

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "engine/core/Statics.h"

bool AppStore_IAPv5::achat_en_cours = AtLoad(achat_en_cours);

static constexpr int TEXTE_ACHATS_INDISPONIBLES = 405;

static void Refuser(const std::string& productId, const Action<const AppStore_IAPv5::Resultat&>& onComplete) {
    AppStore_IAPv5::Resultat resultat;
    resultat.productId = productId;
    resultat.errorMessage = ModelTexte::GetTexte(TEXTE_ACHATS_INDISPONIBLES);
    onComplete(resultat);
}

void AppStore_IAPv5::BuyConsumable(const Shared<OffreJeton>& paiement, const Action<const Resultat&>& onComplete) {
    Refuser(paiement->id_offre(), onComplete);
}
void AppStore_IAPv5::BuyConsumable(const Shared<OffreInstantBille>& paiement, const Action<const Resultat&>& onComplete) {
    Refuser(paiement->id_offre(), onComplete);
}
