#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class AnimationRecorder;
class Camera;
class DiceManager;
class DiceUI;
class PositionFromTarget;

/// Throws the dice from where the pawn stands on the screen.
class DicePosition : public AsyncBehaviour {
    COMPONENT(DicePosition)
public:
    /// True when the pawn is in the lower half of the board.
    bool SetDicePosition(Vec2 position);

private:
    Ref<DiceManager> target;
    Vec2 rangeXJeu, rangeYJeu;    ///< of the pawn, from and to
    Vec2 rangeXDice, rangeYDice;  ///< what it is in the tray: its x and z
    Vec3 ForceLanceHaut, ForceLanceBas;  ///< velocities up and down the board; a positive y falls
    int RotationXMax = 20;               ///< the largest velocity sideways
};

/// Real dice that fall on the faces the server drew. A throw is rolled to its end before anyone sees it; then each die
/// is turned inside its body so that the drawn face takes the place of the one that came up, and the roll is shown.
class DiceManager : public AsyncBehaviour {
    COMPONENT(DiceManager)
public:
    /// Where the next throw starts: the pawn's place on the screen. True when the dice fly up, over what stands there.
    static bool SetDicePosition(Vec2 position);
    /// Faces from 1 to 6, one for each die. Without dice it is complete at once; during another throw nothing happens.
    static void LancerLesDes(std::vector<int> resultatVoulu, const Action<>& OnComplete) {
        LancerLesDes(0, std::move(resultatVoulu), OnComplete);
    }
    static void LancerLesDes(int type, std::vector<int> resultatVoulu, const Action<>& OnComplete);
    static void MasquerLesDes();  ///< they shrink

    Vec3 InitialForceMin, InitialForceMax;  ///< velocity at the start; a positive y falls

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    Task<> LancerLeDe(int type, std::vector<int> resultatVoulu, Action<> OnComplete);
    void GenerateDice();
    void ResetDicesAvantSimulation();
    void SetInitialState(int id);
    Task<> Disparaitre();
    Task<> SimulateDiceRoll();
    bool SontLisibles() const;  ///< each lies flat, and none on another
    static void Ranger(DiceUI& die);

    static Ref<DiceManager> Instance;

    Ref<SceneObject> Parent;                     ///< all that is seen of the dice
    std::vector<Ref<SceneObject>> DicePrefabs;   ///< by type
    std::vector<Ref<SceneObject>> StartPos;
    Ref<AnimationRecorder> AnimRecorder;
    Ref<DicePosition> dicePos;
    Vec2 TorqueMinMax;  ///< of the first spin, for each axis

    std::vector<std::vector<Ref<DiceUI>>> DiceDataList;  ///< by type; they are used again
    std::vector<Ref<DiceUI>> des;                        ///< of this throw
    int GenerateAmount = 0, GenerateType = 0;
    bool Playing = false;
};

/// Films the dice from above the tray's near edge.
class DiceCamera : public AsyncBehaviour {
    COMPONENT(DiceCamera)
public:
    void Enabled() override;

private:
    bool useOrthograhic = false;
    Vec3 cameraPositionOrtho{0, 75, 0}, cameraRotationOrtho{40, 0, 0};
    Ref<Camera> cam;
    Ref<PositionFromTarget> pos;
};
