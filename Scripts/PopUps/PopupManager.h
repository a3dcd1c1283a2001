#pragma once
#include <functional>

#include "Scripts/PopUps/AbsPopupData.h"
#include "engine/scene/Component.h"

class Abs_PopUp;
class BoutonSprite;
class SortingGroup;
class SpriteRenderer;

/// Shows pop-ups one at a time over the current view; others wait in a queue. For each one:
///
///     its record is queued, or its object is made and slides in
///     it closes: OnClose, and it slides out
///     it is gone: the next one is made, or none is left; then OnClosed
class PopupManager : public Component {
    COMPONENT(PopupManager)
public:
    /// PRIORITAIRE: the next one to show. FORCEAFFICHAGE: at once, in place of one that shows; with PRIORITAIRE and
    /// REAFFICHE, or when it is indispensable, that one comes back afterwards. ONALLPOPUPCLOSED is called once, when none
    /// shows or waits any more.
    static void AffichePopup(const PopupData& data, bool prioritaire = false, bool forceAffichage = false, bool reaffiche = false,
                             const Action<>& onAllPopupClosed = {});
    static void AffichePopup(typePopUps type, bool prioritaire = false, bool forceAffichage = false, const Action<>& onclose = {},
                             bool reaffiche = false, const Action<>& onclosed = {}, const Action<>& actionBtn1 = {},
                             const Action<>& actionBtn2 = {}, bool checkBool = false, const std::string& titre = {},
                             const Action<>& onAllPopupClosed = {});

    // Around a change of view. What shows and waits goes too, but for records that persist through loading. RESETALL: the
    // game starts anew. Then only indispensable ones stay, and show if the same player is back.

    static void PreventPopup();
    static void StopPreventPopup();  ///< the next one that waits shows
    static void DestroyAllPopups(bool resetAll);
    static void DestroyAllPopups() { DestroyAllPopups(false); }
    static void ClearQueue();  ///< but for the indispensable ones

    // Something flies over the whole screen: pop-ups that come wait until it has landed

    static void Retenir();
    static void Relacher();
    static bool EstRetenu();

    // The shop closes the pop-up below it and brings it back

    static void OnBoutiqueAffiche();
    static void OnBoutiqueClose();

    // The current pop-up

    static Ref<Abs_PopUp> PopupActu();
    static bool HasPopup();         ///< one shows, comes or goes
    static bool HasPopupAffiche();  ///< from the first one until none is left
    static bool HasPopupWaiting();
    static bool Contient(typePopUps type);  ///< one of that kind shows or waits
    static bool Contient(const std::function<bool(const AbsPopupData&)>& lequel);
    /// GO belongs to a pop-up that came over the buttons that a tutorial forces. One of them in the pop-up itself binds it.
    static bool EstAuDessusDuTuto(const SceneObject& go, const std::vector<Ref<SceneObject>>& forces);

    static bool SEnVa(const SceneObject& go);  ///< GO belongs to a pop-up that slides out: too late for an answer

    static void EnleverPopUp(Abs_PopUp& popup);  ///< it has slid out; it says so itself
    static void OnTopOfAll();                    ///< above everything, until it is gone
    static void OnResize();
    static void UpdateView();

    // All of them

    static void Hide();  ///< not used yet
    static void Show();
    static void HideOverlayPopup();  ///< the dark curtain behind them

    void Created() override;
    void Destroyed() override;

private:
    static void AjouterPopUp(const PopupData& data, bool prioritaire, bool forceAffichage, bool reaffiche);
    bool Montrer(const PopupData& data);
    static void ShowNext();
    void AfficherRideau();
    void CloseWithOverlay();  ///< the curtain was tapped

    Ref<SpriteRenderer> overlayPopUp;
    Ref<BoutonSprite> overlayPopUpBtn;
    Ref<SortingGroup> _sortingGroup;
};
