#pragma once
#include "Scripts/Chargement/BaseLoader.h"
#include "engine/core/Shared.h"

class Texture;

/// Downloads pictures: PNG, JPEG, WebP, or the first one of a GIF.
class ImageLoader : public BaseLoader<Shared<Texture>> {
public:
    /// MAXLOADINGS at once. FMR: kept in the cache that is emptied once a day.
    explicit ImageLoader(int maxLoadings = 1, bool fmr = false) : BaseLoader(maxLoadings), fmr(fmr) {}

    /// One that cannot be had gives none.
    void AddToLoad(const std::string& url, const Action<Shared<Texture>>& onComplete);

private:
    bool fmr;
};
