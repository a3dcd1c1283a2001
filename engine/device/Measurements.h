#pragma once
#include <memory>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Action.h"

/// A service that tells the maker where players came from. This one is a machine without it.
class AttributionService {
public:
    struct AdvertRevenue {
        std::string platform, currency;
        double revenue;
        std::string placement, group, network;
    };

    virtual ~AttributionService() = default;
    /// LINK: the player came by a link that led to the installation; it carries a text of the maker's, and leads somewhere.
    virtual void Start(const Action<std::string, std::string>& link, const Action<int>& conversionValue) {}
    virtual std::string AdvertisingId() { return ""; }  ///< of the device; also before the start
    virtual void SetPlayer(const std::string& id) {}
    virtual void SendEvent(const std::string& name) {}
    virtual void SendPurchase(const std::string& currency, double amount) {}
    virtual void SendAdvertRevenue(const AdvertRevenue& revenue) {}
    virtual void LimitSharing(bool limit) {}
    virtual void OptIn() {}
    virtual void RegisterPush(const std::string& token) {}
    virtual void SetConversionValue(int value) {}

    static std::shared_ptr<AttributionService> Device;  ///< stand-ins and tests put another here
};

/// A service that counts what players do. This one is a machine without it.
class AnalyticsService {
public:
    using Fact = std::pair<std::string, std::variant<std::string, double>>;
    struct Consent {
        bool collection = false;
        bool analyticsStorage = false, adStorage = false, adPersonalisation = false, adUserData = false;
    };

    virtual ~AnalyticsService() = default;
    /// Checks and mends what it needs on the device. 0: it is ready.
    virtual void Start(const Action<int>& ended) { ended(1); }
    virtual void SetConsent(const Consent& consent) {}
    virtual void SetPlayer(const std::string& id) {}
    virtual void Log(const std::string& event, const std::vector<Fact>& facts = {}) {}

    static std::shared_ptr<AnalyticsService> Device;  ///< stand-ins and tests put another here
};
