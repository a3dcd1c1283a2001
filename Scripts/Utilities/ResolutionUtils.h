#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Event.h"
#include "engine/draw/Screen.h"

class Camera;

/// The screen as layouts see it: in pixels, in units of which it is 1024 high, and in the world, of which 11.55 units are
/// seen in height. One component fits the main camera's picture to the screen and watches its size.
class ResolutionUtils : public AsyncBehaviour {
    COMPONENT(ResolutionUtils)
public:
    static constexpr float SpriteViewHeight = 11.55f;
    static constexpr float SpriteViewDemiHeight = SpriteViewHeight / 2;
    static constexpr float SpriteTop = 5.76f, SpriteBottom = -5.76f;  ///< edges of the usable world
    static constexpr float ScaleFactorPopups = 0.9f;
    static constexpr float minAspectRatio = 0.44f, maxAspectRatio = 0.77f;  ///< width by height; beyond them bands show

    // Changes, noticed within 12 frames

    static Event<> OnResolutionChangeSimple;
    static Event<Vec2> OnResolutionChange;  ///< the new size in pixels
    static Event<Screen::Orientation> OnOrientationChange;

    // The screen

    static float ScreenWidth() { return Screen::Width(); }
    static float ScreenHeight() { return Screen::Height(); }
    static float DPI();                                                     ///< 180 where the device tells nonsense
    static float DeviceWidthInInches() { return ScreenWidth() / DPI(); }    ///< not used yet
    static float DeviceHeightInInches() { return ScreenHeight() / DPI(); }  ///< not used yet
    static float DeviceDiagonalSizeInInches() { return Screen::Size().Length() / DPI(); }  ///< not used yet
    static float PopupScale();   ///< smaller on screens of more than 9 inches; not used yet
    static float PopupScale2();  ///< of more than 10 inches; not used yet
    static float ScreenScale() { return 1024 / ScreenHeight(); }  ///< units for each pixel

    // What notches and system bars leave free. Pixels; zones in units; sprite zones and edges in the world.

    static float SafeY() { return Screen::SafeArea().y; }
    static float SafeYMax() { return Screen::SafeArea().Top(); }
    static float SafeTop();
    static float SafeBottom();                                                                 ///< not used yet
    static float SafeZoneTop() { return SafeTop() > 0 ? SafeTop() * ScreenScale() + 20 : 0; }  ///< only tests use it yet
    static float SafeZoneBottom() { return SafeBottom() > 0 ? SafeBottom() * ScreenScale() + 10 : 0; }  ///< not used yet
    static float SpriteSafeZoneTop() { return SafeTop() * SpriteScreenScale(); }
    static float SpriteSafeZoneBottom() { return SafeBottom() * SpriteScreenScale(); }  ///< not used yet
    static float SpriteTopSafe() { return SpriteTop - SpriteSafeZoneTop(); }
    static float SpriteBottomSafe() { return SpriteBottom + SpriteSafeZoneBottom(); }  ///< not used yet

    // The game's picture on it

    static int ViewHeight();
    static int ViewWidth();                                                              ///< not used yet
    static float SpriteScreenScale() { return SpriteViewHeight / float(ViewHeight()); }  ///< of the world for each pixel
    static float ViewRatio();
    static float SpriteViewWidth() { return ViewRatio() * SpriteViewHeight; }  ///< usable width of the world
    static float GetRatioMin() { return minAspectRatio; }
    static float ScreenRatio;  ///< as the camera was last fitted
    static bool isLetterBoxed, isPillarBoxed;

    struct PositionAndScale {
        Vec3 position;
        float scale;
    };
    /// Where an object looks the same at another depth.
    static PositionAndScale GetPositionAndScaleFactorForNewZ(const Vec3& originalPos, float newZ);  ///< not used yet

    static float GetKeyboardHeight();  ///< pixels
    static float GetKeyboardSpriteHeight() { return GetKeyboardHeight() * SpriteScreenScale(); }

    /// Fits the main camera's picture to the screen.
    static void SetCamera();

    // The component

    static Ref<ResolutionUtils> Instance;
    static Vec2 resolution;  ///< as last noticed
    static Screen::Orientation orientation;
    Ref<SceneObject> BGCam;  ///< fills the bands

    void Created() override;
    void Started() override;
    void LateStep() override;

private:
    static void TellResolution();
    int lateSteps_ = 0;
};
