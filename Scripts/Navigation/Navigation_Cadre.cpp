/*
 * Holds the frame around the views: it slides header and footer in and out, picks the header
 * button to show, and drives the common button, the screen border and the effects overlay. The
 * flags HeaderAffiche and FooterAffiche are swapped as they are tested, so a repeated show or hide
 * moves nothing; Placer does the moving and Trier the layers. What is wanted of the header buttons
 * is stored in boutons and ButtonHeaderHidden, and MajBoutons turns that into what is displayed,
 * so the state has to be written before it is called. CreerCadre comes before the first
 * ResetCadre.
 */
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/HeaderNavigation.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/ToucheRetour.h"
#include "Scripts/Utilities/AnimTextContour.h"
#include "Scripts/Utilities/CommunBouton.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Navigation, AsyncBehaviour) {
    REQUIRED(GroupeHeader);
    REQUIRED(GroupeFooter);
    REQUIRED(FondFooter);
    REQUIRED(SortingGroupHeader);
    REQUIRED(SortingGroupFooter);
    REQUIRED(Header);
    REQUIRED(btnFleche);
    REQUIRED(btnClose);
    REQUIRED(spritesFleche);
    REQUIRED(renderFleche);
    REQUIRED(notifGlobal);
    REQUIRED(boutonCommun);
    REQUIRED(_contour);
    REQUIRED(overlaySurFX);
    METHOD(BtnHome);
}

bool Navigation::HeaderAffiche = AtLoad(HeaderAffiche, true);
bool Navigation::FooterAffiche = AtLoad(FooterAffiche, true);
bool Navigation::ButtonHeaderHidden = AtLoad(ButtonHeaderHidden);
bool Navigation::contourClignote = AtLoad(contourClignote);

// Heights of the groups

constexpr float HEADER_AFFICHE = 4.93f, HEADER_CACHE = 6.53f;
// Local y of each group: hiding lifts the header by 1.6, from 4.93 to 6.53, and sinks the footer
// by 1.59, from -5.13 to -6.72.
constexpr float FOOTER_AFFICHE = -5.13f, FOOTER_CACHE = -6.72f;

void Navigation::CreerCadre() {
    Header->Preparer();
    boutonCommun->GetBouton()->SetBaseScale(1);  // it is put to rest before it can measure itself
    HeaderAffiche = FooterAffiche = true;  // so that both are told to hide
}

// Works from whatever state the frame is in, and without slides. It relies on static methods, so
// the instance must be set by then.
void Navigation::ResetCadre() {
    MasquerHeader(false);
    MasquerFooter(false);
    HeaderSurPopup(false, true);
    Header->ResetHeader();
    DisplayFondFooter(true);
    // In order: close mode, menu visible, close visible. Unlike the defaults of the struct, the
    // menu button is wanted here, so MajBoutons below shows it.
    boutons = {false, true, true};
    ButtonHeaderHidden = false;
    btnClose->action = {};
    MajBoutons(false);
    boutonCommun->DisplayBtn(false, false);
    AnimScale(false, -1);
    StopClignoteContours();
    ColorerOverlay({0, 0, 0, 0});
    SetSpriteBtnMenu(false);
}

void Navigation::GestionScale() { Header->OnResize(false); }

// Header and footer

void Navigation::Placer(SceneObject& groupe, SortingGroup& tri, bool affiche, bool anim, float y) {
    // Ends a slide that is still running; otherwise a hide begun just before a show would go on
    // pulling the group off the screen.
    Tweens::Kill(groupe);
    if (anim) {
        // OutBack runs a little past the target and settles, InBack draws back before it leaves.
        Tween glisse = Tweens::MoveLocalY(groupe, y, 0.3f).Ease(affiche ? Easing::OutBack : Easing::InBack);
        // The sorting group is dropped only at the end of the slide, so the group keeps its place
        // in the drawing order while it leaves.
        if (!affiche) glisse.OnEnd({&tri, [&tri] { tri.SetEnabled(false); }});
    } else {
        Fondu::Enchainer(groupe);
        groupe.SetLocalY(y);
        if (!affiche) tri.SetEnabled(false);
    }
}

// Three cases: a hidden header gets its counters and slides in; one that is shown with the same
// SURPOPUP is left alone; one that is shown with another only changes layer. The layer change
// takes the footer along.
void Navigation::AfficherHeader(bool anim, bool surPopup) {
    if (!instance) return;
    if (!std::exchange(HeaderAffiche, true)) {
        instance->Header->InitCompteurs();
        instance->Placer(*instance->GroupeHeader, *instance->SortingGroupHeader, true, anim, HEADER_AFFICHE);
    } else if (surPopup == instance->_SurPopup) {
        return;
    }
    HeaderSurPopup(surPopup, true);
}

