#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// New versions from the store: looks for one at the start and every few hours, fetches it while the player plays, or has
/// the store install it at once.
class AutoUpdater : public Component {
    COMPONENT(AutoUpdater)
public:
    static bool UpdateAvailable;   ///< there is one to fetch
    static bool InstallAvailable;  ///< one was fetched
    static Action<> OnInstalAvailable, OnInstalReady;  ///< called when one of the two becomes true

    static void Init();  ///< looks for one, unless it did so lately
    static void ProposeUpdateFlexible();
    static Task<bool> StartUpdateImmediate();  ///< covers the game until it is done
    static Task<bool> CompleteUpdate();        ///< installs what was fetched, and starts the game again

    void FrameStep() override;

private:
    Task<> CheckForUpdate();
    Task<> StartFlexibleUpdate();
    Task<bool> StartImmediateUpdate();
    Task<bool> CompleteFlexibleUpdate();
};
