#pragma once
#include <memory>

#include "engine/core/Action.h"

class HistoAttaque;
struct InfoSlotCashmode;

/// What the pusher asks besides launches.
class ActionsMerge {
public:
    static void MajJetons(const Action<>& OnComplete);  ///< fetches the free tokens that are due; not used yet
    static void LancerCashmode(const Action<InfoSlotCashmode>& OnComplete);  ///< the next spin of the money box's slot, at once

    // Until the next reset

    static bool AttaqueWaiting;
    static Action<std::shared_ptr<HistoAttaque>> ActionAttaquePrete;  ///< for the attack that is waited for
};
