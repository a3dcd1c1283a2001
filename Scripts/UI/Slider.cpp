/*
 * Turns a held pointer into a share of the way between two markers. PointerDown arms the slider;
 * from then on FrameStep casts a ray each frame and moves the knob, until the release disarms it.
 * Dragging and SetPos both end in OnValueChanged, which stores the share before it tells the
 * listeners.
 */
#include "Scripts/UI/Slider.h"

#include "Scripts/UI/InputHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

DESCRIBE(Slider, Component) {
    REQUIRED(SlideTransfrom);
    REQUIRED(SlideMin);
    REQUIRED(SlideMax);
    FIELD(LayerMask);
    FIELD(valeurActuelle);
}

void Slider::Created() {
    CameraMain = Camera::Main();
    // Read once, so markers moved later change nothing. FrameStep compares these with a point in
    // the slider's own space, so the markers belong directly below it.
    PosMin = SlideMin->LocalPosition().x;
    PosMax = SlideMax->LocalPosition().x;
    bCollider = Get<TouchArea>();
}

void Slider::FrameStep() {
    Vec2 pointeur;
    if (!InputHelper::TryGetTouchPosition(pointeur)) {
        EstTenu = false;
        // Reports a stop only if a slide had begun; a press whose ray never met the area ends
        // silently.
        if (std::exchange(IsSliding, false)) OnSlideStop();
        return;
    }
    if (!EstTenu) return;
    unsigned couches = 0;
    for (int couche : LayerMask) couches |= 1u << couche;
    TouchHit hit = Touch::Find(CameraMain->RayThrough(pointeur), couches, 20);
    if (!hit || hit.area != bCollider) return;  // away from it a slide pauses
    if (!std::exchange(IsSliding, true)) OnSlideStart();
    float x = Clamp(Object().ToLocal(hit.point).x, PosMin, PosMax);
    SlideTransfrom->SetLocalX(x);
    // With markers at -2 and 2, a touch at x 1 gives 0.75; markers in one place give 0 instead of
    // a division by zero.
    OnValueChanged(PosMax > PosMin ? (x - PosMin) / (PosMax - PosMin) : 0);
}

void Slider::SetPos(float perc) {
    perc = Clamp01(perc);
    SlideTransfrom->SetLocalX(Lerp(PosMin, PosMax, perc));
    OnValueChanged(perc);
}

void Slider::OnValueChanged(float val) {
    valeurActuelle = val;
    OnSlide(val);
}
