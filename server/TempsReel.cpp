/*
 * Keeps WebSocket connections open for players and passes messages to them. One thread runs
 * libwebsockets and does the writing; Envoyer, called from other threads, only puts messages into
 * the queues and wakes it. Rappel then asks for a turn to write for each listener with a waiting
 * message, and Ecrire sends one message each turn. `verrou` guards the listeners and their queues.
 * With a Redis address set, Envoyer publishes the message there as well.
 */
#include "server/TempsReel.h"

#include <hiredis.h>
#include <libwebsockets.h>

#include <cstring>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"

struct TempsReel::Interieur {
    Connait connait;
    std::string redis;
    lws_context* contexte = nullptr;
    int port = 0;
    std::thread fil;
    std::atomic<bool> finie = false;

    struct Auditeur {
        int no_joueur;
        std::deque<std::string> attend;
    };
    std::mutex verrou;
    std::map<lws*, Auditeur> auditeurs;

    int Accueillir(lws* prise);
    int Ecrire(lws* prise);
    static int Rappel(lws* prise, lws_callback_reasons raison, void*, void*, size_t);
};

static std::string EnTete(lws* prise, const char* nom) {
    char valeur[256] = "";
    lws_hdr_custom_copy(prise, valeur, sizeof valeur, nom, int(strlen(nom)));
    return valeur;
}

// Only players who can name their password may listen.
int TempsReel::Interieur::Accueillir(lws* prise) {
    int no_joueur = atoi(EnTete(prise, "no_joueur:").c_str());
    // Asked before `verrou` is taken: the check locks the server's world, and a thread that sends
    // with the world locked takes `verrou` second. The opposite order here could block both for
    // ever. -1 refuses the connection.
    if (!connait(no_joueur, atoi(EnTete(prise, "no_base:").c_str()), EnTete(prise, "passwd:"))) return -1;
    std::lock_guard seul(verrou);
    auditeurs[prise] = {no_joueur, {}};
    return 0;
}

int TempsReel::Interieur::Ecrire(lws* prise) {
    std::lock_guard seul(verrou);
    auto auditeur = auditeurs.find(prise);
    if (auditeur == auditeurs.end() || auditeur->second.attend.empty()) return 0;
    // lws_write puts the frame's header into the LWS_PRE bytes before the text, so they must
    // belong to the buffer.
    std::string texte = std::string(LWS_PRE, ' ') + auditeur->second.attend.front();
    auditeur->second.attend.pop_front();
    lws_write(prise, reinterpret_cast<unsigned char*>(texte.data()) + LWS_PRE, texte.size() - LWS_PRE, LWS_WRITE_TEXT);
    // Only one message is written each turn, so what still waits needs another.
    if (!auditeur->second.attend.empty()) lws_callback_on_writable(prise);
    return 0;
}

int TempsReel::Interieur::Rappel(lws* prise, lws_callback_reasons raison, void*, void*, size_t) {
    auto* i = static_cast<Interieur*>(lws_context_user(lws_get_context(prise)));
    switch (raison) {
        case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return i->Accueillir(prise);
        case LWS_CALLBACK_SERVER_WRITEABLE: return i->Ecrire(prise);
        case LWS_CALLBACK_EVENT_WAIT_CANCELLED: {  // another thread left a message
            std::lock_guard seul(i->verrou);
            for (const auto& [ouverte, auditeur] : i->auditeurs)
                if (!auditeur.attend.empty()) lws_callback_on_writable(ouverte);
            return 0;
        }
        case LWS_CALLBACK_CLOSED:
        // A connection lost before it was fully open may bring only the second of these. Where
        // both come, the later one erases nothing. An entry left behind would hand a dead
        // connection to libwebsockets at the next message.
        case LWS_CALLBACK_WSI_DESTROY: {
            std::lock_guard seul(i->verrou);
            i->auditeurs.erase(prise);
            return 0;
        }
        default: return 0;
    }
}

TempsReel::TempsReel(Connait connait, std::string redis, int port) : i(std::make_unique<Interieur>()) {
    i->connait = std::move(connait);
    i->redis = std::move(redis);
    static const lws_protocols protocoles[] = {{"", Interieur::Rappel, 0, 4096}, {}};
    lws_context_creation_info info{};
    info.port = port;
    info.iface = "127.0.0.1";
    info.options = LWS_SERVER_OPTION_DISABLE_IPV6;  // else it listens on all interfaces
    info.protocols = protocoles;
    info.user = i.get();
    info.vhost_name = "temps-reel";
    lws_set_log_level(0, nullptr);
    i->contexte = lws_create_context(&info);
    if (!i->contexte) throw Failure("the local server's real-time channel cannot be opened");
    i->port = lws_get_vhost_listen_port(lws_get_vhost_by_name(i->contexte, "temps-reel"));
    i->fil = std::thread([i = i.get()] {
        while (!i->finie) lws_service(i->contexte, 0);
    });
}

TempsReel::~TempsReel() {
    i->finie = true;
    // Wakes the thread out of lws_service, where it would not see `finie`. The context goes after
    // the thread, and while `i` still exists, because closing its connections calls Rappel again.
    lws_cancel_service(i->contexte);
    i->fil.join();
    lws_context_destroy(i->contexte);
}

std::string TempsReel::Adresse() const { return "ws://127.0.0.1:" + std::to_string(i->port) + "/"; }

static int Publier(const std::string& redis, const std::string& canal, const std::string& message) {
    size_t coupe = redis.rfind(':');
    std::string hote = redis.substr(0, coupe);
    // Without a colon the whole text is the host, with the usual port of Redis: "cache:6380" gives
    // cache and 6380, "cache" alone gives 6379.
    int port = coupe == redis.npos ? 6379 : atoi(redis.c_str() + coupe + 1);
    std::unique_ptr<redisContext, void (*)(redisContext*)> lien(redisConnectWithTimeout(hote.c_str(), port, {1, 0}), redisFree);
    void* lue = lien && !lien->err ? redisCommand(lien.get(), "PUBLISH %s %s", canal.c_str(), message.c_str()) : nullptr;
    std::unique_ptr<redisReply, void (*)(void*)> reponse(static_cast<redisReply*>(lue), freeReplyObject);
    if (!reponse) Log::Warning("local server: nothing is published at " + redis);
    return reponse ? int(reponse->integer) : 0;
}

int TempsReel::Envoyer(int no_joueur, const std::string& message) {
    int nombre = 0;
    {
        std::lock_guard seul(i->verrou);
        for (auto& [prise, auditeur] : i->auditeurs)
            if (auditeur.no_joueur == no_joueur) auditeur.attend.push_back(message), ++nombre;
    }
    // Comes after the queues are filled, so that the woken thread finds the message. Publier then
    // runs without `verrou`, since its connection alone may take up to a second.
    lws_cancel_service(i->contexte);
    if (!i->redis.empty()) nombre += Publier(i->redis, "joueur_gz_" + std::to_string(no_joueur), message);
    return nombre;
}
