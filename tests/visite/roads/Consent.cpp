/*
 * Two starts in turn: the first refuses adverts and plays on, the second expects CanShowAds to be
 * false still, then allows them in the settings and expects it to turn true.
 */
#include <cstdlib>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "tests/visite/Road.h"

static Task<> Refuse() {
    setenv("PUSHER_DEVICE", "Consentement=Requis", 1);  // for the next start; the first has begun
    Doublures::Choisir("Consentement=Requis");
    GoogleUserMessagingPlatform::Initialize({});
    co_await Tap("Accepter");
    co_await Tap("Contenu/Rien");
    co_await EnterGame();
}

static Task<> IsNotAskedAgain() {
    co_await EnterGame();
    if (GoogleUserMessagingPlatform::CanShowAds()) Fail("the refusal is forgotten");
    co_await OpenHunt();
    co_await Tap("Panneau/Reglages");
    co_await Tap("Mes choix de pubs");
    co_await Tap("Contenu/Tout");
    // The answer is checked only once this button is there, not straight after the tap.
    co_await Reach("Contenu/Fermer");
    if (!GoogleUserMessagingPlatform::CanShowAds()) Fail("the settings did not change what was answered");
}

static const Road road{"consent", "a device that must ask what adverts may know: refused, not asked again, and changed in the settings", "", {Refuse, IsNotAskedAgain}};
