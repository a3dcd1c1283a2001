#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class MenuPusherItem;
class SpriteRenderer;
class SpriteScrollController;

/// A menu that slides in at the side: the levels, the treasure map and the cave, with buttons for the settings, the
/// ranking and the family's other games.
class MenuPusher : public Component {
    COMPONENT(MenuPusher)
public:
    /// Only tests use it yet.
    void Init(const Action<>& onClose, const Action<int>& onSelectItem, const Action<>& onOpenZeltoGames);
    void OpenMenu(int nivActu);
    void CloseMenu();
    bool IsOpen() const { return isOpen; }

    void ItemSelected(int idItem);
    void OpenZeltoGames();
    void OpenSettings();
    void OpenRanking();
    void OnChangeLangue();  ///< not used yet

    void Created() override;
    void Destroyed() override;

private:
    /// A button of the menu, and when it comes and goes in seconds.
    struct Entree {
        Ref<BoutonSprite> bouton;
        float arrivee, depart;
    };
    std::vector<Entree> Boutons() const;
    void ActiverClics(bool actif);
    void PlacerPanneau();
    int Rangee(const MenuPusherItem& item) const;  ///< from the top of what the list shows

    Ref<SceneObject> MenuMove;
    Ref<SpriteRenderer> Overlay, Ligne;
    float OverlayAlpha = 0.7f;
    Ref<BoutonSprite> BoutonOverlay, BoutonClose, BoutonSettings, BoutonRanking, BoutonZeltoGames;
    Ref<SpriteScrollController> Scroller;
    std::vector<Ref<MenuPusherItem>> ItemsMenu;  ///< the first two are no longer shown
    float PosItemsStart = 0, EspacementItems = 1;

    Action<> OnMenuClosed, OnOpenZeltoGames;
    Action<int> OnSelectItem;
    bool isOpen = false;
    int SelectedItem = -1;
};
