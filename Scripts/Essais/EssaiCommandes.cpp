/*
 * Turns a press of a button into the steps of a launch and has the built level play them. Most
 * tests let Prochain choose a way between two machines, start a step with Pas, add what is special
 * to them, and hand the list to Jouer. That writes it as text, so the steps take the same path
 * through TesteSequence as a launch read from a resource. The tests of the jackpot and of the
 * changing of balls call the machines directly instead. When no way fits, a test does nothing.
 */
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MangeBille.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Essais/EssaiNiveau.h"
#include "Scripts/Utilities/Json.h"
#include "engine/data/Describe.h"
#include "engine/files/Resources.h"

/// Each machine of a level does what it can, at the press of a button, for Essais/Commandes and Essais/CommandesAscenseur.
/// The steps are as the server writes them.
class EssaiCommandes : public EssaiNiveau {
    COMPONENT(EssaiCommandes)
public:
    void Started() override {
        if (!lancer.empty()) TesteSequence();
    }

    void TestMangeBille(bool mange) {
        if (const Trajet trajet = Prochain("MAN", TOUS)) Jouer({Pas(trajet).Set("mange", int(mange)).Set("plein", 0)});
    }
    void TestChangeBille(bool active) {
        // Reaches all eaters of the level at once, without a step; other machines fail the cast
        // and are passed over.
        for (const Ref<MachineCoinPusher>& machine : construit->_machineCoinPushers)
            if (const auto mangeur = machine.As<MangeBille>()) mangeur->TestChangeBille(active);
    }
    void TestTrajet() {
        if (const Trajet trajet = Prochain("X", TOUS)) Jouer({Pas(trajet).Set("count", 2)});
    }

    /// One more ball in what the id begins with: an accumulator has it from its eater, when that keeps one
    void TestRemplissage(const std::string& machine) {
        // The count is what the machine holds after the ball has come: with 4 balls in it, the
        // step says 5.
        if (const Trajet trajet = Prochain(machine, PlanNiveau::DIRECT))
            Jouer({Pas(trajet).Set("action", "REMPLISSAGE").Set("count", trajet->_idMachineFin->GetNbBilles() + 1)});
    }
    void TestCheminMort() {
        // All lamps are out in the state sent along, as the dead way resets the accumulator.
        if (const Trajet trajet = Prochain("A", PlanNiveau::MORT)) Jouer({Pas(trajet).Set("action", "IN_RESET").Set("chemin", 0).Set("etats", Lampes(trajet, 0))});
    }
    /// The last lamp of an accumulator is lit, or a reserve has its last ball
    void TestVidage(const std::string& machine) {
        // An accumulator is emptied by its lamps and a reserve by its balls, so the two need
        // different ways and different steps. Only the exact id \"A\" counts as an accumulator
        // here.
        const bool accu = machine == "A";
        const Trajet trajet = Prochain(machine, accu ? 0 : PlanNiveau::DIRECT);
        if (!trajet) return;
        const Ref<MachineCoinPusher> vide = trajet->_idMachineFin;
        Json pas = Pas(trajet).Set("count", vide->GetNbBilles() + 1);
        if (accu) {
            Json avant = Lampes(trajet, 1);
            // Puts the accumulator one lamp short of full, so that the step can light the last
            // one. With three ways it is set to 0, 1, 1, and the step then brings 1, 1, 1 through
            // way 0. The number of balls stays as it was.
            vide->SetParam(Json::List({vide->GetNbBilles(), Json::List(Eteindre(avant))}));
            pas.Set("action", "IN").Set("chemin", 0).Set("etats", avant).Set("vidage", 1);
        } else {
            // The machine's state after the emptying goes with the step: no balls, and the places
            // from the plan.
            pas.Set("action", "VIDAGE").Set("params_apres", Json::List({0, 0, Plan(*vide).places}));
        }
        // The second step carries the balls onward, the new one included, to where the first pipe
        // of the machine leads. The machine must have a pipe in the plan, or at(0) throws.
        Jouer({pas, Json::Object({{"from", vide->_idMachine}, {"to", Plan(*vide).tuyaux.at(0).vers}, {"count", vide->GetNbBilles() + 1}})});
    }

    void TesteSequence() { construit->TesteSequence(Resources::Text(lancer).value_or("")); }

    // What the jackpot wins

    void TestJackpotBouclier(int nb) { construit->GetMachineBonus()->TestJackpotBouclier(nb); }
    void TestJackpotAttaque() { construit->GetMachineBonus()->TestJackpotAttaque(); }
    void TestJackpotBille(int nb) { construit->GetMachineBonus()->TestJackpotBille(nb); }

private:
    using Trajet = Ref<TrajetBille>;
    // Stands for no way in particular: Prochain then leaves chemin out of its test.
    static constexpr int TOUS = 99;

    /// The ways to such a machine, in turn.
    Trajet Prochain(const std::string& debut, int chemin) {
        // Gathered anew at each call, from the ways of the machines whose id begins with debut.
        // Ways belong to the machine they end in.
        std::vector<Trajet> possibles;
        for (const Ref<MachineCoinPusher>& machine : construit->_machineCoinPushers)
            for (const Trajet& trajet : machine->_trajetBilles)
                if (machine->_idMachine.starts_with(debut) && (chemin == TOUS || trajet->chemin == chemin)) possibles.push_back(trajet);
        // The counter is shared by all tests and grows only when a way was found. With three ways,
        // a counter of 4 gives the second one.
        return possibles.empty() ? Trajet() : possibles[tour_++ % possibles.size()];
    }
    const PlanNiveau::Machine& Plan(const MachineCoinPusher& machine) const {
        const auto& machines = PlanNiveau::Du(niveau).machines;
        // The result is used without a test, so the machine must stand in the plan of this niveau.
        return *std::find_if(machines.begin(), machines.end(), [&](const auto& plan) { return plan.id == machine._idMachine; });
    }
    static Json Pas(const Trajet& trajet) {
        return Json::Object({{"from", trajet->GetMachine()->_idMachine}, {"to", trajet->_idMachineFin->_idMachine}});
    }
    static Json Lampes(const Trajet& trajet, int etat) {
        int nombre = 0;
        // As many lamps as the highest way number plus one: ways 0, 1 and 2 make three. Counting
        // the ways instead would go wrong when several share a number.
        for (const Trajet& autre : trajet->_idMachineFin->_trajetBilles) nombre = std::max(nombre, autre->chemin + 1);
        return Json::ListOf(std::vector(nombre, etat));
    }
    static std::vector<Json> Eteindre(const Json& lampes) {
        // Works on a copy, so the caller keeps its list with all lamps lit. The list may not be
        // empty, or at(0) throws.
        std::vector<Json> etats = lampes.Items();
        etats.at(0) = 0;
        return etats;
    }
    void Jouer(std::vector<Json> pas) { construit->TesteSequence(Json::List(std::move(pas)).Write()); }

    std::string lancer;  ///< a launch to play from the start: a resource
    size_t tour_ = 0;
};

DESCRIBE(EssaiCommandes, EssaiNiveau) {
    FIELD(lancer);
    METHOD(TesteSequence);
    METHOD(TestMangeBille);
    METHOD(TestChangeBille);
    METHOD(TestTrajet);
    METHOD(TestRemplissage);
    METHOD(TestCheminMort);
    METHOD(TestVidage);
    METHOD(TestJackpotBouclier);
    METHOD(TestJackpotAttaque);
    METHOD(TestJackpotBille);
}
