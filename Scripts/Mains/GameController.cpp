/*
 * Brings the program up and runs its cycle of login, logout and new login. Created prepares the
 * services, then Demarrer waits for the atlases and calls StartLogin, which sets a clock, the
 * login and the splash going side by side. The login ends in OnLoginComplete, or in AutoReset when
 * the clock runs out first. ResetGame closes the circle: DoDeco clears the session and StartLogin
 * begins another. The rest is shared by the screens: volumes, pauses, cache cleaning and saving of
 * preferences.
 */
#include "Scripts/Mains/GameController.h"

#include <fmt/format.h>

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Boutique/AppStore_IAPv5.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Chargement/TchouTchou.h"
#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/ServerDatas/RedisSubscriber.h"
#include "Scripts/ServerDatas/TavrinWebSocket.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/FPSCount.h"
#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/LocalizableTextUtils.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Program.h"
#include "engine/core/Log.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/device/Dialogs.h"
#include "engine/device/Hardware.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/files/Store.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GameController, Component) {
    FIELD(TrucsAPrewarm);
    REQUIRED(_ImgUGCEmpty);
}

Ref<GameController> GameController::Instance = AtLoad(Instance);
// True from the beginning: the player counts as logged out until OnLoginComplete clears it.
bool GameController::IsDeco = AtLoad(IsDeco, true);
bool GameController::IsLoginOK = AtLoad(IsLoginOK);
bool GameController::IsPaused = AtLoad(IsPaused);
bool GameController::SurveilleLogin = AtLoad(SurveilleLogin);
int GameController::LoginsSansReponse = AtLoad(LoginsSansReponse);
bool GameController::HasOverlay = AtLoad(HasOverlay);
Shared<Sprite> GameController::ImgUGCEmpty = AtLoad(ImgUGCEmpty);
Shared<Texture> GameController::TexEmpty = AtLoad(TexEmpty);
float GameController::VOLUME_MUSIC = AtLoad(VOLUME_MUSIC, 0.18f);
float GameController::VOLUME_SFX = AtLoad(VOLUME_SFX, 0.25f);

// The start of the program

void GameController::Created() {
    // Only the first controller prepares the program; a later copy removes itself before it
    // touches the shared state.
    if (Instance) return Scene::Destroy(Ref<SceneObject>(Object()));
    Instance = this;
    TexEmpty = Texture::Of(Picture(2, 2));
    ImgUGCEmpty = _ImgUGCEmpty;
    Preparer();
}

// Connects consent and callbacks only. The adverts themselves start in InitAds, which needs the
// player's id and VIP state and so runs after the login.
static void PreparerPubs() {
    using Ads = AdImplementation;
    GoogleUserMessagingPlatform::Initialize([](ConsentStatus status) { Ads::SetCanRequestAds(status != ConsentStatus::REQUIRED); });
    Ads::UserConsentManagedExternaly = true;
    Ads::SetMustShowGDPRFormFunction(&ModelVideoAds::MustForceShowGDPR);
    Ads::SetGDPRFormFunction(&ModelVideoAds::ShowGDPRConsentForm);
    Ads::SetAutoLoadAds(false);
    Ads::SetMaxTimeLoadingBeforeShowAd(5);
    Ads::SetImpressionDataHandler(&AttributionProvider::OnAdImpressionData);
    Ads::SetOnAdClicked(&AttributionProvider::OnAdClicked);
    Ads::SetOnAdViewInfos(&AttributionProvider::OnAdViewInfo);
    Ads::SetOnAdOpen(&ModelVideoAds::OnAdStart);
    Ads::SetOnAdClose(&ModelVideoAds::OnAdStop);
    Ads::SetOnAdWaitToStart(&ModelVideoAds::OnAdPreStart);
}

