/*
 * Builds the pusher's requests, all under the PUSHER action and told apart by service number.
 * Launches, the tray and the win box name the level they act on; an attack takes two requests, one
 * that names the target and one that launches. Arguments are fixed at construction, and requests
 * without any rely on their service number alone.
 */
#pragma once
#include "Scripts/ServerDatas/PHP_Base.h"

// The pusher: launches, the win box and the exit tray, attacks, and the mascot's timed bonus

class PHP_Pusher_LancerBille : public PHP_Base {
public:
    // (2, true) sends niv 2 and droite 1; the side is a number, with 0 for the left.
    PHP_Pusher_LancerBille(int niveau, bool aDroite) : PHP_Base(ActionsServeur::PUSHER, 2), niveau(niveau), aDroite(aDroite) {}

protected:
    void Champs(Json& champs) const override { champs.Set("droite", int(aDroite)).Set("niv", niveau); }

private:
    int niveau;
    bool aDroite;
};

/// Takes the balls that wait in a level's exit tray.
class PHP_Pusher_CollecterBilles : public PHP_Base {
public:
    explicit PHP_Pusher_CollecterBilles(int niv) : PHP_Base(ActionsServeur::PUSHER, 4), niv(niv) {}

protected:
    void Champs(Json& champs) const override { champs.Set("niv", niv); }

private:
    int niv;
};

class PHP_Pusher_VidageWinbox : public PHP_Base {
public:
    // Uses the same "niv" key as the exit tray request, so only service 7 instead of 4 makes it
    // empty the win box.
    explicit PHP_Pusher_VidageWinbox(int niveau) : PHP_Base(ActionsServeur::PUSHER, 7), niveau(niveau) {}

protected:
    void Champs(Json& champs) const override { champs.Set("niv", niveau); }

private:
    int niveau;
};

class PHP_Pusher_ValiderDeblocageNiveau : public PHP_Base {
public:
    // The level is not named, so the request itself does not tell the server which one is meant.
    PHP_Pusher_ValiderDeblocageNiveau() : PHP_Base(ActionsServeur::PUSHER, 9) {}
};

// Attacks

class PHP_Pusher_Attaque_Choix : public PHP_Base {
public:
    explicit PHP_Pusher_Attaque_Choix(int no_joueur_atk) : PHP_Base(ActionsServeur::PUSHER, 5), no_joueur_atk(no_joueur_atk) {}

protected:
    void Champs(Json& champs) const override { champs.Set("idj_atk", no_joueur_atk); }

private:
    int no_joueur_atk;
};

class PHP_Pusher_Attaque_Lancer : public PHP_Base {
public:
    // Carries no target; the player to attack is named only by PHP_Pusher_Attaque_Choix.
    PHP_Pusher_Attaque_Lancer() : PHP_Base(ActionsServeur::PUSHER, 6) {}
};

/// The player has seen an attack on him.
class PHP_Pusher_Attaque_ValiderReception : public PHP_Base {
public:
    // Wraps the single attack in an outer list, since the field holds a list of pairs: attacker 7
    // at hour 100 gives [[7,100]].
    PHP_Pusher_Attaque_ValiderReception(int attaquant, int heure)
        : PHP_Base(ActionsServeur::PUSHER, 8), attaques(Json::List({Json::List({attaquant, heure})})) {}

protected:
    // The list is written to text first, so the field holds a string and not a nested list.
    void Champs(Json& champs) const override { champs.Set("attaques", attaques.Write()); }

private:
    Json attaques;  ///< [attacker, hour] of each
};

// The mascot's timed bonus

class PHP_Pusher_MinuteGrumbo : public PHP_Base {
public:
    PHP_Pusher_MinuteGrumbo() : PHP_Base(ActionsServeur::PUSHER, 10) {}
};

class PHP_Pusher_GetMinuteGrumbo : public PHP_Base {
public:
    PHP_Pusher_GetMinuteGrumbo() : PHP_Base(ActionsServeur::PUSHER, 12) {}
};
