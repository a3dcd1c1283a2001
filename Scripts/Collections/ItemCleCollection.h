#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class SOSpritesCles;
class SpriteRenderer;
class Text;

/// The key that a lock or a gift asks for.
struct CleBesoin {
    int type = -1;    ///< -1: none is needed
    int modele = -1;  ///< -1: any
    int nb = -1;      ///< still missing
};
/// Where the key is that the player uses, its type and its model.
using ActionUtiliserCle = Action<Ref<SceneObject>, int, int>;

/// A place on the shelf of keys: how many the player has of one type. Its button shows them, or uses the key that is needed.
class ItemCleCollection : public AsyncBehaviour {
    COMPONENT(ItemCleCollection)
public:
    void Init(int type, int nb, const CleBesoin& besoin, const Action<int>& openTypeCle, const ActionUtiliserCle& utiliserCle);
    void MajBouton();
    void MajNbAnim(int nb);
    void DesactiveBtn();
    void ClickBouton();

    Ref<SceneObject> GetCle() const;  ///< the picture of the key
    int nb() const { return _nb; }

private:
    void MajTexte();
    bool CanUseCle() const;

    Ref<Text> txtNbCle;
    Ref<SpriteRenderer> renderCle;
    Ref<BoutonSprite> btnOpen;
    Shared<SOSpritesCles> sosCles;
    int _type = 0, _nb = 0;
    CleBesoin _besoin;
    Action<int> _openTypeCle;
    ActionUtiliserCle _utiliserCle;
};
