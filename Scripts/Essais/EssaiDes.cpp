#include "Scripts/Merge/MiniJeux/Dice/DiceManager.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

/// Throws one to four dice again and again, from anywhere on the board; a text says what they will show.
class EssaiDes : public AsyncBehaviour {
    COMPONENT(EssaiDes)
public:
    void Started() override { Lancer(); }

private:
    Task<> Lancer();
    Ref<Text> tirage;
};

DESCRIBE(EssaiDes, AsyncBehaviour) { REQUIRED(tirage); }

Task<> EssaiDes::Lancer() {
    for (int nombre = 2;; nombre = nombre % 4 + 1) {
        std::vector<int> faces(nombre);
        std::string texte;
        for (int& face : faces) texte += std::to_string(face = Random::Range(1, 7)) + "  ";
        tirage->SetText(texte);
        Signal fini;
        DiceManager::SetDicePosition({Random::Range(-2.5f, 2.5f), Random::Range(-4.f, 4.f)});
        DiceManager::LancerLesDes(faces, fini);
        co_await Until(fini);
        co_await AsyncDelay(1.f);
    }
}
