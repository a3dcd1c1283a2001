/*
 * Answers the game's HTTP requests on this machine from one shared Monde. A POST to a script goes
 * through Service, which reads the form, applies the orders given for it, may hold the reply in
 * Attendre, and lets Repondre work on the world; a GET serves a document. `verrou` guards the
 * world in both, while `verrouFin` guards the held replies and the sign to stop. The constructor
 * opens the ports before it starts the listening thread, and the destructor wakes the held replies
 * before it joins that thread.
 */
#include "server/ServeurLocal.h"

#include <atomic>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "server/Ecoute.h"
#include "server/Guichet.h"
#include "server/Ordres.h"
#include "server/Pages.h"
#include "server/TempsReel.h"

using httplib::ContentReader;
using httplib::Request;
using httplib::Response;

struct ServeurLocal::Interieur {
    explicit Interieur(const Options& options);
    ~Interieur();

    void Service(const Request& request, Response& response, const ContentReader& lire);
    void Attendre(float secondes, int port);

    Ecoute http;
    std::thread fil;
    int port;
    std::mutex verrou;  // of the world
    Monde monde;
    // Declared after `monde` and `verrou`, so destroyed before them: its thread calls back into
    // both until it is joined.
    std::unique_ptr<TempsReel> tempsReel;
    std::mutex verrouFin;
    std::condition_variable fin;
    bool finie = false;
    std::map<int, double> retenues;  // until when replies are held back, by the port of who waits for them
    std::atomic<int> enCours = 0, envoyes = 0;  // requests, messages
};

// A long form is read by hand: the library refuses one of more than 8 KB.
static Json LireChamps(const Request& request, const ContentReader& lire) {
    Json champs = Json::Object();
    if (request.is_multipart_form_data()) {
        std::string nom, valeur;
        auto ranger = [&] {
            if (!nom.empty()) champs.Set(nom, valeur);
        };
        lire(
            [&](const httplib::MultipartFormData& partie) {
                ranger();
                nom = partie.name;
                valeur.clear();
                return true;
            },
            [&](const char* bytes, size_t nombre) {
                valeur.append(bytes, nombre);
                return true;
            });
        ranger();
        return champs;
    }
    std::string corps;
    lire([&](const char* bytes, size_t nombre) {
        corps.append(bytes, nombre);
        return true;
    });
    httplib::Params params;
    httplib::detail::parse_query_text(corps, params);
    for (const auto& [nom, valeur] : params) champs.Set(nom, valeur);
    return champs;
}

void ServeurLocal::Interieur::Attendre(float secondes, int port) {
    const double debut = monde.horloge;
    // Without a game clock this waits once, in real time. With one it looks every millisecond
    // whether that clock has come far enough: held at 1000 for 2.5 seconds, the reply goes on at
    // 1002.5. `finie` ends either wait.
    const auto pas = debut ? std::chrono::duration<float>(0.001f) : std::chrono::duration<float>(secondes);
    std::unique_lock attente(verrouFin);
    if (debut) retenues[port] = debut + secondes;
    while (!fin.wait_for(attente, pas, [this] { return finie; }) && debut && monde.horloge < debut + secondes) {}
    retenues.erase(port);
}

void ServeurLocal::Interieur::Service(const Request& request, Response& response, const ContentReader& lire) {
    ++enCours;
    // Counts down on every way out, exceptions too; Retenus relies on the count.
    const AtExit faite([this] { --enCours; });
    Json champs = LireChamps(request, lire);
    const std::string cle = request.matches[1];

    std::unique_lock seul(verrou);
    // An order counts for the next request, or with ":script" behind its name for the next one to that script.
    auto prendre = [&](const std::string& nom) {
        std::string valeur = monde.Prendre(nom + ":" + cle);
        return valeur.empty() ? monde.Prendre(nom) : valeur;
    };
    std::string delai = prendre("delai");
    if (delai.empty()) delai = monde.Ordre("lenteur");
    // Taken before the wait, while the world is locked, so that another request cannot take them
    // meanwhile.
    const std::string statut = prendre("statut"), coupe = prendre("coupe"), corps = prendre("corps");
    if (!delai.empty()) {
        // Others must get at the world during the wait: else one held reply would stop all other
        // requests, and Ordonner too.
        seul.unlock();
        Attendre(TypeFromServer::GetFloat(Json(delai)), request.remote_port);
        seul.lock();
    }
    // A forced status leaves before Repondre, so the operation does not run; a forced body
    // replaces the reply only after it has run.
    if (!statut.empty()) {
        response.status = TypeFromServer::GetInt(Json(statut), 500);
        return;
    }
    // Seeded anew for each request, so that the same requests in the same order draw the same:
    // with 7 ordered and `demandes` at 4, the seed is 12. An order of 0, or none, leaves the
    // generator alone.
    if (int graine = TypeFromServer::GetInt(Json(monde.Ordre("graine")))) Random::Seed(unsigned(graine + ++monde.demandes));
    std::string reponse = Repondre(monde, cle, std::move(champs));
    seul.unlock();

    if (!corps.empty()) reponse = corps;
    if (coupe.empty()) return response.set_content(reponse, "application/json");
    // At least one byte is held back: of a reply of 100 bytes, 40 lets 40 through and 500 lets 99.
    size_t reste = std::min(reponse.size() - 1, size_t(std::max(0, TypeFromServer::GetInt(Json(coupe)))));
    // The full length is announced, but the provider returns false once `reste` is reached, which
    // breaks the connection off. It runs after Service has returned, hence its own copy of the
    // reply.
    response.set_content_provider(reponse.size(), "application/json",
                                  [reponse, reste](size_t debut, size_t, httplib::DataSink& vers) {
                                      return debut < reste && vers.write(reponse.data() + debut, reste - debut);
                                  });
}

