/*
 * Keeps the prizes of the card game and the draws sent by the server, and plays a draw in two
 * steps. The length of the first draw is the state: three entries before the first choice, two
 * before the last. NbCartesAAfficher reads it, and GetTirage shortens it and reports the step.
 */
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"

#include <algorithm>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"

using M = ParamsMiniJeu_GrumboClubs;
using P = ParamsMiniJeux;

std::vector<InfoPieceMiniJeuNew> M::ListItems;
std::vector<int> M::CartesEliminees;
// A draw is [cards to eliminate, cards left, result], and without its first entry once that step was taken.
static std::vector<std::vector<std::vector<int>>> ListeTirages;
static P::Actions ListeActionsNiv;

void M::ResetVars() {
    ListItems.clear();
    CartesEliminees.clear();
    ListeTirages.clear();
    ListeActionsNiv.reset();
}

bool M::FromServerDatas(const Json& datas) {
    if (P::ReponseRapport(datas)) return true;
    P::ClesCommunes(datas);
    auto cartes = ExtensionsDico::GetListListInt(datas["info_niv"]);
    if (!cartes || cartes->empty()) return false;
    ListItems = InfoPieceMiniJeuNew::ListeFrom(*cartes);
    auto tirages = ExtensionsDico::GetListListListInt(datas, {"tirages"});
    auto actions = ExtensionsDico::GetListInt(datas, "actions_valides");
    // An empty list of draws is accepted only when no turns are left to play.
    if (!datas["tirages"].IsList() || !tirages || !actions || (tirages->empty() && P::EncoreDesCoups())) return false;
    ListeTirages = *tirages;
    ListeActionsNiv = actions;

    CartesEliminees.clear();
    if (ListeTirages.empty() || ListeTirages[0].size() != 2) return true;
    // A draw of two entries is halfway through, and its first entry holds the cards left. If that
    // is 1 and 3, cards 0 and 2 were eliminated.
    const std::vector<int>& restent = ListeTirages[0][0];
    for (int carte = 0; carte < 4; ++carte)
        if (std::find(restent.begin(), restent.end(), carte) == restent.end()) CartesEliminees.push_back(carte);
    return true;
}

M::Tirage M::GetTirage() {
    if (ListeTirages.empty() || ListeTirages[0].size() < 2) return {};
    // From [[0,2],[1,3],[3]] the first call returns cards 0 and 2. The second takes [1,3], finds
    // the result alone, drops the whole draw and returns card 1 with result 3.
    Tirage pris{ExtensionsList::RemoveFirst(ListeTirages[0]), {}};
    P::NbEtoilesPerteLoup = 0;
    if (ListeTirages[0].size() == 1) {
        pris.resultat = ExtensionsList::RemoveFirst(ListeTirages)[0];
        --P::NbCoupsRestants;
        P::GagnerEtoiles(ExtensionsList::GetOrEmpty(*pris.resultat, 2));
        const int gagnee = ExtensionsList::GetOrEmpty(*pris.resultat, 0);
        std::erase(pris.cartes, gagnee);
        if (size_t(gagnee) < ListItems.size()) Butin::Prendre({.gold = ListItems[gagnee]._gainGold});
        CartesEliminees.clear();
    } else {
        for (size_t i = 0; i < 2 && i < pris.cartes.size(); ++i) CartesEliminees.push_back(pris.cartes[i]);
    }
    // The list of actions is set whenever there are draws: FromServerDatas fills both and
    // ResetVars clears both.
    ListeActionsNiv->push_back(1);
    ActionsMiniJeu::ActionMinijeu();
    return pris;
}

int M::NbCartesAAfficher() { return !ListeTirages.empty() && ListeTirages[0].size() == 3 ? 4 : 2; }
std::optional<std::string> M::GetListeActionsNiveaux() { return P::ToText(ListeActionsNiv); }
