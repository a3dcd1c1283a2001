/*
 * Plays one launch of balls through the machines of a level and notes each step for the client.
 * Lancer sends the balls in, and Arriver lets each machine act by its genre, some passing balls on
 * at once and others holding them in their EtatMachine. Ecouler then empties the distributors, and
 * ViderCagnotte may send the balls of the win box to their ends, where Finir pays the player.
 * Balls still held stay counted in the state of their machine. Orders such as issue, passe and
 * mange replace parts of the chance.
 */
#include "server/Parcours.h"

#include <algorithm>

#include "Scripts/CoinPusher/GainSlotCP.h"
#include "engine/core/Failure.h"
#include "engine/core/Random.h"
#include "engine/files/Resources.h"
#include "server/Monde.h"
#include "server/Plateau.h"
#include "server/services/Tuto.h"

using G = Machine::Genre;

namespace {

constexpr int GARDEE = 4;         // so many balls wait in the win box for the player
constexpr int MANGEE = 15;        // percent of balls that an eater keeps for itself
// With a total of 100, draws 0 to 39 give the money box, 40 to 64 the exit tray and 65 to 99 the
// jackpot.
constexpr int POIDS_FINS[] = {40, 25, 35};  // money box, exit tray, jackpot
// The order must match both POIDS_FINS and the paths of the win box, since one index serves all
// three.
constexpr const char* FINS[] = {"tirelire", "sortie", "jackpot"};

// Returns an index with a chance in proportion to its weight. For {6, 3, 1} a draw of 7 passes the
// 6, leaves 1, and stops at index 1. The draw must stay below the total, or the loop would run
// past the end; a weight of 0 is passed over.
int TirerPoids(const std::vector<int>& poids) {
    int total = 0;
    for (int p : poids) total += p;
    int tire = Random::Range(0, total), place = 0;
    while (tire >= poids[place]) tire -= poids[place++];
    return place;
}

}  // namespace

/// A line of the resource "niveaux/jackpot", which also orders the symbols of the reels.
struct Parcours::Gain {
    std::string nom;
    // symbole is the place among the reel symbols, or -1 if no symbol bears this name.
    int poids, billes, symbole;
    Json gain;

    // Read once and kept for the life of the server, so pointers to its lines, as in reporte, stay
    // valid.
    static const std::vector<Gain>& Tous() {
        static const std::vector<Gain> tous = [] {
            Json fichier = Json::Read(Resources::Text("niveaux/jackpot").value_or(""));
            std::vector<Gain> lus;
            for (const Json& ligne : fichier["gains"].Items()) {
                Gain gain{ligne["nom"].Text(), int(ligne["poids"].Int()), int(ligne["billes"].Int()), -1, ligne["gain"]};
                for (size_t i = 0; i < fichier["symboles"].Items().size(); ++i)
                    if (fichier["symboles"].At(i).Text() == gain.nom) gain.symbole = int(i);
                lus.push_back(gain);
            }
            // An empty list would leave TirerGain without tous[0]. After the throw the static is
            // not set, so the next call reads again.
            if (lus.empty()) throw Failure("the resource niveaux/jackpot cannot be read");
            return lus;
        }();
        return tous;
    }
    /// A game or an attack: the home view plays it once the launch is over.
    bool PrendLEcran() const {
        const auto type = TypeGainSTD(gain.At(0).Int());
        return gain && (type == TypeGainSTD::Attaque || type == TypeGainSTD::PieceMerge);
    }
    /// Three equal ones, or three that say nothing was won.
    Json Rouleaux() const {
        // A gain with a symbol shows it three times. Otherwise 3, 3, 5 may stand, but 3, 3, 3 is
        // drawn again, as it would look like a win.
        if (symbole >= 0) return Json::List({symbole, symbole, symbole});
        const int nombre = int(Tous().size());
        int tires[3];
        do for (int& tire : tires) tire = Random::Range(0, nombre);
        while (tires[0] == tires[1] && tires[1] == tires[2]);
        return Json::List({tires[0], tires[1], tires[2]});
    }
};

// Level 0 has no reels: there a jackpot ball just comes back to the player.
Parcours::Parcours(Joueur& joueur, int numero)
    : joueur(joueur), niveau(joueur.niveaux.at(numero)), graphe(Graphe::Du(numero)),
      valeur(int(Monde::Params()["coin_pusher"]["valeur_des_billes_par_niveau"].At(numero).Int())),
      rouleaux(numero > 0) {}

// What the caller still sets in the step stands in the list too: copies share their members.
Json Parcours::Noter(Json pas) {
    sequences.Add(pas);
    return pas;
}

