/*
 * Slides a menu panel in and out and staggers the movement of its entries and buttons. OpenMenu
 * numbers the entries, scrolls to the current one and starts the tweens; clicks stay off until the
 * close button has grown. Choosing an entry reports it through OnSelectItem and then closes, and
 * OnMenuClosed follows once the panel is out. isOpen changes as soon as either movement starts, so
 * a repeated call does nothing. Init supplies the three callbacks that the menu uses to report to
 * its owner.
 */
#include "Scripts/Navigation/MenuPusher.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Navigation/MenuPusherItem.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MenuPusher, Component) {
    REQUIRED(MenuMove);
    REQUIRED(Overlay);
    REQUIRED(Ligne);
    FIELD(OverlayAlpha);
    REQUIRED(BoutonOverlay);
    REQUIRED(BoutonClose);
    REQUIRED(BoutonSettings);
    REQUIRED(BoutonRanking);
    REQUIRED(BoutonZeltoGames);
    REQUIRED(Scroller);
    REQUIRED(ItemsMenu);
    FIELD(PosItemsStart);
    FIELD(EspacementItems);
    METHOD(OpenMenu);
    METHOD(CloseMenu);
}

constexpr int CACHES = 2;            // entries before the one of the first level
constexpr float X_FERME = 13;        // of the panel, off the screen
constexpr int RANGEES_VISIBLES = 6;

void MenuPusher::Created() {
    Ligne->SetAlpha(0);
    BoutonOverlay->action = BoutonClose->action = {this, &MenuPusher::CloseMenu};
    BoutonZeltoGames->action = {this, &MenuPusher::OpenZeltoGames};
    BoutonSettings->action = {this, &MenuPusher::OpenSettings};
    BoutonRanking->action = {this, &MenuPusher::OpenRanking};
    ActiverClics(false);
}
void MenuPusher::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &MenuPusher::PlacerPanneau}); }

void MenuPusher::Init(const Action<>& onClose, const Action<int>& onSelectItem, const Action<>& onOpenZeltoGames) {
    OnMenuClosed = onClose;
    OnSelectItem = onSelectItem;
    OnOpenZeltoGames = onOpenZeltoGames;
}

std::vector<MenuPusher::Entree> MenuPusher::Boutons() const {
    // Delays before each button grows and before it shrinks. Both movements take 0.25 s, so the
    // close button is in after 0.75 s and gone after 0.25 s.
    return {{BoutonClose, 0.5f, 0}, {BoutonSettings, 0.6f, 0}, {BoutonRanking, 0.25f, 0.3f}, {BoutonZeltoGames, 0.3f, 0.25f}};
}

void MenuPusher::ActiverClics(bool actif) {
    auto boutons = Boutons();
    // Added here and not in Boutons, because the overlay takes clicks but must not be scaled with
    // the others.
    boutons.push_back({BoutonOverlay, 0, 0});
    for (const Entree& entree : boutons) actif ? entree.bouton->EnableCollider() : entree.bouton->DisableCollider();
}

void MenuPusher::PlacerPanneau() {
    // A slide still under way aims at the old width, so it is dropped and the panel jumps to its
    // new place.
    Tweens::Kill(MenuMove);
    MenuMove->SetLocalX(ResolutionUtils::SpriteViewWidth() / 2);
}

int MenuPusher::Rangee(const MenuPusherItem& item) const {
    // With a start of 0, a spacing of 1 and a scroll of 2, the top is at -2, so an entry at -4 is
    // in row 2. Entries scrolled out above the top count as row 0.
    float haut = PosItemsStart - Scroller->GetScrollYPositionUnit();
    return std::max(0, int(std::lround((haut - item.Object().LocalPosition().y) / EspacementItems)));
}

// Opening

