#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// Chooses how many frames a second the game shows, and how much each may cost, by what the device can do.
class FPSCount : public AsyncBehaviour {
    COMPONENT(FPSCount)
public:
    static int QualitySettingsActu;  ///< 0 to 2
    static int TargetFrameRate;
    static bool IsInit;
    static bool astc_support;

    static void Init();         ///< the first call counts
    static void SetInstance();

    Ref<SceneObject> PostProcessVolume;  ///< effects over the whole picture: the highest quality alone has them

private:
    static Ref<FPSCount> instance;
};
