#include "Scripts/Models/Joueur/ModelHistoAttaque.h"

#include "engine/core/Statics.h"

std::vector<std::shared_ptr<HistoAttaque>> ModelHistoAttaque::Attaques = AtLoad(Attaques);
void ModelHistoAttaque::FromList(const Json&, bool, bool) {}
