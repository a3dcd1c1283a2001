#pragma once
#include "engine/core/Action.h"

/// The ranking corner of the free tokens, over the current view.
class PopupRanking {
public:
    /// CLASSEMENT: the ranking that it opens on, -1 for its own choice. It has no screen yet: it closes at once.
    static void AfficherPopupRanking(const Action<>& onClose, const Action<>& onAffiched, int classement = -1,
                                     bool modeSimplifie = false) { onClose(); }
};
