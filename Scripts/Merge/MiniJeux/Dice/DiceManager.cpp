/*
 * Rolls real dice out of sight, repeats the roll until each die can be read, then replays the
 * recording with the wanted faces up. SetDicePosition comes before LancerLesDes, as it sets the
 * velocities that SetInitialState reads. LancerLeDe then takes the dice from the pool, has
 * SimulateDiceRoll find a good roll, turns each inner die and plays the recording. Playing guards
 * the whole throw: it refuses a second one and keeps Disparaitre from switching the dice off.
 */
#include "Scripts/Merge/MiniJeux/Dice/DiceManager.h"

#include "Scripts/Merge/MiniJeux/Dice/AnimationRecorder.h"
#include "Scripts/Merge/MiniJeux/Dice/Dice.h"
#include "Scripts/Utilities/Mouvements.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(DicePosition, AsyncBehaviour) {
    REQUIRED(target);
    FIELD(rangeXJeu);
    FIELD(rangeYJeu);
    FIELD(rangeXDice);
    FIELD(rangeYDice);
    FIELD(ForceLanceHaut);
    FIELD(ForceLanceBas);
    FIELD(RotationXMax);
}
DESCRIBE(DiceManager, AsyncBehaviour) {
    REQUIRED(Parent);
    REQUIRED(DicePrefabs);
    REQUIRED(StartPos);
    REQUIRED(AnimRecorder);
    FIELD(dicePos);
    FIELD(InitialForceMin);
    FIELD(InitialForceMax);
    FIELD(TorqueMinMax);
}
DESCRIBE(DiceCamera, AsyncBehaviour) {
    FIELD(useOrthograhic);
    FIELD(cameraPositionOrtho);
    FIELD(cameraRotationOrtho);
    REQUIRED(cam);
    REQUIRED(pos);
}

Ref<DiceManager> DiceManager::Instance = AtLoad(Instance);
PROGRAM_LOAD(DiceManager) { StaticManager::AddResetStaticAction(&DiceManager::MasquerLesDes); }

namespace {

constexpr float LEANS = 5;      // degrees
constexpr int MOST_ROLLS = 60;  // before dice are taken as they lie; four in a corner pile up two times out of three

float Between(Vec2 range, float share) { return range.x + (range.y - range.x) * share; }

}  // namespace

// For the game

bool DiceManager::SetDicePosition(Vec2 position) {
    return Instance && Instance->dicePos && Instance->dicePos->SetDicePosition(position);
}

void DiceManager::LancerLesDes(int type, std::vector<int> resultatVoulu, const Action<>& OnComplete) {
    // Without a manager the caller is still told of the end, so that it does not wait forever.
    if (!Instance) return OnComplete();
    Instance->Parent->SetActive(true);
    Instance->LancerLeDe(type, std::move(resultatVoulu), OnComplete);
}

void DiceManager::MasquerLesDes() {
    if (Instance) Instance->Disparaitre();
}

Task<> DiceManager::Disparaitre() {
    constexpr float DUREE = 0.15f;
    for (const Ref<DiceUI>& die : des) Tweens::Scale(die->Object(), 0, DUREE);
    if (!des.empty()) co_await Seconds(DUREE);
    // A throw begun during the shrinking needs Parent, which then stays on.
    if (!Playing) Parent->SetActive(false);
}

bool DicePosition::SetDicePosition(Vec2 position) {
    float x = (position.x - rangeXJeu.x) / (rangeXJeu.y - rangeXJeu.x);
    float y = (position.y - rangeYJeu.x) / (rangeYJeu.y - rangeYJeu.x);
    bool bas = y < 0.5f;
    // A pawn beyond the board would put the dice behind the tray's walls.
    target->Object().SetLocalPosition({Between(rangeXDice, Clamp01(x)), 1, Between(rangeYDice, Clamp01(y))});
    const Vec3& force = bas ? ForceLanceHaut : ForceLanceBas;
    // Lowest and highest are the same, so only the first angles and the spin still vary. A pawn at
    // 0.25 of the width gives (0.5 - 1) * 20 = -10 sideways, one in the middle gives 0.
    target->InitialForceMin = target->InitialForceMax = {(2 * x - 1) * float(RotationXMax), force.y, force.z};
    return bas;
}

// A throw

Task<> DiceManager::LancerLeDe(int type, std::vector<int> resultatVoulu, Action<> OnComplete) {
    if (Playing) co_return;
    // Set before the first wait, so that a second call cannot take the dice of this throw.
    Playing = true;
    GenerateType = type;
    GenerateAmount = int(resultatVoulu.size());
    GenerateDice();
    co_await SimulateDiceRoll();

    AnimRecorder->ResetToInitialState();
    for (int i = 0; i < GenerateAmount; ++i) {
        // The recording moves the bodies, while this turns only the die inside, so the same motion
        // ends on the wanted face.
        des[i]->diceLogic->RotateDice(resultatVoulu[i]);
        des[i]->Display(true);
        if (!dicePos) continue;
        des[i]->Object().SetLocalScale(0);
        Tweens::Scale(des[i]->Object(), 1, 0.25f);
    }
    co_await AnimRecorder->PlayRecording();
    // Cleared before the call, so that OnComplete can start the next throw.
    Playing = false;
    OnComplete();
}

