#include "Scripts/CoinPusher/Machines/MachineMultiplicateur.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(MachineMultiplicateur, MachineCoinPusher) {}

Ref<BilleCoinPusher> MachineMultiplicateur::GetBille() { return GetBilleLibre(); }
