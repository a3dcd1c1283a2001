#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

/// The next launch ends with a step of the mascot that asks for ACTION.
static Task<> Cue(std::string name, int action, std::string button = "") {
    Order("etapes_tuto", "[[301,3,[[4,2000,1]],4221,[" + button + "],[],0,0," + std::to_string(action) + "]]");
    Order("issue", "tirelire");
    co_await Tap("Droite");
    co_await Gone("Nous y revoilà");  // he said it before
    co_await See("Nous y revoilà", 120);
    co_await Seconds(4);
    co_await TakePicture(name);
}

static Task<> Play() {
    for (const auto& [name, action] : {std::pair("stock", 0), {"everything", 11}, {"money-box", 12}}) {
        co_await Cue(name, action, "4212");
        co_await Tap("Compris !");
        co_await Reach("Droite", 30);
    }
    co_await Cue("bubbles", 2);
    co_await Tap("POU4/Info");
    co_await Seconds(4);  // it has its say first
    co_await TakePicture("bubble");
    co_await Tap("A3M8/Info");
    co_await Reach("Droite", 30);
    co_await Cue("jackpot", 8);
    co_await Tap("Cabinet/BoutonInfo");
    co_await Reach("Droite", 30);
    co_await Cue("sides", 1);
    co_await Tap("Gauche");
    co_await Reach("Droite", 120);
    co_await Cue("purchase", 5);
}

static const Road cues{"cues", "the mascot's steps on the home view, each with its spotlight, arrows, hand or button", "niveau 3 billes 19", {Play}};

/// The first look at the gifts comes long before the cave opens.
static Task<> Gifts() {
    co_await Cue("gifts", 3);
    co_await Tap("Menu/Bouton");
    co_await Reach("Caverne/EnCours/Bouton");
    co_await Seconds(1);
    co_await TakePicture("panel");
    co_await Tap("Caverne/EnCours/Bouton");
    co_await Seconds(6);
    co_await TakePicture("cave");
    co_await Swipe({0.5f, 0.3f}, {0.5f, 0.8f});
    co_await Seconds(3);
    co_await TakePicture("scrolled");
    co_await Tap("Un casque audio");
    co_await Tap("Compris");
    co_await Reach("Compris");
    co_await TakePicture("closed");
    co_await Tap("Compris");
    co_await Reach("Droite", 60);
}

static const Road first_gifts{"first_gifts", "the mascot shows the cave's gifts to a player whose cave is closed", "niveau 2 billes 19", {Gifts}};

/// The server wants the next ball on the right: a tap on the left only shows where. Then the player forgets to play.
static Task<> Right() {
    Order("force_sens", "1");
    Order("issue", "tirelire");
    co_await Tap("Gauche");
    co_await Reach("Gauche", 120);
    co_await Tap("Gauche");
    co_await Seconds(3);
    co_await TakePicture("right");
    co_await Tap("Droite");
    co_await Reach("Gauche", 120);
    co_await Seconds(12);
    co_await TakePicture("idle");
    co_await Tap("Gauche");
    co_await Reach("Droite", 120);
}

static const Road forced_side{"forced_side", "a launch that must go to the right, and the hint for a player who does nothing", "niveau 0 billes 12", {Right}};
