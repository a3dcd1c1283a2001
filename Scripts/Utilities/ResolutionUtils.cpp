/*
 * Measures the screen and fits the main camera's picture to it, leaving bands where the screen is
 * too wide or too tall. Started reports the size once, and LateStep then compares it with the last
 * one noted and reports changes. Each report stores the size, tells the listeners and ends in
 * SetCamera. The results are static, so layouts can ask without holding the component.
 */
#include "Scripts/Utilities/ResolutionUtils.h"

#include <fmt/format.h>

#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Log.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/device/Keyboard.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"

DESCRIBE(ResolutionUtils, AsyncBehaviour) {
    FIELD(BGCam);
}

Event<> ResolutionUtils::OnResolutionChangeSimple = AtLoad(OnResolutionChangeSimple);
Event<Vec2> ResolutionUtils::OnResolutionChange = AtLoad(OnResolutionChange);
Event<Screen::Orientation> ResolutionUtils::OnOrientationChange = AtLoad(OnOrientationChange);
float ResolutionUtils::ScreenRatio = AtLoad(ScreenRatio, 0);
bool ResolutionUtils::isLetterBoxed = AtLoad(isLetterBoxed, false);
bool ResolutionUtils::isPillarBoxed = AtLoad(isPillarBoxed, false);
Ref<ResolutionUtils> ResolutionUtils::Instance = AtLoad(Instance);
Vec2 ResolutionUtils::resolution = AtLoad(resolution);
Screen::Orientation ResolutionUtils::orientation = AtLoad(orientation, Screen::Orientation::Unknown);

// The screen

float ResolutionUtils::DPI() {
    float told = Screen::Dpi();
    // Also catches a device that reports 0, by which the sizes in inches would otherwise be
    // divided.
    return told < 25 || told > 5000 ? 180 : told;
}

static float ScaleAbove(float inches) {
    float diagonal = ResolutionUtils::DeviceDiagonalSizeInInches();
    // A diagonal of 12 inches against a limit of 9 gives 0.75, so a pop-up grows no larger in
    // inches than on a 9 inch screen.
    return diagonal > inches ? inches / diagonal : 1;
}
float ResolutionUtils::PopupScale() { return ScaleAbove(9); }
float ResolutionUtils::PopupScale2() { return ScaleAbove(10); }

float ResolutionUtils::SafeTop() {
    switch (Screen::Held()) {
        // With the safe area ending at 2300 of 2400 pixels, 100 are taken at the top. Upside down
        // the two ends change places, and sideways neither counts.
        case Screen::Orientation::Portrait: return ScreenHeight() - SafeYMax();
        case Screen::Orientation::PortraitUpsideDown: return SafeY();
        default: return 0;
    }
}
float ResolutionUtils::SafeBottom() {
    switch (Screen::Held()) {
        case Screen::Orientation::Portrait: return SafeY();
        case Screen::Orientation::PortraitUpsideDown: return ScreenHeight() - SafeYMax();
        default: return 0;
    }
}

// The game's picture

int ResolutionUtils::ViewHeight() { return int(Camera::Main().viewport.height * ScreenHeight()); }
int ResolutionUtils::ViewWidth() { return int(Camera::Main().viewport.width * ScreenWidth()); }

float ResolutionUtils::ViewRatio() {
    Vec2 size = Screen::Size();
    // Shorter by longer side, so turning the device does not change it: 1080 by 2400 gives 0.45,
    // and a square screen is held to 0.77.
    return Clamp(std::min(size.x, size.y) / std::max(size.x, size.y), minAspectRatio, maxAspectRatio);
}

ResolutionUtils::PositionAndScale ResolutionUtils::GetPositionAndScaleFactorForNewZ(const Vec3& originalPos, float newZ) {
    float camera = Camera::Main().Object().Position().z;
    // Size on the screen falls with distance: for a camera at -10, going from z 0 to 10 doubles
    // the distance, so scale and x and y double. This holds for a camera on the z axis that looks
    // along it; originalPos must not lie at the camera's depth.
    float factor = std::abs((camera - newZ) / (camera - originalPos.z));
    return {{originalPos.x * factor, originalPos.y * factor, newZ}, factor};
}

float ResolutionUtils::GetKeyboardHeight() { return Keyboard::Height(); }

void ResolutionUtils::SetCamera() {
    float ratio = ScreenWidth() / ScreenHeight();
    // Compared relative to the ratio, to ignore rounding. ScreenRatio starts at 0, so the first
    // call goes through.
    if (std::abs(ratio - ScreenRatio) <= 1e-6f * std::max(ratio, ScreenRatio)) return;
    ScreenRatio = ratio;
    isPillarBoxed = ratio > maxAspectRatio;
    isLetterBoxed = ratio < minAspectRatio;
    // A ratio of 1 gives a width of 0.77 and margins of 0.115 on both sides. A ratio of 0.4 gives
    // a height of about 0.91, and as y stays 0 the band lies at one end only.
    float width = isPillarBoxed ? maxAspectRatio / ratio : 1, height = isLetterBoxed ? ratio / minAspectRatio : 1;
    Camera::Main().viewport = {(1 - width) / 2, 0, width, height};

    // The background camera is needed only while there are bands to fill.
    VariablesGlobales::SetBGCameraActive(isPillarBoxed || isLetterBoxed);
}

// The component

void ResolutionUtils::Created() { Instance = this; }

void ResolutionUtils::Started() {
    // Noted without an event: listeners hear of the orientation only when it changes later.
    orientation = Screen::Held();
    TellResolution();
}

void ResolutionUtils::TellResolution() {
    // Stored before the events, so that listeners find the new size here and LateStep compares
    // with it.
    resolution = Screen::Size();
    OnResolutionChange(resolution);
    OnResolutionChangeSimple();
    SetCamera();
}

void ResolutionUtils::LateStep() {
    if (++lateSteps_ < 12) return;
    lateSteps_ = 0;
    Vec2 change = Screen::Size() - resolution;
    // Both sides are compared, as a turned screen may keep its area but not its width.
    if (std::abs(change.x) > 0.1f || std::abs(change.y) > 0.1f) {
        Log::Error(fmt::format("[ResolutionUtils] RESOLUTION CHANGE {0}x{1} - {2} - {3}", ScreenWidth(), ScreenHeight(),
                               "False", "Windowed"));
        TellResolution();
    }
    // The assignment inside the call stores the new orientation before any listener runs.
    if (orientation != Screen::Held()) OnOrientationChange(orientation = Screen::Held());
}
