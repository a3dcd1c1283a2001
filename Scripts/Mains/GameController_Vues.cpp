/*
 * Carries a change of view through, passes events on to the current view, hides it by name and
 * gives memory back. OnBeforeLoadView lets the old view go and puts up the overlay; once the new
 * view is loaded, OnAfterLoadView starts it and takes the overlay away. Both keep their own copy
 * of changements and compare it after waiting, so that a newer change or a logout makes them stop.
 * Between the two curVue is empty, and no view is told anything.
 */
#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>

#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/app/Program.h"
#include "engine/core/Background.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Asset.h"
#include "engine/scene/Scene.h"

Ref<Abs_vue> GameController::curVue = AtLoad(curVue);
int GameController::changements = AtLoad(changements);
bool GameController::FirstSceneAfterLogin = AtLoad(FirstSceneAfterLogin);
bool GameController::FirstViewReady = AtLoad(FirstViewReady);
bool GameController::TchouTchouOK = AtLoad(TchouTchouOK);
std::vector<std::string> GameController::CurrentViewHiddenBy = AtLoad(CurrentViewHiddenBy);
float GameController::previousRatio = AtLoad(previousRatio);
int GameController::LastWarnPlayStore = AtLoad(LastWarnPlayStore);

static double lastUnloadAsset = AtLoad(lastUnloadAsset);  // since the start

// The name under which the overlay is shown and hidden; both calls must use the same one.
constexpr char CHARGEMENT[] = "loadingscene";

// Around a change of view

Task<> GameController::OnBeforeLoadView() {
    // Taking a new number makes an older change that still waits give up at its next comparison.
    const int changement = ++changements;
    while (!AtlasLoader::CanStartView) co_await NextFrame();
    if (changement != changements) co_return;
    // Has to be read before curVue is emptied on the next line.
    bool quitteLogin(curVue.As<VueLogin>());
    curVue = {};
    // Loading goes on while the program is in the background, until OnAfterLoadView switches this
    // off.
    Program::SetRunInBackground(true);
    Time::SetScale(1);
    co_await SendSauveWaitingAsync(0);
    PopupManager::PreventPopup();
    InactivityChecker::ResetInactiveTime();
    // Gives the loader's animation time to cover the old view. Leaving the login view waits as
    // well, although FirstSceneAfterLogin is still true then.
    if (!FirstSceneAfterLogin || quitteLogin) co_await Seconds(ScreenLoader::TempAnim());
    else co_await NextFrame();
    if (changement != changements) co_return;

    PreferencesJoueur::Save();
    BoutonSprite::ClearAutoriseClic();
    ControllerChargement::StopAllloading();
    PopupManager::DestroyAllPopups();
    OublierCaches();
    co_await UnloadUnusedAssetsAsync(true, 0);
    // Compared again after the release, so that an abandoned change leaves no timer and no overlay
    // behind.
    if (changement != changements) co_return;
    SetTimeout::AddUnscaled(&GameController::AfficheOverlayTimeout, FirstSceneAfterLogin ? 10 : 6);
    ScreenLoader::ShowOverlay(true, CHARGEMENT);
}

Task<> GameController::OnAfterLoadView(Ref<Abs_vue> vueLoaded) {
    // Copied without counting up: this is the second half of the change that OnBeforeLoadView
    // numbered.
    const int changement = changements;
    curVue = vueLoaded;
    co_await NextFrame();
    co_await UnloadUnusedAssetsAsync(true, 0);
    while (!TchouTchouOK && changement == changements) co_await NextFrame();
    // The loop above also ends when the change is out of date, so the reason must be checked
    // before the view is started.
    if (!curVue || changement != changements) co_return;

    Guarded("the start of a view", [] { curVue->StartVue(); });
    // Kept in a copy, because the flag is cleared below and the answer is needed again after the
    // overlay has gone.
    const bool wasFirstView = FirstSceneAfterLogin;
    if (wasFirstView) {
        IsLoginOK = true;
        ScreenLoader::HideLoadingMain();
        InactivityChecker::StartInactivityCheck();
        // When the first view is the login view, the flag stays up and the view after it is
        // treated as the first one too.
        if (!curVue.As<VueLogin>()) {
            FirstSceneAfterLogin = false;
            VueLogin::MasquerLoading();
        }
        curVue->HandleDeeplinkWhenReady();
    } else {
        InactivityChecker::ResetInactiveTime();
    }
    if (AutoUpdater::InstallAvailable) ComportementLogin::AndroidUpdateReadyToInstall(60);
    else if (AutoUpdater::UpdateAvailable) ComportementLogin::AndroidUpdateReadyToDownload(600);
    PopupManager::StopPreventPopup();
    Program::SetRunInBackground(false);
    co_await MasqueOverlayTimeout();
    // Half a second has passed inside MasqueOverlayTimeout, long enough for another change or a
    // logout.
    if (!wasFirstView || changement != changements) co_return;

    int depuis = ModelPrincipal::GetTempsPasseFrom(LastWarnPlayStore);
    // FirstViewReady is still false only for the first view of a session, since DoDeco alone
    // clears it here; later views skip the warning.
    if (!FirstViewReady && ModelJoueur::IsCompteActif() && ModelPrincipal::_LimitedFunctionnality && depuis >= 11) {
        int id = ModelPrincipal::_LimitedFunctionnalityTxt;
        // An id below 1 stands for text 246. An empty text shows no dialog and leaves
        // LastWarnPlayStore as it was.
        std::string texte = ModelTexte::GetTexte(id < 1 ? 246 : id);
        if (!texte.empty()) {
            LastWarnPlayStore = ModelPrincipal::GetTimeStamp();
            NativeDialogs::AfficheDialog("", texte, "OK", {});
        }
    }
    FirstViewReady = true;
    PopupsInterActions::AffichePopupsAuLogin();
}

