#include "Scripts/Caverne/ChasseAuTresor.h"

#include "engine/data/Describe.h"

DESCRIBE(ChasseAuTresor, AsyncBehaviour) {}