// The instance is tested first, so without a frame the flag keeps its value.
void Navigation::MasquerHeader(bool anim) {
    if (instance && std::exchange(HeaderAffiche, false))
        instance->Placer(*instance->GroupeHeader, *instance->SortingGroupHeader, false, anim, HEADER_CACHE);
}

// Unlike the header, a footer that is already shown ignores the whole call, including another
// SURPOPUP or DISPLAYFOND. To change those, use HeaderSurPopup and DisplayFondFooter.
void Navigation::AfficherFooter(bool anim, bool surPopup, bool displayFond) {
    if (!instance || std::exchange(FooterAffiche, true)) return;
    DisplayFondFooter(displayFond);
    instance->Placer(*instance->GroupeFooter, *instance->SortingGroupFooter, true, anim, FOOTER_AFFICHE);
    // The lower edge of the border follows the footer, here and in MasquerFooter.
    instance->_contour->PlacerContourBas(true);
    HeaderSurPopup(surPopup, true);
}

bool Navigation::MasquerFooter(bool anim) {
    if (!instance || !std::exchange(FooterAffiche, false)) return false;
    instance->Placer(*instance->GroupeFooter, *instance->SortingGroupFooter, false, anim, FOOTER_CACHE);
    instance->_contour->PlacerContourBas(false);
    return true;
}

void Navigation::DisplayFondFooter(bool active) {
    if (instance) instance->FondFooter->SetActive(active);
}

bool Navigation::SurPopup() { return instance && instance->_SurPopup; }

// Above what is dark, or below it
static void Trier(SortingGroup& groupe, bool active, SortingLayer layer, int order) {
    // Only a real switch counts: turning the group on or off, or another layer while it is on. A
    // new order alone, or a new layer for a group that stays off, does not.
    if (groupe.IsEnabled() != active || (active && groupe.sortingLayer != layer)) Fondu::Enchainer(groupe.Object());
    groupe.sortingLayer = layer;
    groupe.order = order;
    groupe.SetEnabled(active);
}

// Header and footer get their layers separately, but depth and scale belong to the whole frame:
// with FOOTERAUSSI false the footer still moves nearer, only without a sorting group of its own.
void Navigation::HeaderSurPopup(bool surPopup, bool footerAussi) {
    if (!instance) return;
    instance->_SurPopup = surPopup;
    SortingGroup &header = *instance->SortingGroupHeader, &footer = *instance->SortingGroupFooter;
    // Passes the present order back in, so an order set by HeaderSorting survives.
    Trier(header, surPopup, SortingLayer::SurPopUp, header.order);
    Trier(footer, surPopup && footerAussi, SortingLayer::SurPopUp, footer.order);
    SceneObject& cadre = instance->Object();
    cadre.SetZ(surPopup ? -1.1f : 0);
    cadre.SetLocalScale(surPopup ? SCALE_SUR_POPUP : 1);
}

void Navigation::HeaderSorting(bool active, SortingLayer layer, int order) {
    if (!instance) return;
    Trier(*instance->SortingGroupHeader, active, layer, order);
    // Turning it off also resets _SurPopup, the depth and scale of the frame, and the footer's
    // sorting.
    if (!active) HeaderSurPopup(false, true);
}

void Navigation::FooterSorting(bool active, SortingLayer layer, int order, bool headerToo) {
    if (!instance) return;
    Trier(*instance->SortingGroupFooter, active, layer, order);
    // With HEADERTOO false only the footer's group is switched off; the header keeps its layer and
    // the frame its depth.
    if (!active && headerToo) HeaderSurPopup(false, true);
}

// What stands in the header

void Navigation::DisplayTexteHeader(bool active, const std::string& texte) {
    if (instance) instance->Header->DisplayTexte(active, texte);
}
void Navigation::DisplayCleHeader(bool active) {
    if (instance) instance->Header->DisplayCle(active);
}
void Navigation::MajCleHeader() {
    if (instance) instance->Header->MajCle();
}
void Navigation::AfficheCompteurJetonsAuto() {
    if (instance) instance->Header->SetAfficheCompteurJetons(ModelPrincipal::EtatBoutique >= 1);
}
void Navigation::AfficheCompteurJetons() {
    if (instance) instance->Header->SetAfficheCompteurJetons(true);
}
void Navigation::MasquerCompteurJetons() {
    if (instance) instance->Header->SetAfficheCompteurJetons(false);
}
float Navigation::GetOffsetCompteurs() { return instance ? instance->Header->GetOffsetCompteurs() : 0; }
Vec3 Navigation::GetPosBtnHeader() { return instance ? instance->Header->GetPosBouton() : Vec3(); }

