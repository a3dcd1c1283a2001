#include <benchmark/benchmark.h>

#include "engine/text/TextLayout.h"

/// A text set anew and laid out: a counter, then a sentence on two lines, each at a fixed size and at the largest that fits.
static void TextSetAnew(benchmark::State& state) {
    const char* texts[2][2] = {{"1 234<sprite=2>", "1 235<sprite=2>"},
                               {"Lancez vos billes dans les machines et gagnez de l'or, des clés et des cadeaux !",
                                "Lancez vos billes dans les machines et gagnez des cadeaux, des clés et de l'or !"}};
    TextSettings settings{.size = 4, .autoSize = state.range(1) == 1, .box = {5.8f, 0.8f}};
    TextLayout layout;
    int i = 0;
    for (auto _ : state) {
        settings.text = texts[state.range(0)][++i & 1];
        layout.Make(settings);
        benchmark::DoNotOptimize(layout.meshes[0].positions.data());
    }
}
BENCHMARK(TextSetAnew)->ArgNames({"sentence", "fits"})->ArgsProduct({{0, 1}, {0, 1}})->Unit(benchmark::kMicrosecond);
