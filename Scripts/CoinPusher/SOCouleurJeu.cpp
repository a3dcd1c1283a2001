#include "Scripts/CoinPusher/SOCouleurJeu.h"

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
    if (index < _colorJeu.size() && _colorJeu[index].btnCouleurNormal) return _colorJeu[index];
    return _colorJeu.at(0);
}
