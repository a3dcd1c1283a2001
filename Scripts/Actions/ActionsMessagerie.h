#pragma once
#include "engine/core/Action.h"

/// What waits for the player's messages, until the next reset.
class ActionsMessagerie {
public:
    static int MessagerieValide;
    static Action<> OnRecupMessagesComplete;
};
