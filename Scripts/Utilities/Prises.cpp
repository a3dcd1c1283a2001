#include "Scripts/Utilities/Prises.h"

#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"

static int nombre = AtLoad(nombre);  // each has a key of its own: one that ends uncovers no other

Task<> RetenirDoigtHatif(float arrivee) {
    constexpr float REPOS = 0.4f;
    const CouvreEcran couvre("arrivee_" + std::to_string(++nombre), 0);
    co_await Seconds(arrivee);
    for (float repos = 0; repos < REPOS; repos = Input::AnythingWentDown() ? 0 : repos + Time::Delta()) co_await NextFrame();
}
