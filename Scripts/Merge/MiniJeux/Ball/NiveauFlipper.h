#pragma once
#include <vector>

#include "Scripts/PhysicsAnimation/RecordingDataBille.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class Animator;
class BilleRecorder;
class Body;
class GrumboBallMiniJeu;
class MultiplicateurGainPinBall;
class SpriteRenderer;
class TransitionNiveau;
struct DataFile;

/// A table of the pinball, with the runs that were recorded on it for throws to either side.
class NiveauFlipper : public AsyncBehaviour {
    COMPONENT(NiveauFlipper)
public:
    /// Shows run ID of that side. One that is not there restarts the game.
    void PlaySimulation(bool droite, int id, const Action<>& OnComplete);
    void SetBille(const Ref<Body>& bille);
    void ResetElements();

    const std::vector<Ref<MultiplicateurGainPinBall>>& GetMultiplicateur() const { return multiplicateurGain; }
    Vec3 GetPosMultiplicateur(int index) const;  ///< not used yet

private:
    std::vector<Ref<MultiplicateurGainPinBall>> multiplicateurGain;
    Ref<BilleRecorder> billeRecorder;
    Shared<DataFile> trajetsGauche, trajetsDroite;
};

/// Loads the tables, and changes them: the mascot flies off, a curtain falls, and it comes back to the next one.
class FlipperDisplay : public AsyncBehaviour {
    COMPONENT(FlipperDisplay)
public:
    Task<> ChargerNiveau(int niv, bool start);  ///< START: the first one, which shows at once
    Task<> Transition(Action<> onInitNiveau);   ///< to the one that was loaded last
    Ref<NiveauFlipper> niveauActu, niveauAvant;

    // For the curtain's clip

    void HideNiveauAvant();
    void AfficheNiveau();

private:
    Task<> DechargeNiveau();

    Ref<SceneObject> parentNiveau;
    Ref<Animator> animTransition;
    Ref<SceneObject> parentHideTransition;  ///< hidden while the tables change
    Ref<TransitionNiveau> transitionNiveau;
    Action<> _OnInitNiveau;
};

/// The mascot flies off to the upper right, and comes back from the upper left.
class TransitionNiveau : public AsyncBehaviour {
    COMPONENT(TransitionNiveau)
public:
    Task<> TransitionDebut();
    Task<> TransitionFin();
    void Reset();
    void DisplayWings(bool active);

    void Created() override;
    void Destroyed() override;

private:
    void MajPosHorsEcran(Vec2);
    Task<> Voler(Vec3 vers);
    void Ombre(float deX, float versX, float deAlpha, float versAlpha);

    Ref<SceneObject> cochon, wings;
    Ref<SceneObject> posInitToMove;  ///< where it rests
    Ref<SceneObject> ombre;
    Ref<SpriteRenderer> sROmbre;
    float tpsMoveCochon = 1.5f;
    float offsetXMove = 1, offsetYMove = 5;  ///< beyond the screen's edge, and above its rest
    float forceRotation = 7;
    int vibratoRotation = 5;
    float fadeOmbre = 0, fadeOmbreInit = 0.3f;
    float scaleCochon = 1;
    Vec3 posHorsEcran;
};
