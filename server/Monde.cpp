/*
 * Holds the state that all requests share and keeps it in one JSON file. The constructor claims
 * the file and reads it back; Sauver writes everything anew, so whoever changes the state must
 * call it where the method does not. Sessions stand in order of use, the longest unused at the
 * front, while their numbers tell the order of opening. Orders either act at once on the player
 * who logged in last or wait by name until Ordre or Prendre reads them.
 */
#include "server/Monde.h"

#include <algorithm>
#include <ctime>
#include <random>
#include <sstream>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Digest.h"
#include "engine/core/Failure.h"
#include "engine/core/Random.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "server/Ordres.h"
#include "server/Sauvegarde.h"
#include "server/services/Tuto.h"

static constexpr size_t MAX_SESSIONS = 20;
static constexpr int PREMIER_JOUEUR = 1001, PREMIERES_BILLES = 5;  // the first talk brings more

Monde::Monde(std::string fichier) : fichier(std::move(fichier)) {
    Json etat;
    // The parameter of the same name has been moved from, so the member must be named with this.
    if (!this->fichier.empty()) {
        // Claimed before the file is read and held as long as this object lives, so two servers
        // never write over each other's state.
        place = std::make_unique<Claim>(this->fichier + ".lock");
        if (!place->Take()) throw Failure("Another server of this machine uses " + this->fichier);
        Files::ReadSound(this->fichier, [&](const std::string& texte) { return (etat = Json::Read(texte)).IsObject(); });
    }
    for (const Json& lu : etat["joueurs"].Items()) {
        Joueur joueur;
        Sauvegarde::Lire(lu, joueur);
        joueurs[joueur.no_joueur] = joueur;
    }
    Sauvegarde::Lire(etat["sessions"], sessions);
    // The last session number is not saved; the highest one among the kept sessions takes its
    // place.
    for (const Session& session : sessions) derniereSession = std::max(derniereSession, session.numero);
    Sauvegarde::Lire(etat["comptes"], comptes);
    Sauvegarde::Lire(etat["ventesLivrees"], ventesLivrees);
    // With neither players nor a saved number this gives 1000, so the first player becomes 1001.
    // The saved number counts even if the players with the highest numbers are gone.
    dernierNumero = std::max(int(etat["dernierNumero"].Int()), joueurs.empty() ? PREMIER_JOUEUR - 1 : joueurs.rbegin()->first);
}

void Monde::Sauver() {
    if (fichier.empty()) return;
    // Set before the work and cleared after it: if the writing throws, it stays true.
    aSauver = true;
    Json liste = Json::List();
    for (auto& [no_joueur, joueur] : joueurs) liste.Add(Sauvegarde::Ecrire(joueur));
    const Json etat = Json::Object({{"joueurs", liste}, {"sessions", Sauvegarde::Ecrire(sessions)}, {"comptes", Sauvegarde::Ecrire(comptes)},
                                    {"ventesLivrees", Sauvegarde::Ecrire(ventesLivrees)},
                                    {"dernierNumero", dernierNumero}});
    Files::Write(fichier, etat.Write(), Files::Keep::LastState);
    aSauver = false;
}

// Anyone may ask for a photo by any name: none may lead to the other files beside the state.
static std::string FichierPhoto(const std::string& fichier, const std::string& nom) { return fichier + ".photo-" + nom; }

void Monde::GarderPhoto(const std::string& nom, const std::string& image) {
    if (fichier.empty()) photos[nom] = image;
    else Files::Write(FichierPhoto(fichier, nom), image);
}
std::optional<std::string> Monde::Photo(const std::string& nom) const {
    if (!fichier.empty()) return Files::Read(FichierPhoto(fichier, nom));
    auto photo = photos.find(nom);
    return photo == photos.end() ? std::nullopt : std::optional(photo->second);
}

const Monde::CompteExterne& Monde::NouveauCompte(const std::string& compagnie) {
    static constexpr const char *PRENOMS[] = {"Camille", "Noa", "Robin", "Lou", "Alix", "Sacha"}, *NOMS[] = {"Truffe", "Perle", "Groin", "Prairie", "Gland"};
    std::random_device hasard;  // not the generator that tests may seed
    std::string id;
    while (id.size() < 32) id += "0123456789abcdef"[hasard() % 16];
    // The lists have 6 and 5 names, so a pair comes back after 30 accounts. The eighth account (n
    // = 7) is Noa Groin.
    const size_t n = comptes.size();
    const std::string prenom = PRENOMS[n % std::size(PRENOMS)], nom = NOMS[n % std::size(NOMS)];
    comptes.push_front({id, compagnie, prenom, nom, prenom + std::to_string(n + 1) + "@example.com"});
    Sauver();
    // Still the new account: Sauver does not touch the order, and references into a deque survive
    // later additions at its ends.
    return comptes.front();
}

