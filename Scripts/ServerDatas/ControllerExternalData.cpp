/*
 * Queues the requests for the game server and drives the one in flight from sending to a reply, an
 * error or a timeout. SendAction accepts a request, _sendNextAction takes the oldest and gives it
 * its ids, DoSendAction starts an attempt, and the coroutine Envoi polls the transfer and hands a
 * reply with a body to _actionComplete. Beside it run timers for the watchdog, the slow network
 * overlay and the keep-alive. The state sits in requetes, which the code that reads replies
 * changes too, so a step that may start another attempt comes last.
 */
#include "Scripts/ServerDatas/ControllerExternalData.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/net/Http.h"
#include "engine/net/Network.h"

DESCRIBE(ControllerExternalData, Component) {}

using C = ControllerExternalData;

EtatRequetes requetes = AtLoad(requetes);
static EtatRequetes& e = requetes;

bool C::LoginReady = AtLoad(LoginReady);
bool C::IsAppPaused = AtLoad(IsAppPaused);

namespace {

constexpr float CHIEN_DE_GARDE = 30;    // seconds an attempt may take at the very most
constexpr float DELAI_OVERLAY = 4;      // before the player is told that the network is slow
constexpr int PING_PAR_DEFAUT = 60;
constexpr double ATTENTE_AVANT_ARRET = 3;

/// An earlier attempt that was answered after all.
std::shared_ptr<HttpRequest> Tardive() {
    for (const auto& transfer : e.depassees)
        if (transfer->Done() && transfer->Error().empty() && !transfer->Body().empty()) return transfer;
    return nullptr;
}

double Horloge() {  // also runs while a stopping application waits inside one call
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

bool EtatRequetes::EnRoute(ActionsServeur action) const {
    const auto is = [action](const std::shared_ptr<PHP_Base>& request) { return request && request->num_action == action; };
    return is(actionActu) || is(interrompue) || std::ranges::any_of(queue, is);
}

// Accepting

void C::SendAction(std::shared_ptr<PHP_Base> request) {
    ActionsServeur action = request->num_action;
    Hey::LOGSTD(fmt::format("[ControllerExternalData] SendAction {} isDeco:{} LoginReady:{}", EnumName(action), e.isDeco,
                            LoginReady));
    bool avantLogin = action == ActionsServeur::INIT || action == ActionsServeur::LOGIN ||
                      action == ActionsServeur::SERVICE_GET_TEXTES;
    if (e.isDeco || (!LoginReady && !avantLogin)) return;
    e.queue.push_back(std::move(request));
    // With actionEnCours set and no actionActu the queue is shut: after a final failure, or while
    // Succes runs callbacks in a stopping application. The request then stays queued without being
    // sent.
    if (!e.actionActu && !e.actionEnCours) _sendNextAction();
}

void C::TrySendNextAction() {
    if (e.queue.empty()) PrepareRefreshSession();
    else _sendNextAction();
}

void C::_sendNextAction() {
    if (e.actionActu || e.queue.empty()) return;
    e.actionEnCours = true;
    e.actionActu = e.queue.front();
    e.queue.pop_front();
    e.xml_id = e.actionActu->xml_id = Vigenere::GetXMLID(16);
    e.actionActu->lid = e.nbActions++;
    // Read on sending, not on queueing, so a request that waited carries the current game_id.
    e.actionActu->uid = ModelPrincipal::game_id;
    e.nb_retry = 0;
    e.debut = Time::SinceStart();
    DoSendAction();
}

// Sending

void C::DoSendAction() {
    SetTimeout::Remove(&C::_retryAction);
    // Envoi itself gets here through _retryAction and _resendAction, which is why it returns
    // straight after calling them.
    e.routine.Stop();
    if (!e.instance) e.instance = SingleInstance::Get<C>(SingleInstance::UTILS);
    if (!Network::Reachable()) {
        Hey::LOGSTD("[ControllerExternalData] DoSendAction NO INTERNET");
        e.routine = e.instance->SansReseau();
        return;
    }
    // Without frames it may have ended within the call, and later ones have begun.
    if (Task<> envoi = e.instance->Envoi(); envoi.IsRunning()) e.routine = envoi;
}

void C::EnvoyerAvantArret() {
    if (!Network::Reachable()) return;
    IsAppPaused = true;
    AtExit fini([] { IsAppPaused = false; });
    e.finArret = Horloge() + ATTENTE_AVANT_ARRET;
    StaticManager::OnFocusOut();
    // Envoi clears IsAppPaused when the deadline passes; the request is then not sent a second
    // time.
    if (e.actionActu && IsAppPaused) _resendAction();  // its routine waits for a frame; the server knows the request again
}

/// The session ends in the next frame: who sent the request still needs the player's state.
Task<> C::SansReseau() {
    co_await NextFrame();
    ShowConnectLost("ping failed");
}

Task<> C::Envoi() {
    if (!e.actionActu) {
        TrySendNextAction();
        co_return;
    }
    ActionsServeur action = e.actionActu->num_action;
    std::string url = ParamServeur::GetURL(action);
    e.lastActionTimeStart = ModelPrincipal::GetTimeStampDevice();
    Hey::LOGSTD("[ControllerExternalData] " + url);
    StopRefreshSession();
    SetTimeout::AddUnscaled(&C::_retryAction, CHIEN_DE_GARDE);
    // Armed on the first attempt only, so retries do not push the overlay further back.
    if (e.nb_retry == 0) SetTimeout::AddUnscaled(&ScreenLoader::ShowOverlayReseau, DELAI_OVERLAY);

    auto transfer = e.www = std::make_shared<HttpRequest>(url);
    // The request is scrambled with the id of the last successful one, while its reply is read
    // with the request's own id.
    transfer->SetBody(EstCryptee(action) ? e.actionActu->ToFormCrypt(e.old_xml_id) : e.actionActu->ToForm());
    transfer->Send();

    // The time allowed grows with the retries, and starts anew once the form is uploaded.
    const float timeout = Clamp(30.f / float(std::max(6 - e.nb_retry, 1)), 8, 30);
    // Without retries 30 / 6 gives 5, raised to 8 s, and 16 s in all once the form is uploaded.
    // After three retries it is 30 / 3, so 10 s and 20 s. After five it would be 30 s and 60 s,
    // but the watchdog steps in at 30 s.
    const double start = Time::SinceStart();
    double allowed = timeout;
    bool envoye = false;
    if (!IsAppPaused) co_await UnscaledSeconds(0.05);
    while (!transfer->Done()) {
        // The old attempt takes the place of this one in both variables, so the check after the
        // loop still lets its reply through.
        if (auto tardive = Tardive()) {
            transfer = e.www = tardive;
            break;
        }
        if (!envoye && transfer->Uploaded() >= 1) {
            envoye = true;
            allowed += timeout;
        }
        if (double elapsed = Time::SinceStart() - start; elapsed > allowed) {
            Hey::LOGError(fmt::format("[ControllerExternalData] > abort transfert, TIMEOUT: {} - txt:{}", elapsed,
                                      transfer->Body().empty() ? "null" : SansMotsDePasse(transfer->Body())));
            if (e.www == transfer) _retryAction();
            co_return;
        }
        // Past the deadline the loop goes back to waiting for frames, which returns control to the
        // stopping application.
        if (IsAppPaused && Horloge() > e.finArret) IsAppPaused = false;
        if (IsAppPaused) Http::Update(10);
        else co_await NextFrame();
    }
    if (IsAppPaused && (!transfer->Error().empty() || transfer->Body().empty())) co_await NextFrame();  // one attempt is enough
    // Another attempt has taken over or the request was aborted: this result no longer counts.
    if (e.www != transfer) co_return;

    SetTimeout::Remove(&C::_retryAction);
    std::string body = transfer->Body(), error = transfer->Error();
    e.www = nullptr;
    if (error.empty() && !body.empty()) {
        // Earlier attempts of an answered request must go, or Tardive would take their reply for
        // that of the next request.
        e.depassees.clear();
        Hey::LOGSTD(fmt::format("[ControllerExternalData] {} after {:.3f} s, {:.3f} s since it was sent", EnumName(action),
                                Time::SinceStart() - e.debut, Time::SinceStart() - start));
        e.lastStatusCode = transfer->Status();
        _actionComplete(std::move(body));
        co_return;
    }
    ++e.nb_retry;
    Hey::LOGError(fmt::format("[ControllerExternalData] SendActionCoroutine ACTION:{} - ERROR: {}-{} - RETRY: {}/{}",
                              EnumName(action), error, url, e.nb_retry, EtatRequetes::MAX_RETRY));
    // Six errors are each followed by a new attempt, the seventh ends here. Timeouts add to the
    // same count.
    if (e.nb_retry <= EtatRequetes::MAX_RETRY) {
        _resendAction();
        co_return;
    }
    Hey::LOGError(fmt::format("[ControllerExternalData] MAX RETRIES {} {} {}", EnumName(action), error, SansMotsDePasse(body)));
    // With 200, _dataFail goes on to the failure instead of retrying because of an older reply's
    // status.
    e.lastStatusCode = 200;
    _dataFail(RetourServeur::NO_INTERNET, error, -1, "");
}

void C::_resendAction() {
    Hey::LOGSTD("[ControllerExternalData] ResendAction");
    e.actionEnCours = true;
    // Earlier attempts are dropped here, unlike in _retryAction: the caller may have changed the
    // id or put a login in the request's place, and an old reply would not fit.
    AbortWebRequest();
    DoSendAction();
}

void C::_retryAction() {
    SetTimeout::Remove(&C::_retryAction);
    if (!e.queue.empty() && Abandonner()) return;  // somebody waits for the next one
    // With timeouts alone, the first five lead to a new attempt, and the sixth finds nb_retry at 5
    // and ends the wait.
    if (e.nb_retry >= 5) return ShowConnectLost("too many timeouts");
    ++e.nb_retry;
    if (e.www) e.depassees.push_back(std::exchange(e.www, nullptr));  // on a slow line its reply is the first to come
    DoSendAction();
}

void C::ShowConnectLost(const std::string& reason) {
    if (Abandonner()) return;
    AbortWebRequest();
    ComportementErreurs::ResetGameFromError(RetourServeur::NO_INTERNET, "[ControllerExternalData] ShowConnectLost reason:" + reason);
}

void C::AbortWebRequest() {
    e.routine.Stop();
    if (e.www) e.www->Abort();
    e.www = nullptr;
    e.depassees.clear();
}

void C::MasqueOverlayTimeout() {
    SetTimeout::Remove(&ScreenLoader::ShowOverlayReseau);
    SetTimeout::AddUnscaled(&ScreenLoader::HideOverlayReseau, 0.5f);
}

// The keep-alive

void C::SendRefreshSession() {
    StopRefreshSession();
    if (!GameController::IsDeco) SendAction(std::make_shared<PHP_RefreshSession>());
}

void C::SendRefreshSessionWithCallback(const Action<>& afterSucess, const Action<>& afterFail) {
    StopRefreshSession();
    auto ping = std::make_shared<PHP_RefreshSession>();
    ping->callback_empty = afterSucess;
    ping->callback_fail = afterFail;
    // If SendAction drops the ping, neither callback runs.
    SendAction(ping);
}

void C::PrepareRefreshSession() {
    int delai = ParamsGlobal::DelaiPings;
    // A delay of 45 is kept, while 0 or less falls back to 60 seconds.
    SetTimeout::AddUnscaled(&C::SendRefreshSession, float(delai < 1 ? PING_PAR_DEFAUT : delai));
}

void C::StopRefreshSession() { SetTimeout::Remove(&C::SendRefreshSession); }

// Logging out and in

void C::Clear() {
    if (!e.instance) e.instance = SingleInstance::Get<C>(SingleInstance::UTILS);
    // Code that calls out to callbacks or to the models compares this count afterwards and stops
    // when it has moved.
    ++e.nbClears;
    MasqueOverlayTimeout();
    StopRefreshSession();
    AbortWebRequest();
    SetTimeout::Remove(&C::_retryAction);
    e.queue.clear();
    e.actionActu = e.interrompue = nullptr;
    e.actionEnCours = LoginReady = false;
    e.nb_retry = 0;
}

bool C::IsDeco() { return e.isDeco; }
void C::SetIsDeco(bool deco) {
    e.isDeco = deco;
    // Clear also takes LoginReady back, so after SetIsDeco(false) requests other than those of the
    // way in are dropped until it is set again.
    if (deco) Clear();
}

int C::LastActionTime() { return e.lastActionTime; }
int C::LastActionTimeStart() { return e.lastActionTimeStart; }
