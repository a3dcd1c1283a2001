/*
 * Stores a height and passes it to both frame and mask, so that what is cut off matches what is
 * framed.
 */
#include "Scripts/PopUps/PopupBaseInfo_AutoSizer.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"

DESCRIBE(PopupBaseInfo_AutoSizer, Component) {
    REQUIRED(cadre);
    REQUIRED(masque);
    FIELD(PopupHeight);
    METHOD(SetHeight);
}

void PopupBaseInfo_AutoSizer::SetHeight(float height) {
    PopupHeight = height;
    MajSize();
}

void PopupBaseInfo_AutoSizer::MajSize() {
    cadre->SetHeight(PopupHeight);
    masque->SetHeight(PopupHeight);
}
