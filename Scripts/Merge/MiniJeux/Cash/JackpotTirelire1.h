#pragma once
#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/tween/TweenRun.h"

class AnimGainGold;
class Animator;
class BoutonSprite;
class BulleParlerCochon;
class CochonCoinPusher;
class InfoBulleGainsCashMode;
class Les3Slots;
class ParticleSystem;
class SRMovieClip;
class SpriteRenderer;

/// The money box's slot machine, whose reels the mascot cranks. A curtain closes before the balls, the machine appears, and
/// each press of the common button plays the next spin, all of which came with the game's start. The last one opens the
/// curtain again.
class JackpotTirelire1 : public AsyncBehaviour {
    COMPONENT(JackpotTirelire1)
public:
    // For the home view, which makes it first

    /// Runs once, when the curtain has closed.
    static Action<> OnTransition;
    /// AFFICHEPUSHERFIN: the balls are about to be seen again. ONCOMPLETE: the game is over.
    static void AfficherJackpotTirelire(const Action<>& affichePusherFin, const Action<>& onComplete);
    static Ref<JackpotTirelire1> instanceTirelire;
    static void DestroyTirelire();

    // For the entry's clip

    void RideauFerme();
    void PlayFXTransformationBleu();
    void PlayFlash();
    Task<> AfficherMachine();

    void Created() override;
    void Destroyed() override;

private:
    Task<> LancerJackpotTirelireAsync(Action<> affichePusherFin, Action<> onComplete);

    // A spin

    void ActionStartJackpot();  ///< the machine waits for one
    void StartJackpot();
    void AnnoncerDernier();
    void FinTirage(const InfoSlotCashmode& resultat);
    Task<> FinTirageComplete();
    Task<> StopperLesRouleauxUnParUn(std::vector<int> symboles);
    Task<> AnimGain(Task<Ref<AnimGainGold>> taskAnimGold);
    Task<> AnimPerte();
    void ResetJackpot();
    Task<> OuvrirRideau();
    void RetourAuMerge();

    // What can be won

    void DisplayInfo();
    void HideBulle();
    Tween DisplayOverlay(bool active, float alpha);

    Ref<Animator> introTirelire;
    Ref<SRMovieClip> fxTransformationBleu, glowAnim;
    Ref<ParticleSystem> particuleGold;
    Ref<SpriteRenderer> overlayFX;
    Ref<Les3Slots> slots;
    Ref<SceneObject> suspense;     ///< lit while two reels agree and the third still turns
    Ref<SceneObject> grumboCash;   ///< the machine
    Ref<SceneObject> parentIntro;  ///< the curtain, and who stands before it
    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> parole;
    Ref<SRMovieClip> manivelle;
    Ref<BoutonSprite> btnInfoGain, btnEcran;
    Ref<InfoBulleGainsCashMode> infoBulle;

    Action<> OnComplete, _affichePusherFin;
    InfoSlotCashmode Resultat;
};
