/*
 * Drives dialogs, deep links, browser pages, invitations, messages and location through their
 * public entry points, with recording functions or a fake service in place of the device. Each
 * test starts from an emptied store and freshly loaded declarations, and unloads the program at
 * the end. The browser opener and the link listener note what they receive in static lists, which
 * the tests then compare. Waiting is simulated by stepping frames, so time-outs and fades take no
 * real time.
 */
#include <gtest/gtest.h>

#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/ComportementByDevice/DeviceLocation.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/ComportementByDevice/SimpleWebView.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/device/Browser.h"
#include "engine/device/Dialogs.h"
#include "engine/device/Location.h"
#include "engine/files/Store.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// What leads out of the game and back into it.
class Appareil : public testing::Test {
protected:
    // Static because Take is passed as a plain function and the opener captures nothing. They
    // outlive a test, so SetUp has to clear them.
    static inline std::vector<std::string> opened, links;
    // What the opener and Take answer. With consumes at false a link counts as not dealt with and
    // stays waiting.
    static inline bool hasBrowser, consumes;

    void SetUp() override {
        // Emptied before loading, so that nothing a previous test kept can reach the program while
        // it starts.
        Store::DeleteAll();
        Program::Load({&engineDeclarations, &gameDeclarations});
        opened = links = {};
        hasBrowser = consumes = true;
        Browser::SetOpener([](const std::string& address) {
            opened.push_back(address);
            return hasBrowser;
        });
    }
    void TearDown() override { Program::Unload(); }

    // The returned value decides the link's fate: true uses it up, false has it offered again at
    // the next occasion.
    static bool Take(const std::string& link) {
        links.push_back(link);
        return consumes;
    }
    // May be called again within a test: each call also offers whatever is still waiting.
    static void Listen() { DeepLinking::StartListening(&Take); }
    // Hands over the list and empties it, so each expectation sees just the links since the
    // previous call.
    static std::vector<std::string> Taken() { return std::exchange(links, {}); }
};
using Links = std::vector<std::string>;

TEST_F(Appareil, DialogsWaitForEachOtherAndAForcedOneClosesAll) {
    std::string answers;
    // Each button appends its own letter, so the final string gives both which answers ran and in
    // what order.
    auto answer = [&answers](const char* what) { return Action<>(Unowned{[&answers, what] { answers += what; }}); };
    auto ask = [&](const char* title, const char* yes, const char* no, bool force) {
        NativeDialogs::AfficheDialogueOuiNon(title, "", "oui", "non", answer(yes), answer(no), force);
    };
    // An empty title means that no dialog is open.
    auto shown = [] { return Dialogs::Shown() ? Dialogs::Shown()->title : ""; };
    ask("1", "a", "b", false);
    ask("2", "c", "d", false);
    EXPECT_EQ(shown(), "1");
    Dialogs::Answer(false);
    EXPECT_EQ(shown(), "2");
    ask("3", "e", "f", false);
    // Dialog 2 is open and 3 is queued at this point. The forced 4 discards both without running
    // any of their answers, which is why c, d, e and f are missing below.
    ask("4", "g", "h", true);
    EXPECT_EQ(shown(), "4");
    ask("5", "i", "j", false);
    Dialogs::Answer(true);
    EXPECT_EQ(shown(), "5");
    Dialogs::Answer(true);
    EXPECT_EQ(shown(), "");
    // b is the no of dialog 1, g the yes of 4 and i the yes of 5, which had queued normally behind
    // the forced one.
    EXPECT_EQ(answers, "bgi");

    // Confirming an empty input counts as a refusal: the first round runs the no action and adds
    // "!", the second passes on "Lola".
    for (const char* typed : {"", "Lola"}) {
        NativeDialogs::AfficheDialogueInput("", "", "oui", "non", "", Unowned{[&](std::string text) { answers += text; }}, answer("!"));
        Dialogs::Answer(true, typed);
    }
    EXPECT_EQ(answers, "bgi!Lola");
}

