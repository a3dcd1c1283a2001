#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Merge/MiniJeux/Wheel/NiveauRoue.h"
#include "engine/math/Easing.h"

class Animator;
class BoutonSprite;
class CochonCoinPusher;
class RoueDuMiniJeu;
class SRMovieClip;
class SautCochon;

/// The wheel. The mascot runs to it, jumping for tokens, and turns it from inside; once it has all stars it crosses the
/// bridge towards the next world. What it does at the wheel stands in RoueMiniJeu1.cpp, its way in RoueMiniJeu1_Route.cpp.
class RoueMiniJeu1 : public MiniJeux {
    COMPONENT(RoueMiniJeu1)
public:
    void InitMiniJeu(const Action<bool>& onComplete) override;
    void AffichageStartJeu() override;
    void RachatCompleteOk() override;
    void MontrerAide() override;
    void FrameStep() override;

    // What the mascot touches on its way

    void RecolteItem(CollectableRoue& item);
    void EnterObstacle();  ///< no jump inside
    void ExitObstacle();

    void AnimFlashNewRoue();  ///< for the clip of the jump into the wheel

private:
    // Its level

    Task<> ChargerNiveauStart();
    Task<> ChargerMonde(int niv, bool precedent);
    Task<> ChargerRoue(int niv);
    Task<> DechargeNiveau();

    // At the wheel

    void ActionCourirVersRoue();
    Task<> OnCourirRoue();
    void ActionLancerRoue();
    void LancerRoue();
    Task<> ArreterRoue();
    Task<> FinPartie();

    // On the way. Worlds count like levels: behind the wheel of a world lie its bridge and the way to the next wheel.

    void GestionCollectable();
    void SetPositionActu(int niv, bool devantRoue);
    void GarerVoiture(NiveauRoue& monde);
    Task<> AvanceCochonRoue(int niveau);
    Task<> ReactiveCochonRoue();
    Task<> AvanceCochonPont(int niveau);
    Task<> CochonSauteHorsRoue(Vec3 posFinal, int niveau);
    Task<> MoveCochon(Ref<NiveauRoue> monde);
    Task<> Marcher(Ref<NiveauRoue> monde, int premier, int dernier);
    Task<> ApprendreASauter();
    void Pas(bool marche);
    void ActionCochonJump();
    void Jump();
    void Retomber();
    void DisplayOmbreCochon(bool active, bool isIddle);
    float Defilement(const Vec3& monde) const;  ///< the scrolling root's place when that point is in the middle

    Ref<CochonCoinPusher> cochonAnimRoue, cochonRoute;  ///< in the wheel; on its way
    Ref<SceneObject> parentCochonRoue, cochonRouteParent;
    Ref<SceneObject> traveling;  ///< scrolls
    Ref<SceneObject> fond;       ///< holds the sky
    Ref<SceneObject> parentJump, cochonJump, ombreCochon;
    Ref<Animator> animJumpCochon;
    Ref<SRMovieClip> glowRoue;
    Ref<SautCochon> cochonSaut;
    std::vector<CollectablesParNiveauRoue> collectablesParNiveau;
    std::vector<Ref<NiveauRoue>> listNiveauRoue;

    float posYParentCochonRoue = 2.128f, posYRoue = 2.52f;
    float tpsJumpRoue = 1, tpsJumpHorsRoue = 0.7f;
    Easing easeJumpRoue = Easing::OutBack;
    float tpsAvantArretRoue = 1.5f;  ///< it turns freely for so long
    float jumpForce = 20, gravityScale = 5;
    float speedTraveling = 2, vitessCochonRoute = 0.5f;
    Vec3 positionBulleTuto{0, -0.35f, 0};

    Ref<RoueDuMiniJeu> _roue;
    Ref<SceneObject> niveauActu, niveauAvant;
    int indexCochonRoute = 0;  ///< the next stretch of the world in play
    float scaleParent = 1.2f;
    bool isStart = true, isRoueLance = false, isTravelingMoving = false;
    float velocity = 0;
    bool isGounded = true, isCochonDescente = false, canJumpGain = false, cochonInObstacle = false, tutoUser = false;
};
