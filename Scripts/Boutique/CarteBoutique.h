#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class PastilleNotif;
class Sprite;
class Text;

/// What a card of the shop sells.
struct ContenuCarte {
    std::string icone, nombre, detail, prix;
    Action<Ref<SceneObject>> acheter;  ///< with the card, from where it flies
    bool enAvant = false;              ///< it stands out, as a limited offer does
    bool bienvenue = false;            ///< on a card of its own, above the others
    std::vector<int> billes{}, enPlus{};  ///< for several levels, on a wide card; those that a promotion adds are in both
    Action<> info{};                   ///< what these are
    std::function<int()> reste{};      ///< seconds until it ends; none: it stays
    std::string etiquette{};           ///< why it is to be had now, for one that stays
    bool attend = false;               ///< a badge tells that it waits for the player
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
    void MontrerNiveaux(const std::vector<int>& billes, const std::vector<int>& enPlus);

    Ref<Text> txtIcone, txtDetail, txtTemps;
    Ref<BoutonSprite> btnInfo;
    Ref<PastilleNotif> notif;
    Ref<SceneObject> eclat, parentTemps;
    std::vector<Ref<SceneObject>> niveaux;  ///< a picture and a number for each
    std::vector<Shared<Sprite>> spritesPerle;

    std::function<int()> reste;
    Action<> onFin;
    int dernierReste = -1;
};
