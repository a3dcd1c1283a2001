/*
 * Holds the current promotion and loads its picture for the tasks that ask for it. They share one
 * download slot: its address marks it as busy, and clearing that address lets the waiting tasks go
 * on. The finished picture is kept with its address, so a later call for the same one needs no
 * download.
 */
#include "Scripts/Boutique/ModelAchatPromos.h"

#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/core/Wait.h"

using M = ModelAchatPromos;

int M::HeureFinPromo = AtLoad(HeureFinPromo);
int M::NumPromo = AtLoad(NumPromo, -1);
int M::PalierPromo = AtLoad(PalierPromo, -1);
std::string M::UrlImage = AtLoad(UrlImage);

static struct {
    ImageLoader loader;
    std::string loading, loaded;  // addresses; none when no download runs, or no picture is there
    Shared<Sprite> image;
} banniere = AtLoad(banniere);

PROGRAM_LOAD(ModelAchatPromos) { StaticManager::AddResetStaticAction(&ModelAchatPromos::CancelLoadingImage); }

void M::FromServer(const Json& offres_achat_promos) {
    HeureFinPromo = ExtensionsDico::GetInt(offres_achat_promos, "fin_promo");
    NumPromo = ExtensionsDico::GetInt(offres_achat_promos, "num_promo");
    PalierPromo = ExtensionsDico::GetInt(offres_achat_promos, "palier_promo");
    UrlImage = ExtensionsDico::GetString(offres_achat_promos, "url_image");
}

int M::TempsRestant() {
    // Any one of the three missing means no promotion, so an end time alone is not enough.
    return HeureFinPromo < 1 || NumPromo < 0 || PalierPromo < 1 ? 0 : ModelPrincipal::GetTempsRestantTo(HeureFinPromo);
}

static void OnCompleteLoadImage(Shared<Texture> texture) {
    // A picture that failed to load, or whose promotion was replaced during the download, is
    // dropped.
    if (banniere.loading == M::UrlImage && texture) {
        banniere.loaded = M::UrlImage;
        banniere.image = SpriteUtils::Create(texture);
    }
    // Done in either case: left filled, the address would keep tasks waiting for the slot.
    banniere.loading.clear();
}

Task<Shared<Sprite>> M::GetImagePromo() {
    if (UrlImage.empty()) co_return nullptr;
    while (!banniere.loading.empty()) co_await NextFrame();
    if (banniere.image && banniere.loaded == UrlImage) co_return banniere.image;

    banniere.image = nullptr;
    banniere.loaded.clear();
    // Set before the loader gets the job, so that the callback finds its address already there.
    banniere.loading = UrlImage;
    banniere.loader.AddToLoad(UrlImage, &OnCompleteLoadImage);
    while (!banniere.loading.empty()) {
        if (banniere.loading != UrlImage) co_return nullptr;
        co_await NextFrame();
    }
    // Null when the load failed or was cancelled.
    co_return banniere.image;
}

void M::CancelLoadingImage() {
    banniere.loading.clear();
    banniere.loaded.clear();
    banniere.image = nullptr;
    banniere.loader.RemoveAll();
}
