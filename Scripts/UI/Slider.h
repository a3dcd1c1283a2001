#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class Camera;
class TouchArea;

/// A knob that the player drags between two markers. A press anywhere on its touch area moves the knob there; a finger that
/// only passes by does not.
class Slider : public Component {
    COMPONENT(Slider)
public:
    // Each value is a share of the way, 0 to 1

    Action<float> OnSlide;  ///< each move
    Action<> OnSlideStart, OnSlideStop;
    bool IsSliding = false;
    float valeurActuelle = 0;  ///< written, it moves no knob
    void SetPos(float perc);

    void Created() override;
    void FrameStep() override;
    void PointerDown(const PointerEvent&) override { EstTenu = true; }

protected:
    virtual void OnValueChanged(float val);

    Ref<SceneObject> SlideTransfrom;     ///< the knob
    Ref<SceneObject> SlideMin, SlideMax;
    std::vector<int> LayerMask{8};       ///< layers that its ray sees

private:
    Ref<TouchArea> bCollider;
    Ref<Camera> CameraMain;
    float PosMin = 0, PosMax = 0;
    bool EstTenu = false;  ///< the finger went down on it
};
