/*
 * Fetches bundles through AssetPacks::Store and loads atlases from them for those who ask.
 * RequestAtlas parks a request for a level too far ahead, answers from the cache, or adds the
 * caller to those waiting for one shared load. LoadAssetFromBundle fetches the bundle if needed,
 * fills the cache and answers them; old entries are swept out later. The state is in etat and
 * needs a living component: without one, Init is postponed and requests are dropped.
 */
#include "Scripts/ComportementByDevice/AtlasLoader.h"

#include <fmt/format.h>

#include <map>
#include <set>

#include "Scripts/ComportementByDevice/AssetPacks.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(AtlasLoader, Component) {}

bool AtlasLoader::IsReady = AtLoad(IsReady), AtlasLoader::CanStartView = AtLoad(CanStartView),
     AtlasLoader::IsSideLoadLoading = AtLoad(IsSideLoadLoading);
float AtlasLoader::LoadingProgress = AtLoad(LoadingProgress);

namespace {

// EN_JEU is the bundle that Init fetches, and the one assumed for assets without a known bundle.
constexpr char EN_JEU[] = "assets_in_app", PUSHER[] = "AtlasPusher_";

struct CachedSpriteAtlas {
    Shared<Texture> Atlas;
    double LastUsedTime = 0;  // game time
};

struct {
    Ref<AtlasLoader> Instance;
    bool InitWaiting = false;  // for the component
    // BundleLoading makes other fetches wait, so that bundles come one after another.
    bool BundleLoading = false, IsSideLoadLoaded = false;
    // Counts loads under way, including those of LoadImage, which have no entry in LoadingAtlas.
    int LoadingCount = 0;
    std::set<std::string> Bundles;  // that are here
    std::map<std::string, CachedSpriteAtlas> LoadedAtlas;
    std::map<std::string, std::vector<Atlas::Answer>> LoadingAtlas;  // who waits for them
    std::vector<std::pair<std::string, Atlas::Answer>> UnautorisedAtlases;
} etat = AtLoad(etat);

bool CanLoadAtlas(const std::string& name) {
    constexpr int D_AVANCE = 2;  // levels
    if (!name.starts_with(PUSHER) || VariablesGlobales::MiniJeuEnCours) return true;  // those have worlds of their own
    // The size of PUSHER counts its closing zero, hence the minus one: "AtlasPusher_7" leaves "7".
    // With 5 as the higher of the two maxima, level 7 may load and level 8 must wait.
    int niveau = TypeFromServer::GetInt(name.substr(sizeof PUSHER - 1));
    return niveau <= std::max(ModelPusher::NiveauMax, ModelPusher::NiveauMaxApres) + D_AVANCE;
}

// An asset that is not listed, or is listed without a bundle, is logged and looked for in EN_JEU.
std::string GetBundleName(const std::string& asset) {
    for (const auto& [name, bundle] : AssetsSettings::ASSETS_LIST)
        if (name == asset && bundle) return *bundle;
    Hey::LOGError("GetBundleName(" + asset + " --> ASSET NOT FOUND IN BUNDLES !");
    return EN_JEU;
}

// At time 110 the limit is 100.5: an atlas last used at 100 goes, one used at 104 stays. The
// result tells whether something was dropped.
bool OublierAnciens() {
    const double recent = Time::Now() - 9.5;
    return std::erase_if(etat.LoadedAtlas, [recent](const auto& atlas) { return atlas.second.LastUsedTime <= recent; }) > 0;
}

}  // namespace

void AtlasLoader::Created() {
    etat.Instance = this;
    Atlas::SetAsker(&AtlasLoader::RequestAtlas);
    // Makes up for an Init that was called before there was a component.
    if (etat.InitWaiting && !IsReady) Init();
}

void AtlasLoader::Destroyed() {
    // A newer component may have taken over already; the old one must not unhook it.
    if (etat.Instance != this) return;
    etat.Instance = {};
    Atlas::SetAsker({});
}

// The bundles

void AtlasLoader::Init() {
    // Becomes true again in LoadAssetBundleCoroutine, even when the bundle is already here.
    IsReady = false;
    CanStartView = true;
    etat.InitWaiting = !etat.Instance;
    if (etat.Instance) LoadAssetBundleCoroutine(EN_JEU);
}

