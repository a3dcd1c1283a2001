#pragma once
#include <memory>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CouvreEcran;
class MultibonusUGCSousPopup;
class PopupMultibonusUGCItem;
class SpriteScrollController;
class StencilMaskGroup;

/// The bonus that the maker's games share, as a list of cards: today's in each game first, then those that wait for tomorrow,
/// then later days. Collected ones gather at the top.
class PopupsMultibonusUGCContent : public AsyncBehaviour {
    COMPONENT(PopupsMultibonusUGCContent)
public:
    /// The screen around the list.
    struct Hote {
        Action<int, Ref<SceneObject>, Action<>> gain;  ///< collected tokens fly from here to the counter; then
        Action<bool> pause;                            ///< the counter waits for them
        Action<int> jouer;                             ///< the player wants to play this game; none: he may when he has left
    };
    void InitContent(const Hote& hote);

    void FrameStep() override;
    void Disabled() override;

private:
    void SetListe();
    Task<> OnClickBouton(Ref<PopupMultibonusUGCItem> carte);
    void OnCollecte(Ref<PopupMultibonusUGCItem> carte);
    Task<> AnimerCollecte(Ref<PopupMultibonusUGCItem> carte);
    void Deplacer(size_t de, size_t vers);  ///< a card takes another place, and those between them move up
    void PlayOrInstallGame(int no_jeu);
    float Y(size_t rang) const { return OffsetY - SpacingY * float(rang); }

    Ref<SpriteScrollController> scroller;
    Ref<StencilMaskGroup> masque;
    Ref<SceneObject> parentList;  ///< at the list's upper edge
    Ref<PopupMultibonusUGCItem> Item;
    Ref<MultibonusUGCSousPopup> sousPopup;
    float OffsetY = -0.7f, SpacingY = 1.35f;

    Hote hote;
    std::vector<Ref<PopupMultibonusUGCItem>> Items;  ///< as they are shown
    int LastCollected = -1;
    bool CollecteEnCours = false, aRefaire = false;  ///< the list, once the collected card has found its place
    bool gainFini = false;
    double prochaineVerif = 0;
    std::unique_ptr<CouvreEcran> attendRotation, demande;
};
