/*
 * Keeps the state of the mini-game under way in statics and fills it from the server's JSON. Login
 * and buy-back replies both go through FromServerDatas, which hands the data to the parser of the
 * matching game. ClesCommunes reads the keys the games share, but FromServerDatas does not call it
 * itself. ResetMinijeuEnCours returns the shared fields and those of each listed game to their
 * idle values.
 */
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

#include <algorithm>

#include "Scripts/Merge/MiniJeux/Ball/ParamsMiniJeu_GrumboBall.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using M = ParamsMiniJeux;
using X = ExtensionsDico;

MiniJeuxType M::MinijeuActu;
bool M::IsLastLevel;
int M::NiveauActu, M::NiveauPusher, M::CoutRachat, M::CoutRachatLoup;
int M::NbCoupsRestants, M::NbEtoileRecolte, M::NbEtoileTotal, M::NbEtoilesPerteLoup;

// The reset is needed at load: statics start at zero, which would mean Clubs at level 0, and
// MinijeuEnCours would take that for a running game.
PROGRAM_LOAD(ParamsMiniJeux) {
    ParamsMiniJeux::ResetMinijeuEnCours();
    StaticManager::AddResetStaticAction(&ParamsMiniJeux::ResetMinijeuEnCours);
}

// A game missing from this table is neither parsed nor reset.
static constexpr struct {
    MiniJeuxType jeu;
    bool (*parser)(const Json& datas);
    void (*reset)();
} JEUX[] = {
    {MiniJeuxType::Clubs, ParamsMiniJeu_GrumboClubs::FromServerDatas, ParamsMiniJeu_GrumboClubs::ResetVars},
    {MiniJeuxType::Wheel, ParamsMiniJeu_GrumboWheel::FromServerDatas, ParamsMiniJeu_GrumboWheel::ResetVars},
    {MiniJeuxType::Dice, ParamsMiniJeu_GrumboDice::FromServerDatas, ParamsMiniJeu_GrumboDice::ResetVars},
    {MiniJeuxType::Pinball, ParamsMiniJeu_GrumboBall::FromServerDatas, ParamsMiniJeu_GrumboBall::ResetVars},
    {MiniJeuxType::Miner, ParamsMiniJeu_Miner::FromServerDatas, ParamsMiniJeu_Miner::ResetVars},
    {MiniJeuxType::Cash, ParamsMiniJeu_Cashmode::FromServerDatas, ParamsMiniJeu_Cashmode::ResetVars},
};

void M::ResetMinijeuEnCours() {
    Butin::Oublier();
    MinijeuActu = MiniJeuxType::Aucun;
    NiveauActu = NiveauPusher = -1;
    CoutRachat = CoutRachatLoup = NbCoupsRestants = NbEtoileRecolte = NbEtoileTotal = NbEtoilesPerteLoup = 0;
    IsLastLevel = false;
    // Resets all listed games, not just the current one, so nothing depends on MinijeuActu, which
    // is already cleared.
    for (const auto& row : JEUX) row.reset();
}

bool M::FromServerDatas(const Json& datas) {
    MinijeuActu = MiniJeuxType(X::GetInt(datas, "id_jeu"));
    for (const auto& row : JEUX) {
        // Only the matching row's parser runs, since the first test short-circuits. An id without
        // a row, such as -1, runs none and returns true, which is why FromLogin also asks
        // MinijeuEnCours.
        if (row.jeu != MinijeuActu || row.parser(datas)) continue;
        Hey::LOGError("a mini-game that cannot be played: " + datas.Write());
        return false;
    }
    return true;
}

bool M::FromLogin(const std::string& crypted_datas, const std::string& xml_id) {
    if (crypted_datas.empty()) return false;
    Json datas = Json::Read(Vigenere::DecrypteVigenere(crypted_datas, xml_id, false));
    // The tests run in this order so that anything but a JSON object is turned down before the
    // state is touched.
    return datas.IsObject() && FromServerDatas(datas) && MinijeuEnCours();
}

bool M::Rachat(const Json& datas) {
    const Json& state = datas["info_mini_jeu"];
    return state.IsObject() && FromServerDatas(state);
}

bool M::ReponseRapport(const Json& datas) { return X::GetInt(datas, "service_demande") == 1; }

void M::ClesCommunes(const Json& datas) {
    NiveauActu = X::GetInt(datas, "num_niveau");
    NiveauPusher = X::GetInt(datas, "niv_pusher");
    CoutRachat = X::GetInt(datas, "cout_rachat");
    CoutRachatLoup = X::GetInt(datas, "cout_rachat_loup");
    IsLastLevel = X::GetIntBool(datas, "is_niv_last");
    NbCoupsRestants = X::GetInt(datas, "nb_coups_restants");
    NbEtoileRecolte = X::GetInt(datas, "nb_etoiles_recolte");
    NbEtoileTotal = X::GetInt(datas, "nb_etoiles_total");
    NbEtoilesPerteLoup = X::GetInt(datas, "perte_loup");
}

void M::GagnerEtoiles(int gain) {
    int before = NbEtoileRecolte;
    NbEtoileRecolte = std::max(0, before + gain);
    // Records what was really lost, not what was asked: with 3 stars, a gain of -5 leaves 0 and a
    // loss of 3. A later gain of 2 sets the loss back to 0.
    NbEtoilesPerteLoup = gain < 0 ? before - NbEtoileRecolte : 0;
}

std::optional<std::string> M::ToText(const Actions& actions) {
    // No list gives no text, which callers can tell apart from the text of an empty list.
    if (!actions) return {};
    return ExtensionsList::ToStringListe(*actions);
}
