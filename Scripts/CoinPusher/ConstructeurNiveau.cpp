#include "Scripts/CoinPusher/ConstructeurNiveau.h"

#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCommun.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Failure.h"
#include "engine/data/Templates.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/SpriteRenderer.h"

namespace {

// A smooth line through the points, as places at equal distances: a ball then keeps its speed from one to the next.
std::vector<Vec3> Lisser(const std::vector<Vec2>& points) {
    constexpr int FINESSE = 12;
    constexpr float PAS = 0.07f;
    auto at = [&](int i) { return points[std::clamp(i, 0, int(points.size()) - 1)]; };
    std::vector<Vec2> fins;
    for (int i = 0; i + 1 < int(points.size()); ++i)
        for (int k = 0; k < FINESSE; ++k) {
            const float t = float(k) / FINESSE, t2 = t * t, t3 = t2 * t;
            fins.push_back((at(i) * 2 + (at(i + 1) - at(i - 1)) * t + (at(i - 1) * 2 - at(i) * 5 + at(i + 1) * 4 - at(i + 2)) * t2 +
                            (at(i) * 3 - at(i - 1) - at(i + 1) * 3 + at(i + 2)) * t3) * 0.5f);
        }
    fins.push_back(points.back());

    float longueur = 0;
    for (size_t i = 1; i < fins.size(); ++i) longueur += (fins[i] - fins[i - 1]).Length();
    const int morceaux = std::max(1, int(std::round(longueur / PAS)));
    std::vector<Vec3> places{fins.front()};
    float parcouru = 0;
    for (size_t i = 1; i < fins.size(); ++i) {
        const float morceau = (fins[i] - fins[i - 1]).Length();
        for (float but; (but = longueur * places.size() / morceaux) <= parcouru + morceau && int(places.size()) < morceaux;)
            places.push_back(Lerp(fins[i - 1], fins[i], (but - parcouru) / morceau));
        parcouru += morceau;
    }
    places.push_back(fins.back());
    return places;
}

class Chantier {
public:
    Chantier(int numero, Ref<SceneObject> parent) : plan_(PlanNiveau::Du(numero)) {
        Ref<SceneObject> modele = Templates::Load("Machines/Niveau");
        if (!modele) throw Failure("there is no template of a level");
        // Inactive until it is whole: its components wake with all that they name
        objet_ = Scene::Create("Niveau" + std::to_string(numero), parent, false);
        niveau_ = Scene::Copy(modele->Get<NiveauCoinPusher>(), objet_);
        niveau_->numNiveau = numero;
    }

    Ref<NiveauCoinPusher> Construire() {
        for (const PlanNiveau::Machine& machine : plan_.machines) Poser(machine);
        for (const PlanNiveau::Machine& machine : plan_.machines) Relier(machine);
        for (const auto& [id, machine] : machines_) {
            for (const Ref<TrajetBille>& arrivee : machine->_trajetBilles)
                for (const Ref<TrajetBille>& avant : arrivee->GetMachine()->_trajetBilles)
                    machine->_trajetsPrecedent.push_back(avant);
            niveau_->_machineCoinPushers.push_back(machine);
        }
        ConstructeurNiveau::Habiller(*objet_, niveau_->numNiveau);
        objet_->SetActive(true);
        return niveau_;
    }

private:
    void Poser(const PlanNiveau::Machine& plan) {
        const std::string modele = "Machines/" + (plan.aspect.empty() ? plan.id.substr(0, 3) : plan.aspect);
        const Ref<MachineCoinPusher> machine = Templates::Instantiate<MachineCoinPusher>(modele, niveau_->Object());
        if (!machine) return Hey::LOGWarning("a level goes without " + plan.id + ": there is no machine in the template " + modele);
        machine->Object().name = machine->_idMachine = plan.id;
        machine->Object().SetLocalPosition(plan.place);
        machines_.emplace_back(plan.id, machine);

        auto retenir = [&machine](auto& place) {
            if (auto sienne = machine.As<std::remove_reference_t<decltype(*place)>>()) place = sienne;
        };
        retenir(niveau_->_startMachine);
        retenir(niveau_->machineTirelire);
        retenir(niveau_->machineBonus);
        retenir(niveau_->machineSortie);
        retenir(niveau_->GetNiveauCommun()->repartiteurFin);
    }

    Ref<MachineCoinPusher> Trouver(const std::string& id) const {
        for (const auto& [nom, machine] : machines_)
            if (nom == id) return machine;
        return {};
    }

    /// Pipes end in a machine's middle, or where it has an object of this name.
    Vec2 Bout(const Ref<MachineCoinPusher>& machine, const char* nom) const {
        const Ref<SceneObject> bout = machine->Object().FindChild(nom);
        return niveau_->Object().ToLocal((bout ? *bout : machine->Object()).Position()).xy();
    }

    void Relier(const PlanNiveau::Machine& plan) {
        const Ref<MachineCoinPusher> depart = Trouver(plan.id);
        if (!depart) return;
        std::vector<Ref<TrajetBille>> sorties;
        for (const PlanNiveau::Tuyau& tuyau : plan.tuyaux) {
            const Ref<MachineCoinPusher> arrivee = Trouver(tuyau.vers);
            if (!arrivee && !plan_.bords.contains(tuyau.vers)) continue;
            const Vec2 fin = arrivee ? Bout(arrivee, "Entree") : plan_.bords.at(tuyau.vers);
            std::vector<Vec2> points{Bout(depart, "Sortie")};
            points.insert(points.end(), tuyau.points.begin(), tuyau.points.end());
            points.push_back(fin);

            const Ref<TrajetBille> trajet = Templates::Instantiate<TrajetBille>("Machines/Tuyau", niveau_->Object());
            trajet->Object().name = plan.id + ">" + tuyau.vers;
            trajet->_idMachineDepart = depart;
            trajet->_idMachineFin = arrivee;
            trajet->_waypoints->smoothPoints = Lisser(points);
            for (const Ref<LineRenderer>& trait : trajet->Object().GetAll<LineRenderer>()) trait->points = trajet->_waypoints->smoothPoints;
            if (arrivee) arrivee->_trajetBilles.push_back(trajet);
            sorties.push_back(trajet);
            if (Ref<Repartiteur> repartiteur = arrivee.As<Repartiteur>(); repartiteur && depart == niveau_->_startMachine)
                repartiteur->repartiteurADroite = sorties.size() > 1;
        }
        depart->Monter(plan, sorties);
    }

    const PlanNiveau& plan_;
    Ref<SceneObject> objet_;
    Ref<NiveauCoinPusher> niveau_;
    std::vector<std::pair<std::string, Ref<MachineCoinPusher>>> machines_;
};

}  // namespace

Ref<NiveauCoinPusher> ConstructeurNiveau::Construire(int niveau, Ref<SceneObject> parent) {
    return Chantier(niveau, std::move(parent)).Construire();
}

void ConstructeurNiveau::Habiller(const SceneObject& objet, int niveau) {
    constexpr std::string_view PREMIER = "niveau0/";
    if (niveau == 0) return;
    for (const Ref<SpriteRenderer>& dessin : objet.GetAll<SpriteRenderer>())
        if (const Shared<Sprite>& sprite = dessin->ShownSprite(); sprite && sprite->name.starts_with(PREMIER))
            dessin->SetSprite(Sprite::Named("niveau" + std::to_string(niveau) + "/" + sprite->name.substr(PREMIER.size())));
}
