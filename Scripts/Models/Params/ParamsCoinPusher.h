#pragma once
#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

/// What the pusher's levels cost and give. A level that the server said nothing of gives 0.
class ParamsCoinPusher {
public:
    static ListeParams<int> valeur_des_billes_par_niveau;
    static ListeParams<int> min_billes_sortie_pour_recolte;
    static ListeParams<int> infos_deblocage_des_niveaux;
    static ListeParams<int> infos_gains_attaques;
    static int declanchement_mode_x10;

    static int GetValeurBille(int niveau);
    static int GetNbNivTotalEtapeCadeau1() { return int(valeur_des_billes_par_niveau.size()); }  ///< the levels, and the map below them
    static int GetMinBillesSortiePourRecolte(int niveau);  ///< balls that the exit tray needs before it can be collected
    static int GetGoldPourDeblocageNiveau(int niveau);
    static int GetInfoGainAttaques(int index);                                        ///< not used yet
    static int GetNbBilleDeclanchement_mode_x10() { return declanchement_mode_x10; }  ///< not used yet

    static SectionParams section;
};
