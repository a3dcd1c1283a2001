#include "Scripts/Models/Joueur/ModelTresor.h"

#include "engine/core/Statics.h"

int ModelTresor::num_etape_tresor = AtLoad(num_etape_tresor);
