/*
 * Reads a reply and decides how the request in flight ends: with success, another attempt, a login
 * that renews the session, or a failure that may reset the game. _actionComplete takes the raw
 * text through decryption and a row of checks to ModelPrincipal::UpdateModels and then to Succes;
 * what does not pass goes to _dataFail, which may give up a secondary request alone through
 * Abandonner. The state is the same requetes that the sending code uses. Callbacks and model
 * updates can reset the game through Clear, so nbClears is compared around them before that state
 * is touched again.
 */
#include <fmt/format.h>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"

using C = ControllerExternalData;

static EtatRequetes& e = requetes;

namespace {

constexpr struct {
    const char* marker;
    RetourServeur cas;
} MARKERS[] = {
    {"JOUEUR_INNEXISTANT", RetourServeur::IDJ_FAIL}, {"MAUVAIS_MDP", RetourServeur::PASS_FAIL},
    {"INVALID_VERSION", RetourServeur::WRONG_VERSION}, {"INVALID_SESSION", RetourServeur::SESSION_LOST},
    {"MULTIPLE_DEVICE", RetourServeur::MULTI_NAVIGATEUR},
};

constexpr int SESSION_PERDUE = 101, JOUEUR_SUSPENDU = 103, REESSAYER = 108;

std::optional<RetourServeur> FindMarker(const std::string& text) {
    for (const auto& row : MARKERS)
        if (text.find(row.marker) != text.npos) return row.cas;
    return {};
}

// A marker speaks of this request only under "status" or "erreur". Anywhere else it is a player's name or message.
std::optional<RetourServeur> FindMarker(const Json& value, bool spoken = false) {
    if (spoken && value.IsText()) return FindMarker(value.Text());
    for (const Json& item : value.Items())
        if (auto found = FindMarker(item, spoken)) return found;
    // Once under status or erreur, the whole branch counts:
    // {"status":{"message":"INVALID_SESSION"}} gives SESSION_LOST, while {"nom":"INVALID_SESSION"}
    // gives nothing.
    for (const auto& [key, member] : value.Members())
        if (auto found = FindMarker(member, spoken || key == "status" || key == "erreur")) return found;
    return {};
}

int DefaultErrorID(RetourServeur cas) {
    switch (cas) {
        case RetourServeur::ACTION_NON_VALIDE: return 10501;
        case RetourServeur::JSON_DATA_ERROR: return 10502;
        case RetourServeur::WRONG_XML: return 10503;
        case RetourServeur::NO_XML_ID: return 10504;
        case RetourServeur::DECO: return 10505;
        default: return -1;
    }
}

/// Not the session, the account or the version, which are those of all requests.
bool NeConcerneQuElle(RetourServeur cas) {
    switch (cas) {
        case RetourServeur::ACTION_NON_VALIDE:
        case RetourServeur::JSON_DATA_ERROR:
        case RetourServeur::ERREUR:
        case RetourServeur::NO_INTERNET: return true;
        default: return false;
    }
}

}  // namespace

std::string C::SansMotsDePasse(std::string rawdata) {
    for (std::string_view key : {"mdp_client", "nouveau_mdp"})
        for (size_t at = 0; (at = rawdata.find(key, at)) != rawdata.npos;) {
            const size_t colon = rawdata.find(':', at += key.size());
            const size_t value = colon == rawdata.npos ? colon : rawdata.find_first_not_of(" \t\r\n\\", colon + 1);
            if (value == rawdata.npos) {
                rawdata.erase(at);  // cut short before the value
                break;
            }
            // A quoted value is emptied up to its closing quote, stepping over escaped characters:
            // "mdp_client":"a\"b","id":1 becomes "mdp_client":"","id":1. An unquoted one ends
            // before the next comma or brace.
            size_t from = value, to = value;
            if (rawdata[value] == '"')
                for (to = ++from; to < rawdata.size() && rawdata[to] != '"';) to += rawdata[to] == '\\' ? 2 : 1;
            else to = rawdata.find_first_of(",}", value);
            // The count is cut at the end of the text, so a value without an end is removed to the
            // last character.
            rawdata.erase(from, to - from);
        }
    return rawdata;
}

