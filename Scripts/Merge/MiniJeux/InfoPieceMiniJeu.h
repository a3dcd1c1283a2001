#pragma once
#include <string>
#include <vector>

#include "engine/core/Ref.h"

class SceneObject;

/// A piece of a mini-game: what it is and gives.
struct InfoPieceMiniJeu {
    int _type = 0;  ///< 0 is the wolf, the losing piece
    int _montant = 0;
    int _famille = 0;
    int _img = 0;
    int _index = 0;

    bool isLoup() const { return _type == 0; }
    /// Two wolves are alike, and pieces of one type, amount and family.
    bool operator==(const InfoPieceMiniJeu& o) const {
        return (isLoup() && o.isLoup()) || (_type == o._type && _montant == o._montant && _famille == o._famille);
    }
    std::string ToString() const;  ///< not used yet
};

/// A card, or a segment of the wheel.
struct InfoPieceMiniJeuNew {
    int _index = 0;
    int _gainGold = 0;
    int _gainEtoiles = 0;
    int _img = 0;

    int _type() const { return isLoup() ? 0 : 1; }
    bool isLoup() const { return _gainEtoiles < 0; }

    /// From [index, gold, stars] of each piece.
    static std::vector<InfoPieceMiniJeuNew> ListeFrom(const std::vector<std::vector<int>>& info_niv);
};

/// What a screen shows for one kind of piece.
struct NbImgTypeMiniJeu {
    std::vector<Ref<SceneObject>> listImg;
};
