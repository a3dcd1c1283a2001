#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// Pages of the game's site. They open in the system's browser, which covers the game: the page counts as closed when the
/// player comes back, or when it has not covered the game after some seconds. Meanwhile no idle time is counted.
class SimpleWebView : public Component {
    COMPONENT(SimpleWebView)
public:
    /// A page that was opened before and not closed is forgotten, with its ONCLOSED.
    static void OpenWebView(const std::string& url, const Action<>& onClosed);

    // Other games of the maker. There are none for this system: what was asked for is only kept

    struct AppLaunch {
        std::string packageName, referrer;
    };
    static std::vector<AppLaunch> AppsAsked;
    static void LaunchAppAndroid(const std::string& packageName, const std::string& referrer);
    static bool LaunchAppAndroidIfInstalled(const std::string& packageName, const std::string& referrer);

    static void ResetStatics();

    void FocusChanged(bool focused) override;

private:
    void OnPopupClosed();
    void CloseIfNotShown();

    bool HasWebView = false;       ///< opened, and not closed yet
    bool HasWebViewFocus = false;  ///< it has covered the game
    static Action<> PopupClosed;   ///< forgotten when the game starts again
};
