#pragma once
#include "engine/core/Action.h"

/// The friends corner of the free tokens, over the current view.
class PopupAmis {
public:
    /// It has no screen yet: it closes at once.
    static void AfficherPopupAmis(const Action<>& onClose, const Action<>& onAffiched) { onClose(); }
};
