// What the player has, as the screen says it, as the game holds it, and as the server does. One row each.

#include <fmt/format.h>

#include "Scripts/Caverne/ChasseAuTresorItemCle.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauBloquer.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Navigation/Compteurs.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "server/ServeurLocal.h"
#include "tests/visite/Play.h"

namespace {

// Drops separators and signs of currency, so "1 250" and "1250" are the same. Both sides of a
// comparison have to pass through here.
std::string Digits(const std::string& text) {
    std::string digits;
    for (char c : text.substr(0, text.find_first_of("/<")))  // "3/25" are 3; a picture may follow
        if (c >= '0' && c <= '9') digits += c;
    return digits;
}

/// A text that tells a balance, and what it should say.
struct Shown {
    Ref<Text> text;
    // What the server holds, not the game: the screen is measured against the server too.
    std::int64_t due;
};
using Texts = std::vector<Shown>;

// For the counters in the header. An empty list means that the amount is not on the screen now,
// which is no mistake.
template <class Counter>
Texts Header(const Json& held) {
    const Ref<Counter> counter = Scene::FindFirst<Counter>();
    return counter && counter->IsRunning() && Navigation::HeaderAffiche ? Texts{{counter->texte(), held.Int()}} : Texts();
}

Texts Launchers(const Json& held) {
    Texts texts;
    // A launcher shows the balls of its own level, so its level number is the index into the
    // server's list.
    for (const Ref<StartMachine>& launcher : Scene::FindAll<StartMachine>())
        for (const Ref<Text>& text : launcher->Object().GetAll<Text>(false))
            if (text->Object().name == "Nombre") texts.push_back({text, held.At(size_t(launcher->NumNiveau)).Int()});
    return texts;
}

Texts Shields(const Json& held) {
    const Ref<CompteurBouclier> counter = Scene::FindFirst<CompteurBouclier>();
    // With no shields held, no text is asked for.
    const Ref<Text> text = counter && held.Int() ? counter->Object().GetInChildren<Text>() : nullptr;
    return text ? Texts{{text, held.Int()}} : Texts();
}

Texts Keys(const Json& held) {
    Texts texts;
    for (const Ref<ChasseAuTresorItemCle>& kind : Scene::FindAll<ChasseAuTresorItemCle>()) {
        // The nth kind found on the screen goes with the nth list held, as the count of texts so
        // far is the index. For [[1,0,2],[4]] the first should say 3 and the second 4.
        std::int64_t keys = 0;
        for (const Json& model : held.At(texts.size()).Items()) keys += model.Int();
        texts.push_back({kind->GetText(), keys});
    }
    return texts;
}

// Has to give the same shape as the server's answer, because Differences() compares the written
// Json.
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

Json Gifts() {
    Json all = Json::List();
    // A gift that is won is -1, one under way is the list of keys used for it, and any other is an
    // empty list.
    for (const auto& gift : ModelCaverne::GetListeCadeaux())
        all.Add(gift->CadeauGagne ? Json(-1) : gift->CadeauEnCours ? Json::ListOf(gift->ClesUtilisees) : Json::List());
    return all;
}

/// The balls in the machines of the open levels, where these are there. A level that waits for the player to eat its
/// padlock is filled when he does.
Json Machines() {
    // Starts from the server's own counts and replaces those of levels that can be counted. The
    // others thus equal the server's and raise no difference.
    std::vector<Json> all = Server().Avoirs()["machines"].Items();
    for (const Ref<NiveauCoinPusher>& level : Scene::FindAll<NiveauCoinPusher>()) {
        if (level->numNiveau > ModelPusher::NiveauMax || level->Object().Parent()->GetInChildren<NiveauBloquer>()) continue;
        Json counts = Json::Object();
        // The ids come from the server, so each machine it knows in an open level must be there to
        // be asked.
        for (const auto& [id, held] : all.at(size_t(level->numNiveau)).Members()) counts.Set(id, level->GetMachine(id)->GetNbBilles());
        all[size_t(level->numNiveau)] = counts;
    }
    return Json::List(std::move(all));
}

const struct Balance {
    const char* name;  ///< the server's word for it
    // Builds the game's side in the server's form; a new row must match it down to the order of
    // entries.
    Json (*game)();
    // Null where no text tells the balance; then just game and server are compared.
    Texts (*screen)(const Json& held) = nullptr;  ///< those that tell it now
    // Writes the due amount as the counter does, before both are cut down to digits.
    FormatCompteur format = {};
} BALANCES[] = {
    {"billes", Balls, Launchers},
    {"jetons", [] { return Json(ModelJoueur::jetonsTotal()); }, Header<CompteurJetons>},
    {"gold", [] { return Json(ModelJoueur::gold); }, Header<CompteurGold>, {.isGold = true, .showCurencySymbolForGold = true}},
    {"medailles", [] { return Json(ModelJoueur::medailles); }, Header<CompteurMedaille>},
    {"boucliers", [] { return Json(ModelJoueur::boucliers); }, Shields},
    {"machines", Machines},
    {"cles", [] { return Lists(ModelCollections::ListeCles); }, Keys},
    {"cartes", [] { return Lists(ModelCollections::ListePuzzles); }},
    {"cadeaux", Gifts},
};

// Reads the server once, so that all rows are held against the same state. Two comparisons are
// made for a row: game with server, then screen with server, and each names both values.
std::string Differences() {
    const Json server = Server().Avoirs();
    std::string all;
    for (const Balance& b : BALANCES) {
        const Json& held = server[b.name];
        if (const std::string game = b.game().Write(); game != held.Write())
            all += fmt::format("{}: {} in the game, {} on the server. ", b.name, game, held.Write());
        if (!b.screen) continue;
        for (const auto& [text, due] : b.screen(held))
            if (!text->text.empty() && Digits(text->text) != Digits(b.format.Ecrire(int(due))))
                all += fmt::format("{}: \"{}\" on the screen, {} on the server. ", b.name, text->text, due);
    }
    return all;
}

}  // namespace

std::string Wrong() { return Differences() + Leftovers(); }

// Waits until screen, game and server agree and nothing is left over. Differences are normal for a
// moment, so they are a failure just when they outlast the patience; the message then holds the
// latest ones.
Task<> Compare() {
    constexpr double PATIENCE = 20;  // a counter may still roll, or ask the server for what came with time
    co_await Rest();
    const double until = Time::UnscaledNow() + PATIENCE;
    std::string wrong;
    // Asked anew each round, as an earlier fault may have gone and another come.
    while (!(wrong = Wrong()).empty()) {
        if (Time::UnscaledNow() > until) Fail(wrong);
        co_await UnscaledSeconds(0.25);
    }
}
