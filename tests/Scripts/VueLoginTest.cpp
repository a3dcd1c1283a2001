/*
 * Plays the login view by itself and checks which buttons can be pressed as it turns between
 * loading, login and terms, and when the winners pass by. The fixture loads the program, makes the
 * view and puts it into loading before each test. The tests change modes through static calls,
 * play a given time and read the object tree, so the durations are part of what is checked.
 */
#include <gtest/gtest.h>

#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/input/Touch.h"

/// The login view alone, after its loading.
class VueLoginTest : public testing::Test {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        vue = Templates::Instantiate("Vues/Login");
        VueLogin::AfficheModeLoading();
        Play(0.5f);
    }
    void TearDown() override { Program::Unload(); }

    static void Play(float seconds) {
        // Rounded, so that a product just below a whole number does not lose a frame: 0.45 seconds
        // are 27 frames.
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame) Frame::Step();
    }
    // The path has to name an existing child, as the result is dereferenced at once.
    SceneObject& Find(const char* path) { return *vue->FindChild(path); }
    /// The buttons that a finger can press now.
    std::string Touchable() {
        // Language buttons are left out by their parent's name. Each name ends with a space, and
        // the order is that in which the view gives its buttons.
        std::string names;
        for (const Ref<BoutonSprite>& bouton : vue->GetAll<BoutonSprite>(false))
            if (bouton->leCollider()->IsRunning() && bouton->Object().Parent()->name != "Langues") names += bouton->Object().name + " ";
        return names;
    }

    Ref<SceneObject> vue;
};

TEST_F(VueLoginTest, TheWaysInCanBeTouchedOnceTheyStand) {
    EXPECT_EQ(Touchable(), "");
    VueLogin::AfficheModeLogin();
    // The buttons come in turn: none after 0.45 seconds, the guest's by 0.55, the other two by
    // 0.75.
    Play(0.45f);
    EXPECT_EQ(Touchable(), "");
    Play(0.1f);
    EXPECT_EQ(Touchable(), "Invite ");
    Play(0.2f);
    EXPECT_EQ(Touchable(), "Invite Google Apple ");

    VueLogin::AfficheModeLoading();
    // No frame is played in between: the buttons stop taking touches within the call.
    EXPECT_EQ(Touchable(), "");
    ModelProfilSocial::UGCID = 1;
    ModelJoueur::ID_GOOGLE = "1";
    VueLogin::AfficheModeLogin();
    Play(1);
    EXPECT_EQ(Touchable(), "Jouer ") << "a linked account needs no choice";
}

TEST_F(VueLoginTest, TheTermsAreAcceptedOnceAndLeadBackToTheLoading) {
    // Static, so that the callbacks need no capture; set to 0 apart, because a repeated run in the
    // same process would keep the old count.
    static int accepted;
    accepted = 0;
    VueLogin::AfficheModeCGU([] { ++accepted; });
    // Asking again while the terms stand does nothing: had this callback replaced or joined the
    // first, the count would reach 100.
    VueLogin::AfficheModeCGU([] { accepted += 100; });
    Play(1.5f);
    EXPECT_FALSE(Find("Barre").IsActive());
    EXPECT_EQ(Touchable(), "Reglement ViePrivee Accepter ");
    Ref<BoutonSprite> accepter = Find("CGU/Accepter").Get<BoutonSprite>();
    accepter->OnClick();
    Frame::Step();
    // A second press one frame later must not count again.
    accepter->OnClick();
    Play(0.9f);
    EXPECT_EQ(accepted, 0) << "the game's name is still on its way";
    Play(0.3f);
    EXPECT_EQ(accepted, 1);
    EXPECT_TRUE(Find("Barre").IsActive() && !Find("CGU").IsActive());

    // A logout takes them away unaccepted.
    VueLogin::AfficheModeCGU([] { ++accepted; });
    Play(0.3f);
    VueLogin::AfficheModeLoading();
    Play(2);
    EXPECT_EQ(accepted, 1);
    EXPECT_TRUE(Find("Barre").IsActive() && !Find("CGU").IsActive());
}

TEST_F(VueLoginTest, WinnersPassWhenThereAreEnough) {
    // The row needs both the flag and at least 60 winners.
    const struct {
        int gagnants;
        bool flag, shown;
    } cases[] = {{59, true, false}, {60, true, true}, {60, false, false}, {72, true, true}};
    for (const auto& c : cases) {
        // Filled before the mode changes, since the row is expected as soon as that call returns.
        ModelCarouselGagnants::Gagnants.assign(size_t(c.gagnants), {});
        ModelPrincipal::affiche_gagnants_home = c.flag;
        VueLogin::AfficheModeLogin();
        EXPECT_EQ(Find("Gagnants").IsActive(), c.shown) << c.gagnants << c.flag;
        Play(20);  // cards go on at the other end
        // Eight cards serve 60 winners as well as 72, so they are reused and not made per winner.
        // A row that is not shown keeps its single child.
        EXPECT_EQ(Find("Gagnants/Cartes").ChildCount(), c.shown ? 8 : 1);
        // The view runs on for ten seconds with the list empty.
        ModelCarouselGagnants::Gagnants.clear();
        Play(10);
    }
}
