#pragma once
#include <string>
#include <vector>

class Json;

/// One place of a claw level: the block that stands there, and what it gives.
struct PlaceMiner {
    std::string objet;  ///< of MiniJeux/Miner
    float x = 0, y = 0;
    float taille = 0;   ///< number of its picture; for an animal the width of its way
    int gain = 0;       ///< cents
    int lien = -1;      ///< another place that it belongs to: see the block's class
    bool obstacle = false;
    bool EstAnimal() const;
    bool EstBonus() const { return objet == "Bonus"; }
};

/// The ten claw levels. The client builds its scene from this table and the server its list of objects: assets/niveaux/pince.
struct PlanMiner {
    int duree = 60;  ///< seconds
    bool diamants = false, bonus = false;
    std::vector<int> pinces;  ///< seconds after which the magnet grows, twice
    std::vector<int> gains;   ///< shown on the dragon's level
    std::vector<PlaceMiner> places;  ///< what must be caught, then the obstacles

    static PlanMiner De(int niveau);

    /// The level as the server sends it: [objects, gains, 1 for diamonds, gold to collect], each object being
    /// [there, image, gain, kind].
    Json Params() const;
};
