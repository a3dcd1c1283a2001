/*
 * Times how the game takes in its parameters from their JSON text. The file is read once
 * beforehand; each pass parses the text and applies it.
 */
#include <benchmark/benchmark.h>

#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"

// All parameter sections, without the cache file.
static void ApplyAllParameters(benchmark::State& state) {
    Program::Load({&engineDeclarations, &gameDeclarations});
    std::string text = Files::Read("assets/serveur/params.json").value_or("");
    for (auto _ : state) {
        Json delivery = Json::Read(text);
        // Set on each pass, since the delivery has just been parsed anew.
        delivery.Set("version_client", ParamClient::VERSION_CLIENT_COMPLETE);
        ParamsJeu::FromDictionary(delivery, true);
    }
    Program::Unload();
}
BENCHMARK(ApplyAllParameters)->Unit(benchmark::kMicrosecond);
