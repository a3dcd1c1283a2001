#include "Scripts/Merge/MiniJeux/AnimTransitionMiniJeu.h"

#include "engine/data/Describe.h"

DESCRIBE(AnimTransitionMiniJeu, AsyncBehaviour) {}
