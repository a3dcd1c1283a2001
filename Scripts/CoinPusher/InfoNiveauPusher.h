#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class SpriteRenderer;
class Text;

/// The banner that names a level and what its balls are worth. It stands above the dark overlay; a tap on it or on the
/// common button goes on.
class InfoNiveauPusher : public AsyncBehaviour {
    COMPONENT(InfoNiveauPusher)
public:
    void Init(int niveau);
    void AffichageInfo(bool start = false, bool isTuto = false);  ///< stays until it is hidden
    /// On arrival: shows for a while, then closes and runs ONCOMPLETE; STOPAFFICHAGE when it was stopped before.
    void SurNiveau(const Action<>& onComplete, const Action<>& stopAffichage = {}, bool desactiveOverlay = true);
    void SkipToOnComplete();  ///< its time is over
    void StopAffichage();
    void DisappearInfo(bool changeOverlay = true);

    void Created() override;

private:
    void ResetInfo();
    void Montrer();
    Task<> Attendre(CancelToken token);
    void Finir(Action<> InfoNiveauPusher::* laquelle);  ///< closes it and runs this one, and no other later

    Ref<SceneObject> banniere;  ///< all of it
    Ref<Text> txtParcours, txtNomNiveau, txtValeur, txtMontant;
    Ref<SceneObject> compteur;
    Ref<SpriteRenderer> renderNiveau;
    Ref<BoutonSprite> btn;
    float tpsApparition = 1.5f;

    CancelSource tokenAffichage;
    Action<> _onComplete, _stopAffichage;
    bool isAfficher = false, _isTuto = false, _desactiveOverlay = false;
};
