/*
 * Plays the frame around the game (counters, header, footer, common button, guiding hand, badges
 * and side menu) as a player would see and touch it. SetUp fills the models first and then builds
 * a small scene from a template, because the counters show what the models hold. Most tests call
 * Afficher to bring everything on screen, change a model or call a static function, let time pass,
 * and then look up objects by name. Names in the scene are therefore part of what is tested.
 */
#include <gtest/gtest.h>

#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/Compteurs.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/LumieresCompteur.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/MenuPusher.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

/// The frame of the screen, played with a finger.
struct CadreTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        // The scene in template form. Depart is an empty point two units below the centre, from
        // which the tokens fly off.
        Templates::Define("Test", "- Ecran: ResolutionUtils\n- Navigation = Cadre/Navigation\n- Main = Cadre/Main\n- Depart 0 -2");
        ModelPrincipal::EtatBoutique = 2;
        // With -1 no next token is expected, so the counter shows a plain 12 instead of 12/25.
        ModelJoueur::jetons = 12, ModelJoueur::gold = 125'050, ModelJoueur::jeton_next = -1;
        ParamsGlobal::JetonsMax = 25;
        Templates::Instantiate("Test");
    }
    void TearDown() override {
        // Some tests resize the screen, and touches are computed from its size, so the next test
        // must find the usual one again.
        Screen::SetSize(540, 960);
        Program::Unload();
    }
    static void Play(float seconds) {
        // Counts on 60 frames to the second.
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::Step();
    }
    static void Toucher(const Vec3& place) {
        // The view is 11.547 units high with its origin in the middle. At 960 pixels a unit is
        // about 83 pixels, so a place at x = 1 is touched at 270 + 83 = 353.
        float unit = Screen::Height() / 11.547f;
        Input::Click(Screen::Width() / 2 + place.x * unit, Screen::Height() / 2 + place.y * unit);
        Play(0.1f);
    }
    static std::string Shown(const char* counter) {
        // Returns the digits as displayed, which lag behind the model while a gain is on its way.
        return Scene::Find(counter)->GetInChildren<TextPro_RotatingCounter2>()->Get<Text>()->text;
    }
    static void Afficher() {
        Navigation::AfficheCompteurJetonsAuto();
        Navigation::AfficherHeader(false, false);
        Navigation::AfficherFooter(false, false, true);
        ConsommableCommun::DisplayBoutonJetonPlus(true);
        // Here and for the tokens -1 means the balance in the model; any other value would be
        // shown as given.
        ConsommableCommun::UpdateStaticTextGold(-1);
        ConsommableCommun::UpdateStaticJetonText(-1, false);
        // Lets the parts finish coming in before a test measures or touches them.
        Play(0.5f);
    }
    Action<> Dire(const char* what) {
        return Unowned{[this, what] { told += what; }};
    }
    std::string told;
};

TEST_F(CadreTest, NothingOverlapsAndNothingIsCutOnAnyScreen) {
    Afficher();
    for (int width : {432, 540, 576, 640, 720})
        for (int boutique : {0, 2}) {
            ModelPrincipal::EtatBoutique = boutique;
            Navigation::AfficheCompteurJetonsAuto();
            Screen::SetSize(float(width), 960);
            Play(0.5f);
            Navigation::OnResize();
            Play(0.1f);
            // Goes from left to right: starts at the left side of the view and then moves to the
            // right end of each part, so the next one has to begin beyond it.
            float edge = -ResolutionUtils::SpriteViewWidth() / 2;
            for (const char* name : {"Jetons", "Gold", "Menu"}) {
                Ref<SceneObject> part = Scene::Find(name);
                // A part that is not shown leaves no gap to check, and the edge stays where it
                // was.
                if (!part) continue;
                Box bounds;
                for (const Ref<SpriteRenderer>& sprite : part->GetAll<SpriteRenderer>(false)) {
                    // Renderers without a picture take no room on screen and would falsify the
                    // bounds.
                    if (!sprite->ShownSprite()) continue;
                    bounds.Add(sprite->WorldBounds().low), bounds.Add(sprite->WorldBounds().high);
                }
                // Allows 0.05 units of overlap, too little to be seen.
                EXPECT_GT(bounds.low.x, edge - 0.05f) << name << " at " << width << " pixels, shop " << boutique;
                edge = bounds.high.x;
            }
            // The last part must end within the view as well.
            EXPECT_LT(edge, ResolutionUtils::SpriteViewWidth() / 2) << width;
        }
}

