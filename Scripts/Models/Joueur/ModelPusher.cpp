/*
 * Stores what the server tells of the pusher: its levels, the highest level reached, the steps of
 * a launch and a delivery of balls. FromInit fills the list of levels first, and later replies
 * replace single entries in it. The highest level is kept twice, before and after an unlock, so
 * that the screens can show the unlock in between.
 */
#include "Scripts/Models/Joueur/ModelPusher.h"

#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

using M = ModelPusher;
using X = ExtensionsDico;

std::vector<ParamsNiveauCoinPusher> M::ParamsNiveaux = AtLoad(ParamsNiveaux);
int M::NiveauMax = AtLoad(NiveauMax);
int M::NiveauMaxApres = AtLoad(NiveauMaxApres);
bool M::ModeX10Dispo = AtLoad(ModeX10Dispo);
std::vector<EtapeBille> M::SequencesLanceBille = AtLoad(SequencesLanceBille);

const ParamsNiveauCoinPusher& M::GetNiveau(int niveau) { return ExtensionsList::GetOrEmpty(ParamsNiveaux, niveau); }

std::int64_t M::NBBillesTotal() {
    std::int64_t total = 0;
    // With NiveauMaxApres at 3 this adds levels 0, 1 and 2. The list's size bounds the loop too,
    // for when the level reached lies beyond the levels received.
    for (int i = 0; i < std::min(NiveauMaxApres, int(ParamsNiveaux.size())); ++i) total += ParamsNiveaux[i].nbBillesNiveau;
    return total;
}

// A level's position in this list is the number by which GetNiveau and FromNiveau find it.
void M::FromInit(const Json& niveaux) {
    ParamsNiveaux.clear();
    for (const Json& niveau : niveaux.Items())
        if (niveau.IsObject() || niveau.IsList()) ParamsNiveaux.push_back(ParamsNiveauCoinPusher::FromServerData(niveau));
}

void M::FromNiveau(const Json& info_niv) {
    // The default of -1 makes a missing number fail the test below. A level can only be replaced,
    // not appended: with 10 levels, 0 to 9 pass and 10 is logged and dropped.
    int num = TypeFromServer::GetInt(info_niv.At(0), -1);
    if (info_niv.Items().size() < 7 || num < 0 || num >= int(ParamsNiveaux.size()))
        return Hey::LOGError("no level of the pusher: " + info_niv.Write());
    ParamsNiveaux[num] = ParamsNiveauCoinPusher::FromServerData(info_niv);
}

void M::FromLancerBille(const Json& reply) {
    ModelJoueur::FromPHP_data_joueur(reply["data_joueur"]);
    const Json& data = reply["data_pusher"];
    // A refused level is only logged; the steps of the launch are still replaced.
    FromNiveau(data["info_niv"]);
    SequencesLanceBille = SequenceBille::GetSequences(data["sequences"]);
}

void M::MajInfosNiveauMax(const Json& reply) {
    if (!reply) return;
    int before = NiveauMax;
    // Missing keys keep their values. A reply with 4 before and 5 after makes
    // DeblocageNiveauEnAttente true, until another brings both to 5.
    NiveauMax = X::GetInt(reply, "niv_max_avant", NiveauMax);
    NiveauMaxApres = X::GetInt(reply, "niv_max_apres", NiveauMaxApres);
    // The offers follow the level shown, so an unlock that still waits does not touch them; the
    // atlases are checked at each non-empty reply.
    if (NiveauMax != before) ModelAchatBilles::MajOffresPourClient();
    AtlasLoader::CheckUnautorisedAtlases();
}

static std::optional<InfoLivraisonAccu> livraison = AtLoad(livraison);

void InfoLivraisonAccu::FromDictionary(const Json& billes_livrees_dans_accu) {
    const Json& data = billes_livrees_dans_accu;
    livraison.reset();
    if (!data.IsObject()) return;
    livraison = {X::GetInt(data, "num_niveau"), X::GetString(data, "accu"), X::GetInt(data, "billes_avant"),
                 X::GetInt(data, "billes_apres"), X::GetInt(data, "billes_livrees")};
}

// Hands the delivery over and empties the slot in one step, so a second call finds nothing.
std::optional<InfoLivraisonAccu> InfoLivraisonAccu::AfficherInfoLivraison() { return std::exchange(livraison, std::nullopt); }
