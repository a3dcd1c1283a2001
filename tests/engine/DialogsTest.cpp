/*
 * Checks that dialogs are shown one after another, that an open dialog takes fingers and keys away
 * from the game, and which addresses the Browser passes on. The dialogs made by Ask append their
 * name and answer to one shared string, which Told returns and empties. Input is queued first and
 * takes effect when Frame::Step runs.
 */
#include "engine/device/Dialogs.h"

#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/device/Browser.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {

std::string told;

struct DialogsTest : EngineTest {
    void SetUp() override { told.clear(); }
    static Dialog Ask(const std::string& name) {
        // The name is captured by value, since the answer comes after Ask has returned. Accepting
        // dialog a adds "a yes " and then the typed text, if there is any.
        return {name, "?", "yes", "no", false, "", Action<DialogAnswer>(Unowned{[name](DialogAnswer answer) {
                    told += name + (answer.accepted ? " yes " : " no ") + answer.text;
                }})};
    }
    static std::string Told() { return std::exchange(told, {}); }
    static void Click(float x, float y) {
        Input::Click(x, y);
        Frame::Step();
        Frame::Step();
    }
};

TEST_F(DialogsTest, OneIsShownAndTheOthersWaitInOrder) {
    int first = Dialogs::Show(Ask("a"));
    Dialogs::Show(Ask("b"));
    EXPECT_EQ(Dialogs::ShownNumber(), first);
    Dialogs::Answer(true);
    // The first answer closed a and brought up b, so this one goes to b.
    Dialogs::Answer(false);
    EXPECT_EQ(Told(), "a yes b no ");
    Dialogs::Show(Ask("c"));
    Dialogs::Show(Ask("d"));
    Dialogs::CloseAll();
    Dialogs::Answer(true);
    EXPECT_EQ(Told(), "") << "what was closed is not answered";
}

TEST_F(DialogsTest, FingersAndKeysReachItAndNotTheGame) {
    Dialog dialog = Ask("name");
    dialog.asksText = true;
    Dialogs::Show(dialog);
    Input::Press(10, 10);
    // The o is erased again by Backspace and é, two bytes in UTF-8, is added, which leaves Zé for
    // the answer.
    Input::Type("Zo");
    Input::Release();
    Input::Type(Key::Backspace);
    Input::Type("é");
    Frame::Step();
    EXPECT_FALSE(Input::AnythingWentDown() || Input::AnythingHeld());
    Input::Type(Key::Return);
    Frame::Step();
    EXPECT_EQ(Told(), "name yes Zé");
    Input::Press(10, 10);
    Frame::Step();
    EXPECT_TRUE(Input::IsHeld(Key::MouseLeft)) << "the game has them back";
    Dialogs::Show(Ask("q"));
    // The mouse button pressed above was never released; showing a dialog takes it from the game
    // at once.
    EXPECT_FALSE(Input::AnythingHeld());
    for (float y = 480; y > 200 && told.empty(); y -= 10) Click(400, y);  // the right button lies somewhere below the text
    EXPECT_EQ(Told(), "q yes ");
    Dialogs::Show(Ask("q"));
    // Climbs in steps of 10 until something answers, as the height of the buttons depends on the
    // layout. On this side lies the button for no.
    for (float y = 480; y > 200 && told.empty(); y -= 10) Click(140, y);
    EXPECT_EQ(Told(), "q no ");
}

TEST(Browser, OpensAddressesOnly) {
    static std::string opened;
    // Stands in for the real browser. The address is kept in a static, which the lambda can reach
    // without a capture.
    Browser::SetOpener([](const std::string& address) {
        opened = address;
        return true;
    });
    // The scheme may be in capitals. The space and the two bytes of é are escaped, while the
    // quotes and the query stay as they are.
    EXPECT_TRUE(Browser::Open("HTTPS://example.org/a b?x='é'"));
    EXPECT_EQ(opened, "HTTPS://example.org/a%20b?x='%C3%A9'");
    EXPECT_TRUE(Browser::Open("mailto:aide@example.org"));
    opened.clear();
    for (const char* bad : {"", "file:///etc/passwd", "--help", "javascript:alert(1)", "https:passwd", " https://example.org", "/bin/sh"})
        EXPECT_FALSE(Browser::Open(bad)) << bad;
    // Shows that the opener was not even called for the refused ones, as the string was cleared
    // before them.
    EXPECT_EQ(opened, "");
    Browser::SetOpener(nullptr);
}

}  // namespace
