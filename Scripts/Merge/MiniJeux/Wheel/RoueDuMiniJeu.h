#pragma once
#include "Scripts/Merge/MiniJeux/Roue.h"

class ItemGain;
struct InfoPieceMiniJeuNew;

/// The wheel of a level, with its six segments.
class RoueDuMiniJeu : public Roue {
    COMPONENT(RoueDuMiniJeu)
public:
    void SetLesItemsRoue(const std::vector<InfoPieceMiniJeuNew>& listItems);
    void ResetPositionsItemRoue();
    void FadeObjets();                      ///< what hides it from afar
    void DisplayRoueSombre(bool active);    ///< dark until the mascot has jumped in
    const Ref<ItemGain>& GetItemRoue(int index) const { return itemsRoue.at(size_t(index)); }
    void SetActions(const Action<>& accelere, const Action<>& ralentit, const Action<>& arretee) {
        onAccelerate = accelere, onDeccelerate = ralentit, onStop = arretee;
    }

private:
    std::vector<Ref<ItemGain>> itemsRoue;
    std::vector<Ref<SpriteRenderer>> spriteToFade;
    Ref<SceneObject> parentSombre;
};
