#pragma once
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class SpriteSnapScrollControllerVariableSteps;

/// The cave of gifts: the last page, and once it is open the last two.
class CaverneCoinPusher : public AsyncBehaviour {
    COMPONENT(CaverneCoinPusher)
public:
    /// Offers to go where there are balls: its text, and the button that shall do it; the common one when none is given.
    using OffreNiveau = Action<std::string, Ref<BoutonSprite>>;

    /// Adds its pages, once.
    void Init(SpriteSnapScrollControllerVariableSteps& pages);
    void OnResize() {}
    void AffichageCaverne(int page, const OffreNiveau& jouer, bool dejaVue) { jouer({}, {}); }
    void AffichageBonBouton(int page, const OffreNiveau& jouer, bool anim) { jouer({}, {}); }
    void OnScroll() {}             ///< the player leaves it
    void OnScrollCadeau() {}       ///< he goes on to its gifts
    void ForceScrollCadeau() {}    ///< the tutorial leads him there
    void OnScrollCadeauTuto() {}
    void ForceClickCaverne(const Action<>& onComplete) { onComplete(); }  ///< the tutorial waits for a tap on its gift
    void ResetSequenceDialogue() {}

    // From the map, whose last path ends at a cart

    void SetChariotAnimFromMap() {}  ///< the mascot is on his way to it
    void OuvertureCaverne() {}       ///< the last stage has opened
    Task<> AnimationChariot();       ///< it takes him and the player down

private:
    bool initialisee_ = false;
};
