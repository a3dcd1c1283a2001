#include "Scripts/Merge/MiniJeux/Wheel/RoueDuMiniJeu.h"

#include <algorithm>

#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/UI/FindPositionInText.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemRoue, AsyncBehaviour) {
    REQUIRED(listItems);
    REQUIRED(montant);
    REQUIRED(fonds);
    REQUIRED(fondLoup);
    REQUIRED(parentEtoiles);
    REQUIRED(etoile1);
    FIELD(etoile2);
    FIELD(etoile3);
    FIELD(etoile4);
    FIELD(etoile5);
}

static constexpr int MEILLEURE_PIECE = 4;  // has a background of its own

void ItemRoue::SetItem(const InfoPieceMiniJeuNew& info) {
    listItems->ResetItems();
    const bool meilleure = info._index == MEILLEURE_PIECE;
    fondLoup->Object().SetActive(info.isLoup());
    for (size_t i = 0; i < fonds.size(); ++i) fonds[i]->SetActive(!info.isLoup() && meilleure == (i == 1));
    if (const auto& types = listItems->GetListItem(); info.isLoup() && !types.empty() && !types[0].listImg.empty())
        types[0].listImg[0]->SetActive(true);
    montant->SetText(info.isLoup() ? ""
                                   : std::string("<material=ZavEzovari SDF ") + (meilleure ? "NomJoueurItem" : "Noir") + ">" +
                                         Texte::ToTextGoldWithSprite(info._gainGold, true));
    ReafficherEtoiles();
    for (int i = 0; i < int(parentEtoiles.size()); ++i) parentEtoiles[i]->SetActive(info._gainEtoiles == i + 1);
}

const std::vector<Ref<SceneObject>>& ItemRoue::GetEtoiles(int nbEtoile) const {
    switch (nbEtoile) {
        case 2: return etoile2;
        case 3: return etoile3;
        case 4: return etoile4;
        case 5: return etoile5;
        default: return etoile1;
    }
}

void ItemRoue::HideEtoiles(int nbEtoile, int indexEtoile) {
    if (const auto& etoiles = GetEtoiles(nbEtoile); size_t(indexEtoile) < etoiles.size()) etoiles[indexEtoile]->SetActive(false);
}

void ItemRoue::ReafficherEtoiles() {
    for (const auto* etoiles : {&etoile1, &etoile2, &etoile3, &etoile4, &etoile5})
        for (const Ref<SceneObject>& etoile : *etoiles) etoile->SetActive(true);
}

float ItemRoue::GetScaleEtoile() const { return etoile1.empty() ? 1 : etoile1[0]->WorldScale().x; }
Vec3 ItemRoue::GetPosPiece() const { return FindPositionInText::FindFirstSprite(*montant); }

DESCRIBE(RoueDuMiniJeu, Roue) {
    REQUIRED(itemsRoue);
    FIELD(spriteToFade);
    REQUIRED(parentSombre);
}

void RoueDuMiniJeu::SetLesItemsRoue(const std::vector<InfoPieceMiniJeuNew>& listItems) {
    Texte::Textes montants;
    for (size_t i = 0; i < std::min(listItems.size(), itemsRoue.size()); ++i) {
        itemsRoue[i]->SetItem(listItems[i]);
        montants.push_back(itemsRoue[i]->GetMontant());
    }
    Texte::FitTextsSize(montants);
    InitRoue();
}

void RoueDuMiniJeu::ResetPositionsItemRoue() {
    Spin->SetLocalAngle(0);
    for (size_t i = 0; i < itemsRoue.size(); ++i) {
        itemsRoue[i]->Object().SetLocalAngle(60 * float(i));
        itemsRoue[i]->Object().SetActive(true);
    }
}

void RoueDuMiniJeu::FadeObjets() {
    for (const Ref<SpriteRenderer>& sprite : spriteToFade) {
        Tweens::Kill(sprite);
        Tweens::Fade(*sprite, 0, 0.15f);
    }
}

void RoueDuMiniJeu::DisplayRoueSombre(bool active) { parentSombre->SetActive(active); }
