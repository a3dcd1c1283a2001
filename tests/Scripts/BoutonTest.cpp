/*
 * Plays pointer and key input on buttons and checks which callbacks run, in which order and how
 * often. The fixture places one button in the middle of the screen; tests attach callbacks that
 * append words to one string, feed input, step frames and compare the string. Reading it also
 * empties it, so each check covers the input since the last one.
 */
#include <gtest/gtest.h>

#include "Scripts/UI/BoutonSprite.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/data/Type.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

constexpr float X = 270, Y = 480;  // the middle of the screen

struct BoutonTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        bouton = Faire("bouton", {});
    }
    void TearDown() override { Program::Unload(); }

    static Ref<BoutonSprite> Faire(const char* name, Vec3 at) {
        // Created inactive, so that the button wakes up with its touch area and position already
        // in place.
        SceneObject& object = Scene::Create(name, {}, false);
        object.SetPosition(at);
        object.Add<TouchArea>();
        Ref<BoutonSprite> made = object.Add<BoutonSprite>();
        object.SetActive(true);
        return made;
    }
    Action<> Dire(const char* what) {
        // The trailing space separates the words, so order and repetition can be read from a
        // single string.
        return Unowned{[this, what] { told += std::string(what) + " "; }};
    }
    // Frames last 0.02 seconds, 50 to the second; the counts in the timing tests below rely on
    // this.
    static void Frames(int count) {
        while (count-- > 0) Frame::Step(0.02);
    }
    static void Press(float x = X) {
        Input::Press(x, Y);
        // Two frames give the button time to notice the input before a test looks at the result.
        Frames(2);
    }
    static void Release() {
        Input::Release();
        Frames(2);
    }
    std::string Told() { return std::exchange(told, {}); }

    Ref<BoutonSprite> bouton;
    std::string told;
};

TEST_F(BoutonTest, AClickIsForTheOneThatIsDrawnOverAnother) {
    Ref<BoutonSprite> dessus = Faire("dessus", {});
    // Both buttons lie at the same place, and the drawing order decides that this one takes the
    // click.
    dessus->Object().Add<SpriteRenderer>()->order = 1;
    bouton->action = Dire("dessous"), dessus->action = Dire("dessus");
    Press();
    Release();
    EXPECT_EQ(Told(), "dessus ");
}

TEST_F(BoutonTest, AClickTellsEveryoneInOrderAndOnce) {
    bouton->ID = 7, bouton->STR = "x";
    // The callbacks are attached in another order than the one expected below, so that order is
    // the button's own.
    bouton->actionSTR = Unowned{[this](std::string s) { told += s + " "; }};
    bouton->actionID = Unowned{[this](int id) { told += std::to_string(id) + " "; }};
    bouton->actionOneTime = Dire("once"), bouton->action = Dire("action");
    bouton->onclick.Add(Dire("onclick"));
    bouton->Pressed = Dire("down"), bouton->Released = Dire("up");
    Press();
    Release();
    EXPECT_EQ(Told(), "down up action once 7 x onclick ");
    bouton->KeyBinding = Key::Space;
    Input::Press(X, Y);
    // Typed while the pointer still holds the button. The key's click goes through, and letting go
    // of the pointer adds "up" but no second click. "once" is missing because the first click used
    // it up.
    Input::Type(Key::Space);
    Frames(4);
    Release();
    EXPECT_EQ(Told(), "down action 7 x onclick up ") << "the key and the pointer press one button";
}

TEST_F(BoutonTest, DraggedAwayOrHeldLongItDoesNotClick) {
    bouton->action = Dire("click"), bouton->Released = Dire("up"), bouton->LongPress = Dire("long");
    Press();
    Input::Move(X + 27, Y);  // the threshold is 30 pixels on a screen 1024 high, 28.1 here
    Frames(1);
    EXPECT_EQ(Told(), "");
    Input::Move(X + 29, Y);
    Frames(1);
    // Leaving counts as the release, while the finger is still down.
    EXPECT_EQ(Told(), "up ");
    Release();
    EXPECT_EQ(Told(), "") << "neither a click nor a second release";

    Press();
    // With the two frames of Press this makes 1.06 seconds, enough for the long press, which then
    // takes the place of the click.
    Frames(51);
    EXPECT_EQ(Told(), "long ");
    Release();
    EXPECT_EQ(Told(), "up ");
    Press();
    Release();
    EXPECT_EQ(Told(), "up click ");
}

