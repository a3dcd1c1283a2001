#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class SOSpritesCartes;
class SortingGroup;
class SpriteRenderer;
class SRMovieClip;
class Text;
class TouchArea;

/// One card: in its album, in a trade, or flying between them. A tap opens it when it may be traded.
class ItemGrilleCollection : public AsyncBehaviour {
    COMPONENT(ItemGrilleCollection)
public:
    /// ID counts from 1 over all albums. INDEXORDER: its order above its neighbours, or -1. FORCEAFFICHAGE: its face shows
    /// also when there is none of it. CARTEGRISE: among cards to give, of which single ones are grey.
    void Init(int numPuzzle, int id, int nb, int indexOrder, bool forceAffichage, bool carteGrise, bool fromTroc);
    void InitAction(const Action<Ref<ItemGrilleCollection>>& onSelect, const Action<int>& onTroquer);
    void OnSelect();
    void MajAnim(int nb, bool forceAffichage, bool carteGrise);

    Task<> Open(bool anim);
    Task<> Fermer(bool anim, bool speedup);

    // How it is won

    void AnimNewCarte(bool isCleCompletePuzzle);  ///< one more arrives, perhaps the last that its album lacked
    void FadeCaseBlanche(float tps);
    void ShowDosCarte();
    Task<> ShowDevantCarte();  ///< turns round
    void ActiveSortingGroup();

    void ActiveClignoteJaune(bool active);
    void DesactiveCollider();

    int id() const { return _id; }
    int nb() const { return _nb; }

    void Created() override;

private:
    bool canAfficheBtn() const;
    void Retourner();  ///< shows the side that faces the player

    Shared<SOSpritesCartes> sosSpritesCles;
    Ref<SceneObject> banniere, devant, toFlip, parentDos, parentClignoteJaune, parentSelectJaune;
    Ref<Text> txtNumItem, txtNbItem, txtNumItemJaune;
    Ref<SortingGroup> _sortingGroup;
    Ref<SpriteRenderer> fond, embleme, dos, caseBlanche;
    Ref<BoutonSprite> btnEchanger, zoneClick;
    Ref<TouchArea> zoneBlock;  ///< keeps taps from what an open card covers
    Ref<SRMovieClip> fxEtoile, fxReflet, fxTourne;
    std::vector<Ref<SceneObject>> parentClesDos;  ///< one for each number of keys that the album gives
    std::vector<Ref<SpriteRenderer>> silhouetteCarte;

    float ScaleBoutonsOuverts = 0.3f;
    float AnimSpeed = 2.5f;
    float scaleItemOuvert = 1.3f, scaleItemFermer = 1;

    int _id = 0, _nb = 0, typePuzzle = 0;
    Action<Ref<ItemGrilleCollection>> ActionSelect;
    bool isTroc = false;
    bool IsOpen = true, IsOpening = false, IsClosing = false;  ///< open at first, so that the first Init closes it
};
