#pragma once
#include <vector>

#include "engine/scene/Component.h"

/// The lands behind the pages: only those that reach into the screen are there.
class DisplayCoinPusher : public Component {
    COMPONENT(DisplayCoinPusher)
public:
    void AjouterFond(Ref<SceneObject> fond) { fonds.push_back(std::move(fond)); }
    void CheckFondDansEcran();

    void Created() override;

private:
    std::vector<Ref<SceneObject>> fonds;
    Ref<SceneObject> maxEcran, minEcran;
    float offsetMax = 5, offsetMin = 2.2f;  ///< how far a land reaches above and below its place
    float maxEcranY = 0, minEcranY = 0;
};
