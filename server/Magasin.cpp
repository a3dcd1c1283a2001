/*
 * Runs a small shop over HTTP on a thread of its own: it lists a catalogue, records purchases as
 * JSON orders and answers questions about them. An order is deferred or paid at first, a deferred
 * one can become paid, and a paid one confirmed; each change is written to the file, if there is
 * one, before the reply leaves. Requests and orders from outside share the same state under one
 * mutex. Verifier is the other end of the wire: it uses none of that state and asks a shop by its
 * address whether a receipt holds.
 */
#include "server/Magasin.h"

#include <fmt/format.h>

#include <ctime>
#include <mutex>
#include <random>
#include <thread>

#include "Scripts/Utilities/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "server/Ecoute.h"

using httplib::Request;
using httplib::Response;

namespace {

// What an order goes through. Only a paid one has a receipt that is true, and stays so.
constexpr const char *DIFFEREE = "differee", *PAYEE = "payee", *CONFIRMEE = "confirmee";

// 32 hex digits from four draws, each padded to eight. The shared device has no lock of its own;
// Acheter, which calls this, runs under the mutex.
std::string Secret() {
    static std::random_device hasard;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", hasard(), hasard(), hasard(), hasard());
}

}  // namespace

struct Magasin::Interieur {
    Interieur(std::string fichier, int port);
    ~Interieur() {
        // Stop comes before join: the thread sits in the listening loop until then, and join would
        // wait forever.
        http.stop();
        fil.join();
    }

    Json Produits(bool francais) const;
    Json Acheter(const Request& request);
    Json Ouvertes() const;
    Json Etat(const std::string& commande) const;
    // Takes no lock itself. The caller must hold the mutex, which cannot be locked twice by one
    // thread.
    void Changer(const char* de, const char* vers, const std::string& commande);  ///< one order, or all with an empty id
    Json Recu(const std::string& recu) const;
    void Sauver() {
        if (!fichier.empty()) Files::Write(fichier, commandes.Write(), Files::Keep::LastState);
    }

    Ecoute http;
    std::thread fil;
    int port;
    std::mutex verrou;
    std::string fichier, suite;
    bool absent = false;
    Json catalogue, commandes = Json::List();
};

