#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class SpriteRenderer;
class Text;

/// A small panel over the day cards: what is left to do, and a button to go and do it.
class MultibonusUGCSousPopup : public Component {
    COMPONENT(MultibonusUGCSousPopup)
public:
    void AfficherInfoCollecte(const std::string& txtTexte, const std::string& txtBouton, const Action<>& actionBouton);
    void FermerInfoCollecte();

    void Disabled() override;

private:
    Ref<SceneObject> ConteneurInfoCollecte;
    Ref<SpriteRenderer> OverlayInfoCollecte;
    Ref<BoutonSprite> BoutonCloseInfoCollecte, BoutonInfoCollecte;
    Ref<Text> TxtInfoCollecte;
    bool InfoCollecteAffiche = false;
};
