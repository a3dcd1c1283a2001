#pragma once
#include <functional>
#include <memory>
#include <string>

/// The device's service that brings adverts: each is loaded for a zone and shown from there, one at a time. This one is a
/// machine without any.
class AdvertService {
public:
    enum class State { New, Loading, Loaded, Playing };

    /// What the player agreed to.
    struct Terms {
        bool mayAsk = false, gdpr = false, ccpa = false, agreed = false, child = false;
    };

    struct Event {
        enum class Kind { Loaded, FailedToLoad, Shown, FailedToShow, Clicked, Earned, Completed, Dismissed };
        Kind kind;
        bool rewarded;
        std::string zone;
        std::string network = {}, error = {};
        double ecpm = 0;                        ///< loaded: hundredths for a thousand views
        double revenue = 0;                     ///< earned
        std::string currency = {}, space = {};  ///< earned
    };

    virtual ~AdvertService() = default;
    /// Which law about consent applies to the player: "GDPR", "CCPA" or "None".
    virtual void FindLaw(std::function<void(std::string type)> found) {}
    virtual void Start(const std::string& appId, const Terms& terms, std::function<void(bool success, std::string error)> started) {
        started(false, "this machine has no adverts");
    }
    virtual void SetUser(const std::string& id) {}
    virtual void SetMayAsk(bool may) {}
    virtual void Load(const std::string& zone, bool rewarded) {}
    virtual State StateOf(const std::string& zone, bool rewarded) { return State::New; }
    /// Ends with one event: failed to show or dismissed. TAG goes to the network with a rewarded one.
    virtual void Show(const std::string& zone, bool rewarded, const std::string& tag) {}
    virtual void Close() {}  ///< the one that is shown goes, without an event

    /// Told of everything, from any thread.
    std::function<void(const Event&)> told;

    static std::shared_ptr<AdvertService> Device;  ///< stand-ins and tests put another here
};
