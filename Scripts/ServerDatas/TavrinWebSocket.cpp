/*
 * Holds one WebSocket for pushed messages and watches it from FrameStep. ConnectZM checks that a
 * connection is possible, then replaces the shared state with a new link and the callback.
 * FrameStep passes messages on, notes the time of other events, and calls ConnectZM again with the
 * stored callback once the link has been down too long. MustConnect keeps this going until
 * Disconnect resets the state.
 */
#include "Scripts/ServerDatas/TavrinWebSocket.h"

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/net/Link.h"

DESCRIBE(TavrinWebSocket, Component) {}

static constexpr double ATTENTE = 15;  // seconds without a connection before the next try

static struct Liaison {
    Action<const std::string&> OnMessage;
    Link link;
    bool MustConnect = false;
    double tLastState = 0;  // real time of the last try, or of what last happened to the connection
} liaison = AtLoad(liaison);
static Liaison& l = liaison;

void TavrinWebSocket::ConnectZM(const Action<const std::string&>& onMessage) {
    const std::string& url = ParamServeur::URL_WEBSOCKET;
    // Leaving here changes nothing in the state. On a retry tLastState therefore stays old, and
    // FrameStep asks again in the next frame until the conditions hold.
    if (!ControllerExternalData::LoginReady || GameController::IsDeco || ControllerExternalData::IsDeco() || url.empty()) return;
    SingleInstance::Get<TavrinWebSocket>("_TavrinWebSocket");
    std::vector<std::pair<std::string, std::string>> headers = {{"no_joueur", std::to_string(ModelJoueur::IDJoueur)},
                                                                {"no_base", std::to_string(ModelJoueur::NoBase)},
                                                                {"passwd", PreferencesJoueur::mdp}};
    // On a retry onMessage refers to l.OnMessage itself. The braces build a complete new state,
    // with its own copy of the callback, before the old one is overwritten.
    l = {onMessage, Link::ToWebSocket(url, headers), true, Time::SinceStart()};
}

void TavrinWebSocket::Disconnect() { l = {}; }

void TavrinWebSocket::FrameStep() {
    while (auto event = l.link.Next()) {
        using enum Link::Event::Kind;
        if (event->kind == Message) {
            Guarded("a real-time message", [&] { l.OnMessage(event->text); });
            // Messages skip the time stamp, which only matters while the link is not open.
            continue;
        }
        l.tLastState = Time::SinceStart();
        if (event->kind == Failed) Hey::LOGError("[TavrinWebSocket] " + event->text);
    }
    // A link lost at 100 s is tried again just after 115 s. A try that is still not open after
    // that time is replaced too, since only Open counts as connected.
    if (l.MustConnect && l.link.GetState() != Link::State::Open && Time::SinceStart() - l.tLastState > ATTENTE)
        ConnectZM(l.OnMessage);
}