void MenuPusher::OpenMenu(int nivActu) {
    if (std::exchange(isOpen, true)) return;
    // Forgets the choice of the last visit, which would otherwise shape the next closing.
    SelectedItem = -1;
    for (int i = 0; i < int(ItemsMenu.size()); ++i) {
        SceneObject& item = ItemsMenu[i]->Object();
        item.SetActive(i >= CACHES);
        if (i < CACHES) continue;
        // The entry at index 2 becomes number 0, and that number is what comes back in
        // ItemSelected.
        ItemsMenu[i]->Init(i - CACHES, {this, &MenuPusher::ItemSelected}, i - CACHES == nivActu);
        item.SetLocalY(PosItemsStart - float(i - CACHES) * EspacementItems);
    }
    // Must come before the loop below, since Rangee reads the scroll position to work out the
    // delays.
    Scroller->SetScrollPositionYUnit(float(std::max(0, nivActu)) * EspacementItems, 0);  // its entry comes to the top
    for (const auto& item : ItemsMenu)
        if (item->Object().IsActive()) item->Apparition(0.4f + 0.07f * float(Rangee(*item)));

    ActiverClics(false);
    Tweens::Kill(MenuMove);
    Tweens::MoveLocalX(*MenuMove, ResolutionUtils::SpriteViewWidth() / 2, 0.5f).Ease(Easing::OutBack);
    Tweens::Kill(Overlay);
    Tweens::Fade(*Overlay, OverlayAlpha, 0.4f).Ease(Easing::OutCubic);
    Tweens::Kill(Ligne);
    Tweens::Fade(*Ligne, 1, 0.35f).Ease(Easing::OutCubic).Delay(0.4f);
    for (const auto& [bouton, arrivee, depart] : Boutons()) {
        bouton->DisableColliderAndSetScale(1, 0);
        Tweens::Kill(Ref<SceneObject>(bouton->Object()));
        Tween grandit = Tweens::Scale(bouton->Object(), 1, 0.25f).Ease(Easing::OutBack).Delay(arrivee);
        if (bouton == BoutonClose) grandit.OnEnd({this, [this] {
            // The menu may have been closed in the meantime, and then its buttons must stay off.
            if (isOpen) ActiverClics(true);
        }});
    }
    // Listens only while the menu is open: once it is closed, a resize would pull the panel back
    // onto the screen.
    ResolutionUtils::OnResolutionChangeSimple.AddOnce({this, &MenuPusher::PlacerPanneau});
}

// Closing: after a choice the entries leave from it outwards, otherwise from the bottom up

void MenuPusher::CloseMenu() {
    if (!std::exchange(isOpen, false)) return;
    for (int i = CACHES; i < int(ItemsMenu.size()); ++i) {
        // Without a choice, row 0 waits 6 steps or 0.24 s and rows from 6 on leave at once. After
        // choosing entry 3, that one leaves at once and entry 5 waits 2 steps, 0.08 s.
        int attente = SelectedItem < 0 ? RANGEES_VISIBLES - std::min(Rangee(*ItemsMenu[i]), RANGEES_VISIBLES)
                                       : std::abs(i - CACHES - SelectedItem);
        ItemsMenu[i]->Dispparition(0.04f * float(attente));
    }
    ActiverClics(false);
    Tweens::Kill(MenuMove);
    // The owner hears of it after 0.15 + 0.5 = 0.65 s, while the overlay goes on fading until 0.85
    // s.
    Tweens::MoveLocalX(*MenuMove, X_FERME, 0.5f).Ease(Easing::InBack).Delay(0.15f).OnEnd({this, [this] {
        ActiverClics(false);
        OnMenuClosed();
    }});
    Tweens::Kill(Overlay);
    Tweens::Fade(*Overlay, 0, 0.5f).Ease(Easing::InCubic).Delay(0.35f);
    Tweens::Kill(Ligne);
    Tweens::Fade(*Ligne, 0, 0.1f).Ease(Easing::InCubic);
    for (const auto& [bouton, arrivee, depart] : Boutons()) {
        Tweens::Kill(Ref<SceneObject>(bouton->Object()));
        Tweens::Scale(bouton->Object(), 0, 0.25f).Ease(Easing::InBack).Delay(depart);
    }
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &MenuPusher::PlacerPanneau});
}

void MenuPusher::ItemSelected(int idItem) {
    // Must be set before CloseMenu, which measures the delays from it.
    SelectedItem = idItem;
    OnSelectItem(idItem);
    CloseMenu();
}

// The buttons

void MenuPusher::OpenZeltoGames() {
    OnOpenZeltoGames();
    // No entry was chosen, so the list leaves from the bottom up.
    CloseMenu();
}
// The menu stays open, unlike after the other games or a choice of entry.
void MenuPusher::OpenSettings() { PopupManager::AffichePopup(typePopUps::Settings); }
void MenuPusher::OpenRanking() { AffichageTexte::AfficheMessageErreur("afficher le popup de rankinig ici"); }

void MenuPusher::OnChangeLangue() {
    if (!isOpen) return;
    for (const auto& item : ItemsMenu) item->MajNom();
}
