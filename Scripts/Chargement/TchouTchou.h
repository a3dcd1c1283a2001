#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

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
};
