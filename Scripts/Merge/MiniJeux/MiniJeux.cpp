#include "Scripts/Merge/MiniJeux/MiniJeux.h"

#include "engine/core/Statics.h"

bool MiniJeux::pauseMiniJeu = AtLoad(pauseMiniJeu);
