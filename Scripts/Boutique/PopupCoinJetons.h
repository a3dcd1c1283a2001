#pragma once
#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"

class SpriteRenderer;
enum class SourceJetons;

/// A corner of free tokens over the current view, beside the queue of pop-ups. One at a time.
class PopupCoinJetons : public AsyncBehaviour {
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
    virtual void OnAffiche() {}

private:
    void OnResize();
    Task<> Close();

    Ref<SceneObject> LePopup;
    Ref<SpriteRenderer> fond;
    Ref<InfoJetonsTimer> infoJetonsTimer;
    float sizeBase = 5, scaleMax = 0.9f;

    Action<> _OnClose, _OnAffiched;
    bool ferme = false;
};
