#pragma once
#include <optional>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Action.h"

class BoutonSprite;
class BulleParlerCochon;
class ChasseAuTresorItem;
class ChasseAuTresorItemCaverne;
class ChasseAuTresorItemMap;
class ChasseAuTresorItemPusher;
class CochonCoinPusher;
class PastilleNotif;
class SpriteRenderer;
class Text;
class TexteLinks;
enum class ActionsSociales;

enum class MajChasseTresor {
    Neutre,
    MajMap  ///< the map card's gauge moves on, then the menu closes by itself
};

/// The panel of the treasure hunt over the home view: a card for the levels, the map and the cave, each with a button that
/// leads there, and a row of buttons to the screens beside the game. Made for one opening.
class ChasseAuTresor : public AsyncBehaviour {
    COMPONENT(ChasseAuTresor)
public:
    enum Choix { PUSHER, CARTE, CAVERNE };

    /// ONCLOSED: it has slid out. ONSELECTED: a card's button leads to this page. ONCLOSE: it begins to leave. ONAFFICHED:
    /// it has slid in.
    void Init(const Action<>& onClosed, const Action<int>& onSelected, const Action<>& onClose, const Action<>& onAffiched,
              bool tutoCaverne);
    /// ONCOMPLETE: the map card's gauge has moved.
    void Open(bool tutoCaverne, MajChasseTresor maj = MajChasseTresor::Neutre, const Action<>& onComplete = {});
    /// Closes it with another end action, and hands back its own; one that is not open runs the new one at once.
    Action<> FermerLachaseAutresorSansOnComplete(const Action<>& onComplete);
    bool IsOpen() const { return isOpen; }

private:
    void Close();
    void MenuClosed();
    Task<> MontrerProgres(Action<> onComplete);

    // What it shows

    void MajData();
    void GestionScale();
    void PositionnerBoutons();
    std::vector<Ref<BoutonSprite>> Rangee() const;  ///< the buttons that the player has, from the left
    void ActiverClics(bool actif);

    // Where it leads. While the player is elsewhere no button works.

    void ItemSelected(int index);
    void OuvrirReglages();
    void OuvrirClassement();
    void OuvrirAmis();
    void OuvrirEspace(ActionsSociales espace, void (*afficher)(const Action<>& onClose, const Action<>& onAffiched));
    void OuvrirForge();
    void OuvrirBoutique();
    void OuvrirLien(std::string id, std::string texte);
    void Partir();
    void Revenir();
    void Cacher();  ///< while a screen covers it
    void RevenirDePopup();
    void SetActionsBoutique();

    // What the mascot tells meanwhile

    void Parler();
    Task<> Causer(CancelToken causerie);
    void Taire();

    Ref<BoutonSprite> BoutonClose, BoutonSettings, BoutonRanking, BoutonBoutique, BoutonAmis, BoutonForge;
    Ref<SceneObject> MenuMove;
    Ref<SpriteRenderer> fond, fondBois;
    Ref<CochonCoinPusher> _cochonCoinPusher;
    Ref<BulleParlerCochon> bulleCochon;
    Ref<SceneObject> posBulle, posDebut, placeGuide;
    Ref<ChasseAuTresorItemPusher> _itemPusher;
    Ref<ChasseAuTresorItemMap> _itemMap;
    Ref<ChasseAuTresorItemCaverne> _itemCaverne;
    Ref<Text> txtInfo;
    Ref<TexteLinks> txtInfoLink;
    float espaceEntreItems = 0.2f;
    Ref<Text> txtBoutique, txtRanking, txtSettings, txtAmis, txtForge;
    Ref<SceneObject> posMinXBtns, posMaxXBtns;
    Ref<PastilleNotif> notifAmis, notifRanking, notifForge, notifBoutique, notifSettings, notifMaya, notifCaverne;
    float tpsAttenteMultipleDialogue = 1.5f;

    Action<> OnClosed, OnClose, OnAffiched;
    Action<int> OnSelectItem;
    bool isOpen = false, isOnTuto = false;
    bool isOkToInteract = false;
    float scaleBtns = 1;
    int MusiqueALouverture = -1;
    int etapeActu = PUSHER;
    CancelSource tokenSourceBulle;
    std::optional<RetientPopups> retient_;
    std::optional<CouvreEcran> couvre_;
};
