#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Scripts/Caverne/EcranTresor.h"

class Animator;
class BoutonSprite;
class CadeauEnCours;
class DefilementGagnants;
class ItemCadeauCaverne;
class SpriteSnapScrollControllerVariableSteps;
class Text;
class VueCadeauLivres;
struct ModelCadeauCaverne;

/// The cave of gifts: the last page, and once it is open the last two, for a mine cart leads down to it. A gift opens over
/// the page, and so do those that were delivered.
class CaverneCoinPusher : public EcranTresor {
    COMPONENT(CaverneCoinPusher)
public:
    CaverneCoinPusher() { tpsAvantDialogue = 0.5f; }
    /// Offers to go where there are balls: its text, and the button that shall do it; the common one when none is given.
    using OffreNiveau = Action<std::string, Ref<BoutonSprite>>;

    /// Adds its pages, once.
    void Init(SpriteSnapScrollControllerVariableSteps& pages);
    void OnResize();
    void AffichageCaverne(int page, const OffreNiveau& jouer, bool dejaVue);
    void AffichageBonBouton(int page, const OffreNiveau& jouer, bool startSequence);
    void OnScroll();                                      ///< the player leaves it
    void OnScrollCadeau() { isOnScrollCadeau = true; }    ///< he goes on to its gifts
    void ResetSequenceDialogue();

    // The tutorial

    void ForceScrollCadeau() { tutoCaverne = forceScrollCadeau = true; }  ///< it leads him there
    void OnScrollCadeauTuto();
    void ForceClickCaverne(const Action<>& onComplete);  ///< it waits for a tap on any gift

    // From the map, whose last path ends at a cart

    void SetChariotAnimFromMap();  ///< the mascot is on his way to it
    void OuvertureCaverne();       ///< the last stage has opened
    Task<> AnimationChariot();     ///< it takes him and the player down

    void Created() override;
    void LateStep() override;

protected:
    OptionsParole Parole() const override;

private:
    // The page

    void MajPages();
    void CreerCadeaux();
    void MajCadeaux();
    void MajCadeauApresAction(int position);
    void MajListKdos();
    void AfficherCochon();
    void HideCochon();
    void StartSequence();
    void ReprendreDialogue();  ///< unless the player looks at the gifts
    Task<> BulleTutoCaverne();
    void OnFinTutoCaverne();
    void ActionChariot();

    // A tap on a gift

    void OnSelectionCadeau(int position);
    void RefuserProfil(const std::shared_ptr<ModelCadeauCaverne>& cadeau);
    void AfficherDisclaimer(const Action<>& ensuite);
    void ProposerDeblocage(const std::shared_ptr<ModelCadeauCaverne>& cadeau);
    void FinSelection();

    // What opens over the page

    void PlacerDevant(SceneObject& ecran);
    Task<> AccesCadeauEnCours(int position, bool forDeblocage);
    void CloseCadeauEnCours();
    Task<> OuvrirCadeauxLivres();
    void OnCloseCadeauLivree();

    Ref<SceneObject> goCommun;  ///< hidden below what opens over the page
    Ref<Text> txtKdoGagne, txtValeurTotale, txtJeuxEdite, txtCliqueKDO;
    Ref<DefilementGagnants> defilementGagnants;
    Ref<SceneObject> niveauCaverne, niveauChariot, transitionFerme;
    Ref<CochonCoinPusher> _cochon;
    Ref<SpriteRenderer> fondCochon;
    Ref<SortingGroup> sortingCochon;  ///< above the tutorial's overlay
    Ref<BoutonSprite> btnCadeauLivres, btnParcours;
    Ref<Animator> animChariot;
    Ref<SceneObject> chariotVideHaut, chariotPigHaut;
    Ref<SceneObject> parentKdo, parentCadeauEnCours;
    static constexpr float ECHELLE_COCHON = 0.42f;
    float offsetDebut = 0.3f, espaceEntreItems = 0.3f, sizeBtnParcours = 1.7f, offsetBtn = 0.3f;
    static constexpr float BAS_ECRAN = 5.4f;  ///< so far below its middle the last page ends
    float delayTutoScrollCaverneOverlay = 2;

    Ref<SpriteSnapScrollControllerVariableSteps> _snapController;
    std::vector<Ref<ItemCadeauCaverne>> listKdos;
    Ref<CadeauEnCours> cadeauEnCours;
    Ref<VueCadeauLivres> vueCadeauLivres;
    bool isInit = false, gagnantsDefilent = false;
    bool isOnScrollCadeau = false;
    bool tutoCaverne = false, forceScrollCadeau = false, canDisclaimerTutoCaverne = true;
    Action<> onCompleteTutoCaverne;
};
