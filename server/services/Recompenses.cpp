// Rewards that come with a link or a code. Each is given once.

#include <algorithm>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/Service.h"

namespace {

enum Status { OK = 0, DEJA_COLLECTEE = 2, INVALIDE = 4 };

// A reward's id is both what a link asks for and the key under which the player's collected
// rewards are kept, so renaming one lets it be given a second time. Codes must stay in capitals,
// because ParCode raises what was typed before it is compared: "groin" finds GROIN.
constexpr struct {
    const char *id, *code, *type;
    int gold, jetons, boucliers, billes;
} RECOMPENSES[] = {
    {"bienvenue", "GROIN", "jetons", 0, 10, 0, 0},
    {"perles", "PERLES", "billes", 0, 0, 0, 20},
    {"bouclier", "BOUCLIER", "boucliers", 0, 0, 1, 0},
    {"tirelire", "TIRELIRE", "gold", 1000, 0, 0, 0},
};

void Recolter(Demande& d, const std::string& id, const std::string& code) {
    const auto* trouvee = std::find_if(std::begin(RECOMPENSES), std::end(RECOMPENSES), [&](const auto& r) { return r.id == id || r.code == code; });
    Json& collectees = d.joueur.donnees["recompenses"];
    d.bloc.Set("limite_recompense", 0);
    if (trouvee == std::end(RECOMPENSES)) {
        d.bloc.Set("status", INVALIDE);
        return;
    }
    // Looked up by the entry's id whichever way it was asked for: after the code GROIN, a request
    // for "bienvenue" gets DEJA_COLLECTEE and no second 10 jetons.
    if (collectees.Find(trouvee->id)) {
        d.bloc.Set("status", DEJA_COLLECTEE);
        return;
    }
    collectees.Set(trouvee->id, 1);
    // All four columns are added whatever the type says, and before DataJoueur and Niveau(0) are
    // written below, so that the reply carries the new totals.
    d.joueur.gold += trouvee->gold;
    d.joueur.AjouterJetons(trouvee->jetons);
    d.joueur.boucliers += trouvee->boucliers;
    d.joueur.niveaux[0].billes += trouvee->billes;
    d.bloc.Set("status", OK).Set("data_joueur", d.joueur.DataJoueur()).Set("liste_pusher", Json::List({d.joueur.Niveau(0)}));
    d.bloc.Set("recompense", Json::Object({{"gain_gold", trouvee->gold}, {"gain_jeton", trouvee->jetons}, {"gain_bouclier", trouvee->boucliers},
                                           {"gain_bille", std::to_string(trouvee->billes)}, {"type", trouvee->type}}));
}

void ParId(Demande& d) { Recolter(d, d.Texte("id_recompense"), ""); }
void ParCode(Demande& d) {
    std::string code = d.Texte("code_recompense");
    std::transform(code.begin(), code.end(), code.begin(), ::toupper);
    Recolter(d, "", code);
}

}  // namespace

const Service Services::recompenses = {"service_recompenses_externes", "CLIENT__ext_recompense", {{1, ParId}, {2, ParCode}}};
