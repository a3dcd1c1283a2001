/*
 * Times single parts of the physics and touch code on scenes built from bare shapes: a heap of
 * balls, one moving circle among still boxes, a ray through touch areas, and a roll of dice. Place
 * makes an object, positions it and then adds the component to measure. Steps have a fixed length
 * of 0.02 s, so the work does not depend on the speed of the machine.
 */
#include <benchmark/benchmark.h>

#include "engine/input/Touch.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"

namespace {

template <class T>
Ref<T> Place(Vec3 at) {
    SceneObject& object = Scene::Create("thing");
    object.SetPosition(at);
    return object.Add<T>();
}

// A heap of balls in a box, as recorded runs are made: fixed steps by the thousand.
void BallSteps(benchmark::State& state) {
    // The side at x 0 is the floor, wide and flat; the other two are the walls, narrow and tall.
    for (Vec3 side : {Vec3{0, -1, 0}, Vec3{-6, 5, 0}, Vec3{6, 5, 0}})
        Place<BoxCollider>(side)->size = side.x == 0 ? Vec2{14, 2} : Vec2{2, 40};
    for (int i = 0; i < state.range(0); ++i) {
        // Rows of 20, with centres 0.45 apart, so that balls of radius 0.2 start without touching.
        // Ball 25 lies at x = 5 * 0.45 - 4.3 = -2.05 and y = 1 + 0.45 = 1.45.
        auto ball = Place<CircleCollider>({float(i % 20) * 0.45f - 4.3f, 1 + float(i / 20) * 0.45f, 0});
        ball->radius = 0.2f;
        ball->Object().Add<Body>();
    }
    for (auto _ : state) Physics::Step(0.02f);
    Scene::Clear();
}
BENCHMARK(BallSteps)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

// A level of the kind where one thing moves among many that only lie there.
void OverlapSteps(benchmark::State& state) {
    for (int i = 0; i < state.range(0); ++i) Place<BoxCollider>({float(i % 20), float(i / 20) * 1.5f, 0});
    auto claw = Place<CircleCollider>({});
    claw->Object().Add<Body>()->kinematic = true;
    float x = 0;
    for (auto _ : state) {
        // Goes back to 0 once it is past 20, so it keeps crossing the lowest row of boxes however
        // many steps are timed.
        claw->Object().SetX(x = x > 20 ? 0 : x + 0.1f);
        Physics::Step(0.02f);
    }
    Scene::Clear();
}
BENCHMARK(OverlapSteps)->Arg(100)->Unit(benchmark::kMicrosecond);

void TouchRays(benchmark::State& state) {
    for (int i = 0; i < state.range(0); ++i) Place<TouchArea>({float(i % 50), float(i / 50), 0});
    for (auto _ : state) benchmark::DoNotOptimize(Touch::Find(Ray{{5, 5, -10}}));
    Scene::Clear();
}
BENCHMARK(TouchRays)->Arg(1000)->Unit(benchmark::kMicrosecond);

void DiceRoll(benchmark::State& state) {
    Place<SolidBox>({0, -1, 0})->size = {40, 2, 40};
    std::vector<Ref<SolidBox>> dice;
    for (int i = 0; i < 3; ++i) {
        dice.push_back(Place<SolidBox>({}));
        dice[size_t(i)]->kinematic = false;
        dice[size_t(i)]->maxAngularSpeed = 1000;
    }
    for (auto _ : state) {
        for (size_t i = 0; i < dice.size(); ++i) {
            // Each pass lifts the dice to height 8 again and renews their spin, as the last one
            // left them elsewhere.
            dice[i]->Object().SetPosition({float(i) * 2, 8, 0});
            dice[i]->angularVelocity = {30, 20, 10};
        }
        // 250 steps of 0.02 s: one timed pass is 5 s of rolling.
        for (int step = 0; step < 250; ++step) Solids::Step(0.02f);
    }
    Scene::Clear();
}
BENCHMARK(DiceRoll)->Unit(benchmark::kMillisecond);

}  // namespace