ServeurLocal::Interieur::Interieur(const Options& options) : monde(options.fichier) {
    port = http.Ouvrir(options.port, "the local server");
    monde.adresse = "http://127.0.0.1:" + std::to_string(port) + "/";
    monde.redis = options.redis;
    tempsReel = std::make_unique<TempsReel>(
        [this](int no_joueur, int no_base, const std::string& mdp) {
            std::lock_guard seul(verrou);
            const Joueur* joueur = monde.Trouver(no_joueur);
            return joueur && joueur->no_base == no_base && joueur->mdp == mdp;
        },
        options.redis, options.portTempsReel);
    monde.adresseTempsReel = tempsReel->Adresse();
    // Takes no lock of the world: during Repondre the thread holds `verrou` already, and a
    // std::mutex cannot be locked twice.
    monde.envoyer = [this](int no_joueur, const std::string& message) { envoyes += tempsReel->Envoyer(no_joueur, message); };

    http.Post(R"(/SERVICES/([\w]+)\.php)", [this](const Request& request, Response& response, const ContentReader& lire) {
        Service(request, response, lire);
    });
    http.Get("/(.*)", [this](const Request& request, Response& response) {
        Champs champs(request.params.begin(), request.params.end());
        std::lock_guard seul(verrou);
        auto document = TrouverDocument(monde, request.matches[1], champs, request.get_header_value("Accept-Language").starts_with("fr"));
        if (document) response.set_content(document->contenu, document->type);
        else response.status = 404;
    });
    http.set_exception_handler([](const Request& request, Response& response, std::exception_ptr erreur) {
        try {
            std::rethrow_exception(erreur);
        } catch (const std::exception& e) {
            Log::Error("local server, " + request.path + ": " + e.what());
        }
        response.status = 500;
    });
    fil = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

ServeurLocal::Interieur::~Interieur() {
    {
        std::lock_guard attente(verrouFin);
        finie = true;
    }
    // A held request would otherwise keep its worker busy, and join() would wait for a clock that
    // may no longer go on.
    fin.notify_all();
    http.stop();
    fil.join();
}

ServeurLocal::ServeurLocal(const Options& options) : i(std::make_unique<Interieur>(options)) {}
ServeurLocal::~ServeurLocal() = default;

void ServeurLocal::AvecMagasin(const std::string& adresse) {
    std::lock_guard seul(i->verrou);
    i->monde.adresseMagasin = adresse;
}

std::string ServeurLocal::Adresse() const { return i->monde.adresse; }
int ServeurLocal::Port() const { return i->port; }

void ServeurLocal::Ordonner(const std::string& nom, const std::string& valeur) {
    std::lock_guard seul(i->verrou);
    i->monde.Ordonner(nom, valeur);
}

Json ServeurLocal::Avoirs() const {
    std::lock_guard seul(i->verrou);
    Joueur* joueur = i->monde.Trouver(i->monde.dernierJoueur);
    return joueur ? ::Avoirs(*joueur) : Json();
}

void ServeurLocal::SuivreHorloge(double heure) { i->monde.horloge = heure; }

std::optional<std::vector<int>> ServeurLocal::Retenus() const {
    std::vector<int> ports;
    std::lock_guard attente(i->verrouFin);
    for (const auto& [port, fin] : i->retenues)
        if (fin > i->monde.horloge) ports.push_back(port);
    // Equal counts mean that every request in hand is held; with no request at all the list is
    // empty, not missing. A reply whose time has come but whose thread still sleeps counts in
    // `enCours` only, so the result is none until it is done.
    return int(ports.size()) == i->enCours ? std::optional(ports) : std::nullopt;
}

int ServeurLocal::Envoyes() const { return i->envoyes; }
