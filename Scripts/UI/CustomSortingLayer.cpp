/*
 * Adds the offset to the order of those drawables that are in the chosen layer; an offset of 5,
 * called twice, shifts them by 10.
 */
#include "Scripts/UI/CustomSortingLayer.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(CustomSortingLayer, Component) {
    FIELD(sortingToChange);
    FIELD(offsetOrder);
    REQUIRED(parentToChange);
    METHOD(ChangeSortingOrder);
}

void CustomSortingLayer::ChangeSortingOrder() {
    for (const Ref<Drawable>& drawable : parentToChange->GetAll<Drawable>())
        if (drawable->sortingLayer == sortingToChange) drawable->order += offsetOrder;
}
