/*
 * Puts a level's gains on the segments of the wheel, lays them out around it and switches its
 * covers and its dark look. SetLesItemsRoue calls InitRoue last, once the segments hold their
 * items.
 */
#include "Scripts/Merge/MiniJeux/Wheel/RoueDuMiniJeu.h"

#include <algorithm>

#include "Scripts/Merge/MiniJeux/ItemGain.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(RoueDuMiniJeu, Roue) {
    REQUIRED(itemsRoue);
    FIELD(spriteToFade);
    REQUIRED(parentSombre);
}

void RoueDuMiniJeu::SetLesItemsRoue(const std::vector<InfoPieceMiniJeuNew>& listItems) {
    Texte::Textes montants;
    // Stops at the shorter list: surplus items are dropped, surplus segments keep what they had.
    for (size_t i = 0; i < std::min(listItems.size(), itemsRoue.size()); ++i) {
        itemsRoue[i]->SetItem(listItems[i]);
        montants.push_back(itemsRoue[i]->GetMontant());
    }
    Texte::FitTextsSize(montants);
    InitRoue();
}

void RoueDuMiniJeu::ResetPositionsItemRoue() {
    Spin->SetLocalAngle(0);
    for (size_t i = 0; i < itemsRoue.size(); ++i) {
        // Six segments share 360 degrees, so index 2 sits at 120.
        itemsRoue[i]->Object().SetLocalAngle(60 * float(i));
        itemsRoue[i]->Object().SetActive(true);
    }
}

void RoueDuMiniJeu::FadeObjets() {
    for (const Ref<SpriteRenderer>& sprite : spriteToFade) {
        // A fade still running would pull against the new one.
        Tweens::Kill(sprite);
        Tweens::Fade(*sprite, 0, 0.15f);
    }
}

void RoueDuMiniJeu::DisplayRoueSombre(bool active) { parentSombre->SetActive(active); }
