#include "Scripts/Models/Joueur/ModelClassementMondial.h"

#include "Scripts/Models/Params/ParamsConcours.h"
#include "engine/core/Statics.h"

int ModelClassementMondial::rang = AtLoad(rang);
int ModelClassementMondial::grade = AtLoad(grade);
int ModelClassementMondial::GradeNEW = AtLoad(GradeNEW, -1);

int ModelClassementMondial::GainBillePassageDeGrade() {
    if (grade >= GradeNEW) return 0;
    auto info = ParamsConcours::GetInfoGrade(grade + 1);
    return info ? info->recompensePerles : 0;
}

void ModelClassementMondial::InfosFromServer(const Json&) {}
