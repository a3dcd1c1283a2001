#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Action.h"

/// The store's purchases for real money. An order that was paid stays open until the program confirms it, also across a
/// restart: so what was paid is never lost. This one is a machine without a store.
class PurchaseService {
public:
    struct Product {
        std::string id, title, description;
        std::string price;     ///< as the player reads it
        std::string currency;  ///< its ISO code
        double amount = 0;
    };
    struct Order {
        std::string id, product;
        std::string receipt;  ///< proves the payment to a server that asks the store
    };
    enum class Outcome { Paid, Cancelled, Deferred, Unavailable, Failed };  ///< deferred: somebody else has to approve it

    virtual ~PurchaseService() = default;
    // None when the store cannot be reached
    virtual void FindProducts(const std::vector<std::string>& ids, const Action<std::optional<std::vector<Product>>>& found) { found({}); }
    virtual void FindOpenOrders(const Action<std::optional<std::vector<Order>>>& found) { found({}); }

    /// Asks the player. BUYER: whom the order is for, as the program names him.
    virtual void Buy(const std::string& product, const std::string& buyer, const Action<Outcome, Order>& ended) {
        ended(Outcome::Unavailable, Order());
    }
    virtual void Confirm(const std::string& order) {}

    Action<Order> approved;  ///< one that had been deferred

    static std::shared_ptr<PurchaseService> Device;  ///< stand-ins and tests put another here
};
