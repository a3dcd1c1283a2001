#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

struct OffreInstantBille;
struct OffreJeton;

/// Purchases for real money, made by the store and checked by the game's server.
class AppStore_IAPv5 {
public:
    struct Resultat {
        bool success = false;
        bool canceled = false;  ///< by the player
        std::string productId;
        std::string errorMessage;
        bool validatedByServer = false;
    };

    static void Initialize(const Action<bool>& onComplete) { onComplete(false); }  ///< told whether purchases are possible
    static void ValidPendingPayments() {}  ///< asks the server again about those that it has not confirmed

    static bool achat_en_cours;
    static void BuyConsumable(const Shared<OffreJeton>& paiement, const Action<const Resultat&>& onComplete);
    static void BuyConsumable(const Shared<OffreInstantBille>& paiement, const Action<const Resultat&>& onComplete);
};