// Its buttons

void Navigation::MajBoutons(bool anime) {
    MajPastilleNotifStatic();
    // Unpacked by position, so these names must follow the order of the fields in Boutons.
    const auto& [modeClose, menuVisible, closeVisible] = boutons;
    // The mode excludes one of the two, so they never show together. Close mode with closeVisible
    // gives the close button, menu mode with menuVisible gives the menu button, and
    // ButtonHeaderHidden gives neither. Close mode with closeVisible false leaves the place empty
    // too, even if the menu is wanted.
    Header->MajAfficheBoutons(!ButtonHeaderHidden && modeClose && closeVisible, !ButtonHeaderHidden && !modeClose && menuVisible, anime);
}

// Without AFFICHE the close button keeps its earlier visibility. The former action is overwritten;
// to return to it, take GetResetHeaderFunction before this call.
void Navigation::ModeBoutonClose(const Action<>& OnClose, bool anime, std::optional<bool> affiche) {
    if (!instance) return;
    Boutons& boutons = instance->boutons;
    boutons.IsBoutonCloseVisible = affiche.value_or(boutons.IsBoutonCloseVisible);
    boutons.IsModeBoutonClose = true;
    instance->MajBoutons(anime);
    instance->btnClose->action = OnClose;
}

// AFFICHE concerns the close button here as well: it is remembered for the next close mode, while
// the menu button follows DisplayBtnFleche. The close action is emptied, so ActionClose then
// returns an empty one.
void Navigation::ModeBoutonFleche(bool anime, std::optional<bool> affiche) {
    if (!instance) return;
    Boutons& boutons = instance->boutons;
    boutons.IsBoutonCloseVisible = affiche.value_or(boutons.IsBoutonCloseVisible);
    boutons.IsModeBoutonClose = false;
    instance->MajBoutons(anime);
    instance->btnClose->action = {};
}

void Navigation::SetActionFleche(const Action<>& onClick) {
    if (instance) instance->btnFleche->action = onClick;
}
void Navigation::DisplayBtnFleche(bool active) {
    if (!instance) return;
    instance->boutons.IsBoutonMenuVisible = active;
    instance->MajBoutons(true);
    SetSpriteBtnMenu(false);
}
void Navigation::DisplayBtnClose(bool active) {
    if (!instance) return;
    instance->boutons.IsBoutonCloseVisible = active;
    instance->MajBoutons(true);
}
// Hides over the stored wishes without changing them, so AfficherBoutonHeader brings back the
// button that the mode calls for.
void Navigation::MasquerBoutonHeader(bool anime) {
    if (!instance) return;
    ButtonHeaderHidden = true;
    instance->MajBoutons(anime);
}
void Navigation::AfficherBoutonHeader(bool anime) {
    if (!instance) return;
    ButtonHeaderHidden = false;
    instance->MajBoutons(anime);
    // Showing also lets both buttons take clicks again, which undoes an earlier
    // DesactiverBoutonHeader.
    ReactiverBoutonHeader();
}
void Navigation::DisplayMenuEtPlus(bool active) {
    active ? AfficherBoutonHeader(true) : MasquerBoutonHeader(true);
    ConsommableCommun::DisplayBoutonJetonPlus(active);
}
void Navigation::ReactiverBoutonHeader() {
    if (!instance) return;
    instance->btnFleche->ReactiveBouton();
    instance->btnClose->ReactiveBouton();
}
void Navigation::DesactiverBoutonHeader() {
    if (!instance) return;
    instance->btnFleche->DesactiveBouton();
    instance->btnClose->DesactiveBouton();
}

void Navigation::SetSpriteBtnMenu(bool forceBarreMenu) {
    if (!instance) return;
    // Used as an index: false is sprite 0, the menu, and true is sprite 1, the gift. The gift
    // needs all three conditions; with the treasure hunt active but FORCEBARREMENU set, the index
    // stays 0.
    bool cadeau = !forceBarreMenu && !ModelPrincipal::NavigationSpriteMenu && ModelPrincipal::ChasseAuTresorActive;
    instance->renderFleche->SetSprite(ExtensionsList::GetOrEmpty(instance->spritesFleche, cadeau));
}

