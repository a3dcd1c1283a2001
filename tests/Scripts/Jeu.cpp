/*
 * Runs the game against a local server and turns its callbacks into calls that wait. Connecter and
 * Envoyer start something whose callbacks set a local flag, and Jusqua steps frames and network
 * until the flag is seen. The server must exist before Demarrer, which hands its address to the
 * game.
 */
#include "tests/Scripts/Jeu.h"

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"
#include "engine/net/Http.h"

static constexpr int PATIENCE = 10'000;  // milliseconds for one reply

void Jeu::SetUp() {
    // Nothing saved by an earlier test may leak in. Demarrer leaves the folder alone, so a restart
    // keeps it.
    Files::Empty(Files::DataFolder());
    serveur = std::make_unique<ServeurLocal>();
    Demarrer();
    PreferencesJoueur::Accepted_CGU = 1;
}

void Jeu::TearDown() { Program::Unload(); }

void Jeu::Demarrer() {
    Program::Unload();
    Program::Load({&engineDeclarations, &gameDeclarations});
    ParamServeur::SetService(serveur->Adresse());
    ParamClient::SetVersion("1.4.2");
    ParamsJeu::FromLocalFile();
    ModelPersonalisationTextes::Init("fr");
}

bool Jeu::Connecter() {
    bool connecte = false;
    ComportementLogin::Start(Unowned{[&connecte](bool) {
        connecte = true;
        GameController::IsDeco = false;
    }});
    // An error that blocks the game ends the wait early, as a failure.
    return Jusqua([&] { return connecte || ComportementErreurs::PreventResetGame; }) && connecte;
}

bool Jeu::Envoyer(const std::shared_ptr<PHP_Base>& request) {
    enum { Attend, Reussi, Echoue } fin = Attend;
    request->callback_empty = Unowned{[&fin] { fin = Reussi; }};
    request->callback_fail = Unowned{[&fin] { fin = Echoue; }};
    ControllerExternalData::SendAction(request);
    Jusqua([&] { return fin != Attend; });
    // The callbacks point at a local variable; a reply after the wait gave up would write to it.
    request->callback_empty = request->callback_fail = {};
    return fin == Reussi;
}

bool Jeu::Jusqua(const std::function<bool()>& fini, double secondes) {
    for (int frame = 0; frame < secondes * 60; ++frame) {
        if (fini()) return true;
        for (int wait = 0; Http::Running() > 0 && wait < PATIENCE; ++wait) {
            Http::Update(1);
            // Steps of zero length let scripts handle replies without moving the game's time.
            Frame::Step(0);
        }
        Frame::Step();
    }
    return fini();
}

void Jeu::Passer(double secondes) {
    for (int frame = 0; frame < secondes * 60; ++frame) Frame::Step();
}
