#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class PhotoCadeau;
class Sprite;
class SpriteRenderer;
class Text;

/// A gift on the shelf of the cave.
class ItemCadeauCaverne : public AsyncBehaviour {
    COMPONENT(ItemCadeauCaverne)
public:
    void Init(const Action<int>& onSelection, int indexCadeau);
    void SetCadeau();  ///< as the model has it now

    // The tutorial waits for a tap on any gift

    void ForceClicTuto();
    void EnleverForceClicTuto() { forceTuto = false; }

    const Ref<Text>& GetTexte() const;  ///< its name
    const Ref<Text>& GetPrix() const { return txtPrix; }
    SceneObject& GetBtnAction() const;

    int IndexCadeau = 0;  ///< the gift's position

private:
    void OnClicKdo();

    Ref<SpriteRenderer> encard;
    std::vector<Shared<Sprite>> spritesEncard;  ///< plain; in progress or won
    Ref<PhotoCadeau> imgKdo;
    std::vector<Ref<Text>> txtKdo;  ///< while the cave is closed; once it is open
    Ref<Text> txtPrix;
    Ref<SceneObject> parentGold;
    Ref<BoutonSprite> btnAction;
    float posYTxtKdoAvecGold = 0.188425f;

    Action<int> onSelectionCadeau;
    bool forceTuto = false;
};
