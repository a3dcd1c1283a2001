/*
 * Opens a page in the browser and works out from the application's focus when the player is back.
 * OpenWebView halts the idle check and sets a guard against the restart; each way to the end goes
 * through OnPopupClosed, which undoes both and then tells the caller. Requests to launch another
 * application are merely recorded.
 */
#include "Scripts/ComportementByDevice/SimpleWebView.h"

#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/device/Browser.h"

DESCRIBE(SimpleWebView, Component) {}

std::vector<SimpleWebView::AppLaunch> SimpleWebView::AppsAsked = AtLoad(AppsAsked);

Action<> SimpleWebView::PopupClosed = AtLoad(PopupClosed);

static constexpr char GARDE[] = "iframe";
static constexpr float DELAI_OUVERTURE = 8;  // seconds a browser may take to cover the game

// StaticManager::ResetStatics, which a new login calls first, thus drops the callback; AppsAsked
// is kept.
PROGRAM_LOAD(SimpleWebView) { StaticManager::AddResetStaticAction(&SimpleWebView::ResetStatics); }
void SimpleWebView::ResetStatics() { PopupClosed = {}; }

void SimpleWebView::OpenWebView(const std::string& url, const Action<>& onClosed) {
    Ref<SimpleWebView> view = SingleInstance::Get<SimpleWebView>("_Extern_WebViewLight");
    PopupClosed = onClosed;
    view->HasWebView = true;
    view->HasWebViewFocus = false;
    InactivityChecker::PauseInactivityCheck();
    InactivityChecker::PreventResetAfterFocusIn(GARDE);
    // Unscaled, so that the delay does not depend on the speed of game time. A browser that
    // refuses counts as closed at once.
    if (Browser::Open(url)) SetTimeout::AddUnscaled({view.Get(), &SimpleWebView::CloseIfNotShown}, DELAI_OUVERTURE);
    else view->OnPopupClosed();
}

void SimpleWebView::CloseIfNotShown() {
    if (HasWebView && !HasWebViewFocus) OnPopupClosed();
}

void SimpleWebView::FocusChanged(bool focused) {
    // Losing the focus counts only while a page is open. Coming back without such a loss closes
    // nothing.
    if (!focused) HasWebViewFocus = HasWebView;
    else if (HasWebViewFocus) OnPopupClosed();
}

void SimpleWebView::OnPopupClosed() {
    HasWebView = HasWebViewFocus = false;
    InactivityChecker::ResumeInactivityCheck();
    InactivityChecker::StopPreventResetAfterFocusIn(GARDE);
    // Emptied before the call: the callback may open another page, whose own callback must not be
    // wiped afterwards.
    std::exchange(PopupClosed, {})();
}

void SimpleWebView::LaunchAppAndroid(const std::string& packageName, const std::string& referrer) {
    Hey::LOGSTD("LaunchApp " + packageName);
    AppsAsked.push_back({packageName, referrer});
}
bool SimpleWebView::LaunchAppAndroidIfInstalled(const std::string& packageName, const std::string& referrer) {
    LaunchAppAndroid(packageName, referrer);
    // The caller is told that nothing was launched, though the request has been recorded.
    return false;
}
