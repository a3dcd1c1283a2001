#pragma once
#include <array>
#include <optional>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/draw/Drawable.h"

class BoutonDynamique;

/// The two buttons that launch a ball, to the left and to the right.
class BoutonInterrupteur : public AsyncBehaviour {
    COMPONENT(BoutonInterrupteur)
public:
    void SetActionBoutons(const Action<bool>& actionBouton);  ///< told: to the right

    // Coming and going

    void SetBoutonNormal() { DisplayBtns(true); }
    void DesactiveBouton(bool force = false);  ///< FORCE: gone at once
    void DisplayBtns(bool active);
    void SetBoutonEnfoncer(bool droiteEnfonce = true);  ///< one was pressed: both take a rest

    // For the tutorial

    void AfficheMain(bool droite);       ///< a hand on one, and the other gone
    void ReafficheBtnTutoSens();         ///< both are there
    void BoutonsTuto();                  ///< nothing else takes clicks
    void DesactiveBoutonCote(bool btnDroit);
    void DisplayContourDroit() { MontrerContours(false, true); }
    void DisplayContourGauche() { MontrerContours(true, false); }
    void HideContours() { MontrerContours(false, false); }
    void SetSortingGroup(bool actif, SortingLayer layer = SortingLayer::HUD, int order = 2);
    const Ref<BoutonDynamique>& GetBtnGauche() const { return bouton_gauche; }
    const Ref<BoutonDynamique>& GetBtnDroit() const { return bouton_droite; }

    void Created() override;

private:
    const Ref<BoutonDynamique>& Bouton(bool droite) const { return droite ? bouton_droite : bouton_gauche; }
    std::array<Ref<BoutonDynamique>, 2> Boutons() const { return {bouton_gauche, bouton_droite}; }
    void MontrerContours(bool gauche, bool droit);

    Ref<BoutonDynamique> bouton_gauche, bouton_droite;
    Ref<SortingGroup> _sortingGroup;
    Ref<SceneObject> contourDroit, contourGauche;
    std::optional<bool> isActive;  ///< none before they were shown or hidden once
};
