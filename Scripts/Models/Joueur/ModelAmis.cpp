#include "Scripts/Models/Joueur/ModelAmis.h"

void ModelAmis::FromListAmis(const Json&) {}
