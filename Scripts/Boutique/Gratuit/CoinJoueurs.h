#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CommunCoinGratuit;
class InfoJetonsTimer;
class SpriteScrollController;
class StencilMaskGroup;

/// A corner where other players bring free tokens: its head, and a list of them. It stands in the shop's space of free
/// tokens, or in a pop-up of its own.
class CoinJoueurs : public AsyncBehaviour {
    COMPONENT(CoinJoueurs)
public:
    /// The screen around the corner.
    struct Hote {
        Ref<InfoJetonsTimer> compteur;  ///< where tokens fly to
        Action<> onJetonFull;           ///< the purse is full
        bool popup = false;             ///< which then only says so; in the shop the player is first told to spend some
    };

protected:
    void Installer(const Hote& nouvelHote) { hote = nouvelHote; }

    // The list

    void TerminerListe(float bas);  ///< BAS: where it ends
    void ArreterListe();
    void ReprendreListe();

    void JetonsPleins();
    static void Dire(int texte);

    Ref<CommunCoinGratuit> communCoinGratuit;
    Ref<SpriteScrollController> scrollController;
    Ref<StencilMaskGroup> masque;
    Ref<SceneObject> parentList;  ///< at the list's upper edge
    float offsetDebutList = 0.65f, espaceYEntreItems = 1.25f;

    Hote hote;
};
