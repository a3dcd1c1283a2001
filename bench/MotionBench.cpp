/*
 * Times one Frame::Step while the scene is full of a single kind of motion: tweens, coroutines
 * that wait for the next frame, or animation clips. Each benchmark sets its scene up before the
 * timed loop and clears it afterwards, so that the next one does not step its objects too.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/anim/ClipPlayer.h"
#include "engine/app/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

static void LiveTweens(benchmark::State& state) {
    for (int i = 0; i < state.range(0); ++i)
        Tweens::MoveLocal(Scene::Create("moved"), {1, 2, 3}, 1).Ease(Easing::InOutCubic).BackAndForth();
    for (auto _ : state) Frame::Step();
    Scene::Clear();
}
BENCHMARK(LiveTweens)->Arg(1000)->Unit(benchmark::kMicrosecond);

namespace {
struct Waiter : Tracked {
    Task<> EachFrame() {
        // Without an end, so the number of waiting coroutines stays the same however many frames
        // are timed.
        for (;;) co_await NextFrame();
    }
};
}  // namespace

static void WaitingMethods(benchmark::State& state) {
    Waiter waiter;
    for (int i = 0; i < state.range(0); ++i) waiter.EachFrame();
    for (auto _ : state) Frame::Step();
    Scene::Clear();
}
BENCHMARK(WaitingMethods)->Arg(10000)->Unit(benchmark::kMicrosecond);

static void AnimatedFigures(benchmark::State& state) {
    std::string text = "loop\n";
    // The clip names its parts part0 to part9, and the children created below must bear the same
    // names. With 100 figures that makes 1000 parts.
    for (int part = 0; part < 10; ++part) text += fmt::format("part{}.angle: 0 0, 0.3 20, 0.6 0\n", part);
    auto clip = AnimationClip::Read(Notation::Read(text, "bench"), "bench");
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& figure = Scene::Create("figure");
        for (int part = 0; part < 10; ++part) Scene::Create(fmt::format("part{}", part), figure);
        figure.Add<ClipPlayer>()->Play(clip);
    }
    for (auto _ : state) Frame::Step();
    Scene::Clear();
}
BENCHMARK(AnimatedFigures)->Arg(100)->Unit(benchmark::kMicrosecond);
