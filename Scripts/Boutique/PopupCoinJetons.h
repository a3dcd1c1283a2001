#pragma once
#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"
#include "Scripts/PopUps/PopupCoulissant.h"

enum class SourceJetons;

/// A corner of free tokens over the current view, beside the queue of pop-ups. One at a time.
class PopupCoinJetons : public PopupCoulissant {
    COMPONENT(PopupCoinJetons)
public:
    static void DestroyPopup();

    void Started() override;
    void Destroyed() override;

protected:
    /// Asks the server for what the corner shows, and then opens the pop-up of that template.
    static void Ouvrir(const char* modele, SourceJetons source, const Action<>& onClose, const Action<>& onAffiched,
                       const Action<Ref<PopupCoinJetons>>& preparer);

    virtual void Init(const CoinJoueurs::Hote& hote) = 0;
    void PopupOk() override { _OnAffiched(); }

private:
    Task<> Close();

    Ref<InfoJetonsTimer> infoJetonsTimer;

    Action<> _OnClose, _OnAffiched;
};
