#pragma once
#include "engine/scene/Component.h"

class SortingGroup;
class TrailRenderer;

/// One ball as it is seen: its trails, what it is drawn above, and the glow of gold that it wins.
class BilleCoinPusher : public Component {
    COMPONENT(BilleCoinPusher)
public:
    void ResetBille();  ///< nothing is left of its trail in the pipe
    void ActivateTrail(bool active, bool isTuyau = true);  ///< inside a pipe, or in the open
    void ActivateSortingGroup(bool active, int order = -1);  ///< above other sprites; -1: as usual
    void DisplayFXGainTirelire(bool active);
    bool isTrailActive() const;  ///< not used yet

private:
    Ref<TrailRenderer> _trailRenderer, _trailRendererDehors;  ///< in a pipe, in the open
    Ref<SortingGroup> sortingGroup;
    Ref<SceneObject> fxGainTirelire;
};
