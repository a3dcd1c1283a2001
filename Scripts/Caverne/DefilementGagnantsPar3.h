#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class GagnantParentRV;

/// Three winners side by side, the middle one larger. Now and then all move on by one.
class DefilementGagnantsPar3 : public AsyncBehaviour {
    COMPONENT(DefilementGagnantsPar3)
public:
    void Init();    ///< there must be as many winners as cards
    void Unload();  ///< its cards drop their photos; not used yet
    void ResetTimerDeplacement() { timerDefilement = 0; }

    void FrameStep() override;

private:
    void Avancer(GagnantParentRV& carte);
    void Rentrer(GagnantParentRV& carte);

    float SpeedDefilement = 5;  ///< seconds from one step to the next
    float scaleItemMilieu = 1.4f;
    std::vector<Ref<GagnantParentRV>> ItemGagnant;    ///< one more than are seen
    std::vector<Ref<SceneObject>> posItemsGagnant;  ///< from left to right; the first and the last are out of sight

    bool IsInit = false;
    size_t indexDefilement = 0;  ///< the next winner
    float timerDefilement = 0;
};
