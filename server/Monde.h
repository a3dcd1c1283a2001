#pragma once
#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/files/Claim.h"
#include "server/Joueur.h"
#include "server/Plateau.h"

/// The state of the server: its players, their sessions, and what tests and developers ordered. One thread at a time.
class Monde {
public:
    /// FICHIER keeps the state across a restart; empty for none. Another server that uses it is a Failure.
    explicit Monde(std::string fichier);
    void Sauver();
    bool aSauver = false;  ///< the last try failed

    // Players

    Joueur& Nouveau();
    Joueur* Trouver(int no_joueur);  ///< null when there is none
    std::map<int, Joueur> joueurs;
    int demandes = 0;       ///< that were answered since the start
    int dernierJoueur = 0;  ///< who logged in last
    std::vector<std::string> ventesLivrees;  ///< orders of the store, whoever got them

    /// What was last answered in a session, so that a request that is sent again counts once.
    struct Session {
        std::string uid, xml_id, reponse;
        int lid = 0;                ///< running number of the last request
        int numero = 0;             ///< a later one was opened later
        int no_joueur = 0;          ///< who has logged in
        std::string cle, cleAvant;  ///< ids of the last requests: mini-game requests are scrambled with them
        template <class F>
        void Champs(F champ) {
            champ("uid", uid), champ("xml_id", xml_id), champ("reponse", reponse), champ("lid", lid), champ("cle", cle), champ("cleAvant", cleAvant);
            champ("numero", numero), champ("no_joueur", no_joueur);
        }
    };
    Session* TrouverSession(const std::string& uid);  ///< null when it is unknown; of those that are kept it then is the last to go
    Session& OuvrirSession(const std::string& uid);
    bool EstRemplacee(const Session& session) const;  ///< its player has logged in from a later one

    // Accounts of other companies. Their ids are long and random: whoever knows one signs in with it

    struct CompteExterne {
        std::string id, compagnie, prenom, nom, email;
        template <class F>
        void Champs(F champ) {
            champ("id", id), champ("compagnie", compagnie), champ("prenom", prenom), champ("nom", nom), champ("email", email);
        }
    };
    std::deque<CompteExterne> comptes;  ///< the newest first
    const CompteExterne& NouveauCompte(const std::string& compagnie);

    // Photos that players sent, by the name of their profile's picture

    void GarderPhoto(const std::string& nom, const std::string& image);
    std::optional<std::string> Photo(const std::string& nom) const;

    // Orders of tests and developers, by name; Ordres.cpp lists them

    void Ordonner(const std::string& nom, const std::string& valeur);
    void Ordonner(Joueur& joueur, const std::string& mots);  ///< a row of orders and their values
    std::string Ordre(const std::string& nom) const;  ///< holds until it changes
    std::string Prendre(const std::string& nom);      ///< for the next time only
    int PrendreEntier(const std::string& nom, int defaut = 0);

    // What is the same for all players

    static constexpr int JOUR = 24 * 3600;
    int Heure() const;                        ///< Unix seconds; the order "avance" moves it on
    std::atomic<double> horloge = 0;          ///< the clock of a game that draws faster than time goes; 0: this machine's
    int Jour() const { return Heure() / JOUR; }
    static const Json& Params();              ///< the game's parameter sections
    static std::string Version(const Json& section);  ///< as a client that holds it reports it
    std::string adresse;                      ///< of this server, with a slash at the end
    std::string adresseMagasin;               ///< of the store that sells for the game; empty when there is none
    std::string adresseTempsReel, redis;      ///< empty when there is none
    std::function<void(int no_joueur, const std::string& message)> envoyer;  ///< over the real-time channel
    void Annoncer(int no_joueur, const std::string& type, const std::string& cle, Json infos) const;  ///< the same, as clients read it

    PlateauEssai plateauEssai;

private:
    std::string fichier;
    std::unique_ptr<Claim> place;
    int derniereSession = 0;
    int dernierNumero;  ///< given to a player; others may name one who is gone, so none is given twice
    std::deque<Session> sessions;
    std::map<std::string, std::string> ordres;
    std::map<std::string, std::string> photos;  ///< when there is no file to keep them beside
};
