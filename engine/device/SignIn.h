#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Action.h"

/// The device's service by which players sign in with an account of another company. This one is a machine without it.
class SignInService {
public:
    enum class Company { Apple, Google };
    struct Account {
        std::string id, email, firstName, lastName, displayName, photo;  ///< all but the id may be empty
    };

    /// What both companies know the application by.
    struct Application {
        std::string scheme;  ///< of links that lead back to it, with "://"
        std::string appleClient, appleRedirect, appleScope;  ///< the last one as it stands in an address
        std::string googleWebClient, googleClient;
    };

    virtual ~SignInService() = default;
    virtual void Configure(const Application&) {}  ///< before the first sign-in
    /// Answers once: with nothing when the player refused or it failed. SILENT: without asking him.
    virtual void SignIn(Company, bool /*silent*/, const Action<std::optional<Account>>& answered) { answered({}); }
    virtual void SignOut(Company, const Action<>& done) { done(); }

    static std::shared_ptr<SignInService> Device;  ///< stand-ins and tests put another here
};
