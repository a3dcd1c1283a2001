#pragma once
#include "Scripts/PopUps/AbsPopupData.h"
#include "engine/scene/Component.h"

/// Shows pop-ups one at a time over the current view; others wait in a queue.
class PopupManager : public Component {
    COMPONENT(PopupManager)
public:
    /// PRIORITAIRE: the next one to show. FORCEAFFICHAGE: at once, in place of one that shows; with REAFFICHE that one
    /// comes back afterwards.
    static void AffichePopup(const PopupData& data, bool prioritaire = false, bool forceAffichage = false, bool reaffiche = false,
                             const Action<>& onAllPopupClosed = {});
    static void AffichePopup(typePopUps type, bool prioritaire = false, bool forceAffichage = false, const Action<>& onclose = {},
                             bool reaffiche = false, const Action<>& onclosed = {}, const Action<>& actionBtn1 = {},
                             const Action<>& actionBtn2 = {}, bool checkBool = false, const std::string& titre = {},
                             const Action<>& onAllPopupClosed = {});

    // Around a change of view

    static void PreventPopup();
    static void StopPreventPopup();  ///< the next one that waits shows
    static void DestroyAllPopups(bool resetAll);
    static void DestroyAllPopups() { DestroyAllPopups(false); }  ///< keeps those that persist through loading
    static void ClearQueue();

    // The shop closes the pop-up below it and brings it back

    static void OnBoutiqueAffiche();
    static void OnBoutiqueClose();

    static void OnTopOfAll();
    static void HideOverlayPopup();
    static void OnResize();
    static void UpdateView();

    static bool HasPopup();         ///< one shows, comes or goes
    static bool HasPopupAffiche();  ///< from the first one until none is left
    static bool HasPopupWaiting();
    static bool Contient(typePopUps type);  ///< one of that kind shows or waits
};
