#pragma once
#include <string>

/// Counts play time and idle time, and decides after an absence whether the session goes on.
class InactivityChecker {
public:
    // Idle time

    static void StartInactivityCheck();  ///< from the first view on
    static void StopInactivityCheck();
    static void PauseInactivityCheck();
    static void ResumeInactivityCheck();
    static void ResetInactiveTime();
    /// Ten more minutes; with a number of inputs, that many inputs do not end them.
    static void ExtendInactivityCheck(int orNbClicks);

    // Names of what took the player out of the game: while there is one, coming back late does not restart the game

    static void PreventResetAfterFocusIn(const std::string& name);
    static void StopPreventResetAfterFocusIn(const std::string& name);
    static void StopPreventResetAfterFocusInPrefix(const std::string& prefix);
    static void ResetPreventResetAfterFocusIn();

    // Play time

    static float TempsPasse();  ///< seconds played since the server last took the count
    static void ResetTempsPasse();
};
