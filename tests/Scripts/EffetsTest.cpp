/*
 * Plays visual effects, the mascot and the screen transitions frame by frame, and compares what
 * they show and which callbacks they run with what is expected. Callbacks made with Dire add their
 * word to a shared log, the same one that some tests write to directly, and Told hands over what
 * has gathered since it was last asked. One comparison thus covers the number of the events and
 * their order. Play advances the clock by seconds, while Frame::Step is called directly where the
 * length of a single frame matters. Small scenes are often defined as templates inside the test.
 */
#include <gtest/gtest.h>

#include <set>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/CoinPusher/BoutonChoix.h"
#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/SautCochon.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/ComportementByDevice/AssetPacks.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Effets/Clignotants.h"
#include "Scripts/Effets/FXChenillard.h"
#include "Scripts/Effets/FXGainTxt.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/LeviersEtPistons.h"
#include "Scripts/Effets/Machines/AnimationAccu.h"
#include "Scripts/Effets/MouvementsCourbes.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/ParticuleGains.h"
#include "Scripts/Effets/Pulsations.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Effets/Transitions.h"
#include "Scripts/Effets/TranstitionsSansPieces.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/anim/Animator.h"
#include "engine/app/Frame.h"
#include "engine/core/Time.h"
#include "engine/data/Templates.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "tests/SansPartie.h"

namespace {

struct EffetsTest : SansPartie {};

/// A flip-book of ten steps a second; each frame of the program lasts as long as one.
struct FlipBookTest : EffetsTest {
    // The object is created switched off, so that a test can set the clip up before it calls
    // SetActive(true). The sprites are named after their index, which lets the log of Run read as
    // a row of positions.
    SRMovieClip& Make(int sprites) {
        SceneObject& object = Scene::Create("clip", {}, false);
        image = object.Add<SpriteRenderer>();
        Ref<SRMovieClip> clip = object.Add<SRMovieClip>();
        for (int i = 0; i < sprites; ++i) {
            clip->Sprites.push_back(std::make_shared<Sprite>());
            clip->Sprites.back()->name = std::to_string(i);
        }
        clip->FrameRate = 10;
        // One letter for each kind of event: c for the end, y for the end of a way there and back,
        // s for the end of a pass.
        clip->OnComplete.Add(Unowned{[this] { told += "c"; }});
        clip->OnYoyoComplete.Add(Unowned{[this] { told += "y"; }});
        clip->OnStepComplete.Add(Unowned{[this] { told += "s"; }});
        return *clip;
    }
    /// The shown sprite after each frame, with the events that came before it.
    std::string Run(int frames, double seconds = 0.1001) {
        // The log starts empty, so a second Run in the same test shows nothing of the first. The
        // default frame of 0.1001 seconds is a little longer than one step of 0.1, so rounding
        // cannot make a frame miss its step.
        told.clear();
        while (frames-- > 0) {
            Frame::Step(seconds);
            told += image->ShownSprite()->name;
        }
        return told;
    }
    Ref<SpriteRenderer> image;
};

TEST_F(FlipBookTest, RunsLoopsAndTurns) {
    struct {
        const char* what;
        int sprites;
        // A part counts negative bounds from the end and leaves its upper bound out: with six
        // sprites, -4 and -1 mean sprites 2 to 4. Frame 0 is then sprite 2, which is why the first
        // frame shows 3.
        SRMovieClip::Options options;
        // The first frame already shows the sprite after the start. "12cs222" reads: sprites 1 and
        // 2, then the end and its pass, then sprite 2 for three more frames. When a clip turns,
        // its last sprite is shown for two frames, as in "1234s432".
        const char* told;
    } cases[] = {
        {"once", 3, {.frame = 0}, "12cs222"},
        {"once, backwards", 3, {.frame = 2, .reverse = true}, "10cs000"},
        {"in a loop", 3, {.frame = 0, .loop = true}, "12s012"},
        {"there and back", 5, {.frame = 0, .yoyo = true}, "1234s43210cys00"},
        {"there and back for ever", 2, {.frame = 0, .loop = true, .yoyo = true}, "1s10ys01s10ys01"},
        {"one sprite", 1, {.frame = 0}, "cs000"},
        {"a part", 6, {.frame = 0, .loop = true, .plage = SRMovieClip::Plage{-4, -1}}, "34s234"},
    };
    for (auto& c : cases) {
        SRMovieClip& clip = Make(c.sprites);
        clip.Object().SetActive(true);
        clip.PlayWithOptions(c.options);
        int frames = 0;
        // A digit stands for a frame and a letter for an event, so the digits give the number of
        // frames to play: "12cs222" needs five.
        for (const char* letter = c.told; *letter; ++letter) frames += std::isdigit(*letter) != 0;
        EXPECT_EQ(Run(frames), c.told) << c.what;
        // Removed before the next case, since its callbacks write to the same log.
        Scene::Destroy(clip.Object());
    }
}

TEST_F(FlipBookTest, ALateFramePassesAllItsStepsAndAFloorHoldsThemBack) {
    SRMovieClip& clip = Make(100);
    clip.Object().SetActive(true);
    clip.FrameRate = 40;
    Action<> event = Unowned{[this] { told += "e"; }};
    for (int frame : {1, 2, 2, 3, 9}) clip.AddFrameEvent(frame, event);
    // Takes away one of the two entries for frame 2, not both. Frames 1, 2 and 3 are passed below,
    // which leaves three calls; frame 9 is not reached.
    clip.RemoveFrameEvent(2, event);
    clip.Play(0);
    // At 40 steps a second a step lasts 0.025 seconds, so this single frame holds three of them
    // and shows sprite 3. The events of the steps in between are not lost.
    EXPECT_EQ(Run(1, 0.0751), "eee3");
    clip.FrameRate = 1000;
    clip.Play(10);
    // At 1000 steps a second this frame would hold 50 steps, yet the clip moves from 10 to 20
    // only. Ten steps in 0.05 seconds mean that a step counts for no less than about 0.005
    // seconds.
    EXPECT_EQ(Run(1, 0.0501), "20");
    clip.Pause();
    EXPECT_EQ(Run(1), "20");
    // A position behind the end is brought back to the last sprite, 99 of 100.
    clip.Stop(1000);
    EXPECT_EQ(clip.getFrame(), 99);
}

TEST_F(FlipBookTest, PlaysAgainFromItsOwnEndAndOnTheClockItIsGiven) {
    SRMovieClip& clip = Make(3);
    clip.ReplayOnEnable = true;
    // Starts the clip again from inside its own end. The restart has to survive the rest of the
    // ending: the pass is still reported after it, and the same frame shows sprite 0 instead of
    // staying at 2.
    clip.OnComplete.Add(Action<>(&clip, [&clip] { clip.Play(0); }));
    clip.Object().SetActive(true);
    EXPECT_EQ(Run(4), "12cs01");
    // With a scale of zero the normal clock stands still and so does the clip, until it is told to
    // follow the unscaled one.
    Time::SetScale(0);
    clip.Play(0);
    EXPECT_EQ(Run(1), "0");
    clip.timeMode = SRMovieClip::TimeMode::UNSCALED;
    EXPECT_EQ(Run(1), "1");
}

struct GainsTest : EffetsTest {
    void SetUp() override {
        EffetsTest::SetUp();
        // The counter sits in a parent with a scale of its own: its local scale is 0.2, but in the
        // world it is 0.5 times 0.2, or 0.1. An effect that confused the two would leave it at the
        // wrong size.
        cible = Scene::Create("cible", Scene::Create("entete"));
        cible->Parent()->SetLocalScale(0.5f);
        cible->SetLocalScale(0.2f);
        cible->SetPosition({2, 5, 0});
    }
    static int Nombres() { return int(Scene::FindAll<FXGainTxt>().size()); }
    Ref<SceneObject> cible;
};

TEST_F(GainsTest, FlyToTheirCounterAndLeaveItAsItWas) {
    // The second flight starts 0.1 seconds after the first, so both pulse the same counter. Each
    // reports six arrivals and one end, which makes the 14 characters expected below.
    for (int vol = 0; vol < 2; ++vol) {
        FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .nb = 6, .from = {0, -1}, .to = cible, .cnt = 6,
                              .OnStepComplete = Dire("."), .onComplete = Dire("!")});
        Play(0.1f);
    }
    EXPECT_EQ(Nombres(), 2);
    Play(3);
    EXPECT_EQ(Told().size(), 14u);
    EXPECT_FLOAT_EQ(cible->LocalScale().x, 0.2f) << "pulses that meet do not add up";
    Play(4);
    EXPECT_EQ(Nombres(), 0);
    EXPECT_EQ(Scene::Find("[Tavrin-Utils]")->ChildCount(), 0);
}

