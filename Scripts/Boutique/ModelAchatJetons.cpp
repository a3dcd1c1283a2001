/*
 * Keeps the end times of the timed token packs and works out from them, at each call, which packs
 * are on offer. The packs themselves stay in the parameters, where the store's data is also
 * written into them.
 */
#include "Scripts/Boutique/ModelAchatJetons.h"

#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using M = ModelAchatJetons;

int M::HeureFinOffreWelecome = AtLoad(HeureFinOffreWelecome);
int M::HeureFinOffreSpeciale = AtLoad(HeureFinOffreSpeciale);

void M::FromServer(const Json& offres_achat_jetons) {
    HeureFinOffreWelecome = ExtensionsDico::GetInt(offres_achat_jetons, "heure_fin_welcome");
    HeureFinOffreSpeciale = ExtensionsDico::GetInt(offres_achat_jetons, "heure_fin_special");
}

void M::UpdatePaiement(const std::string& idProduit, const ProduitStore& productMetaData) {
    for (const auto& offre : ParamsAchatsJetons::liste_offres)
        if (offre->id_offre() == idProduit) return offre->UpdateDatas(productMetaData, false);
}

std::vector<Shared<OffreJeton>> M::GetOffres(int rabNeeded) {
    // Strictly more: with RABNEEDED 30, a special pack with 30 seconds left is out and one with 31
    // is in.
    bool speciale = HeureFinOffreSpeciale > 0 && ModelPrincipal::GetTempsRestantTo(HeureFinOffreSpeciale) > rabNeeded;
    return ParamsAchatsJetons::GetOffres(speciale ? HeureFinOffreSpeciale : -1);
}

Shared<OffreJeton> M::OffreWelcome() { return ParamsAchatsJetons::GetOffreWelcome(HeureFinOffreWelecome); }

Shared<OffreJeton> M::GetOffrePopupVideoAds() {
    constexpr int TEMPS_POUR_DECIDER = 30;
    auto offres = GetOffres(TEMPS_POUR_DECIDER);
    // The outer loop sets the priority: the first number in the parameters' list that is on offer
    // wins, whatever the order of the packs.
    for (int num : ParamsAchatsJetons::offres_popup_video)
        for (const auto& offre : offres)
            if (offre->num == num) return offre;
    return {};
}

int M::next_refresh_boutique() {
    // No later than a minute from now. At 1000, with the welcome pack ending at 1040 and nothing
    // else timed, the candidates are 1040, 1060 and 1060, so the result is 1040.
    const int sansFin = ModelPrincipal::GetTimeStamp() + 60;
    auto fin = [&](int heure) { return heure > 0 ? heure : sansFin; };
    return std::min({fin(HeureFinOffreWelecome), fin(HeureFinOffreSpeciale),
                     fin(ModelAchatPromos::NumPromo < 0 ? 0 : ModelAchatPromos::HeureFinPromo)});
}