Joueur& Monde::Nouveau() {
    const int numero = ++dernierNumero;
    Joueur& joueur = joueurs[numero];
    joueur.no_joueur = numero;
    joueur.muet = true;
    // The alphabet has 32 characters, without l, o, 0 and 1; the bound must change with it.
    for (int i = 0; i < 16; ++i) joueur.mdp += "abcdefghijkmnpqrstuvwxyz23456789"[Random::Range(0, 32)];
    joueur.jetons = int(Params()["global"]["jetons_max"].Int());
    joueur.niveaux.resize(Params()["coin_pusher"]["valeur_des_billes_par_niveau"].Items().size() - 1);  // the last is the map's
    joueur.niveaux[0].billes = PREMIERES_BILLES;
    // Player 1001 gets GZ7037-1001, as 1001 * 37 is 37037. The number at the end makes it unique.
    joueur.idj_public = "GZ" + std::to_string(numero * 37 % 10000) + "-" + std::to_string(numero);
    // Taken, not just read, so it shapes one player only. A player made to order skips the start
    // of the tutorial.
    const std::string avoirs = Prendre("joueur");
    if (avoirs.empty()) CommencerTuto(joueur);
    Ordonner(joueur, avoirs);
    return joueur;
}

Joueur* Monde::Trouver(int no_joueur) {
    auto trouve = joueurs.find(no_joueur);
    return trouve == joueurs.end() ? nullptr : &trouve->second;
}

Monde::Session* Monde::TrouverSession(const std::string& uid) {
    const auto trouvee = std::ranges::find(sessions, uid, &Session::uid);
    if (trouvee == sessions.end()) return nullptr;
    // Moves the session to the back and the later ones one place forward. Pointers to sessions
    // from before this call may then mean another one.
    std::rotate(trouvee, trouvee + 1, sessions.end());
    return &sessions.back();
}

Monde::Session& Monde::OuvrirSession(const std::string& uid) {
    if (Session* connue = TrouverSession(uid)) return *connue;
    // The front is the session that has gone unused the longest.
    if (sessions.size() >= MAX_SESSIONS) sessions.pop_front();
    Session& session = sessions.emplace_back();
    session.uid = uid;
    session.numero = ++derniereSession;
    return session;
}

bool Monde::EstRemplacee(const Session& session) const {
    // Compares numbers, not places, because each use moves a session. A session without a login is
    // never replaced.
    return session.no_joueur && std::ranges::any_of(sessions, [&](const Session& autre) {
        return autre.no_joueur == session.no_joueur && autre.numero > session.numero;
    });
}

void Monde::Annoncer(int no_joueur, const std::string& type, const std::string& cle, Json infos) const {
    if (envoyer) envoyer(no_joueur, Json::Object({{"message", Json::Object({{"type", type}, {cle, std::move(infos)}})}}).Write());
}

void Monde::Ordonner(const std::string& nom, const std::string& valeur) {
    // The leading :: means the type; inside this class the plain name is the method.
    const ::Ordre* ordre = ::Ordre::Trouver(nom);
    if (!ordre || !ordre->faire) {
        // Names that the table lacks are kept as well, such as delai:login. An order that acts at
        // once is dropped when nobody has logged in.
        ordres[nom] = valeur;
    } else if (Joueur* joueur = Trouver(dernierJoueur)) {
        ordre->faire(*this, *joueur, valeur);
        Sauver();
    }
}

void Monde::Ordonner(Joueur& joueur, const std::string& mots) {
    std::istringstream suite(mots);
    for (std::string nom, valeur; suite >> nom;) {
        const ::Ordre* ordre = ::Ordre::Trouver(nom);
        // "niveau 2 gold 500" is read as two pairs, so a value cannot hold a space. An unknown
        // name or a missing value throws, with the pairs before it already carried out.
        if (!ordre || !(suite >> valeur)) throw Failure("a player cannot be made of \"" + mots + "\": " + nom);
        if (ordre->faire) ordre->faire(*this, joueur, valeur);
        else ordres[nom] = valeur;
    }
}

std::string Monde::Ordre(const std::string& nom) const {
    auto trouve = ordres.find(nom);
    return trouve == ordres.end() ? "" : trouve->second;
}

std::string Monde::Prendre(const std::string& nom) {
    std::string valeur = Ordre(nom);
    ordres.erase(nom);
    return valeur;
}

int Monde::PrendreEntier(const std::string& nom, int defaut) { return TypeFromServer::GetInt(Json(Prendre(nom)), defaut); }

int Monde::Heure() const { return int(horloge ? double(horloge) : double(time(nullptr))) + TypeFromServer::GetInt(Json(Ordre("avance")), 0); }

const Json& Monde::Params() {
    // Read once, at the first call. If that throws, the next call tries again.
    static const Json params = [] {
        Json lus = Json::Read(Resources::Text("serveur/params").value_or(""));
        if (!lus.IsObject()) throw Failure("the resource serveur/params cannot be read");
        return lus;
    }();
    return params;
}

std::string Monde::Version(const Json& section) {
    // The digest covers the text as written, so another order of the fields gives another version.
    std::string version = Digest::Md5(section.Write());
    for (char& c : version) c = char(std::tolower(c));
    return version;
}
