#include "Scripts/Actions/EnvoiServeur.h"

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"

static constexpr float ALPHA = 0.3f;

void EnvoiServeur::Envoyer(std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    request->callback_empty = onComplete;
    ControllerExternalData::SendAction(std::move(request));
}

static void EnvoyerPuisMasquer(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    EnvoiServeur::Envoyer(std::move(request), Unowned{[overlay, onComplete] {
        ScreenLoader::HideOverlay(overlay);
        onComplete();
    }});
}

void EnvoiServeur::SousOverlay(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete) {
    ScreenLoader::ShowOverlay(overlay, ALPHA);
    EnvoyerPuisMasquer(overlay, std::move(request), onComplete);
}

void EnvoiServeur::SousOverlayInvisible(const std::string& overlay, std::shared_ptr<PHP_Base> request,
                                        const Action<>& onComplete) {
    ScreenLoader::ShowOverlay(true, overlay, true, true, ALPHA);
    EnvoyerPuisMasquer(overlay, std::move(request), onComplete);
}
