#pragma once

/// What the player takes in a mini-game. It is his at once, but the server learns it with the next report: until that is
/// answered, the balances in any reply lack it.
class Butin {
public:
    struct Montant {
        int gold = 0, jetons = 0;
    };

    static void Prendre(const Montant& gain);
    static const Montant& Pris();           ///< until now: each report tells all of it
    static void Dire(const Montant& total);  ///< the server has counted so much
    static void Oublier();                  ///< the game is over: what was not told is lost

    /// Lives while a reply is read: its balances replace what the server can know of, the rest comes on top.
    struct Reponse {
        Reponse();
        ~Reponse();
        Reponse(const Reponse&) = delete;
    };
};
