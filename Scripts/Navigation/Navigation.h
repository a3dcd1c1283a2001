#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/Navigation/TypeVue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/draw/Drawable.h"
#include "engine/math/Color.h"

class Abs_vue;
class AnimTextContour;
class BoutonSprite;
class CommunBouton;
class HeaderNavigation;
class PastilleNotif;
class Sprite;
class SpriteRenderer;

/// Changes the view, and carries the frame around every view: header, footer, the common button between them, the border
/// of the screen and an overlay for effects. One for the whole run; what is static does nothing while it does not exist.
class Navigation : public AsyncBehaviour {
    COMPONENT(Navigation)
public:
    static Ref<Navigation> instance;

    // Views. A new change ends one that is under way.

    static void ChangeDeVue(TypeVue typeVue);
    static void AfficheVue(TypeVue vue) { ChangeDeVue(vue); }
    static void ChangeToLogin();
    static void ChangeToCoinPusher() { ChangeDeVue(TypeVue::CoinPusher); }  ///< only tests use it yet
    static void ChangeToHome();
    void BtnHome() { ChangeToHome(); }                  ///< for buttons
    static Task<Ref<Abs_vue>> GetVue(TypeVue typeVue);  ///< loads its template; none when there is no such view
    static Ref<Abs_vue> VueActu();                      ///< not used yet
    static void DoDeco();                               ///< logged out: no view, and the frame as at the start
    static void OnResize();

    // Header and footer. SURPOPUP: above pop-ups.

    static bool HeaderAffiche, FooterAffiche;
    static void AfficherHeader(bool anim, bool surPopup);
    static void MasquerHeader(bool anim);
    static void AfficherFooter(bool anim, bool surPopup, bool displayFond);
    static bool MasquerFooter(bool anim);  ///< false when it was hidden already
    static void DisplayFondFooter(bool active);
    static bool SurPopup();
    static void HeaderSurPopup(bool surPopup, bool footerAussi);
    static constexpr float SCALE_SUR_POPUP = 0.89f;  ///< nearer to the camera, and as large as before

    /// On another layer, as one thing; to stay lit above a view's dark overlay they need FX or higher. Not ACTIVE: back
    /// where they were.
    static void HeaderSorting(bool active, SortingLayer layer = SortingLayer::FX, int order = 0);
    static void FooterSorting(bool active, SortingLayer layer = SortingLayer::SurFX, int order = 0, bool headerToo = true);

    // What stands in the header

    static void DisplayTexteHeader(bool active, const std::string& texte);
    static void DisplayCleHeader(bool active);
    static void MajCleHeader();
    static void AfficheCompteurJetonsAuto();  ///< while the shop is open
    static void AfficheCompteurJetons();
    static void MasquerCompteurJetons();  ///< not used yet
    static float GetOffsetCompteurs();    ///< not used yet
    static Vec3 GetPosBtnHeader();        ///< only tests use it yet

    // Its menu button and its close button share one place. AFFICHE: whether the close button shows from now on.

    static void ModeBoutonClose(const Action<>& OnClose, bool anime, std::optional<bool> affiche = {});
    static void ModeBoutonFleche(bool anime, std::optional<bool> affiche = {});
    static void SetActionFleche(const Action<>& onClick);
    static void DisplayBtnFleche(bool active);
    static void DisplayBtnClose(bool active);  ///< not used yet
    static bool ButtonHeaderHidden;
    static void MasquerBoutonHeader(bool anime);
    static void AfficherBoutonHeader(bool anime);
    static void DisplayMenuEtPlus(bool active);  ///< the header's buttons and the tokens' "+", which lead away from here
    static void ReactiverBoutonHeader();
    static void DesactiverBoutonHeader();
    static void SetSpriteBtnMenu(bool forceBarreMenu);
    static Action<> GetResetHeaderFunction(bool anime);  ///< brings the buttons back to how they are now
    static Action<> ActionClose();
    static bool IsModeClose();
    static bool BoutonCloseIsVisible();   ///< not used yet
    static bool BoutonFlecheIsVisible();  ///< not used yet
    static void ShowMainTutoChasseAuTresor();
    static void MajPastilleNotifStatic();  ///< the badge on the menu button

