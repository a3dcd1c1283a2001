/*
 * Times how the client takes in the server's replies, and the cipher on a long text. Joueur1 logs
 * a new player in by calling the server's code directly and keeps that reply, whose number and
 * password go into later requests. Lire then turns a reply into text once and has the models read
 * it again and again.
 */
#include <benchmark/benchmark.h>

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "server/Guichet.h"

namespace {

/// What the local server answers a new player, without a connection.
class Joueur1 {
public:
    Joueur1() {
        Program::Load({&engineDeclarations, &gameDeclarations});
        login = Demander("login", {{"langue", "fr"}});
    }
    ~Joueur1() { Program::Unload(); }

    // Builds a request from the script's own fields and the common ones, and returns the parsed
    // reply. The count makes each xml_id new: 1 for the login, 2 for the request after it.
    Json Demander(const char* script, std::vector<Json::Member> propres) {
        Json form = Json::Object(std::move(propres));
        form.Set("uid", "1").Set("xml_id", std::to_string(++numero));
        // During the constructor's call login is still empty; it is filled only by the reply to
        // that call.
        form.Set("no_joueur", std::to_string(login["login"]["idj"].Int())).Set("mdp", login["login"]["mdp_client"]);
        Json reply = Json::Read(Repondre(monde, script, form));
        return reply.Set("data_param", "");  // measured on its own, and written to a file
    }

    Monde monde{""};
    Json login;
    int numero = 0;
};

// Parsing is timed together with the update, while writing the text is not. A reply that the
// models refuse ends the benchmark with an error, so a failure cannot pass for a fast run.
void Lire(benchmark::State& state, ActionsServeur action, const Json& reply) {
    const std::string text = reply.Write(), id = reply["xml_id"].Text();
    for (auto _ : state)
        if (ModelPrincipal::UpdateModels(action, Json::Read(text), id) != RetourServeur::SUCCESS) state.SkipWithError("refused");
    state.SetBytesProcessed(std::int64_t(text.size()) * state.iterations());
}

}  // namespace

// A player with thousands of friends, so that the reply is 300 KB long.
static void ReadLogin(benchmark::State& state) {
    Joueur1 joueur;
    Json amis = Json::List();
    // What the login reply leaves of 300,000 bytes, at a reckoned 75 for each friend. A room of
    // 240,000 would give 3200 friends, n from 0 to 3199.
    const int room = 300'000 - int(joueur.login.Write().size());
    for (int n = 0; n * 75 < room; ++n)
        amis.Add(Json::List({1000 + n, 1, 2000 + n, 3, "Prénom" + std::to_string(n), "FR", 12, 4, "f", "Marie-Thérèse de la Tour"}));
    Json login = joueur.login["login"];
    login.Set("liste_amis", amis);
    Lire(state, ActionsServeur::LOGIN, joueur.login);
}
BENCHMARK(ReadLogin)->Unit(benchmark::kMicrosecond);

static void ReadLaunch(benchmark::State& state) {
    Joueur1 joueur;
    // The login is applied first, outside the timing, so that the launch reply meets the models of
    // a logged-in player.
    ModelPrincipal::UpdateModels(ActionsServeur::LOGIN, joueur.login, joueur.login["xml_id"].Text());
    Lire(state, ActionsServeur::PUSHER, joueur.Demander("service_pusher", {{"service_demande", "2"}, {"droite", "1"}, {"niv", "0"}}));
}
BENCHMARK(ReadLaunch)->Unit(benchmark::kMicrosecond);

static void ScrambleAndBack(benchmark::State& state) {
    std::string text;
    while (text.size() < 100'000) text += R"({"prénom":"Zoé","billes":[1,2,3],"texte":"À bientôt !"},)";
    // One pass is both directions, over a text of at least 100,000 bytes.
    for (auto _ : state) {
        std::string scrambled = Vigenere::CrypteVigenere(text, "0123456789abcdef", false);
        benchmark::DoNotOptimize(Vigenere::DecrypteVigenere(scrambled, "0123456789abcdef", false));
    }
}
BENCHMARK(ScrambleAndBack)->Unit(benchmark::kMicrosecond);
