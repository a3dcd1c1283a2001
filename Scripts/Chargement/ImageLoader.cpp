/*
 * Queues a picture and starts the loader; an empty address gets none at once.
 */
#include "Scripts/Chargement/ImageLoader.h"

void ImageLoader::AddToLoad(const std::string& url, const Action<Shared<Texture>>& onComplete) {
    if (url.empty()) return onComplete(nullptr);
    Add({.url = url, .fmr = fmr}, onComplete);
    Start();
}
