/*
 * Checks the pop-up queue: who comes next, what a forced pop-up, the shop or a change of view does
 * to the current one, and in what order the callers hear of it. A test hands data to PopupManager,
 * steps frames, closes the current pop-up by a call or a tap, and compares a string in which the
 * callbacks have left their letters. The second fixture goes one level higher: it feeds socket
 * messages into GameController, and PopupsInterActions decides when they become pop-ups. The
 * manager is static, so the program is loaded and unloaded around each test.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/CoinPusher/BoutonChoix.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

namespace {

using enum typePopUps;

/// Pop-ups over an empty screen. What callers are told stands in TOLD: each callback with the letter of its record, and
/// "." for the end of a sequence.
struct PopupsTest : testing::Test {
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        Templates::Define("Test", "- Popups = Cadre/Popups 0 0 -1\n- Ecran: ResolutionUtils");
        Templates::Instantiate("Test");
        // Pop-ups can be held back during a change of view. A test starts with this lifted, so
        // that an ordinary pop-up shows at once.
        PopupManager::StopPreventPopup();
    }
    void TearDown() override { Program::Unload(); }

    // Sixty frames stand for one second. Nothing moves between calls, so checks made without a
    // Play() see the state at the moment of the call.
    static void Play(float seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::Step();
    }
    // The small letter is written when closing begins, the capital when the pop-up is gone. Behind
    // the capital stands the title of the pop-up that is current at that moment: "aA(c)" means
    // that a closed and c was already there. Kinds without a title leave no brackets. The
    // callbacks write into the fixture, so they may run only while it lives.
    PopupData Record(char letter, typePopUps type = TitreTexteBouton) {
        PopupData data = type == TitreTexteBouton
                             ? std::make_shared<Data_TitreTexteBouton>(std::string(1, letter), "texte", "OK", false)
                             : std::make_shared<AbsPopupData>(type);
        data->OnClose = Unowned{[this, letter] { told += letter; }};
        data->OnClosed = Unowned{[this, letter] {
            told += char(std::toupper(letter));
            auto actu = std::dynamic_pointer_cast<Data_TitreTexteBouton>(PopupManager::PopupActu() ? PopupManager::PopupActu()->Datas : nullptr);
            if (actu) told += "(" + actu->txtTitre + ")";
        }};
        return data;
    }
    // Passed with one pop-up, but run at the end of the whole sequence.
    Action<> Fin() {
        return Unowned{[this] { told += '.'; }};
    }
    /// What the current pop-up is titled, or "-".
    static std::string Shown() {
        // The cast is not checked: ask only while the current pop-up is of the kind with title,
        // text and button.
        Ref<Abs_PopUp> popup = PopupManager::PopupActu();
        return popup ? std::static_pointer_cast<Data_TitreTexteBouton>(popup->Datas)->txtTitre : "-";
    }
    // The curtain fades, so an object that is still there but almost transparent counts as gone.
    static bool RideauVisible() { return Scene::Find("Rideau") && Scene::Find("Rideau")->Get<SpriteRenderer>()->color.a > 0.01f; }
    static void Touch(float x, float y) {
        // About 92.4 pixels, counted from the middle of a 540 by 960 screen. Touch(0, -1.4f) lands
        // at x 270, y about 351, on the button of the pop-up.
        constexpr float UNIT = 960 / 11.547f / 0.9f;  // pixels a unit where pop-ups are
        Input::Click(270 + x * UNIT, 480 + y * UNIT);
        Play(0.1f);
    }
    std::string told;
};

TEST_F(PopupsTest, OneAfterTheOtherAndTheirCallersAreToldInOrder) {
    PopupManager::AffichePopup(Record('a'), false, false, false, Fin());
    PopupManager::AffichePopup(Record('b'));
    // The second argument gives priority: c comes before b, although b was queued first.
    PopupManager::AffichePopup(Record('c'), true);
    Play(1);
    EXPECT_EQ(Shown(), "a");
    EXPECT_TRUE(RideauVisible());
    Touch(0, -1.4f);
    EXPECT_EQ(told, "a") << "its button closes it";
    Play(1);
    EXPECT_EQ(told, "aA(c)") << "the next one exists before the first one's end is told";
    PopupManager::PopupActu()->CloseMe();
    // Closing twice must count once; the expected text below has a single c.
    PopupManager::PopupActu()->CloseMe();
    Play(1);
    PopupManager::PopupActu()->CloseMe();
    Play(1);
    // The full stop stands before the last B. It was passed with a but comes when b closes and
    // nothing is left, still before b's own end is told.
    EXPECT_EQ(told, "aA(c)cC(b)b.B");
    EXPECT_FALSE(RideauVisible() || PopupManager::HasPopupAffiche());
}

TEST_F(PopupsTest, AForcedOneComesOverAnotherWhichComesBack) {
    PopupManager::AffichePopup(Record('a'));
    Play(1);
    // With priority and force b takes the screen from a, which is put aside and not ended.
    PopupManager::AffichePopup(Record('b'), true, true, true);
    Play(1);
    EXPECT_EQ(Shown(), "b");
    PopupManager::PopupActu()->CloseMe();
    Play(1);
    EXPECT_EQ(Shown(), "a");
    EXPECT_EQ(told, "bB(a)") << "one that comes back has not ended";
    PopupManager::AffichePopup(Record('c'));
    // The force takes a off the screen, but without priority d stands behind c, which was queued
    // earlier.
    PopupManager::AffichePopup(Record('d'), false, true);
    Play(1);
    EXPECT_EQ(Shown(), "c") << "a forced one without priority waits its turn";
}

TEST_F(PopupsTest, AnIndispensableOneReachesItsPlayerWhateverHappens) {
    const auto force = [this] { PopupManager::AffichePopup(Record('f'), true, true); };
    // As when the game starts anew: pop-ups are held back and the screen is cleared twice, the
    // second time with the stronger form.
    const auto restart = [] {
        PopupManager::PreventPopup();
        PopupManager::DestroyAllPopups();
        PopupManager::DestroyAllPopups(true);
    };
    // A case is a disturbance and what ends it. Where nothing has to be lifted again, the second
    // function is empty.
    const struct {
        const char* what;
        std::function<void()> happens, then;
    } CASES[] = {
        {"another is forced", force, [] {}},
        {"two are forced at once", [force] { force(), force(); }, [] {}},
        {"a forced one waits its turn", [this] { PopupManager::AffichePopup(Record('f'), false, true); }, [] {}},
        {"the queue is emptied", &PopupManager::ClearQueue, [] {}},
        {"the shop opens", &PopupManager::OnBoutiqueAffiche, &PopupManager::OnBoutiqueClose},
        {"the view changes below the shop", [] { PopupManager::OnBoutiqueAffiche(), PopupManager::DestroyAllPopups(); }, &PopupManager::StopPreventPopup},
        {"the game restarts", restart, &PopupManager::StopPreventPopup},
    };
    for (const auto& [what, happens, then] : CASES) {
        SCOPED_TRACE(what);
        std::string read, ended;
        for (const char* title : {"a", "b"}) {
            auto data = std::make_shared<Data_TitreTexteBouton>(title, "texte", "OK", false);
            // Both marks are set: the pop-up must be shown until its player closes it, and it must
            // outlast a change of view.
            data->Indispensable = data->PersisteAuLoading = true;
            data->OnClosed = Unowned{[&ended, title] { ended += title; }};
            PopupManager::AffichePopup(data);
        }
        const auto meet = [&, happens = happens, then = then] {
            happens();
            Play(1);
            then();
            Play(1);
        };
        // Lets the first one come fully onto the screen, so the disturbance meets a pop-up that is
        // being read while another waits.
        Play(1);
        meet();
        // A disturbance may hide a pop-up but must not report it as ended.
        EXPECT_EQ(ended, "");
        bool again = true;
        // Closes whatever comes until nothing is left. The first time, the disturbance strikes
        // again right after CloseMe(), while the pop-up is still on its way out. The pop-ups that
        // the disturbance brought are closed too but not noted.
        while (PopupManager::PopupActu()) {
            if (Shown() != "f") read += Shown();
            PopupManager::PopupActu()->CloseMe();
            if (std::exchange(again, false)) meet();  // what its player has ended does not come back
            Play(1);
        }
        // The order may change with the disturbance, so only the set is compared: "ab" means both
        // were read exactly once. Sorting also puts equal letters side by side, which
        // adjacent_find() needs to find a double.
        std::ranges::sort(read);
        std::ranges::sort(ended);
        EXPECT_EQ(read, "ab");
        EXPECT_EQ(std::ranges::adjacent_find(ended), ended.end()) << "an end was told twice";
    }

    PopupData reward = Record('r');
    reward->Indispensable = reward->PersisteAuLoading = true;
    PopupManager::PreventPopup();
    PopupManager::AffichePopup(reward, true, true);
    EXPECT_EQ(Shown(), "-") << "it would only flash over the change of view";
    restart();
    // What was kept over the restart belongs to the player before. With another ID it must be
    // dropped and not shown to the new one.
    ModelJoueur::IDJoueur = 7;
    PopupManager::StopPreventPopup();
    EXPECT_EQ(Shown(), "-") << "another player is back";
}

TEST_F(PopupsTest, HeldBackWhileAViewChanges) {
    PopupManager::PreventPopup();
    PopupManager::AffichePopup(Record('a'), false, false, false, Fin());
    PopupData lasting = Record('b');
    lasting->PersisteAuLoading = true;
    PopupManager::AffichePopup(lasting);
    EXPECT_EQ(Shown(), "-");
    // A forced one shows even while others are held back. This does not hold for one that is
    // marked as lasting and indispensable, which waits for the view.
    PopupManager::AffichePopup(Record('c'), false, true);
    EXPECT_EQ(Shown(), "c");
    Play(1);
    PopupManager::PopupActu()->CloseMe();
    // The clearing hits c between its two callbacks: its closing has been told, its end never will
    // be.
    PopupManager::DestroyAllPopups();
    EXPECT_FALSE(RideauVisible());
    Play(1);
    EXPECT_EQ(told, "c") << "nobody is told of what a change of view takes away";
    // Of the two that waited only b is marked to last, so a is gone, and with it the end of its
    // sequence.
    PopupManager::StopPreventPopup();
    EXPECT_EQ(Shown(), "b");
}

TEST_F(PopupsTest, OneThatCannotShowEndsAtOnceAndLeavesNoCurtain) {
    PopupManager::AffichePopup(Record('a'));
    Play(1);
    // The data is of the plain class but claims a type that needs a title and a text, so the
    // pop-up is chosen and then cannot be filled.
    auto wrong = Record('x', Messagerie);
    wrong->type = TitreTexteBouton;
    PopupManager::AffichePopup(wrong, false, false, false, Fin());
    PopupManager::AffichePopup(Record('y', typePopUps(4)));
    PopupManager::PopupActu()->CloseMe();
    Play(1);
    // x is told of its closing and its end at once, then the sequence ends, then a. There is no
    // bracket behind X because no pop-up is current. y leaves no letter at all.
    EXPECT_EQ(told, "axX.A") << "the second is of a kind without a template";
    EXPECT_FALSE(RideauVisible());
    // A listener of the end may open the next one.
    PopupManager::AffichePopup(wrong, false, false, false, Unowned{[this] { PopupManager::AffichePopup(Record('b'), false, false, false, Fin()); }});
    // The sequence's end itself opened b, while the manager was still busy with the failed one.
    // The text below goes on with xX for the second try, has no full stop of its own for it, and
    // then b, its full stop and B.
    EXPECT_EQ(Shown(), "b");
    PopupManager::PopupActu()->CloseMe();
    Play(1);
    EXPECT_EQ(told, "axX.AxXb.B");
}

TEST_F(PopupsTest, TheShopClosesOneAndBringsItBack) {
    PopupManager::AffichePopup(Record('a'));
    Play(1);
    PopupManager::OnBoutiqueAffiche();
    Play(1);
    EXPECT_EQ(Shown(), "-");
    // Resources are released while a is put aside, so its return has to work without relying on
    // what was loaded for its first showing.
    GameController::UnloadUnusedAssets(true, 0);
    Play(0.1f);
    PopupManager::OnBoutiqueClose();
    // The second call has nothing to bring back. It must not queue a second copy of a.
    PopupManager::OnBoutiqueClose();
    EXPECT_EQ(Shown(), "a");
    EXPECT_FALSE(PopupManager::HasPopupWaiting());
}

TEST_F(PopupsTest, TheCurtainTakesTapsBesideAPopup) {
    Templates::Instantiate("Cadre/Chargement");
    PopupData data = Record('a');
    data->CloseWithOverlay = true;
    PopupManager::AffichePopup(data);
    Play(0.2f);
    // This point lies above the pop-up, on the curtain.
    Touch(0, 4.5f);  // it is still on its way: a hasty finger's second tap
    EXPECT_EQ(told, "");
    Play(1);
    // Once the pop-up stands still, the flag alone decides. It is read at the time of the tap, so
    // switching it on the living pop-up takes effect at once.
    PopupManager::PopupActu()->CloseWithOverlay = false;
    Touch(0, 4.5f);
    EXPECT_EQ(told, "");
    PopupManager::PopupActu()->CloseWithOverlay = true;
    // A tap on the pop-up itself must not reach the curtain behind it. Only the next one, beside
    // it, closes.
    Touch(0, 0.5f);
    Touch(0, 4.5f);
    EXPECT_EQ(told, "a");
}

TEST_F(PopupsTest, OneThatComesOverAForcedButtonCanBeClosed) {
    // From here clicks are allowed on one object only, as when a tutorial points at a button.
    BoutonSprite::AutoriseClicOn(*Scene::Find("Ecran"));
    for (const bool libre : {false, true}) {
        PopupManager::AffichePopup(std::make_shared<Data_TitreTexteBouton>("", "", "OK", libre));
        Play(1.2f);
        Touch(0, -1.4f);
        Play(1);
        // With libre the button works in spite of that and the pop-up goes; without it the tap is
        // ignored and the pop-up stays.
        EXPECT_EQ(PopupManager::HasPopup(), !libre);
        // The one that stayed is closed by a call, so the second round starts with an empty
        // screen.
        if (!libre) PopupManager::PopupActu()->CloseMe(), Play(1);
    }
    PopupManager::AffichePopup(Messagerie);
    Play(1.2f);
    const Ref<SceneObject> popup = PopupManager::PopupActu()->Object();
    const auto boutons = popup->GetAll<BoutonSprite>();
    ASSERT_EQ(boutons.size(), 2u);
    EXPECT_TRUE(BoutonSprite::CanClicOn(boutons[0]->Object()));
    BoutonSprite::AutoriseClicOn(*boutons[1]);
    EXPECT_FALSE(BoutonSprite::CanClicOn(boutons[0]->Object())) << "the tutorial forces the other one";
    EXPECT_TRUE(BoutonSprite::CanClicOn(boutons[1]->Object()));
}

TEST_F(PopupsTest, EachInformationShowsAndCloses) {
    // Unread messages must be there at the start, so that the zero at the end shows that opening
    // these pop-ups marked them as read.
    ModelPrincipal::NbMessagesCRMNonLus = 3;
    for (typePopUps type : {Disclaimer, ForceAccesCRM, Messagerie, Reglements}) {
        PopupManager::AffichePopup(Record('a', type));
        Play(1.2f);
        ASSERT_TRUE(PopupManager::PopupActu()) << EnumName(type);
        Ref<SceneObject> contenu = PopupManager::PopupActu()->ParentPopUp;
        EXPECT_NEAR(contenu->Position().x, 0, 0.001f);
        // Half of the 540 pixels is 270, and at about 92.4 pixels a unit this is 2.92 units: a
        // part that reaches further right leaves the screen.
        for (const Ref<SpriteRenderer>& part : contenu->GetAll<SpriteRenderer>())
            EXPECT_LT(part->WorldBounds().high.x, 2.92f) << EnumName(type) << " is wider than the screen: " << part->Object().name;
        PopupManager::PopupActu()->CloseMe();
        Play(1);
        // Takes the text and empties it, so the next kind starts with nothing told.
        EXPECT_EQ(std::exchange(told, {}), "aA");
    }
    EXPECT_EQ(ModelPrincipal::NbMessagesCRMNonLus, 0);
}

TEST_F(PopupsTest, BallsForMoneyNeedAnOfferAndALaterLevelTwo) {
    auto offre = std::make_shared<OffreInstantBille>();
    // Number of offers, level, and whether it shows. At level 0 one offer is enough, at level 2
    // one is too few and two will do. Without an offer nothing shows.
    for (auto [nb, niveau, montre] : {std::tuple{0, 0, false}, {1, 0, true}, {3, 0, true}, {1, 2, false}, {2, 2, true}}) {
        auto data = std::make_shared<Data_Instantane>(std::vector<Shared<OffreInstantBille>>(size_t(nb), offre), niveau);
        // Set on the data and expected in all five cases: a pop-up that does not show still
        // reports its end, so its caller is not left waiting.
        data->OnClosed = Fin();
        PopupManager::AffichePopup(data);
        EXPECT_EQ(bool(PopupManager::PopupActu()), montre) << nb << " offers for level " << niveau;
        Play(1);
        if (montre) PopupManager::PopupActu()->CloseMe();
        Play(1);
        EXPECT_EQ(std::exchange(told, {}), ".") << "whoever opened it goes on";
    }
}

TEST_F(PopupsTest, AfterALostGameTheChoiceRunsOnceItHasGone) {
    // Writes a question mark if a pop-up is still there when the action runs. The expected "c"
    // thus also proves that the action waited until the screen was free.
    auto dire = [this](char what) { return Unowned{[this, what] { told += PopupManager::HasPopup() ? '?' : what; }}; };
    PopupManager::AffichePopup(std::make_shared<Data_MiniJeuPerduChoix>(dire('c'), dire('a'), true, -3, true));
    Play(8);
    Touch(0, 4.5f);
    EXPECT_TRUE(PopupManager::PopupActu()) << "a game waits for the answer";
    std::vector<Ref<BoutonChoix>> boutons = PopupManager::PopupActu()->Object().GetAll<BoutonChoix>();
    ASSERT_EQ(boutons.size(), 2u);
    // Both buttons are pressed before a frame passes. The first press decides, and the second must
    // not run its action as well.
    boutons[1]->OnClick();
    boutons[0]->OnClick();
    Play(1);
    EXPECT_EQ(told, "c");
}

/// What others push on the player, without its own pop-ups.
struct InterActionsTest : PopupsTest {
    void SetUp() override {
        PopupsTest::SetUp();
        // These two kinds borrow the look of a simple pop-up: the tests are about their order, not
        // their content.
        for (const char* type : {"AttaqueRecue", "PassageDeGrade"}) Templates::Define("Popups/Popup" + std::string(type), "= Popups/PopupMessagerie");
        // Both must be set before pop-ups of this sort may come. The ranks give the grades
        // something to count against.
        GameController::IsLoginOK = GameController::FirstViewReady = true;
        ParamsConcours::liste_des_rangs = {{0, 0, 0}, {10, 5, 0}, {20, 5, 0}};
    }
    // The messages differ only in the hour, so this is what tells two attacks apart.
    static void Attaque(int heure) {
        GameController::OnSocketMessage(R"({"message":{"type":"atk_recue","atk_infos":["recue",500,)" + std::to_string(heure) +
                                        R"(,0,[7,1,0,0,"","fr",0,0,"m",0,"Loup","",0,900,500],0]}})");
    }
    /// The pop-ups that come one after another, each closed after a second.
    static std::string Suite() {
        std::string suite;
        // Looks once a second and stops when a second has passed with no pop-up.
        for (Play(1); PopupManager::PopupActu(); Play(1)) {
            auto& data = *PopupManager::PopupActu()->Datas;
            suite += EnumName(data.type);
            if (auto attaque = dynamic_cast<Data_AttaqueRecue*>(&data)) suite += std::to_string(attaque->Attaque->heure);
            // Raises the grade as taking the reward would. Without it the pop-up for the following
            // grade could not come.
            if (data.type == PassageDeGrade) ++ModelClassementMondial::grade;
            suite += " ";
            // Asking again while one is up must add nothing; a pop-up queued twice would appear
            // twice in the result.
            for (int reply = 0; reply < 3; ++reply) PopupsInterActions::AffichePopupsIfPossible();
            PopupManager::PopupActu()->CloseMe();
        }
        return suite;
    }
};

TEST_F(InterActionsTest, WaitForAQuietScreenAndNeverPileUp) {
    // Reasons to wait are kept by name. Lifting "lancer" leaves "boutique" in force, so nothing
    // comes yet.
    PopupsInterActions::PreventInterruptions("lancer");
    PopupsInterActions::PreventInterruptions("boutique");
    for (int heure : {1, 2, 2, 3}) Attaque(heure);  // one came over two channels
    // The grade comes as text here and as a number in the next test; both are read.
    GameController::OnSocketMessage(R"({"message":{"type":"passage_de_grade","grade_infos":[0,"2"]}})");
    ModelPrincipal::NbMessagesCRMNonLus = 2;
    PopupsInterActions::AffichePopupsComplete.AddListener(Unowned{[this] { told += '!'; }});
    PopupsInterActions::StopPreventInterruptions("lancer", true);
    EXPECT_FALSE(PopupManager::HasPopup());
    PopupsInterActions::StopPreventInterruptions("boutique", true);
    // The attacks come in the order of arrival, with hour 2 only once. The two grades from 0 to 2
    // make two pop-ups, and the unread messages come between them.
    EXPECT_EQ(Suite(), "AttaqueRecue1 AttaqueRecue2 AttaqueRecue3 PassageDeGrade ForceAccesCRM PassageDeGrade ");
    EXPECT_EQ(told, "!");
}

TEST_F(InterActionsTest, TheNextGradeWaitsOnlyForTheOneBefore) {
    GameController::OnSocketMessage(R"({"message":{"type":"passage_de_grade","grade_infos":[0,2]}})");
    PopupsInterActions::AffichePopupsIfPossible();
    // Asking again while the first grade is shown queues nothing, because the player's grade has
    // not risen yet.
    EXPECT_FALSE(PopupManager::HasPopupWaiting());
    ++ModelClassementMondial::grade;
    // Calls the end by hand without closing, so the pop-up stays current while the grade has
    // already risen. The next grade must then wait behind it.
    PopupManager::PopupActu()->Datas->OnClosed();  // its balls still fly: it stays the current one for a while
    EXPECT_TRUE(PopupManager::HasPopupWaiting());
}

TEST_F(InterActionsTest, WhatAChangeOfViewInterruptedComesBackBeforeTheNext) {
    Attaque(1);
    EXPECT_TRUE(PopupManager::HasPopup());
    PopupManager::PreventPopup();
    // Removes the first attack before it was closed. The second arrives while pop-ups are held
    // back, yet must not overtake it.
    PopupManager::DestroyAllPopups();
    Attaque(2);
    PopupManager::StopPreventPopup();
    EXPECT_EQ(Suite(), "AttaqueRecue1 AttaqueRecue2 ");
}

TEST_F(InterActionsTest, UnreadableMessagesAreDropped) {
    // From no text at all through broken JSON and wrong types to lists that are too short. A
    // reader that fails halfway must not leave a pop-up behind.
    for (const char* message : {"", "[]", "{", R"({"message":[]})", R"({"message":{"type":"atk_recue"}})",
                                R"({"message":{"type":"atk_recue","atk_infos":["recue",1,2,3,[1],0]}})",
                                R"({"message":{"type":"passage_de_grade","grade_infos":[1]}})"})
        GameController::OnSocketMessage(message);
    EXPECT_FALSE(PopupManager::HasPopup());
}

}  // namespace
