#pragma once

/// Loads sprite atlases when a sprite first needs them.
class AtlasLoader {
public:
    static void Init() {}
    static constexpr bool IsReady = true, CanStartView = true;
    static constexpr bool IsSideLoadLoading = false;
    static constexpr float LoadingProgress = 1;
    static void CheckUnautorisedAtlases();  ///< serves requests that had to wait for a higher level
};
