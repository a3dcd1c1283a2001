/*
 * Drives a text field through simulated clicks, typing and keys, and checks its content, its
 * events and the height of the on-screen keyboard. Input is queued first and takes effect in the
 * frames stepped afterwards, so each action is followed by Steps(). The fixture puts one field
 * with a touch area into an empty scene.
 */
#include "engine/input/TextField.h"

#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/device/Keyboard.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

namespace {

struct TextFieldTest : EngineTest {
    void SetUp() override {
        SceneObject& object = Scene::Create("field");
        object.Add<TouchArea>();
        field = object.Add<TextField>();
    }
    static void Steps(int count = 2) {
        while (count-- > 0) Frame::Step();
    }
    // Even an empty text is useful here: it just lets one frame pass.
    void Type(const std::string& text) {
        Input::Type(text);
        Steps(1);
    }
    Ref<TextField> field;
    std::string told;
};

TEST_F(TextFieldTest, IsSelectedTypedIntoAndLeft) {
    // Writes the name and text of each event into one string, so the order across the four events
    // is checked too.
    auto listen = [&](Event<std::string>& event, std::string name) {
        event.Add(Action<std::string>(Unowned{[this, name](std::string text) { told += name + "(" + text + ") "; }}));
    };
    listen(field->changed, "changed"), listen(field->selected, "selected");
    listen(field->submitted, "submitted"), listen(field->left, "left");
    Keyboard::Simulate(300);
    // Nothing is selected yet, so this text must go nowhere.
    Type("lost");
    EXPECT_EQ(Keyboard::Height(), 0);
    // This point lies on the field; (10, 10) further down misses it and makes the field lose its
    // selection.
    Input::Click(270, 480);
    Steps();
    EXPECT_EQ(Keyboard::Height(), 300);
    Type("Zoé");
    // Two steps left put the cursor behind the Z. Backspace takes the Z, Delete takes the "o", and
    // the "L" typed next lands before the "é".
    for (Key key : {Key::Left, Key::Left, Key::Backspace, Key::Delete}) Input::Type(key), Steps();
    Type("L\n");
    // The newline above and this key both come, yet "submitted" is expected once.
    Input::Type(Key::Return);
    Steps();
    Type("lost");
    EXPECT_EQ(told, "selected() changed(Zoé) changed(oé) changed(é) changed(Lé) submitted(Lé) left(Lé) ");
    told.clear();
    Input::Click(270, 480);
    Steps();
    Input::Click(10, 10);
    Steps();
    EXPECT_EQ(told, "selected(Lé) left(Lé) ");
}

TEST_F(TextFieldTest, TheOnlyOneIsSelectedForWhoHasAKeyboard) {
    Keyboard::Simulate(0);
    // With a keyboard height of 0 the field gets selected without a click.
    Type("");
    Type("Zoé");
    EXPECT_EQ(field->Content(), "Zoé");
    field->Leave();
    Type("lost");
    EXPECT_EQ(field->Content(), "Zoé") << "only once";

    SceneObject& other = Scene::Create("other");
    other.Add<TextField>();
    // Off and on again would give it another chance to be selected, but with two fields in the
    // scene neither may be chosen.
    field->SetEnabled(false);
    field->SetEnabled(true);
    Type("");
    Type("lost");
    EXPECT_EQ(field->Content(), "Zoé") << "which of two?";
}

TEST_F(TextFieldTest, AListenerMayRewriteTheTextAndTheLimitCountsCharacters) {
    int calls = 0;
    Ref<TextField> f = field;
    field->changed.Add(Action<std::string>(Unowned{[f, &calls](std::string text) {
        ++calls;
        std::erase(text, 'x');
        // Setting the text from inside the listener must not call the listener again: two typings
        // give two calls.
        f->SetText(text);
    }}));
    field->limit = 4;
    field->Select();
    Type("éxàx");
    EXPECT_EQ(field->Content(), "éà");
    // Two of the four letters still fit under the limit of 4. In UTF-8 the result is 8 bytes long,
    // so a limit counted in bytes would have cut it sooner.
    Type("ùîôû");
    EXPECT_EQ(field->Content(), "éàùî");
    EXPECT_EQ(calls, 2);
    field->readOnly = true;
    Input::Type(Key::Backspace);
    Steps();
    EXPECT_EQ(field->Content(), "éàùî");
}

}  // namespace