TEST_F(GainsTest, ATargetThatGoesDoesNotStopThem) {
    FXGains::StartFXGain({.nb = 3, .from = {0, -1}, .to = cible, .onComplete = Dire("!")});
    Play(1.3f);
    // Takes the target away in mid-flight, together with its parent. The end has to be reported
    // once all the same, or whoever waits for it would be stuck.
    Scene::Destroy(cible->Parent());
    Play(3);
    EXPECT_EQ(Told(), "!");
}

TEST_F(GainsTest, BallsOfSeveralLevelsWaitForEachOther) {
    // The position in nbBilles is the level: two balls of level 0 and eighty of level 2. maxItems
    // limits the flight to four, so level 2 reports four steps and not eighty. Levels without
    // balls are passed over without a call, and the end of everything comes after the last level.
    FXGains::StartFXMultibilles({.nbBilles = {2, 0, 80, 0}, .positionArriveeGlobal = cible, .maxItems = 4,
                                 .onStepComplete = Unowned{[this](int niveau) { told += std::to_string(niveau); }},
                                 .onFxComplete = Unowned{[this](int niveau) { told += "(" + std::to_string(niveau) + ")"; }},
                                 .onCompleteAll = Dire("!")});
    Play(2.6f);
    EXPECT_EQ(Told(), "00(0)");
    EXPECT_EQ(Nombres(), 1);
    Play(3);
    EXPECT_EQ(Told(), "2222(2)!");
}

TEST_F(GainsTest, ACallbackThatFailsLeavesNothingInTheAir) {
    // Both callbacks throw whenever they are called. The flight still has to go on to its last
    // call and remove what it created, so one failing listener neither blocks the game nor leaves
    // objects behind.
    FXGains::StartFXMultibilles({.nbBilles = {2, 2, 0, 0}, .positionArriveeGlobal = cible,
                                 .onStepComplete = Unowned{[](int) { throw Failure("x"); }},
                                 .onFxComplete = Unowned{[](int) { throw Failure("x"); }}, .onCompleteAll = Dire("!")});
    Play(10);
    EXPECT_EQ(Told(), "!");
    EXPECT_EQ(Scene::Find("[Tavrin-Utils]")->ChildCount(), 0);
}

TEST_F(GainsTest, AnAmountStaysOnTheScreen) {
    FXGains::StartFXGain({.from = {3, 0}, .cnt = 1234567});
    Play(0.5f);
    Ref<FXGainTxt> nombre = Scene::FindFirst<FXGainTxt>();
    Ref<Text> text = nombre->Object().GetInChildren<Text>();
    // Adds half the width of the text to its centre to get its right edge. Seven digits that start
    // at x = 3 would reach beyond the limit if the number were not moved inwards.
    EXPECT_LT(nombre->Object().Position().x + text->RenderedWidth() / 2, 3.25f);
}

TEST_F(GainsTest, SparksTellWhenTheLastOneDied) {
    ParticuleGains::StartParticuleGain(ParticuleGains::TypeGain::GOLD, 25, {}, Dire("or"));
    ParticuleGains::StartParticuleGain(ParticuleGains::TypeGain::JETON, 3, {}, Dire("jeton"), 3, SortingLayer::FX, cible);
    Play(0.8f);
    EXPECT_EQ(Told(), "");
    Play(3);
    // "or" and "jeton" have seven letters together. The length is compared because either effect
    // may end first.
    EXPECT_EQ(Told().size(), 7u);
}

