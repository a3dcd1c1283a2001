/*
 * Adds up the seconds without input and acts when they pass a limit: fewer frames first, then a
 * logout. FixedStep drives the count through Compter and SetInactiveTime, and all of it works on
 * the one static etat. When the game is left, the time is noted; on the return, Retour adds the
 * absence to the idle time and chooses between a restart, going on at once and asking the server
 * first. Guards, which are names held in etat.gardes, put the limits off while something else has
 * the player's attention.
 */
#include "Scripts/Comportements/InactivityChecker.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "Scripts/Boutique/AppStore_IAPv5.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

DESCRIBE(InactivityChecker, Component) {}

namespace {

// Seconds
constexpr float AVANT_RALENTI = 60, AVANT_DECO = 240, AVANT_DECO_FORCEE = 480, CREDIT = 600;
// Up to this many seconds away the session is taken to be alive without asking the server; the
// longer time holds while there is a guard.
constexpr int ABSENCE_SANS_PING = 30, ABSENCE_SANS_PING_AVEC_GARDE = 60;
constexpr int IMAGES_AU_RALENTI = 30;  // a second

struct Etat {
    bool compte = false;      // from the first view on
    bool suspendu = false;    // an advert or a page covers the game
    bool testRetour = false;  // whether the session goes on is being found out
    float inactif = 0;        // negative: credit
    // Inputs made during a credit, and how many it bears; a maximum of 0 means that inputs do not
    // end it.
    int clics = 0, clicsMax = 0;
    Vec2 souris;
    bool ralenti = false;
    int cadence = 0;  // before it was slowed down
    // The last state reported, by which a repeated report is recognised.
    bool wasPaused = false;
    int timeFocusOut = 0;
    // Each name is held once, however often it was given.
    std::vector<std::string> gardes;
} etat = AtLoad(etat);

bool EnJeu() { return VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours; }

void Ralentir(bool ralenti) {
    // Only a change goes further. Without this a second call to slow down would save 30 as the
    // rate to return to.
    if (std::exchange(etat.ralenti, ralenti) == ralenti) return;
    if (ralenti) etat.cadence = Time::FrameCap();
    Time::SetFrameCap(ralenti ? IMAGES_AU_RALENTI : etat.cadence);
}

}  // namespace

// Idle time

void InactivityChecker::StartInactivityCheck() {
    SingleInstance::Get<InactivityChecker>("InactivityChecker");
    etat.compte = true;
    etat.suspendu = false;
    ResetInactiveTime();
    Screen::KeepAwake(false);
}

void InactivityChecker::StopInactivityCheck() {
    etat.compte = false;
    Ralentir(false);
    Screen::KeepAwake(true);
}

void InactivityChecker::PauseInactivityCheck() { etat.suspendu = true; }
void InactivityChecker::ResumeInactivityCheck() { etat.suspendu = false; }

void InactivityChecker::ResetInactiveTime() {
    etat.clics = 0;
    etat.inactif = 0;
    Ralentir(false);
}

// Idle time starts at -600, so without inputs or guards the logout comes after 840 seconds instead
// of 240. With a maximum of 3, four steps with input are counted and the fifth ends the credit,
// because the count has to be above the maximum.
void InactivityChecker::ExtendInactivityCheck(int orNbClicks) {
    etat.clics = 0;
    etat.clicsMax = orNbClicks;
    etat.inactif = -CREDIT;
    Ralentir(false);
}

float InactivityChecker::GetInactiveTime() { return etat.inactif; }

void InactivityChecker::SetInactiveTime(float secondes) {
    etat.inactif = secondes;
    // While the player is logged out or a return is being decided, the time is stored but has no
    // effect.
    if (GameController::IsDeco || etat.testRetour) return;
    if (secondes > AVANT_RALENTI) Ralentir(true);
    // At 300 seconds a player without a guard is logged out and one with a guard stays; above 480
    // the guard no longer helps. During a mini-game or an attack nobody is logged out.
    if (EnJeu() || secondes < AVANT_DECO || (secondes <= AVANT_DECO_FORCEE && !etat.gardes.empty())) return;
    Hey::LOGSTD(fmt::format("[InactivityChecker] InactiveTime -> DECO {}", secondes));
    NativeDialogs::AfficheDialog(ModelTexte::GetTexte(26), ModelTexte::GetTexte(27), ModelTexte::GetTexte(31), &GameController::ResetGame,
                                 true, false);
    GameController::DoDeco(true);
    // Below zero, Compter does not reset the time, which would bring the full frame rate back
    // behind the dialog.
    etat.inactif = -1;
    Ralentir(true);
}

void InactivityChecker::FixedStep() {
    float delta = Time::Delta();
    Compter(delta);
    Screen::KeepAwake(ParamsMiniJeux::MinijeuEnCours() || !etat.compte || Vue_CoinPusher::BilleEnCours);
    // Idle seconds count as play time too, until the logout.
    if (!GameController::IsDeco) PreferencesJoueur::SetTempsPasseInApp(TempsPasse() + delta);
}

void InactivityChecker::Compter(float delta) {
    if (!etat.compte || GameController::IsDeco || etat.suspendu || EnJeu()) {
        // Idle time gathered so far is dropped, but a credit, being negative, is kept for later.
        if (etat.inactif > 0) ResetInactiveTime();
        return;
    }
    Vec2 souris = Input::Pointer();
    // A pointer that moved by more than 0.1 since the last step is an input as well; slower
    // drifting is not.
    if (Input::AnythingWentDown() || (souris - etat.souris).Length() > 0.1f) {
        // Past zero any input starts the count again. During a credit it is only counted, and not
        // even that while there is a guard.
        if (etat.inactif > 0 || (etat.clicsMax > 0 && etat.clics > etat.clicsMax)) ResetInactiveTime();
        else if (etat.gardes.empty()) ++etat.clics;
    }
    etat.souris = souris;
    SetInactiveTime(etat.inactif + delta);
}

