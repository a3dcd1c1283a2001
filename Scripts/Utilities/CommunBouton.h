#pragma once
#include <optional>

#include "Scripts/CoinPusher/SOCouleurJeu.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BoutonSprite;
class SortingGroup;

/// The button that screens borrow from the navigation bar, in any of the game's colours.
class CommunBouton : public AsyncBehaviour {
    COMPONENT(CommunBouton)
public:
    Ref<BoutonSprite> bouton;
    Shared<SOCouleurJeu> _soCouleurJeu;
    Ref<SortingGroup> sortingGroup;

    void DisplayBtn(bool active, bool joueAnim = true);
    void SetBonDisplayBoutonCommun(CouleurTextClignote colorText = CouleurTextClignote::Jaune);
    void SetTextBouton(std::string texte);
    void SetTextBouton(int idtexte);                     ///< not used yet
    void AnimScale(bool active, float speedScale = -1);  ///< -1: the button's own speed
    void EnableSorting(bool active);                     ///< not used yet
    const Ref<BoutonSprite>& GetBouton() const { return bouton; }

private:
    void FinAnim();
    std::optional<bool> isActive;  ///< not known before it was shown or hidden once
};
