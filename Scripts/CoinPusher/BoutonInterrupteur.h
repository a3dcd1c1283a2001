#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/draw/Drawable.h"

class BoutonSprite;

/// The two buttons that launch a ball, to the left and to the right.
class BoutonInterrupteur : public AsyncBehaviour {
    COMPONENT(BoutonInterrupteur)
public:
    void SetActionBoutons(const Action<bool>& actionBouton);  ///< told: to the right
    void SetBoutonNormal() { DisplayBtns(true); }
    void DesactiveBouton(bool force = false);  ///< FORCE: gone at once
    void DisplayBtns(bool active);
    void SetBoutonEnfoncer(bool droiteEnfonce = true);  ///< one was pressed: both take a rest
    void SetSortingGroup(bool actif, SortingLayer layer = SortingLayer::HUD, int order = 2);

    // For the tutorial

    void AfficheMain(bool droite) {}  ///< a hand on one, and the other gone
    void ReafficheBtnTutoSens() {}

private:
    Ref<BoutonSprite> btnGauche, btnDroit;
    Ref<SortingGroup> sorting;
    Action<bool> actionBouton_;
    bool actif_ = true;
};
