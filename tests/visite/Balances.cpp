// What the player has, as the screen says it, as the game holds it, and as the server does. One row each.

#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Navigation/Compteurs.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "server/ServeurLocal.h"
#include "tests/visite/Play.h"

namespace {

std::string Digits(const std::string& text) {
    std::string digits;
    for (char c : text.substr(0, text.find('/')))  // "3/25" are 3
        if (c >= '0' && c <= '9') digits += c;
    return digits;
}

/// A counter of the header, while it is on the screen.
template <class Counter>
Ref<Text> Header() {
    const Ref<Counter> counter = Scene::FindFirst<Counter>();
    return counter && counter->IsRunning() ? counter->texte() : nullptr;
}

Json Lists(const ModelCollections::Listes& lists) {
    Json all = Json::List();
    for (const auto& list : lists) all.Add(Json::ListOf(list));
    return all;
}

Json Balls() {
    Json all = Json::List();
    for (const ParamsNiveauCoinPusher& level : ModelPusher::ParamsNiveaux) all.Add(level.nbBillesNiveau);
    return all;
}

const struct Balance {
    const char* name;  ///< the server's word for it
    Json (*game)();
    Ref<Text> (*screen)() = nullptr;  ///< the text that tells it; none while no screen does
    FormatCompteur format = {};
} BALANCES[] = {
    {"billes", Balls},
    {"jetons", [] { return Json(ModelJoueur::jetonsTotal()); }, Header<CompteurJetons>},
    {"gold", [] { return Json(ModelJoueur::gold); }, Header<CompteurGold>, {.isGold = true, .showCurencySymbolForGold = true}},
    {"medailles", [] { return Json(ModelJoueur::medailles); }, Header<CompteurMedaille>},
    {"boucliers", [] { return Json(ModelJoueur::boucliers); }},
    {"cles", [] { return Lists(ModelCollections::ListeCles); }},
    {"cartes", [] { return Lists(ModelCollections::ListePuzzles); }},
};

/// Empty when all agree.
std::string Differences() {
    const Json server = Server().Avoirs();
    std::string all;
    for (const Balance& b : BALANCES) {
        const std::string held = server[b.name].Write(), game = b.game().Write();
        if (game != held) all += fmt::format("{}: {} in the game, {} on the server. ", b.name, game, held);
        const Ref<Text> shown = b.screen ? b.screen() : nullptr;
        const std::string due = b.format.Ecrire(int(server[b.name].Int()));
        if (shown && Digits(shown->text) != Digits(due))
            all += fmt::format("{}: {} on the screen, {} on the server. ", b.name, shown->text, due);
    }
    return all;
}

}  // namespace

Task<> Compare() {
    constexpr double PATIENCE = 20;  // a counter may still roll, or ask the server for what came with time
    co_await Rest();
    const double until = Time::UnscaledNow() + PATIENCE;
    std::string differences;
    while (!(differences = Differences()).empty()) {
        if (Time::UnscaledNow() > until) Fail(differences);
        co_await UnscaledSeconds(0.25);
    }
}
