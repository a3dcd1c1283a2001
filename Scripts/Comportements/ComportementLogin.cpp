/*
 * Takes the player from a cold start to a running game, as a chain of steps in which each hands
 * the next one on as a callback. Init clears what the last session left and greets the server,
 * Login sends who is there, and TextesReadyAfterLogin reports success and opens the live
 * connections. Without accepted terms Login turns off through ShowCGU, CGU_OK and GDPR_OK and is
 * then run a second time. The rest offers application updates, with a minimum time between two
 * offers.
 */
#include "Scripts/Comportements/ComportementLogin.h"

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Comportements/Notifs/ComportementNotifsMobile.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/RedisSubscriber.h"
#include "Scripts/ServerDatas/TavrinWebSocket.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/LanguageHelper.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/device/Device.h"

namespace {

Action<bool> OnLoginCompleteAction = AtLoad(OnLoginCompleteAction);
bool HasPopupCGU = AtLoad(HasPopupCGU);  // the terms were shown during this login
int LastPopupDownloadAndroid = AtLoad(LastPopupDownloadAndroid), LastPopupInstallAndroid = AtLoad(LastPopupInstallAndroid);

// Moves the loading bar on and puts off the automatic restart, so a login that is slow but still
// advancing is not cut short.
void NextStep() {
    ScreenLoader::SetStepActuLoading(ScreenLoader::StepActuLoading() + 1);
    GameController::ProlongerAutoReset();
}

// The steps of a login, in their order

void Init();
void InitComplete();
void Login();
void ShowCGU();
void CGU_OK();
void GDPR_OK();
void LoginComplete();
void TextesReadyAfterLogin();

// An identity that stays the same as long as its preference does.
void IdentifierAppareil() {
    if (!ModelJoueur::DEVICE_UID.empty()) return;
    std::string connu = PreferencesJoueur::PLAYER_UID;
    // The device is asked only when no preference is stored; its answer is stored at once and used
    // from then on.
    if (connu.empty()) PreferencesJoueur::PLAYER_UID = connu = Device::Identifier();
    ModelJoueur::DEVICE_UID = connu;
}

// Also the way out of an error: it lets ResetGameFromError through again and closes dialogs left
// from before. All of this precedes the first request, whose answer leads on to InitComplete.
void Init() {
    HasPopupCGU = false;
    ControllerExternalData::Clear();
    ControllerExternalData::SetIsDeco(false);
    ModelPrincipal::Init();
    ComportementErreurs::PreventResetGame = false;
    NativeDialogs::CloseDialogs();
    ScreenLoader::PrepareInit();
    auto init = std::make_shared<PHP_Base>(ActionsServeur::INIT);
    init->callback_empty = &InitComplete;
    ControllerExternalData::SendAction(init);
}

void InitComplete() {
    NextStep();
    Login();
}

void Login() {
    // Needed before both ways on: the terms are shown in this language, and the login request
    // carries it.
    if (ModelJoueur::Langue().empty()) ModelJoueur::SetLangue(ComportementLogin::GetDeviceLang());
    if (!PreferencesJoueur::Accepted_CGU) {
        HasPopupCGU = true;
        return ControllerChargement::ChangeLangue(ModelJoueur::Langue(), false, false, &ShowCGU, true);
    }
    // Whoever has just seen the terms is asked about notifications in GDPR_OK instead.
    if (!HasPopupCGU) ComportementNotifsMobile::StartNotifs();
    auto login = std::make_shared<PHP_Login>();
    login->id_device = ModelJoueur::DEVICE_UID;
    login->langue = ModelJoueur::Langue();
    login->callback_empty = &LoginComplete;
    ControllerExternalData::SendAction(login);
}

// The player may take his time.
void ShowCGU() {
    // While he reads, no step moves on and the automatic restart would strike. GDPR_OK starts it
    // again and reactivates the raycaster.
    GameController::StopAutoReset();
    ScreenLoader::DesactiverRaycaster();
    VueLogin::AfficheModeCGU(&CGU_OK);
}

void CGU_OK() {
    // Stored before the consent form, because Login runs again after it and would otherwise lead
    // back to the terms.
    PreferencesJoueur::Accepted_CGU = 1;
    if (ModelVideoAds::CanShowGDPR()) ModelVideoAds::ShowGDPRConsentForm(&GDPR_OK);
    else GDPR_OK();
}

// Whatever adverts may know of him.
void GDPR_OK() {
    ScreenLoader::ActiverRaycaster();
    Login();
    GameController::StartAutoReset();
    ComportementNotifsMobile::AfficheDemandeNotif(true);
}

// The language may now be another one: the player's.
void LoginComplete() {
    NextStep();
    ControllerChargement::ChangeLangue(ModelJoueur::Langue(), true, false, &TextesReadyAfterLogin, true);
}

// Can run more than once: RedemanderLangue is given this same function to call back. What stands
// before that line must bear repeating, what follows is reached only when no language question is
// open.
void TextesReadyAfterLogin() {
    NextStep();
    ScreenLoader::FakeLoading = false;
    ControllerExternalData::LoginReady = true;
    // The account is refused though the login itself worked. OnLoginCompleteAction is not called,
    // and the automatic restart is stopped so that the dialog can wait for the player.
    if (!ModelJoueur::IsCompteActif()) {
        ComportementErreurs::ResetGameFromError(RetourServeur::JOUEUR_SUSPENDU, "");
        return GameController::StopAutoReset();
    }
    if (ControllerChargement::RedemanderLangue(&TextesReadyAfterLogin)) return;
    // Emptied before it is called, so one Start gets one report at most.
    std::exchange(OnLoginCompleteAction, {})(true);
    ComportementNotifsMobile::SendNotifIDToServer();
    AttributionProvider::SendLogin();
    // A download is offered again after 120 seconds at the earliest, while an update that only
    // needs installing is offered at each login.
    if (AutoUpdater::UpdateAvailable) ComportementLogin::AndroidUpdateReadyToDownload(120);
    else if (AutoUpdater::InstallAvailable) ComportementLogin::AndroidUpdateReadyToInstall(0);
    // Without a host this channel is left out. Player 42 listens on "joueur_gz_42"; both
    // connections deliver to the same OnSocketMessage.
    if (std::string host = ParamsGlobal::GetRedisHost(); !host.empty())
        RedisSubscriber::StartServer(host, "joueur_gz_" + std::to_string(ModelJoueur::IDJoueur), &GameController::OnSocketMessage);
    TavrinWebSocket::ConnectZM(&GameController::OnSocketMessage);
}

// Whether MINTIME seconds have passed since the last time; they then begin anew.
bool Laisser(int& dernier, float mintime) {
    // A refusal leaves the stamp alone. With 120 and a stamp of 1000, a call at 1100 is refused,
    // while one at 1130 passes and sets the stamp to 1130.
    if (float(ModelPrincipal::GetTempsPasseFrom(dernier)) < mintime) return false;
    dernier = ModelPrincipal::GetTimeStamp();
    return true;
}

}  // namespace