TEST_F(CadreTest, ItFadesWithinThePictureAndOnceOnly) {
    Afficher();
    // Wider than the game's picture, so the camera's view covers just part of the screen and the
    // fades have to keep to that part.
    Screen::SetSize(1200, 960);
    Play(0.5f);
    Navigation::HeaderSurPopup(true, true);
    const Rect vue = Camera::Main().viewport;
    int fondus = 0;
    for (const Ref<ScreenImage>& image : Scene::FindAll<ScreenImage>()) {
        if (image->Object().name != "Fondu") continue;
        ++fondus;
        EXPECT_GE(image->share.x, vue.x - 1e-3f);
        EXPECT_LE(image->share.Right(), vue.Right() + 1e-3f);
    }
    EXPECT_EQ(fondus, 2) << "header and footer";

    // Starts the fade of the whole screen while those of header and footer are still there; a
    // frame later one remains.
    Fondu::Enchainer();
    Frame::Step();
    const auto images = Scene::FindAll<ScreenImage>();
    EXPECT_EQ(std::count_if(images.begin(), images.end(), [](const auto& image) { return image->Object().name == "Fondu"; }), 1)
        << "the whole screen fades: its parts must not fade twice";
}

TEST_F(CadreTest, TokensFlyInAndTheDigitsRoll) {
    Afficher();
    EXPECT_EQ(Shown("Jetons"), "12");
    // The model has the new balance before the tokens set off, yet the counter must wait for them
    // to arrive.
    ModelJoueur::jetons = 17;
    ConsommableCommun::AnimationGainJeton(5, Scene::Find("Depart"), Dire("fini"));
    Play(0.2f);
    EXPECT_EQ(Shown("Jetons"), "12") << "they are still on their way";
    Play(5);
    EXPECT_EQ(Shown("Jetons"), "17");
    EXPECT_EQ(told, "fini");
    // With nothing to fly in, the completion is told at once, without a frame.
    ConsommableCommun::AnimationGainJeton(0, Scene::Find("Depart"), Dire("!"));
    EXPECT_EQ(told, "fini!");

    std::string avant = Shown("Gold");
    ModelJoueur::gold += 1000;
    // Two gains of 500 overlap for a model raised once by 1000. If the second replaced the first,
    // the counter would end 500 short, and showing the balance below would change it.
    ConsommableCommun::StaticAnimIncrementeGold(500, true, true);
    ConsommableCommun::StaticAnimIncrementeGold(500, true, true);
    Play(6);
    EXPECT_NE(Shown("Gold"), avant);
    std::string apres = Shown("Gold");
    ConsommableCommun::UpdateStaticTextGold(-1);
    EXPECT_EQ(Shown("Gold"), apres) << "gains that overlap add up";
    // The counter already shows the full balance, so this gain must not be added to it a second
    // time.
    ConsommableCommun::StaticAnimIncrementeGold(500, true, true);
    Play(3);
    EXPECT_EQ(Shown("Gold"), apres) << "the balance was shown while these were on their way";
}

TEST_F(CadreTest, AmountsStayInsideTheirPillsAndShareOneSize) {
    Afficher();
    // From a single digit to close to the largest int, with numbers of very different widths in
    // between.
    for (int gold : {0, 99, 125'050, 99'999'999, 2'000'000'000}) {
        ConsommableCommun::UpdateStaticTextGold(gold);
        // Checked in each of 480 frames, because the text can be wider while its digits roll than
        // once they stand still.
        for (int i = 0; i < 60 * 8; ++i) {
            Frame::Step();
            Text& text = *Scene::Find("Gold")->GetInChildren<TextPro_RotatingCounter2>()->Get<Text>();
            ASSERT_LE(text.RenderedWidth(), text.box.x - text.marginLeft - text.marginRight + 0.03f) << text.text;
        }
        // If one amount has to shrink to fit, the other counter follows, so both keep the same
        // size.
        EXPECT_EQ(Scene::Find("Gold")->GetInChildren<TextPro_RotatingCounter2>()->Get<Text>()->size,
                  Scene::Find("Jetons")->GetInChildren<TextPro_RotatingCounter2>()->Get<Text>()->size);
    }
}

