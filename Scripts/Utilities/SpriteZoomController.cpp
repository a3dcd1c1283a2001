/*
 * Scales ZoomTransform about a touched point. FrameStep first finishes a running quick zoom, and
 * until that is done the other gestures are not looked at; otherwise it takes double taps, then
 * the wheel, then the pinch. Points are found by a touch test on the chosen layers, and OnZoom
 * follows a change of ZoomActu.
 */
#include "Scripts/Utilities/SpriteZoomController.h"

#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteZoomController, AsyncBehaviour) {
    REQUIRED(ZoomTransform);
    FIELD(ZoomMin);
    FIELD(ZoomMax);
    FIELD(LayerMask);
    FIELD(OnZoom);
}

SpriteZoomController::Touche SpriteZoomController::Trouver(Vec2 pixel) const {
    TouchHit hit = Touch::Find(pixel, unsigned(LayerMask));
    if (!hit) return {};
    // The parent's space does not change when the object is scaled, so points kept from the start
    // of a gesture stay comparable.
    Ref<SceneObject> parent = ZoomTransform->Parent();
    return {true, parent ? parent->ToLocal(hit.point) : hit.point};
}

float SpriteZoomController::Echelle() const { return ZoomTransform->LocalScale().x; }

void SpriteZoomController::Zoomer(const Vec3& pivot, float scale) {
    ExtensionsMethods::ScaleAround(*ZoomTransform, pivot, {scale, scale, scale});
}

void SpriteZoomController::FrameStep() {
    if (rapide_.active) {
        // Four times the elapsed seconds: the quick zoom takes a quarter of a second.
        float progress = Clamp01(float(Time::Now() - rapide_.debut) * 4);
        Zoomer(rapide_.pivot, Lerp(rapide_.de, rapide_.a, progress));
        if (progress < 1) return;
        rapide_.active = false;
        ZoomActu = rapide_.a;
        return OnZoom();
    }
    for (const Finger& finger : Input::Fingers())
        if (finger.taps == 2 && finger.phase == Finger::Phase::Began) CheckDoubleTap(finger.position, false);

    if (float wheel = Input::Wheel().y; wheel != 0)
        if (Touche hit = Trouver(Input::Pointer()); hit.touche) {
            // From scale 1 a step leads to 1.2 or 0.8; from 1.4 upwards it would be 1.68 and is
            // held at the default maximum of 1.5.
            ZoomActu = Clamp(Echelle() * (wheel > 0 ? 1.2f : 0.8f), ZoomMin, ZoomMax);
            Zoomer(hit.point, ZoomActu);
            return OnZoom();
        }
    Pincer();
}

void SpriteZoomController::Pincer() {
    const auto& fingers = Input::Fingers();
    Touche first, second;
    if (fingers.size() >= 2) first = Trouver(fingers[0].position), second = Trouver(fingers[1].position);
    if (!first.touche || !second.touche) {
        pince_.actif = false;
    } else if (!pince_.actif) {
        // The first frame with both fingers on target only records scale and points; later frames
        // measure against these.
        pince_ = {true, Echelle(), first.point, second.point};
    } else if (float apart = (pince_.second - pince_.premier).Length(); apart > 0) {
        // Fingers that began 2 apart at scale 0.8 and are now 3 apart give 1.2. Working from the
        // start values keeps rounding and clamping from adding up.
        ZoomActu = Clamp((second.point - first.point).Length() / apart * pince_.echelle, ZoomMin, ZoomMax);
        Zoomer((pince_.premier + pince_.second) * 0.5f, ZoomActu);
        OnZoom();
    }
}

void SpriteZoomController::CheckDoubleTap(Vec2 position, bool checkall) {
    // Time and place are stored even when this tap is rejected, so the next one is compared with
    // it.
    const double now = Time::Now(), since = now - std::exchange(dernierTap_, now);
    const float away = (position - std::exchange(positionTap_, position)).Length();
    // Within 0.7 seconds of an accepted double tap no other is taken, so a third quick tap does
    // not reverse the zoom.
    if (now - dernierDouble_ < 0.7 || (checkall && (since > 0.2 || away > 1))) return;
    dernierDouble_ = now;
    QuickZoomAtPos(position);
}

void SpriteZoomController::QuickZoomAtPos(Vec2 position) {
    Touche hit = Trouver(position);
    if (!hit.touche) return;
    float from = Echelle();
    rapide_ = {true, Time::Now(), from, from >= ZoomMax ? ZoomMin : ZoomMax, hit.point};
    OnDoubleTap(hit.point);
}
