#pragma once
#include <functional>
#include <memory>
#include <string>

/// Messages that reach a player without a request: over a WebSocket of ours, and over a Redis server when there is one.
class TempsReel {
public:
    /// CONNAIT tells whether someone who wants to listen is who he says. It is called on a thread of its own.
    using Connait = std::function<bool(int no_joueur, int no_base, const std::string& mdp)>;
    /// PORT 0 is any free one.
    TempsReel(Connait connait, std::string redis, int port);
    ~TempsReel();

    std::string Adresse() const;  ///< of the WebSocket
    int Envoyer(int no_joueur, const std::string& message);  ///< returns how many listeners get it

private:
    struct Interieur;
    std::unique_ptr<Interieur> i;
};
