/*
 * Checks how a session breaks off: which dialog an error shows, what its answer does, and when
 * idleness slows the frames or logs the player out. Session loads the program with texts that
 * spell their own numbers, so a dialog read through Shown tells which texts were picked. Errors
 * enter through ComportementErreurs or a failed request, and time passes only in Play, in fixed
 * steps of a tenth of a second.
 */
#include <gtest/gtest.h>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/PHP_Base.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/device/Dialogs.h"
#include "engine/input/Input.h"
#include "engine/net/Network.h"

/// A player who is logged in, with texts that tell their number, and no server.
class Session : public testing::Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService("http://127.0.0.1:9");
        // Text 7 keeps its placeholder, so the error number put into it can be checked; text 6
        // simply reads "t6".
        std::string textes = R"({"7":"erreur {id_erreur}")";
        for (int id : {6, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 31, 37})
            textes += ",\"" + std::to_string(id) + "\":\"t" + std::to_string(id) + "\"";
        LocaleParser::FromJSON(textes + "}");
        GameController::IsDeco = false;
    }
    void TearDown() override {
        // Gives the line back, so that the next test does not start cut off.
        Network::PretendUnreachable(false);
        Program::Unload();
    }
    static void Play(float seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) Frame::Step(0.1);
    }
    // Title, message and button, joined by slashes. An empty string means no dialog, since an open
    // one gives at least the two slashes.
    static std::string Shown() {
        const Dialog* dialog = Dialogs::Shown();
        return dialog ? dialog->title + "/" + dialog->message + "/" + dialog->accept : "";
    }
};

TEST_F(Session, EachErrorHasItsDialog) {
    using enum RetourServeur;
    // One row is one error with the dialog it must bring. Rows that leave out the last two fields
    // run with state 2 and a working line.
    const struct {
        RetourServeur cas;
        int id;
        std::string client, expected;
        int etatJeu = 2;
        bool reachable = true;
    } cases[] = {
        {ERREUR, 5203, "", "t6/erreur 5203/t8"},
        {JSON_DATA_ERROR, -1, "", "t6/erreur 10001/t8"},
        {SESSION_LOST, 101, "", "t6/erreur 10001/t8"},
        {ERREUR, 1, std::string(600, 'x'), "t6/" + std::string(512, 'x') + "/t8"},
        {MULTI_NAVIGATEUR, -1, "", "t15/t16/t8"},
        {NO_INTERNET, -1, "", "t22/t23/t8"},
        {NO_INTERNET, -1, "", "t20/t21/t8", 2, false},
        {JEU_FERME, -1, "", "t9/t10/t11", 1},
        {JEU_FERME, -1, "", "t12/t13/t14", 0},
        {JOUEUR_SUSPENDU, -1, "", "t24/t25/t37"},
    };
    for (const auto& c : cases) {
        // An error already being shown holds back the ones that follow, so each row must lift that
        // first.
        ComportementErreurs::PreventResetGame = false;
        ModelPrincipal::EtatJeu = c.etatJeu;
        Network::PretendUnreachable(!c.reachable);
        ComportementErreurs::ResetGameFromError(c.cas, "", c.id, c.client);
        EXPECT_EQ(Shown(), c.expected);
        EXPECT_TRUE(GameController::IsDeco);
    }
}

TEST_F(Session, WayOutOfAnErrorThatLeadsNowhereComesBackToIt) {
    for (RetourServeur cas : {RetourServeur::JOUEUR_SUSPENDU, RetourServeur::WRONG_VERSION}) {
        ComportementErreurs::PreventResetGame = false;
        ComportementErreurs::ResetGameFromError(cas, "");
        const std::string shown = Shown();
        EXPECT_NE(shown, "");
        Dialogs::Answer(true);  // the messages close again; the store's address is not known
        EXPECT_EQ(Shown(), shown);
    }
}

