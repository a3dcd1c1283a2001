/*
 * Reads one claw level from the table of levels and can write it out in the server's format.
 * Params lists the objects in the order of places, so an index means the same object in the scene
 * and in the list.
 */
#include "Scripts/Merge/MiniJeux/Miner/PlanMiner.h"

#include <algorithm>
#include <array>

#include "Scripts/CoinPusher/GainSlotCP.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/files/Resources.h"

using X = ExtensionsDico;

bool PlaceMiner::EstAnimal() const {
    static constexpr std::array animaux = {"Taupe", "ChauveSouris", "Poisson", "Tortue", "Chariot", "Fee", "Perroquet"};
    return std::find(animaux.begin(), animaux.end(), objet) != animaux.end();
}

PlanMiner PlanMiner::De(int niveau) {
    const Json niveaux = Json::Read(Resources::Text("niveaux/pince").value_or(""));
    // Levels repeat past the end: of ten, number 12 gives entry 2. Negative numbers give entry 0,
    // and the lower bound of 1 avoids a division by zero when the table is empty.
    const Json& lu = niveaux.At(size_t(std::max(niveau, 0)) % std::max<size_t>(niveaux.Items().size(), 1));
    PlanMiner plan;
    plan.duree = X::GetInt(lu, "duree", 60);
    plan.diamants = X::GetIntBool(lu, "diamants");
    plan.bonus = X::GetIntBool(lu, "bonus");
    plan.pinces = X::GetListInt(lu, "pinces").value_or(std::vector<int>());
    plan.pinces.resize(2, -1);
    plan.gains = X::GetListInt(lu, "gains").value_or(std::vector<int>());
    // This order fixes each place's index, which the links use.
    for (const char* liste : {"choses", "obstacles"})
        for (const Json& p : lu[liste].Items())
            plan.places.push_back({p.At(0).Text(), float(p.At(1).Double()), float(p.At(2).Double()), float(p.At(3).Double()),
                                   int(p.At(4).Int()), p.At(5) ? int(p.At(5).Int()) : -1, liste[0] == 'o'});
    return plan;
}

Json PlanMiner::Params() const {
    Json objets = Json::List();
    int total = 0;
    for (const PlaceMiner& place : places) {
        using enum TypeGainSTD;
        const TypeGainSTD type = !place.obstacle ? Gold : place.EstBonus() ? MinerBonus : MinerCaillou;
        // An animal's taille is a width, not a picture, so 0 is sent.
        objets.Add(Json::List({1, place.EstAnimal() ? 0 : int(place.taille), place.gain, int(type)}));
        if (!place.obstacle) total += place.gain;
    }
    return Json::List({objets, Json::ListOf(gains), int(diamants), total});
}