void GameController::Preparer() {
    Time::SetScale(1);
    GameSettings::Init();
    AutoUpdater::Init();
    FPSCount::Init();
    Hey::Init();
    ParamServeur::Init();
    if (ModelJoueur::Langue() == "us") ModelJoueur::SetLangue("en");
    ParamClient::SetVersion(BuildSettings::Get().VERSION);
    // Preferences of another kind of build are of no use to this one.
    std::string build = PreferencesJoueur::IsProd;
    // An empty mark resets nothing. The check comes before Pref_Son is read below, so the volume
    // is taken from what remains after a reset.
    if (!build.empty() && build != "PROD") PreferencesJoueur::ResetAll();
    PreferencesJoueur::IsProd = std::string("PROD");
    Log::SetFact("IS_PROD", "PROD");
    Log::SetFact("VERSION", ParamClient::VERSION_CLIENT);
    Log::SetFact("GRAPHIC API", Hardware::Machine().graphics);
    PreferencesJoueur::NommerAuJournal();
    ParamsJeu::FromLocalFile();
    SFXManager::SetVolume(PreferencesJoueur::Pref_Son());
    PreparerPubs();
    StaticManager::AddOnOverlayShowHideAction(&GameController::OnOverlaysChange);
}

// Works through the start a piece per frame and reaches StartLogin only once the atlases are ready
// and no dialog is open.
Task<> GameController::Demarrer() {
    co_await NextFrame();
    // These objects have had the frame awaited above to be shown; destroying them earlier would
    // defeat their purpose.
    Scene::Destroy(TrucsAPrewarm);
    ResolutionUtils::OnResolutionChange.AddOnce(&GameController::OnResolutionChange);
    TchouTchou::Prepare();
    co_await NextFrame();
    ModelPersonalisationTextes::Init(ComportementLogin::GetDeviceLang());
    ScreenLoader::UpdateTextes();
    co_await NextFrame();
    AtlasLoader::Init();
    if (!AtlasLoader::IsReady) TchouTchou::ShowLoaderDelayed();
    while (!AtlasLoader::IsReady) {
        TchouTchou::SetProgress(AtlasLoader::LoadingProgress);
        co_await NextFrame();
    }
    CleanCacheFolder();
    while (Dialogs::Shown()) co_await NextFrame();  // why nothing can be saved: the login would close it
    StartLogin();
}

// Logging in

void GameController::StartLogin() {
    // OnBeforeLoadView and OnAfterLoadView steer by the two flags below: FirstSceneAfterLogin
    // marks the first view, and TchouTchouOK holds its start back until the splash reports.
    IsLoginOK = false;
    FirstSceneAfterLogin = true;
    TchouTchouOK = false;
    // Set before the login starts: if the reply came at once, OnLoginComplete would stop the clock
    // first and a clock started afterwards would run on.
    StartAutoReset();
    MusicManager::StopMusic();
    ScreenLoader::ShowLoadingMain(true);
    VueLogin::AfficheModeLoading();
    ComportementLogin::Start(&GameController::OnLoginComplete);
    // Splash and login may end in either order, since OnAfterLoadView waits for TchouTchouComplete
    // before it starts a view.
    TchouTchou::Play(&GameController::TchouTchouComplete);
}

void GameController::StartAutoReset() {
    Hey::LOGSTD("[GameController] StartAutoReset");
    // Counts unscaled time, so the changes of Time::SetScale elsewhere do not stretch these 25
    // seconds.
    SetTimeout::AddUnscaled(&GameController::AutoReset, 25);
    SurveilleLogin = true;
}
void GameController::ProlongerAutoReset() {
    if (SurveilleLogin) StartAutoReset();
}
void GameController::StopAutoReset() {
    Hey::LOGSTD("[GameController] StopAutoReset");
    SetTimeout::Remove(&GameController::AutoReset);
    // With the flag down, a reply that arrives late cannot start the clock again through
    // ProlongerAutoReset.
    SurveilleLogin = false;
}
void GameController::AutoReset() {
    Hey::LOGSTD("[GameController] AutoReset");
    ParamsJeu::ResetVersion();
    // The first silent login brings the count to 1 and tries again; the second in a row brings it
    // to 2, which clears the count and reports the error instead. OnLoginComplete also clears it,
    // so only consecutive timeouts add up.
    if (++LoginsSansReponse < 2) return ResetGame();
    LoginsSansReponse = 0;
    ComportementErreurs::ResetGameFromError(RetourServeur::NO_INTERNET, "two logins ran out of time");
}

