#pragma once
#include "engine/scene/Component.h"

class ScreenImage;
class Text;

/// A loading panel of its own, for when the login view does not show the loading. ScreenLoader drives it.
class LoadingMain : public Component {
    COMPONENT(LoadingMain)
public:
    Ref<ScreenImage> Raycaster;  ///< takes every touch
    Ref<ScreenImage> LoadingBarre;
    Ref<Text> Texte, TxtVersion;
};
