#pragma once
#include <string>

#include "engine/scene/Component.h"

class LoadingMain;
class ScreenImage;

/// What blocks the screen while something is pending: overlays that stay while any key holds them, the one of a late
/// request, and the bar of the login.
class ScreenLoader : public Component {
    COMPONENT(ScreenLoader)
public:
    // Overlays by key. The darkest of them shows.

    static void ShowOverlay(bool transparent, const std::string& idOverlay, bool logoTransparent = false, bool blockClick = true,
                            float alpha = 0.5f);
    static void ShowOverlay(const std::string& idOverlay, float alpha) { ShowOverlay(false, idOverlay, false, true, alpha); }
    static void ShowOverlaySansLogo(const std::string& idOverlay, float alpha) { ShowOverlay(false, idOverlay, true, true, alpha); }
    static void HideOverlay(const std::string& idOverlay = {});  ///< without a key: whoever holds it
    static void ShowOverlayReseau();
    static void HideOverlayReseau();
    static bool HasOverlayReseau;

    // The loading of a login

    static bool USE_LOGIN_AS_LOADING;  ///< the login view shows it; else a panel does
    static void ShowLoadingMain(bool fast);
    static void HideLoadingMain();
    static void RemoveLoaders();  ///< every overlay, whoever holds it
    static void PrepareInit();    ///< a bar of four steps
    static int StepActuLoading();
    static void SetStepActuLoading(int step);
    static void SetProgressActu(float progress);  ///< of the current step, 0 to 1
    static void SetProgress(float progress);      ///< of the whole bar, 0 to 1
    static bool FakeLoading;                      ///< time fills the current step

    static void UpdateTextes();        ///< of the panel, in the present language
    static void DesactiverRaycaster();  ///< touches pass through the panel
    static void ActiverRaycaster();

    static float TempAnim();  ///< seconds until the coins cover the screen

    void Created() override;
    void FrameStep() override;

private:
    void Assombrir(float secondes);  ///< that have passed
    void Eclaircir();
    static void DireChangement();
    static void MontrerPanneau();

    Ref<::LoadingMain> LoadingMain;
    Ref<ScreenImage> OverlayLoading;  ///< while it is enabled it takes every touch
    Ref<ScreenImage> LogoLoading;
    Ref<SceneObject> OverlayReseau;
};
