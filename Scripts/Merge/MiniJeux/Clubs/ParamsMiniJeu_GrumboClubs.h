#pragma once
#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

/// The card game. A draw begins with four cards, or with two; each step eliminates some, until one is left.
class ParamsMiniJeu_GrumboClubs {
public:
    struct Tirage {
        std::vector<int> cartes;                   ///< to eliminate now
        std::optional<std::vector<int>> resultat;  ///< [card won, -, stars won or lost], once one is left
    };
    static Tirage GetTirage();  ///< takes the next step and tells the server; nothing when there is none

    static std::vector<InfoPieceMiniJeuNew> ListItems;  ///< the level's cards
    static std::vector<int> CartesEliminees;            ///< in the draw under way
    static int NbCartesAAfficher();

    static bool FromServerDatas(const Json& datas);
    static std::optional<std::string> GetListeActionsNiveaux();
    static void ResetVars();
};
