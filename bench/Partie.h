#pragma once
#include <chrono>
#include <filesystem>
#include <string>
#include <thread>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/app/Window.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"
#include "server/ServeurLocal.h"

void StartGame();

/// The game in a folder of its own, against a server of its own, with a player who has accepted the terms.
class Jeu {
public:
    /// JOUEUR: what he has, a row of the server's orders.
    explicit Jeu(const std::string& joueur = {}) {
        if (!joueur.empty()) Ordonner("joueur", joueur);
        std::string folder = std::filesystem::temp_directory_path() / "pusher-bench";
        std::filesystem::remove_all(folder);
        setenv("PUSHER_HOME", folder.c_str(), 1);
        Demarrer();
    }
    ~Jeu() {
        Program::Unload();
        while (!Files::AllWritten()) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the next one clears the folder
    }

    void Demarrer() {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(serveur.Adresse());
        PreferencesJoueur::Accepted_CGU = 1;
        StartGame();
    }
    void Ordonner(const std::string& nom, const std::string& valeur) { serveur.Ordonner(nom, valeur); }

private:
    ServeurLocal serveur;
};

inline void AllerAccueil() {
    while (!GameController::IsLoginOK) Frame::StepSteadily();
    GameController::AfficheVueStart();
    while (!GameController::CurVue().As<Vue_CoinPusher>()) Frame::StepSteadily();
    for (int frame = 0; frame < 180; ++frame) Frame::StepSteadily();
}

using Clock = std::chrono::steady_clock;
inline double Since(Clock::time_point then) { return std::chrono::duration<double>(Clock::now() - then).count(); }

/// Frames as a player sees them, 60 a second at most, until CONDITION; returns the seconds of the slowest one.
template <class Condition>
double Jouer(Window& window, Condition condition) {
    double slowest = 0;
    for (auto last = Clock::now(); !condition();) {
        std::this_thread::sleep_until(last + std::chrono::microseconds(16'667));
        const double passed = Since(last);
        last = Clock::now();
        Frame::Step(passed);
        window.Show();
        slowest = std::max(slowest, Since(last));
    }
    return slowest;
}

inline void Regarder(Window& window, double seconds) {
    const auto start = Clock::now();
    Jouer(window, [&] { return Since(start) > seconds; });
}
