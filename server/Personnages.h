#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// Players that never were, for a game that is played alone: friends, victims, winners and the ranking.
struct Personnage {
    int no_joueur;
    std::string nom, pays, genre;
    int likes, grade, gold;

    static const std::vector<Personnage>& Tous();  ///< the best of the ranking first
    static const std::vector<Personnage>& Foule();  ///< the same, and as many more as one may want for friends
    static const Personnage* Trouver(int no_joueur);

    int Rang() const;
    std::string Visage() const { return "visage" + std::to_string(no_joueur); }  ///< the name of his picture
    Json Liste() const;  ///< the 12 values under which rankings and attacks name a player
    Json Ami() const;    ///< the 10 values of a friend, who also has a profile
    int Ugc() const { return 5000 + no_joueur; }  ///< its number
};
