#pragma once
#include <string>

#include "engine/core/Action.h"

/// What differs between the stores and systems that the game runs on.
class ComportementsPlateforme {
public:
    static void AffichePopupRating(bool force);
    static void AfficheIFrame(const std::string& url, const Action<>& onClose = {}) {}
    static void OpenMessagerie(const Action<>& OnComplete) {}
    static void OpenLegal() {}
    static void InviterUnAmi() {}
    static void OpenMyAppInStore() {}
};
