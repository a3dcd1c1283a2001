#pragma once
#include <deque>
#include <memory>
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

class AudioClip;

/// Downloads music files one after another. Destroying it drops what is under way;
/// not from inside its calls.
class MusicLoader {
public:
    /// Called when the last one has arrived, and with the share of all that has, from 0 to 1.
    explicit MusicLoader(Action<> allLoaded = {}, Action<float> allProgress = {});
    ~MusicLoader();

    /// ONCOMPLETE gets no clip when the file holds none, and is not called when the download fails.
    void AddToLoad(const std::string& url, const Action<std::shared_ptr<const AudioClip>>& onComplete, bool forceReload = false);
    void AddToPreload(const std::string& url);  ///< only to have it at hand later
    void Prioritize(const std::string& url);    ///< the next one
    void Start();                               ///< unless one is under way
    void Clear();

private:
    struct MusicToLoad {
        std::string url;
        Action<std::shared_ptr<const AudioClip>> onMusicLoaded;
    };
    Task<> Charger();

    std::deque<MusicToLoad> file;
    int faits = 0;  ///< since the queue was last empty
    Task<> enCours;
    Action<> allLoaded;
    Action<float> allProgress;
};
