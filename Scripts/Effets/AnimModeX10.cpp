#include "Scripts/Effets/AnimModeX10.h"

#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "engine/data/Describe.h"

DESCRIBE(AnimModeX10, AsyncBehaviour) {}

Task<> AnimModeX10::Animation(Ref<StartMachine> startMachine) { co_await startMachine->DisplayMultiplicateur(true); }
