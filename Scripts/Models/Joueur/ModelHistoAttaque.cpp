#include "Scripts/Models/Joueur/ModelHistoAttaque.h"

#include "Scripts/Mains/GameController.h"
#include "engine/core/Statics.h"

std::vector<std::shared_ptr<HistoAttaque>> ModelHistoAttaque::Attaques = AtLoad(Attaques);
std::vector<std::shared_ptr<HistoAttaque>> ModelHistoAttaque::AttaquesNew = AtLoad(AttaquesNew);

bool ModelHistoAttaque::HasNotif() { return !AttaquesNew.empty() && GameController::IsLoginOK; }

std::shared_ptr<HistoAttaque> ModelHistoAttaque::GetNextNotification() {
    if (AttaquesNew.empty()) return nullptr;
    auto attaque = AttaquesNew.front();
    AttaquesNew.erase(AttaquesNew.begin());
    return attaque;
}

void ModelHistoAttaque::FromList(const Json&, bool, bool) {}
void ModelHistoAttaque::FromSocketMsg(const Json&) {}
