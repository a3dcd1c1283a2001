#pragma once
#include <memory>
#include <string>

#include "engine/core/Task.h"

/// The store's delivery of the packs that hold the game's pictures. On this machine they came with the program.
class AssetPacks {
public:
    enum class Erreur {
        None = 0,
        AppUnavailable = 1,
        BundleUnavailable = 2,
        NetworkError = 3,
        AccessDenied = 4,
        InsufficientStorage = 7,
        AssetBundleLoadingError = 8,
        Canceled = 9,
        InternalError = 10,
        PlayStoreNotFound = 11,
        NetworkUnrestricted = 12,
    };
    struct Etat {
        bool done = true;
        Erreur erreur = Erreur::None;
        float progress = 1;
        bool attendWifi = false;  ///< it comes only over Wi-Fi, unless the player agrees to more
    };

    virtual ~AssetPacks() = default;
    virtual Etat Demander(const std::string& /*bundle*/) { return {}; }  ///< asked once a frame until it is done
    virtual Task<> ConfirmerDonneesMobiles() { co_return; }

    static std::shared_ptr<AssetPacks> Store;  ///< tests put another here
};