TEST_F(Appareil, LinksWaitUntilTheGameListens) {
    // Three links arrive before anyone listens, and one is delivered: b replaces a, and the link
    // of the notification does not come after it.
    DeepLinking::OnDeepLinkUrl("gz://a");
    DeepLinking::OnDeepLinkUrl("gz://b");
    DeepLinking::SetNotifDeeplink("gz://notif");
    Listen();
    EXPECT_EQ(Taken(), Links{"gz://b"});
    DeepLinking::Pause();
    DeepLinking::SetNotifDeeplink("gz://c");
    EXPECT_EQ(Taken(), Links());
    // From here Take refuses, so the same link comes back at each Resume.
    consumes = false;
    DeepLinking::Resume();
    DeepLinking::Resume();
    EXPECT_EQ(Taken(), (Links{"gz://c", "gz://c"})) << "offered again until it is done with";
    // Ends the waiting by name, even though the listener still refuses.
    DeepLinking::ValideWaiting("gz://c");
    DeepLinking::Resume();
    EXPECT_EQ(Taken(), Links());
}

TEST_F(Appareil, LinksOfTheInstallationAreUsedOnce) {
    DeepLinking::OnDeferredDeepLink("zm://ami");
    DeepLinking::OnInstallReferrer("utm_source=store");
    consumes = false;
    Listen();
    // The referrer is offered first although it arrived second. Both are refused here, so both go
    // on waiting.
    EXPECT_EQ(Taken(), (Links{"utm_source=store", "zm://ami"}));
    DeepLinking::ValideWaiting("utm_source=store");
    consumes = true;
    Listen();
    EXPECT_EQ(Taken(), Links{"zm://ami"});
    // The same deferred link reported a second time is ignored, since it has already been used.
    DeepLinking::OnDeferredDeepLink("zm://ami");
    Listen();
    EXPECT_EQ(Taken(), Links());
    // A different one is delivered at once, without another call to Listen.
    DeepLinking::OnDeferredDeepLink("zm://autre");
    EXPECT_EQ(Taken(), Links{"zm://autre"});
}

TEST_F(Appareil, LogsTellNoSecretOfALink) {
    // The text is cut at the first telling part and ends in an ellipsis: at the question mark, at
    // the equals sign of a bare query, or before the number in a path, so email/12?a=b stops after
    // email/. The gzlink message is kept whole.
    for (auto [link, shown] : {std::pair{"gz://gzlink/?gzlink=message", "gz://gzlink/?gzlink=message"},
                               {"gz://recompense_externe/?id_recompense=12", "gz://recompense_externe/…"},
                               {"utm_source=recompense_externe&utm_medium=12", "utm_source…"},
                               {"https://jeu/email_valid.php?cle=12", "https://jeu/email_valid.php…"},
                               {"https://jeu/email/12?a=b", "https://jeu/email/…"},
                               {"", ""}})
        EXPECT_EQ(DeepLinking::PourJournal(link), shown);
}

TEST_F(Appareil, PagesCountAsClosedWhenThePlayerComesBack) {
    ModelJoueur::SetLangue("fr");
    int closed = 0;
    Action<> close = Unowned{[&closed] { ++closed; }};
    ComportementsPlateforme::AfficheIFrame("http://jeu/{lang}/aide", close);
    ComportementsPlateforme::AfficheIFrame("https://jeu/aide?a=1", close);
    ASSERT_EQ(opened.size(), 2);
    // The language is filled in, and the added parameter starts with a question mark here but with
    // an ampersand below, where the address already has a query. Just the beginning is compared.
    EXPECT_TRUE(opened[0].starts_with("http://jeu/fr/aide?out_of_frame&")) << opened[0];
    EXPECT_TRUE(opened[1].starts_with("https://jeu/aide?a=1&out_of_frame&")) << opened[1];
    Ref<SimpleWebView> view = Scene::FindFirst<SimpleWebView>();
    // Gaining focus without having lost it is no return from a page, so nothing closes.
    view->FocusChanged(true);
    EXPECT_EQ(closed, 0);
    // The player leaves and returns twice after two openings, yet close runs once: the first
    // return uses up the pending action.
    for (bool focused : {false, true, false, true}) view->FocusChanged(focused);
    EXPECT_EQ(closed, 1);

    ComportementsPlateforme::AfficheIFrame("file:///etc/passwd", close);
    EXPECT_EQ(opened.size(), 2);
    EXPECT_EQ(closed, 2) << "what cannot open is closed";

    // With covers the game loses focus, as when a browser comes to the front; otherwise it keeps
    // it. Ten steps of one second then leave room for the time-out.
    auto open = [&](bool covers) {
        ComportementsPlateforme::AfficheIFrame("https://jeu/aide", close);
        view->FocusChanged(!covers);
        for (int second = 0; second < 10; ++second) Frame::Step(1);
    };
    open(true);
    EXPECT_EQ(closed, 2) << "he reads";
    open(false);
    EXPECT_EQ(closed, 3) << "no browser came";
    open(true);
    // Resetting drops the pending close action, so a return after it must not call into the
    // previous run.
    StaticManager::ResetStatics();
    view->FocusChanged(true);
    EXPECT_EQ(closed, 3) << "the game has started again meanwhile";
}

