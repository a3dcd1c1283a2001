#pragma once
#include <string>

/// Counts play time and idle time.
class InactivityChecker {
public:
    static float TempsPasse();  ///< seconds played since the server last took the count
    static void ResetTempsPasse();
    static void PauseInactivityCheck();
    static void ResumeInactivityCheck();
    /// Holds off the restart that follows a long absence while the named thing is under way.
    static void PreventResetAfterFocusIn(const std::string& name);
    static void StopPreventResetAfterFocusIn(const std::string& name);
};