// Takes a snapshot by value, so later changes to the buttons do not alter it. It covers the mode,
// both visibilities, the hidden flag and the close action, but not the menu button's action, its
// sprite or whether the buttons take clicks.
Action<> Navigation::GetResetHeaderFunction(bool anime) {
    if (!instance) return {};
    return Unowned{[anime, boutons = instance->boutons, hidden = ButtonHeaderHidden, action = instance->btnClose->action] {
        // Tested again because the function may be called after the frame has gone.
        if (!instance) return;
        ButtonHeaderHidden = hidden;
        instance->boutons = boutons;
        instance->btnClose->action = action;
        instance->MajBoutons(anime);
    }};
}

Action<> Navigation::ActionClose() { return instance ? instance->btnClose->action : Action<>(); }
bool Navigation::IsModeClose() { return instance && instance->boutons.IsModeBoutonClose; }
bool Navigation::BoutonCloseIsVisible() { return instance && instance->boutons.IsBoutonCloseVisible; }
bool Navigation::BoutonFlecheIsVisible() { return instance && instance->boutons.IsBoutonMenuVisible; }

// Leads the player to the menu button: the click restriction is set to that button alone, then the
// button is made visible and clickable, and the running tutorial is paused before the hand is
// placed on it.
void Navigation::ShowMainTutoChasseAuTresor() {
    if (!instance) return;
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*instance->btnFleche);
    AfficherBoutonHeader(true);
    SetSpriteBtnMenu(false);
    MainTuto::PauseMainTuto();
    MainTuto::ShowMain(instance->btnFleche->Object().Position(), false, false, true);
}

void Navigation::MajPastilleNotifStatic() {
    // Outside the treasure hunt the badge gets 0, whatever notifications are waiting.
    if (instance) instance->notifGlobal->SetNB(ModelPrincipal::ChasseAuTresorActive ? ModelPastillesNotifs::NotifsGlobal() : 0, 0);
}

// The common button

void Navigation::DisplayBoutonCommun(bool active, bool skipenable) {
    if (!instance) return;
    if (!skipenable) EnableBoutonCommun(active);
    instance->boutonCommun->DisplayBtn(active, true);
}

// The tutorial hand goes with the button: enabling resumes it, disabling pauses and hides it. A
// caller that only wants to block clicks therefore stops the tutorial as well.
void Navigation::EnableBoutonCommun(bool active) {
    if (!instance) return;
    if (active) {
        MainTuto::ResumeMainTuto();
        instance->boutonCommun->GetBouton()->ReactiveBouton();
    } else {
        MainTuto::PauseMainTuto();
        MainTuto::HideMain();
        instance->boutonCommun->GetBouton()->DesactiveBouton();
    }
}

void Navigation::SetBtnCommunEtAfficher(const std::string& txtBtn, const Action<>& actionBtn, CouleurTextClignote colorBtn,
                                        bool forceClicBtn) {
    if (!instance) return;
    // Label and actions are set before the button is shown, so it does not appear with those of
    // its former use.
    if (forceClicBtn) AutoriseClickBtnCentral();
    SetBonDisplayBoutonCommun(txtBtn, colorBtn, false);
    SetActionsBoutonCommun(actionBtn);
    DisplayBoutonCommun(true, false);
}

void Navigation::SetBonDisplayBoutonCommun(const std::string& texte, CouleurTextClignote colorText, bool majBouton) {
    if (!instance) return;
    instance->boutonCommun->SetBonDisplayBoutonCommun(colorText);
    SetTextBoutonCommun(texte);
    if (majBouton) instance->boutonCommun->GetBouton()->SetSpriteBase();
}

void Navigation::SetTextBoutonCommun(const std::string& texte) {
    if (instance) instance->boutonCommun->SetTextBouton(texte);
}

void Navigation::SetActionsBoutonCommun(const Action<>& newAction, const Action<>& pressedAction, const Action<>& longPressedAction,
                                        float repeat, float delayFirstRepeat, const Action<int>& actionID, int idAction) {
    if (!instance) return;
    BoutonSprite& bouton = *instance->boutonCommun->GetBouton();
    // Every handler is replaced, and those left out become empty, so no long press or repeat of an
    // earlier user stays behind.
    bouton.action = newAction;
    bouton.Pressed = pressedAction;
    bouton.LongPress = longPressedAction;
    bouton.SetPressRepeat(repeat, delayFirstRepeat);
    bouton.actionID = actionID;
    bouton.ID = idAction;
    // Takes Escape away from the button, so BoutonCommunFerme has to be called after the actions
    // are set, not before.
    bouton.Get<ToucheRetour>()->SetEnabled(false);
}

