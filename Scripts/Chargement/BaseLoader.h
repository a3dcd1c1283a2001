#pragma once
#include <memory>

#include "Scripts/Chargement/WWWLoad.h"

/// Downloads files in the order in which they were asked for, and makes of each what it holds. Who asks for an address
/// that is on its way shares that download. Destroying the loader drops what is under way; its calls may do so too.
template <class T>
class BaseLoader {
public:
    /// ALLLOADED is called when nothing is left, ALLPROGRESS with the share that has arrived of all since then.
    explicit BaseLoader(int maxLoadings = 1, Action<> allLoaded = {}, Action<float> allProgress = {});
    BaseLoader(BaseLoader&&) = default;
    BaseLoader& operator=(BaseLoader&& o);
    ~BaseLoader();

    void Start();
    void Prioritize(const std::string& url);  ///< the next one

    // Nobody waits any more. What is being downloaded still arrives in the cache.

    void Remove(const Action<T>& onComplete);
    void Remove(const std::string& url);
    void RemoveAll();

    void Clear();  ///< drops also what is under way

protected:
    void Add(const BaseLoaderItem& item, const Action<T>& onComplete);

private:
    struct Demande;
    struct File;
    static Task<> Charger(std::shared_ptr<File> file);

    std::shared_ptr<File> file;
};
