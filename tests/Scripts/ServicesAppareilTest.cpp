#include <gmock/gmock.h>

#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "Scripts/Comportements/Notifs/ComportementNotifsMobile.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Adverts.h"
#include "engine/device/AppStore.h"
#include "engine/device/Push.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "tests/EnJeu.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::IsSupersetOf, testing::Not, testing::StartsWith;
using Kind = AdvertService::Event::Kind;

namespace {

/// An adverts' service that does what the test says.
struct Service : AdvertService {
    // A zone is Loading from Load until Dire announces an outcome. operator[] creates a zone that
    // is asked for before that.
    std::map<std::string, State> etats;
    std::vector<double> chargements;  // when each load began
    int fermetures = 0;
    // Answers within the call, so the service counts as started before Start returns.
    void Start(const std::string&, const Terms&, std::function<void(bool, std::string)> started) override { started(true, ""); }
    void Load(const std::string& zone, bool) override {
        chargements.push_back(Time::SinceStart());
        etats[zone] = State::Loading;
    }
    State StateOf(const std::string& zone, bool) override { return etats[zone]; }
    void Show(const std::string& zone, bool, const std::string&) override { etats[zone] = State::Playing; }
    // Only counted: the zone stays Playing until the test sends Dismissed, so a late end can be
    // played after a close.
    void Close() override { ++fermetures; }

    // Plays one event of the service. The state changes before told is called, so a listener that
    // asks StateOf at once sees the new one. Kinds such as Shown, Clicked or Completed leave the
    // state alone. The frame stepped at the end lets work left for the next frame happen before
    // the test looks.
    void Dire(Kind kind, bool rewarded = true, const std::string& zone = "z") {
        if (kind == Kind::Loaded) etats[zone] = State::Loaded;
        if (kind == Kind::FailedToLoad || kind == Kind::Dismissed || kind == Kind::FailedToShow) etats[zone] = State::New;
        told({.kind = kind, .rewarded = rewarded, .zone = zone, .network = "reseau", .ecpm = 250, .revenue = 0.5, .currency = "EUR"});
        Frame::Step();
    }
};

class Pubs : public testing::Test {
protected:
    void SetUp() override { Lancer(); }
    void TearDown() override { Program::Unload(); }

    // Starts the program, or starts it again within a test. Each run gets a new Service with no
    // loads recorded, and suite is emptied. vues and repond are kept, so a test that restarts must
    // clear or set them itself.
    void Lancer() {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        // The device must be in place before Initialize, which starts the service.
        AdvertService::Device = service = std::make_shared<Service>();
        AdImplementation::SetIds("z", "z");
        // Leaves the loads to the explicit request below and to retries, so that chargements can
        // be counted.
        AdImplementation::SetAutoLoadAds(false);
        AdImplementation::UserConsentManagedExternaly = true;
        AdImplementation::SetPrivacyConsentType("None");
        suite.clear();
        AdImplementation::SetOnAdWaitToStart(Unowned{[this] { suite += "attend "; }});
        AdImplementation::SetOnAdOpen(Unowned{[this] { suite += "ouvre "; }});
        AdImplementation::SetOnAdClose(Unowned{[this] { suite += "ferme "; }});
        AdImplementation::SetOnAdViewInfos(Unowned{[this](const AdViewInfo& vue, const Action<>& recue) {
            vues.push_back(vue);
            // Calling recue acknowledges the view. With repond false the view stays unacknowledged
            // and is told again at the next start.
            if (repond) recue();
        }});
        AdImplementation::LoadRewarded("z");  // wished before the service has started
        AdImplementation::Initialize();
        Passer(0.1f);
    }
    // Counts sixty frames to a second: 0.1 gives 6 frames.
    static void Passer(float secondes) {
        for (int frame = 0; frame < secondes * 60; ++frame) Frame::Step();
    }
    void Montrer() {
        AdImplementation::ShowRewarded("z", Unowned{[this](bool ok) { suite += ok ? "vue " : "non "; }}, "rw_jetons");
    }
    // Hands over what was noted and empties it, so each expectation sees only what came since the
    // one before.
    std::string Suite() { return std::exchange(suite, {}); }

    std::shared_ptr<Service> service;
    std::string suite;
    std::vector<AdViewInfo> vues;
    bool repond = true;
};

}  // namespace

