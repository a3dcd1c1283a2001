#pragma once
#include <string>

#include "engine/audio/AudioSource.h"
#include "engine/core/Action.h"
#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

class ScreenImage;
class Text;

/// The splash: a first logo, its sound, the maker's logo, and a bar while the pictures load.
class TchouTchou : public Component {
    COMPONENT(TchouTchou)
public:
    static void Prepare();  ///< as it was at the start
    /// ONTCHOUSOUNDOK when the maker's logo is fully shown, ONCOMPLETE when the splash is gone.
    static void Play(const Action<>& onTchouSoundOK, const Action<>& onComplete = {});

    // The loading bar

    static void ShowLoader();
    static void ShowLoaderDelayed();  ///< in a second
    static void HideLoader();
    static void SetProgress(float progress);  ///< 0 to 1

    void Created() override;

private:
    void Preparer();
    Task<> Jouer(Action<> onTchouSoundOK, Action<> onComplete);
    Task<> EnvolerLogo(Ref<ScreenImage> logo);

    std::string tchoutchou_clip;
    AudioSource tchoutchou_src;
    Ref<SceneObject> Parent;  ///< all of it
    Ref<ScreenImage> LogoAndroid, LogoTavrin, Fond;
    Ref<SceneObject> LoadingBarre;
    Ref<ScreenImage> ProgressBar;
    Ref<Text> ProgressText;

    // Its times in seconds

    Easing EaseFade = Easing::OutQuint, EaseScale = Easing::InCubic;
    float FadeDuration = 0.35f, FadeDelay = 0.6f;
    float FinalFadeDuration = 0.15f, FinalFadeDelay = 1.2f;
    float logoScale = 5, ScaleDuration = 0.5f, ScaleDelay = 0.5f;

    std::string TxtLoading;
    Task<> sequence;
};