// What took the player out of the game

void InactivityChecker::PreventResetAfterFocusIn(const std::string& name) {
    // With 0 the inputs do not use the credit up.
    ExtendInactivityCheck(0);
    if (std::find(etat.gardes.begin(), etat.gardes.end(), name) == etat.gardes.end()) etat.gardes.push_back(name);
}

void InactivityChecker::StopPreventResetAfterFocusIn(const std::string& name) {
    ResetInactiveTime();
    // A return that comes right behind it still sees the guard.
    SetTimeout::AddUnscaled(Unowned{[name] { std::erase(etat.gardes, name); }}, 0.1f);
}

// Unlike the release of a single name, this one takes effect at once.
void InactivityChecker::StopPreventResetAfterFocusInPrefix(const std::string& prefix) {
    ResetInactiveTime();
    std::erase_if(etat.gardes, [&](const std::string& name) { return name.starts_with(prefix); });
}

void InactivityChecker::ResetPreventResetAfterFocusIn() {
    ResetInactiveTime();
    etat.gardes.clear();
}

// Play time

float InactivityChecker::TempsPasse() { return PreferencesJoueur::TempsPasseInApp(); }
void InactivityChecker::ResetTempsPasse() { PreferencesJoueur::SetTempsPasseInApp(0); }

// Leaving the game and coming back

void InactivityChecker::PauseChanged(bool paused) {
    Hey::LOGSTD(fmt::format("[InactivityChecker] OnAppPause {}", paused));
    OnPauseStatusChanged(paused);
}

Task<> InactivityChecker::OnPauseStatusChanged(bool paused) {
    // The same state reported twice is handled once; a second report of leaving would otherwise
    // move the time of departure.
    if (std::exchange(etat.wasPaused, paused) == paused) co_return;
    if (paused) ControllerExternalData::EnvoyerAvantArret();
    int now = ModelPrincipal::GetTimeStampDevice();
    Hey::LOGSTD(fmt::format("[InactivityChecker] OnPauseStatusChanged {} {} {}", paused, now, etat.timeFocusOut));
    GameController::SetAppPaused(paused);
    SetTimeout::ResetStatic();
    if (paused) {
        DeepLinking::Pause();
        NativeDialogs::CloseDialogs();
        etat.timeFocusOut = now;
        co_await GameController::SendSauveWaitingAsync(0);
    } else {
        ScreenLoader::HideOverlayReseau();
        // Keeps SetInactiveTime from logging the player out while Retour decides.
        etat.testRetour = true;
        AtExit fini([] { etat.testRetour = false; });
        Retour(now);
        // Comes after Retour, which needs the idle time from before the absence. A credit stays as
        // it is.
        if (etat.inactif > 0) ResetInactiveTime();
    }
}

// What waited for the player's return.
static void Reprendre() {
    DeepLinking::Resume();
    AppStore_IAPv5::ValidPendingPayments();
}

void InactivityChecker::Retour(int now) {
    int absence = now - etat.timeFocusOut, action = ControllerExternalData::LastActionTime(), depuisAction = now - action;
    // The longer of the two counts, so that a credit does not hide an absence: with -600 and 100
    // seconds away, inactif is -500 but duree is 100, and the server is asked.
    float inactif = etat.inactif + float(absence), duree = std::max(float(absence), inactif);
    bool garde = !etat.gardes.empty();

    // Restarts after a logout, after more than 480 seconds idle or since the last action, or after
    // more than 240 idle without a guard. 50 seconds idle and 100 away make 150: no restart, but a
    // ping.
    if (!EnJeu() && (inactif > AVANT_DECO_FORCEE || GameController::IsDeco || depuisAction > int(AVANT_DECO_FORCEE) ||
                     (inactif > AVANT_DECO && !garde))) {
        Hey::LOGSTD(fmt::format("[InactivityChecker] OnPauseStatusChanged FORCE DECO {} {} {} (LastActionTime:{} Actu:{})",
                                GameController::IsDeco, inactif, depuisAction, action, now));
        NativeDialogs::CloseDialogs();
        return GameController::ResetGame();
    }
    if (duree <= ABSENCE_SANS_PING || (garde && duree <= ABSENCE_SANS_PING_AVEC_GARDE)) {
        Hey::LOGSTD(fmt::format("[InactivityChecker] FOCUS IN OK {}", inactif));
        return Reprendre();
    }
    Hey::LOGSTD(fmt::format("[InactivityChecker] FOCUS IN CHECK PING {}", inactif));
    ScreenLoader::ShowOverlay("pinginactivity", 0.3f);
    // Links and payments that wait are resumed only once the server has confirmed the session; if
    // it does not, the game restarts.
    ControllerExternalData::SendRefreshSessionWithCallback(
        [] {
            Hey::LOGSTD("[InactivityChecker] FOCUS IN CHECK PING -> OK");
            ScreenLoader::HideOverlay("pinginactivity");
            if (!EnJeu()) {
                if (AutoUpdater::UpdateAvailable) ComportementLogin::AndroidUpdateReadyToDownload(120);
                else if (AutoUpdater::InstallAvailable) ComportementLogin::AndroidUpdateReadyToInstall(60);
            }
            Reprendre();
        },
        &GameController::ResetGame);
}
