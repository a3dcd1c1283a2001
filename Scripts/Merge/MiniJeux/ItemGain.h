#pragma once
#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class ItemMiniJeu;
class Text;

/// The face of a card, or a segment of the wheel: gold and stars, or the wolf.
class ItemGain : public AsyncBehaviour {
    COMPONENT(ItemGain)
public:
    void SetItem(const InfoPieceMiniJeuNew& info);
    void ReafficherEtoiles();

    // What flies off it

    const Ref<Text>& GetMontant() const { return montant; }
    Vec3 GetPosPiece() const;  ///< of the coin beside the amount
    float GetScaleEtoile() const;
    std::vector<Ref<SceneObject>> GetEtoiles(int nb) const;

private:
    int meilleurePiece = -1;  ///< the index of the one with a background of its own
    Ref<ItemMiniJeu> listItems;
    Ref<Text> montant;
    std::vector<Ref<SceneObject>> fonds;          ///< the usual one, and that of the best piece
    std::vector<Ref<SceneObject>> parentEtoiles;  ///< a group of one star, one of two …
};