// What blinks and pulses

TEST_F(EffetsTest, PulsesTurnLoopOrEnd) {
    Templates::Define("Pulsations", R"(
- Une: ScaleUpAndDownWithAlpha: Yoyo no, loop no, scaleMin 1, scaleMax 2, alphaAtScaleMax 1, speed 1
  SpriteRenderer
- Retour: ScaleUpAndDownWithAlpha: SensUp no, scaleMin 1, scaleMax 2, speed 1
- Large: ScaleUpAndDown: min 1, max 1.5, speed 1, scaleX
)");
    Ref<SceneObject> tout = Templates::Instantiate("Pulsations");
    // Scales are read in tenths and rounded, so 1.5 becomes 15 and small differences in time do
    // not matter.
    auto taille = [&](int i) { return std::lround(tout->Child(i)->LocalScale().x * 10); };
    Play(0.5f);
    EXPECT_EQ(taille(0), 15);
    EXPECT_EQ(taille(1), 15);
    // After 0.8 seconds the first has grown from 1 to 1.8 and the second has shrunk from 2 to 1.2.
    // The third reached its limit of 1.5 after half a second and has come back by 0.3, which also
    // gives 1.2.
    Play(0.3f);
    EXPECT_EQ(taille(0), 18);
    EXPECT_EQ(taille(1), 12);
    EXPECT_EQ(taille(2), 12) << "it has turned";
    EXPECT_EQ(tout->Child(2)->LocalScale().y, 1);
    Play(0.5f);
    EXPECT_EQ(taille(0), 20) << "it has ended";
    EXPECT_EQ(tout->Child(0)->Get<SpriteRenderer>()->color.a, 1);
    EXPECT_EQ(taille(1), 13) << "it grows again";
    // A new start puts the scale back to its smallest value within the call, before a frame has
    // passed.
    tout->Child(0)->Get<ScaleUpAndDownWithAlpha>()->StartAnime();
    EXPECT_EQ(taille(0), 10);
}

TEST_F(EffetsTest, ThingsBlinkGlintAndRestWhenTheyAreSwitchedOff) {
    Templates::Define("Clignotants", R"(
Clignote: go Point, tempAffiche 0.2, tempMasque 0.1
- Point
- Texte: TextClignotant: txt ., tempC1 0.2, tempC2 0.1, C1 red, C2 blue
  Text: text Bravo
- Trait: GlowTrait: posdebut -1 0, posfin 1 0, glow ., repeat 2
  SpriteRenderer
- Eclat: Scintillant: TpsMaxFirstNextScintille 0.1
  SpriteRenderer
)");
    Ref<SceneObject> tout = Templates::Instantiate("Clignotants");
    Ref<SceneObject> point = tout->Child(0), trait = tout->Child(2), eclat = tout->Child(3);
    Ref<Text> texte = tout->Child(1)->Get<Text>();
    Play(0.15f);
    EXPECT_TRUE(point->IsActive());
    EXPECT_EQ(texte->color, Color(1, 0, 0));
    Play(0.2f);
    EXPECT_FALSE(point->IsActive());
    EXPECT_EQ(texte->color, Color(0, 0, 1));
    Play(0.3f);
    EXPECT_GT(trait->LocalPosition().x, 0);
    EXPECT_GT(trait->Get<SpriteRenderer>()->color.a, 0.5f);
    EXPECT_GT(eclat->LocalScale().x, 0.2f);
    tout->Get<Clignote>()->StopClignotte();
    // Switching off gives the text its first colour back, whatever the blinking had left.
    // Switching on again puts the line at its start and the glint at scale 0 without a frame in
    // between, so nothing of the earlier run shows.
    tout->SetActive(false);
    EXPECT_FALSE(point->IsActive());
    EXPECT_EQ(texte->color, Color(1, 0, 0));
    tout->SetActive(true);
    EXPECT_EQ(trait->LocalPosition().x, -1);
    EXPECT_EQ(eclat->LocalScale().x, 0);
}

// What keeps moving

TEST_F(EffetsTest, LoopsSwayTurnAndGlide) {
    Templates::Define("Boucles", R"(
- Flotte 1 1: MoveAroundCenter: PlayOnAwake, axe BOTH, decalageX 1, durationX 1, decalageY 2, durationY 2, EaseX Linear, EaseY Linear
- Immobile 1 1: MoveAroundCenter: PlayOnAwake, axe BOTH, decalageX 1, durationX 0, decalageY 1
- Monte 3 1 5: MonterDescendre: min 1, max 1.5, speed 1
- Balance: Osciller: PlayOnAwake, speed 1, amplitude 10, millieu 30, Ease Linear
- Roue: LoaderTourne: Speed 0.1
- Glisse: MoveToLoop: posdebut -1 0, posfin 1 0, repeat 1, duration 0.5
- Trajet 10 0
  - Ronde: MoveToLoopMultiPositions: repeat 1, duration 0.5, toFaceDestination, positions ((0 0) (1 0)) ((1 0) (1 1)) ((1 1) (0 0))
- Vide: MoveToLoopMultiPositions: repeat 1, duration 0.5
)");
    Ref<SceneObject> tout = Templates::Instantiate("Boucles");
    auto lieu = [&](const char* nom) { return tout->FindChild(nom)->LocalPosition(); };
    auto angle = [&](const char* nom) { return tout->FindChild(nom)->LocalAngle(); };
    auto flotte = tout->FindChild("Flotte")->Get<MoveAroundCenter>();
    // Flotte starts at (1, 1). It covers 1 in one second along x and 2 in two seconds along y, so
    // both are at 1.5 after half a second. Immobile has a duration of zero along x and must stay
    // there, while its y still moves.
    Play(0.5f);
    EXPECT_NEAR(lieu("Flotte").x, 1.5f, 0.03f);
    EXPECT_NEAR(lieu("Flotte").y, 1.5f, 0.03f);
    EXPECT_EQ(lieu("Immobile").x, 1);
    EXPECT_GT(lieu("Immobile").y, 1.4f);
    EXPECT_NEAR(angle("Balance"), 40, 0.5f);
    // The wheel turns by jumps, so its angle has to be a multiple of 45 degrees at whatever moment
    // it is read.
    EXPECT_EQ(std::lround(angle("Roue")) % 45, 0);
    EXPECT_NEAR(lieu("Glisse").x, 0.8f, 0.1f);
    Play(0.25f);
    EXPECT_EQ(lieu("Monte").z, 0);
    EXPECT_EQ(lieu("Glisse").x, -1) << "back at its start";
    EXPECT_NEAR(tout->FindChild("Trajet/Ronde")->LocalPosition().x, 1, 0.01f) << "at the start of the next line";
    Play(0.75f);
    // The second line leads from (1, 0) to (1, 1), straight up, hence 90 degrees. The parent
    // stands at x = 10, which would spoil the direction if places in the world and in the parent
    // were mixed.
    EXPECT_NEAR(angle("Trajet/Ronde"), 90, 1) << "it looks where it goes, wherever its parent stands";
    EXPECT_NEAR(lieu("Flotte").x, 1.5f, 0.05f) << "on its way out again";
    EXPECT_NEAR(lieu("Flotte").y, 2.5f, 0.05f);

    flotte->StopAnime();
    // Stopping puts the object back where it began, within the call.
    EXPECT_EQ(lieu("Flotte"), Vec3(1, 1));
    flotte->LancerAnime(true, true, MoveAroundCenter::AXIS::HORIZONTAL);
    flotte->LancerAnime(true, true, MoveAroundCenter::AXIS::NONE);
    Play(0.5f);
    EXPECT_EQ(lieu("Flotte").y, 1) << "the axes stay as they were";
    EXPECT_GT(lieu("Flotte").x, 1.4f);
}