void GameController::InitAds() {
    using Consentement = GoogleUserMessagingPlatform;
    // Runs for VIP players too; only the advert setup below is spared them.
    AttributionProvider::Init();
    if (ModelVideoAds::IsVIP) return;
    AdImplementation::SetUserID(ModelJoueur::IDJPublic);
    AdImplementation::SetPrivacyConsentType(Consentement::IsGDPRRequired() ? "GDPR" : "None");
    AdImplementation::SetPrivacyConsentResponse(Consentement::CanShowAds() ? "OK" : "NON");
    AdImplementation::Initialize();
}

void GameController::OnLoginComplete(bool success) {
    Hey::LOGSTD(fmt::format("[GameController] LoginComplete: sucess: {}", success));
    // Stops the clock before the slower work below, so that AutoReset cannot log out a session
    // that has just been answered.
    StopAutoReset();
    LoginsSansReponse = 0;
    InitAds();
    IsDeco = false;
    MusicManager::Init();
    MusicManager::SetVolume(PreferencesJoueur::Pref_Music());
    SFXManager::SetVolume(PreferencesJoueur::Pref_Son());
    BoutonSprite::ClearAutoriseClic();
    Navigation::ChangeToLogin();
}

void GameController::AfficheVueStart() {
    Navigation::AfficheVue(TypeVue::CoinPusher);
    // The shop starts with the home view, after the login; its result is only logged and holds
    // nothing up.
    AppStore_IAPv5::Initialize([](bool success) { Hey::LOGSTD(fmt::format("Init Boutique Complete - status:{}", success)); });
}

// Logging out, and starting again

void GameController::ResetGame() {
    Hey::LOGSTD("[GameController] ResetGame");
    CleanCacheFolder();
    // DoDeco has to come first: it stops the login clock and clears the session flags, which
    // StartLogin then sets up afresh.
    DoDeco(true);
    StartLogin();
}

void GameController::ResetSansJoueur() {
    // Emptied before the logout, so that the save inside DoDeco writes the emptied preferences and
    // the next login finds no earlier player.
    PreferencesJoueur::ResetAll();
    ResetGame();
}

// Ends a session. The clock, the push channels and the overlay timer stop first, so that none of
// them acts on state while it is being cleared. With unloadScene false it returns before the
// current view is let go and memory is given back.
void GameController::DoDeco(bool unloadScene) {
    StopAutoReset();
    RedisSubscriber::StopServer();
    TavrinWebSocket::Disconnect();
    SetTimeout::Remove(&GameController::AfficheOverlayTimeout);
    Navigation::DoDeco();
    Time::SetFixedStep(0.02f);
    Time::SetScale(1);
    ControllerExternalData::Clear();
    InactivityChecker::ResetPreventResetAfterFocusIn();
    StaticManager::ResetStatics();
    PopupManager::DestroyAllPopups(true);
    BoutonSprite::ClearAutoriseClic();
    AutoUpdater::Init();
    MusicManager::StopMusic();
    DeepLinking::StopListening();
    Navigation::DisplayBtnFleche(false);
    LocalizableTextUtils::ClearDynamicFontAssets();
    ScreenLoader::UpdateTextes();

    // Makes waiting view changes give up: one that noted 4 finds 5 when it wakes and returns.
    ++changements;
    // No real ratio equals 0, so the next OnResolutionChange is sure to reach the view.
    previousRatio = 0;
    IsDeco = true;
    IsLoginOK = FirstViewReady = false;
    OublierCaches();

    InactivityChecker::ResetInactiveTime();
    ScreenLoader::ShowLoadingMain(false);
    VueLogin::AfficheModeLoading();
    TchouTchou::Prepare();
    if (!unloadScene) return;
    // The login view is left standing, as the next login needs it; any other view goes with its
    // session.
    if (curVue && !curVue.As<VueLogin>()) Scene::Destroy(Ref<SceneObject>(curVue->Object()));
    curVue = {};
    PreferencesJoueur::Save();
    MusicManager::Init();
    // Unforced, so it does nothing when the last release is under 90 seconds old. LibererMemoire
    // on the next line runs in either case.
    UnloadUnusedAssets(false, 0);
    LibererMemoire();
}

