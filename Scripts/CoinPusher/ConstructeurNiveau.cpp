/*
 * Turns the plan of a level into live objects in two passes: first every machine is placed, then
 * the pipes between them are drawn. Arrivals are stored on the machine that a pipe leads to, and
 * departures are handed to the machine that it leaves. From the arrivals each machine then learns
 * the paths one step further back. Pictures are changed and the level is switched on last, when
 * nothing more is added to it.
 */
#include "Scripts/CoinPusher/ConstructeurNiveau.h"

#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MangeBille.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCommun.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Failure.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"

namespace {

// Holds what one construction needs and serves for one level: a second call of Construire would
// place everything again in the same object.
class Chantier {
public:
    Chantier(int numero, Ref<SceneObject> parent) : plan_(PlanNiveau::Du(numero)) {
        Ref<SceneObject> modele = Templates::Load("Machines/Niveau");
        if (!modele) throw Failure("there is no template of a level");
        // Inactive until it is whole: its components wake with all that they name
        objet_ = Scene::Create("Niveau" + std::to_string(numero), parent, false);
        // The level's component is copied from the template onto the new object; the template
        // itself stays untouched.
        niveau_ = Scene::Copy(modele->Get<NiveauCoinPusher>(), objet_);
        niveau_->numNiveau = numero;
    }

    Ref<NiveauCoinPusher> Construire() {
        for (const PlanNiveau::Machine& machine : plan_.machines) Poser(machine);
        // Needs a pass of its own, as a pipe may lead to a machine that comes later in the plan.
        for (const PlanNiveau::Machine& machine : plan_.machines) Relier(machine);
        AmenerLoup();
        for (const auto& [id, machine] : machines_) {
            // For each path that arrives here, takes the machine that it names and adds the paths
            // arriving there. All pipes must be linked by now, or the list would have gaps.
            // Duplicates are kept.
            for (const Ref<TrajetBille>& arrivee : machine->_trajetBilles)
                for (const Ref<TrajetBille>& avant : arrivee->GetMachine()->_trajetBilles)
                    machine->_trajetsPrecedent.push_back(avant);
            niveau_->_machineCoinPushers.push_back(machine);
        }
        niveau_->animationFleches = objet_->GetAll<AnimationFlechesTuyau>();
        if (Ref<SceneObject> fond = niveau_->Object().FindChild("Fond")) Templates::Instantiate("Mondes/Air" + std::to_string(niveau_->numNiveau), fond);
        // Comes after machines, pipes, wolf and background, because it changes only the pictures
        // that are already below the object.
        ConstructeurNiveau::Habiller(*objet_, niveau_->numNiveau);
        objet_->SetActive(true);
        return niveau_;
    }

private:
    // The wolf may come from the plan or from within a machine's template, so he is looked for in
    // the whole level after the plan's own is added. Each MangeBille gets the same one; without a
    // wolf none is set.
    void AmenerLoup() {
        if (plan_.loup) {
            const auto loup = Templates::Instantiate<AnimationReserveLoup>("Machines/" + plan_.loup->aspect, objet_);
            loup->Object().SetLocalPosition(plan_.loup->place);
            loup->PlayIddle();  // he has no reserve to pull at
        }
        if (const auto loup = objet_->GetInChildren<AnimationReserveLoup>(true))
            for (const auto& [id, machine] : machines_)
                if (const auto mangeur = machine.As<MangeBille>()) mangeur->SetLoup(loup);
    }

    void Poser(const PlanNiveau::Machine& plan) {
        // Without an aspect the first three letters of the id choose the template: "REP_1" gives
        // "Machines/REP".
        const std::string modele = "Machines/" + (plan.aspect.empty() ? plan.id.substr(0, 3) : plan.aspect);
        const Ref<MachineCoinPusher> machine = Templates::Instantiate<MachineCoinPusher>(modele, niveau_->Object());
        // A missing template costs the level one machine, not the whole construction: Trouver
        // won't find it later, and Relier skips its pipes.
        if (!machine) return Hey::LOGWarning("a level goes without " + plan.id + ": there is no machine in the template " + modele);
        machine->Object().name = machine->_idMachine = plan.id;
        machine->Object().SetLocalPosition(plan.place);
        machines_.emplace_back(plan.id, machine);

        // Tries the machine against the type of the field that it is given and leaves the field
        // alone if it doesn't fit. When several machines fit the same field, the last in the plan
        // stays.
        auto retenir = [&machine](auto& place) {
            if (auto sienne = machine.As<std::remove_reference_t<decltype(*place)>>()) place = sienne;
        };
        retenir(niveau_->_startMachine);
        retenir(niveau_->machineTirelire);
        retenir(niveau_->machineBonus);
        retenir(niveau_->machineSortie);
        retenir(niveau_->GetNiveauCommun()->repartiteurFin);
    }

