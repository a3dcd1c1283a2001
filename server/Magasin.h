#pragma once
#include <memory>
#include <optional>
#include <string>

/// The store of this machine, a stand-in for a phone's: it sells the game's products, keeps the orders, and tells the game's
/// server whether a receipt is true. It knows nothing of the game, and the game asks it over HTTP only. Threads of its own.
class Magasin {
public:
    /// FICHIER keeps the orders across a restart; empty for none. PORT: 0 for any free one.
    explicit Magasin(std::string fichier = "", int port = 0);
    ~Magasin();

    std::string Adresse() const;  ///< "http://127.0.0.1:PORT/"; its page "controle" gives the orders below

    /// What comes next. "suite": the next purchase is "refuse", "differe" until somebody approves it, or "perdu": paid, yet
    /// the answer does not arrive. "accord": what was deferred is approved. "absent": 1 answers nobody, 0 does again.
    void Ordonner(const std::string& nom, const std::string& valeur = "1");

    // The game server's side

    struct Vente {
        std::string commande, produit;
        std::string acheteur;  ///< as the game named him
        int date = 0;  ///< Unix seconds at which the player ordered it
    };
    enum class Reponse { Vraie, Fausse, Absente };
    /// Asks the store at ADRESSE whether it sold this.
    static Reponse Verifier(const std::string& adresse, const std::string& recu, Vente& vente);

private:
    struct Interieur;
    std::unique_ptr<Interieur> i;
};