Magasin::Interieur::Interieur(std::string fichier_, int port_) : port(port_), fichier(std::move(fichier_)) {
    catalogue = Json::Read(Resources::Text("serveur/magasin").value_or(""));
    if (!fichier.empty())
        Files::ReadSound(fichier, [this](const std::string& bytes) {
            // Only a list is taken over; the result tells the reader whether these bytes were
            // usable.
            Json lues = Json::Read(bytes);
            if (lues.IsList()) commandes = lues;
            return lues.IsList();
        });
    // Port 0 goes in as a wish and the port really opened comes back, which Adresse then shows.
    port = http.Ouvrir(port, "the store");

    // Wraps each shop route in the same steps: lock, 503 while the store is away, then the answer
    // as JSON. An answer that tests false becomes a 500, which is how a "perdu" purchase loses its
    // reply.
    auto servir = [this](const char* chemin, auto repondre) {
        auto service = [this, repondre](const Request& request, Response& response) {
            std::lock_guard seul(verrou);
            if (absent) return void(response.status = 503);
            Json reponse = repondre(request);
            if (reponse) response.set_content(reponse.Write(), "application/json");
            else response.status = 500;
        };
        http.Get(chemin, service);
        http.Post(chemin, service);
    };
    servir("/produits", [this](const Request& request) { return Produits(request.get_param_value("langue") == "fr"); });
    servir("/acheter", [this](const Request& request) { return Acheter(request); });
    servir("/commandes", [this](const Request&) { return Ouvertes(); });
    servir("/commande", [this](const Request& request) { return Etat(request.get_param_value("commande")); });
    servir("/recu", [this](const Request& request) { return Recu(request.get_param_value("recu")); });
    servir("/confirmer", [this](const Request& request) {
        // An empty id would mean every order to Changer, so it is stopped here. Confirming twice
        // does no harm to the order, as only a paid one moves on.
        if (request.has_param("commande") && !request.get_param_value("commande").empty())
            Changer(PAYEE, CONFIRMEE, request.get_param_value("commande"));
        return Json::Object();
    });
    // The constructor waits until the server runs, so that callers can connect at once and the
    // destructor's stop finds something to stop.
    fil = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

Json Magasin::Interieur::Produits(bool francais) const {
    Json produits = Json::List();
    for (const auto& [id, produit] : catalogue.Members()) {
        // A product is a list: French title, other title, price. A price of 1.5 reads "1,50 €" in
        // French and "€1.50" otherwise, while "montant" stays the plain number.
        std::string prix = fmt::format("{:.2f}", produit.At(2).Double());
        if (francais) prix = prix.replace(prix.find('.'), 1, ",") + " €";
        else prix = "€" + prix;
        produits.Add(Json::Object({{"id", id}, {"titre", produit.At(francais ? 0 : 1)}, {"prix", prix}, {"devise", "EUR"}, {"montant", produit.At(2)}}));
    }
    return produits;
}

Json Magasin::Interieur::Acheter(const Request& request) {
    // The order for the next purchase is used up here, even if the product turns out to be
    // unknown.
    const std::string produit = request.get_param_value("produit"), choix = std::exchange(suite, "");
    if (!catalogue.Find(produit)) return Json::Object({{"etat", "inconnu"}});
    if (choix == "refuse") return Json::Object({{"etat", choix}});
    // Whatever is not "differe" counts as paid, "perdu" included.
    const char* etat = choix == "differe" ? DIFFEREE : PAYEE;
    Json commande = Json::Object({{"commande", "C" + Secret().substr(0, 12)}, {"produit", produit}, {"recu", Secret()},
                                  {"acheteur", request.get_param_value("acheteur")}, {"date", int(std::time(nullptr))}, {"etat", etat}});
    commandes.Add(commande);
    Sauver();  // before anybody hears of it
    // A lost purchase is already recorded and saved, so the buyer can still find it among the open
    // orders.
    return choix == "perdu" ? Json() : commande;
}

Json Magasin::Interieur::Ouvertes() const {
    Json ouvertes = Json::List();
    // Deferred orders are listed too; an order leaves this list once it is confirmed.
    for (const Json& commande : commandes.Items())
        if (commande["etat"].Text() != CONFIRMEE) ouvertes.Add(commande);
    return ouvertes;
}

Json Magasin::Interieur::Etat(const std::string& id) const {
    for (const Json& commande : commandes.Items())
        if (commande["commande"].Text() == id) return commande;
    return Json::Object();
}

void Magasin::Interieur::Changer(const char* de, const char* vers, const std::string& id) {
    // Builds the list anew from copies, with the orders in their old sequence and every field but
    // "etat" unchanged.
    Json apres = Json::List();
    for (Json commande : commandes.Items()) {
        if (commande["etat"].Text() == de && (id.empty() || commande["commande"].Text() == id)) {
            Json changee = Json::Object();
            for (const auto& [nom, valeur] : commande.Members()) changee.Set(nom, nom == "etat" ? Json(vers) : valeur);
            commande = changee;
        }
        apres.Add(commande);
    }
    commandes = apres;
    Sauver();
}

Json Magasin::Interieur::Recu(const std::string& recu) const {
    // The receipt of a deferred order is treated like an unknown one until the order is approved;
    // after confirmation it still holds.
    for (const Json& commande : commandes.Items())
        if (commande["recu"].Text() == recu && commande["etat"].Text() != DIFFEREE) return commande;
    return Json::Object();
}

Magasin::Magasin(std::string fichier, int port) : i(std::make_unique<Interieur>(std::move(fichier), port)) {
    // Not wrapped like the shop routes: Ordonner takes the mutex itself, and this page must answer
    // while the store is away, or nobody could bring it back from here.
    i->http.Get("/controle", [this](const Request& request, Response& response) {
        // Fields left blank in the form are skipped and change nothing.
        for (const auto& [nom, valeur] : request.params)
            if (!valeur.empty()) Ordonner(nom, valeur);
        response.set_content("<title>Store</title><form>The next purchase is <select name=suite><option><option>refuse<option>differe"
                             "<option>perdu</select><p>approve what was deferred: <select name=accord><option><option>1</select>"
                             "<p>the store is away: <select name=absent><option><option>1<option>0</select><p><button>OK</button></form>",
                             "text/html");
    });
}
// Defined here because Interieur must be complete where the unique_ptr deletes it.
Magasin::~Magasin() = default;

std::string Magasin::Adresse() const { return fmt::format("http://127.0.0.1:{}/", i->port); }

void Magasin::Ordonner(const std::string& nom, const std::string& valeur) {
    std::lock_guard seul(i->verrou);
    if (nom == "suite") i->suite = valeur;
    // Any value but "1" brings the store back.
    if (nom == "absent") i->absent = valeur == "1";
    if (nom == "accord") i->Changer(DIFFEREE, PAYEE, "");
}

// Absente means that no usable answer came, so the receipt may still be true; Fausse means that
// the store answered and does not vouch for it. VENTE is left alone on Absente.
Magasin::Reponse Magasin::Verifier(const std::string& adresse, const std::string& recu, Vente& vente) {
    if (adresse.empty()) return Reponse::Absente;
    // Drops the slashes at the end, as the path brings its own.
    httplib::Client client(adresse.substr(0, adresse.find_last_not_of('/') + 1));
    client.set_connection_timeout(2);
    client.set_read_timeout(2);
    auto reponse = client.Get("/recu", httplib::Params{{"recu", recu}}, httplib::Headers());
    if (!reponse || reponse->status != 200) return Reponse::Absente;
    const Json commande = Json::Read(reponse->body);
    if (!commande.IsObject()) return Reponse::Absente;
    vente = {commande["commande"].Text(), commande["produit"].Text(), commande["acheteur"].Text(), int(commande["date"].Int())};
    // An unknown receipt comes back as an empty object, hence without an order id.
    return vente.commande.empty() ? Reponse::Fausse : Reponse::Vraie;
}
