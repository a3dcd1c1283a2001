#pragma once

/// Loads sprite atlases when a sprite first needs them.
class AtlasLoader {
public:
    static void Init() {}
    static constexpr bool IsReady = true, CanStartView = true;
    static constexpr bool IsSideLoadLoading = false;
    static constexpr float LoadingProgress = 1;
    static void LoadAssetSideLoad() {}  ///< the pictures of later screens; atlases come when they are needed
    static void CheckUnautorisedAtlases();  ///< serves requests that had to wait for a higher level

    static void PreloadAtlasPig(int num);        ///< what the mascot has with it in some of its clips
    static bool IsAnimationPigLoading(int num);
};
