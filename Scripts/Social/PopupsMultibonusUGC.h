#pragma once
#include <string>

#include "Scripts/PopUps/PopupCoulissant.h"

class BoutonSprite;
class PopupsMultibonusUGCContent;
class Text;

/// What the pop-ups of the bonus that the maker's games share have in common. A new one closes the one before.
class PopupMultibonusUGC : public PopupCoulissant {
    COMPONENT(PopupMultibonusUGC)
public:
    void Started() override;
    void Destroyed() override;
    void ClosePopup() { Sortir(std::exchange(OnClose, {})); }
    void ForceClose();

    Action<> OnClose;

private:
    Ref<BoutonSprite> boutonClose;
};

/// The list of day cards, over any view.
class PopupsMultibonusUGCNew : public PopupMultibonusUGC {
    COMPONENT(PopupsMultibonusUGCNew)
public:
    static void AffichePopupMultibonus_INTERNAL(const Action<>& onClose);  ///< asks the server first
    static void Montrer(const Action<>& onClose);                          ///< with what is known
    /// Not used yet.
    static void Reinit();           ///< the same one, with what the server knows now
    static bool HasPopup();         ///< not used yet
    static void DoClosePopup();     ///< not used yet
    static void ForceClosePopup();  ///< at once, and ONCLOSE is not told

    void Started() override;

private:
    void InitPopup();
    void Jouer(int no_jeu);

    Ref<Text> txtTitre;
    Ref<PopupsMultibonusUGCContent> contenu;
};

/// A text about it, shown once.
class PopupsMultibonusUGCInfo : public PopupMultibonusUGC {
    COMPONENT(PopupsMultibonusUGCInfo)
public:
    static std::string TxtWaiting;  ///< the next text
    static void AffichePopupMultibonusInfo(const Action<>& onClose);
    static bool HasPopup();  ///< not used yet
    static void ForceClosePopup();

    void Started() override;

private:
    Ref<Text> txtTexte;
};