TEST_F(EffetsTest, LightsChaseEachOther) {
    using enum TypeAnimeChenillard;
    Templates::Define("Rampe", "FXChenillard: SpritesRenderers Lampe1 Lampe2 Lampe3 Lampe4 Lampe5 Lampe6 Lampe7 Lampe8\n- Lampe1..8: SpriteRenderer");
    const struct {
        const char* what;
        // The distance between lit lamps is decalage: with 3, the eight lamps light as 0 3 6, then
        // 1 4 7, then 2 5, followed by a step with none. An offset of 0.25 moves the first picture
        // by two of the eight lamps, from 0 4 to 2 6.
        std::vector<CycleChenillard> show;
        const char* lit;  // lamps that light up at each step
    } cases[] = {
        {"every third", {{.speed = 0.1f, .decalage = 3, .type = TourneEnRond}}, "036 147 25 - 036 147"},
        {"backwards", {{.speed = 0.1f, .type = TourneEnRondRev}}, "6 5 4 3 2 1 0 - 7 6"},
        {"from both ends", {{.speed = 0.1f, .type = Monte}}, "07 16 25 34 - 07"},
        {"and back", {{.speed = 0.1f, .type = Monte, .Yoyo = true}}, "07 16 25 34 - 34 25 16 07 - 07"},
        {"one after another", {{.speed = 0.1f, .decalage = 2, .type = TourneEnRond, .nbRepeat = 1}, {.speed = 0.1f, .type = Descend, .nbRepeat = 1}},
         "0246 1357 - 34 25 16 07 - 0246"},
        {"shifted", {{.speed = 0.1f, .decalage = 4, .type = TourneEnRond, .offset = 0.25f}}, "26 37 04 15 15 26"},
    };
    Ref<FXChenillard> rampe = Templates::Instantiate<FXChenillard>("Rampe");
    for (const auto& c : cases) {
        rampe->SetCycles(c.show);
        std::string seen;
        // Plays until the record is as long as the expected text, so the length of a case sets the
        // number of its steps. A step in which no lamp lights up is written as "-".
        while (seen.size() < strlen(c.lit)) {
            for (SceneObject* lampe : rampe->Object().Children()) {
                // The fades are stopped and the lamps darkened before the frame. What is bright
                // afterwards was lit by this very step and is not left over from the one before.
                Tweens::Kill(lampe->Get<SpriteRenderer>());
                lampe->Get<SpriteRenderer>()->SetAlpha(0);
            }
            Frame::Step(0.1001);
            std::string step;
            for (int i = 0; i < 8; ++i)
                if (rampe->Object().Child(i)->Get<SpriteRenderer>()->color.a > 0.5f) step += std::to_string(i);
            seen += (seen.empty() ? "" : " ") + (step.empty() ? "-" : step);
        }
        EXPECT_EQ(seen, c.lit) << c.what;
    }
    rampe->SetClignote(0.1f, 3, 0, 0);
    Play(0.15f);
    // Comes while the lamps are blinking; none may light up again in the half second that follows.
    rampe->Clear();
    Play(0.5f);
    for (SceneObject* lampe : rampe->Object().Children()) EXPECT_EQ(lampe->Get<SpriteRenderer>()->color.a, 0);
}

