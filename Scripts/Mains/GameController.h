#pragma once
#include <string>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class Abs_vue;
class Sprite;
class Texture;

/// The application controller, one for the whole run: starts the game, logs in, out and in again, and hosts the current
/// view. What every feature needs of it is static, and harmless while it does not exist.
class GameController : public Component {
    COMPONENT(GameController)
public:
    static Ref<GameController> Instance;

    // The session

    static bool IsDeco;     ///< logged out
    static bool IsLoginOK;  ///< the first view after the login has started
    static void StartLogin();
    static void OnLoginComplete(bool success);
    static void InitAds();                         ///< adverts, unless the player is spared them, and who brought him here
    static void AfficheVueStart();                 ///< leaves the login view for the home view
    static void DoDeco(bool unloadScene);          ///< disconnects and brings all session state back
    static void ResetGame();                       ///< disconnects and starts again from login
    static void ResetSansJoueur();                 ///< the same, and the device forgets who played
    static void RechargerLaVue() { ResetGame(); }  ///< not used yet
    static void QuitApp();
    static void OnSocketMessage(const std::string& text);  ///< what the server pushes, over any channel

    // A login that gets no reply for as long as this clock runs restarts the game, and asks for all parameters again. When
    // the next one gets none either, the player is told

    static void StartAutoReset();
    static void ProlongerAutoReset();  ///< a reply has come: the clock begins anew, if it runs
    static void StopAutoReset();
    static void ForceStopAutoReset() { StopAutoReset(); }  ///< not used yet
    static void AutoReset();

    // Around a change of view, for Navigation

    static bool FirstSceneAfterLogin;  ///< no view but the login view has started since the login began
    static bool FirstViewReady;
    static bool TchouTchouOK;          ///< the splash has shown its logo: views may start
    static void TchouTchouComplete() { TchouTchouOK = true; }
    static int LastWarnPlayStore;      ///< server time of the last warning that the game works with limits
    static Task<> OnBeforeLoadView();
    static Task<> OnAfterLoadView(Ref<Abs_vue> vueLoaded);

    // The current view

    static Ref<Abs_vue> CurVue() { return curVue; }
    static void UpdateView();  ///< the current view and pop-up read the models again
    static void UpdateViewApresAchat(bool majCompteurs);
    static void BoutiqueMaj();       ///< not used yet
    static void OnBeforeExitView();  ///< not used yet
    static void OnPopupShow();
    static void OnPopupHide();
    static void OnChangeLangue();
    static void HideVue();
    static void ShowVue();  ///< unless a name below hides it
    /// Hides the view, and the frame around it, until no name holds it hidden any more.
    static void HideCurrentView(const std::string& name, bool hideNavigation);
    static void ShowCurrentView(const std::string& name);

    // The application

    static bool IsPaused;
    static void SetAppPaused(bool paused);
    static Task<> SendSauveWaitingAsync(float delaiAfter);  ///< awaited before a view is left; nothing waits to be saved
    static void CleanCacheFolder();                         ///< once a day
    /// Gives back what nothing uses any more; unless forced, at most every 90 seconds.
    static void UnloadUnusedAssets(bool force, float delai);
    static Task<> UnloadUnusedAssetsAsync(bool force, float delai);

    // What all screens share

    static Shared<Sprite> ImgUGCEmpty;  ///< for a player without a photo
    static Shared<Texture> TexEmpty;
    static float VOLUME_MULTIPLICATOR_MUSIC();
    static float VOLUME_MULTIPLICATOR_SFX();
    static void SeVolumeMusique(int percent);
    static void SeVolumeSFX(int percent);
    static void MajMusicVolume();
    static std::string GetOfflineTextLang(const std::string& lang);  ///< the built-in text table, as JSON text
    static void ShakeCamera(float p, float t, float delay);          ///< not used yet

    void Created() override;
    void Started() override { Demarrer(); }
    void FocusChanged(bool focused) override;
    void PauseChanged(bool paused) override;
    void Quitting() override;

private:
    Task<> Demarrer();
    static void Preparer();

    static void OnOverlaysChange(bool overlay);
    static void OnResolutionChange(Vec2 taille);
    static void OublierCaches();
    static void AfficheOverlayTimeout();
    static Task<> MasqueOverlayTimeout();
    static Task<> LibererMemoire();

    static bool SurveilleLogin;  ///< its clock runs
    static int LoginsSansReponse;  ///< in a row
    static Ref<Abs_vue> curVue;
    static int changements;  ///< changes of view begun, and logouts: what waits in an older one gives up
    static bool HasOverlay;
    static std::vector<std::string> CurrentViewHiddenBy;
    static float previousRatio;
    static float VOLUME_MUSIC, VOLUME_SFX;

    Ref<SceneObject> TrucsAPrewarm;  ///< shown behind the splash, so that its pictures are there when they are needed
    Shared<Sprite> _ImgUGCEmpty;
};
