/*
 * Reads steps from the resource that pas names, sets the tray up and plays the steps in a circle,
 * each one waiting for the callback of the one before.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/PoussoirCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Utilities/Json.h"
#include "engine/data/Describe.h"
#include "engine/files/Resources.h"

/// Plays steps of a pusher tray in a circle, for Essais/Poussoir.
class EssaiPoussoir : public AsyncBehaviour {
    COMPONENT(EssaiPoussoir)
public:
    void Started() override {
        const Json lues = Json::Read(Resources::Text(pas).value_or(""));
        etapes = SequenceBille::GetSequences(lues);
        plateau->coutBille = 100;
        // The tray starts with the balls that the first step expects to find.
        plateau->SetParam(Json::List({0, lues.At(0)["billesAvant"]}));
        plateau->StartAnimationPoussoir();
        Jouer();
    }

private:
    Task<> Jouer() {
        for (size_t i = 0;; i = (i + 1) % etapes.size()) {
            // Steps 0, 4, 8 and so on wait 3 s, the others 0.1 s.
            co_await AsyncDelay(i % 4 ? 0.1f : 3.f);
            // Cleared before PlayTrajet, as a callback during that call would otherwise be wiped
            // out and the wait would never end.
            fini = false;
            plateau->PlayTrajet(etapes[i], {this, [this] { fini = true; }});
            while (!fini) co_await WaitForNextFrame();
        }
    }

    Ref<PoussoirCoinPusher> plateau;
    std::string pas;
    std::vector<EtapeBille> etapes;
    bool fini = false;
};

DESCRIBE(EssaiPoussoir, AsyncBehaviour) {
    REQUIRED(plateau);
    FIELD(pas);
}
