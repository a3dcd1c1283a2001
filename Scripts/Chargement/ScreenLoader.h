#pragma once
#include <string>

/// Blocking overlays, each held by a key: an overlay stays while any key holds it.
class ScreenLoader {
public:
    static void ShowOverlay(bool transparent, const std::string& idOverlay, bool logoTransparent = false, bool blockClick = true,
                            float alpha = 0.5f);
    static void ShowOverlay(const std::string& idOverlay, float alpha) { ShowOverlay(false, idOverlay, false, true, alpha); }
    static void HideOverlay(const std::string& idOverlay = {});
    static void ShowOverlayReseau();
    static void HideOverlayReseau();
};