// Fetches the first listed bundle whose name starts with "assets_side" and stops there; later
// calls do nothing while it loads or once it is marked as loaded.
void AtlasLoader::LoadAssetSideLoad() {
    if (!etat.Instance || IsSideLoadLoading || etat.IsSideLoadLoaded) return;
    for (const auto& [name, bundle] : AssetsSettings::ASSETS_LIST)
        if (bundle && bundle->starts_with("assets_side")) {
            ChargerSideLoad(*bundle);
            return;
        }
}

Task<> AtlasLoader::ChargerSideLoad(std::string bundleName) {
    IsSideLoadLoading = true;
    co_await LoadAssetBundleCoroutine(bundleName);
    etat.IsSideLoadLoaded = true;
    IsSideLoadLoading = false;
}

// Fetches one bundle and returns when it is here or when the game is being reset, so callers must
// check Bundles afterwards. Someone waiting for a bundle that another call is fetching leaves the
// first loop as soon as it arrives.
Task<> AtlasLoader::LoadAssetBundleCoroutine(std::string bundleName) {
    using E = AssetPacks::Erreur;
    while (etat.BundleLoading && !etat.Bundles.contains(bundleName)) co_await NextFrame();
    // By default done and without error: a bundle that is already here goes straight to the
    // success branch.
    AssetPacks::Etat pack;
    if (!etat.Bundles.contains(bundleName)) {
        etat.BundleLoading = true;
        while (!(pack = AssetPacks::Store->Demander(bundleName)).done) {
            // The fetch fills the bar from 0.3 on: half a pack gives 0.65.
            LoadingProgress = 0.3f + 0.7f * pack.progress;
            // The store is not asked again until this confirmation has ended.
            if (pack.attendWifi) co_await AssetPacks::Store->ConfirmerDonneesMobiles();
            co_await NextFrame();
        }
    }
    if (pack.erreur == E::None) {
        etat.BundleLoading = false;
        etat.Bundles.insert(bundleName);
        IsReady = true;
        co_return;
    }

    Hey::LOGError(fmt::format("[AtlasLoader] LoadAssetBundleCoroutine ERROR {} {}", bundleName, EnumName(pack.erreur)));
    // The first two groups leave the player nothing but to quit, and the endless loop below keeps
    // the callers from going on without their files. Other errors, such as a lost network, reset
    // the game.
    switch (pack.erreur) {
        case E::AppUnavailable:
        case E::BundleUnavailable:
        case E::AccessDenied:
        case E::InternalError:
        case E::PlayStoreNotFound:
            NativeDialogs::AfficheDialog("Error",
                                         "There is an error connecting to Google Play to download the files needed for the game. If "
                                         "this error persists, try reinstall the game from Google Play Store",
                                         "OK", &GameController::QuitApp);
            break;
        case E::InsufficientStorage:
            NativeDialogs::AfficheDialog("Insufficient Storage Space", "Please free up you device and try again.", "Quit",
                                         &GameController::QuitApp);
            break;
        default:
            // Released so that the bundle can be fetched again after the reset.
            etat.BundleLoading = false;
            ComportementErreurs::ResetGameFromError(RetourServeur::NO_INTERNET, {});
            co_return;
    }
    for (;;) co_await NextFrame();  // until the player quits
}

// Atlases

void AtlasLoader::RequestAtlas(std::string atlasName, Atlas::Answer callback) {
    if (!etat.Instance) return;
    if (!CanLoadAtlas(atlasName)) {
        std::pair parked(atlasName, callback);
        // The same caller asking again for the same atlas is parked once.
        if (std::ranges::find(etat.UnautorisedAtlases, parked) == etat.UnautorisedAtlases.end()) etat.UnautorisedAtlases.push_back(parked);
        return;
    }
    if (auto cached = etat.LoadedAtlas.find(atlasName); cached != etat.LoadedAtlas.end()) {
        // Using an atlas renews its stay in the cache.
        cached->second.LastUsedTime = Time::Now();
        SetTimeout::Add(&AtlasLoader::CleanAtlasesCache, 10);
        callback(cached->second.Atlas);
        return;
    }
    // Three requests for one atlas make one load and three answers: only the request that creates
    // the entry starts loading. The callback is added before that, so the load finds it when it
    // ends.
    auto [waiting, first] = etat.LoadingAtlas.try_emplace(atlasName);
    waiting->second.push_back(callback);
    if (first) LoadAssetFromBundle(atlasName);
}

