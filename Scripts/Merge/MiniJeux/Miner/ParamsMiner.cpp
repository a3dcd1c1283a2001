/*
 * Holds the claw game's settings and hands them out in the units the game works with. The section
 * ties each server key to a variable of this file, and the getters read those variables anew at
 * each call, so no converted value is kept. Durations, radii and the super force's multiplier are
 * whole thousandths that become floats on the way out, while speeds of the claw and weights pass
 * unchanged. Weights of obstacles share one list, in which a picture or a kind of object is first
 * mapped to a position.
 */
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

using M = ParamsMiner;

// As the server sends them

static int niv_max = AtLoad(niv_max), vitesse_grapin = AtLoad(vitesse_grapin), poid_de_base = AtLoad(poid_de_base);
// Indexed by the picture number of the gold; the second list serves the diamond levels.
static ListeParams<int> poids_items = AtLoad(poids_items), poids_items_diams = AtLoad(poids_items_diams);
// Three rocks and three mushrooms by size, mole, bat, fish, fairy, parrot, little dragon, bonus object
static ListeParams<int> poids_obstacles = AtLoad(poids_obstacles);
static ListeParams<int> radius_aimante = AtLoad(radius_aimante), radius_normal = AtLoad(radius_normal);  // by magnet mode
static int vitesse_bonus_superforce = AtLoad(vitesse_bonus_superforce);
static int multiplicateur_bonus_superforce = AtLoad(multiplicateur_bonus_superforce);
static int duree_brule_cadeaux = AtLoad(duree_brule_cadeaux);
static int duree_plante_carnivore = AtLoad(duree_plante_carnivore);
static ListeParams<int> duree_champignon = AtLoad(duree_champignon);  // by size
static int frequence_attaque_dragon = AtLoad(frequence_attaque_dragon);
static int duree_etourdissement_dragon = AtLoad(duree_etourdissement_dragon);
static int duree_disparition_dragon = AtLoad(duree_disparition_dragon);
static int delai_eclosion_dragons = AtLoad(delai_eclosion_dragons), temps_eclosion_dragons = AtLoad(temps_eclosion_dragons);
static int delai_reveil_minidragons = AtLoad(delai_reveil_minidragons);
static int pourcentage_poids_malus = AtLoad(pourcentage_poids_malus);
static ListeParams<int> temps_avant_aide = AtLoad(temps_avant_aide);  // by number of throws

// The keys are the server's names and need not match the variables: "poids_diams" fills
// poids_items_diams. The table stands below the variables because the initialisers of one file run
// from top to bottom.
SectionParams M::section("miner", {
    {"niv_max", niv_max},
    {"vitesse_grapin", vitesse_grapin},
    {"poid_de_base", poid_de_base},
    {"poids_items", poids_items},
    {"poids_diams", poids_items_diams},
    {"poids_obstacles", poids_obstacles},
    {"radius_aimante", radius_aimante},
    {"radius_normal", radius_normal},
    {"vitesse_bonus_superforce", vitesse_bonus_superforce},
    {"multiplicateur_bonus_superforce", multiplicateur_bonus_superforce},
    {"duree_brule_cadeaux", duree_brule_cadeaux},
    {"duree_plante_carnivore", duree_plante_carnivore},
    {"duree_champignon", duree_champignon},
    {"frequence_attaque_dragon", frequence_attaque_dragon},
    {"duree_etourdissement_dragon", duree_etourdissement_dragon},
    {"duree_disparition_dragon", duree_disparition_dragon},
    {"delai_eclosion_dragons", delai_eclosion_dragons},
    {"temps_eclosion_dragons", temps_eclosion_dragons},
    {"delai_reveil_minidragons", delai_reveil_minidragons},
    {"pourcentage_poids_malus", pourcentage_poids_malus},
    {"temps_avant_aide", temps_avant_aide},
});

float M::GetVitesseObjetMiner(ObjetsMiner objet) {
    switch (objet) {
        case ObjetsMiner::Taupe: return vitesseTaupe;
        case ObjetsMiner::Chauve_Souris: return vitesseChauve_Souris;
        case ObjetsMiner::Poisson: return vitessePoisson;
        case ObjetsMiner::Tortue: return vitesseTortue;
        case ObjetsMiner::Chariot: return vitesseChariot;
        case ObjetsMiner::Fee: return vitesseFee;
        case ObjetsMiner::Perroquet: return vitessePerroquet;
        // Kinds without a speed of their own, such as Bulle or Glace, get 1.
        default: return 1;
    }
}

// The claw

/// Of a list that is too short its last value.
static int Valeur(const ListeParams<int>& liste, int index) {
    // A negative index also ends at the last value: of {10, 20, 30} both 5 and -1 give 30. An
    // empty list gives 0. Each miss is logged.
    if (index >= 0 && index < int(liste.size())) return liste[index];
    Hey::LOGError(fmt::format("a list of the claw game has {} values, number {} is missing", liste.size(), index));
    return liste.empty() ? 0 : liste.back();
}

