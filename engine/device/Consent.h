#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"

/// The device's service that asks players of some countries what adverts and measurements may know of them, and keeps their
/// answers. This one is a machine without it: nobody has to be asked.
class ConsentService {
public:
    enum class Status { Unknown, NotRequired, Required, Obtained };
    struct Answers {
        bool lawApplies = false;  ///< where the player is, he must be asked
        bool adverts = true, personalAdverts = true;
        bool storage = true, userData = true, personalisation = true;  ///< for measurements
        // For each purpose or company a digit, 1 if agreed
        std::string purposes, purposesByInterest, vendors, vendorsByInterest;
        std::string partners;  ///< companies outside that list: "1~1046.1301"
    };

    virtual ~ConsentService() = default;
    virtual void Start(const Action<Status>& known) { known(Status::NotRequired); }
    virtual bool HasForm() { return false; }
    virtual void ShowForm(const Action<Status>& closed) { closed(Status::NotRequired); }
    virtual bool IsFormShown() { return false; }
    virtual void CloseForm() {}  ///< without an answer
    virtual Answers Given() { return {}; }

    static std::shared_ptr<ConsentService> Device;  ///< stand-ins and tests put another here
};
