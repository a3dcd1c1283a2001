/*
 * Obtains the push token in three steps: the services start, the player is asked for permission,
 * the device is asked for the token. The callback and the last token are kept in push; NotifIDRecu
 * reports success and OnCompleteFlow failure. A message that the player opens is turned into a
 * link for DeepLinking.
 */
#include "Scripts/Comportements/Notifs/NotifPushImpl.h"

#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Comportements/Notifs/ComportementNotifsMobile.h"
#include "Scripts/Comportements/Notifs/ServicesInitializer.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Statics.h"
#include "engine/device/Push.h"

static struct {
    Action<bool, std::string> OnToken;
    std::string notifRegID;
    bool EnCoursRecup = false;
} push = AtLoad(push);

static void OnCompleteFlow() {
    push.EnCoursRecup = false;
    push.OnToken(false, push.notifRegID);
}

static void NotifIDRecu(const std::string& deviceToken) {
    // Stops the time limit, so that no failure follows a token that came in time. A token that
    // comes after the limit is still reported as a success.
    SetTimeout::Remove(&OnCompleteFlow);
    if (deviceToken.empty()) return OnCompleteFlow();
    push.notifRegID = deviceToken;
    push.EnCoursRecup = false;
    push.OnToken(true, deviceToken);
}

static void OnMessageReceived(const PushService::Message& message) {
    if (!message.opened) return;
    if (auto lien = message.data.find("dlink"); lien != message.data.end())
        DeepLinking::SetNotifDeeplink("gz://gzlink/?gzlink=" + lien->second);
    ComportementNotifsMobile::ClearAllNotifications();
}

static void InitializePush() {
    constexpr float PATIENCE = 10;  // seconds
    // A call during a running request starts nothing; its callback has already replaced the
    // earlier one and gets the answer.
    if (std::exchange(push.EnCoursRecup, true)) return;
    // A known token is reported without asking again. It is copied, as NotifIDRecu assigns to the
    // very string it would otherwise refer to.
    if (push.notifRegID.size() > 5) return NotifIDRecu(std::string(push.notifRegID));
    // Runs from before the question, so the time the player takes to answer it counts too.
    SetTimeout::AddUnscaled(&OnCompleteFlow, PATIENCE);
    PushService::Device->AskPermission([] {
        PushService::Device->newToken = &NotifIDRecu;
        PushService::Device->message = &OnMessageReceived;
        PushService::Device->RequestToken(&NotifIDRecu);
    });
}

void NotifPushImpl::Initialize(const Action<bool, std::string>& OnTokenReceived) {
    Hey::LOGSTD("[NotifPushImpl] Initialize");
    push.OnToken = OnTokenReceived;
    ServicesInitializer::Initialize([](int status) {
        if (status == 0) return InitializePush();
        Hey::LOGWarning("[NotifPushImpl] push messages are not there: " + std::to_string(status));
        OnCompleteFlow();
    });
}
