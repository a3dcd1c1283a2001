/*
 * Keeps in static tables what the server tells of the shared daily bonus, and answers the screens
 * from them. FromServerDatas fills the tables from one list of six parts; FromRecolte goes through
 * it first, then notes what was collected and updates the player's purse. A game is an index into
 * these tables, and a query given an index without data answers with a default instead of reading
 * out of bounds.
 */
#include "Scripts/Social/ModelInfosMultibonus.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Statics.h"

using M = ModelInfosMultibonus;
using X = ExtensionsDico;

bool M::AfficheTuto, M::BonusActif;
int M::NumEtapeMultibonus;
std::vector<int> M::JeuxDispos, M::infos_recoltes;
std::vector<std::string> M::SINGULAR_LINKS;
M::Recolte M::last_recolte;

static std::vector<ModelInfoMultibonus> infos_jeux;  // by game
static std::vector<int> disponibilite;               // by game: 1 when it is offered
static int prochaine_rotation;                       // server time
static std::vector<std::vector<ParamGainsMultibonus>> params_gains = AtLoad(params_gains);  // by game and day

// Resets once at load, then registers the same function so that StaticManager can run it again.
PROGRAM_LOAD(ModelInfosMultibonus) {
    ModelInfosMultibonus::ResetStatics();
    StaticManager::AddResetStaticAction(&ModelInfosMultibonus::ResetStatics);
}

void M::ResetStatics() {
    SINGULAR_LINKS.clear();
    JeuxDispos.clear();
    infos_jeux.clear();
    disponibilite.clear();
    infos_recoltes.clear();
    NumEtapeMultibonus = 0;
    AfficheTuto = BonusActif = false;
    prochaine_rotation = 0;
    ResetRecolte();
}

// What the server tells

ModelInfoMultibonus ModelInfoMultibonus::FromDatas(const Json& datas) {
    // The six values are read by their position: the order of the server's list counts here, not
    // the order of the fields in the struct.
    ModelInfoMultibonus infos;
    infos.jour_actu = TypeFromServer::GetInt(datas.At(0));
    infos.objectif_actu = TypeFromServer::GetInt(datas.At(1));
    infos.objectif_a_faire = TypeFromServer::GetInt(datas.At(2));
    infos.etat_recolte = TypeFromServer::GetInt(datas.At(3));
    infos.rotation_jour = TypeFromServer::GetInt(datas.At(4)) == 1;
    infos.type_objectif = TypeObjectif(TypeFromServer::GetInt(datas.At(5)));
    return infos;
}

std::string ModelInfoMultibonus::ToString() const {
    return fmt::format("jour_actu: {}, etat_recolte: {}, objectif_actu: {}, objectif_a_faire: {}, type_objectif: {}, rotation_jour: {}",
                       jour_actu, etat_recolte, objectif_actu, objectif_a_faire, EnumName(type_objectif), rotation_jour ? "True" : "False");
}

ParamGainsMultibonus ParamGainsMultibonus::FromList(const Json& datas) {
    return {TypeFromServer::GetInt(datas.At(0)), TypeGain(TypeFromServer::GetInt(datas.At(1)))};
}

// The last collection is wiped first, even when the list is then refused. A list of fewer than six
// parts is refused before any table changes.
void M::FromServerDatas(const Json& liste) {
    constexpr size_t VALEURS = 6;
    ResetRecolte();
    if (!liste.IsList()) return Hey::LOGError("ModelInfosMultibonus::FromServerDatas DATA NULL");
    if (liste.Items().size() < VALEURS)
        return Hey::LOGError("DATA DOES NOT CONTAINS ALL NEEDED DATAS : " + std::to_string(liste.Items().size()));

    // Parts 0 and 5 replace their tables when they are lists, and otherwise leave the former ones
    // standing. Parts 2 and 4 become empty when they give no list of numbers.
    if (const Json& jeux = liste.At(0); jeux.IsList()) {
        infos_jeux.clear();
        for (const Json& jeu : jeux.Items())
            if (jeu.IsList()) infos_jeux.push_back(ModelInfoMultibonus::FromDatas(jeu));
    }
    prochaine_rotation = TypeFromServer::GetInt(liste.At(1));
    disponibilite = X::GetListInt(liste.At(2)).value_or(std::vector<int>());
    BonusActif = TypeFromServer::GetInt(liste.At(3)) == 1;
    // An active bonus has its introduction behind it. An inactive one leaves AfficheTuto as it
    // was.
    if (BonusActif) AfficheTuto = false;
    infos_recoltes = X::GetListInt(liste.At(4)).value_or(std::vector<int>());
    if (const Json& jeux = liste.At(5); jeux.IsList()) {
        params_gains.clear();
        for (const Json& jours : jeux.Items()) {
            auto& gains = params_gains.emplace_back();
            for (const Json& jour : jours.Items()) gains.push_back(ParamGainsMultibonus::FromList(jour));
        }
    }
    // Must come after disponibilite is read, since IsJeuDispo looks there. With {0, 1, 0, 1} the
    // result is 1, 2 and 3: CE_JEU, which is 2, gets in whatever its own value.
    JeuxDispos.clear();
    for (int jeu = 0; jeu < int(disponibilite.size()); ++jeu)
        if (IsJeuDispo(jeu)) JeuxDispos.push_back(jeu);
}

