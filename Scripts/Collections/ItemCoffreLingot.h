#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class SOSpritesCartes;
class SpriteRenderer;
class SRMovieClip;

/// A card that sticks out of an open chest, in the colours of its album.
class CarteBiaisBoite : public Component {
    COMPONENT(CarteBiaisBoite)
public:
    void Init(int numPuzzle);

private:
    std::vector<Ref<SpriteRenderer>> silhouetteCarte;
    Ref<SpriteRenderer> carteBiais;
    Shared<SOSpritesCartes> sosSpritesCles;
    std::vector<Ref<SceneObject>> parentSilhouetteDos;  ///< one for each number of keys that the album gives
};

/// A chest of cards, closed until it is bought.
class ItemCoffreLingot : public AsyncBehaviour {
    COMPONENT(ItemCoffreLingot)
public:
    void Init(int typeCoffre);  ///< the number of its offer
    void DisplayGlow(bool active);
    void PlayFxEtoiles();
    void OuvertureBoite(const std::vector<std::vector<int>>& listPiece);  ///< with these cards, by album

    void Created() override { PlacerCartes(); }

private:
    void PlacerCartes();

    Ref<SpriteRenderer> coffreDevant, coffreDerriere, glowNormal, glowOr;
    Shared<SOSpritesCartes> sosCles;
    Ref<SRMovieClip> fxEtoiles;
    std::vector<Ref<CarteBiaisBoite>> cartesBiais;
    float offsetX = 0.084f, offsetY = 0.05f;  ///< from one card to the next
    int _typeCoffre = 0;
};