// Counts one more retry and sends the request again, unless there were too many.
bool C::Retenter() {
    // After true the caller must return at once: the new attempt is under way, and in a stopping
    // application it may already have been answered.
    if (++e.nb_retry > EtatRequetes::MAX_RETRY) return false;
    _resendAction();
    return true;
}

void C::_actionComplete(std::string rawData) {
    SetTimeout::Remove(&C::_retryAction);
    // rawData is captured by reference, so once it is decrypted a failure passes the clear text
    // on.
    auto fail = [&](RetourServeur cas, std::string message = {}, int id = -1) { _dataFail(cas, std::move(message), id, rawData); };
    if (rawData.empty()) {
        if (!Retenter()) fail(RetourServeur::JSON_DATA_ERROR, "Retour vide");
        return;
    }
    // A bare text such as MAUVAIS_MDP becomes PASS_FAIL here. This comes before the decryption, so
    // a plain error sent in answer to a scrambled request is recognised too. With a brace present,
    // the search waits for the parsed object.
    if (rawData.find('{') == rawData.npos)
        if (auto marker = FindMarker(rawData)) return fail(*marker);
    if (!e.actionActu) {
        if (!GameController::IsDeco) fail(RetourServeur::ERREUR, "PAS D'ACTION EN COURS");
        return;
    }

    ActionsServeur action = e.actionActu->num_action;
    if (EstCryptee(action) && rawData[0] != '{') {
        std::string clear = Vigenere::DecrypteVigenere(rawData, Vigenere::GetSecureKey(e.xml_id), false);
        // Only a text that opens like an object counts as decrypted; otherwise the raw reply goes
        // through the checks below.
        if (clear.size() >= 2 && clear[0] == '{') rawData = clear;
        else if (rawData.find("WRONG DATAS XML") != rawData.npos) return fail(RetourServeur::MULTI_NAVIGATEUR);
    }
    // Reading starts at the first brace, so at index 2 for xx{...}. Without a brace find returns
    // npos, and the minimum turns that into an empty view where substr would throw.
    Json reply = Json::Read(std::string_view(rawData).substr(std::min(rawData.find('{'), rawData.size())));
    if (auto marker = FindMarker(reply)) return fail(*marker);
    if (rawData[0] != '{') {  // something else stands before the object: never accepted
        int id = ExtensionsDico::GetInt(reply, 0, {"status", "id"});
        std::string message = ExtensionsDico::GetStringS(reply, "", {"status", "message"});
        if (id >= 1 && !message.empty()) return fail(RetourServeur::JSON_DATA_ERROR, fmt::format("{} {}", id, message), id);
        return fail(RetourServeur::JSON_DATA_ERROR);
    }
    if (!reply.IsObject()) return fail(RetourServeur::JSON_DATA_ERROR);
    if (ExtensionsDico::GetInt(reply, "err_navigateur") >= 1) return fail(RetourServeur::MULTI_NAVIGATEUR);

    if (const Json* retry = reply.Find("erreur_xml_must_retry")) {
        Hey::LOGWarning("ERREUR XML MUST RETRY");
        std::string id = ExtensionsDico::GetString(*retry, "xml_id");
        if (++e.nb_retry > EtatRequetes::MAX_RETRY || id.empty()) return fail(RetourServeur::ACTION_NON_VALIDE);
        // The id named by the server becomes the key for scrambling the next attempt, which also
        // gets a fresh id of its own; a plain Retenter leaves both as they are.
        e.old_xml_id = id;
        e.xml_id = e.actionActu->xml_id = Vigenere::GetXMLID(16);
        return _resendAction();
    }
    // A reply without etat_jeu counts as 2, the one value that lets it pass.
    if (int etat = ExtensionsDico::GetInt(reply, "etat_jeu", 2); etat != 2) {
        ModelPrincipal::EtatJeu = etat;
        return fail(RetourServeur::JEU_FERME);
    }
    // Status is the text OK, or else an object from which id and message are read; an absent id
    // becomes 0 and ends in the default case.
    if (reply["status"].Text() != "OK") {
        int id = ExtensionsDico::GetInt(reply, 0, {"status", "id"});
        std::string message = fmt::format("{} {}", id, ExtensionsDico::GetStringS(reply, "", {"status", "message"}));
        switch (id) {
            case SESSION_PERDUE: return Reconnexion();
            case REESSAYER:
                if (Retenter()) return;
                break;  // past the limit the reply counts as good
            case JOUEUR_SUSPENDU: return fail(RetourServeur::JOUEUR_SUSPENDU, message, id);
            case 1002:
            case 3006: return fail(RetourServeur::IDJ_FAIL, message, id);
            case 3004: return fail(RetourServeur::PASS_FAIL, message, id);
            default: return fail(RetourServeur::JSON_DATA_ERROR, message, id);
        }
    }

    // Data of any shape may come in: what the parsers do not take ends here, never in a queue that hangs.
    int clears = e.nbClears;
    RetourServeur result;
    try {
        result = ModelPrincipal::UpdateModels(action, reply, e.xml_id);
    } catch (const std::exception& error) {
        if (clears == e.nbClears) fail(RetourServeur::JSON_DATA_ERROR, error.what());
        return;
    }
    if (clears != e.nbClears) return;  // the reply reset the game
    if (result != RetourServeur::SUCCESS) return fail(result);
    Succes(reply);
}

