#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/core/Task.h"

class BoutonInterrupteur;
class RoundedRectMask;
class Sprite;
class SpriteRenderer;
class Text;
class TextClignotant;

/// The tutorial's cues on the home view: one dark veil whose hole moves to what a step talks about, arrows, blinking labels
/// and the hand. It knows no steps. Without one on the screen what is static does nothing.
class TutoPusher : public AsyncBehaviour {
    COMPONENT(TutoPusher)
public:
    static Ref<TutoPusher> instance;

    // The veil

    static void AfficherOverlayTuto(const Ref<SceneObject>& target);  ///< over all but this
    static void CacherOverlayTuto();
    void CacherOverlay();  ///< and the dark screen stays until someone removes it; what a step waits for does not come
    void Ranger();         ///< that, arrows, blinking labels and the hand

    static void PlacerAccu(const Vec3& machine);  ///< the accumulator that the next four mean
    void AfficherOverlayAccuAmpouleZone() { EclairerAccu(targetAccuAmpouleZone); }
    void AfficherOverlayAccuAmpouleTout() { EclairerAccu(targetAccuAmpouleTout); }
    void AfficherOverlayAccuPillierZone() { EclairerAccu(targetAccuPillierZone); }
    void AfficherOverlayAccuPillierTout() { EclairerAccu(targetAccuPilierTout); }
    void AfficherOverlayTutoStockPerles(bool anim, bool isTuto);  ///< ISTUTO: with arrows
    void AfficherOverlayTutoStockPerles1();
    void AfficherOverlayPlusDePerles();
    void AfficherOverlaySalleDesPerles();
    void CacherOverlaySalleDesPerles();
    void AfficherOverlayTutoJackpot();
    void AfficherOverlayTutoForceSens(bool aDroite);
    void AfficherOverlayForceAchatPerles();
    void HideOverlayForceAchatPerles() { Masquer(); }

    // Arrows

    void CacherFlecheTutoStockPerles();
    void TutoTirelire();
    void CacherFlecheTutoTirelire();  ///< and the dark screen

    // The dark screen, with the header in front

    void OverlayTutoFullScreen();
    void CacherOverlayTutoFullScreen();
    void RetirerOverlayTutoFullScreen(float delay, const Action<>& onComplete) { RetirerOverlayTutoFullScreenAsync(delay, onComplete); }

    // Launches

    void AfficherOverlayTutoBtnGaucheDroite();  ///< the player chooses a side
    void CacherOverlayTutoBtnGaucheDroite();
    void SequenceInactiviteTutoGaucheDroite();  ///< offers one side, then the other, to an idle player
    void StopTutoDroiteGauche();
    void AfficherTutoBtnGauche() { AfficherTutoBtn(false); }  ///< he has to take this side
    void AfficherTutoBtnDroit() { AfficherTutoBtn(true); }
    void AfficherSuiteTutoBtnLanceBille(bool droit, const Action<>& onComplete);  ///< he took it: where the ball will go
    void OnLancerBilleTuto();

    // The hint at the cave

    void AfficherTutoCavernePartie1(), AfficherTutoCavernePartie2(), CacherTutoCaverne();

    void Created() override;
    void Enabled() override { instance = this; }
    void Started() override;
    void FrameStep() override;
    void Destroyed() override { instance = {}; }

private:
    void Eclairer(const Ref<SceneObject>& cible, float duree, bool bouge, float opacite);
    void Viser(const Ref<SceneObject>& cible, float opacite = 0.8f);
    void EclairerAccu(const Ref<SceneObject>& cible);
    void Masquer();
    void SequenceTutoGaucheDroite();
    Task<> Alterner(CancelToken token, bool fleches);
    void MontrerCote(bool droite, bool fleches);
    Task<> RetirerOverlayTutoFullScreenAsync(float delay, Action<> onComplete);
    Task<> AfficherTutoBtn(bool droit);
    Task<> MontrerSuite(bool droit, Action<> onComplete);

    Ref<RoundedRectMask> overlayTutoScript;
    Ref<SceneObject> targetPlusDePerles, targetTutoStockPerles, targetOverlayPlusDePerles;
    Ref<SceneObject> targetOverlayDroite, targetOverlayGauche, targetTutoBtnDroiteGauche;
    Ref<SceneObject> targetOverlayJackpot, targetTutoBtnAchat, targetSalleDesPerles;
    Ref<SceneObject> targetAccuAmpouleZone, targetAccuAmpouleTout, targetAccuPillierZone, targetAccuPilierTout;
    Ref<SceneObject> flechesTutoTirelire, flechesTutoStockPerles, flechesTutoBtnDroiteGauche;
    Ref<SceneObject> flecheTutoGauche, flecheTutoDroit;
    Ref<SpriteRenderer> spFlecheGauche, spFlecheDroite;
    std::vector<Shared<Sprite>> spritesFleche;  ///< lit, dim
    Ref<Text> txtBtnGauche, txtBtnDroit;        ///< on the arrows
    Ref<TextClignotant> txtClignoteBtnGauche, txtClignoteBtnDroit, txtClignoteFlecheBtnGauche, txtClignoteFlecheBtnDroit;
    Ref<BoutonInterrupteur> boutonInterrupteur;
    Ref<SceneObject> tutoCaverne;
    Ref<SpriteRenderer> cochonFlecheCaverne;
    float tpsEntreFleches = 1, tpsMoveMain = 1;
    float tpsApparitionMain = 3;  ///< seconds for which the hand goes from side to side

    Vec3 posBtnGauche, posBtnDroite;
    bool mainGaucheDroite = false;
    float timerMain = 0;
    CancelSource tokenSourceFleches, tokenSourceOverlay, tokenSourceBtnDroiteGauche;
};
