#pragma once
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

/// A square of the dice board.
enum class TypeCaseDice { Vide = -1, GainGold, Loup, Marteau, GainJeton, DoubleDe, SuperMan, FinNiveau };

/// What landing on a square does.
enum class ActionCaseDice { Rien, Loup, LoupBloque, Marteau, SuperMan, DoubleDes, FinNiveau };

/// One roll, drawn in advance.
struct InfoTirageDice {
    std::vector<int> des;
    TypeCaseDice type_case = TypeCaseDice::Vide;  ///< where it leads
    int position_apres_tirage = 0;
    int position_apres_action_case = 0;  ///< after what the square does
    ActionCaseDice type_action = ActionCaseDice::Rien;

    int tirage_total() const;                                                             ///< only tests use it yet
    int PerteLoup() const { return position_apres_tirage - position_apres_action_case; }  ///< only tests use it yet
    void SetActionCase(bool marteau);                                                     ///< the hammer stops a wolf

    /// [dice, square, place after the roll, place after the square]; none for a shorter list.
    static std::optional<InfoTirageDice> FromList(const Json& liste);
};

/// The dice board. The pawn's place is the number of stars held.
class ParamsMiniJeu_GrumboDice {
public:
    static int PositionCochon() { return ParamsMiniJeux::NbEtoileRecolte; }  ///< only tests use it yet
    /// The next roll, with what lies on its way; none when there is none left.
    static std::optional<InfoTirageDice> TirageDesCochon();
    static ActionCaseDice AppliquerActionCase();              ///< of the square where the last roll led

    static Butin::Montant RecolterCase(int indexCase, bool lastPos);  ///< what lay where the pawn passes, or stops with LASTPOS

    static std::vector<TypeCaseDice> ListItems;  ///< the squares
    static int GainCasesGold, GainCasesJetons;
    static bool MarteauDispo;    ///< the pig holds the hammer
    static bool DoubleDesDispo;  ///< it rolls twice as many dice next

    static bool FromServerDatas(const Json& datas);
    static std::optional<std::string> GetListeActionsNiveaux();
    static void ResetVars();
};
