#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class SpriteSnapScrollControllerSteps;

/// Shows the current page of a paged list large and the others smaller.
class SnapScrollScaler : public AsyncBehaviour {
    COMPONENT(SnapScrollScaler)
public:
    Ref<SpriteSnapScrollControllerSteps> scroller;
    std::vector<Ref<SceneObject>> items;
    float MinDist = 0.2f, MaxDist = 1;      ///< pages: up to the first all are large, from the second on all small
    float MaxScale = 1, MinScale = 0.5f;
    float LastPage = 0;

    void SetItems(std::vector<Ref<SceneObject>> newItems, bool majScale);
    void Created() override;

private:
    void SetPage(float page);
};