    // The common button

    static void DisplayBoutonCommun(bool active, bool skipenable);
    static void EnableBoutonCommun(bool active);
    static void SetBtnCommunEtAfficher(const std::string& txtBtn, const Action<>& actionBtn, CouleurTextClignote colorBtn,
                                       bool forceClicBtn);
    static void SetBonDisplayBoutonCommun(const std::string& texte, CouleurTextClignote colorText, bool majBouton);
    static void SetTextBoutonCommun(const std::string& texte);
    static void SetActionsBoutonCommun(const Action<>& newAction, const Action<>& pressedAction = {},
                                       const Action<>& longPressedAction = {}, float repeat = 0, float delayFirstRepeat = 0,
                                       const Action<int>& actionID = {}, int idAction = -1);
    static void BoutonCommunFerme();  ///< what is on top: Escape presses it, until it gets other actions
    static void AutoriseClickBtnCentral();  ///< no other button takes clicks
    static void CacheBoutonCentral(bool cacheBtn);  ///< no button at all takes clicks, until the restriction is cleared
    static void AnimScale(bool active, float speedScale);
    static Vec3 GetPosBtnCommun();
    static Ref<SceneObject> GetBtnCommun();

    // The border of the screen, and a text that rises

    static bool contourClignote;
    static void DisplayContours(bool active, float fadeActive);
    static void DoFadeContours(float value, float duration, float delay);
    static void AfficheClignoteContours(float tpsClignote);
    static void StopClignoteContours();
    static void SetColorContours(const Color& color, bool afficher);
    static void ScaleFadeHaut(const std::string& textePerdu, const Color& color, float posYDepart, float posYFinal, bool hasContours,
                              float delayMonte);

    // The overlay for effects; black, or a white flash, unless a colour is given

    static void DisplayOverlay(bool active, float alpha, std::optional<Color> color = {});
    static void PlayFlash(std::optional<Color> colorFlash = {}, float alphaFlash = 1);
    static Task<> AwaitFlash(std::optional<Color> colorFlash = {});

    void Created() override;
    void Enabled() override { instance = this; }
    void Destroyed() override { instance = {}; }

private:
    // Views

    Task<> Changer(TypeVue typeVue, CancelToken token);
    void ResetNavigation();

    TypeVue typeActu = TypeVue::vide;
    Ref<Abs_vue> vueActu;
    bool FirstLoadingVue = true;  ///< the next change needs no coins: nothing is there yet
    bool HudAffiche = false;      ///< header and footer have come: all views but the login view keep them

    // The frame

    void CreerCadre();
    void ResetCadre();       ///< as at the start: hidden, nothing in it
    void GestionScale();     ///< lays the header out again
    void MajBoutons(bool anime);
    void Placer(SceneObject& groupe, SortingGroup& tri, bool affiche, bool anim, float y);
    void ColorerOverlay(const Color& color);
    Task<> Flash(Color color);

    Ref<SceneObject> GroupeHeader, GroupeFooter, FondFooter;
    Ref<SortingGroup> SortingGroupHeader, SortingGroupFooter;
    Ref<HeaderNavigation> Header;
    Ref<BoutonSprite> btnFleche, btnClose;
    std::vector<Shared<Sprite>> spritesFleche;  ///< the menu, a gift
    Ref<SpriteRenderer> renderFleche;
    Ref<PastilleNotif> notifGlobal;
    Ref<CommunBouton> boutonCommun;
    Ref<AnimTextContour> _contour;
    Ref<SpriteRenderer> overlaySurFX;

    /// Which of the two header buttons is wanted.
    struct Boutons {
        bool IsModeBoutonClose = false, IsBoutonMenuVisible = false, IsBoutonCloseVisible = true;
    };
    Boutons boutons;
    bool _SurPopup = false;
};
