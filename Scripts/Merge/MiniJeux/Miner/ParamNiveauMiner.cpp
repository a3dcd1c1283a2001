/*
 * Builds the record of one claw level object on top of the general mini-game piece, and turns it
 * into text.
 */
#include "Scripts/Merge/MiniJeux/Miner/ParamNiveauMiner.h"

#include <fmt/format.h>

ResultatMiner::ResultatMiner(int type, int numImage, int montant, int indexPosition, float poids, float posDepart, bool present,
                             bool isBonus, int etatItem)
    : InfoPieceMiniJeu{type, montant, -1, 0, -1},
      _numImage(numImage),
      _indexPosition(indexPosition),
      _poids(poids),
      _posDepart(posDepart),
      _present(present),
      _isBonus(isBonus),
      _etatItem(etatItem) {}

// _isBonus and _etatItem are left out, so records that differ only there print alike.
std::string ResultatMiner::ToString() const {
    return fmt::format("{}, _numImage: {}, _indexPosition: {}, _poids: {}, _posDepart: {}, _present: {}",
                       InfoPieceMiniJeu::ToString(), _numImage, _indexPosition, _poids, _posDepart, _present);
}
