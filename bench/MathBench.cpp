/*
 * Times the product of two affine transforms, a parent and its own inverse, kept from being
 * optimised away.
 */
#include <benchmark/benchmark.h>

#include "engine/math/Matrix.h"

static void PlaceUnderParent(benchmark::State& state) {
    Affine parent = Affine::Of({1, 2, 3}, Quat::Euler({10, 20, 30}), {1, -2, 1}), child = parent.Inverse();
    for (auto _ : state) benchmark::DoNotOptimize(parent * child);
}
BENCHMARK(PlaceUnderParent);
