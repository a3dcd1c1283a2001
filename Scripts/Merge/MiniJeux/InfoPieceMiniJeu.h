#pragma once
#include <string>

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
    std::string ToString() const;
};