    // Gives an empty reference for an id that was not placed; Relier relies on this to tell a
    // machine from a border or a gap.
    Ref<MachineCoinPusher> Trouver(const std::string& id) const {
        for (const auto& [nom, machine] : machines_)
            if (nom == id) return machine;
        return {};
    }

    /// Pipes end in a machine's middle, or at its object of this name: at the nearest when it has several.
    Vec2 Bout(const Ref<MachineCoinPusher>& machine, const std::string& nom, Vec2 depuis) const {
        auto place = [this](const SceneObject& objet) { return niveau_->Object().ToLocal(objet.Position()).xy(); };
        std::optional<Vec2> proche;
        // Distances are measured in the level's own coordinates. Seen from (0, 0), an object at
        // (1, 1) wins over one at (3, 4), about 1.4 against 5; at equal distance the first one
        // stays.
        for (const SceneObject* bout : machine->Object().Children())
            if (bout->name == nom && (!proche || (place(*bout) - depuis).Length() < (*proche - depuis).Length())) proche = place(*bout);
        return proche.value_or(place(machine->Object()));
    }
    // Names the object of the arriving machine at which a pipe ends. A number that is neither
    // constant becomes part of the name, as 2 in "Entree2".
    static std::string Porte(const PlanNiveau::Tuyau& tuyau) {
        switch (tuyau.chemin) {
            case PlanNiveau::DIRECT: return "Entree";
            case PlanNiveau::MORT: return "EntreeMort";
            default: return "Entree" + std::to_string(tuyau.chemin);
        }
    }

    void Relier(const PlanNiveau::Machine& plan) {
        const Ref<MachineCoinPusher> depart = Trouver(plan.id);
        if (!depart) return;
        std::vector<Ref<TrajetBille>> sorties;
        for (const PlanNiveau::Tuyau& tuyau : plan.tuyaux) {
            const Ref<MachineCoinPusher> arrivee = Trouver(tuyau.vers);
            // A pipe to an unknown id is dropped, unless the plan lists that id as a border: then
            // it ends at the border's point and has no arriving machine.
            if (!arrivee && !plan_.bords.contains(tuyau.vers)) continue;
            const Vec2 debut = Bout(depart, "Sortie", {});
            std::vector<Vec3> points{debut};
            points.insert(points.end(), tuyau.points.begin(), tuyau.points.end());
            // The entrance is chosen from the last point before it, not from the start: with a
            // start at (0, 0) and one bend at (2, -3), the nearest to (2, -3) is taken.
            points.push_back(arrivee ? Bout(arrivee, Porte(tuyau), points.back().xy()) : plan_.bords.at(tuyau.vers));

            const Ref<TrajetBille> trajet = Templates::Instantiate<TrajetBille>("Machines/Tuyau", niveau_->Object());
            trajet->Object().name = plan.id + ">" + tuyau.vers;
            trajet->_idMachineDepart = depart;
            trajet->_idMachineFin = arrivee;
            trajet->chemin = tuyau.chemin;
            trajet->_waypoints->smoothPoints = std::move(points);
            trajet->_waypoints->Arrondir();
            trajet->Tracer(trajet->Object());
            if (arrivee) arrivee->_trajetBilles.push_back(trajet);
            sorties.push_back(trajet);
            // The pipe is already counted here, so the start machine's first one gives 1 and
            // false, its second 2 and true. Dropped pipes don't count.
            if (Ref<Repartiteur> repartiteur = arrivee.As<Repartiteur>(); repartiteur && depart == niveau_->_startMachine)
                repartiteur->repartiteurADroite = sorties.size() > 1;
        }
        // Called once for each placed machine, even with no pipes, when all its departures are
        // known.
        depart->Monter(plan, sorties);
    }

    const PlanNiveau& plan_;
    Ref<SceneObject> objet_;
    Ref<NiveauCoinPusher> niveau_;
    // In the order of the plan, which the level's own list of machines takes over.
    std::vector<std::pair<std::string, Ref<MachineCoinPusher>>> machines_;
};

}  // namespace

Ref<NiveauCoinPusher> ConstructeurNiveau::Construire(int niveau, Ref<SceneObject> parent) {
    return Chantier(niveau, std::move(parent)).Construire();
}

// Changes only the folder in a picture's name: in level 2 "niveau0/x" becomes "niveau2/x".
// Pictures from other folders stay, and a second call finds nothing left to change.
void ConstructeurNiveau::Habiller(const SceneObject& objet, int niveau) {
    constexpr std::string_view PREMIER = "niveau0/", BILLE = "niveau0/bille";  // a ball is gold in every world
    if (niveau == 0) return;
    for (const Ref<SpriteRenderer>& dessin : objet.GetAll<SpriteRenderer>())
        if (const Shared<Sprite>& sprite = dessin->ShownSprite(); sprite && sprite->name.starts_with(PREMIER) && sprite->name != BILLE)
            dessin->SetSprite(Sprite::Named("niveau" + std::to_string(niveau) + "/" + sprite->name.substr(PREMIER.size())));
}