TEST_F(Appareil, FriendsAreInvitedUnlessTheServerForbidsIt) {
    ParamServeur::URL_INVITES = "https://jeu/invitation?a=1&b=2";
    ComportementsPlateforme::InviterUnAmi();
    // The ampersand is escaped because a bare one would end the body field of the mail link; b=2
    // would then be read as another field.
    EXPECT_EQ(opened, Links{"mailto:?body=https://jeu/invitation?a=1%26b=2"});
    ModelPrincipal::BlocageInvites = true;
    ComportementsPlateforme::InviterUnAmi();
    EXPECT_EQ(opened.size(), 1);
}

TEST_F(Appareil, AMessageTakesThePlaceOfTheLast) {
    // Called before this test has instantiated the message template. It must do no harm, and the
    // message made next starts hidden.
    AffichageTexte::AfficheMessage("sans objet");
    SceneObject& message = *Templates::Instantiate("Cadre/Message");
    auto play = [](float seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::Step();
    };
    EXPECT_FALSE(message.IsActive());
    AffichageTexte::AfficheMessage("a");
    play(1.5f);
    // Replaces "a" 1.5 seconds into its display and brings its own duration of 2 seconds. At 1.9
    // seconds it is still opaque, at 3.1 it has gone, so the time of "a" has no say.
    AffichageTexte::AfficheMessageErreur("b", 2);
    play(1.9f);
    EXPECT_EQ(message.FindChild("Texte")->Get<Text>()->text, "b");
    EXPECT_EQ(message.FindChild("Texte")->Get<Text>()->color.a, 1);
    EXPECT_NEAR(message.Position().y, 0.85f, 0.03f);
    play(1.2f);
    EXPECT_FALSE(message.IsActive());
}

TEST_F(Appareil, TellsWhereItIsOrWhyNot) {
    // Scripted service: each row of the table sets what it allows and how its start ends, and runs
    // shows whether it was left switched on.
    struct Service : LocationService {
        bool permitted = true, on = true, runs = false;
        Status after = Status::Running;
        int frames = 0;  // until it has left its start
        Task<bool> AskPermission() override { co_return permitted; }
        bool IsSwitchedOn() override { return on; }
        void Start(float, float) override { runs = true; }
        void Stop() override { runs = false; }
        // Counts queries, not time: with frames at 120 the first 120 calls report Starting, the
        // later ones the final status.
        Status GetStatus() override { return frames-- > 0 ? Status::Starting : after; }
        Place LastReading() override { return {48.5f, 2.25f}; }
    };
    const struct {
        bool permitted, on;
        LocationService::Status after;
        int frames;
        // Empty for success. The checks below derive the expected latitude from it: 48.5 without
        // an error, otherwise 0.
        const char* error;
    } cases[] = {
        {false, true, LocationService::Status::Running, 0, "LOCATION_PERMISSION_NOT_GRANTED"},
        {true, false, LocationService::Status::Running, 0, "LOCATION_DISABLED"},
        {true, true, LocationService::Status::Running, 120, ""},
        {true, true, LocationService::Status::Failed, 120, "SERVICE_START_FAIL"},
        {true, true, LocationService::Status::Running, 100000, "SERVICE_START_TIMEOUT"},
    };
    for (const auto& row : cases) {
        auto service = std::make_shared<Service>();
        service->permitted = row.permitted;
        service->on = row.on;
        service->after = row.after;
        service->frames = row.frames;
        LocationService::Device = service;
        Task<DeviceLocation> location = DeviceLocation::GetLocation();
        // Allows 960 frames, 16 seconds at 60 a second, so the row that stays in Starting has to
        // give up by itself within that time.
        for (int frame = 0; frame < 16 * 60 && location.IsRunning(); ++frame) Frame::Step();
        // Stops the test here, because a task that is still running has no result to read.
        ASSERT_FALSE(location.IsRunning()) << row.error;
        EXPECT_EQ(location.Result().error, row.error);
        EXPECT_EQ(location.Result().latitude, *row.error ? 0 : 48.5f);
        // Failure and time-out must stop the service just as success does.
        EXPECT_FALSE(service->runs) << row.error;
    }
}
