#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class ItemGrilleCollection;
class RecompensePuzzle;
class Text;

/// An album: its cards in rows, and what it gives once there is one of each. Its object stands at its upper left corner.
class GrilleCollection : public AsyncBehaviour {
    COMPONENT(GrilleCollection)
public:
    static constexpr float trueSizeGrille = 5.24f;  ///< wide, at scale 1

    /// TOSCALE: as large as the screen's width allows.
    void Init(int numPuzzle, const Action<Ref<ItemGrilleCollection>>& onSelect, const Action<int>& onTroquer,
              bool ChangerMotifRecompense, bool ToScale);
    void GestionScale();
    void MajPuzzle(bool carteGrise, bool fromTroc);  ///< reads the models again

    Ref<ItemGrilleCollection> GetTransformPiece(int id) const;  ///< by the card's number, or none
    const Ref<RecompensePuzzle>& GetRecompensePuzzle() const { return recompensePuzzle; }
    const Ref<SceneObject>& GetPosGauche() const { return posGauche; }  ///< where an arrow to the previous album stands
    const Ref<SceneObject>& GetPosDroit() const { return posDroit; }

    float sizeXGrille = 0, sizeYGrille = 0;  ///< as scaled
    float posXInit = 0;                      ///< of its left edge, when it stands in the middle

    void Created() override { PlacerPiece(); }

private:
    void PlacerPiece();

    std::vector<Ref<ItemGrilleCollection>> listItemsGrille;
    Ref<SceneObject> posGauche, posDroit;
    Ref<RecompensePuzzle> recompensePuzzle;
    Ref<Text> titreGrille;
    bool toScale = false;
    float sizeItem = 0.5f, offsetItem = 0.5f, offsetItemY = 0.03f;
    int largeur = 4, hauteur = 4;
    float sizeBase = 5;  ///< the width of a screen on which it is as large as it gets
    float scaleMax = 1;
    int _numPuzzle = 0;
};
