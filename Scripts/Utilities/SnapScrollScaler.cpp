/*
 * Sets the scale of list items by their distance from the current page. Scroll and snap events
 * both lead to SetPage, which remembers the page so that SetItems can scale a new list at once.
 */
#include "Scripts/Utilities/SnapScrollScaler.h"

#include "Scripts/UI/SpriteSnapScrollControllerSteps.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(SnapScrollScaler, AsyncBehaviour) {
    REQUIRED(scroller);
    FIELD(items);
    FIELD(MinDist);
    FIELD(MaxDist);
    FIELD(MaxScale);
    FIELD(MinScale);
}

void SnapScrollScaler::Created() {
    scroller->OnScrollEvent.Add({this, &SnapScrollScaler::SetPage});
    scroller->OnSetScrollEvent.Add({this, &SnapScrollScaler::SetPage});
    scroller->OnSnapEvent.Add({this, [this](int page) { SetPage(float(page)); }});
    SetPage(0);
}

void SnapScrollScaler::SetItems(std::vector<Ref<SceneObject>> newItems, bool majScale) {
    items = std::move(newItems);
    if (majScale) SetPage(LastPage);
}

void SnapScrollScaler::SetPage(float page) {
    LastPage = page;
    for (size_t i = 0; i < items.size(); ++i) {
        // With the default fields, a distance of 0.4 gives small = 0.25 and scale 0.75; from 0.6
        // on the result is already held at MinScale.
        float away = std::abs(page - float(i)), small = away < MinDist ? 0 : (away - MinDist) / (MaxDist - MinDist);
        items[i]->SetLocalScale(away < MaxDist ? std::max((1 - small) * MaxScale, MinScale) : MinScale);
    }
}
