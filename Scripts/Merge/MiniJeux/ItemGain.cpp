/*
 * Shows one piece as a card or segment, and tells other code where its gold sprite and stars are.
 * SetItem resets what an earlier piece left before it picks the picture, background, amount and
 * stars.
 */
#include "Scripts/Merge/MiniJeux/ItemGain.h"

#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/UI/FindPositionInText.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(ItemGain, AsyncBehaviour) {
    FIELD(meilleurePiece);
    REQUIRED(listItems);
    REQUIRED(montant);
    REQUIRED(fonds);
    REQUIRED(parentEtoiles);
}

void ItemGain::SetItem(const InfoPieceMiniJeuNew& info) {
    listItems->ResetItems();
    // Only a wolf gets a picture, from the first type; an _img out of range shows none.
    if (const auto& types = listItems->GetListItem(); info.isLoup() && !types.empty() && size_t(info._img) < types[0].listImg.size())
        types[0].listImg[info._img]->SetActive(true);
    const bool meilleure = info._index == meilleurePiece;
    // Background 1 marks the best piece, the others an ordinary one; a wolf has none.
    for (size_t i = 0; i < fonds.size(); ++i) fonds[i]->SetActive(!info.isLoup() && meilleure == (i == 1));
    montant->SetText(info.isLoup() ? ""
                                   : std::string("<material=ZavEzovari SDF ") + (meilleure ? "NomJoueurItem" : "Noir") + ">" +
                                         Texte::ToTextGoldWithSprite(info._gainGold, true));
    // Turns single stars back on inside their groups; the next line then picks the group. 3 stars
    // show group 2, while 0, or more than there are groups, shows none.
    ReafficherEtoiles();
    for (int i = 0; i < int(parentEtoiles.size()); ++i) parentEtoiles[i]->SetActive(info._gainEtoiles == i + 1);
}

void ItemGain::ReafficherEtoiles() {
    for (const Ref<SceneObject>& groupe : parentEtoiles)
        for (SceneObject* etoile : groupe->Children()) etoile->SetActive(true);
}

Vec3 ItemGain::GetPosPiece() const { return FindPositionInText::FindFirstSprite(*montant); }

float ItemGain::GetScaleEtoile() const {
    const std::vector<Ref<SceneObject>> etoiles = GetEtoiles(1);
    return etoiles.empty() ? 1 : etoiles[0]->WorldScale().x;
}

std::vector<Ref<SceneObject>> ItemGain::GetEtoiles(int nb) const {
    if (parentEtoiles.empty()) return {};
    // A count without a group of its own, 0 included, falls back to the first group.
    const auto groupe = parentEtoiles[size_t(nb - 1) < parentEtoiles.size() ? nb - 1 : 0]->Children();
    return {groupe.begin(), groupe.end()};
}
