/*
 * Works out which face of a die came up and turns the die so that another face shows in its place.
 * DiceData ties face values to cube sides, Dice holds the result, and DiceUI paints the sides and
 * plays the sounds. A throw goes through Reset, FindFaceResult once the body has stopped,
 * RotateDice and then ShowDiceResult; DefaultFaceResult and AlteredFaceResult carry the values
 * from one to the next.
 */
#include "Scripts/Merge/MiniJeux/Dice/Dice.h"

#include "Scripts/Audio/SFXManager.h"
#include "engine/data/Describe.h"
#include "engine/draw/CubeRenderer.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"

DESCRIBE(DiceData, Asset) {
    FIELD(TextureUnlitList);
    FIELD(TextureLitList);
    REQUIRED(MaterialsIndexByNum);
}
DESCRIBE(QuartsDeTour, AsyncBehaviour) {
    METHOD(RotateX);
    METHOD(RotateY);
}
DESCRIBE(Dice, QuartsDeTour) { REQUIRED(Data); }
DESCRIBE(DiceUI, QuartsDeTour) {
    REQUIRED(diceLogic);
    REQUIRED(rb);
    REQUIRED(meshRenderer);
    METHOD(RotateChildX);
    METHOD(RotateChildY);
}

constexpr int FACES = 6;

Vec3 DiceData::Normale(int face) const {
    static constexpr Vec3 SIDES[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
    return SIDES[MaterialsIndexByNum.at(face)];
}

Quat DiceData::FaceRelativeRotation(int place, int face) const {
    if (place == face) return {};
    Vec3 from = Normale(face), to = Normale(place);
    if (from == -to) return Quat{from.y, from.z, from.x, 0};  // half a turn about any axis across both
    // Two sides that are neither equal nor opposite stand at a right angle, so the cross product
    // has length 1 and sin 45° = cos 45° makes a quarter turn.
    Vec3 half = Cross(from, to) * std::sqrt(0.5f);
    return {half.x, half.y, half.z, std::sqrt(0.5f)};
}

// Turned by hand

static void Tourner(SceneObject& objet, float& angle, float Vec3::* axe) {
    angle = std::fmod(angle + 90, 360.f);
    Vec3 angles = objet.LocalAngles();
    angles.*axe = angle;
    objet.SetLocalAngles(angles);
}

void QuartsDeTour::RotateX() { Tourner(Object(), rx, &Vec3::x); }
void QuartsDeTour::RotateY() { Tourner(Object(), ry, &Vec3::y); }

// Which face is up

int Dice::FindFaceResult() {
    const Affine& place = Object().World();
    DefaultFaceResult = 1;
    // Only a strictly higher face replaces the choice, so on a tie the lower value stays.
    for (int face = 2; face <= FACES; ++face)
        if (place.Direction(Data->Normale(face)).y > place.Direction(Data->Normale(DefaultFaceResult)).y) DefaultFaceResult = face;
    return DefaultFaceResult;
}

bool Dice::IsBrokenDice(int faceIndex, float tolerance) {
    if (faceIndex < 0) faceIndex = FindFaceResult();
    // With a tolerance of 5 the limit is cos 5° = 0.9962: a face leaning by 6 degrees gives 0.9945
    // and counts as broken. Unit takes out the scale.
    return Object().World().Direction(Data->Normale(faceIndex)).Unit().y < std::cos(tolerance * DEG);
}

void Dice::RotateDice(int alteredFaceResult) {
    if (DefaultFaceResult < 0) return;
    AlteredFaceResult = alteredFaceResult > 0 ? alteredFaceResult : DefaultFaceResult;
    // Multiplied on the right, the turn acts in the die's own frame: with 3 rolled and 5 wanted, 5
    // points where 3 did, however the body lies.
    Object().SetLocalRotation(Object().LocalRotation() * Data->FaceRelativeRotation(DefaultFaceResult, AlteredFaceResult));
}

void Dice::Reset() { DefaultFaceResult = AlteredFaceResult = -1; }

// What the player sees and hears of it

void DiceUI::Reset() {
    diceLogic->Reset();
    isTextureLit = false;
    rb->touchedFixed = rb->touchedDynamic = false;
    const DiceData& data = *diceLogic->Data;
    for (int face = 1; face <= FACES; ++face) meshRenderer->faces.at(data.MaterialsIndexByNum.at(face)) = data.TextureUnlitList.at(face);
}

void DiceUI::Display(bool visible) { meshRenderer->SetEnabled(visible); }

void DiceUI::ShowDiceResult() {
    int face = diceLogic->AlteredFaceResult;
    // A value below 1 means that RotateDice has set no result since Reset.
    if (isTextureLit || face < 1) return;
    isTextureLit = true;
    const DiceData& data = *diceLogic->Data;
    meshRenderer->faces.at(data.MaterialsIndexByNum.at(face)) = data.TextureLitList.at(face);
    SFXDiceManager::PlayFX(DiceSFX::DeAllume);
}

void DiceUI::PlaySoundRollLow(float force) { SFXDiceManager::PlayFX(DiceSFX::DeSol, true, force); }
void DiceUI::PlaySoundRollHigh(float force) { SFXDiceManager::PlayFX(DiceSFX::DeChoc, true, force); }
