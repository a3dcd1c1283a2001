/*
 * Turns the store's callback into a task that looks at a shared, at first empty result until it is
 * filled.
 */
#include "Scripts/ComportementByDevice/AndroidInAppReview.h"

#include <optional>

#include "engine/core/Wait.h"
#include "engine/device/AppStore.h"

Task<bool> AndroidInAppReview::OpenAppReview() {
    auto fini = std::make_shared<std::optional<bool>>();
    AppStore::Device->AskForReview(Unowned{[fini](bool ok) { *fini = ok; }});
    while (!*fini) co_await NextFrame();
    co_return **fini;
}
