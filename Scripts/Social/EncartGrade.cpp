/*
 * Dresses a badge for a grade from a shared set of looks, and shows either a numeral or an icon on
 * it, so that one of the two is active after Init.
 */
#include "Scripts/Social/EncartGrade.h"

#include "Scripts/Social/SOSpritesClassement.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(EncartGrade, Component) {
    REQUIRED(encardGrade);
    REQUIRED(txtGradeEncart);
    REQUIRED(iconDernierGrade);
    REQUIRED(soSpritesClassement);
}

void EncartGrade::Init(int grade) {
    // Grades from 10 up count as the last: 9 still gets its numeral, 10 gets the icon.
    const bool last = grade > 9;
    encardGrade->SetSprite(soSpritesClassement->GetEncartGrade(grade));
    txtGradeEncart->Object().SetActive(!last);
    if (!last) txtGradeEncart->SetText(soSpritesClassement->GetNumEncardGrade(grade));
    iconDernierGrade->SetActive(last);
}
