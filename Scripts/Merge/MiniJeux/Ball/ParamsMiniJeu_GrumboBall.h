/*
 * Shares the values of one server reply between the code that reads it and the game that shows
 * them.
 */
#pragma once
#include <vector>

class Json;

/// The pinball.
class ParamsMiniJeu_GrumboBall {
public:
    static std::vector<int> ListItems;
    static int IndexAnimeGauche, IndexAnimeDroite, IndexPositionFinale;  ///< -1 for none
    static int MultiplicateurGain, MultiplicateurRachat;
    static int NbRebonds, GainRebond;

    static bool FromServerDatas(const Json& datas);
    static void ResetVars();
};
