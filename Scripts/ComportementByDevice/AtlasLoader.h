#pragma once
#include <string>

#include "engine/core/Shared.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/Component.h"

/// Gets the pictures of sprite atlases when a sprite first needs them. They come in bundles: which atlas in which tells
/// the resource "AssetsSettings". Those of pusher levels that the player cannot reach yet wait, but not while he plays a
/// mini-game, whose levels are others.
class AtlasLoader : public Component {
    COMPONENT(AtlasLoader)
public:
    // The bundles

    static void Init();               ///< the one that the game starts with
    static void LoadAssetSideLoad();  ///< the one with what is needed later, once
    static bool IsReady, CanStartView;
    static bool IsSideLoadLoading;
    static float LoadingProgress;     ///< of the bundle on its way, 0 to 1

    // Atlases

    static void RequestAtlas(std::string atlasName, Atlas::Answer callback);  ///< a failure is never answered
    static void CheckUnautorisedAtlases();       ///< the player may have reached a new level
    static void PreloadAtlasPig(int num);        ///< what the mascot has with it in some of its clips
    static bool IsAnimationPigLoading(int num);
    static bool Loading();                       ///< some are on their way
    /// Waits for the pictures of what is about to slide into view, though not for long.
    static Task<> Preparer(Ref<SceneObject> ecran);
    /// The sprite of an atlas that holds nothing else and has the same name; none when it cannot be had.
    static Task<Shared<Sprite>> LoadImage(std::string imageName);

    void Created() override;
    void Destroyed() override;

private:
    static Task<> LoadAssetBundleCoroutine(std::string bundleName);
    static Task<> ChargerSideLoad(std::string bundleName);
    static Task<Shared<Texture>> LoadAssetFromBundle(std::string assetName);
    static void CleanAtlasesCache();
};
