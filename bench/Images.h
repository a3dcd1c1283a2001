#pragma once
#include <benchmark/benchmark.h>

#include "engine/app/Frame.h"
#include "engine/app/Window.h"

/// Measures frames of what is in the scene, shown in WINDOW if there is one.
inline void MesurerImages(benchmark::State& state, Window* window) {
    auto montrer = [window] {
        Frame::Step();
        if (window) window->Show();
    };
    for (int i = 0; i < 60; ++i) montrer();  // pictures are read when they are first seen, and the driver falls behind
    for (auto _ : state) montrer();
}