void Parcours::Lancer(bool droite, int billes) {
    const Machine& depart = graphe.Premiere(G::Depart);
    // Noted before the balls are taken off, so nbBilles is the stock before the launch.
    Noter(Json::Object({{"from", "LANCEMENT"}, {"to", depart.id}, {"droite", int(droite)}, {"nbBilles", niveau.billes}, {"nbBillesLancees", billes}}));
    niveau.billes -= billes;
    joueur.nbBillesJouees += billes;
    for (int i = 0; i < billes; ++i) Arriver(depart, depart.trajets.at(droite ? 1 : 0));
    Ecouler();
    // Counted after Ecouler, since distributors may still drop balls into the box.
    const int gardees = Etat(graphe.Premiere(G::Cagnotte)).nombre;
    // By chance alone, a box with 3 balls is emptied and one with 4 waits. An ordered issue
    // empties it whatever the count, except "garder", which keeps even a single ball.
    if (issue.empty() ? gardees < GARDEE : issue != "garder") ViderCagnotte();
}

// Distributors let their balls go from the top down, so that the lower ones fill before they turn.
void Parcours::Ecouler() {
    // One pass is enough only if graphe.machines lists a machine before those it feeds; a ball
    // sent back up would wait for the next launch.
    for (const Machine& machine : graphe.machines)
        while (machine.Est(G::Repartiteur) && Etat(machine).nombre > 0) Relacher(machine);
}

// Distributors and the win box just count the ball, to be let go later. Multipliers and eaters
// call this again for the next machine, so a ball may go through several before the call returns.
void Parcours::Arriver(const Machine& de, const Machine::Trajet& trajet) {
    const Machine& vers = graphe.Trouver(trajet.vers);
    switch (vers.genre) {
        case G::Repartiteur:
        case G::Cagnotte:
            Noter(Json::Object({{"from", de.id}, {"to", vers.id}, {"count", ++Etat(vers).nombre}}));
            break;
        case G::Accu: EntrerDansAccu(de, vers, trajet.chemin); break;
        case G::Reserve: EntrerDansReserve(de, vers); break;
        case G::Poussoir: Pousser(de, vers); break;
        case G::Multiplicateur: Multiplier(de, vers); break;
        case G::Mangeur: {
            const Machine& accu = graphe.Trouver(vers.trajets.at(0).vers);
            // The eater keeps the ball if the machine behind it is full, so that a thrown ball
            // cannot exceed its places. Chance is asked last, and not at all when the outcome is
            // already fixed.
            const bool plein = Etat(accu).nombre >= accu.places, garde = plein || mange || Random::Range(0, 100) < MANGEE;
            Noter(Json::Object({{"from", de.id}, {"to", vers.id}, {"mange", int(garde)}, {"plein", int(plein)}}));
            if (!garde) Arriver(vers, vers.trajets[0]);
            break;
        }
        default: throw Failure("no ball goes to " + vers.id);
    }
}

// Exits

bool Parcours::Mene(const Machine& de, const std::string& cible) const {
    // Tested before the win box, so the box itself can be the target though the search does not go
    // beyond it.
    if (de.id == cible) return true;
    if (de.Est(G::Cagnotte)) return false;  // what follows leaves the chain
    for (const Machine::Trajet& trajet : de.trajets)
        if (Mene(graphe.Trouver(trajet.vers), cible)) return true;
    return false;
}

int Parcours::TirerSortie(const Machine& machine) {
    std::vector<int> poids;
    for (const Machine::Trajet& trajet : machine.trajets) poids.push_back(trajet.poids);
    return TirerPoids(poids);
}

void Parcours::Relacher(const Machine& repartiteur) {
    EtatMachine& etat = Etat(repartiteur);
    // The exit used now was drawn at the previous release and announced as sortie_suivante; the
    // one drawn below is for the next ball. The min keeps a stored number within the paths there
    // are.
    int sortie = std::min(etat.sortie, int(repartiteur.trajets.size()) - 1);
    // With passe set, the ball takes a path that leads there, the last one if several do. If none
    // does, the announced exit stands.
    if (!passe.empty())
        for (int i = 0; i < int(repartiteur.trajets.size()); ++i)
            if (Mene(graphe.Trouver(repartiteur.trajets[i].vers), passe)) sortie = i;
    etat.sortie = TirerSortie(repartiteur);
    Noter(Json::Object({{"from", repartiteur.id}, {"to", repartiteur.id}, {"action", "OUT"}, {"count", --etat.nombre},
                        {"sortie", sortie}, {"sortie_suivante", etat.sortie}}));
    Arriver(repartiteur, repartiteur.trajets[sortie]);
}