TEST_F(BoutonTest, PulsesAsFastAsItWasAskedTo) {
    SceneObject& object = Scene::Create("autre", {}, false);
    Ref<BoutonSprite> autre = object.Add<BoutonSprite>();
    // Asked for while the object is inactive; waking up must not put the pulse back to another
    // speed.
    autre->StartScaleAnim(true, 1);
    object.SetActive(true);
    Frames(15);
    EXPECT_LT(object.LocalScale().x, 1.06f);
    Frames(33);
    EXPECT_GT(object.LocalScale().x, 1.08f);
}

TEST_F(BoutonTest, RepeatsWhileHeld) {
    bouton->Pressed = Dire("p");
    bouton->SetPressRepeat(0.1f, 0.5f);
    Frames(1);
    Press();
    // Throws away the first press, which comes at once, so that just the repeats are counted.
    Told();
    // The first repeat is due after the delay plus one interval, 0.5 + 0.1 = 0.6 seconds. Some
    // 0.58 have passed here, 0.64 after the next three frames, and twelve more take in those due
    // at 0.7 and 0.8.
    Frames(27);
    EXPECT_EQ(Told(), "");
    Frames(3);
    EXPECT_EQ(Told(), "p ");
    Frames(12);
    EXPECT_EQ(Told(), "p p ");
}

TEST_F(BoutonTest, OnlyAllowedObjectsAreClicked) {
    Ref<BoutonSprite> autre = Faire("autre", {0, 2, 0});
    bouton->action = Dire("click");
    auto click = [&] {
        Press();
        Release();
        return Told();
    };
    // Allowing one object shuts out the others: this one lies away from the finger, and the button
    // under it goes deaf unless it is marked as clickable at all times.
    BoutonSprite::AutoriseClicOn(*autre);
    EXPECT_EQ(click(), "");
    bouton->ToujoursCliquable = true;
    EXPECT_EQ(click(), "click ");
    bouton->ToujoursCliquable = false;
    // Permissions are counted: an object allowed twice stays clickable until it has been removed
    // twice.
    std::vector<Ref<SceneObject>> twice(2, bouton->Object());
    BoutonSprite::AutoriseClicOn(twice);
    BoutonSprite::RemoveGoAutoriseClic(bouton->Object());
    EXPECT_EQ(click(), "click ");
    BoutonSprite::RemoveGoAutoriseClic(bouton->Object());
    EXPECT_EQ(click(), "");
    // Removing the button's last permission left it shut out; clearing the list lifts the
    // restriction.
    BoutonSprite::ClearAutoriseClic();
    EXPECT_EQ(click(), "click ");
}

TEST_F(BoutonTest, ListenersAddedByCodeDoNotMakeAPress) {
    bouton->onPress.Add(Dire("press"));
    Press();
    Release();
    EXPECT_EQ(Told(), "");
    // With an action of its own the button does take a press, and then the listener is told first.
    bouton->Pressed = Dire("Pressed");
    Press();
    EXPECT_EQ(Told(), "press Pressed ");
}

TEST_F(BoutonTest, GreyItIsDeafAndItsLabelWearsTheGreyMaterial) {
    SceneObject& fond = bouton->Object();
    fond.Add<SpriteRenderer>();
    Ref<Text> label = fond.Add<Text>();
    // Run again because the sprite and the label were added after the button had woken up.
    bouton->Created();
    bouton->SetTextBouton(label, "Oui", "alt");
    bouton->action = Dire("click");
    // With true the button turns grey but still clicks; without it, further down, it is deaf as
    // well.
    bouton->DesactiveBouton(true);
    EXPECT_EQ(label->text, "<material=ZavEzovari SDF BoutonGris>Oui");
    Press();
    Release();
    EXPECT_EQ(Told(), "click ");
    bouton->DesactiveBouton();
    Press();
    Release();
    EXPECT_EQ(Told(), "");
    bouton->ReactiveBouton();
    // The material tag has to be taken off again, leaving the plain label.
    EXPECT_EQ(label->text, "Oui");
    Press();
    Release();
    EXPECT_EQ(Told(), "click ");
}

}  // namespace
