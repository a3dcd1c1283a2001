#pragma once

class Json;

/// Progress on the treasure path, whose steps open puzzles, trades, key upgrades and at last the cave of gifts.
class ModelTresor {
public:
    static void FromPHPData(const Json& dico);

    static int num_etape_tresor;
    static int nb_cle_objectif, type_cle_objectif;  ///< what the step asks for
    static int nb_cle;                              ///< held toward it
    static int type_cle_max;  ///< key types below it can be upgraded
    static int NBClicCave;
    static bool tuto_caverne_ok;
    static bool ForceClickCaverne;
    static int CoutAnnulationCadeau;

    static bool is_caverne_ouverte();
    static bool last_etape_tresor() { return num_etape_tresor == 7; }
    static bool SurEtapeMaya();  ///< before the temple wall of the map
};
