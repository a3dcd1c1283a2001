#pragma once
#include <string>

#include "Scripts/Utilities/CustomEvent.h"

/// Holds back the pop-ups that others push on the player (a received attack, a new grade, a message that must be read)
/// while any feature says that it is busy.
class PopupsInterActions {
public:
    static void PreventInterruptions(const std::string& name);
    static void StopPreventInterruptions(const std::string& name, bool showPopupIfNeeded);
    static bool CanShowRewards();  ///< no feature is busy

    static void AffichePopupsIfPossible();
    static void AffichePopupsAuLogin();       ///< whoever is busy
    static void MontrerPertes();  ///< the counters show what an attack has left
    static CustomEvent AffichePopupsComplete;  ///< told once: nothing was left to show
};
