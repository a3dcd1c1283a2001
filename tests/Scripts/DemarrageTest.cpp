/*
 * Starts the program against a local server and checks the player's state after a normal start, a
 * restart, a slow login, a return from the background and a stop. The fixture clears the store,
 * loads the declarations, sends the service address to the local server and creates the Jeu
 * template last, so a test finds the game at its very beginning. The tests then move time with
 * Play and read the static fields of the game classes. A game_id that differs from the one
 * remembered before shows that a new session was begun.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Json.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/device/Dialogs.h"
#include "engine/files/Store.h"
#include "engine/net/Http.h"
#include "server/ServeurLocal.h"

/// The whole game from its start, with a player who has accepted the terms.
class Demarrage : public testing::Test {
protected:
    // As a member it is built before SetUp and destroyed after TearDown, so the server outlives
    // the program that talks to it.
    ServeurLocal serveur;

    void SetUp() override {
        Store::DeleteAll();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(serveur.Adresse());
        PreferencesJoueur::Accepted_CGU = 1;
        Templates::Instantiate("Jeu");
    }
    void TearDown() override { Program::Unload(); }

    /// Game time stands still while an answer is on its way, unless none will come.
    static void Play(float seconds, bool muet = false) {
        // One second counts as 60 frames: Play(0.8f) makes 48 of them.
        for (int frame = 0; frame < seconds * 60; ++frame) {
            // Steps of length zero let the answer be handled without moving the clock, and the
            // pause of a millisecond gives the server real time to work. With muet the loop is
            // skipped, as it would not end while a request stays unanswered.
            for (; !muet && Http::Running() > 0; std::this_thread::sleep_for(std::chrono::milliseconds(1))) Frame::Step(0);
            Frame::Step();
        }
    }
};

TEST_F(Demarrage, LeadsToTheLoginViewAndDoesSoAgain) {
    Play(0.8f);
    EXPECT_FALSE(GameController::IsDeco) << "logged in";
    EXPECT_FALSE(GameController::IsLoginOK) << "the splash still covers the view";
    Play(4);
    EXPECT_TRUE(GameController::IsLoginOK);
    EXPECT_TRUE(GameController::CurVue().As<VueLogin>());
    const int joueur = ModelJoueur::IDJoueur;
    const std::string session = ModelPrincipal::game_id;
    EXPECT_GT(joueur, 0);

    GameController::ResetGame();
    EXPECT_TRUE(GameController::IsDeco);
    Play(5);
    EXPECT_TRUE(GameController::IsLoginOK);
    EXPECT_EQ(ModelJoueur::IDJoueur, joueur);
    EXPECT_NE(ModelPrincipal::game_id, session);
}

TEST_F(Demarrage, StartsAgainWhenTheLoginTakesTooLong) {
    serveur.Ordonner("delai:login", "60");
    // The clock moves by a thousandth of a second per turn, so hardly any game time has gone when
    // the login request leaves and the seconds counted below begin.
    for (; !requetes.EnRoute(ActionsServeur::LOGIN); std::this_thread::sleep_for(std::chrono::milliseconds(1))) Frame::Step(0.001);
    const std::string session = ModelPrincipal::game_id;
    for (int second = 0; second < 24; ++second) {
        serveur.Ordonner("delai:login", "60");
        Play(1, true);
    }
    // The limit lies between 24 and 25.2 seconds: here the session is still the old one, and after
    // 1.2 seconds more it has been replaced.
    EXPECT_EQ(ModelPrincipal::game_id, session);
    EXPECT_TRUE(GameController::IsDeco);
    Play(1.2f, true);
    EXPECT_NE(ModelPrincipal::game_id, session);
    EXPECT_EQ(ParamsJeu::GetDicoVersions(false)["global"].Text(), "") << "all parameters are asked for again";
    serveur.Ordonner("delai:login", "");
    Play(5);
    EXPECT_TRUE(GameController::IsLoginOK);
    EXPECT_FALSE(Dialogs::Shown());
}

TEST_F(Demarrage, ComingBackLateChecksTheSessionOrStartsAgain) {
    Play(5);
    InactivityChecker& checker = *Scene::FindFirst<InactivityChecker>();
    // The guard moves both limits up. Without it 45 seconds bring a check and 300 a restart; with
    // it 45 bring nothing, 70 and 300 a check, and 500 a restart.
    const struct {
        double away;
        bool guarded, checks, restarts;
    } cases[] = {{20, false, false, false}, {45, false, true, false}, {45, true, false, false}, {70, true, true, false},
                 {300, true, true, false},  {300, false, false, true}, {500, true, false, true}};
    for (const auto& c : cases) {
        const std::string session = ModelPrincipal::game_id;
        if (c.guarded) InactivityChecker::PreventResetAfterFocusIn("iframe");
        checker.PauseChanged(true);
        // Read after the pause has begun, so that an action started by the pause itself is not
        // taken for the check made on return.
        const int last = ControllerExternalData::LastActionTimeStart();
        Frame::Step(c.away);
        checker.PauseChanged(false);
        EXPECT_EQ(ModelPrincipal::game_id != session, c.restarts) << c.away;
        if (!c.restarts) { EXPECT_EQ(ControllerExternalData::LastActionTimeStart() != last, c.checks) << c.away; }
        Play(5);
        EXPECT_TRUE(GameController::IsLoginOK) << c.away;
        // The guard is static and would otherwise still hold in the next case.
        InactivityChecker::ResetPreventResetAfterFocusIn();
    }
}

TEST_F(Demarrage, WhatIsOnItsWayArrivesBeforeTheGameStops) {
    Play(5);
    static int arrivees;
    auto envoyer = [] {
        auto ping = std::make_shared<PHP_RefreshSession>();
        ping->callback_empty = [] { ++arrivees; };
        ControllerExternalData::SendAction(ping);
    };
    // Sends one more action when the game loses the focus. With the two sent by hand that makes
    // the three expected after either way of stopping.
    StaticManager::AddOnFocusOutActionAction(envoyer);
    // Closing comes last because it unloads the program, and the loop could not send anything
    // afterwards.
    const std::pair<const char*, void (*)()> arrets[] = {
        {"minimised", [] { Scene::FindFirst<InactivityChecker>()->PauseChanged(true); }}, {"closed", &Program::Unload}};
    for (const auto& [nom, arreter] : arrets) {
        arrivees = 0;
        envoyer();
        envoyer();
        arreter();  // and no frame follows
        EXPECT_EQ(arrivees, 3) << nom;
    }
}

TEST_F(Demarrage, ACountdownThatEndsFetchesTheFreeToken) {
    Play(5);
    const int jetons = ModelJoueur::jetons, next = ModelJoueur::jeton_next;
    // Both values are made wrong on purpose and the countdown is set one second into the past.
    // Finding the old values again shows that they were fetched.
    ModelJoueur::jetons = 1;
    ModelJoueur::jeton_next = ModelPrincipal::GetTimeStamp() - 1;
    Play(0.5f);
    EXPECT_EQ(ModelJoueur::jetons, jetons);
    EXPECT_EQ(ModelJoueur::jeton_next, next);
}
