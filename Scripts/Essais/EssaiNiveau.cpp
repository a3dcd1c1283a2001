/*
 * Builds a level from its plan, with made-up parameters in the form a server would send. Created
 * stores them in ModelPusher, then constructs and initialises the level. If nourrir names a
 * machine, a coroutine goes on sending balls to it, one step at a time.
 */
#include "Scripts/Essais/EssaiNiveau.h"

#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(EssaiNiveau, AsyncBehaviour) {
    FIELD(niveau);
    FIELD(dedans);
    FIELD(nourrir);
}

void EssaiNiveau::Created() {
    Json machines = Json::Object();
    for (const PlanNiveau::Machine& machine : PlanNiveau::Du(niveau).machines) {
        // These two kinds begin with no balls, whatever dedans says.
        const bool vide = machine.genre == GenreMachine::Repartiteur || machine.genre == GenreMachine::Cagnotte;
        machines.Set(machine.id, Json::List({vide ? 0 : dedans, 0, machine.places}));
    }
    const ParamsNiveauCoinPusher params =
        ParamsNiveauCoinPusher::FromServerData(Json::List({niveau, 25, machines, dedans, 0, Json::List(), int(niveau > 0), 0}));
    ModelPusher::NiveauMax = niveau;
    // One entry more than niveau, so that niveau is a valid index: level 3 needs entries 0 to 3,
    // which all hold the same parameters.
    ModelPusher::ParamsNiveaux.assign(niveau + 1, params);
    construit = ConstructeurNiveau::Construire(niveau, Object());
    construit->InitNiveau(params);
    if (!nourrir.empty()) Nourrir(construit->GetMachine(nourrir));
}

Task<> EssaiNiveau::Nourrir(Ref<MachineCoinPusher> machine) {
    int places = 0;
    for (const PlanNiveau::Machine& plan : PlanNiveau::Du(niveau).machines)
        if (plan.id == nourrir) places = plan.places;
    for (;;) {
        // Counted anew from the machine each round. With 10 places, 8 balls inside give 9 and an
        // IN, 9 inside give 10 and a VIDAGE.
        const int count = machine->GetNbBilles() + 1;
        const Json etape = Json::Object({{"from", machine->_trajetBilles.at(0)->GetMachine()->_idMachine}, {"to", nourrir}, {"count", count},
                                         {"action", count < places ? "IN" : "VIDAGE"}, {"params_apres", Json::List({0, 0, places})},
                                         {"mange", 1}, {"plein", 0}});
        Signal fini;
        machine->PlayTrajet(SequenceBille::GetSequences(Json::List({etape})).at(0), fini);
        // The next count is only right once this step has ended.
        co_await Until(fini);
        co_await AsyncDelay(0.8f);
    }
}
