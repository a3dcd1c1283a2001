/*
 * Turns the server's reply into the statics that the pinball reads. A reply without a usable
 * infos_niv is refused before ResetVars, so the earlier values stay.
 */
#include "Scripts/Merge/MiniJeux/Ball/ParamsMiniJeu_GrumboBall.h"

#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"

using M = ParamsMiniJeu_GrumboBall;
using X = ExtensionsDico;

std::vector<int> M::ListItems;
int M::IndexAnimeGauche, M::IndexAnimeDroite, M::IndexPositionFinale;
int M::MultiplicateurGain, M::MultiplicateurRachat, M::NbRebonds, M::GainRebond;

void M::ResetVars() {
    ListItems.clear();
    // -1 stands for a run that was not given; PlaySimulation would take 0 for a real one.
    IndexAnimeGauche = IndexAnimeDroite = IndexPositionFinale = -1;
    MultiplicateurGain = MultiplicateurRachat = NbRebonds = GainRebond = 0;
}

bool M::FromServerDatas(const Json& datas) {
    auto items = X::GetListListInt(datas["infos_niv"]);
    if (!items) return false;
    ResetVars();
    // Keeps the second number of each entry, in slot order: [[1, 50], [2, 20]] gives 50 and 20.
    for (const auto& item : *items) ListItems.push_back(ExtensionsList::GetOrEmpty(item, 1));
    // The left side comes first: [12, 7] gives 12 for the left and 7 for the right. A shorter list
    // leaves both at -1.
    if (auto animes = X::GetListInt(datas, "index_animes"); animes && animes->size() >= 2) {
        IndexAnimeGauche = (*animes)[0];
        IndexAnimeDroite = (*animes)[1];
    }
    IndexPositionFinale = X::GetInt(datas, "sortie");
    MultiplicateurGain = X::GetInt(datas, "multiplicateur");
    MultiplicateurRachat = X::GetInt(datas, "multiplicateur_rachat");
    NbRebonds = X::GetInt(datas, "nb_rebonds");
    GainRebond = X::GetInt(datas, "gain_rebond");
    return true;
}
