#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "engine/core/Wait.h"
#include "tests/visite/Road.h"

static constexpr const char* MESSAGES = "gz://gzlink/?gzlink=message";

/// One that starts the game waits for its first screen.
static Task<> Play() {
    Order("joueur", "niveau 2 billes 40 gold 5000 amis 2");
    DeepLinking::OnDeepLink(MESSAGES);
    co_await Tap("Accepter");
    co_await Tap("Lire le message");
    co_await TakePicture("messages");
    co_await Tap("Contenu/Fermer");
    co_await Gone("Contenu/Fermer");
    co_await EnterGame();

    if (ModelAmis::GetAmiFromNoJoueur(5)) Fail("they are friends already");
    DeepLinking::OnDeepLink("https://www.grumbo.example/invitation?ami=5005");
    co_await Rest();
    if (!ModelAmis::GetAmiFromNoJoueur(5)) Fail("the invitation made no friend");

    Order("issue", "tirelire");
    co_await Tap("Gauche");
    co_await Seconds(1);
    DeepLinking::OnDeepLink(MESSAGES);
    co_await Tap("Contenu/Fermer", 120);
    co_await Reach("Gauche", 120);

    for (const char* bad : {"gz://gzlink/?gzlink=delete_account", "gz://x/?ami=1&ami=2", "gz://?=&&&=?|^", "https://[", "%%%",
                            "gz://x/?id_recompense=%00%FF' OR 1=1", "gz://x/?adjust_deeplink=%zz"}) {
        DeepLinking::OnDeepLink(bad);
        co_await Rest();
    }
    co_await Reach("Gauche");
}

static const Road road{"links", "links that start the game, come to its home screen and into a launch, and bad ones", "", {Play},
                       {"[ComportementLogin] OnDeepLinkReceived", "[DeeplinkNavigation] Goto"}};
