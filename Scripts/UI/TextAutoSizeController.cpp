/*
 * Finds the widest of a group of texts by preferred width, lays it out with auto-sizing on, and
 * gives the size it ends up with to the whole group.
 */
#include "Scripts/UI/TextAutoSizeController.h"

#include "engine/data/Describe.h"
#include "engine/text/Text.h"

DESCRIBE(TextAutoSizeController, Component) { FIELD(TextObjects); }

void TextAutoSizeController::Created() {
    Ref<Text> plusLarge;
    float largeur = 0;
    for (const Ref<Text>& text : TextObjects) {
        if (!text) continue;
        float la = text->PreferredWidth();
        if (!plusLarge || la > largeur) plusLarge = text, largeur = la;
    }
    if (!plusLarge) return;
    plusLarge->autoSize = true;
    plusLarge->LayOut(true);
    // Off again, so that later layouts keep this size.
    plusLarge->autoSize = false;
    for (const Ref<Text>& text : TextObjects)
        if (text) text->size = plusLarge->size;
}
