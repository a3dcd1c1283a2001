/*
 * Turns the server's account of a level into a ParamsNiveauCoinPusher and passes the parameters on
 * to the machines. FromServerData reads the values, keeps the machines' part as raw Json in
 * _paramsElements and works out what the exit tray can give. InitNumMachines and InitMachines
 * later walk that Json and find each machine by its id.
 */
#include "Scripts/CoinPusher/ParamsNiveauCoinPusher.h"

#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"

ParamsNiveauCoinPusher ParamsNiveauCoinPusher::FromServerData(const Json& data) {
    // Each value has a name in the object form and a place in the list form.
    auto value = [&](const char* key, size_t place) -> const Json& { return data.IsList() ? data.At(place) : data[key]; };
    auto number = [&](const char* key, size_t place) { return TypeFromServer::GetInt(value(key, place)); };

    ParamsNiveauCoinPusher niveau;
    niveau.numNiveau = number("niveau", 0);
    niveau.nbBillesNiveau = number("nb_billes", 1);
    niveau._paramsElements = ExtensionsDico::GetDictionary(value("infos_niveau", 2));
    niveau.billesDansSortie = number("nb_bille_sortie", 3);
    niveau.billesDansTirelire = number("nb_bille_tirelire", 4);
    if (auto gains = ExtensionsDico::GetListListInt(value("gains_en_attente", 5)))
        niveau.GainsBonusEnAttente = GainSlotCP::ListeFrom(*gains);
    niveau.HasJackpot = TypeFromServer::GetInt(data.At(6)) == 1;
    niveau.GainGoldTirelire = number("gain_tirelire", 7);

    int minimum = niveau.NbBillesSortiePourCollecte = ParamsCoinPusher::GetMinBillesSortiePourRecolte(niveau.numNiveau);
    // With a minimum of 1 the whole tray goes: 7 balls give 7. With a minimum of 5, 12 balls give
    // 5, and 4 balls leave BillesCollectables at 0.
    if (niveau.billesDansSortie >= minimum) niveau.BillesCollectables = minimum == 1 ? niveau.billesDansSortie : minimum;
    return niveau;
}

bool ParamsNiveauCoinPusher::IsSortieCollectable() const {
    // From ModelPusher::NiveauMax on, the tray cannot be collected, however full it is.
    return billesDansSortie >= NbBillesSortiePourCollecte && numNiveau < ModelPusher::NiveauMax;
}

template <class F>
static void ForEachMachine(const Json& elements, const std::vector<Ref<MachineCoinPusher>>& machines, F call) {
    // An id without a machine is passed over, and a machine whose id is not listed gets no call.
    // Empty references are skipped, and if two machines share an id only the first is served.
    for (const auto& [id, param] : elements.Members())
        for (const auto& machine : machines)
            if (machine && machine->IsSameId(id)) {
                call(*machine, param);
                break;
            }
}

void ParamsNiveauCoinPusher::InitNumMachines(const std::vector<Ref<MachineCoinPusher>>& machines) const {
    ForEachMachine(_paramsElements, machines, [&](MachineCoinPusher& machine, const Json&) { machine.SetNumNiveau(numNiveau); });
}

void ParamsNiveauCoinPusher::InitMachines(const std::vector<Ref<MachineCoinPusher>>& machines) const {
    ForEachMachine(_paramsElements, machines,
                   [](MachineCoinPusher& machine, const Json& param) { machine.SetParam(ExtensionsDico::GetList(param)); });
}
