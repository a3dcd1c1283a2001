#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// A file of the web that is wanted.
struct BaseLoaderItem {
    std::string url;
    bool forceLoading = false;  ///< what the cache holds does not count
    bool forPreload = false;    ///< only so that the cache holds it
    bool saveToDisk = true;
    bool fmr = false;           ///< in the cache that is emptied once a day
};

/// The place of an address in the cache: a folder that holds its versions, each in a file named by its number.
class WWWLoadElement {
public:
    WWWLoadElement(const std::string& url, bool fmr);

    std::string filePath;  ///< the folder; empty: the address has none and is never kept
    int version = 0;       ///< as the address tells it, "?v=3" or "_E3" behind the name

    std::string GetCachedPath() const;  ///< the newest file, if it is new enough; else empty
    void RemoveFromCache() const;       ///< all versions

private:
    std::string url;
    int cacheMaxDays = -1;  ///< no limit
};

/// Fetches a file from the cache or the web.
class WWWLoad {
public:
    struct Reponse {
        std::shared_ptr<const std::string> bytes;  ///< none when it could not be had, or is in the cache and only had to be
        bool loadedFromCache = false;
    };
    static Task<Reponse> Load(BaseLoaderItem item, Action<float> onProgress);  ///< from 0 to 1
    /// Leaves a downloaded file in the cache, once it is known to hold what it should.
    static Task<> Keep(BaseLoaderItem item, std::string bytes);
};