void GameController::AfficheOverlayTimeout() { ScreenLoader::ShowOverlayReseau(); }

Task<> GameController::MasqueOverlayTimeout() {
    ScreenLoader::HideOverlay(CHARGEMENT);
    // Removed before the wait, or the timer could put the network overlay up during that half
    // second. One already up is hidden after it.
    SetTimeout::Remove(&GameController::AfficheOverlayTimeout);
    co_await Seconds(0.5);
    ScreenLoader::HideOverlayReseau();
}

// What the current view is told

static void Noter(const std::string& operation) {
    Ref<Abs_vue> vue = GameController::CurVue();
    Hey::LOGSTD(fmt::format("[GameController] {} {}", operation, vue ? vue->Object().name : ""));
}

// Logs the call and passes it on; without a view it is only logged.
#define TRANSMETTRE(operation, hook) \
    Noter(operation);                \
    if (curVue) curVue->hook()

void GameController::UpdateView() {
    TRANSMETTRE("UpdateView", UpdateVue);
    PopupManager::UpdateView();
}
void GameController::UpdateViewApresAchat(bool majCompteurs) {
    TRANSMETTRE("UpdateViewApresAchat", UpdateVueApresAchat);
    if (majCompteurs) ConsommableCommun::UpdateStaticJetonText(-1, true);
}
void GameController::BoutiqueMaj() {
    TRANSMETTRE("BoutiqueMaj", UpdateVue);
    if (curVue) curVue->BoutiqueMaj();
    PopupManager::UpdateView();
}
void GameController::OnBeforeExitView() { TRANSMETTRE("OnBeforeExitView", OnBeforeExit); }
void GameController::OnPopupShow() { TRANSMETTRE("OnPopupShow", OnPopupShow); }
void GameController::OnPopupHide() { TRANSMETTRE("OnPopupHide", OnPopupHide); }
void GameController::OnChangeLangue() { TRANSMETTRE("OnChangeLangue", OnChangeLangue); }
void GameController::HideVue() { TRANSMETTRE("HideVue", HideVue); }
void GameController::ShowVue() {
    // The braces are needed: the macro is two statements, and without them the view would be shown
    // even while a name hides it.
    if (CurrentViewHiddenBy.empty()) { TRANSMETTRE("ShowVue", ShowVue); }
}

// Hiding it by name

void GameController::HideCurrentView(const std::string& name, bool hideNavigation) {
    // A name is held once, so one ShowCurrentView undoes several hides under the same name.
    if (std::find(CurrentViewHiddenBy.begin(), CurrentViewHiddenBy.end(), name) == CurrentViewHiddenBy.end())
        CurrentViewHiddenBy.push_back(name);
    Noter(fmt::format("HideCurrentView {} {} {}", name, hideNavigation, fmt::join(CurrentViewHiddenBy, ",")));
    if (curVue) curVue->Object().SetActive(false);
    if (hideNavigation && Navigation::instance) Navigation::instance->Object().SetActive(false);
}

void GameController::ShowCurrentView(const std::string& name) {
    Noter("ShowCurrentView " + name);
    std::erase(CurrentViewHiddenBy, name);
    // Hidden by "a" and "b", the view stays hidden when "a" lets go and appears when "b" does.
    if (!CurrentViewHiddenBy.empty()) return;
    if (curVue) curVue->Object().SetActive(true);
    // Brings the navigation back as well, whichever of the names had hidden it.
    OublierCaches();
}

// A screen that goes with the view does not show again what it had hidden.
void GameController::OublierCaches() {
    CurrentViewHiddenBy.clear();
    if (Navigation::instance) Navigation::instance->Object().SetActive(true);
}

// The screen has another size

void GameController::OnResolutionChange(Vec2 taille) {
    Navigation::OnResize();
    PopupManager::OnResize();
    Vue_Collections::OnResize();
    BoutiquePermanente::GestionScale(false);
    float ratio = taille.x / taille.y;
    // Going from 1920 x 1080 to 1280 x 720 keeps the ratio, so the view is not told, while the
    // calls above have already run. The tolerance absorbs rounding.
    if (std::abs(ratio - previousRatio) < 1e-6f * std::max(ratio, previousRatio)) return;
    previousRatio = ratio;
    if (curVue) curVue->OnResize();
}

// Memory

void GameController::UnloadUnusedAssets(bool force, float delai) { UnloadUnusedAssetsAsync(force, delai); }

Task<> GameController::UnloadUnusedAssetsAsync(bool force, float delai) {
    double depuis = Time::SinceStart() - lastUnloadAsset;
    // The time counts from 0 at the start, so unforced calls also do nothing during the first 90
    // seconds of the run.
    if (!Instance || (!force && depuis < 90)) co_return;
    Hey::LOGSTD(fmt::format("DOUnloadUnusedAssets {} {}", force, depuis));
    // Noted before the waits below, so that an unforced call made meanwhile finds a fresh time and
    // gives up.
    lastUnloadAsset = Time::SinceStart();
    if (delai > 0) co_await Seconds(delai);
    // Must come before ReleaseUnused, which can only release what nobody holds any longer.
    ControllerChargement::ClearAllLoadedImages();
    co_await Assets::ReleaseUnused();
    co_await LibererMemoire();
}

// In a frame of its own: whoever asked may run inside a callback of something that is gone.
Task<> GameController::LibererMemoire() {
    co_await NextFrame();
    Limbo::Finalise();
    // What the screens before left free between what stays: the library would keep it.
    RunInBackground([] { malloc_trim(0); });
}
