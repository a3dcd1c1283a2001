/*
 * Reads the drawings of levels from their Json resources and keeps each one after its first
 * reading. Du asks Lire for a level it does not have yet; Lire builds the machines with their
 * pipes through LireTuyau, then the edges, and lets OterSansBut remove the pipes without a target.
 */
#include "Scripts/CoinPusher/PlanNiveau.h"

#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Failure.h"
#include "engine/files/Resources.h"

static Vec2 LirePoint(const Json& point) { return {float(point.At(0).Double()), float(point.At(1).Double())}; }

// "A3_7/1" leads past lamp 1, "A3M7/mort" along the dead path.
static PlanNiveau::Tuyau LireTuyau(const std::string& cible, const Json& points, const Json& poids) {
    // "A3_7/1" is cut at 4, into the target "A3_7" and path 1. Without a slash the whole text is
    // the target and the path stays DIRECT.
    const size_t coupe = cible.find('/');
    const std::string chemin = coupe == cible.npos ? "" : cible.substr(coupe + 1);
    PlanNiveau::Tuyau tuyau{cible.substr(0, coupe)};
    if (!chemin.empty()) tuyau.chemin = chemin == "mort" ? PlanNiveau::MORT : atoi(chemin.c_str());
    if (poids) tuyau.poids = int(poids.Int());
    for (const Json& point : points.Items()) tuyau.points.push_back(LirePoint(point));
    return tuyau;
}

/// What leads nowhere is left out, so that the game and the server agree on what is there.
static void OterSansBut(PlanNiveau& plan, const std::string& nom) {
    auto existe = [&plan](const std::string& id) {
        return plan.bords.contains(id) || std::any_of(plan.machines.begin(), plan.machines.end(), [&](const auto& machine) { return machine.id == id; });
    };
    // This needs the machines and edges complete, since a pipe may lead to a machine that comes
    // later in the file.
    for (PlanNiveau::Machine& machine : plan.machines)
        std::erase_if(machine.tuyaux, [&](const PlanNiveau::Tuyau& tuyau) {
            if (existe(tuyau.vers)) return false;
            Hey::LOGError(nom + ": " + machine.id + " leads to " + tuyau.vers + ", which is not there");
            return true;
        });
}

static PlanNiveau Lire(int niveau) {
    const std::string nom = "level " + std::to_string(niveau);
    const Json fichier = Json::Read(Resources::Text("niveaux/" + std::to_string(niveau)).value_or(""));
    PlanNiveau plan;
    for (const auto& [id, lue] : fichier["machines"].Members()) {
        const std::optional<GenreMachine> genre = GenreDe(id);
        if (!genre) {
            Hey::LOGError(nom + ": no kind of machine is called " + id);
            // Pipes that lead to a machine skipped here are removed later by OterSansBut.
            continue;
        }
        PlanNiveau::Machine machine{id, *genre, LirePoint(lue["place"]), lue["aspect"].Text()};
        // The number of pipes read so far is the place of the weight: the first pipe takes weight
        // 0 of the list, the next one weight 1. A missing weight leaves the default of 1.
        for (const auto& [cible, points] : lue["vers"].Members())
            machine.tuyaux.push_back(LireTuyau(cible, points, lue["poids"].At(machine.tuyaux.size())));
        machine.places = int(lue["places"].Int());
        machine.lignes = int(lue["lignes"].Int());
        machine.colonnes = int(lue["colonnes"].Int());
        plan.machines.push_back(std::move(machine));
    }
    if (const Json loup = fichier["loup"]) plan.loup = PlanNiveau::Loup{LirePoint(loup["place"]), loup["aspect"].Text()};
    for (const auto& [nom, point] : fichier["bords"].Members()) plan.bords[nom] = LirePoint(point);
    if (plan.machines.empty()) throw Failure(nom + " cannot be read");
    OterSansBut(plan, nom);
    return plan;
}

const PlanNiveau& PlanNiveau::Du(int niveau) {
    static std::map<int, PlanNiveau> lus;
    // The right side is evaluated first, so when Lire throws, no empty plan stays in the map and
    // the next call tries again. References handed out stay valid, because a std::map does not
    // move its entries when it grows.
    if (!lus.contains(niveau)) lus[niveau] = Lire(niveau);
    return lus.at(niveau);
}
