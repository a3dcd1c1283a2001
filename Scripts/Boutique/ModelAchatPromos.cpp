#include "Scripts/Boutique/ModelAchatPromos.h"

#include "Scripts/Models/ModelPrincipal.h"
#include "engine/core/Statics.h"

using M = ModelAchatPromos;

int M::HeureFinPromo = AtLoad(HeureFinPromo);
int M::NumPromo = AtLoad(NumPromo, -1);
int M::PalierPromo = AtLoad(PalierPromo, -1);

int M::TempsRestant() {
    return HeureFinPromo < 1 || NumPromo < 0 || PalierPromo < 1 ? 0 : ModelPrincipal::GetTempsRestantTo(HeureFinPromo);
}
