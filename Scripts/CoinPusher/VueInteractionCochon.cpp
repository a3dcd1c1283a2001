#include "Scripts/CoinPusher/VueInteractionCochon.h"

#include "engine/data/Describe.h"

DESCRIBE(VueInteractionCochon, AsyncBehaviour) {}

void VueInteractionCochon::Open(const EtapeTuto& etape, const Action<>& onComplete) {
    etape->ClicBouton(0, {}, {}, true);
    onComplete();
}