TEST_F(CadreTest, TheTabBelowTheTokensTellsWhenTheNextComes) {
    // A token due in a minute turns the plain number into 12/25 and gives the tab something to
    // tell.
    ModelJoueur::jeton_next = ModelPrincipal::GetTimeStamp() + 60;
    Afficher();
    EXPECT_EQ(Shown("Jetons"), "12/25");
    EXPECT_TRUE(Scene::Find("Temps"));
    // The tab alternates between two contents; after some four seconds the other one has its turn.
    Play(4.1f);
    EXPECT_TRUE(Scene::Find("Prochain") && !Scene::Find("Temps"));
    // Once the tokens are full the second content has no meaning, so the first returns within a
    // tenth of a second.
    ModelJoueur::jetons = 25;
    Play(0.1f);
    EXPECT_TRUE(Scene::Find("Temps") && !Scene::Find("Prochain")) << "full";
    // The reserve counts on top: 25 + 5 = 30.
    ModelJoueur::jetonsReserve = 5;
    ConsommableCommun::UpdateStaticJetonText(-1, false);
    EXPECT_EQ(Shown("Jetons"), "30") << "above the maximum it is a plain number";
}

TEST_F(CadreTest, MenuAndCloseButtonShareOnePlace) {
    Afficher();
    Navigation::SetActionFleche(Dire("menu "));
    Toucher(Navigation::GetPosBtnHeader());
    Navigation::ModeBoutonClose(Dire("close "), true, true);
    // Taken while the menu button is still leaving. What it remembers is the close button just
    // asked for, as its call further down shows.
    Action<> remettre = Navigation::GetResetHeaderFunction(false);
    Play(0.2f);
    EXPECT_TRUE(Scene::Find("Menu")) << "the old one goes first";
    Play(0.5f);
    EXPECT_FALSE(Scene::Find("Menu"));
    Toucher(Scene::Find("Fermer")->Position());
    EXPECT_EQ(told, "menu close ");

    Navigation::ModeBoutonFleche(false);
    // Without animation both buttons are gone at once, so no frame is needed before the check.
    Navigation::MasquerBoutonHeader(false);
    EXPECT_FALSE(Scene::Find("Menu") || Scene::Find("Fermer"));
    remettre();
    EXPECT_TRUE(Scene::Find("Fermer"));
    // The restored button must carry its action too, not just its looks.
    Navigation::ActionClose()();
    EXPECT_EQ(told, "menu close close ");
    // The title takes the room of the close button and the gold counter.
    Navigation::DisplayTexteHeader(true, "Titre");
    EXPECT_FALSE(Scene::Find("Fermer") || Scene::Find("Gold"));
    // Goes back to the starting state from whatever was left on: menu and gold return, the title
    // goes, and both flags are cleared.
    StaticManager::ResetStatics();
    EXPECT_TRUE(Scene::Find("Menu") && Scene::Find("Gold") && !Scene::Find("Titre"));
    EXPECT_FALSE(Navigation::HeaderAffiche || Navigation::FooterAffiche);
}

TEST_F(CadreTest, WhatHasScrolledUpBehindTheHeaderTakesNoTouch) {
    Afficher();
    // The card is 3 units high around y = 4.9, so it reaches from 3.4 to 6.4 and lies partly
    // behind the header.
    Templates::Define("Dessous", "- Carte 0 4.9: TouchArea: size 6 3 0.1");
    Templates::Instantiate("Dessous");
    const Ref<SceneObject> carte = Scene::Find("Carte");
    Play(0.1f);
    const auto touche = [](float x, float y) {
        const float unit = Screen::Height() / 11.547f;
        return Touch::ObjectUnder({Screen::Width() / 2 + x * unit, Screen::Height() / 2 + y * unit});
    };
    // Both points are on the card. At 3.8 it takes the touch, at 4.9 the header comes first.
    EXPECT_EQ(touche(0.5f, 3.8f), carte) << "below the header";
    EXPECT_NE(touche(0.5f, 4.9f), carte);
}

