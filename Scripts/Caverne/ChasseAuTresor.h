#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

/// The panel of the treasure hunt over the home view: leads to the pusher, the map and the cave.
class ChasseAuTresor : public AsyncBehaviour {
    COMPONENT(ChasseAuTresor)
public:
    enum Choix { PUSHER, CARTE, CAVERNE };

    void Init(const Action<>& onClosed, const Action<int>& onSelected, const Action<>& onClose, const Action<>& onAffiched,
              bool tutoCaverne) { onClosed_ = onClosed; }
    void Open(bool tutoCaverne) { onClosed_(); }
    /// Closes it with another end action, and hands back its own; one that is not open runs the new one at once.
    Action<> FermerLachaseAutresorSansOnComplete(const Action<>& onComplete) { return onComplete(), Action<>(); }

private:
    Action<> onClosed_;
};
