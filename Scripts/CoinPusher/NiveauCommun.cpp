#include "Scripts/CoinPusher/NiveauCommun.h"

#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "engine/data/Describe.h"

DESCRIBE(NiveauCommun, AsyncBehaviour) {
    FIELD(repartiteurFin);
    REQUIRED(infoNiveau);
}
