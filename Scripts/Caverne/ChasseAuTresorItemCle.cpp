/*
 * Fills the small card of one kind of key: its count as text, its picture looked up by key type,
 * and the sorting layer that the caller chooses.
 */
#include "Scripts/Caverne/ChasseAuTresorItemCle.h"

#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Text.h"

DESCRIBE(ChasseAuTresorItemCle, Component) {
    REQUIRED(num);
    REQUIRED(cle);
    REQUIRED(spritesCles);
    REQUIRED(sorting);
}

void ChasseAuTresorItemCle::Init(int nb, int type, SortingLayer layer) {
    num->SetText(Texte::ToSpacedString(nb));
    cle->SetSprite(ExtensionsList::GetOrEmpty(spritesCles, type));
    sorting->sortingLayer = layer;
}
