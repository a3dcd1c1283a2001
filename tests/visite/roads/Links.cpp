/*
 * Passes links straight to DeepLinking::OnDeepLink at different moments and checks on screen and
 * in the player's models what they bring. The first road is one long run from the first screen
 * over the home screen into the game and a launch, with malformed links last; friends, tokens and
 * used codes carry over from step to step. Its confirmation addresses are read from a page of the
 * local server. The second road sends a reward a little later each time the title screen is left.
 */
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Wait.h"
#include "engine/net/Http.h"
#include "server/ServeurLocal.h"
#include "tests/visite/Play.h"

static constexpr const char* MESSAGES = "gz://gzlink/?gzlink=message";

/// What the game sent the player by mail, to confirm his address.
static Task<std::string> Letter() {
    HttpRequest page(Server().Adresse() + "controle");
    page.Send();
    while (!page.Done()) co_await NextFrame();
    // The last such address on the page counts, cut off before the next double quote. The page
    // must hold one: substr throws when rfind finds nothing.
    const size_t start = page.Body().rfind("email_valid.php");
    co_return Server().Adresse() + page.Body().substr(start, page.Body().find('"', start) - start);
}

static std::string Thanks() { return ModelJoueur::Langue() == "fr" ? "Votre adresse est validée" : "Your address is confirmed"; }

/// One that starts the game waits for its first screen.
static Task<> Play() {
    Order("joueur", "niveau 2 billes 19 gold 5000 amis 2");
    DeepLinking::OnDeepLink(MESSAGES);
    co_await Tap("Accepter");
    co_await Tap("Lire le message");
    co_await TakePicture("messages");
    co_await Tap("Contenu/Fermer");
    co_await Gone("Contenu/Fermer");

    // Counters and header come only with the game
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=PERLES");
    co_await Tap("Récolter");
    co_await Gone("Récolter");
    DeepLinking::OnDeepLink(co_await Letter());
    co_await See(Thanks());
    co_await EnterGame();

    // The link's 5005 means player 5, as 5006 means player 6 further down. Asking beforehand
    // proves that the link made the friend.
    if (ModelAmis::GetAmiFromNoJoueur(5)) Fail("they are friends already");
    DeepLinking::OnDeepLink("https://www.grumbo.example/invitation?ami=5005");
    co_await Rest();
    if (!ModelAmis::GetAmiFromNoJoueur(5)) Fail("the invitation made no friend");

    // Rewards and letters; the second link of a reward brings nothing more
    const int tokens = ModelJoueur::jetonsTotal();
    DeepLinking::OnDeepLink("https://www.grumbo.example/cadeau?code_recompense=GROIN");
    co_await Tap("Récolter");
    co_await Rest();
    if (ModelJoueur::jetonsTotal() <= tokens) Fail("the code in the link brought nothing");
    DeepLinking::OnDeepLink("utm_source=recompense_externe&utm_medium=bienvenue");
    co_await Rest();
    DeepLinking::OnDeepLink(co_await Letter());
    co_await See(Thanks());
    DeepLinking::OnDeepLink("gz://gzlink/?gzlink=RateUs");
    DeepLinking::OnDeepLink("https://www.grumbo.example/");
    co_await Rest();

    Order("issue", "tirelire");
    co_await Tap("Gauche");
    co_await Seconds(1);
    DeepLinking::OnDeepLink("gz://friend_request/?ami=5006");
    DeepLinking::OnDeepLink("gz://recompense_externe/?code_recompense=BOUCLIER");
    // Both links arrive one second into the launch, so the reward gets up to 120 to appear. The
    // friend is looked up only after that.
    co_await Tap("Récolter", 120);
    co_await Gone("Récolter");
    DeepLinking::OnDeepLink(MESSAGES);
    co_await Tap("Contenu/Fermer", 120);
    if (!ModelAmis::GetAmiFromNoJoueur(6)) Fail("the second invitation made no friend");
    co_await Reach("Gauche", 120);

    // Unknown orders, a key given twice, empty keys, a cut-off address and broken percent escapes:
    // none may stop the game, so the launch button must still be within reach afterwards.
    for (const char* bad : {"gz://gzlink/?gzlink=delete_account", "gz://x/?ami=1&ami=2", "gz://?=&&&=?|^", "https://[", "%%%",
                            "gz://x/?id_recompense=%00%FF' OR 1=1", "gz://x/?adjust_deeplink=%zz"}) {
        DeepLinking::OnDeepLink(bad);
        co_await Rest();
    }
    co_await Reach("Gauche");
}

static const Road road{"links", "links that start the game, come to its home screen and into a launch, and bad ones", "", {Play}, {"the address names"}};

/// At any moment while the title screen goes.
static Task<> WhileTheTitleGoes() {
    // The number is the delay in seconds between leaving the title and the link. Each round has
    // its own code, because a reward's second link brings nothing to collect. The first entry is
    // spelled as a std::pair to give the list its type.
    for (const auto& [code, after] : {std::pair("GROIN", 0.), {"PERLES", 0.3}, {"BOUCLIER", 0.7}, {"TIRELIRE", 1.2}}) {
        co_await Leave(600);
        co_await Tap("Jouer");
        co_await Seconds(after);
        DeepLinking::OnDeepLink(std::string("gz://recompense_externe/?code_recompense=") + code);
        co_await Tap("Récolter");
        co_await Gone("Récolter");
        co_await Reach("Droite");
    }
}

static const Road titleGoes{"links_title", "rewards come while the title screen is left", "niveau 2 billes 19 compte 1", {WhileTheTitleGoes}};
