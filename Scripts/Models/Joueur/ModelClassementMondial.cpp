#include "Scripts/Models/Joueur/ModelClassementMondial.h"

#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Utilities/ExtensionsDico.h"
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

void ModelClassementMondial::FromSocketMsg(const Json& grade_infos) {
    if (grade_infos.Items().size() < 2) return;
    grade = TypeFromServer::GetInt(grade_infos.At(0));
    GradeNEW = TypeFromServer::GetInt(grade_infos.At(1));
    if (GainBillePassageDeGrade() > 0) PopupsInterActions::AffichePopupsIfPossible();
}
