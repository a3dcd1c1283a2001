#pragma once
#include <string>
#include <vector>

#include "engine/core/Shared.h"

class Json;
struct OffreJeton;
struct ProduitStore;

/// The token packs that the shop offers this player.
class ModelAchatJetons {
public:
    static void FromServer(const Json& offres_achat_jetons);
    static void UpdatePaiement(const std::string& idProduit, const ProduitStore& productMetaData);  ///< from the store

    // Server times at which the timed packs end; 0 for none

    static int HeureFinOffreWelecome, HeureFinOffreSpeciale;

    static std::vector<Shared<OffreJeton>> GetOffres(int rabNeeded);  ///< the special one only with more seconds left than this
    static Shared<OffreJeton> OffreWelcome();
    static Shared<OffreJeton> GetOffrePopupVideoAds();  ///< for who does not want adverts
    static int next_refresh_boutique();                 ///< until then what the server said holds
};
