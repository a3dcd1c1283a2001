#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(MachineCoinPusher, Component) { REQUIRED(_idMachine); }

void MachineCoinPusher::SetNumNiveau(int numNiveau) {
    NumNiveau = numNiveau;
    coutBille = ParamsCoinPusher::GetValeurBille(numNiveau);
}
