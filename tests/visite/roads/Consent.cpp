#include <cstdlib>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "tests/visite/Road.h"

static Task<> Refuse() {
    setenv("PUSHER_DEVICE", "Consentement=Requis", 1);  // for the next start; the first has begun
    Doublures::Choisir("Consentement=Requis");
    GoogleUserMessagingPlatform::Initialize({});
    co_await Tap("Accepter");
    co_await Tap("Tout refuser");
    co_await EnterGame();
}

static Task<> IsNotAskedAgain() {
    co_await EnterGame();
    if (GoogleUserMessagingPlatform::CanShowAds()) Fail("the refusal is forgotten");
}

static const Road road{"consent", "a device that must ask what adverts may know: refused, and not asked again", "", {Refuse, IsNotAskedAgain}};
