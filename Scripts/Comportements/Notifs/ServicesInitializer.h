#pragma once
#include "engine/core/Task.h"

/// The service that counts what players do, as far as they agreed to it, and brings push messages: started once a run.
class ServicesInitializer {
public:
    static bool IsReady;
    static Task<bool> Initialize();
    static void MajConsent();  ///< from the answers of the consent form; waits until it is ready
};
