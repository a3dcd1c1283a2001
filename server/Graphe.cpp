#include "server/Graphe.h"

#include <algorithm>

#include "engine/core/Failure.h"

using G = Machine::Genre;

namespace {

const std::map<std::string, G> GENRES = {
    {"STA", G::Depart}, {"REP", G::Repartiteur}, {"REF", G::Cagnotte}, {"FT_", G::Tirelire}, {"FS_", G::Sortie},
    {"FB_", G::Jackpot}, {"MAN", G::Mangeur}, {"RES", G::Reserve}, {"POU", G::Poussoir},
    {"X2_", G::Multiplicateur}, {"X3_", G::Multiplicateur}, {"A1_", G::Accu}, {"A2M", G::Accu}, {"A3_", G::Accu},
    {"A3M", G::Accu}, {"A4_", G::Accu}, {"A4M", G::Accu}, {"A5_", G::Accu}, {"A5M", G::Accu},
};

Graphe Lire(int niveau) {
    Graphe graphe;
    for (const PlanNiveau::Machine& lue : PlanNiveau::Du(niveau).machines) {
        auto genre = GENRES.find(lue.id.substr(0, 3));
        if (genre == GENRES.end()) throw Failure("level " + std::to_string(niveau) + " has an unknown machine: " + lue.id);
        graphe.machines.push_back({lue.id, genre->second, lue.tuyaux, lue.places, lue.lignes, lue.colonnes});
    }
    return graphe;
}

}  // namespace

const Graphe& Graphe::Du(int niveau) {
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
