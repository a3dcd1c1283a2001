#include <benchmark/benchmark.h>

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
