#pragma once
#include <string>

#include "engine/scene/Component.h"

/// Counts play time and idle time: slows the frames down when nobody plays, logs out after four minutes, and decides after
/// an absence whether the session goes on.
class InactivityChecker : public Component {
    COMPONENT(InactivityChecker)
public:
    // Idle time

    static void StartInactivityCheck();  ///< from the first view on
    static void StopInactivityCheck();   ///< not used yet
    static void PauseInactivityCheck();
    static void ResumeInactivityCheck();
    static void ResetInactiveTime();
    /// Ten more minutes. With a number of inputs these end them; otherwise none does.
    static void ExtendInactivityCheck(int orNbClicks);
    static float GetInactiveTime();  ///< only tests use it yet

    // Names of what took the player out of the game: while there is one, coming back late does not restart the game

    static void PreventResetAfterFocusIn(const std::string& name);
    static void StopPreventResetAfterFocusIn(const std::string& name);
    static void StopPreventResetAfterFocusInPrefix(const std::string& prefix);
    static void ResetPreventResetAfterFocusIn();

    // Play time

    static float TempsPasse();  ///< seconds played since the server last took the count
    static void ResetTempsPasse();

    void FixedStep() override;
    void PauseChanged(bool paused) override;

private:
    static void Compter(float delta);
    static void SetInactiveTime(float secondes);
    Task<> OnPauseStatusChanged(bool paused);
    static void Retour(int now);
};