void M::FromRecolte(const Json& block) {
    if (!block.IsObject()) return Hey::LOGError("DATA NULL");
    // Goes first because it empties last_recolte: gains noted earlier would be lost. So an answer
    // without a collection leaves last_recolte blank.
    FromServerDatas(block["infos_multibonus"]);
    if (!X::GetIntBool(block, "recolte")) return;
    last_recolte.type = ParamGainsMultibonus::TypeGain(X::GetInt(block, "type_gain"));
    last_recolte.status = X::GetString(block, "status");
    // "nb_apres" is the new total, so it replaces the player's count and is not added to it. With
    // any other type the amounts below stay at 0, while type and status are already set.
    switch (last_recolte.type) {
        case ParamGainsMultibonus::GOLD: ModelJoueur::gold = X::GetInt(block, "nb_apres"); break;
        case ParamGainsMultibonus::JETONS: ModelJoueur::jetons = X::GetInt(block, "nb_apres"); break;
        default: return;  // a currency of another game
    }
    last_recolte.gem = X::GetInt(block, "gain_gem");
    last_recolte.tirelire = X::GetInt(block, "gain_tirelire");
    last_recolte.jeton = X::GetInt(block, "gain_jeton");
    last_recolte.rhum = X::GetInt(block, "gain_rhum");
    last_recolte.gold = X::GetInt(block, "gain_gold");
}

// What screens ask

bool M::CanAfficheMultibonus() { return ModelJoueur::EspaceSocialDispo() && BonusActif && !AfficheTuto && NbJeuDispo() > 0; }
int M::ProchaineRotationDans() { return ModelPrincipal::GetTempsRestantTo(prochaine_rotation); }

bool M::IsJeuDispo(int no_jeu) {
    // This game counts as offered once any availability has been received; before that, and after
    // a reset, no game is.
    if (no_jeu == CE_JEU) return !disponibilite.empty();
    return no_jeu >= 0 && no_jeu < int(disponibilite.size()) && disponibilite[no_jeu] == 1;
}
int M::NbJeuDispo() { return int(std::count(disponibilite.begin(), disponibilite.end(), 1)); }

ModelInfoMultibonus M::GetInfoJeu(int no_jeu) {
    return no_jeu >= 0 && no_jeu < int(infos_jeux.size()) ? infos_jeux[no_jeu] : ModelInfoMultibonus();
}

std::string M::GetSingularLinkForApp(int numApp) {
    return numApp >= 0 && numApp < int(SINGULAR_LINKS.size()) ? SINGULAR_LINKS[numApp] : "";
}

// With jour_actu 3 and its reward collected, days 0 to 3 are COLLECTED, day 4 is EN_ATTENTE and
// day 5 is PROCHAINEMENT. Before the collection, day 3 is EN_COURS and day 4 still PROCHAINEMENT.
EtatItemMultibonus ModelInfoMultibonus::GetEtatItem(int jour) const {
    using enum EtatItemMultibonus;
    const bool recolte = etat_recolte == RECOLTE;
    if (jour < jour_actu) return COLLECTED;
    if (jour == jour_actu) return recolte ? COLLECTED : EN_COURS;
    return recolte && jour - 1 == jour_actu ? EN_ATTENTE : PROCHAINEMENT;
}

// After the last day of its table a game begins anew with the first.
ParamGainsMultibonus M::GetParamGain(int no_jeu, int jour) {
    // An empty table would mean a modulo by zero, and a negative day would become a huge unsigned
    // number; both get the default. With a table of 7 days, day 9 reads entry 2.
    if (no_jeu < 0 || no_jeu >= int(params_gains.size()) || params_gains[no_jeu].empty() || jour < 0) return ParamGainsMultibonus::Default();
    return params_gains[no_jeu][jour % params_gains[no_jeu].size()];
}

int M::JeuRecolteEnAttente() {
    auto attend = [](const ModelInfoMultibonus& jeu) { return jeu.etat_recolte == ModelInfoMultibonus::A_RECOLTER; };
    // Needs no check of the size: for a missing game GetInfoJeu gives a default whose state is
    // OBJECTIF_EN_COURS, which does not match.
    if (attend(GetInfoJeu(CE_JEU))) return CE_JEU;
    auto jeu = std::find_if(infos_jeux.begin(), infos_jeux.end(), attend);
    return jeu == infos_jeux.end() ? -1 : int(jeu - infos_jeux.begin());
}

int M::GetJetonsCollectablesToday() {
    int total = 0;
    for (int no_jeu : JeuxDispos) {
        const ModelInfoMultibonus jeu = GetInfoJeu(no_jeu);
        // A game counts until its reward is collected, so also while its objective is not reached
        // yet.
        if (jeu.etat_recolte != ModelInfoMultibonus::RECOLTE) total += GetParamGain(no_jeu, jeu.jour_actu).gain;
    }
    return total;
}
