#include "Scripts/Models/FromServer/FromTuto.h"

#include "engine/core/Statics.h"

StatusValidationEtapeTuto FromTuto::LastStatus = AtLoad(LastStatus, StatusValidationEtapeTuto::Unknown);
bool FromTuto::NoGenre = AtLoad(NoGenre);
bool FromTuto::ChargementDesTextes = AtLoad(ChargementDesTextes);