TEST_F(EffetsTest, ThingsFlyInCurvesAndArrive) {
    Templates::Define("Jets", R"(
- Jet: AnimeFromTo: targetPos 4 -2, duree 1, scaleWithOffset
- Courbe: AnimationCourbe: curveX (0 0) (1 3), curveY (0 0) (1 5), curveScale (0 1) (1 2)
- Note: DollarDeMusique
  SpriteRenderer
)");
    Ref<SceneObject> tout = Templates::Instantiate("Jets");
    Ref<SceneObject> jet = tout->Child(0), courbe = tout->Child(1), note = tout->Child(2);
    jet->Get<AnimeFromTo>()->AnimeOnRandomCurve(Dire("arrivé "));
    courbe->Get<AnimationCourbe>()->Anime({-1, 0}, 0.5f);
    Play(0.5f);
    // Half-way along a curve from (0, 0) over the control point (1, 1) to (4, -2), the weights are
    // 0.25, 0.5 and 0.25. That gives x = 0.5 + 1 = 1.5 and y = 0.5 - 0.5 = 0.
    EXPECT_NEAR(jet->Position().x, 1.5f, 0.1f) << "by way of (1, 1)";
    EXPECT_NEAR(jet->Position().y, 0, 0.1f);
    EXPECT_GT(jet->LocalScale().x, 1.2f);
    EXPECT_NEAR(note->LocalPosition().y, 0.5f, 0.05f);
    EXPECT_NEAR(note->Get<SpriteRenderer>()->color.a, 0.5f, 0.05f);
    Play(0.6f);
    EXPECT_EQ(Told(), "arrivé ");
    EXPECT_EQ(jet->Position(), Vec3(4, -2));
    EXPECT_EQ(jet->LocalScale().x, 1);
    // The end comes from the last keys of the two curves, 3 and 5, and is not shifted by the (-1,
    // 0) passed to Anime.
    EXPECT_EQ(courbe->LocalPosition(), Vec3(3, 5));
    jet->Get<AnimeFromTo>()->AnimeOnRandomCurve(note, Dire("perdu "));
    Play(0.2f);
    // The target disappears on the way. The callback still has to run, and soon: 0.1 seconds later
    // it is expected in the log, although the flight would have taken a second.
    Scene::Destroy(*note);
    Play(0.1f);
    EXPECT_EQ(Told(), "perdu ");
}

TEST_F(EffetsTest, PistonsEmptyAMachineAndComeBack) {
    Templates::Define("Vidage", R"(
LevierEtPistonsVidage: appui (Levier Levier, MaxRotation 50), Pistons P1 P2, PistonsActif yes yes, PosTop P1/Haut P2/Haut, duration 1
  RotationZPistonsMinMax (0 40) (0 40)
- P1 -1 -1: - Haut 0 1
- P2 -0.5 -1: - Haut 0 1
- Levier
- Bille
- Trajet: TrajetBille: _waypoints .
  Waypoints: smoothPoints (0 0) (4 0)
)");
    Ref<LevierEtPistonsVidage> vidage = Templates::Instantiate<LevierEtPistonsVidage>("Vidage");
    auto partie = [&](const char* nom) { return vidage->Object().FindChild(nom); };
    // Names the working pistons by index. Index 1, the piston P2, is left out and must not move;
    // index 2 has no piston behind it and must do no harm.
    vidage->SetPistonActif(std::vector{0, 2});
    vidage->LancerAnimeVidage(Dire("levier "), 0,
                              {.bille = partie("Bille"), .trajet = partie("Trajet")->Get<TrajetBille>(), .from = 0.5f, .onComplete = Dire("bille ")});
    Play(0.5f);
    EXPECT_NEAR(partie("P1")->LocalAngle(), 20, 1);
    EXPECT_EQ(partie("P2")->LocalAngle(), 0) << "it does not work";
    EXPECT_GT(partie("Levier")->LocalAngle(), 2) << "it lies on the first one";
    // The path runs from x = 0 to x = 4 and the ball enters it at 0.5, that is at x = 2. With half
    // of the time gone it has covered half of the rest and is at 3.
    EXPECT_NEAR(partie("Bille")->Position().x, 3, 0.1f);
    Play(0.6f);
    EXPECT_EQ(Told(), "levier bille ") << "also without having reached its stop";
    vidage->LancerAnimeRemontee(Dire("remonté "));
    Play(1.1f);
    EXPECT_EQ(Told(), "remonté ");
    EXPECT_NEAR(partie("P1")->LocalAngle(), 0, 0.01f);
}

// The mascot

struct MascotteTest : EffetsTest {
    void SetUp() override {
        EffetsTest::SetUp();
        cochon = Templates::Instantiate<CochonCoinPusher>("cochon");
        Play(0.1f);
    }
    // Asks the player for each of the 63 named clips in turn and returns the first that is
    // playing, without the seven characters of "cochon_". An empty text means that none of them
    // plays.
    std::string Joue() const {
        Ref<ClipPlayer> joueur = cochon->Object().GetInChildren<ClipPlayer>();
        for (int anime = 0; anime < 63; ++anime)
            if (joueur->IsPlaying(AnimationClip::Named("CochonAnimes/Cochon/" + CochonCoinPusher::GetNomAnime(anime))))
                return CochonCoinPusher::GetNomAnime(anime).substr(7);
        return "";
    }
    Ref<SceneObject> Partie(const char* chemin) const { return cochon->Object().FindChild("Figure/" + std::string(chemin)); }
    Ref<CochonCoinPusher> cochon;
};

TEST_F(MascotteTest, HasAClipForEachOfItsNames) {
    std::set<std::string> noms;
    for (int anime = 0; anime < 63; ++anime) {
        noms.insert(CochonCoinPusher::GetNomAnime(anime));
        EXPECT_TRUE(AnimationClip::Named("CochonAnimes/Cochon/" + CochonCoinPusher::GetNomAnime(anime))) << anime;
    }
    // The set drops duplicates, so a size of 63 shows that no two numbers share a name. A number
    // behind the last one falls back to the idle clip.
    EXPECT_EQ(noms.size(), 63u);
    EXPECT_EQ(CochonCoinPusher::GetNomAnime(63), "cochon_iddle");
}

TEST_F(MascotteTest, TheNewestRequestWins) {
    EXPECT_EQ(Joue(), "iddle");
    cochon->PlayAnimation(AnimeCochon::Kiss, Dire("kiss"));
    // Replaces the kiss before a frame has passed. The callback of the kiss is dropped with it:
    // the log holds "ouvre" alone once the second clip is over.
    cochon->PlayAnimation(AnimeCochon::OuvreBouche, Dire("ouvre"));
    Play(0.2f);
    EXPECT_EQ(Joue(), "ouvre_bouche");
    EXPECT_FALSE(Partie("Corps/Tete/Parole")->IsActive()) << "the clip has its own mouth";
    Play(2);
    EXPECT_EQ(Told(), "ouvre");
    // The mascot does not return to its idle clip by itself after a single request.
    EXPECT_EQ(Joue(), "");

    cochon->PlayAnimation(AnimeCochon::IddleForge, {}, {.isTalking = true});
    Play(0.1f);
    EXPECT_TRUE(Partie("Corps/Tete/Parole")->IsActive());
    EXPECT_TRUE(Partie("Corps/BrasForge")->IsActive());
}

