#pragma once
#include "engine/core/Task.h"

/// New versions from the store. This machine has none: the system's packages bring them.
class AutoUpdater {
public:
    static constexpr bool UpdateAvailable = false;   ///< there is one to fetch
    static constexpr bool InstallAvailable = false;  ///< one was fetched

    static void Init() {}  ///< looks for one
    static void ProposeUpdateFlexible() {}
    static Task<bool> StartUpdateImmediate() { co_return false; }
    static Task<bool> CompleteUpdate() { co_return false; }
};
