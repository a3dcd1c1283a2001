/*
 * Sends requests to the server, either bare or beneath a screen overlay that lasts until the
 * reply. The overlay variants share EnvoyerPuisMasquer, which wraps the caller's completion.
 */
#include "Scripts/Actions/EnvoiServeur.h"

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/SetTimeout.h"

static constexpr float ALPHA = 0.3f;

void EnvoiServeur::Envoyer(std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    // Set before sending, because the request is moved away on the next line.
    request->callback_empty = onComplete;
    ControllerExternalData::SendAction(std::move(request));
}

static void EnvoyerPuisMasquer(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    // The overlay's name is captured by value, as the caller's string may be gone when the reply
    // comes. Hiding comes before onComplete, so an overlay of the same name shown there stays up.
    EnvoiServeur::Envoyer(std::move(request), Unowned{[overlay, onComplete] {
        ScreenLoader::HideOverlay(overlay);
        onComplete();
    }});
}

void EnvoiServeur::SousOverlay(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    ScreenLoader::ShowOverlay(overlay, ALPHA);
    EnvoyerPuisMasquer(overlay, std::move(request), onComplete);
}

void EnvoiServeur::Acheter(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    SousOverlay(overlay, std::move(request), Unowned{[onComplete] {
        static constexpr const char* FAIT = "achat_fait";
        constexpr float DOUBLE_TAP = 0.5f;
        ScreenLoader::ShowOverlay(true, FAIT);
        SetTimeout::AddUnscaled([] { ScreenLoader::HideOverlay(FAIT); }, DOUBLE_TAP);
        // Runs at once, while the achat_fait overlay still covers the screen.
        onComplete();
    }});
}

void EnvoiServeur::SousOverlayInvisible(const std::string& overlay, std::shared_ptr<PHP_Base> request,
                                        const Action<>& onComplete) {
    ScreenLoader::ShowOverlay(true, overlay, true, true, ALPHA);
    EnvoyerPuisMasquer(overlay, std::move(request), onComplete);
}
