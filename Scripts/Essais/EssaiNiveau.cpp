#include "Scripts/Essais/EssaiNiveau.h"

#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(EssaiNiveau, Component) { FIELD(niveau); }

void EssaiNiveau::Created() {
    const int dedans = 8;  // balls in each machine
    Json machines = Json::Object();
    for (const PlanNiveau::Machine& machine : PlanNiveau::Du(niveau).machines) machines.Set(machine.id, Json::List({machine.id.starts_with("RE") ? 0 : dedans}));
    const ParamsNiveauCoinPusher params =
        ParamsNiveauCoinPusher::FromServerData(Json::List({niveau, 25, machines, dedans, 0, Json::List(), int(niveau > 0), 0}));
    ModelPusher::NiveauMax = niveau;
    ModelPusher::ParamsNiveaux.assign(niveau + 1, params);
    ConstructeurNiveau::Construire(niveau, Object())->InitNiveau(params);
}
