#pragma once
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "Scripts/ServerDatas/PHP_Base.h"
#include "engine/core/Ref.h"
#include "engine/core/Task.h"

class ControllerExternalData;
class HttpRequest;

/// What the two halves of the request engine share: sending, and reading replies.
struct EtatRequetes {
    static constexpr int MAX_RETRY = 6;

    std::deque<std::shared_ptr<PHP_Base>> queue;
    std::shared_ptr<PHP_Base> actionActu;  ///< in flight
    std::shared_ptr<PHP_Base> interrompue; ///< waits while a login renews the session for it
    bool actionEnCours = false;            ///< stays set after a final failure, until Clear
    int nbActions = 0;                     ///< running number, for the whole run of the program
    std::string xml_id, old_xml_id;        ///< of the request in flight, and of the last successful one
    int nb_retry = 0;                      ///< of the request in flight, of every kind
    int lastActionTimeStart = 0, lastActionTime = 0;
    bool isDeco = false;
    long lastStatusCode = 200;
    double debut = 0;
    double finArret = 0;  ///< until then a stopping application waits for answers
    int nbClears = 0;  ///< tells a reply's reader that the game was reset meanwhile

    bool EnRoute(ActionsServeur action) const;  ///< a request of that kind waits for its reply

    Ref<ControllerExternalData> instance;
    std::shared_ptr<HttpRequest> www;
    std::vector<std::shared_ptr<HttpRequest>> depassees;  ///< earlier attempts whose time is over; their reply still counts
    Task<> routine;
};

extern EtatRequetes requetes;
