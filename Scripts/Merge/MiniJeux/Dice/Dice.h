#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Asset.h"
#include "engine/math/Matrix.h"

class CubeRenderer;
class SolidBox;
class Sprite;

/// The faces of a die, by their value from 1 to 6; the entry 0 of each list is no face.
class DiceData : public Asset {
    ASSET(DiceData)
public:
    Vec3 Normale(int face) const;  ///< out of the face, in the die's space
    /// Turns the die in its own frame so that one face takes the place of another.
    Quat FaceRelativeRotation(int place, int face) const;

    std::vector<Shared<Sprite>> TextureUnlitList, TextureLitList;
    std::vector<int> MaterialsIndexByNum;  ///< which side of the cube it is, in the order of CubeRenderer
};

/// Can be turned by hand, a quarter turn at each call, to see how its faces lie.
class QuartsDeTour : public AsyncBehaviour {
    COMPONENT(QuartsDeTour)
public:
    void RotateX(), RotateY();

private:
    float rx = 0, ry = 0;
};

/// The visible die inside its body. It can be turned in there by quarter turns, and nobody sees it from its roll.
class Dice : public QuartsDeTour {
    COMPONENT(Dice)
public:
    Shared<DiceData> Data;
    int DefaultFaceResult = -1;  ///< up at the end of the simulation
    int AlteredFaceResult = -1;  ///< up at the end of the roll that is shown

    int FindFaceResult();
    bool IsBrokenDice(int faceIndex, float tolerance);  ///< it leans by more degrees
    void RotateDice(int alteredFaceResult);             ///< 0: it keeps the face that it rolled
    void Reset();
};

/// A die that rolls: its body, its sounds and the light on its result.
class DiceUI : public QuartsDeTour {
    COMPONENT(DiceUI)
public:
    Ref<Dice> diceLogic;
    Ref<SolidBox> rb;

    void Reset();
    void Display(bool visible);  ///< the simulation is not to be seen
    void ShowDiceResult();
    void PlaySoundRollLow(float force);   ///< it hits the board; force from 0 to 1
    void PlaySoundRollHigh(float force);  ///< it hits another die
    void RotateChildX() { diceLogic->RotateX(); }
    void RotateChildY() { diceLogic->RotateY(); }

private:
    Ref<CubeRenderer> meshRenderer;
    bool isTextureLit = false;
};
