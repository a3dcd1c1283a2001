#pragma once
#include "Scripts/Boutique/PopupCoinJetons.h"

class CoinClassement;

/// The ranking corner of the free tokens, over the current view.
class PopupRanking : public PopupCoinJetons {
    COMPONENT(PopupRanking)
public:
    /// ONCLOSE: it begins to close. ONAFFICHED: it has slid in. CLASSEMENT: the rank that it opens on; -1: it begins at the top.
    /// MODESIMPLIFIE: without likes, as always while the shop is not fully open.
    static void AfficherPopupRanking(const Action<>& onClose, const Action<>& onAffiched, int classement = -1, bool modeSimplifie = false);

private:
    void Init(const CoinJoueurs::Hote& hote) override;
    void PopupOk() override;

    Ref<CoinClassement> coinClassement;
    int classement = -1;
    bool modeSimplifie = false;
};
