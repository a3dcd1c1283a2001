#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/Utilities/Json.h"

/// One machine of a level.
struct Machine {
    using Genre = GenreMachine;
    static constexpr int DIRECT = PlanNiveau::DIRECT, MORT = PlanNiveau::MORT;
    using Trajet = PlanNiveau::Tuyau;

    std::string id;
    Genre genre;
    std::vector<Trajet> trajets;  ///< in the order of a distributor's exits; what empties, empties along the first
    int places = 0;               ///< of an accumulator or a reserve
    int lignes = 0, colonnes = 0; ///< of a pusher tray

    int Lampes() const { return genre == Genre::Accu ? id[1] - '0' : 0; }
    int Facteur() const { return id[1] - '0'; }  ///< of a multiplier
    bool Est(Genre g) const { return genre == g; }
    /// It shows how many balls it holds between two launches.
    bool Compte() const { return genre == Genre::Accu || genre == Genre::Reserve || genre == Genre::Sortie; }
};

/// The machines of a level and how balls get from one to the next. The screen's levels are built from the same drawing, so
/// that every way that is drawn here exists there.
struct Graphe {
    std::vector<Machine> machines;
    const Machine& Trouver(const std::string& id) const;  ///< throws when there is none
    const Machine& Premiere(Machine::Genre genre) const;

    static const Graphe& Du(int niveau);
};

Json EcrireGrille(const std::vector<std::vector<int>>& grille);

/// What a machine holds between two launches.
struct EtatMachine {
    int nombre = 0;           ///< balls
    int sortie = 0;           ///< the exit of the next ball
    std::vector<int> lampes;  ///< 1 when lit
    std::vector<std::vector<int>> grille;  ///< of a pusher tray: the balls' numbers, lowest row first, 0 for none

    template <class F>
    void Champs(F champ) {
        champ("nombre", nombre), champ("sortie", sortie), champ("lampes", lampes), champ("grille", grille);
    }
    std::vector<int> Eteintes() const;  ///< two lamps that are not lit, -1 for none
    Json Params(const Machine& machine) const;  ///< as the client sets the machine up
};
