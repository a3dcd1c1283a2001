/*
 * Draws a chest, shut or open, and the cards that stick out of it in the colours of their albums.
 * Init shuts the chest, hides the cards and puts out both glows; OuvertureBoite later shows the
 * cards and swaps in the open pictures, using the chest type that Init stored.
 */
#include "Scripts/Collections/ItemCoffreLingot.h"

#include "Scripts/Collections/SOSpritesCartes.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CarteBiaisBoite, Component) {
    REQUIRED(silhouetteCarte);
    REQUIRED(carteBiais);
    REQUIRED(sosSpritesCles);
    REQUIRED(parentSilhouetteDos);
}

void CarteBiaisBoite::Init(int numPuzzle) {
    const auto [type, modele, nombre] = ModelCollections::GetRewardPuzzle(numPuzzle);
    carteBiais->SetSprite(sosSpritesCles->GetFondsCartesBiais(type));
    for (const auto& silhouette : silhouetteCarte) silhouette->SetSprite(sosSpritesCles->GetSilhouetteCarte(type));
    // Just one group is shown, the one for the number of keys: a reward of 2 keys shows index 1.
    for (int i = 0; i < int(parentSilhouetteDos.size()); ++i) parentSilhouetteDos[i]->SetActive(i == nombre - 1);
}

DESCRIBE(ItemCoffreLingot, AsyncBehaviour) {
    REQUIRED(coffreDevant);
    REQUIRED(coffreDerriere);
    REQUIRED(sosCles);
    REQUIRED(glowNormal);
    REQUIRED(glowOr);
    REQUIRED(fxEtoiles);
    REQUIRED(cartesBiais);
    FIELD(offsetX);
    FIELD(offsetY);
}

void ItemCoffreLingot::Init(int typeCoffre) {
    _typeCoffre = typeCoffre;
    coffreDevant->SetSprite(sosCles->GetboitesFermee(typeCoffre));
    coffreDerriere->SetSprite(nullptr);
    for (const auto& carte : cartesBiais) carte->Object().SetActive(false);
    for (const auto& glow : {glowNormal, glowOr}) {
        // A fade still running would go on changing the alpha after it is set to 0.
        Tweens::Kill(glow);
        glow->SetAlpha(0);
    }
}

void ItemCoffreLingot::PlacerCartes() {
    // Each card sits a little further left and higher: with the default offsets, card 2 is at x
    // 0.710 and y -1.215.
    for (int i = 0; i < int(cartesBiais.size()); ++i)
        cartesBiais[i]->Object().SetLocalPosition({0.878f - float(i) * offsetX, -1.315f + float(i) * offsetY, 0});
}

void ItemCoffreLingot::DisplayGlow(bool active) {
    constexpr int LE_PLUS_GRAND = 3;
    Tweens::Fade(_typeCoffre == LE_PLUS_GRAND ? *glowOr : *glowNormal, active ? 1 : 0, 0.15f);
}

void ItemCoffreLingot::PlayFxEtoiles() { fxEtoiles->Play(0); }

void ItemCoffreLingot::OuvertureBoite(const std::vector<std::vector<int>>& listPiece) {
    size_t k = 0;
    // The outer index is the album, and the entries inside are only counted. Lists of 2, 0 and 1
    // entries show three cards: two of album 0, then one of album 2. It stops when the card
    // objects run out.
    for (int album = 0; album < int(listPiece.size()); ++album)
        for (size_t i = 0; i < listPiece[album].size() && k < cartesBiais.size(); ++i, ++k) {
            cartesBiais[k]->Object().SetActive(true);
            cartesBiais[k]->Init(album);
        }
    coffreDevant->SetSprite(sosCles->GetboitesOuverte(_typeCoffre));
    coffreDerriere->SetSprite(sosCles->GetboitesOuverteFond(_typeCoffre));
}
