#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class StartMachine;

/// The show that turns on ten balls at once.
class AnimModeX10 : public AsyncBehaviour {
    COMPONENT(AnimModeX10)
public:
    Task<> Animation(Ref<StartMachine> startMachine);
};
