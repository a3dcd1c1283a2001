#pragma once
#include <string>

/// What a build of the game shares with the services it talks to, from the resource "BuildSettings".
struct BuildSettings {
    std::string VERSION;         ///< of the game
    std::string HOTE_A, HOTE_B;  ///< service hosts, each with its scheme and a slash at the end
    std::string SITE;            ///< the product's web site, likewise
    std::string HOTE_STOCKAGE_EXPIRANT, HOTE_IMAGES_CDN;

    std::u16string ALPHABET, ALPHABET_LIMITE;  ///< of the scrambler; no character twice
    std::string CLE_PHOTOS, CLE_CONDITIONS, CLE_PARAMETRES, CLE_REDIS;

    /// Of a service of the device, below the service's own name; empty when the build has none.
    static std::string Service(const char* service, const char* key);

    static const BuildSettings& Get();
};
