/*
 * Turns number lists into card or wheel pieces, and formats a piece as text.
 */
#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"

#include <fmt/format.h>

#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

RECORD(NbImgTypeMiniJeu) { FIELD(listImg); }

std::string InfoPieceMiniJeu::ToString() const {
    return fmt::format("_type: {}, _montant: {}, _famille: {}, _img: {}, _index: {}", _type, _montant, _famille, _img,
                       _index);
}

std::vector<InfoPieceMiniJeuNew> InfoPieceMiniJeuNew::ListeFrom(const std::vector<std::vector<int>>& info_niv) {
    using X = ExtensionsList;
    std::vector<InfoPieceMiniJeuNew> pieces;
    // Values fill the fields in declaration order, so reordering those would mix them up; _img
    // stays 0. {2, 50, -1} makes a wolf, its stars being negative.
    for (const auto& piece : info_niv)
        pieces.push_back({X::GetOrEmpty(piece, 0), X::GetOrEmpty(piece, 1), X::GetOrEmpty(piece, 2)});
    return pieces;
}
