/*
 * Turns the plan of a level into a graph of machines, read once and kept, and finds machines in it
 * by id or by kind. EtatMachine writes what a machine holds as the list of values that the client
 * expects for its kind.
 */
#include "server/Graphe.h"

#include <algorithm>

#include "engine/core/Failure.h"

using G = Machine::Genre;

namespace {

Graphe Lire(int niveau) {
    Graphe graphe;
    for (const PlanNiveau::Machine& lue : PlanNiveau::Du(niveau).machines)
        graphe.machines.push_back({lue.id, lue.genre, lue.tuyaux, lue.places, lue.lignes, lue.colonnes});
    return graphe;
}

}  // namespace

const Graphe& Graphe::Du(int niveau) {
    // References handed out stay good when further levels are read, because a std::map does not
    // move its elements.
    static std::map<int, Graphe> lus;
    if (!lus.contains(niveau)) lus[niveau] = Lire(niveau);
    return lus.at(niveau);
}

const Machine& Graphe::Trouver(const std::string& id) const {
    for (const Machine& machine : machines)
        if (machine.id == id) return machine;
    throw Failure("no machine " + id);
}

const Machine& Graphe::Premiere(G genre) const {
    for (const Machine& machine : machines)
        if (machine.genre == genre) return machine;
    throw Failure("a level lacks a machine");
}

std::vector<int> EtatMachine::Eteintes() const {
    std::vector<int> eteintes;
    for (int i = 0; i < int(lampes.size()); ++i)
        if (!lampes[i]) eteintes.push_back(i);
    // Cuts or fills up to exactly two: lamps 1, 0, 1 give 1 and -1; lamps 0, 0, 0 give 0 and 1.
    // Params relies on both being there.
    eteintes.resize(2, -1);
    return eteintes;
}

Json EcrireGrille(const std::vector<std::vector<int>>& grille) {
    Json lignes = Json::List();
    for (const auto& ligne : grille) lignes.Add(Json::ListOf(ligne));
    return lignes;
}

Json EtatMachine::Params(const Machine& machine) const {
    switch (machine.genre) {
        case G::Repartiteur: return Json::List({sortie});
        case G::Cagnotte: return Json::List({sortie, 0, nombre, 0, 0, 0, 0});
        case G::Reserve: return Json::List({nombre, 0, machine.places});
        case G::Sortie: return Json::List({nombre});
        case G::Accu: {
            std::vector<int> suivants = Eteintes();
            return Json::List({nombre, Json::ListOf(lampes), suivants[0], suivants[1]});
        }
        case G::Poussoir: return Json::List({0, EcrireGrille(grille)});
        default: return Json::List({0});
    }
}
