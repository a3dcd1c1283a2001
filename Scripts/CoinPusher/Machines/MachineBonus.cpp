#include "Scripts/CoinPusher/Machines/MachineBonus.h"

#include "engine/data/Describe.h"

DESCRIBE(MachineBonus, MachineCoinPusher) {}
