#pragma once
#include <string>
#include <vector>

#include "Scripts/PopUps/ActionsSociales.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

/// A full-screen view: the root component of a template below "Vues/". Navigation changes views, and GameController
/// tells the current one what happens.
class Abs_vue : public AsyncBehaviour {
    COMPONENT(Abs_vue)
public:
    bool StartedOK = false;    ///< its first frame has begun
    bool LoadingDone = false;  ///< it has prepared itself: the change of view may go on

    // Coming

    virtual void PrepareVue() { LoadingDone = true; }  ///< made, and still covered
    virtual void StartVue() {}                         ///< on the screen
    virtual void HandleDeeplinkWhenReady();            ///< the first view after a login is on the screen

    // While it is current

    virtual void OnPopupShow() {}
    virtual void OnPopupHide() {}  ///< no pop-up waits any more
    virtual void OnChangeLangue() {}
    virtual void UpdateVue() {}  ///< the models have changed
    virtual void UpdateVueApresAchat() {}
    virtual void BoutiqueMaj() {}
    virtual bool OnResize() { return true; }  ///< the screen has other proportions; false when the view cannot follow
    void HideVue();
    void ShowVue();

    // Going

    virtual void OnChangeVue() {}  ///< another view begins to load
    virtual void OnBeforeExit() {}

    // What every screen uses

    // A message that the player cannot pay; ONCOMPLETE is called at once
    static void PasAssezJeton(int cout, const Action<>& onComplete = {});
    static void PasAssezDeGold(int cout, const Action<>& onComplete = {});
    static void PasAssezDeMedaille(int cout, const Action<>& onComplete = {});

    /// A link chosen in a text: "i::…" and "iframe::…" open inside the game, others in the browser.
    static void AfficheLink(const std::string& linkID);
    static std::string replaceInURL(std::string url);

    /// Runs a social action for a player with a linked account and, when needed, a filled profile; others are first
    /// offered to sign in. AFTER is told whether the player may.
    static void ActionSociale(const Action<bool>& After, bool repasse, const Action<>& onNoConnected, ActionsSociales typeAction,
                              bool needProfilSocial);
    static void AfficheRankingIfConnected(bool connected);  ///< not used yet
    static void OkPourAffichagePopupRanking();              ///< not used yet

    void Created() override;
    void Started() override { StartedOK = true; }

protected:
    virtual void OnViewAwake() {}  ///< when its object is made

private:
    std::vector<Ref<SceneObject>> DEBUG_ELEMENTS;  ///< only for looking at the view alone
    Ref<SceneObject> ParentVue;                    ///< what hides and shows; the view's own object when none is set
};
