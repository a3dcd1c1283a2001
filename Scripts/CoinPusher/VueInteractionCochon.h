#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

/// The full-screen conversation with the mascot.
class VueInteractionCochon : public AsyncBehaviour {
    COMPONENT(VueInteractionCochon)
public:
    void AfficheOverlay() {}  ///< at once, before it opens
    /// Plays a step and those that the server chains to it.
    void Open(const EtapeTuto& etape, const Action<>& onComplete);
};
