/*
 * Builds the world ranking requests, told apart by the service number that each hands to PHP_Base;
 * only the like adds a field.
 */
#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// The world ranking

class PHP_Ranking_Afficher : public PHP_Base {
public:
    PHP_Ranking_Afficher() : PHP_Base(ActionsServeur::RANKING, 1) {}
};

class PHP_Ranking_Liker : public PHP_Base {
public:
    // The two numbers are joined at construction: player 12 of base 3 becomes "12_3".
    PHP_Ranking_Liker(int no_joueur, int no_base)
        : PHP_Base(ActionsServeur::RANKING, 2), joueur(std::to_string(no_joueur) + "_" + std::to_string(no_base)) {}

protected:
    void Champs(Json& champs) const override { champs.Set("joueur_to_like", joueur); }

private:
    std::string joueur;
};

class PHP_Ranking_PassageGrade : public PHP_Base {
public:
    PHP_Ranking_PassageGrade() : PHP_Base(ActionsServeur::RANKING, 3) {}
};
