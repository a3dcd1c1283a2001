#pragma once
#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Roue.h"

class ItemMiniJeu;
class Text;

/// A segment of the wheel: gold and stars, or the wolf.
class ItemRoue : public AsyncBehaviour {
    COMPONENT(ItemRoue)
public:
    void SetItem(const InfoPieceMiniJeuNew& info);

    // What flies off it

    const Ref<Text>& GetMontant() const { return montant; }
    float GetScaleEtoile() const;
    Vec3 GetPosPiece() const;
    const std::vector<Ref<SceneObject>>& GetEtoiles(int nbEtoile) const;
    void HideEtoiles(int nbEtoile, int indexEtoile);
    void ReafficherEtoiles();

private:
    Ref<ItemMiniJeu> listItems;
    Ref<Text> montant;
    std::vector<Ref<SceneObject>> fonds;  ///< the usual one, and that of the best piece
    Ref<SpriteRenderer> fondLoup;
    std::vector<Ref<SceneObject>> parentEtoiles, etoile1, etoile2, etoile3, etoile4, etoile5;
};

/// The wheel of a level, with its six segments.
class RoueDuMiniJeu : public Roue {
    COMPONENT(RoueDuMiniJeu)
public:
    void SetLesItemsRoue(const std::vector<InfoPieceMiniJeuNew>& listItems);
    void ResetPositionsItemRoue();
    void FadeObjets();                      ///< what hides it from afar
    void DisplayRoueSombre(bool active);    ///< dark until the mascot has jumped in
    const Ref<ItemRoue>& GetItemRoue(int index) const { return itemsRoue.at(size_t(index)); }
    void SetActions(const Action<>& accelere, const Action<>& ralentit, const Action<>& arretee) {
        onAccelerate = accelere, onDeccelerate = ralentit, onStop = arretee;
    }

private:
    std::vector<Ref<ItemRoue>> itemsRoue;
    std::vector<Ref<SpriteRenderer>> spriteToFade;
    Ref<SceneObject> parentSombre;
};
