#pragma once
#include <optional>
#include <string>
#include <vector>

#include "server/Graphe.h"
#include "server/Joueur.h"

/// Draws the way of each ball of a launch through a level, counts it in the machines, and writes it down step by step for
/// the screen.
class Parcours {
public:
    Parcours(Joueur& joueur, int niveau);

    void Lancer(bool droite, int billes);
    /// Lets the balls out of the win box. A launch that fills it well leaves that to the player.
    void ViderCagnotte();

    Json sequences = Json::List();

    bool fini = false;  ///< balls left the win box; else all of them wait in a machine

    /// What the jackpot gave besides balls and shields: a mini-game or an attack, at most one a launch.
    enum class Suite { Rien, MiniJeu, Attaque };
    Suite suite = Suite::Rien;
    int minijeu = 0;
    bool attaqueDue = false;  ///< one that was won before, and that the game's end cut short: the jackpot gives it again

    Json explications = Json::Object();  ///< short tutorials for what the player meets for the first time, by their keys

    // What a test decides

    std::string passe;      ///< a machine that balls take when a way leads there
    bool mange = false;     ///< eaters keep the balls that they get
    std::string issue;      ///< where they end: "tirelire", "sortie", "jackpot", "garder", or a gain of the jackpot
    void Remplir(const std::string& id);  ///< the machine then needs one more ball to empty

private:
    struct Gain;

    // One step each. A machine that lets balls out again gives them to the distributor below it.

    void Arriver(const Machine& de, const Machine::Trajet& trajet);
    void Relacher(const Machine& repartiteur);
    void EntrerDansAccu(const Machine& de, const Machine& accu, int chemin);
    void EntrerDansReserve(const Machine& de, const Machine& reserve);
    void Pousser(const Machine& de, const Machine& poussoir);
    void Multiplier(const Machine& de, const Machine& multiplicateur);
    void Ecouler();

    // The ends

    void Finir(const Machine::Trajet& fin, Json pas, bool derniere);
    const Gain& TirerGain(bool derniere);
    const Gain* reporte = nullptr;  ///< a game or an attack that was won: it comes with the last ball

    int TirerSortie(const Machine& machine);
    bool Mene(const Machine& de, const std::string& cible) const;
    Json Noter(Json pas);
    EtatMachine& Etat(const Machine& machine) { return niveau.Etat(machine); }

    Joueur& joueur;
    NiveauJoueur& niveau;
    const Graphe& graphe;
    int valeur;           ///< of a ball, in cents
    const bool rouleaux;  ///< the first level's jackpot has no reels: its balls only come back
};
