#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "engine/core/Shared.h"

class AnimTicketFlipper;
class Animator;
class Body;
class FlipperDisplay;
class IntEventSO;
class MultiplicateurGainPinBall;
class Text;
class TrailRenderer;

/// The pinball: the mascot turns from one side to the other, and throws the ball to the side that it faces when the button
/// is pressed. The ball then takes the way that the server drew for that side. No launch wins this game, and nothing is
/// told to the server.
class GrumboBallMiniJeu : public MiniJeux {
    COMPONENT(GrumboBallMiniJeu)
public:
    static void AfficherMiniJeu(const Action<bool>& onComplete);  ///< not used yet

    void RelanceLeCochon();  ///< with the next ball
    Task<> NiveauSuivant();
    void PlaceMultiplicateur();  ///< spreads the slots evenly; not used yet
    void CochonLanceBille();     ///< for the throw's clip

    void InitMiniJeu(const Action<bool>& onComplete) override;
    void AffichageStartJeu() override;
    void RachatCompleteOk() override;
    void MontrerAide() override {}

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    Task<> ChargerNiveauStart();
    void SetNiveau();
    void RangerBille();
    void SetLesMultiplicateurs();

    // A throw

    void ActionLancerBille();
    void ArmerBouton();
    void LancerBille();
    void FinCochonLanceBille();
    void MontrerTrainee(bool visible);
    void MajScore(int montant);
    void MajTextScore();

    Ref<Body> Rigiball;
    Ref<TrailRenderer> trailRenderer;
    Ref<SceneObject> parentLanceBille;  ///< mirrored for a throw to the right
    Ref<BoutonSprite> boutonAction;
    Ref<FlipperDisplay> _flipperDisplay;
    Ref<AnimTicketFlipper> animTicket;
    Ref<Animator> animCochonBille, animCochonNormal;  ///< the mascot with the ball, and without
    float tpsChangeDirection = 0.5f, cntChangeDirection = 0;
    Ref<SceneObject> posXmin, posXmax;  ///< the ends of the row of slots
    std::vector<Ref<MultiplicateurGainPinBall>> multiplicateurGain;
    Shared<IntEventSO> scoreSO;
    Ref<Text> scoreText;
    bool isMoving = false;  ///< it turns, and waits for the throw
    bool right = true;
    bool aDemande = false;
    int score = 0;
};