TEST_F(MascotteTest, TheFirstRequestWaitsForNoEnd) {
    // The idle clip is already playing here, but it does not count as something to wait for.
    // Waiting for it would keep the kiss from starting within the 0.2 seconds.
    cochon->PlayAnimation(AnimeCochon::Kiss, {}, {.waitForEndOfPreviousAnimation = true});
    Play(0.2f);
    EXPECT_EQ(Joue(), "kiss");
}

TEST_F(MascotteTest, ReplacedEmotionsLeaveItAtItsPlace) {
    const EmotionGrumbo tombe{AnimeCochon::Tombe, 1, 0}, danse{AnimeCochon::Dance, 0, 1};
    cochon->RunPlaySequenceAnimation({danse, tombe});
    Play(0.2f);
    cochon->RunPlaySequenceAnimation({danse});
    EXPECT_EQ(cochon->Object().LocalPosition(), Vec3()) << "the fall does not begin any more";

    // Cuts the fall short twice by starting the sequence again. If a new fall took the place
    // half-way down as its origin, the offsets would add up and the mascot would end below its
    // place.
    for (int fois = 0; fois < 2; ++fois) {
        cochon->RunPlaySequenceAnimation({tombe, {AnimeCochon::Iddle, 0, 0}});
        Play(0.15f);
    }
    Play(1);
    EXPECT_EQ(cochon->Object().LocalPosition(), Vec3()) << "nor does one add to another";
}

TEST_F(MascotteTest, ABubbleOfAnySizeHoldsItsText) {
    Ref<BulleParlerCochon> bulle = Templates::Instantiate<BulleParlerCochon>("bulle_cochon");
    for (const auto& [texte, tient] : {std::pair("Salut", true), {"Te voilà, Anne-Sophie-Marguerite ! Les perles roulent toutes seules depuis ce matin, viens vite voir ça.", false}}) {
        bulle->SetTailleBulle(2.5f, 0.8f);
        bulle->AfficherBulleCochon(texte, {});
        // The bubble is 0.8 high, so its lower edge lies at -0.4 as long as the text fits. The
        // short text must leave it there and the long one must move it.
        EXPECT_EQ(std::abs(bulle->GetPosYMin()->LocalPosition().y + 0.4f) < 1e-4f, tient) << texte;
    }
}

TEST_F(MascotteTest, EmotionsFollowEachOtherUntilSomethingElseIsAsked) {
    cochon->RunPlaySequenceAnimation({{AnimeCochon::Dance, 1, 1}, {AnimeCochon::JumpFin, 0, 2}, {AnimeCochon::Tombe, 1, 0}});
    std::string vu;
    for (int i = 0; i < 32; ++i) {
        Play(0.1f);
        // Looks ten times a second and notes a name when it differs from the last one noted.
        // Moments without a clip are passed over, and a clip seen several times in a row counts
        // once. The second "dance" shows that the sequence begins again after its last emotion.
        if (std::string joue = Joue(); !joue.empty() && !vu.ends_with(joue + " ")) vu += joue + " ";
    }
    EXPECT_EQ(vu, "dance jump_fin tombe dance ");
    EXPECT_EQ(cochon->Object().LocalPosition(), Vec3()) << "it fell back to its place";
    cochon->PlayAnimation(AnimeCochon::Iddle);
    Play(2);
    EXPECT_EQ(Joue(), "iddle");
}

TEST_F(MascotteTest, TheBubblePopsUpTypesAndStaysOnTheScreen) {
    Ref<BulleParlerCochon> bulle = Templates::Instantiate<BulleParlerCochon>("bulle_cochon");
    Ref<SceneObject> tout = bulle->Object().FindChild("Tout");
    Ref<Text> texte = tout->GetInChildren<Text>(true);
    OptionsBulle options{.cochon = cochon};
    bulle->AfficherBulleCochon("Bonjour", {3, 0, 0}, Dire("bonjour"), options);
    Play(0.3f);
    EXPECT_EQ(texte->text, "") << "it pops up first";
    // The bubble was asked for at x = 3. Its half width of 1.7 would take it far over the edge, so
    // it has to be pushed inwards.
    EXPECT_LT(tout->FindChild("Corps")->Position().x + 1.7f, 3.26f);
    Screen::SetSize(432, 960);
    // Announces the new size by hand. The visible width shrinks with the screen, by 432 / 540 =
    // 0.8, which turns the limit of 3.26 into about 2.61.
    ResolutionUtils::OnResolutionChangeSimple();
    Play(0.1f);
    EXPECT_LT(tout->FindChild("Corps")->Position().x + 1.7f, 2.61f) << "also when that gets narrower";
    Screen::SetSize(540, 960);
    bulle->AfficherBulleCochon("Salut", {}, Dire("salut"), options);
    Play(2);
    EXPECT_EQ(Told(), "salut") << "whose place is taken does not end";

    float hauteur = bulle->GetPosYMin()->LocalPosition().y;
    std::string longue;
    for (int i = 0; i < 30; ++i) longue += "Encore un peu d'or ? ";
    bulle->AfficherBulleCochon(longue, {}, Dire("jamais"), options);
    EXPECT_LT(bulle->GetPosYMin()->LocalPosition().y, hauteur) << "it grows with its text";
    Play(1);
    bulle->DisappearBulleParlerCochon(Dire("parti"));
    EXPECT_EQ(Told(), "");
    Play(0.05f);
    bulle->AfficherBulleCochon("Non !", {}, Dire("non"), options);
    EXPECT_EQ(Told(), "parti") << "also when it is called back half-way";
    Play(2);
    EXPECT_EQ(Told(), "non");
    bulle->DisappearBulleParlerCochon(Dire("parti"));
    Play(0.3f);
    EXPECT_FALSE(tout->IsActive());
    // The bubble is hidden already, so there is nothing to wait for: the callback runs within the
    // call and no frame is played before the check.
    bulle->DisappearBulleParlerCochon(Dire(" deux fois"));
    EXPECT_EQ(Told(), "parti deux fois");
}

