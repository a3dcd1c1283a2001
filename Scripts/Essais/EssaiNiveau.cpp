#include "Scripts/Essais/EssaiNiveau.h"

#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "engine/data/Describe.h"

DESCRIBE(EssaiNiveau, Component) { FIELD(niveau); }

void EssaiNiveau::Created() {
    Ref<NiveauCoinPusher> construit = ConstructeurNiveau::Construire(niveau, Object());
    ParamsNiveauCoinPusher params;
    params.numNiveau = ModelPusher::NiveauMax = niveau;
    params.nbBillesNiveau = 25;
    construit->InitNiveau(params);
}
