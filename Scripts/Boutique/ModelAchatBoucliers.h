#pragma once
#include "Scripts/Models/Params/ParamsAchatsBoucliers.h"

/// The shields that the shop offers this player: all that there are.
class ModelAchatBoucliers {
public:
    static const std::vector<Shared<OffreBouclier>>& GetOffres() { return ParamsAchatsBoucliers::liste_offres; }
};
