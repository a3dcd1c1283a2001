#include "Scripts/Caverne/ModelCaverne.h"

void ModelCaverne::FromPHPDatas(const Json&) {}
