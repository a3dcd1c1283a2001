#pragma once
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class ParticleSystem;
class SRMovieClip;
class Text;

/// The player's tokens, when the next one comes, and the button that closes the screen around it. Free tokens fly into it.
class InfoJetonsTimer : public AsyncBehaviour {
    COMPONENT(InfoJetonsTimer)
public:
    // What the screen around it sets, and sets again when it takes it back

    void SetActionClose(const Action<>& onClose);
    void SetActionFullJetons(const Action<>& onFullJetons) { _onFullJetons = onFullJetons; }  ///< each time it shows a full purse
    void DisplayBtnClose(bool active);
    void AllumerBtnClose(bool allume);  ///< dark, it still shows what a tutorial wants instead
    void DisplayCollider(bool enable);  ///< what scrolls below it takes no touches there

    // What it shows; below 1 stands for what the player has

    void SetTextsJeton(int value);
    void SetTextTimer();
    void PauseTimerJeton(bool pause) { HasAnimJeton = pause; }  ///< it stays as it is while tokens are on their way

    /// They fly from DEPART; then it shows FORCEVALUE.
    void AnimationGainJetons(int nb, Ref<SceneObject> depart, const Action<>& onComplete, int forceValue = -1);

    void FrameStep() override;

private:
    Task<> Gagner(int nb, Ref<SceneObject> depart, Action<> onComplete, int forceValue);
    void Arriver(int forceValue);

    Ref<Text> txtJetons, txtTps, txtJetonsReserve;
    Ref<SceneObject> colliderClick, jeton, parentCompteur;
    Ref<SRMovieClip> glowGainJeton;
    Ref<ParticleSystem> particle;
    Ref<BoutonSprite> btnClose;
    float posXJetonSeul = 0.2f, posXJetonNormal = 0.2f;
    float posXCompteurAvecBtnClose = -0.22f;
    float vitesse = 4, durationTxt = 2;

    Action<> _onFullJetons;
    bool HasAnimJeton = false;
    int lastResteJeton = -1, precedMontantJeton = -1;
};
