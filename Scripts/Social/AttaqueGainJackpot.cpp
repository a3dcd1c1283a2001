#include "Scripts/Social/AttaqueGainJackpot.h"

#include "engine/data/Describe.h"

DESCRIBE(AttaqueGainJackpot, AsyncBehaviour) {}