void GameController::QuitApp() { Program::Quit(); }

void GameController::CleanCacheFolder() {
    constexpr char CLE[] = "LastCleanCache";
    constexpr int UN_JOUR = 86'400;
    int now = int(Time::DeviceUtc());
    // A difference of exactly 86,400 seconds still skips the cleaning; one second more lets it
    // run.
    if (now - Store::GetInt(CLE) <= UN_JOUR) return;
    // Noted before the attempt, so a failure is not repeated at every reset but waits for the next
    // day.
    Store::SetInt(CLE, now);
    try {
        Files::Empty(ParamServeur::CachePathFMR());
    } catch (const std::exception& e) {
        Hey::LOGError(std::string("Error while cleaning cache directory ") + e.what());
    }
}

// Pauses and the end of the program

void GameController::FocusChanged(bool) { PreferencesJoueur::Save(); }
void GameController::PauseChanged(bool) { PreferencesJoueur::Save(); }

void GameController::Quitting() {
    ControllerExternalData::EnvoyerAvantArret();
    PreferencesJoueur::Save();
}

void GameController::SetAppPaused(bool paused) {
    IsPaused = paused;
    // The mini-game rests while either reason holds. Closing an overlay while the application is
    // paused therefore does not set it going again.
    MiniJeux::PauseMiniJeu(HasOverlay || IsPaused);
}
void GameController::OnOverlaysChange(bool overlay) {
    HasOverlay = overlay;
    MiniJeux::PauseMiniJeu(HasOverlay || IsPaused);
}

Task<> GameController::SendSauveWaitingAsync(float) { co_return; }

// What all screens share

float GameController::VOLUME_MULTIPLICATOR_MUSIC() { return Instance ? VOLUME_MUSIC : 0.1f; }
// Without a controller both multipliers are fixed: 0.5 here, 0.1 for the music.
float GameController::VOLUME_MULTIPLICATOR_SFX() { return Instance ? VOLUME_SFX : 0.5f; }

void GameController::SeVolumeMusique(int percent) {
    if (!Instance) return;
    // A percent of 18 gives 0.18, the starting value. The player's own preference is separate and
    // is set again on the next line.
    VOLUME_MUSIC = float(percent) / 100;
    MajMusicVolume();
}
void GameController::SeVolumeSFX(int percent) {
    if (!Instance) return;
    VOLUME_SFX = float(percent) / 100;
    SFXManager::SetVolume(PreferencesJoueur::Pref_Son());
}
void GameController::MajMusicVolume() { MusicManager::SetVolume(PreferencesJoueur::Pref_Music()); }

std::string GameController::GetOfflineTextLang(const std::string& lang) {
    // Any language other than "fr" and "es" gets the English table, and a table that cannot be
    // found gives an empty string.
    return Resources::Text(lang == "fr" ? "texte_fr" : lang == "es" ? "texte_es" : "texte_en").value_or("");
}

void GameController::ShakeCamera(float p, float t, float delay) {
    if (!Instance) return;
    SceneObject& camera = Camera::Main().Object();
    // Half as strong upwards as sideways, and nothing in depth: a p of 0.4 gives 0.4, 0.2 and 0.
    Tweens::Shake shake{{p, p / 2, 0}, 25, 90, false};
    // The end puts the camera at a fixed place, not where the shake found it. Whoever moves the
    // camera's resting place must change these numbers too.
    Tweens::ShakePlace(camera, t, shake).Delay(delay).OnEnd({&camera, [&camera] { camera.SetLocalPosition({0, 1, -10}); }});
}
