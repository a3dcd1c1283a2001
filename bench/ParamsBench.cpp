#include <benchmark/benchmark.h>

#include "Scripts/Models/Joueur/ModelPusher.h"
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
        delivery.Set("version_client", ParamClient::VERSION_CLIENT_COMPLETE);
        ParamsJeu::FromDictionary(delivery, true);
    }
    Program::Unload();
}
BENCHMARK(ApplyAllParameters)->Unit(benchmark::kMicrosecond);

static void ReadLaunch(benchmark::State& state) {
    Program::Load({&engineDeclarations, &gameDeclarations});
    ModelPusher::FromInit(Json::Read("[[0,25,{},0,0,[],1]]"));
    Json steps = Json::List();
    for (int ball = 0; ball < 10; ++ball) {
        steps.Add(Json::Read(R"({"from":"STA0","to":"REP8","count":1})"));
        steps.Add(Json::Read(R"({"from":"REP8","to":"REP8","action":"OUT","count":0,"sortie":1,"sortie_suivante":0})"));
        steps.Add(Json::Read(R"({"from":"REP8","to":"A3_5","action":"IN","chemin":0,"etats":[1,0,0],"hint":[1,2],"count":4})"));
    }
    Json pusher = Json::Read(R"({"info_niv":[0,24,{"REP8":[1],"A3_5":[4,[1,0,0],1,2]},1,0,[],1]})");
    pusher.Set("sequences", steps);
    Json reply = Json::Object({{"data_joueur", Json::Object({{"gold", 100}})}, {"data_pusher", pusher}});
    std::string text = reply.Write();
    for (auto _ : state) ModelPusher::FromLancerBille(Json::Read(text));
    Program::Unload();
}
BENCHMARK(ReadLaunch)->Unit(benchmark::kMicrosecond);
