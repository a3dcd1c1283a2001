#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class BoutonSpriteRaycaster;
class GrilleCollection;
class ItemGrilleCollection;
class PastilleNotif;
class SwipeDetector;

/// The albums side by side, one in view. Swipes and arrows lead to the next one, and badges count the full ones on each
/// side: an arrow leads straight there.
class ParentPuzzles : public AsyncBehaviour {
    COMPONENT(ParentPuzzles)
public:
    /// SETBOUTONACHAT: another album is in view. ONSELECTITEM: in place of the pager's own answer to a tap on a card.
    void InstancierLesPuzzles(const Action<>& setBoutonAchat, bool ChangerMotifRecompense,
                              const Action<Ref<ItemGrilleCollection>>& onSelectItem, const Action<int>& onTroquer, bool carteGrise,
                              bool toScaleGrille);
    void OnResize();

    // Paging

    int idGrilleActu = 0;
    void AfficherGrilleAvant();
    void AfficherGrilleApres();
    bool AfficherBonPuzzle(int numPuzzle, bool majBtn, bool majPastille, bool anim);  ///< false when it is in view already
    void ActiveSwipe(bool active);  ///< and arrows; not while something else is offered, which also closes the card that was tapped

    // Showing what the models hold

    void MajPuzzles(bool carteGrise);
    void MajPuzzleActu();
    void MajPastilleRecolte();
    void HideOtherPuzzles();  ///< than the one in view

    // The card that was tapped

    void DeselectItemPuzzle();

    Ref<GrilleCollection> GetPuzzle(int numPuzzle);  ///< none when there are not so many
    void ActiveBtnChangeMotifPuzzle(int numPuzzle, bool active);
    void DesactiveBtnMotif() { ActiveBtnMotif(false); }
    void ReactiveBtnMotif() { ActiveBtnMotif(true); }

private:
    void OnSelectItemPuzzle(Ref<ItemGrilleCollection> item);
    void OnTroquerPiece(int idPiece);
    void ActiveBtnMotif(bool active);
    void InitPuzzle(int numPuzzle);
    void MajPuzzle(int numPuzzle);    ///< unless it is up to date
    Task<> MajAutresPuzzles();        ///< than the one in view: one a frame
    void MajBoutonsGaucheDroite();
    int CheckRecolte(bool gauche);
    float PosX() const { return -pas * float(idGrilleActu); }

    Ref<SceneObject> posYMaxGrille, posYMinGrille, parentGrilles;
    Ref<GrilleCollection> grille;  ///< the template of an album
    Ref<SwipeDetector> swipeDetector;
    Ref<BoutonSprite> btnGaucheGrille, btnDroiteGrille;
    Ref<BoutonSpriteRaycaster> boutonSpriteRaycaster;  ///< everywhere else
    Ref<SceneObject> retour;  ///< what Escape presses while a card is open
    Ref<PastilleNotif> pastilleGauche, pastilleDroite;
    float offsetDecalage = 0.2f;  ///< between two albums
    float offsetFleches = 0.1f;

    float pas = 0;                    ///< from one album to the next
    std::vector<Ref<GrilleCollection>> grillesCollections;  ///< made when they are first needed
    std::vector<bool> aJour;          ///< which of them show what the models hold
    bool grise = false, changeMotif = false, btnMotif = true, toScale = false;
    int numeroMaj = 0;
    Action<> _setBoutonAchat;
    Action<Ref<ItemGrilleCollection>> _onSelectItem;
    Action<int> _onTroquer;
    Ref<ItemGrilleCollection> itemSelected;
    int nextRecolteGauche = -1, nextRecolteDroite = -1;  ///< the nearest full album on each side
};