// Machines that hold balls back

void Parcours::EntrerDansAccu(const Machine& de, const Machine& accu, int chemin) {
    EtatMachine& etat = Etat(accu);
    // Such a ball adds to the count but lights no lamp, and so cannot empty the machine.
    if (chemin == Machine::DIRECT) {  // thrown in by the eater
        Noter(Json::Object({{"from", de.id}, {"to", accu.id}, {"action", "REMPLISSAGE"}, {"count", ++etat.nombre}}));
        return;
    }
    bool mort = chemin == Machine::MORT;
    // The count stops at places, yet the ball still works on the lamps: a full machine can go on
    // to its emptying.
    etat.nombre = std::min(etat.nombre + 1, accu.places);
    if (mort) std::fill(etat.lampes.begin(), etat.lampes.end(), 0);
    else etat.lampes.at(chemin) = 1;

    // Emptying depends on the lamps and not on the count: with lamps 1, 1, 0 a ball on path 2
    // lights the last one. The step below is noted first, so it still shows the lamps lit and the
    // balls inside.
    bool vidage = std::count(etat.lampes.begin(), etat.lampes.end(), 1) == accu.Lampes();
    Json pas = Noter(Json::Object({{"from", de.id}, {"to", accu.id}, {"action", mort ? "IN_RESET" : "IN"}, {"chemin", mort ? 0 : chemin},
                                    {"etats", Json::ListOf(etat.lampes)}, {"hint", Json::ListOf(etat.Eteintes())}, {"count", etat.nombre}}));
    const char* lampe = vidage ? "lampe_accu_3" : "lampe_accu_1";
    // mort is tested first, so Expliquer is not asked about a lamp when the ball lit none.
    if (!mort && Expliquer(joueur, lampe, explications)) pas.Set(lampe, 1);
    if (!vidage) return;
    pas.Set("vidage", 1);  // present only then: the client takes a 0 for yes
    const Machine& dessous = graphe.Trouver(accu.trajets.at(0).vers);
    // The whole load moves as a number, without Arriver, so the machine below does not act on
    // single balls; one step tells its new count.
    Etat(dessous).nombre += std::exchange(etat.nombre, 0);
    std::fill(etat.lampes.begin(), etat.lampes.end(), 0);
    Noter(Json::Object({{"from", accu.id}, {"to", dessous.id}, {"count", Etat(dessous).nombre}}));
}

void Parcours::EntrerDansReserve(const Machine& de, const Machine& reserve) {
    EtatMachine& etat = Etat(reserve);
    Json pas = Noter(Json::Object({{"from", de.id}, {"to", reserve.id}, {"count", ++etat.nombre}}));
    // With 10 places, the tenth ball is noted with count 10, then all ten move down and the
    // reserve is at 0. params_apres is taken after that, so it describes the emptied reserve.
    if (etat.nombre < reserve.places) return;
    Etat(graphe.Trouver(reserve.trajets.at(0).vers)).nombre += std::exchange(etat.nombre, 0);
    pas.Set("action", "VIDAGE").Set("params_apres", etat.Params(reserve));
}

void Parcours::Multiplier(const Machine& de, const Machine& multiplicateur) {
    Noter(Json::Object({{"from", de.id}, {"to", multiplicateur.id}, {"count", multiplicateur.Facteur()}}));
    // One ball comes in and Facteur() balls go on, each with its own way; the extra ones are not
    // taken from the player's stock.
    for (int i = 0; i < multiplicateur.Facteur(); ++i) Arriver(multiplicateur, multiplicateur.trajets.at(0));
}

void Parcours::Pousser(const Machine& de, const Machine& poussoir) {
    // The second argument is 1, 2 or 3, with chances of 60, 30 and 10 percent.
    const Json pas = PousserBille(Etat(poussoir).grille, 1 + TirerPoids({6, 3, 1}), de.id, poussoir.id);
    Noter(pas);
    // The step's vidage tells how many balls fell, and they go to the machine below as a count.
    Etat(graphe.Trouver(poussoir.trajets.at(0).vers)).nombre += int(pas["vidage"].Int());
}

// The win box, and where its balls end

