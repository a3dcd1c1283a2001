/*
 * Keeps the player's place on the treasure path and what the current step asks for, as the server
 * sends it. Whether the cave is open or the player stands before the wall is worked out from these
 * values at each call.
 */
#include "Scripts/Models/Joueur/ModelTresor.h"

#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsCave.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using M = ModelTresor;
using X = ExtensionsDico;

int M::num_etape_tresor = AtLoad(num_etape_tresor);
int M::nb_cle_objectif = AtLoad(nb_cle_objectif);
int M::type_cle_objectif = AtLoad(type_cle_objectif);
int M::nb_cle = AtLoad(nb_cle);
int M::type_cle_max = AtLoad(type_cle_max);
int M::NBClicCave = AtLoad(NBClicCave);
bool M::tuto_caverne_ok = AtLoad(tuto_caverne_ok);
bool M::ForceClickCaverne = AtLoad(ForceClickCaverne);
int M::CoutAnnulationCadeau = AtLoad(CoutAnnulationCadeau);

void M::FromPHPData(const Json& dico) {
    // The present value serves as default, so a partial reply changes only what it names.
    num_etape_tresor = X::GetInt(dico, "num_etape_tresor", num_etape_tresor);
    nb_cle_objectif = X::GetInt(dico, "nb_cle_objectif", nb_cle_objectif);
    type_cle_objectif = X::GetInt(dico, "type_cle_objectif", type_cle_objectif);
    type_cle_max = X::GetInt(dico, "type_cle_max", type_cle_max);
    nb_cle = X::GetInt(dico, "nb_cle", nb_cle);
    NBClicCave = X::GetInt(dico, "nb_clic_caverne", NBClicCave);
    tuto_caverne_ok = X::GetIntBool(dico, "tuto_caverne_ok", tuto_caverne_ok);
    // This and the cost below do not carry over: each reply must name them again.
    ForceClickCaverne = X::GetIntBool(dico, "clic_caverne");
    CoutAnnulationCadeau = X::GetInt(dico, "cout_annulation");
}

// With 8 steps in all, step 7 is still closed, 8 and beyond open.
bool M::is_caverne_ouverte() { return num_etape_tresor >= ParamsCave::nb_etapes_tresor; }
// Reads the level shown, so an unlock to level 8 counts only once NiveauMax itself is 8.
bool M::SurEtapeMaya() { return !is_caverne_ouverte() && ModelPusher::NiveauMax > 7; }
