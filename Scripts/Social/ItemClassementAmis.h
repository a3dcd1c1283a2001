#pragma once
#include <memory>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class ItemClassement;
class ModelEchangeJeton;
class Text;

/// The row of a friend, with what can be done about today's tokens between him and the player.
class ItemClassementAmis : public Component {
    COMPONENT(ItemClassementAmis)
public:
    using OnEchange = Action<std::shared_ptr<ModelEchangeJeton>, Ref<ItemClassementAmis>>;
    void Init(std::shared_ptr<ModelEchangeJeton> model, const OnEchange& onClick, const Action<>& onAfficheProfil,
              const Action<>& onCloseProfil);
    void MajBoutons();  ///< after an exchange

    const Ref<ItemClassement>& Joueur() const { return _itemClassement; }
    const Ref<SceneObject>& GetJetonRecevoir() const { return jeton; }  ///< where a received token starts

private:
    void OnClick();

    Ref<ItemClassement> _itemClassement;
    Ref<SceneObject> parentAEteEnvoye, parentRecevoirAttente, parentRecevoir, parentEnvoyer;
    Ref<Text> txtAEteEnvoye;
    Ref<BoutonSprite> btnRecevoirAttente, btnRecevoir, btnEnvoyer;
    Ref<SceneObject> jeton;

    std::shared_ptr<ModelEchangeJeton> _modelEchangeJeton;
    OnEchange _onClick;
};