void ComportementLogin::Start(const Action<bool>& OnComplete) {
    // Old callbacks and guards go first, so that nothing from the session before reaches into this
    // one.
    StaticManager::ResetStatics();
    InactivityChecker::ResetPreventResetAfterFocusIn();
    OnLoginCompleteAction = OnComplete;
    // Must come before Init, as the login request sends DEVICE_UID.
    IdentifierAppareil();
    Init();
}

std::string ComportementLogin::GetDeviceLang() {
    std::string langue = PreferencesJoueur::TxtPerso_Langue;
    // The player's own choice goes before the system's: "fr-CA" gives "fr". A shorter preference
    // is ignored, and a language the game does not have ends as "en".
    langue = langue.size() >= 2 ? langue.substr(0, 2) : LanguageHelper::SystemLanguageISO2();
    return ModelLangue::IsLangueDispo(langue) ? langue : "en";
}

void ComportementLogin::AndroidUpdateReadyToDownload(float mintime) {
    if (Laisser(LastPopupDownloadAndroid, mintime)) AutoUpdater::ProposeUpdateFlexible();
}

void ComportementLogin::AndroidUpdateReadyToInstall(float mintime) {
    // Showing the question uses up the waiting time, whatever the player answers; no does nothing
    // further.
    if (!Laisser(LastPopupInstallAndroid, mintime)) return;
    NativeDialogs::AfficheDialogueOuiNon(ModelTexte::GetTexte(77), ModelTexte::GetTexte(78), ModelTexte::GetTexte(79),
                                         ModelTexte::GetTexte(80), [] { DoInstallUpdateWaiting(); }, {});
}

void ComportementLogin::TryUpdateFlex() { AutoUpdater::ProposeUpdateFlexible(); }

Task<> ComportementLogin::DoInstallUpdateWaiting() {
    // What is still unsaved goes out first, since installing may end the running application.
    co_await GameController::SendSauveWaitingAsync(0.5f);
    co_await AutoUpdater::CompleteUpdate();
}
