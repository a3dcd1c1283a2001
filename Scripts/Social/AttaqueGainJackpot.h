#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

/// The show of an attack that a launch has won.
class AttaqueGainJackpot : public AsyncBehaviour {
    COMPONENT(AttaqueGainJackpot)
public:
    void Init() {}
    /// ONFIN: its last picture leaves. ONCOMPLETE: all is over.
    void Apparition(const Action<>& onComplete, const Action<>& onFin) { onFin(), onComplete(); }
};
