/*
 * Times making and destroying a tree of 500 objects from a template defined once before the loop.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"

static void FiveHundredObjects(benchmark::State& state) {
    for (const Declaration* type = engineDeclarations.types; type->name; ++type) type->run();
    std::string text = "SortingGroup\n";
    // Objects 1, 11, 21 and so on are not indented; those after each stand two spaces deeper,
    // beneath it.
    for (int i = 1; i < 500; ++i)
        text += fmt::format("{}- Objet{} {} 1: SpriteRenderer: size 1 2, order {}\n", i % 10 == 1 ? "" : "  ", i, i, i);
    Templates::Define("objets", text);
    for (auto _ : state) {
        Scene::Destroy(Templates::Instantiate("objets"));
        Scene::CarryOutDestructions();
    }
    Scene::Clear();
    Templates::Reset();
}
BENCHMARK(FiveHundredObjects)->Unit(benchmark::kMicrosecond);
