#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"

void ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(const Json&) {}