TEST_F(MascotteTest, RunsAndJumpsAlongPathsAndRestsWithTheGame) {
    Templates::Define("Chemin", "Waypoints: smoothPoints (0 0) (1 2) (2 4) (3 2) (4 0)");
    Ref<Waypoints> chemin = Templates::Instantiate<Waypoints>("Chemin");
    Templates::Define("Grumbo", R"(
SautCochon: cochon Cochon
- Cochon = cochon
- Fleche
)");
    Ref<SautCochon> saut = Templates::Instantiate<SautCochon>("Grumbo");
    Ref<SceneObject> fleche = saut->Object().FindChild("Fleche");
    // Points the fixture at the mascot inside the new template, because Joue looks at this field
    // and would otherwise watch the one made in SetUp.
    cochon = saut->Object().GetInChildren<CochonCoinPusher>();
    const float longueur = chemin->GetLength();

    // At half the length per second the path takes two seconds. After 0.5 seconds a quarter is
    // done, at (1, 2), where the path climbs by 2 for each 1 to the right. The arrow therefore
    // points about 63 degrees upwards.
    Task<> trajet = saut->FollowSpline(chemin, longueur / 2, {}, {fleche});
    Play(0.5f);
    EXPECT_NEAR(saut->Object().Position().x, 1, 0.1f);
    EXPECT_NEAR(fleche->Angles().z, std::atan2(2, 1) / DEG, 1);
    MiniJeux::PauseMiniJeu(true);
    Play(1);
    EXPECT_NEAR(saut->Object().Position().x, 1, 0.1f);
    MiniJeux::PauseMiniJeu(false);
    // The second spent in the pause does not count: 1.5 seconds of the way are still left, and 1.6
    // are enough to finish it.
    Play(1.6f);
    EXPECT_FALSE(trajet.IsRunning());

    const Curve depuisZero = Curve::Linear(0, 0, 1, 4);  // would never leave its start by itself
    trajet = saut->SauteCochon(chemin, depuisZero, longueur / 4);
    Play(0.2f);
    EXPECT_EQ(Joue(), "jump_debut");
    Play(4);
    EXPECT_FALSE(trajet.IsRunning());
    EXPECT_EQ(saut->Object().Position(), Vec3(4, 0));
    // A last argument of zero must not leave the task running for ever; it has to be over within
    // the next frames.
    trajet = saut->SauterCochon(chemin, {}, 0);
    Play(0.1f);
    EXPECT_FALSE(trajet.IsRunning());
}

TEST_F(MascotteTest, AnswersStandInTheMiddleBelowTheBubbleAndCountOnce) {
    Ref<SceneObject> block = Templates::Instantiate("choix");
    Ref<BulleCochonChoix> choix = block->FindChild("Boutons")->Get<BulleCochonChoix>();
    Navigation::FooterAffiche = false;
    const std::vector<InfoBoutonChoix> two{{.txtBtn = "Oui", .onClick = Dire("oui ")}, {.txtBtn = "Non", .onClick = Dire("non ")}};
    // This question is replaced after 0.7 seconds, before it is complete, so "jamais " may not
    // appear in the log.
    choix->AfficherBulleChoix("Encore ?", {{.txtBtn = "Perdue"}}, {}, {.onComplete = Dire("jamais ")});
    Play(0.7f);
    choix->AfficherBulleChoix("Tu es sûr ?", two, {0, 3}, {.onComplete = Dire("prêt ")});
    Play(3);
    EXPECT_EQ(Told(), "prêt ") << "the newest question counts";
    auto bouton = [&](int i) { return choix->Object().Child(i)->Get<BoutonChoix>(); };
    const float above = block->GetInChildren<BulleParlerCochon>()->GetPosYMin()->Position().y - bouton(0)->Object().Position().y;
    // The gap between the bubble and the first button has to equal the gap between the second
    // button and the height -5.8. That puts the pair in the middle of the free space.
    EXPECT_NEAR(above, bouton(1)->Object().Position().y + 5.8f, 0.01f);

    // Presses the second button and returns what it told. An answer acts once: the second press
    // gives nothing until ReactiveActionsBoutons hands the actions over again.
    auto clicks = [&] {
        Play(0.05f);
        bouton(1)->OnClick();
        return Told();
    };
    EXPECT_EQ(clicks(), "non ");
    EXPECT_EQ(clicks(), "");
    choix->ReactiveActionsBoutons(two);
    EXPECT_EQ(clicks(), "non ");

    // Uses the block again with one answer where there were two. The button left over from before
    // has to be hidden, or it could still be pressed.
    choix->AfficherBulleChoix("Bon.", {{.txtBtn = "OK"}}, {0, 3}, {.resetBulle = true, .onResetComplete = Dire("parti ")});
    // Called while the question is still building up; the row has to be at -3 at the end, so the
    // animation may not put it back.
    choix->ForcePositionBoutons(-3);
    Play(3);
    EXPECT_EQ(Told(), "parti ");
    EXPECT_EQ(choix->Object().LocalPosition().y, -3);
    EXPECT_EQ(bouton(0)->Object().FindChild("Lettre/Texte")->Get<Text>()->text, "!");
    EXPECT_FALSE(bouton(1)->Object().IsActive());
}

// Transitions