// Follows a show through refusal, timeout, success and interruption. Each time the player's
// callback must come exactly once, and after "ferme" if the game had been told to wait or open.
TEST_F(Pubs, EachShowHasOneEnd) {
    // The wish made before Initialize was kept and led to a single load.
    ASSERT_EQ(service->chargements.size(), 1u);
    Montrer();
    EXPECT_EQ(Suite(), "non ") << "nothing to wait for unless the game allows it";
    AdImplementation::SetMaxTimeLoadingBeforeShowAd(5);
    Montrer();
    Passer(4.9f);
    EXPECT_EQ(Suite(), "attend ");
    // 4.9 + 0.2 = 5.1 seconds, just past the limit of 5.
    Passer(0.2f);
    EXPECT_EQ(Suite(), "ferme non ");

    Montrer();
    Passer(2);
    service->Dire(Kind::Loaded);
    Passer(0.1f);
    EXPECT_EQ(Suite(), "attend ouvre ");
    // The advert is on screen now, so its zone has nothing left to offer.
    EXPECT_FALSE(AdImplementation::HasRewardedAvailableForZone("z"));
    // The second Dismissed must add nothing: one "ferme" and one "vue".
    for (Kind kind : {Kind::Shown, Kind::Completed, Kind::Dismissed, Kind::Dismissed}) service->Dire(kind);
    EXPECT_EQ(Suite(), "ferme vue ");

    // Without Completed, both ends count as not watched. "attend" is missing because the advert
    // was loaded before the show.
    for (Kind fin : {Kind::Dismissed, Kind::FailedToShow}) {
        service->Dire(Kind::Loaded);
        Montrer();
        service->Dire(fin);
        EXPECT_EQ(Suite(), "ouvre ferme non ");
    }
}

TEST_F(Pubs, TheGameStartsAgainUnderAnAdvert) {
    service->Dire(Kind::Loaded);
    Montrer();
    service->Dire(Kind::Shown);
    // The reset closes the advert on screen and reports "ferme", but drops the callback of the
    // show: neither "vue" nor "non" follows.
    StaticManager::ResetStatics();
    EXPECT_EQ(Suite(), "ouvre ferme ") << "nobody of the new session is told";
    EXPECT_EQ(service->fermetures, 1);
    // The end of the old advert arrives after the reset. It must not disturb the next load.
    service->Dire(Kind::Dismissed);
    service->Dire(Kind::Loaded);
    EXPECT_TRUE(AdImplementation::HasRewardedAvailableForZone("z"));

    // The advert is loaded at this point, so only the failing form can be what ends this show with
    // "non".
    AdImplementation::SetMustShowGDPRFormFunction([] { return true; });
    AdImplementation::SetGDPRFormFunction([](const Action<bool>&) { throw Failure("no form"); });
    Montrer();
    EXPECT_EQ(Suite(), "non ") << "a form that fails ends it too";
}

TEST_F(Pubs, FailedLoadsAreTriedAgainLaterAndLater) {
    for (int i = 0; i < 3; ++i) {
        service->Dire(Kind::FailedToLoad);
        // Just longer than the third wait of 15 seconds, so each retry has begun before the next
        // failure is told.
        Passer(15.2f);
    }
    service->Dire(Kind::Loaded);
    service->Dire(Kind::FailedToLoad);
    Passer(5.2f);
    const auto& quand = service->chargements;
    ASSERT_EQ(quand.size(), 5u);
    EXPECT_NEAR(quand[1] - quand[0], 5, 0.3);
    EXPECT_NEAR(quand[2] - quand[1], 20, 0.6) << "ten seconds after the failure";
    EXPECT_NEAR(quand[4] - quand[3], 5, 0.6) << "a success starts the count again";
}

// A view is kept across restarts until its callback is acknowledged. The first advert is watched
// to its end, the second is still open when the program is unloaded.
TEST_F(Pubs, ViewsAreReportedUntilTheServerHasThem) {
    repond = false;
    service->Dire(Kind::Loaded);
    Montrer();
    for (Kind kind : {Kind::Shown, Kind::Clicked, Kind::Earned, Kind::Completed, Kind::Dismissed}) service->Dire(kind);
    service->Dire(Kind::Loaded);
    Montrer();
    service->Dire(Kind::Shown);
    // The second view is not reported while its advert is still open.
    ASSERT_EQ(vues.size(), 1u);
    EXPECT_TRUE(vues[0].Complete);
    EXPECT_EQ(vues[0].NbClicks, 1);
    // The service gives 250, the view holds 2.5: a hundredth of it. The revenue passes unchanged.
    EXPECT_EQ(vues[0].eCPM, 2.5);
    EXPECT_EQ(vues[0].Revenus, 0.5);

    vues.clear();
    repond = true;
    Lancer();  // the program died under the second one
    // The unacknowledged first view comes again, together with the one cut off, which is not
    // complete.
    ASSERT_EQ(vues.size(), 2u);
    EXPECT_TRUE(vues[0].Complete);
    EXPECT_FALSE(vues[1].Complete);
    vues.clear();
    Lancer();
    EXPECT_THAT(vues, IsEmpty());
}

