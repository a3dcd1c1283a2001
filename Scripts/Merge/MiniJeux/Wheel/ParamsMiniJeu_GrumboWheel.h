#pragma once
#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

/// The wheel, and the path of tokens that leads to it and on.
class ParamsMiniJeu_GrumboWheel {
public:
    struct Tirage {
        int arret = -1;  ///< the segment at which it stops; -1 when there is no draw left
        int gainGold = -1;
        int gainEtoiles = -1;  ///< or stars lost to the wolf
    };
    static Tirage GetTirage();
    static void CollecteJetonParcours();  ///< the pig picked one up

    static std::vector<InfoPieceMiniJeuNew> ListItems;  ///< the segments
    static bool DevantLaRoue;                           ///< the pig stands there already
    static int NbJetonsAvantLaRoue, NbJetonsApresLaRoue;
    static int NbJetonsPris();  ///< in this game, also before it was taken up again

    static bool FromServerDatas(const Json& datas);
    static std::optional<std::string> GetListeActionsNiveaux();
    static void ResetVars();
};