// The conversion comes before the division, so 1500 gives 1.5; dividing as integers would give 1.
static float Milliemes(int value) { return float(value) / 1000; }
static float Milliemes(const ListeParams<int>& liste, int index) { return Milliemes(Valeur(liste, index)); }

int M::vitesseGrapin() { return vitesse_grapin; }
int M::superForce() { return vitesse_bonus_superforce; }
// A factor in thousandths, 2500 being 2.5, unlike the two speeds above, which are used as they
// come.
float M::multiplicateurVitesseSuperforce() { return Milliemes(multiplicateur_bonus_superforce); }
float M::GetRadiusAimante(int num) { return Milliemes(radius_aimante, num); }
float M::GetRadiusNormal(int num) { return Milliemes(radius_normal, num); }

float M::GetTempsAvantAide(int nbLance) {
    // Without a list the hint waits 10 seconds. Otherwise the number of throws is clamped, since
    // it can outgrow the list: with {10000, 5000}, throw 0 waits 10 seconds and throw 7 waits 5.
    // Unlike in Valeur, nothing is logged.
    if (temps_avant_aide.empty()) return 10;
    return Milliemes(temps_avant_aide[std::clamp(nbLance, 0, int(temps_avant_aide.size()) - 1)]);
}

// Weights

int M::GetPoids(int pos) { return pos >= 0 && pos < int(poids_obstacles.size()) ? poids_obstacles[pos] : poid_de_base; }

// The three sets of rocks share positions 0 to 2 by size, and the mushrooms take 3 to 5. The
// position can't be computed from the enum, where one set runs from large to small and another
// from small to large.
int M::GetPoidsObstacles(NumImageLoup image) {
    switch (image) {
        using enum NumImageLoup;
        case Rocher_1: case Rocher_petit: case Rocher_maya_petit: return GetPoids(0);
        case Rocher_2: case Rocher_moyen: case Rocher_maya_moyen: return GetPoids(1);
        case Rocher_3: case Rocher_gros: case Rocher_maya_gros: return GetPoids(2);
        case Champignon_petit: return GetPoids(3);
        case Champignon_moyen: return GetPoids(4);
        case Champignon_grand: return GetPoids(5);
        default: return poid_de_base;
    }
}

// Continues at position 6 of the same list, so its order must match these numbers. A position the
// list lacks falls back to poid_de_base in GetPoids, without a log entry.
int M::GetPoidsObjetMiner(ObjetsMiner objet) {
    switch (objet) {
        case ObjetsMiner::Taupe: return GetPoids(6);
        case ObjetsMiner::Chauve_Souris: return GetPoids(7);
        case ObjetsMiner::Poisson: return GetPoids(8);
        case ObjetsMiner::Fee: return GetPoids(9);
        case ObjetsMiner::Perroquet: return GetPoids(10);
        case ObjetsMiner::MiniDragon: return GetPoids(11);
        case ObjetsMiner::ItemBonus: return GetPoids(12);
        // These two have no entry in the list and get 0, not the base weight.
        case ObjetsMiner::Tortue: case ObjetsMiner::Chariot: return 0;
        default: return poid_de_base;
    }
}

// A picture number outside the list is logged and takes the last weight, whereas GetPoids falls
// back to the base weight.
int M::GetPoidsGold(int image) { return Valeur(poids_items, image); }
int M::GetPoidsDiams(int image) { return Valeur(poids_items_diams, image); }

// Seconds

float M::tpsBruleKdo() { return Milliemes(duree_brule_cadeaux); }
float M::tpsAttrapeGrapinCarnivore() { return Milliemes(duree_plante_carnivore); }
// The index is the mushroom's size counted from 0, not its NumImageLoup value, which starts at 3
// for Champignon_petit.
float M::GetDureeAttrappeChampi(int type) { return Milliemes(duree_champignon, type); }
// The setting is a duration in spite of its name: 4000 gives 4 seconds, and a larger value a
// longer time.
float M::tpsAttaqueDragon() { return Milliemes(frequence_attaque_dragon); }
float M::dureeEtourdiDragon() { return Milliemes(duree_etourdissement_dragon); }
float M::dureeDispraitDragon() { return Milliemes(duree_disparition_dragon); }
// NiveauMiner adds this once for each little dragon it lays out.
float M::delaiEclosionDragons() { return Milliemes(delai_eclosion_dragons); }
float M::tempsEclosionDragons() { return Milliemes(temps_eclosion_dragons); }
float M::tpsLanceFeu() { return Milliemes(delai_reveil_minidragons); }
