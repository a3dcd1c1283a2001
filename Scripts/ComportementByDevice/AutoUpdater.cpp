/*
 * Follows the store's updates through one shared state, etat, and two public flags. CheckForUpdate
 * asks the store and, by its answer, raises UpdateAvailable or InstallAvailable, each with its
 * callback. The game then calls ProposeUpdateFlexible and later CompleteUpdate, or
 * StartUpdateImmediate for both steps in one. Each of these lowers the flags before it turns to
 * the store, and a failed or cancelled fetch or immediate install leads back to CheckForUpdate.
 * FrameStep repeats the check when its time has come and watches downloads that were not started
 * here.
 */
#include "Scripts/ComportementByDevice/AutoUpdater.h"

#include <fmt/format.h>

#include <optional>

#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/device/AppStore.h"

DESCRIBE(AutoUpdater, Component) {}

using Update = AppStore::Update;

bool AutoUpdater::UpdateAvailable = AtLoad(UpdateAvailable), AutoUpdater::InstallAvailable = AtLoad(InstallAvailable);
Action<> AutoUpdater::OnInstalAvailable = AtLoad(OnInstalAvailable), AutoUpdater::OnInstalReady = AtLoad(OnInstalReady);

static struct {
    // The last answer of the store, empty when it had none. The public methods test it before the
    // private ones dereference it.
    std::optional<AppStore::News> appUpdateInfoResult;
    // In seconds since the start; 0 lets the first Init check at once.
    double NextCheckUpdate = 0;
    bool ChekingUpdate = false;
    bool UpdateDownloading = false;          // by the store's own account
    bool FlexibleUpdateDownloading = false;  // asked for here
} etat = AtLoad(etat);

static void Dire(const std::string& message) { Hey::LOGSTD("[AutoUpdater] " + message); }
static std::string Nom(Update status) { return std::string(EnumName(status)); }

static void OnInstallReady() {
    Dire("OnInstallReady");
    AutoUpdater::InstallAvailable = true;
    AutoUpdater::OnInstalReady();
}

static void OnUpdateStatus(int version) {
    Dire(fmt::format("OnUpdateStatus {}", version));
    // For these two values nothing is announced and UpdateAvailable stays false.
    if (version == -1 || version == -2) return;
    AutoUpdater::UpdateAvailable = true;
    AutoUpdater::OnInstalAvailable();
}

/// Asks the store and waits for its answer, which always comes once.
template <class T, class Ask>
static Task<T> Answer(const AutoUpdater&, Ask ask) {
    // Shared with the callback, so the place for the answer lives as long as either side needs it.
    // When T is itself optional, the outer one says that an answer came and the inner one whether
    // it holds anything; an empty answer therefore ends the loop too.
    auto answer = std::make_shared<std::optional<T>>();
    ask(Action<T>(Unowned{[answer](T value) { *answer = value; }}));
    while (!*answer) co_await NextFrame();
    co_return **answer;
}

// Gives callers that have nothing to install a task they can await like the real ones; it ends
// with false after a frame.
static Task<bool> Rien(const AutoUpdater&) {
    co_await NextFrame();
    co_return false;
}

static Ref<AutoUpdater> Instance() { return SingleInstance::Get<AutoUpdater>("AutoUpdater"); }

void AutoUpdater::Init() {
    Ref<AutoUpdater> instance = Instance();
    if (Time::SinceStart() >= etat.NextCheckUpdate) instance->CheckForUpdate();
}

void AutoUpdater::FrameStep() {
    // A download asked for here is left out, since StartFlexibleUpdate awaits it and announces it
    // itself; otherwise OnInstalReady would be called twice.
    if (etat.UpdateDownloading && !etat.FlexibleUpdateDownloading && AppStore::Device->Present() == Update::Downloaded) {
        etat.UpdateDownloading = false;
        return OnInstallReady();
    }
    if (Time::SinceStart() < etat.NextCheckUpdate) return;
    Dire("It's time to recheck for update...");
    CheckForUpdate();
}

