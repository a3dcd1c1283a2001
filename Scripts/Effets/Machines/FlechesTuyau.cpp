#include "Scripts/Effets/Machines/FlechesTuyau.h"

#include "engine/data/Describe.h"

DESCRIBE(FlechesTuyau, AsyncBehaviour) {}
DESCRIBE(AnimationFlechesTuyau, AsyncBehaviour) {}
