/*
 * Gives a button's background, touch area and label one new height, taking parts that were not
 * assigned from the base button.
 */
#include "Scripts/UI/BoutonResizeSprite.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(BoutonResizeSprite, BoutonSprite) {
    FIELD(fondToResize);
    FIELD(boxCollider);
    FIELD(rectTxt);
    FIELD(offsetTextY);
}

void BoutonResizeSprite::Created() {
    BoutonSprite::Created();
    if (!fondToResize) fondToResize = fondBouton;
    if (!boxCollider) boxCollider = leCollider();
    if (!rectTxt) rectTxt = texte();
}

void BoutonResizeSprite::ResizeSprite(float newScaleY) {
    // Turns a wanted height into one that the object's scale brings back to it: 2 at a scale of
    // 0.5 becomes 4, which shows as 2. A scale of 0 leaves the height undivided.
    auto sous = [](float hauteur, const Component& component) {
        float echelle = component.Object().LocalScale().y;
        return echelle == 0 ? hauteur : hauteur / echelle;
    };
    if (fondToResize) fondToResize->SetHeight(sous(newScaleY, *fondToResize));
    if (boxCollider) boxCollider->size.y = newScaleY;
    if (rectTxt) rectTxt->box.y = sous(newScaleY - offsetTextY, *rectTxt);
}