TEST_F(CadreTest, HeaderAndFooterChangeTheirLayers) {
    Afficher();
    SortingGroup &header = *Scene::Find("Header")->Get<SortingGroup>(), &footer = *Scene::Find("Footer")->Get<SortingGroup>();
    // Both groups rest while the frame lies in its normal place; they are switched on when it has
    // to rise above something.
    EXPECT_FALSE(header.IsEnabled() || footer.IsEnabled());
    Navigation::HeaderSorting(true);
    EXPECT_TRUE(header.IsEnabled() && header.sortingLayer > SortingLayer::Obscurcissement) << "lit above the dark overlay";
    Navigation::AfficherHeader(true, true);
    EXPECT_TRUE(Navigation::SurPopup() && header.sortingLayer == SortingLayer::SurPopUp && footer.IsEnabled());
    // Seen through the camera the gains still land on the icon.
    Vec3 icone = Scene::Find("Jetons")->Get<CompteurJetons>()->Icone().Position(), vers = ConsommableCommun::GetPosJeton()->Position();
    EXPECT_NEAR(vers.x, icone.x / 0.89f, 0.001f);
    // Tells whether there was a footer to hide, so the second call answers false. The layer is
    // given back once the hiding is over.
    EXPECT_TRUE(Navigation::MasquerFooter(true));
    EXPECT_FALSE(Navigation::MasquerFooter(true));
    Play(0.5f);
    EXPECT_FALSE(footer.IsEnabled());
}

TEST_F(CadreTest, TheCommonButtonAndTheHandGuideThePlayer) {
    Afficher();
    // The last argument makes this the single button that works: touching the menu does nothing
    // but bring up the hand.
    Navigation::SetBtnCommunEtAfficher("Jouer", Dire("jouer "), CouleurTextClignote::Jaune, true);
    Navigation::SetActionFleche(Dire("menu "));
    Play(0.5f);
    Toucher(Navigation::GetPosBtnHeader());
    EXPECT_EQ(told, "");
    EXPECT_TRUE(MainTuto::IsShown()) << "it points at the only button that works";
    Toucher(Navigation::GetPosBtnCommun());
    EXPECT_EQ(told, "jouer ");
    EXPECT_FALSE(MainTuto::IsShown());
    // Using the button hides the hand, and about five idle seconds bring it back.
    Play(5.1f);
    EXPECT_TRUE(MainTuto::IsShown()) << "it comes back to an idle player";
    // With the button disabled the hand has nothing to point at, so it goes and stays away however
    // long the player waits.
    Navigation::EnableBoutonCommun(false);
    EXPECT_FALSE(MainTuto::IsShown());
    Play(6);
    EXPECT_FALSE(MainTuto::IsShown());

    Ref<SceneObject> main = Scene::Find("Main");
    // Near the right side the hand is mirrored: at 2.9, where the view ends at about 3.25, its
    // scale is -1. At 2 and near the left side it keeps its normal direction.
    for (auto [x, scale] : {std::pair{2.9f, -1.f}, {2.f, 1.f}, {-2.9f, 1.f}}) {
        MainTuto::ShowMain(Vec3(x, 0));
        EXPECT_EQ(main->LocalScale().x, scale) << x;
    }
    MainTuto::HideMain();
    Action<bool> suite;
    // Keeps the answer for later, which shows that the hand waits for it instead of appearing
    // meanwhile.
    MainTuto::onBeforeShowMainTuto = Unowned{[&](Action<bool> answer) { suite = answer; }};
    MainTuto::ShowMain();
    EXPECT_FALSE(MainTuto::IsShown());
    suite(true);
    EXPECT_TRUE(MainTuto::IsShown());
    MainTuto::HideMain();
    int questions = 0;
    MainTuto::onBeforeShowMainTuto = Unowned{[&](Action<bool> answer) { ++questions, answer(false); }};
    MainTuto::ResumeMainTuto();
    // Eleven seconds hold two idle times of about five. A refusal starts the next one, so the
    // question is not repeated in each frame.
    Play(11);
    EXPECT_EQ(questions, 2) << "once in each idle time";
    Navigation::CacheBoutonCentral(false);
    Toucher(Navigation::GetPosBtnCommun());
    EXPECT_EQ(told, "jouer ") << "no button works";
}

