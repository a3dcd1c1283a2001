#pragma once
#include "Scripts/Chargement/BaseLoader.h"

class AudioClip;

/// Downloads music files one after another, once it is started.
class MusicLoader : public BaseLoader<std::shared_ptr<const AudioClip>> {
public:
    explicit MusicLoader(Action<> allLoaded = {}, Action<float> allProgress = {})
        : BaseLoader(1, std::move(allLoaded), std::move(allProgress)) {}

    /// ONCOMPLETE gets no clip when the file holds none, and is not called when the download fails.
    void AddToLoad(const std::string& url, const Action<std::shared_ptr<const AudioClip>>& onComplete, bool forceReload = false) {
        Add({.url = url, .forceLoading = forceReload}, onComplete);
    }
    void AddToPreload(const std::string& url) { Add({.url = url, .forPreload = true}, {}); }  ///< only to have it at hand later
};
