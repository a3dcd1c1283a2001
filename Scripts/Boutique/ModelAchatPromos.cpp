#include "Scripts/Boutique/ModelAchatPromos.h"

#include "engine/core/Statics.h"

int ModelAchatPromos::PalierPromo = AtLoad(PalierPromo, -1);
