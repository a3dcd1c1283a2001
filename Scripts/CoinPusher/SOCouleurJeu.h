#pragma once
#include <vector>

#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/Utilities/TextMaterialInfo.h"
#include "engine/data/Asset.h"

class BoutonSprite;
class Sprite;

/// A button and the look of its text in one colour.
struct ColorJeu {
    Shared<Sprite> btnCouleurNormal;
    TextMaterialInfo textMaterial;
};

/// The colours of the game's buttons.
class SOCouleurJeu : public Asset {
    ASSET(SOCouleurJeu)
public:
    std::vector<ColorJeu> _colorJeu;  ///< by CouleurTextClignote

    /// The first one for a colour that is not there.
    const ColorJeu& GetColorJeu(CouleurTextClignote nomColor) const;
    void Habiller(BoutonSprite& bouton, CouleurTextClignote nomColor) const;  ///< grey while it does not work
};
