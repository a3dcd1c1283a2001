/*
 * Feeds links to ComportementLogin::OnDeepLinkReceived and watches what comes of them: pages
 * opened, friends made, gold changed. The fixture replaces the browser's opener with one that only
 * notes the page, and Pages hands out the notes and empties them. In these tests true means the
 * link is done with, and false that a request was started for it, whose answer must be waited for.
 */
#include <gmock/gmock.h>
#include <httplib.h>

#include <thread>

#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/device/Browser.h"
#include "tests/EnJeu.h"

using namespace testing;

// Outside the fixture because the opener is a lambda that captures nothing.
static std::vector<std::string> pages;

/// Links from outside, and what they do to a player who is logged in.
class LiensTest : public EnJeu {
protected:
    void SetUp() override {
        EnJeu::SetUp();
        Browser::SetOpener([](const std::string& page) {
            pages.push_back(page);
            return true;
        });
    }
    static bool Recu(const std::string& link) { return ComportementLogin::OnDeepLinkReceived(link); }
    std::vector<std::string> Pages() { return std::exchange(pages, {}); }
    // Cuts the last email_valid.php link out of the server's control page, up to the closing
    // quote. If the page has none, rfind gives npos and substr throws, which ends the test.
    std::string CodeEmail() {
        HttpRequest page(serveur.Adresse() + "controle");
        page.Send();
        Attendre([&] { return page.Done(); });
        const size_t debut = page.Body().rfind("email_valid.php");
        std::string lien = page.Body().substr(debut, page.Body().find('"', debut) - debut);
        return serveur.Adresse() + lien;
    }
};

TEST_F(LiensTest, EachOpensWhatItNamesAndNothingElse) {
    const std::string site = serveur.Adresse();
    // A link inside adjust_deeplink is decoded once and then followed, but not a second time. The
    // name fb_connect.php leads to the data deletion page.
    const struct {
        std::string link;
        std::vector<std::string> pages;
    } cases[] = {
        {"https://exemple.test/bonjour", {"https://exemple.test/bonjour"}},
        {"http://exemple.test/bonjour", {}},
        {"https://exemple.test/email/piege", {"https://exemple.test/email/piege"}},  // not the game's: only a page
        {"gz://gzlink/?gzlink=facebook_data_deletion_status.php", {site + "facebook_data_deletion_status.php"}},
        {"gz://x/?adjust_deeplink=gz%3A%2F%2Fgzlink%2F%3Fgzlink%3Dfb_connect.php", {site + "facebook_data_deletion_status.php"}},
        {"gz://x/?adjust_deeplink=https%3A%2F%2Fa.test%2F", {"https://a.test/"}},
        {"gz://x/?adjust_deeplink=gz%3A%2F%2Fx%2F%3Fadjust_deeplink%3Dhttps%253A%252F%252Fa.test%252F", {}},  // one inside another
        {"gz://gzlink/?gzlink=logout", {}},
        {site + "controle?ouvrir=email/", {}},
        {"gz://x/?ami=1&ami=2", {}},
        {"utm_source=store&utm_medium=organic", {}},
        {"  ", {}},
    };
    for (const auto& c : cases) {
        EXPECT_TRUE(Recu(c.link)) << c.link;
        EXPECT_EQ(Pages(), c.pages) << c.link;
    }
    // None of these links may have left a request under way, not even those that open no page.
    EXPECT_FALSE(requetes.actionActu);
}

TEST_F(LiensTest, AnInvitationMakesAFriendOnce) {
    ASSERT_FALSE(ModelAmis::GetAmiFromNoJoueur(5));
    EXPECT_FALSE(Recu("gz://friend_request/?ami=5005&gzlink=message"));
    EXPECT_TRUE(Recu("gz://friend_request/?ami=5005&gzlink=message")) << "the same within two seconds";
    ASSERT_TRUE(Repos());
    EXPECT_TRUE(ModelAmis::GetAmiFromNoJoueur(5));
}

TEST_F(LiensTest, ARequestThatFailsIsTriedTwice) {
    const std::string link = "utm_source=recompense_externe&utm_medium=bienvenue";
    // Each round unloads the program before an answer can come, and still the third call says the
    // link is done. So the number of tries has to outlive the program.
    for (bool fini : {false, false, true}) {
        EXPECT_EQ(Recu(link), fini);
        Program::Unload();  // before the answer
        Entrer();
    }
}

TEST_F(LiensTest, AConfirmedAddressBringsOnlyItsOwnPlayer) {
    const std::string mine = CodeEmail();
    // A value the server would not send serves as a mark: once gold differs from -5, the answer
    // has reached the model.
    ModelJoueur::gold = -5;
    EXPECT_FALSE(Recu(mine));
    ASSERT_TRUE(Attendre([] { return ModelJoueur::gold != -5; }));
    ModelJoueur::gold = -5;
    ++ModelJoueur::IDJoueur;  // another player reads his post on this device
    // Longer than the two seconds in which the same link counts as a repeat and is not sent again.
    Passer(3);
    EXPECT_FALSE(Recu(mine));
    Passer(1);
    // Only when no request is running does an unchanged gold prove that the answer was ignored and
    // not merely late.
    Attendre([] { return Http::Running() == 0; });
    EXPECT_EQ(ModelJoueur::gold, -5);
}

TEST_F(LiensTest, AnAddressIsNotConfirmedByAnotherSite) {
    httplib::Server site;
    site.set_keep_alive_max_count(1);
    // The port has to be bound before the thread listens, and its number is needed for the
    // redirect and for URL_SITE.
    const std::string port = std::to_string(site.bind_to_any_port("127.0.0.1"));
    site.Get("/email_valid.php", [&](const httplib::Request&, httplib::Response& reponse) { reponse.set_redirect("http://localhost:" + port + "/autre"); });
    site.Get("/autre", [](const httplib::Request&, httplib::Response& reponse) {
        // Apart from where it comes from, the answer is in order: status OK and the player's own
        // number. If it were accepted, gold would become 999.
        const Json joueur = Json::Object({{"gold", 999}});
        reponse.set_content(Json::Object({{"status", "OK"}, {"no_joueur", ModelJoueur::IDJoueur}, {"data_joueur", joueur}}).Write(), "application/json");
    });
    // No ASSERT may stand between here and the join: returning early would destroy a thread that
    // can still be joined, which ends the whole process. At the end stop comes before join, since
    // listening does not return by itself.
    std::thread fil([&] { site.listen_after_bind(); });
    ParamServeur::URL_SITE = "http://127.0.0.1:" + port + "/";
    ModelJoueur::gold = 5;
    EXPECT_FALSE(Recu(ParamServeur::URL_SITE + "email_valid.php?code=1"));
    Passer(0.1);
    Attendre([] { return Http::Running() == 0; });
    Passer(0.1);
    EXPECT_EQ(ModelJoueur::gold, 5);
    site.stop();
    fil.join();
}
