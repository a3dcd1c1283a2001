#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// The game's services on this machine: a stand-in to play and test with. It runs on threads of its own; everything here
/// may be called from any thread.
class ServeurLocal {
public:
    struct Options {
        std::string fichier;  ///< keeps players and the last replies across a restart; empty for none
        int port = 0;         ///< 0 for any free one
        int portTempsReel = 0;  ///< of the real-time channel; the same
        std::string redis;    ///< "host:port" of a Redis server for real-time messages; empty for none
    };
    ServeurLocal() : ServeurLocal(Options()) {}
    explicit ServeurLocal(const Options& options);
    ~ServeurLocal();

    void AvecMagasin(const std::string& adresse);  ///< the store that sells for the game: it says whether a receipt is true

    std::string Adresse() const;  ///< "http://127.0.0.1:PORT/"
    int Port() const;

    /// What comes next, for tests and developers. Adresse() + "controle" is a page that lists all orders and gives them.
    void Ordonner(const std::string& nom, const std::string& valeur = "1");
    /// What the player who logged in last has, see Ordres.h. Null before the first login.
    Json Avoirs() const;
    /// Its clock and its delays now go by the clock of the game that plays with it, in Unix seconds.
    void SuivreHorloge(double heure);

    /// The ports of those whose reply is held back until that clock goes on; none while it works on any other request.
    std::optional<std::vector<int>> Retenus() const;
    int Envoyes() const;  ///< messages over the real-time channels, each listener counted

private:
    struct Interieur;
    std::unique_ptr<Interieur> i;
};
