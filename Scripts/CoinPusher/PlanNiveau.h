#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/GenreMachine.h"
#include "engine/math/Vector.h"

/// The drawing of a level, from the resource "niveaux/N": its machines in the order in which balls pass them, where they
/// stand, and how the pipes between them run. The game builds its levels from it, and the server draws launches by it.
struct PlanNiveau {
    static constexpr int DIRECT = -1, MORT = -2;  ///< an accumulator is also entered past its lamps, or by its dead path

    struct Tuyau {
        std::string vers;          ///< a machine, or an edge of the level
        int chemin = DIRECT;       ///< the lamp of an accumulator that it passes
        int poids = 1;             ///< how often balls take it
        std::vector<Vec2> points;  ///< between the two ends
    };
    struct Machine {
        std::string id;
        GenreMachine genre;
        Vec2 place;
        std::string aspect;  ///< the template that it is made of, below "Machines/"; by default that of its kind
        std::vector<Tuyau> tuyaux;  ///< in the order of its exits
        int places = 0;              ///< of an accumulator or a reserve
        int lignes = 0, colonnes = 0;  ///< of a pusher tray
    };
    struct Loup {
        Vec2 place;
        std::string aspect;
    };
    std::vector<Machine> machines;
    std::optional<Loup> loup;           ///< who gets what the eaters eat; none where nobody does, or a reserve has him
    std::map<std::string, Vec2> bords;  ///< where pipes leave the level: OR to the gold counter, SUITE to the next level

    static const PlanNiveau& Du(int niveau);  ///< throws when it cannot be read
};
