#pragma once
#include "Scripts/Boutique/PopupCoinJetons.h"

class CoinAmis;

/// The friends corner of the free tokens, over the current view.
class PopupAmis : public PopupCoinJetons {
    COMPONENT(PopupAmis)
public:
    /// ONCLOSE: it begins to close. ONAFFICHED: it has slid in.
    static void AfficherPopupAmis(const Action<>& onClose, const Action<>& onAffiched);

private:
    void Init(const CoinJoueurs::Hote& hote) override;

    Ref<CoinAmis> coinAmis;
};
