/*
 * Passes the device's token for push messages on to the server, but only once the login is
 * complete. StartNotifs or AfficheDemandeNotif starts the implementation, whose answer brings the
 * token to DoSendNotifIDToServer. A token that comes too early waits in DeviceTokenWaiting until
 * SendNotifIDToServer opens the way.
 */
#include "Scripts/Comportements/Notifs/ComportementNotifsMobile.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Comportements/Notifs/NotifPushImpl.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"
#include "engine/device/Push.h"

using P = PreferencesJoueur;

std::shared_ptr<INotifImplementation> ComportementNotifsMobile::Implementation = AtLoad(Implementation);

static bool CanSendNotif = AtLoad(CanSendNotif);                     // the login is complete
static std::string DeviceTokenWaiting = AtLoad(DeviceTokenWaiting);  // came before that
static constexpr char GARDE[] = "demande_notifs";

static void DoSendNotifIDToServer(const std::string& deviceToken) {
    constexpr int QUINZE_JOURS = 1'296'000;
    if (!CanSendNotif || deviceToken.empty()) {
        DeviceTokenWaiting = deviceToken;
        return;
    }
    int now = ModelPrincipal::GetTimeStamp();
    // Nothing is sent if the token is the same, the next date is still ahead and the last sending
    // is at most 15 days old. Sent 10 days ago it can be skipped; after 16 days it goes out again.
    if (deviceToken == std::string(P::NotifRegID) && P::NextTimeNotifRegID - now >= 1 && now - P::LastTimeNotifRegID <= QUINZE_JOURS) return;
    AttributionProvider::MajPushID(deviceToken);
    auto maj = std::make_shared<PHP_NotifPush_Maj>();
    maj->notif_id = deviceToken;
    // The token and the time are noted in the callback, not before, so that a request without an
    // answer does not pass for a sent one.
    EnvoiServeur::Envoyer(maj, Unowned{[deviceToken, now] {
        P::NotifRegID = deviceToken;
        P::LastTimeNotifRegID = now;
    }});
}

static void InitilaizeImplementationComplete(bool success, const std::string& token) {
    // Released before the result is looked at; a refusal would otherwise leave the guard in place.
    InactivityChecker::StopPreventResetAfterFocusIn(GARDE);
    if (!success) return;
    P::DemandeNotifs = 1;
    DoSendNotifIDToServer(token);
    ComportementNotifsMobile::ClearAllNotifications();
}

// The question for permission takes the player out of the game.
static void InitializeImplementation() {
    Hey::LOGSTD("[ComportementNotifsMobile] InitializeImplementation");
    InactivityChecker::PreventResetAfterFocusIn(GARDE);
    auto& implementation = ComportementNotifsMobile::Implementation;
    // Kept for later calls, which only initialise it again.
    if (!implementation) implementation = std::make_shared<NotifPushImpl>();
    implementation->Initialize(&InitilaizeImplementationComplete);
}

void ComportementNotifsMobile::StartNotifs() {
    // At -1 nothing is started here; AfficheDemandeNotif overrides that by setting 1.
    if (P::DemandeNotifs == -1) return;
    // Holds the token back until the login that follows is complete.
    CanSendNotif = false;
    InitializeImplementation();
}

bool ComportementNotifsMobile::AfficheDemandeNotif(bool) {
    P::DemandeNotifs = 1;
    InitializeImplementation();
    return false;
}

void ComportementNotifsMobile::SendNotifIDToServer() {
    CanSendNotif = true;
    // With no token waiting, the empty one is merely stored again and nothing is sent.
    DoSendNotifIDToServer(std::string(DeviceTokenWaiting));
}

void ComportementNotifsMobile::ClearAllNotifications() { PushService::Device->ClearNotifications(); }