struct TransitionsTest : EffetsTest {
    void SetUp() override {
        EffetsTest::SetUp();
        Templates::Instantiate("Cadre/Pieces");
        Templates::Define("Ecran", "SpriteRenderer");
    }
    using Ecran = Ref<SpriteRenderer>;
    // Starts a transition to the named screen. Once the coins cover the old one, the callback
    // copies pret as it is at that moment, not as it was at the call, and keeps the infos in
    // enCours. A test can thereby hold the coins back and release them later.
    Task<Ecran> Charger(const char* nom) {
        Action<TranstitionCoin::Infos, Ecran> couvert = Unowned{[this](TranstitionCoin::Infos infos, Ecran) {
            told += "couvert ";
            infos->VueReady = pret;
            enCours = infos;
        }};
        Action<Ecran> fini = Unowned{[this](Ecran) { told += "fini "; }};
        return Transitions::TransitionFromResources<SpriteRenderer>(TypeTransition::Coin, nom, couvert, fini);
    }
    bool pret = true;
    TranstitionCoin::Infos enCours;
};

TEST_F(TransitionsTest, ExchangeWhatTheCoinsCover) {
    Transitions::DoTransition(TypeTransition::Glitch, Dire("couvert "), Dire("fini "));
    // Neither callback runs within the call, even for a kind of transition without coins.
    EXPECT_EQ(Told(), "");
    Play(2);
    EXPECT_EQ(Told(), "couvert fini ");

    pret = false;
    Charger("Ecran");
    Play(3);
    EXPECT_EQ(Told(), "couvert ") << "the new screen needs more time";
    // The coins look at this flag again while they wait, so setting it from outside is enough to
    // let them go.
    enCours->VueReady = true;
    Play(1);
    EXPECT_EQ(Told(), "fini ");
}

TEST_F(TransitionsTest, CoinsStayForPicturesThatAreOnTheirWayButNotForLong) {
    struct Lent : AssetPacks {
        // Reports the same lack of progress whenever it is asked, so the picture requested below
        // does not arrive and the coins have to give up waiting by themselves.
        Etat Demander(const std::string&) override { return {.done = false, .progress = 0}; }
    };
    AssetPacks::Store = std::make_shared<Lent>();
    Scene::Create("Atlas").Add<AtlasLoader>();
    // The picture is requested from inside the covering callback, when the coins already hide the
    // screen and the wait is about to begin.
    Transitions::DoTransition(TypeTransition::Coin, Unowned{[this] {
        told += "couvert ";
        AtlasLoader::RequestAtlas("Absent", {});
    }}, Dire("fini "));
    Play(CoinFall::TempsAnim() + 1.5);
    // The coins still cover the screen 1.5 seconds after their fall and have gone one second
    // later, so the patience ends between the two.
    EXPECT_EQ(Told(), "couvert ");
    Play(1);
    EXPECT_EQ(Told(), "fini ");
}

TEST_F(TransitionsTest, ANewerScreenOrAResetTakesOver) {
    // Both are asked for in the same frame. The log shows one transition, and the first task ends
    // with an empty result instead of staying open, so code that awaits it can go on.
    Task<Ecran> premier = Charger("Ecran"), second = Charger("Ecran");
    Play(3);
    EXPECT_EQ(Told(), "couvert fini ");
    EXPECT_TRUE(!premier.IsRunning() && !premier.Result());
    EXPECT_TRUE(second.Result());

    pret = false;
    premier = Charger("Ecran");
    Play(2);
    // Changes the answer for the second screen only; the first has already copied false and would
    // wait for ever if nothing replaced it. Both cover the old screen, but a single end is
    // reported.
    pret = true;
    second = Charger("Ecran");  // while the first one covers the screen
    Play(3);
    EXPECT_EQ(Told(), "couvert couvert fini ");
    EXPECT_TRUE(!premier.IsRunning() && !premier.Result());
    EXPECT_TRUE(!second.IsRunning() && second.Result());

    // No template has this name. The transition calls neither callback and still has to clear its
    // coins away.
    Charger("Absent");
    Play(3);
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(Scene::Find("Pieces")->FindChild("Pieces")->IsActive()) << "the coins do not stay before a screen that is missing";

    Task<Ecran> perdu = Charger("Ecran");
    Play(0.5f);
    // Comes in mid-transition, before the coins cover the screen. The pending callbacks are
    // dropped and the task ends without a result.
    StaticManager::ResetStatics();
    Play(3);
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(!perdu.IsRunning() && !perdu.Result());
    EXPECT_FALSE(Scene::Find("Pieces")->FindChild("Pieces")->IsActive());
}

TEST_F(EffetsTest, AWayTakenWhileTheSupportsComeUpStaysTaken) {
    const Ref<SceneObject> accu = Templates::Instantiate("Machines/A4_");
    const Ref<AnimationAccu> cactus = accu->GetInChildren<AnimationAccu>();
    cactus->SetEtatsChemin({1, 1, 1, 1});
    cactus->ResetAnim();
    Play(0.1f);
    // The states change 0.1 seconds after the reset, while the supports are still on their way up.
    // State 0 has to end in the idle pose and state 1 in the dead one; the fourth way keeps its 1
    // throughout and must not be revived by the end of the rise.
    cactus->SetEtatsChemin({0, 0, 0, 1});
    Play(1.5f);
    EXPECT_TRUE(accu->FindChild("Caisse/Soutiens/Cactus1")->Get<Animator>()->CurrentState().Is("soutient_iddle"));
    EXPECT_TRUE(accu->FindChild("Caisse/Soutiens/Cactus4")->Get<Animator>()->CurrentState().Is("soutient_mort"));
}

TEST_F(EffetsTest, ANewerCoverEndsTheOneThatRuns) {
    const Ref<TranstitionSansPieces> ecran = Templates::Instantiate<TranstitionSansPieces>("Essais/TransitionEcran");
    // Sets the cancel callback on the object that DoTransition returns. The first cover reports
    // its covering and then its cancellation, and its final callback "never" stays out of the log.
    ecran->DoTransition(Dire("first "), Dire("never"), 0.5f)->OnCancel = Dire("cancelled ");
    Play(0.3f);
    ecran->DoTransition(Dire("second "), Dire("done"), 0.5f);
    Play(0.4f);
    EXPECT_EQ(ecran->Object().FindChild("Tout/Fond")->Get<ScreenImage>()->color.a, 1) << "the first one goes on and uncovers the screen";
    Play(1);
    EXPECT_EQ(Told(), "first cancelled second done");
}

}  // namespace