void AtlasLoader::CheckUnautorisedAtlases() {
    // Emptied first, because RequestAtlas parks again those whose level is still too far ahead,
    // and the loop must not run over a list that grows.
    auto parked = std::exchange(etat.UnautorisedAtlases, {});
    for (const auto& [name, callback] : parked) RequestAtlas(name, callback);
}

Task<Shared<Texture>> AtlasLoader::LoadAssetFromBundle(std::string assetName) {
    ++etat.LoadingCount;
    const std::string bundle = GetBundleName(assetName);
    if (!etat.Bundles.contains(bundle)) co_await LoadAssetBundleCoroutine(bundle);
    Shared<Texture> picture;
    // Checked again, since the fetch above may have returned without the bundle.
    if (etat.Bundles.contains(bundle)) picture = co_await Atlas::Load(assetName);
    else Hey::LOGError("ERROR - assetBundle not loaded " + bundle);
    --etat.LoadingCount;

    // Taken out before the callbacks run, so their own requests find the cache and not an entry
    // that is ending. When no picture came, the callbacks are dropped without a call.
    auto waiting = etat.LoadingAtlas.extract(assetName);  // after a failure too: the next request loads it again
    if (!picture) co_return nullptr;
    OublierAnciens();  // the mascot's clips may ask so often that no sweep ever comes
    etat.LoadedAtlas[assetName] = {picture, Time::Now()};
    SetTimeout::Add(&AtlasLoader::CleanAtlasesCache, 10);
    // Empty when LoadImage started the load, as nobody is listed then.
    if (waiting)
        for (const Atlas::Answer& callback : waiting.mapped()) Guarded("who asked for an atlas", [&] { callback(picture); });
    co_return picture;
}

void AtlasLoader::CleanAtlasesCache() {
    // The cache held shared textures, so unloading is worth asking for only after some were let
    // go.
    if (OublierAnciens()) GameController::UnloadUnusedAssets(false, 0);
}

static std::string AtlasPig(int num) { return fmt::format("AtlasPig{}", num); }
// No callback is needed: the request is there to fill the cache.
void AtlasLoader::PreloadAtlasPig(int num) { RequestAtlas(AtlasPig(num), {}); }
// True from the request to the end of the load; an atlas already in the cache gives false.
bool AtlasLoader::IsAnimationPigLoading(int num) { return etat.LoadingAtlas.contains(AtlasPig(num)); }
bool AtlasLoader::Loading() { return etat.LoadingCount > 0; }

// Gives the pictures of a screen up to one second to get their textures. It ends sooner when none
// is missing or when the screen is gone, and on a timeout it returns without an error. Unscaled
// time keeps the limit valid while the game's time is slowed.
Task<> AtlasLoader::Preparer(Ref<SceneObject> ecran) {
    constexpr double PATIENCE = 1;
    const auto manque = [](const Ref<SpriteRenderer>& image) { return image->ShownSprite() && !image->ShownSprite()->TextureNow(); };
    for (const double fin = Time::UnscaledNow() + PATIENCE; ecran && Time::UnscaledNow() < fin; co_await NextFrame())
        if (std::ranges::count_if(ecran->GetAll<SpriteRenderer>(false), manque) == 0) co_return;  // counted: looking asks for each
}

Task<Shared<Sprite>> AtlasLoader::LoadImage(std::string imageName) {
    // Loads without looking in the cache or at the level limit, unlike RequestAtlas. The sprite is
    // looked up after the load, and a failure gives null.
    if (!etat.Instance || !co_await LoadAssetFromBundle(imageName)) co_return nullptr;
    co_return Sprite::Named(imageName);
}
