/*
 * Holds the numbers that rule the pusher and looks them up by level. The section coin_pusher ties
 * each member to the name of its value, and the getters read the lists through GetOrEmpty, so a
 * level can be asked for before its list has arrived.
 */
#include "Scripts/Models/Params/ParamsCoinPusher.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

using M = ParamsCoinPusher;
using Ints = std::vector<int>;

ListeParams<int> M::valeur_des_billes_par_niveau = AtLoad(valeur_des_billes_par_niveau, Ints());
ListeParams<int> M::min_billes_sortie_pour_recolte = AtLoad(min_billes_sortie_pour_recolte, Ints());
ListeParams<int> M::infos_deblocage_des_niveaux = AtLoad(infos_deblocage_des_niveaux, Ints());
ListeParams<int> M::infos_gains_attaques = AtLoad(infos_gains_attaques, Ints());
int M::declanchement_mode_x10 = AtLoad(declanchement_mode_x10);

SectionParams M::section("coin_pusher", {
    {"valeur_des_billes_par_niveau", valeur_des_billes_par_niveau},
    {"min_billes_sortie_pour_recolte", min_billes_sortie_pour_recolte},
    {"infos_deblocage_des_niveaux", infos_deblocage_des_niveaux},
    {"infos_gains_attaques", infos_gains_attaques},
    {"declanchement_mode_x10", declanchement_mode_x10},
});

// The position in the list is the level itself: with 5, 10, 20 level 1 gives 10, and level 3 gives
// 0.
int M::GetValeurBille(int niveau) { return ExtensionsList::GetOrEmpty(valeur_des_billes_par_niveau, niveau); }
int M::GetMinBillesSortiePourRecolte(int niveau) { return ExtensionsList::GetOrEmpty(min_billes_sortie_pour_recolte, niveau); }
// An unknown level also gives 0, which a caller can't tell from a price of 0.
int M::GetGoldPourDeblocageNiveau(int niveau) { return ExtensionsList::GetOrEmpty(infos_deblocage_des_niveaux, niveau); }
int M::GetInfoGainAttaques(int index) { return ExtensionsList::GetOrEmpty(infos_gains_attaques, index); }
