#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// The tutorial's veils, arrows and hands on the home view. Without one on the screen what is static does nothing.
class TutoPusher : public AsyncBehaviour {
    COMPONENT(TutoPusher)
public:
    static void AfficherOverlayTuto(const Ref<SceneObject>& target) {}  ///< a veil over all but this
    static void CacherOverlayTuto() {}
};
