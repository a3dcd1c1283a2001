#include "Scripts/ComportementByDevice/SimpleWebView.h"

#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/device/Browser.h"

DESCRIBE(SimpleWebView, Component) {}

std::vector<SimpleWebView::AppLaunch> SimpleWebView::AppsAsked = AtLoad(AppsAsked);

static constexpr char GARDE[] = "iframe";

void SimpleWebView::OpenWebView(const std::string& url, const Action<>& onClosed) {
    Ref<SimpleWebView> view = SingleInstance::Get<SimpleWebView>("_Extern_WebViewLight");
    view->PopupClosed = onClosed;
    view->HasWebView = true;
    view->HasWebViewFocus = false;
    InactivityChecker::PauseInactivityCheck();
    InactivityChecker::PreventResetAfterFocusIn(GARDE);
    if (!Browser::Open(url)) view->OnPopupClosed();
}

void SimpleWebView::FocusChanged(bool focused) {
    if (!focused) HasWebViewFocus = HasWebView;
    else if (HasWebViewFocus) OnPopupClosed();
}

void SimpleWebView::OnPopupClosed() {
    HasWebView = HasWebViewFocus = false;
    InactivityChecker::ResumeInactivityCheck();
    InactivityChecker::StopPreventResetAfterFocusIn(GARDE);
    std::exchange(PopupClosed, {})();
}

void SimpleWebView::LaunchAppAndroid(const std::string& packageName, const std::string& referrer) {
    Hey::LOGSTD("LaunchApp " + packageName);
    AppsAsked.push_back({packageName, referrer});
}
bool SimpleWebView::LaunchAppAndroidIfInstalled(const std::string& packageName, const std::string& referrer) {
    LaunchAppAndroid(packageName, referrer);
    return false;
}
