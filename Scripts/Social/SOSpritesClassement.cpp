/*
 * Chooses the look of a ranking entry from its rank or its grade. Two small helpers turn the
 * number into an index from 0 to 3, and the getters use it on lists of sprites, colours or text
 * tags. The sprite and colour lists are read through GetOrEmpty, so a list that is too short does
 * not lead to a read past its end.
 */
#include "Scripts/Social/SOSpritesClassement.h"

#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

DESCRIBE(SOSpritesClassement, Asset) {
    REQUIRED(FondsClassement);
    REQUIRED(ContoursAvatar);
    REQUIRED(IconesClassement);
    FIELD(ColorsClassement);
    REQUIRED(FondJoueurClassement);
    REQUIRED(IconeJoueurClassement);
    REQUIRED(CadreJoueurClassement);
    REQUIRED(EncartGrade);
    FIELD(listNumGrade);
}

// By rank

static int Place(int rang) { return rang >= 1 && rang <= 3 ? rang - 1 : 3; }

// Ranks 1, 2 and 3 take entries 0, 1 and 2. Any other number, 0 and negatives included, shares
// entry 3.
const Shared<Sprite>& SOSpritesClassement::GetFondsClassement(int rang) const { return ExtensionsList::GetOrEmpty(FondsClassement, Place(rang)); }
const Shared<Sprite>& SOSpritesClassement::GetContoursAvatar(int rang) const { return ExtensionsList::GetOrEmpty(ContoursAvatar, Place(rang)); }
const Shared<Sprite>& SOSpritesClassement::GetIconesClassement(int rang) const { return ExtensionsList::GetOrEmpty(IconesClassement, Place(rang)); }
Color SOSpritesClassement::GetColorsClassement(int rang) const { return ExtensionsList::GetOrEmpty(ColorsClassement, Place(rang)); }

// By grade

static int Metal(int grade) { return grade <= 0 ? 0 : grade <= 3 ? 1 : grade <= 6 ? 2 : 3; }

// Grades up to 0 take entry 0, 1 to 3 entry 1, 4 to 6 entry 2, and 7 upwards entry 3.
const Shared<Sprite>& SOSpritesClassement::GetEncartGrade(int grade) const { return ExtensionsList::GetOrEmpty(EncartGrade, Metal(grade)); }

// Joins a material tag for the grade's group with the grade's own entry. Grade 5 takes the third
// look and listNumGrade[5]; a grade outside the list keeps the look of its group but shows the
// first entry.
std::string SOSpritesClassement::GetNumEncardGrade(int grade) const {
    static constexpr const char* LOOKS[] = {" Noir", "_num_grade_bronze", "_num_grade_argent", "_num_grade_or"};
    const std::string& first = ExtensionsList::GetOrEmpty(listNumGrade, 0);
    const bool known = grade >= 0 && grade < int(listNumGrade.size());
    return std::string("<material=ZavEzovari SDF") + LOOKS[Metal(grade)] + ">" + (known ? listNumGrade[grade] : first);
}

// Returns opening tags only, so the caller puts the text behind them. The order must follow Metal,
// and the last two groups carry a gradient as well.
std::string SOSpritesClassement::GetFontClassement(int grade) const {
    static constexpr const char* TAGS[] = {"<material=ZavEzovari SDF_first_grade>", "<material=ZavEzovari SDF_grade_bronze>",
                                           "<material=ZavEzovari SDF_grade_argent><gradient=GradientGradeArgent>",
                                           "<material=ZavEzovari SDF_grade_or><gradient=GradientForge>"};
    return TAGS[Metal(grade)];
}
