#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

struct OffreInstantBille;
struct OffreJeton;

/// Purchases for real money: the store takes the payment, the game's server checks the receipt and delivers, and only then
/// the order is confirmed to the store. Until that it stays open there, whatever happens to the game, and is validated as
/// soon as the game can: so a paid order is delivered once and never lost.
class AppStore_IAPv5 {
public:
    struct Resultat {
        bool success = false;
        bool canceled = false;  ///< by the player
        std::string productId;
        std::string errorMessage;  ///< for the player; also why a cancelled one may still arrive
        bool validatedByServer = false;
    };

    /// Learns the prices, each time that the game starts anew, and which orders are open. ONCOMPLETE: whether purchases are
    /// possible; a store that does not answer is asked again later.
    static void Initialize(const Action<bool>& onComplete);
    static void ValidPendingPayments();  ///< the next open order, when nothing else is under way

    // One at a time

    static bool achat_en_cours;
    static void BuyConsumable(const Shared<OffreJeton>& paiement, const Action<const Resultat&>& onComplete);
    static void BuyConsumable(const Shared<OffreInstantBille>& paiement, const Action<const Resultat&>& onComplete);

    static void ResetBoutique();
};
