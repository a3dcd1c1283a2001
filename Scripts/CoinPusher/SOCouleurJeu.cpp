/*
 * Looks up the sprite and text look of a button colour and dresses a button in it, with grey as
 * its third look.
 */
#include "Scripts/CoinPusher/SOCouleurJeu.h"

#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

RECORD(ColorJeu) {
    FIELD(btnCouleurNormal);
    FIELD(textMaterial);
}

DESCRIBE(SOCouleurJeu, Asset) {
    REQUIRED(_colorJeu);
}

const ColorJeu& SOCouleurJeu::GetColorJeu(CouleurTextClignote nomColor) const {
    size_t index = size_t(nomColor);
    // An entry without a sprite counts as missing too, and gives the first colour. Habiller gets
    // its grey by the same rule.
    if (index < _colorJeu.size() && _colorJeu[index].btnCouleurNormal) return _colorJeu[index];
    return _colorJeu.at(0);
}

void SOCouleurJeu::Habiller(BoutonSprite& bouton, CouleurTextClignote nomColor) const {
    const ColorJeu &color = GetColorJeu(nomColor), &gris = GetColorJeu(CouleurTextClignote::Gris);
    bouton.SetSprites(color.btnCouleurNormal, color.btnCouleurNormal, gris.btnCouleurNormal);
    bouton.SetMaterialInfos(color.textMaterial, color.textMaterial, gris.textMaterial);
}
