/*
 * Keeps a player's balances, hands out the free tokens that time brings, and turns his state into
 * the JSON that replies carry. Tokens lie in a purse that fills up to the cap and in a reserve
 * beyond it, which is filled last and spent first. No timer runs here: free tokens are counted
 * when MajJetons is called. A level's machines get their first contents when Etat meets them, so
 * even reading a level can change it.
 */
#include "server/Joueur.h"

#include "server/Monde.h"

static int Param(const char* nom) { return int(Monde::Params()["global"][nom].Int()); }

void Joueur::AjouterJetons(int nombre) {
    // With a cap of 50 and 45 in the purse, 12 more put 5 into the purse and 7 into the reserve.
    int place = std::max(0, Param("jetons_max") - jetons), dedans = std::min(nombre, place);
    jetons += dedans;
    jetonsReserve += nombre - dedans;
    if (jetons >= Param("jetons_max")) jetonNext = -1;
}

bool Joueur::PayerJetons(int nombre) {
    if (nombre < 0 || nombre > jetons + jetonsReserve) return false;
    // The reserve pays first: 6 out of a purse of 10 and a reserve of 4 leave 8 and 0.
    int dehors = std::min(nombre, jetonsReserve);
    jetonsReserve -= dehors;
    jetons -= nombre - dehors;
    return true;
}

static bool Payer(int& solde, int prix) {
    if (prix < 0 || prix > solde) return false;
    solde -= prix;
    return true;
}

bool Joueur::PayerGold(int cents) { return Payer(gold, cents); }
bool Joueur::PayerMedailles(int nombre) { return Payer(medailles, nombre); }

void Joueur::MajJetons(int heure) {
    prochainJour = (heure / Monde::JOUR + 1) * Monde::JOUR;
    // At least 1, since the delay is a divisor below.
    int delai = std::max(1, Param("temps_livraison_jeton")), max = Param("jetons_max");
    if (jetons >= max) {
        jetonNext = -1;
        return;
    }
    if (jetonNext < 0 || jetonNext > heure + delai) jetonNext = heure + delai;  // the clock may have been ahead before
    if (heure < jetonNext) return;
    // With a delay of 600, a token due at 1000 and the time at 2300, three have come (1000, 1600,
    // 2200) and the next is due at 2800.
    int venus = 1 + (heure - jetonNext) / delai;
    jetons = std::min(max, jetons + venus);
    jetonNext = jetons >= max ? -1 : jetonNext + venus * delai;
}

Json Joueur::Jetons() const {
    return Json::Object({{"jetons", jetons}, {"jeton_next", jetonNext}, {"jeton_reserve", jetonsReserve}});
}

Json Joueur::DataJoueur() const {
    return Json::Object({
        {"etat", suspendu ? "suspendu" : "actif"},
        {"langue", langue},
        {"devise", "EUR"},
        {"taux_change", 1},
        {"gold", gold},
        {"medailles", medailles},
        {"boucliers", boucliers},
        {"nb_billes_jouees", nbBillesJouees},
        {"next_reset_jours", prochainJour},
        {"perso_pseudo", pseudo},
        {"perso_pays", pays},
        {"perso_region", region},
        {"perso_ville", ville},
        {"perso_genre", genre},
        {"limite_recompense", 0},
        {"jetons", Jetons()},
    });
}

EtatMachine& NiveauJoueur::Etat(const Machine& machine) {
    // Inserts only when the id is new, so a machine already met keeps what it holds.
    auto [place, neuve] = machines.try_emplace(machine.id);
    EtatMachine& etat = place->second;
    if (neuve) {
        etat.nombre = machine.places / 3;
        etat.lampes.resize(machine.Lampes());
        etat.grille.assign(machine.lignes, std::vector<int>(machine.colonnes));
        if (machine.lignes) etat.grille[0] = {0, 1, 2, 3, 4, 5}, etat.grille[1] = {0, 0, 6, 7, 8, 0};
    }
    return etat;
}

// Every machine is named: one that is left out would not learn its level.
Json Joueur::Niveau(int numero) {
    NiveauJoueur& niveau = niveaux.at(numero);
    const Graphe& graphe = Graphe::Du(numero);
    Json machines = Json::Object();
    for (const Machine& machine : graphe.machines) machines.Set(machine.id, niveau.Etat(machine).Params(machine));
    int sortie = niveau.Etat(graphe.Premiere(Machine::Genre::Sortie)).nombre;
    return Json::List({numero, niveau.billes, machines, sortie, 0, Json::List(), int(numero > 0), 0});
}

Json Joueur::Niveaux() {
    Json liste = Json::List();
    for (int i = 0; i < int(niveaux.size()); ++i) liste.Add(Niveau(i));
    return liste;
}
