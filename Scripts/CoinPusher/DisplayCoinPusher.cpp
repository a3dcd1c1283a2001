/*
 * Switches each background on or off by whether its height crosses the screen's, whose edges are
 * read once, at creation.
 */
#include "Scripts/CoinPusher/DisplayCoinPusher.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(DisplayCoinPusher, Component) {
    FIELD(fonds);
    REQUIRED(maxEcran);
    REQUIRED(minEcran);
    FIELD(offsetMax);
    FIELD(offsetMin);
}

void DisplayCoinPusher::Created() {
    maxEcranY = maxEcran->Position().y;
    minEcranY = minEcran->Position().y;
}

void DisplayCoinPusher::CheckFondDansEcran() {
    for (const Ref<SceneObject>& fond : fonds) {
        const float y = fond->Position().y;
        // With the default offsets a land at y = 0 reaches from -2.2 to 5.
        fond->SetActive(y - offsetMin < maxEcranY && y + offsetMax > minEcranY);
    }
}