void Parcours::ViderCagnotte() {
    const Machine& cagnotte = graphe.Premiere(G::Cagnotte);
    EtatMachine& etat = Etat(cagnotte);
    std::vector<int> fins;
    for (int i = 0; i < etat.nombre; ++i) {
        const auto* voulue = std::find(std::begin(FINS), std::end(FINS), issue);
        bool gain = std::any_of(Gain::Tous().begin(), Gain::Tous().end(), [&](const Gain& g) { return g.nom == issue; });
        // The name of a gain means the jackpot, index 2, where TirerGain looks at issue again for
        // the gain itself. A name from FINS gives its own index, and anything else leaves it to
        // chance.
        fins.push_back(gain ? 2 : voulue != std::end(FINS) ? int(voulue - FINS) : TirerPoids({std::begin(POIDS_FINS), std::end(POIDS_FINS)}));
    }
    // Stays false when the box was empty.
    fini = !fins.empty();
    // Ends 2, 0, 1, 0 are played as 0, 0, 1, 2. If there is a jackpot at all, the last ball is
    // one, and TirerGain relies on that to give what it has put off.
    std::sort(fins.begin(), fins.end());  // the order in which the screen plays them
    for (size_t i = 0; i < fins.size(); ++i) {
        const Machine::Trajet& fin = cagnotte.trajets.at(fins[i]);
        Noter(Json::Object({{"from", cagnotte.id}, {"to", cagnotte.id}, {"action", "OUT"}, {"count", --etat.nombre}, {"sortie", fins[i]},
                            {"sortie_suivante", i + 1 < fins.size() ? fins[i + 1] : fins[i]}}));
        Finir(fin, Noter(Json::Object({{"from", cagnotte.id}, {"to", fin.vers}})), i + 1 == fins.size());
    }
}

void Parcours::Finir(const Machine::Trajet& fin, Json pas, bool derniere) {
    const Machine& machine = graphe.Trouver(fin.vers);
    if (machine.Est(G::Tirelire)) {
        joueur.gold += valeur;
        pas.Set("gain_gold", valeur).Set("count", 1);
    } else if (machine.Est(G::Sortie)) {
        // The count of the exit tray is kept in its state and grows from launch to launch.
        pas.Set("count", ++Etat(machine).nombre).Set("first_bille_in", int(Expliquer(joueur, "decouverte_salle_des_perles", explications)));
    } else if (!rouleaux) {
        ++niveau.billes;
    } else {
        const Gain& gain = TirerGain(derniere);
        // The ball itself comes back along with the bonus: a gain of 5 balls adds 6, while
        // billesBonus says 5.
        niveau.billes += 1 + gain.billes;
        pas.Set("slots", gain.Rouleaux()).Set("billesBonus", gain.billes);
        if (!gain.gain) return;
        pas.Set("gain", gain.gain);
        // A shield is given at once. An attack or a mini-game is just noted in suite, to be played
        // after the launch.
        switch (TypeGainSTD(gain.gain.At(0).Int())) {
            case TypeGainSTD::Bouclier: joueur.boucliers += int(gain.gain.At(1).Int()); break;
            case TypeGainSTD::Attaque: suite = Suite::Attaque; break;
            case TypeGainSTD::PieceMerge:
                suite = Suite::MiniJeu;
                minijeu = int(gain.gain.At(1).Int());
                break;
            default: break;
        }
    }
}

// Picks the gain of one jackpot ball. One that takes the screen is put off to the last ball, and
// the ball that drew it gets tous[0]. So if the first of three balls draws an attack, the third
// returns it in place of its own draw.
const Parcours::Gain& Parcours::TirerGain(bool derniere) {
    const auto& tous = Gain::Tous();
    std::vector<int> poids;
    for (const Gain& gain : tous) poids.push_back(gain.poids);
    const auto trouver = [&](const auto& test) {
        const auto gain = std::find_if(tous.begin(), tous.end(), test);
        return gain != tous.end() ? &*gain : nullptr;
    };
    const Gain* voulu = trouver([&](const Gain& gain) { return gain.nom == issue; });
    const Gain* tire = !voulu ? &tous[TirerPoids(poids)] : derniere ? voulu : &tous[0];  // once, however many balls come
    if (tire->PrendLEcran()) {
        reporte = tire;
        tire = &tous[0];
    }
    // An attack that is due is put aside as if drawn, unless something already waits or a gain was
    // ordered.
    if (attaqueDue && !reporte && !voulu)
        reporte = trouver([](const Gain& gain) { return TypeGainSTD(gain.gain.At(0).Int()) == TypeGainSTD::Attaque; });
    return derniere && reporte ? *reporte : *tire;
}

// Brings a machine to the brink: a reserve with 10 places gets 9 balls, and the next one empties
// it. With all lamps lit, an accu empties at the next ball that comes by a lamp path, while one by
// the dead path puts them out.
void Parcours::Remplir(const std::string& id) {
    const Machine& machine = graphe.Trouver(id);
    EtatMachine& etat = Etat(machine);
    etat.nombre = machine.places - 1;
    etat.lampes.assign(machine.Lampes(), 1);
}
