#pragma once
#include "engine/core/Action.h"

struct InfoSlotCashmode;

/// What the pusher asks besides launches.
class ActionsMerge {
public:
    static void MajJetons(const Action<>& OnComplete);  ///< fetches the free tokens that are due
    static void LancerCashmode(const Action<InfoSlotCashmode>& OnComplete);  ///< the next spin of the money box's slot, at once
};
