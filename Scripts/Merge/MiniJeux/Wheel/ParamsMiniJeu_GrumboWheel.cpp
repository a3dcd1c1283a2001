/*
 * Holds the state of one wheel game in statics: the segments, the draws still to be played and the
 * log of what was done. FromServerDatas fills them, GetTirage takes the draws from the front, and
 * both it and CollecteJetonParcours add to the log that GetListeActionsNiveaux hands out as text.
 * Draws are stored only together with a log, which GetTirage relies on.
 */
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"

#include <algorithm>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"

using M = ParamsMiniJeu_GrumboWheel;
using P = ParamsMiniJeux;

std::vector<InfoPieceMiniJeuNew> M::ListItems;
bool M::DevantLaRoue;
int M::NbJetonsAvantLaRoue, M::NbJetonsApresLaRoue;
static std::vector<std::vector<int>> ListeTirages;  // [stop, gold, stars]
static P::Actions ListeActionsNiv;                  // 1 for a spin, 0 for a token

void M::ResetVars() {
    ListItems.clear();
    ListeTirages.clear();
    ListeActionsNiv.reset();
    DevantLaRoue = false;
    NbJetonsAvantLaRoue = NbJetonsApresLaRoue = 0;
}

bool M::FromServerDatas(const Json& datas) {
    // Returns before the state below is replaced.
    if (P::ReponseRapport(datas)) return true;
    P::ClesCommunes(datas);
    auto segments = ExtensionsDico::GetListListInt(datas["info_niv"]);
    if (!segments || segments->empty()) return false;
    ListItems = InfoPieceMiniJeuNew::ListeFrom(*segments);
    auto tirages = ExtensionsDico::GetListListInt(datas["tirages"]);
    auto actions = ExtensionsDico::GetListInt(datas, "actions_valides");
    // An empty list of draws passes only when EncoreDesCoups() is false.
    if (!tirages || !actions || (tirages->empty() && P::EncoreDesCoups())) return false;
    ListeTirages = *tirages;
    ListeActionsNiv = actions;
    DevantLaRoue = ExtensionsDico::GetIntBool(datas, "arrive_roue");
    NbJetonsAvantLaRoue = ExtensionsDico::GetInt(datas, "jetons_avant");
    NbJetonsApresLaRoue = ExtensionsDico::GetInt(datas, "jetons_apres");
    return true;
}

M::Tirage M::GetTirage() {
    if (ListeTirages.empty()) return {};
    std::vector<int> pris = ExtensionsList::RemoveFirst(ListeTirages);
    // A draw [3, 50, 2] stops at segment 3 with 50 gold and 2 stars.
    Tirage tirage{ExtensionsList::GetOrEmpty(pris, 0), ExtensionsList::GetOrEmpty(pris, 1),
                  ExtensionsList::GetOrEmpty(pris, 2)};
    ListeActionsNiv->push_back(1);
    --P::NbCoupsRestants;
    P::GagnerEtoiles(tirage.gainEtoiles);
    // A gain of -1 counts as 0, so no gold is taken away.
    Butin::Prendre({.gold = std::max(tirage.gainGold, 0)});
    if (!ListeTirages.empty()) ActionsMiniJeu::ActionMinijeu();  // the last one goes with the game's end
    return tirage;
}

void M::CollecteJetonParcours() {
    if (ListeActionsNiv) ListeActionsNiv->push_back(0);
    Butin::Prendre({.jetons = 1});
    if (!ListeTirages.empty()) ActionsMiniJeu::ActionMinijeuDelayed();
}

// The log may arrive from the server with earlier entries: {0, 1, 0} gives 2 tokens right after a
// resume.
int M::NbJetonsPris() { return ListeActionsNiv ? int(std::ranges::count(*ListeActionsNiv, 0)) : 0; }

std::optional<std::string> M::GetListeActionsNiveaux() { return P::ToText(ListeActionsNiv); }
