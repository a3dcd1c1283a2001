/*
 * Holds the cave's gifts in shelf order and finds them by position, a number separate from
 * position_affichage, which only sorts them. FromPHPDatas rebuilds the list, while MajCadeau puts
 * a new object in one slot. Whoever still holds the former pointer keeps the old gift, unchanged.
 */
#include "Scripts/Caverne/ModelCaverne.h"

#include <algorithm>

#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

using M = ModelCaverne;

int M::EtatCaverne = AtLoad(EtatCaverne, 1);
int M::CadeauCher = AtLoad(CadeauCher);
M::Cadeaux M::ListeCadeaux = AtLoad(ListeCadeaux);

void M::FromPHPDatas(const Json& datas) {
    if (!datas.IsObject()) return;
    EtatCaverne = ExtensionsDico::GetInt(datas, "etat_caverne");
    ListeCadeaux.clear();
    for (const Json& cadeau : datas["liste_cadeaux"].Items())
        if (cadeau.IsObject()) ListeCadeaux.push_back(std::make_shared<ModelCadeauCaverne>(ModelCadeauCaverne::FromDictionary(cadeau)));
    // A stable sort, so gifts with the same shelf place stay in the server's order.
    std::ranges::stable_sort(ListeCadeaux, {}, [](const auto& cadeau) { return cadeau->position_affichage; });
}

static auto Chercher(auto& cadeaux, int pos) {
    return std::ranges::find_if(cadeaux, [pos](const auto& cadeau) { return cadeau->position == pos; });
}

std::shared_ptr<ModelCadeauCaverne> M::GetCadeau(int pos) {
    const auto cadeau = Chercher(ListeCadeaux, pos);
    if (cadeau != ListeCadeaux.end()) return *cadeau;
    Hey::LOGError(fmt::format("GetCadeau({} position cadeau inconnue", pos));
    return nullptr;
}

void M::MajCadeau(const ModelCadeauCaverne& cadeau) {
    const auto ancien = Chercher(ListeCadeaux, cadeau.position);
    // A gift with an unknown position is dropped, not added.
    if (ancien != ListeCadeaux.end()) *ancien = std::make_shared<ModelCadeauCaverne>(cadeau);
}

// Only unlocked gifts count. If a step needs 5 keys and 3 are given, 2 of its type in the player's
// collection are enough.
bool M::CanCompleteEtapeCadeau() {
    return std::ranges::any_of(ListeCadeaux, [](const auto& cadeau) {
        return cadeau->CadeauEnCours &&
               ModelCollections::GetNbCle(cadeau->EtapeActuType) >= cadeau->EtapeActuNbObjectif - cadeau->EtapeActuNbActu;
    });
}