/// The stand-ins, played like a player does.
class DoubluresTest : public EnJeu {
protected:
    /// Touches what is called so in the open window.
    static bool Toucher(const std::string& nom) {
        // Gives the window half a second to come up. The result is false if none is open or if no
        // touch area has that name.
        Passer(0.5);
        Ref<FenetreDoublure> fenetre = FenetreDoublure::Ouverte();
        if (!fenetre) return false;
        Ref<Camera> camera = fenetre->Object().Parent()->GetInChildren<Camera>();
        for (const auto& area : fenetre->Object().GetAll<TouchArea>(false)) {
            if (area->Object().name != nom) continue;
            // The area lies in the scene, input is in screen coordinates, so its position goes
            // through the camera that shows the window.
            Vec3 ou = camera->ToScreen(area->Object().Position());
            Input::Press(ou.x, ou.y);
            // Frames must pass between press and release, or the game would not see two separate
            // steps.
            Passer(0.1);
            Input::Release();
            Passer(0.1);
            return true;
        }
        return false;
    }
    // Empties the record as it reads it, so a second call tells only what was heard since.
    static std::vector<std::string> Entendu() { return std::exchange(Doublures::Entendu(), {}); }
};

// The same video is shown twice: left early it brings nothing, watched for nine seconds and then
// closed it changes the number of tokens.
TEST_F(DoubluresTest, AVideoBringsTokensWhenItIsWatchedToItsEnd) {
    AdImplementation::SetOnAdOpen(&ModelVideoAds::OnAdStart);
    AdImplementation::SetOnAdClose(&ModelVideoAds::OnAdStop);
    GameController::InitAds();
    ModelVideoAds::PreloadVideoRewardedJetons();
    ASSERT_TRUE(Attendre([] { return ModelVideoAds::CanShowRewardedJetons(); }));
    int avant = ModelJoueur::jetons = 3;
    std::string fins;
    auto montrer = [&] { ModelVideoAds::ShowRewardedJetons(Unowned{[&](bool vue) { fins += vue ? "vue " : "non "; }}); };
    montrer();
    EXPECT_TRUE(ModelVideoAds::AdPlaying);
    EXPECT_TRUE(Toucher("Quitter"));
    EXPECT_TRUE(Attendre([&] { return fins == "non "; }));
    EXPECT_FALSE(ModelVideoAds::AdPlaying);
    EXPECT_EQ(ModelJoueur::jetons, avant);

    ASSERT_TRUE(Attendre([] { return ModelVideoAds::CanShowRewardedJetons(); }));
    montrer();
    Passer(9);
    EXPECT_TRUE(Toucher("Bouton"));
    EXPECT_TRUE(Attendre([&] { return fins == "non vue "; }));
    // Only the change is checked here, not how many tokens a video is worth.
    EXPECT_NE(ModelJoueur::jetons, avant);
    EXPECT_FALSE(FenetreDoublure::Ouverte());
    EXPECT_EQ(Log::UnhandledCount(), 0);
}

// Goes from a required form to a partial consent, then to another account on the same device, and
// at last to a form that stays silent.
TEST_F(DoubluresTest, ConsentIsAskedOnceAndStaysOnTheDevice) {
    using Plateforme = GoogleUserMessagingPlatform;
    Doublures::Choisir("Consentement=Requis");
    Plateforme::Initialize({});
    EXPECT_TRUE(Plateforme::IsFormRequired());
    EXPECT_FALSE(Plateforme::CanShowAds());
    int fermes = 0;
    for (int i = 0; i < 2; ++i) Plateforme::ShowForm(Unowned{[&] { ++fermes; }});
    EXPECT_TRUE(Toucher("Partie"));
    EXPECT_EQ(fermes, 2) << "one form, and all who asked are told";
    EXPECT_FALSE(Plateforme::IsFormRequired());
    EXPECT_TRUE(Plateforme::CanShowAds());
    // The partial choice allows adverts but not personalised ones, and differs from vendor to
    // vendor.
    EXPECT_FALSE(Plateforme::CanShowPersonalizedAds());
    EXPECT_TRUE(Plateforme::GetConsentForVendor(Plateforme::Google));
    EXPECT_FALSE(Plateforme::GetConsentForAdditional(Plateforme::Singular));

    Entrer(true);  // another account
    Doublures::Choisir("Consentement=Requis");
    Plateforme::Initialize({});
    EXPECT_EQ(Plateforme::ConsentStatus, ConsentStatus::OBTAINED);

    Doublures::Choisir("Consentement=Muet");
    Plateforme::ShowForm(Unowned{[&] { ++fermes; }});
    // No form after 9.5 seconds is still a wait; at 10.5 the caller is told, so the limit lies
    // between the two.
    Passer(9.5);
    EXPECT_EQ(fermes, 2);
    Passer(1);
    EXPECT_EQ(fermes, 3) << "a form that never comes up counts as closed";
}