void Navigation::BoutonCommunFerme() {
    if (instance) instance->boutonCommun->GetBouton()->Get<ToucheRetour>()->SetEnabled(true);
}

void Navigation::AutoriseClickBtnCentral() {
    if (!instance) return;
    // Cleared first, so that buttons allowed earlier do not remain clickable beside this one.
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*instance->boutonCommun->GetBouton());
}

void Navigation::CacheBoutonCentral(bool cacheBtn) {
    if (!instance) return;
    if (cacheBtn) DisplayBoutonCommun(false, false);
    BoutonSprite::ClearAutoriseClic();
    // The one object allowed is the frame itself, not one of its buttons, which is how every
    // button is shut out. This happens with CACHEBTN false too; that argument only decides whether
    // the common button is hidden as well.
    BoutonSprite::AutoriseClicOn(*instance);
}

void Navigation::AnimScale(bool active, float speedScale) {
    if (instance) instance->boutonCommun->AnimScale(active, speedScale);
}
Vec3 Navigation::GetPosBtnCommun() { return instance ? GetBtnCommun()->Position() : Vec3(); }
Ref<SceneObject> Navigation::GetBtnCommun() { return instance ? &instance->boutonCommun->GetBouton()->Object() : nullptr; }

// The border of the screen

void Navigation::DisplayContours(bool active, float fadeActive) {
    if (instance) instance->_contour->DisplayContours(active, fadeActive);
}
void Navigation::DoFadeContours(float value, float duration, float delay) {
    if (instance) instance->_contour->DoFadeContours(value, duration, delay);
}
void Navigation::AfficheClignoteContours(float tpsClignote) {
    if (!instance) return;
    contourClignote = true;
    instance->_contour->ClignoteContours(tpsClignote);
}
void Navigation::StopClignoteContours() {
    if (!instance) return;
    contourClignote = false;
    instance->_contour->StopClignoteContours();
}
void Navigation::SetColorContours(const Color& color, bool afficher) {
    if (!instance) return;
    instance->_contour->SetColorContours(color);
    if (!afficher) instance->_contour->ResetContours();
}
void Navigation::ScaleFadeHaut(const std::string& textePerdu, const Color& color, float posYDepart, float posYFinal, bool hasContours,
                               float delayMonte) {
    if (instance) instance->_contour->ScaleFadeHaut(textePerdu, color, posYDepart, posYFinal, hasContours, delayMonte);
}

// The overlay for effects

void Navigation::ColorerOverlay(const Color& color) {
    // A fade still running would go on changing the alpha of the colour set here.
    Tweens::Kill(overlaySurFX);
    overlaySurFX->color = color;
}

void Navigation::DisplayOverlay(bool active, float alpha, std::optional<Color> color) {
    if (!instance) return;
    // Set on each call, since a flash leaves the overlay on the layer above pop-ups.
    instance->overlaySurFX->sortingLayer = SortingLayer::SurFX;
    // The colour is applied at once with its own alpha; the fade then leads from there to ALPHA,
    // or to 0 when not active, in 0.15 s.
    instance->ColorerOverlay(color.value_or(BLACK));
    Tweens::Fade(*instance->overlaySurFX, active ? alpha : 0, 0.15f);
}

void Navigation::PlayFlash(std::optional<Color> colorFlash, float alphaFlash) {
    if (!instance) return;
    Color color = colorFlash.value_or(WHITE);
    // Replaces the alpha of a given colour too; AwaitFlash keeps it.
    color.a = alphaFlash;
    // Started without waiting: the caller goes on at once, unlike with AwaitFlash.
    instance->Flash(color);
}

Task<> Navigation::AwaitFlash(std::optional<Color> colorFlash) {
    if (instance) co_await instance->Flash(colorFlash.value_or(WHITE));
}

// The colour stands for 0.15 s, then fades for 0.2 s. The task ends 0.1 s into that fade, so who
// awaits it goes on after 0.25 s while the last 0.1 s of the flash is still running.
Task<> Navigation::Flash(Color color) {
    overlaySurFX->sortingLayer = SortingLayer::SurPopUp;  // pop-ups and the shop flash too
    ColorerOverlay(color);
    co_await AsyncDelay(0.15f);
    Tweens::Fade(*overlaySurFX, 0, 0.2f);
    co_await AsyncDelay(0.1f);
}