Task<> AutoUpdater::CheckForUpdate() {
    constexpr double CINQ_HEURES = 18'000, UNE_DEMI_HEURE = 1'800;
    if (etat.ChekingUpdate) co_return;
    // Set before the first wait, or FrameStep would call again in the next frame. A check at
    // second 100 puts the next at 18,100; if the store's answer is empty at second 102, that
    // becomes 1,902.
    etat.NextCheckUpdate = Time::SinceStart() + CINQ_HEURES;
    // Asking again is pointless during a download: the flag makes FrameStep wait for its end.
    if (AppStore::Device->Present() == Update::Downloading) {
        etat.UpdateDownloading = true;
        co_return;
    }
    Dire("CheckForUpdate");
    etat.ChekingUpdate = true;
    // Runs on every way out, also when the task is dropped during the wait; a flag left true would
    // block all later checks.
    AtExit fin([] { etat.ChekingUpdate = false; });
    InstallAvailable = UpdateAvailable = etat.UpdateDownloading = false;
    etat.appUpdateInfoResult = co_await Answer<std::optional<AppStore::News>>(*this, [](auto done) { AppStore::Device->Ask(done); });
    // Read after the answer, as the state may have changed during the wait. A download running or
    // done goes before the news that a version is available.
    Update status = AppStore::Device->Present();
    if (!etat.appUpdateInfoResult) etat.NextCheckUpdate = Time::SinceStart() + UNE_DEMI_HEURE;
    else if (status == Update::Downloading) etat.UpdateDownloading = true;
    else if (status == Update::Downloaded) OnInstallReady();
    else if (etat.appUpdateInfoResult->available) OnUpdateStatus(etat.appUpdateInfoResult->version);
    Dire("CheckForUpdate COMPLETE --> AppUpdateStatus:" + Nom(status));
}

// Fetched while the player plays

void AutoUpdater::ProposeUpdateFlexible() {
    if (UpdateAvailable && etat.appUpdateInfoResult) Instance()->StartFlexibleUpdate();
}

Task<> AutoUpdater::StartFlexibleUpdate() {
    Dire("StartFlexibleUpdate START");
    UpdateAvailable = InstallAvailable = false;
    // A copy, because a check during the wait may replace the shared answer.
    const AppStore::News news = *etat.appUpdateInfoResult;
    // Stays Failed when the store allows neither way to fetch, which leads to a new check below.
    Update status = Update::Failed;
    if (news.mayFetch || news.mayFetchWithPacks) {
        etat.FlexibleUpdateDownloading = true;
        AtExit fin([] { etat.FlexibleUpdateDownloading = false; });
        status = co_await Answer<Update>(*this, [&](auto done) { AppStore::Device->Fetch(news.mayFetchWithPacks, done); });
    }
    Dire("StartFlexibleUpdate COMPLETE with status:" + Nom(status));
    if (status == Update::Downloaded) OnInstallReady();
    else if (status == Update::Failed || status == Update::Canceled) co_await CheckForUpdate();
}

// Installed at once

Task<bool> AutoUpdater::StartUpdateImmediate() {
    if (UpdateAvailable && etat.appUpdateInfoResult) return Instance()->StartImmediateUpdate();
    return Rien(*Instance());
}

Task<bool> AutoUpdater::StartImmediateUpdate() {
    Dire("StartImmediateUpdate START");
    UpdateAvailable = InstallAvailable = false;
    const AppStore::News news = *etat.appUpdateInfoResult;
    Update status = Update::Failed;
    if (news.mayInstall || news.mayInstallWithPacks)
        status = co_await Answer<Update>(*this, [&](auto done) { AppStore::Device->InstallNow(news.mayInstallWithPacks, done); });
    Dire("StartImmediateUpdate COMPLETE with status:" + Nom(status));
    if (status == Update::Failed || status == Update::Canceled) co_await CheckForUpdate();
    // True for Downloaded alone. After a failure the caller gets false only once the new check has
    // ended.
    co_return status == Update::Downloaded;
}

Task<bool> AutoUpdater::CompleteUpdate() {
    if (InstallAvailable && etat.appUpdateInfoResult) return Instance()->CompleteFlexibleUpdate();
    return Rien(*Instance());
}

Task<bool> AutoUpdater::CompleteFlexibleUpdate() {
    // Lowered before the store is asked, so that a second CompleteUpdate in the meantime gets Rien
    // and does not start another install.
    UpdateAvailable = InstallAvailable = false;
    bool fait = co_await Answer<bool>(*this, [](auto done) { AppStore::Device->InstallFetched(done); });
    co_return fait;
}