TEST_F(CadreTest, BadgesCountUpToTheirLimit) {
    struct {
        int nb, max;
        const char* text;
    } cases[] = {{12, 9, "!"}, {12, 99, "12"}, {1, 0, "!"}, {0, 9, ""}, {3, 9, "3"}};
    Ref<SceneObject> badge = Templates::Instantiate("Cadre/Pastille");
    for (auto& c : cases) {
        badge->Get<PastilleNotif>()->SetNB(c.nb, c.max);
        Play(0.5f);
        EXPECT_EQ(badge->IsActive(), c.nb > 0) << c.nb;
        EXPECT_EQ(c.nb > 0 ? badge->GetInChildren<Text>()->text : "", c.text);
    }
    ModelPrincipal::NbMessagesCRMNonLus = 2;
    // Unread messages count when the shop state is 2, not when it is 1.
    for (auto [boutique, total] : {std::pair{1, 0}, {2, 2}}) {
        ModelPrincipal::EtatBoutique = boutique;
        EXPECT_EQ(ModelPastillesNotifs::NotifsGlobal(), total);
    }
    // Two unread messages are still waiting here, yet the badge on the menu follows the treasure
    // hunt.
    for (bool chasse : {false, true}) {
        ModelPrincipal::ChasseAuTresorActive = chasse;
        Afficher();
        Navigation::MajPastilleNotifStatic();
        Play(0.5f);
        EXPECT_EQ(Scene::Find("Menu")->FindChild("Pastille")->IsActive(), chasse);
    }
}

TEST_F(CadreTest, BulbsRunAroundTheGoldCounter) {
    Ref<LumieresCompteurGold> lumieres = Scene::Find("Gold")->GetInChildren<LumieresCompteurGold>(true);
    auto lit = [&] {
        int count = 0;
        for (const auto& ampoule : lumieres->Object().GetAll<LumiereCompteurGold>(false)) count += ampoule->Object().FindChild("Lueur")->IsActive();
        return count;
    };
    // The number of bulbs depends on the width. The second call must replace the first set: 4 are
    // left, not 18.
    for (auto [width, count] : {std::pair{1.f, 14}, {0.15f, 4}}) {
        lumieres->AfficherLumieresCompteurGold(width, 0.5f);
        Frame::Step();
        EXPECT_EQ(lumieres->Object().GetAll<LumiereCompteurGold>(false).size(), count);
    }
    // The bulbs light up one after another and stay lit until all four are on, then the round
    // begins again with one.
    EXPECT_EQ(lit(), 1);
    Play(0.16f);
    EXPECT_EQ(lit(), 4);
    Play(0.05f);
    EXPECT_EQ(lit(), 1) << "and again from the start";
    lumieres->StopLumieres();
    EXPECT_FALSE(lumieres->Object().IsActive());
}

TEST_F(CadreTest, TheSideMenuLeadsToALevel) {
    Ref<MenuPusher> menu = Templates::Instantiate<MenuPusher>("Cadre/MenuPusher");
    menu->Init(Dire("closed "), Unowned{[this](int niveau) { told += std::to_string(niveau) + " "; }}, {});
    menu->OpenMenu(2);
    // Opening it a second time must not produce a second menu or a second closing.
    menu->OpenMenu(5);
    // The menu has to be fully open, since the touch goes to the place where the button is at that
    // moment.
    Play(1.5f);
    Toucher(Scene::Find("Niveau3")->FindChild("Rangee/Bouton")->Position());
    Play(1);
    // The level is told first and the closing after it, each of them once.
    EXPECT_EQ(told, "3 closed ");
    EXPECT_FALSE(menu->IsOpen());
}

}  // namespace
