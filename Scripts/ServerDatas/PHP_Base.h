#pragma once
#include <functional>
#include <memory>
#include <string>

#include "Scripts/ServerDatas/ActionsServeur.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Action.h"

class HttpForm;

/// One request to the game server. A subclass fixes the action and adds its own fields to the common ones; a facade
/// attaches the callbacks and hands it to the queue.
class PHP_Base {
public:
    static constexpr int SANS_SERVICE = -1;
    /// Most actions serve several operations, told apart by "service_demande".
    explicit PHP_Base(ActionsServeur action, int service_demande = SANS_SERVICE);
    virtual ~PHP_Base() = default;

    // What the facade sets, all optional

    Action<const Json&> callback_data;  ///< after a good reply, with the whole reply
    Action<> callback_empty;            ///< after callback_data
    Action<> callback_fail;             ///< when the request failed for good
    /// Asked first when the server refused with an error id; true when the caller dealt with it.
    std::function<bool(int errorID, const std::string& rawdata)> callback_fail_status;
    /// Nobody waits for it: when it fails for good only callback_fail hears of that, and the game goes on.
    bool secondaire = false;

    // What the queue stamps when the request leaves it; a resend keeps them

    std::string xml_id;
    std::string uid;
    int lid = 0;

    const ActionsServeur num_action;
    const bool isLogin;

    virtual void Repondue() const {}  ///< the models are about to read its reply

    /// All fields in clear.
    HttpForm ToForm() const;
    /// The player in clear, all else scrambled with the id of the last successful request.
    HttpForm ToFormCrypt(const std::string& old_xml) const;

protected:
    /// Adds the request's own fields, in order: texts, and whole numbers (flags as 1 and 0).
    virtual void Champs(Json& champs) const {}
    virtual void Fichier(HttpForm& form) const {}

private:
    Json Communs() const;
    void Propres(Json& champs) const;

    int service_demande;
    std::string version_client, mdp;
    int no_joueur, no_base;
};
