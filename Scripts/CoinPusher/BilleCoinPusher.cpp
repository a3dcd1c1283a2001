/*
 * Switches the parts by which a ball is seen, so that at most one of its two trails is shown.
 */
#include "Scripts/CoinPusher/BilleCoinPusher.h"

#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(BilleCoinPusher, Component) {
    REQUIRED(_trailRenderer);
    REQUIRED(_trailRendererDehors);
    REQUIRED(sortingGroup);
    FIELD(fxGainTirelire);
}

void BilleCoinPusher::ResetBille() { _trailRenderer->Clear(); }

void BilleCoinPusher::ActivateTrail(bool active, bool isTuyau) {
    _trailRenderer->Object().SetActive(active && isTuyau);
    _trailRendererDehors->Object().SetActive(active && !isTuyau);
}

void BilleCoinPusher::ActivateSortingGroup(bool active, int order) {
    constexpr int AU_DESSUS = 10;
    // The default of -1 becomes 10; other values are used as they are.
    sortingGroup->order = order == -1 ? AU_DESSUS : order;
    sortingGroup->SetEnabled(active);
}

void BilleCoinPusher::DisplayFXGainTirelire(bool active) {
    if (fxGainTirelire) fxGainTirelire->SetActive(active);
}

// Looks at the pipe trail alone: with the open one showing, the result is false.
bool BilleCoinPusher::isTrailActive() const { return _trailRenderer->Object().IsActive(); }