// The session is gone: a login renews it, then the request goes out again as a new one and is answered for itself. What
// belongs to the way in has none to renew.
void C::Reconnexion() {
    if (e.actionActu->isLogin || !LoginReady) {
        if (!Retenter()) _dataFail(RetourServeur::SESSION_LOST, "", SESSION_PERDUE, "");
        return;
    }
    // A successful login does not reset nb_retry, so a session that is lost again after each
    // renewal ends in a failure at the seventh loss.
    if (++e.nb_retry > EtatRequetes::MAX_RETRY) return _dataFail(RetourServeur::SESSION_LOST, "", SESSION_PERDUE, "");
    e.interrompue = e.actionActu;
    auto login = std::make_shared<PHP_Login>();
    login->langue = ModelJoueur::Langue();
    login->id_device = ModelJoueur::DEVICE_UID;
    login->uid = e.actionActu->uid;
    login->lid = e.actionActu->lid;
    e.xml_id = login->xml_id = Vigenere::GetXMLID(16);
    e.actionActu = login;
    _resendAction();
}

void C::Succes(const Json& reply) {
    auto done = e.actionActu;
    Hey::LOGSTD(fmt::format("[ControllerExternalData] ACTION OK num_action:{}", EnumName(done->num_action)));
    // This id is the key with which the next scrambled request is written; the text request leaves
    // it as it was.
    if (done->num_action != ActionsServeur::SERVICE_GET_TEXTES) e.old_xml_id = e.xml_id;
    int now = ModelPrincipal::GetTimeStampDevice();
    if (now - e.lastActionTimeStart <= 59) e.lastActionTime = now;

    if (auto again = std::exchange(e.interrompue, nullptr)) {
        // The login was only a step: its callbacks do not run, and the request it served goes out
        // with a new id.
        e.actionActu = again;
        e.xml_id = again->xml_id = Vigenere::GetXMLID(16);
        return DoSendAction();
    }
    MasqueOverlayTimeout();
    e.actionActu = nullptr;
    e.nb_retry = 0;
    const auto suite = [] {
        e.actionEnCours = false;
        TrySendNextAction();
    };
    // The next request travels while the callbacks run. While the application stops it would be answered within the call,
    // and they would read what its reply has left in the models.
    const bool avant = !IsAppPaused;
    const int clears = e.nbClears;
    if (avant) suite();
    Guarded("a reply's callback", [&] { done->callback_data(reply); });
    Guarded("a reply's callback", [&] { done->callback_empty(); });
    // Requests sent by the callbacks have only queued up, as actionEnCours was still set. After a
    // Clear the queue must not be opened here.
    if (!avant && clears == e.nbClears) suite();
    PrepareRefreshSession();
}

