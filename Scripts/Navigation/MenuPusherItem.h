#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class SpriteRenderer;
class Text;

/// An entry of the side menu: a level with its number, its name and its balls, the treasure map, or the cave.
class MenuPusherItem : public Component {
    COMPONENT(MenuPusherItem)
public:
    void Init(int numNiveau, const Action<int>& OnSelect, bool isCurrent);
    void MajNom();  ///< in the present language
    void Apparition(float delai);
    void Dispparition(float delai);

    void Created() override;

private:
    void MontrerSelection(bool isCurrent);
    void PlacerBille();

    Ref<SceneObject> GroupePastille, GroupePastilleSelect;
    Ref<SceneObject> GroupeItem, GroupeItemSelect;
    Ref<BoutonSprite> BoutonItem;
    Ref<Text> TxtPastille, TxtNomNiveau, TxtCaverne, TxtNbBilles;
    Ref<SceneObject> Bille;
    Ref<SpriteRenderer> IconeNiveau;
    int ZIndexIconeNiveauBase = 0;

    int NumNiveau = -1;
    bool IsInit = false, IsSelect = false, HasBille = false;
};
