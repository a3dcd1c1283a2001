#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class GagnantParentRV;

/// Cards of the latest winners that pass from the right to the left without end.
class DefilementGagnants : public AsyncBehaviour {
    COMPONENT(DefilementGagnants)
public:
    static constexpr int NB_PAR_LIGNE = 7, NB_GAGNANTS = 60;

    void Init();  ///< there must be that many winners
    void ResetItems();
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }

    void FrameStep() override;
    void Destroyed() override { ResetItems(); }

private:
    float SpeedDefilement = 5;  ///< distance per second
    float Espacement = 260;     ///< from one card to the next
    bool StartEnDehors = false;  ///< they come in from the right
    Ref<SceneObject> ItemGagnant;

    std::vector<Ref<GagnantParentRV>> Gagnants1;
    float PositionSortie = 0;  ///< past the left edge: a card there goes on at the right
    bool isPaused = false;
};