void DiceManager::GenerateDice() {
    if (int(DiceDataList.size()) <= GenerateType) DiceDataList.resize(GenerateType + 1);
    // Dice of all types are put away, since the throw before may have used another type or more
    // dice.
    for (const auto& pool : DiceDataList)
        for (const Ref<DiceUI>& die : pool) Ranger(*die);
    auto& pool = DiceDataList[GenerateType];
    // A pool only grows: once it has 2 dice, a throw of 1 uses the first and leaves the other put
    // away.
    while (int(pool.size()) < GenerateAmount) {
        pool.push_back(Scene::Copy(DicePrefabs.at(GenerateType), Ref<SceneObject>(Object()))->Get<DiceUI>());
        pool.back()->rb->maxAngularSpeed = 1000;
    }
    des.assign(pool.begin(), pool.begin() + GenerateAmount);
    ResetDicesAvantSimulation();
}

void DiceManager::Ranger(DiceUI& die) {
    die.rb->kinematic = true;
    die.Display(false);
    die.Object().SetPosition({0, -10'000, 0});
}

void DiceManager::ResetDicesAvantSimulation() {
    for (int i = 0; i < GenerateAmount; ++i) {
        des[i]->Reset();
        des[i]->Display(false);
        // A shrink still running from Disparaitre would go on pulling the scale away from 1.
        Tweens::Kill(des[i]->Object());
        des[i]->Object().SetLocalScale(1);
        SetInitialState(i);
    }
}

void DiceManager::SetInitialState(int id) {
    auto any = [](Vec2 range) { return Random::Range(range.x, range.y); };
    SceneObject& die = des[id]->Object();
    SolidBox& body = *des[id]->rb;
    // With more dice than places they share: of 2 places, die 2 takes place 0 again.
    die.SetPosition(StartPos[id % StartPos.size()]->Position());
    die.SetAngles({any({0, 360}), any({0, 360}), any({0, 360})});
    body.kinematic = false;
    const Vec3 &low = InitialForceMin, &high = InitialForceMax;
    body.velocity = {any({low.x, high.x}), -any({low.y, high.y}), any({low.z, high.z})};
    body.angularVelocity = {any(TorqueMinMax), any(TorqueMinMax), any(TorqueMinMax)};
}

bool DiceManager::SontLisibles() const {
    if (AnimRecorder->RecordedFrameLength == AnimRecorder->RecordingFrameLength) return false;  // one trembles between others
    float lowest = INFINITY;
    for (const Ref<DiceUI>& die : des) lowest = std::min(lowest, die->Object().Position().y);
    // When this comes out true, FindFaceResult has run on each die and left the face that
    // RotateDice starts from.
    return std::none_of(des.begin(), des.end(), [&](const Ref<DiceUI>& die) {
        // With a size of 2 and the lowest centre at 1, a die at 3 is above 1 + 1 and lies on
        // another.
        bool onAnother = die->Object().Position().y > lowest + die->rb->size.y / 2;
        return die->diceLogic->IsBrokenDice(die->diceLogic->FindFaceResult(), LEANS) || onAnother;
    });
}

Task<> DiceManager::SimulateDiceRoll() {
    for (int roll = 1;; ++roll) {
        while (!Object().IsActiveInScene()) co_await WaitForNextFrame();  // below a pop-up nothing falls
        AnimRecorder->StartSimulation(des);
        if (SontLisibles() || roll == MOST_ROLLS) co_return;
        // A rejected roll costs one frame, so the picture goes on while the search lasts.
        co_await WaitForNextFrame();
        ResetDicesAvantSimulation();
    }
}

// Its life

void DiceManager::Created() { Instance = this; }

void DiceManager::Started() {
    // A throw may have begun before this runs, and its dice must stay.
    if (!Playing) MasquerLesDes();
}

void DiceManager::FrameStep() {
#ifndef NDEBUG
    if (!Playing && Input::WentDown(Key::F11)) AnimRecorder->PlayRecording();
#endif
}

void DiceManager::Destroyed() {
    // Another manager may have taken the place already, and must keep it.
    if (Instance == this) Instance = nullptr;
}

void DiceCamera::Enabled() {
    // The camera's place comes from pos only in perspective; the flat view uses the fixed place
    // and angles.
    pos->SetEnabled(!useOrthograhic);
    cam->orthographic = useOrthograhic;
    if (useOrthograhic) {
        cam->orthographicSize = 18;
        Object().SetLocalPosition(cameraPositionOrtho);
        Object().SetLocalAngles(cameraRotationOrtho);
    } else {
        Object().SetLocalAngles({52.661f, 0, 0});
        pos->MajPos();
    }
}
