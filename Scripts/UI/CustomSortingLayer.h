#pragma once
#include "engine/draw/Drawable.h"

/// Shifts what lies below an object in one sorting layer, further with each call. No template uses it yet.
class CustomSortingLayer : public Component {
    COMPONENT(CustomSortingLayer)
public:
    void ChangeSortingOrder();

private:
    SortingLayer sortingToChange = SortingLayer::Default;
    int offsetOrder = 0;
    Ref<SceneObject> parentToChange;
};
