#pragma once

/// Loads sprite atlases when a sprite first needs them.
class AtlasLoader {
public:
    static void CheckUnautorisedAtlases();  ///< serves requests that had to wait for a higher level
};