TEST_F(Session, ABurstOfErrorsShowsOneDialog) {
    ComportementErreurs::ResetGameFromError(5203);
    int first = Dialogs::ShownNumber();
    ComportementErreurs::ResetGameFromError(RetourServeur::NO_INTERNET, "");
    // The same number means that the first dialog stayed and no second one was opened.
    EXPECT_EQ(Dialogs::ShownNumber(), first);
}

// The failure must not be handled inside SendAction: the caller finishes its step with the
// minigame still running. Two frames later the dialog is up and the minigame is over.
TEST_F(Session, ARequestWithoutALineLeavesItsSenderThePlayersState) {
    ControllerExternalData::LoginReady = true;
    ParamsMiniJeux::MinijeuActu = MiniJeuxType::Dice, ParamsMiniJeux::NiveauActu = 1;
    Network::PretendUnreachable();
    ControllerExternalData::SendAction(std::make_shared<PHP_Base>(ActionsServeur::PING));
    EXPECT_TRUE(ParamsMiniJeux::MinijeuEnCours()) << "he is in the middle of a step of his game";
    EXPECT_EQ(Shown(), "");
    Play(0.2f);
    EXPECT_EQ(Shown(), "t20/t21/t8");
    EXPECT_FALSE(ParamsMiniJeux::MinijeuEnCours());
}

// The answer is refused after 7 and 14 seconds and accepted after 16. The last answer comes only
// two seconds after a refused one, so answering does not start the wait again.
TEST_F(Session, MaintenanceIsNotCutShort) {
    ModelPrincipal::EtatJeu = 1;
    ComportementErreurs::ResetGameFromError(RetourServeur::JEU_FERME, "");
    for (int i = 0; i < 2; ++i) {
        Play(7);
        Dialogs::Answer(true);
        EXPECT_EQ(Shown(), "t9/t10/t11");
    }
    Play(2);
    Dialogs::Answer(true);
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(ComportementErreurs::PreventResetGame) << "the login has begun";
}

// After 59 idle seconds the cap is still 60, after 62 it is 30, and a click brings it back.
// Counted from that click, the player is still in after 238 seconds and logged out after 243.
TEST_F(Session, IdleTimeSlowsTheFramesAndThenLogsOut) {
    Time::SetFrameCap(60);
    InactivityChecker::StartInactivityCheck();
    Play(59);
    EXPECT_EQ(Time::FrameCap(), 60);
    Play(3);
    EXPECT_EQ(Time::FrameCap(), 30);
    Input::Click(10, 10);
    Play(1);
    EXPECT_EQ(Time::FrameCap(), 60);
    Play(237);
    EXPECT_FALSE(GameController::IsDeco);
    Play(5);
    EXPECT_TRUE(GameController::IsDeco);
    EXPECT_EQ(Shown(), "t26/t27/t31");
}

// With the announced absence the player is still in after 1070 seconds and out after 1090, far
// beyond the four minutes or so of ordinary idleness.
TEST_F(Session, WhoIsAwayOnPurposeGetsMoreTime) {
    InactivityChecker::StartInactivityCheck();
    InactivityChecker::PreventResetAfterFocusIn("iframe");
    Play(600 + 470);
    EXPECT_FALSE(GameController::IsDeco);
    Play(20);
    EXPECT_TRUE(GameController::IsDeco);
}

// The extension shows as a negative inactive time. With 5 as argument it still stands after six
// inputs, and the seventh ends it.
TEST_F(Session, ExtendedTimeEndsAfterSoManyInputs) {
    InactivityChecker::StartInactivityCheck();
    InactivityChecker::ExtendInactivityCheck(5);
    for (int input = 1; input <= 7; ++input) {
        EXPECT_LT(InactivityChecker::GetInactiveTime(), -500) << input;
        Input::Type(Key::Space);
        Play(1);
    }
    EXPECT_GE(InactivityChecker::GetInactiveTime(), 0);
}
