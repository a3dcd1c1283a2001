#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class Text;

/// A card of the shop: so many of something, for a price.
class CarteBoutique : public Component {
    COMPONENT(CarteBoutique)
public:
    /// ENAVANT: it stands out, as a limited offer does.
    void Init(const std::string& icone, const std::string& nombre, const std::string& detail, const std::string& prix, bool enAvant,
              const Action<>& acheter);
    void FrameStep() override;  ///< below the header and the footer nothing can be bought
    Ref<Text> txtPrix, txtNombre;  ///< to give cards side by side one size

private:
    Ref<Text> txtIcone, txtDetail;
    Ref<BoutonSprite> btnAchat;
    Ref<SceneObject> eclat;
    bool cliquable = true;
};
