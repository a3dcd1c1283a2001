#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"

#include <fmt/format.h>

std::string InfoPieceMiniJeu::ToString() const {
    return fmt::format("_type: {}, _montant: {}, _famille: {}, _img: {}, _index: {}", _type, _montant, _famille, _img, _index);
}
