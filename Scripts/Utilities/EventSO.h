#pragma once
#include "engine/data/Asset.h"
#include "engine/data/Event.h"

/// A shared asset through which objects that do not know each other pass a value on.
template <class T>
class GenericEventSO : public Asset {
public:
    Event<T> OnEventRaised;
    void RaiseEvent(T value) { OnEventRaised(value); }
};

class IntEventSO : public GenericEventSO<int> {
    ASSET(IntEventSO)
};
