#pragma once
#include <string>
#include <vector>

#include "engine/data/Asset.h"
#include "engine/math/Color.h"

class Sprite;

/// How players look in lists: by their rank, and by their grade. Ranks 1 to 3 have looks of their own.
class SOSpritesClassement : public Asset {
    ASSET(SOSpritesClassement)
public:
    const Shared<Sprite>& GetFondsClassement(int rang) const;
    const Shared<Sprite>& GetContoursAvatar(int rang) const;
    const Shared<Sprite>& GetIconesClassement(int rang) const;
    Color GetColorsClassement(int rang) const;  ///< of a grade's name
    Shared<Sprite> FondJoueurClassement, IconeJoueurClassement, CadreJoueurClassement;  ///< the player's own row in the world's ranking

    const Shared<Sprite>& GetEncartGrade(int grade) const;
    std::string GetNumEncardGrade(int grade) const;  ///< its numeral, with the tag of its look
    std::string GetFontClassement(int grade) const;  ///< the tags before a grade's name

private:
    std::vector<Shared<Sprite>> FondsClassement, ContoursAvatar, IconesClassement;  ///< for ranks 1, 2, 3 and the others
    std::vector<Color> ColorsClassement;
    std::vector<Shared<Sprite>> EncartGrade;  ///< the first grade, bronze, silver, gold
    std::vector<std::string> listNumGrade{"I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"};
};
