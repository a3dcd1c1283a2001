#include "Scripts/Models/Joueur/ModelEchangeCartes.h"

void ModelEchangeCartes::FromPHPDatas(const Json&) {}
