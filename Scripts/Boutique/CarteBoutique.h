#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class Sprite;
class Text;

/// What a card of the shop sells.
struct ContenuCarte {
    std::string icone, nombre, detail, prix;
    Action<Ref<SceneObject>> acheter;  ///< with the card, from where it flies
    bool enAvant = false;              ///< it stands out, as a limited offer does
    bool bienvenue = false;            ///< on a card of its own, above the others
    std::vector<int> billes{};         ///< for several levels, on a wide card
    Action<> info{};                   ///< what these are
    std::function<int()> reste{};      ///< seconds until it ends; none: it stays
};

/// A card of the shop: so many of something, for a price. A wide one counts level by level.
class CarteBoutique : public Component {
    COMPONENT(CarteBoutique)
public:
    /// ONFIN: told in each frame after the offer's end.
    void Init(const ContenuCarte& offre, const Action<>& onFin);
    void FrameStep() override;
    Ref<Text> txtPrix, txtNombre;  ///< to give cards side by side one size
    Ref<BoutonSprite> btnAchat;

private:
    void MontrerNiveaux(const std::vector<int>& billes);

    Ref<Text> txtIcone, txtDetail, txtTemps;
    Ref<BoutonSprite> btnInfo;
    Ref<SceneObject> eclat, parentTemps;
    std::vector<Ref<SceneObject>> niveaux;  ///< a picture and a number for each
    std::vector<Shared<Sprite>> spritesPerle;

    std::function<int()> reste;
    Action<> onFin;
    int dernierReste = -1;
};