// A refusal makes the update available again. An acceptance starts a download that is unfinished
// after about four seconds and ready about two seconds later.
TEST_F(DoubluresTest, UpdatesAreFetchedWhileThePlayerPlays) {
    Doublures::Choisir("MiseAJour=Disponible");
    AutoUpdater::Init();
    Passer(0.5);
    EXPECT_TRUE(AutoUpdater::UpdateAvailable);
    AutoUpdater::ProposeUpdateFlexible();
    EXPECT_FALSE(AutoUpdater::UpdateAvailable) << "nobody is asked again meanwhile";
    EXPECT_TRUE(Toucher("Non"));
    Passer(0.5);
    EXPECT_TRUE(AutoUpdater::UpdateAvailable) << "the store still has it";
    AutoUpdater::ProposeUpdateFlexible();
    EXPECT_TRUE(Toucher("Oui"));
    Passer(4);
    EXPECT_FALSE(AutoUpdater::InstallAvailable);
    Passer(2);
    EXPECT_TRUE(AutoUpdater::InstallAvailable);

    Task<bool> rien = AutoUpdater::StartUpdateImmediate();
    Passer(0.1);
    // The result may be read only once the task has ended, hence the assertion before it.
    ASSERT_FALSE(rien.IsRunning());
    EXPECT_FALSE(rien.Result());
}

// A purchase and an event are sent before the service has started. They must outlast a restart, go
// out after Init, and not go out again in the run after that.
TEST_F(DoubluresTest, ReportsWaitForConsentAndSurviveTheProgram) {
    serveur.Ordonner("attribution", "1");
    Entrer();
    AttributionProvider::SendPurchase("EUR", 4.99f);
    AttributionProvider::SendEvent("niveau_5");
    Entrer();  // before the service could start
    Scene::Create("Mesures").Add<AttributionProvider>();
    EXPECT_THAT(Entendu(), Not(Contains(StartsWith("attribution"))));
    AttributionProvider::Init();
    auto entendu = Entendu();
    // Guards the two indexed reads below. The order is fixed only for these first two; the kept
    // reports may follow in any order.
    ASSERT_GE(entendu.size(), 6u);
    EXPECT_EQ(entendu[0], "attribution");
    EXPECT_EQ(entendu[1], "attribution partage oui");
    EXPECT_THAT(entendu, IsSupersetOf({"attribution login", "attribution niveau_5", "attribution achat 4.99 EUR"}));
    Passer(1);
    EXPECT_THAT(Entendu(), ElementsAre("analytics accord 11111", StartsWith("analytics joueur"), "analytics login"));
    Entrer();
    Scene::Create("Mesures").Add<AttributionProvider>();
    AttributionProvider::Init();
    EXPECT_THAT(Entendu(), Not(Contains(HasSubstr("achat")))) << "told once";
}

// A registration address is sent to the server once, remembered over a restart, and sent again
// only when it changes. The end of the test covers links carried by messages.
TEST_F(DoubluresTest, TheServerLearnsWherePushMessagesGo) {
    notifs = true;
    Entrer(true);
    ComportementNotifsMobile::SendNotifIDToServer();
    auto connue = [] { return std::string(PreferencesJoueur::NotifRegID); };
    EXPECT_TRUE(Attendre([&] { return !connue().empty(); }));
    const int envois = requetes.nbActions;
    ComportementNotifsMobile::SendNotifIDToServer();
    EXPECT_TRUE(Repos());
    EXPECT_EQ(requetes.nbActions, envois) << "it knows";

    const std::string avant = connue();
    // Entering again reads the saved preferences, so the address must be saved first.
    PreferencesJoueur::Save();
    Entrer();
    EXPECT_EQ(connue(), avant);
    Doublures::Choisir("Notifs=Changeantes");
    ComportementNotifsMobile::StartNotifs();
    ComportementNotifsMobile::SendNotifIDToServer();
    EXPECT_TRUE(Attendre([&] { return connue() != avant; })) << "a new address goes out at once";

    // Static, so the listener can write to it without a capture and it outlives the test body.
    static std::string lien;
    DeepLinking::StartListening([](const std::string& recu) {
        lien = recu;
        return true;
    });
    PushService::Device->message({false, {{"dlink", "caverne"}}});
    EXPECT_EQ(lien, "") << "it came while he plays";
    // The flag is what differs from the message before: with true the link is passed on, and the
    // bare value arrives wrapped in the game's own link form.
    PushService::Device->message({true, {{"dlink", "caverne"}}});
    EXPECT_EQ(lien, "gz://gzlink/?gzlink=caverne");
}
