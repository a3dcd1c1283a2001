#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class Sprite;
class SpriteRenderer;
class Text;
struct OffreInstantBille;

/// The card of an offer of balls for real money.
class ItemOffreBilleInstantane : public Component {
    COMPONENT(ItemOffreBilleInstantane)
public:
    using Achat = Action<Shared<OffreInstantBille>, Ref<SceneObject>>;  ///< with the button, from where the balls fly

    /// NIVEAU: whose balls it counts; below 0: the first level's, and never with those of a promotion.
    void InitOffreBille(Shared<OffreInstantBille> offre, const Achat& Acheter, int niveau);

    // To give the cards side by side one size

    Ref<Text> txtPrix, nbBillesOffre, nbBillesEnPlusOffre;

private:
    Ref<Text> textPerle;
    Ref<BoutonSprite> btnAchat;
    Ref<SceneObject> parentPromo;  ///< the badge of a promotion; there may be none
    Ref<SpriteRenderer> perle;
    std::vector<Shared<Sprite>> spNiv;
};
