#pragma once
#include "engine/core/Action.h"

/// The service that counts what players do, as far as they agreed to it, and brings push messages: started once a run, however
/// many ask for it.
class ServicesInitializer {
public:
    static void Initialize(const Action<int>& ended);  ///< 0: it is ready; any other number tells what is missing
    static bool IsReady;
    static void MajConsent();  ///< from the answers of the consent form; as soon as it is ready
};