bool C::Abandonner() {
    const auto echouee = e.actionActu;
    if (!echouee || !echouee->secondaire || e.interrompue) return false;  // a login that renews the session concerns everyone
    Hey::LOGWarning(fmt::format("[ControllerExternalData] {} is given up", EnumName(echouee->num_action)));
    AbortWebRequest();
    MasqueOverlayTimeout();
    e.nb_retry = 0;
    const int clears = e.nbClears;
    // actionActu is still set, so what the callback sends is queued and leaves at
    // TrySendNextAction below at the earliest.
    Guarded("a failed request's callback", [&] { echouee->callback_fail(); });
    // True here too: the reset has already dealt with the request, and the caller must do nothing
    // more.
    if (clears != e.nbClears) return true;
    e.actionActu = nullptr;
    e.actionEnCours = false;
    TrySendNextAction();
    PrepareRefreshSession();
    return true;
}

void C::_dataFail(RetourServeur cas, std::string message_debug, int errorID, const std::string& rawdata) {
    const std::string raw = SansMotsDePasse(rawdata);
    if (message_debug.empty()) message_debug = raw;
    Hey::LOGError(fmt::format("[ControllerExternalData] DATA FAIL LastStatusCode:{} cas:{} msg:{}", e.lastStatusCode,
                              EnumName(cas), message_debug));
    // A status other than 200 is first answered with a new attempt, as long as the limit allows
    // it; callbacks hear of the failure after that.
    if (e.lastStatusCode != 200 && Retenter()) return;

    int lastSuccess = std::exchange(e.lastActionTime, 0), lastStart = std::exchange(e.lastActionTimeStart, 0);
    e.nb_retry = 0;
    if (errorID == JOUEUR_SUSPENDU) cas = RetourServeur::JOUEUR_SUSPENDU;
    // 1002 and 3006 arrive as IDJ_FAIL and leave as PASS_FAIL; both end in ResetSansJoueur below.
    if (errorID == 1002 || errorID == 3004 || errorID == 3006) cas = RetourServeur::PASS_FAIL;

    // When the login that renews a session fails, the request that waited for it is the one to be
    // told.
    auto failed = e.interrompue ? std::exchange(e.interrompue, nullptr) : e.actionActu;
    int clears = e.nbClears;
    if (errorID >= 1 && failed && failed->callback_fail_status) {
        bool handled = false;
        // The callback gets the full reply, while the logs get raw, without the passwords.
        Guarded("a failed request's callback", [&] { handled = failed->callback_fail_status(errorID, rawdata); });
        if (clears != e.nbClears) return;
        if (handled) {
            MasqueOverlayTimeout();
            if (failed->num_action != ActionsServeur::SERVICE_GET_TEXTES) e.old_xml_id = e.xml_id;
            e.actionActu = nullptr;
            e.actionEnCours = false;
            TrySendNextAction();
            return PrepareRefreshSession();
        }
    }
    if (NeConcerneQuElle(cas) && Abandonner()) return;
    if (failed) Guarded("a failed request's callback", [&] { failed->callback_fail(); });
    if (clears != e.nbClears) return;  // the callback restarted the game
    e.actionActu = nullptr;

    MasqueOverlayTimeout();
    if (cas == RetourServeur::IDJ_FAIL || cas == RetourServeur::PASS_FAIL) return GameController::ResetSansJoueur();
    int now = ModelPrincipal::GetTimeStampDevice();
    // A time of 0 means that none is known and makes the difference far too large for this
    // message.
    if (cas == RetourServeur::SESSION_LOST && now - lastSuccess <= 59 && now - lastStart <= 119)
        Hey::LOGError(fmt::format("SESSION LOST apres moins de 60 secondes : {}/{} secondes", now - lastSuccess, now - lastStart));
    if (errorID == -1) errorID = DefaultErrorID(cas);
    Hey::LOGError("DATAFAIL RAW DATA: " + raw);
    Hey::LOGError(fmt::format("[ControllerExternalData] ERREUR : {} {}", EnumName(cas), message_debug));
    ComportementErreurs::ResetGameFromError(cas, message_debug, errorID);
}
