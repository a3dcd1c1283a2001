#pragma once
#include <string>

#include "Scripts/Utilities/StaticManager.h"

/// Asks for the places among which the player chooses his home; they come into InfosMonde. An overlay covers the screen
/// meanwhile.
class ActionsLieux {
public:
    static void GetPays(const Action<>& OnComplete);
    static void GetRegions(const std::string& iso_pays, const Action<>& OnComplete);
    static void GetVilles(const std::string& iso_pays, const std::string& iso_region, const Action<>& OnComplete);
    /// The cities around the device. Returns why it does not tell where it is, or nothing once they are there.
    static Task<std::string> Localiser(const SessionDeJeu& session = SessionDeJeu::Actuelle());
    static void MajPays(const std::string& iso_pays, const Action<>& OnComplete);  ///< the player lives there
};
