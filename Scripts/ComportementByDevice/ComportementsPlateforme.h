#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// What leads out of the game: pages of its site, the store, and friends.
class ComportementsPlateforme {
public:
    static void AfficheIFrame(const std::string& url, const Action<>& onClose = {});
    static void OpenLegal();
    static void OpenAide();
    static void OpenPrivacyPolicies();

    // Pages on which the player may change something: ONCOMPLETE runs once they are closed and the server told what is new

    static void OpenMessagerie(const Action<>& onComplete);
    static void AfficheIFrameProfil(const Action<>& onComplete);

    static void OpenMyAppInStore();
    /// Asks for a review when the server wants one, at most once a day; FORCE: in any case.
    static Task<> AffichePopupRating(bool force);
    static void InviterUnAmi();
};
