#pragma once
#include <memory>
#include <string>

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/ServerDatas/PHP_Base.h"
#include "engine/scene/Component.h"

/// The one road to the game server: requests wait in a queue and leave one at a time. A request that gets no good reply
/// is sent again, with the same id; when it fails for good the game restarts from login, and until then the queue stays
/// shut.
class ControllerExternalData : public Component {
    COMPONENT(ControllerExternalData)
public:
    /// Before the login is ready only INIT, LOGIN and the text request pass; others are dropped without a callback.
    static void SendAction(std::shared_ptr<PHP_Base> request);
    static bool LoginReady;
    static bool IsAppPaused;  ///< a request in flight is then driven to its end without waiting for frames
    /// The application stops, for a while or for good: sends what waits, and waits some seconds for the answers.
    static void EnvoyerAvantArret();

    // The keep-alive: goes out when no reply came for a while

    static void SendRefreshSession();
    static void SendRefreshSessionWithCallback(const Action<>& afterSucess, const Action<>& afterFail);
    static void PrepareRefreshSession();
    static void StopRefreshSession();

    // Logging out and in

    static void Clear();
    static bool IsDeco();  ///< every request is dropped
    static void SetIsDeco(bool deco);

    static int LastActionTime();       ///< device time of the last success that came in good time
    static int LastActionTimeStart();  ///< device time at which the last attempt was sent; only tests use it yet

    /// A reply's text without the passwords that it may carry, also when it is cut short.
    static std::string SansMotsDePasse(std::string rawdata);

private:
    // Sending

    static void _sendNextAction();
    static void TrySendNextAction();
    static void DoSendAction();
    Task<> Envoi(), SansReseau();
    static void _resendAction();
    static void _retryAction();
    static void ShowConnectLost(const std::string& reason);
    static void AbortWebRequest();
    static void MasqueOverlayTimeout();

    // Replies

    static void _actionComplete(std::string rawData);
    static void Reconnexion();
    static void Succes(const Json& reply);
    static void _dataFail(RetourServeur cas, std::string message_debug, int errorID, const std::string& rawdata);
    static bool Retenter();
    static bool Abandonner();  ///< the request in flight has failed for good; false when that concerns the whole game
};
