#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"

class SpriteRenderer;
enum class TypeCaseDice;

/// A square of the board, with what it holds.
class CaseJeuOie : public AsyncBehaviour {
    COMPONENT(CaseJeuOie)
public:
    void SetCaseAlt(TypeCaseDice typeCase);
    void SetCaseDirection(bool directionGauche, bool isCoin);  ///< what it holds points up the way
    void SetOrdre(int ordre);  ///< squares further up lie behind
    const Ref<SceneObject>& GetTrJeton() const { return groupJeton; }

    bool _isCoin = false;  ///< the way turns here

private:
    Ref<SpriteRenderer> dalleRenderer;
    Ref<SceneObject> groupGold, groupJeton, loup, marteau, doubleDe, superCochon;
};

/// The squares of a level in runs, each climbing to one side.
struct InfoCaseOie {
    int nbCases = 0;
    bool directionGauche = false;
};
class NiveauOie : public AsyncBehaviour {
    COMPONENT(NiveauOie)
public:
    std::vector<InfoCaseOie> listInfos;
};

/// Stands at the end of a level until the pig has been there.
class PortailDice : public AsyncBehaviour {
    COMPONENT(PortailDice)
public:
    void HidePortail();
    Task<> DisappearPortails();

private:
    std::vector<Ref<SpriteRenderer>> _renderers;
    Ref<SceneObject> parentEtoiles;
    Color couleurEffet;
    float tintoEffet = 0.8f, durationEffet = 1;
};

/// The board: ten levels of 21 squares, one above the other, and the land behind them, of which only what is near the
/// screen is held in memory. The pig counts the squares of its level, the wolf those of the whole board.
class DiceDisplay : public AsyncBehaviour {
    COMPONENT(DiceDisplay)
public:
    static constexpr int CASES_PAR_NIVEAU = 21;

    void PlaceItems();          ///< lays all squares, hidden
    void DisplayCasesStart();   ///< shows those of the level

    // Squares

    Ref<CaseJeuOie> GetCase(int index) const { return GetCaseLoup(GetIndexCochonPourLoup(index)); }
    Ref<CaseJeuOie> GetCaseLoup(int index) const;  ///< the nearest one for an index outside the board
    static int GetIndexCochonPourLoup(int indexCochon);
    int GetCountCases() const { return int(listeCasesOie.size()); }
    bool IsMax(int index) const { return GetIndexCochonPourLoup(index) >= GetCountCases(); }
    int GetCaseLoupDepart(int indexCochon) const;  ///< below the screen, where a wolf comes from

    // The end of each level, and the arrow that shows where a throw leads

    void HidePortail(int niveau);
    Task<> AnimationPortails(int niveau);
    void ChangeOrderLayerFleche(bool devantPortail);

    // The land

    Task<> ChargerNiveauStart(int niveau);  ///< what is seen at the beginning of a level
    void CheckFondDansEcran();              ///< the board has moved

private:
    struct Fond {
        bool actif = false;
        int demande = 0;  ///< an older one comes too late
    };
    Task<> ChargerFond(int index);
    void PoserCase(int niveau, const InfoCaseOie& info, bool isCoin, float espacement, int ordre);

    std::vector<Ref<CaseJeuOie>> casePrefab;                 ///< by level
    std::vector<Ref<CaseJeuOie>> listePremierNiveauCasesOie;  ///< placed by hand; the last level has none
    std::vector<Ref<NiveauOie>> _niveauOie;
    std::vector<Ref<SpriteRenderer>> fondsRenderer;  ///< from the lowest on
    Ref<SceneObject> maxEcran, minEcran;             ///< the visible board's edges
    Ref<SceneObject> parentCases;
    std::vector<Ref<PortailDice>> portailsNiveau;
    Ref<SpriteRenderer> halo, fleche;
    float degree = 60;              ///< between a run and the vertical
    float tailleDebutNiveau = 0.79f;  ///< from the first square to the second
    float tailleSocle = 0.3f;         ///< half of what lies between all others

    std::vector<Ref<CaseJeuOie>> listeCasesOie;  ///< all, in walking order
    std::vector<Fond> fonds_;
};
