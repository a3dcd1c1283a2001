/*
 * Fetches queued pictures in one coroutine. AddToLoad starts Charger when it is not running, and
 * Charger works until the queue is empty, handing each callback a texture or null.
 */
#include "Scripts/Utilities/ImageLoader.h"

#include "Scripts/Utilities/Hey.h"
#include "engine/core/Wait.h"
#include "engine/draw/Texture.h"
#include "engine/net/Http.h"

void ImageLoader::AddToLoad(const std::string& url, const Action<Shared<Texture>>& onComplete) {
    if (url.empty()) return onComplete(nullptr);
    file.push_back({url, onComplete});
    if (!enCours.IsRunning()) enCours = Charger();
}

void ImageLoader::RemoveAll() {
    file.clear();
    enCours.Stop();
}

Task<> ImageLoader::Charger() {
    while (!file.empty()) {
        // Moved out and popped before the wait, so that changes to the queue meanwhile cannot
        // touch the item in hand.
        ImageToLoad item = std::move(file.front());
        file.pop_front();
        HttpRequest request(item.url);
        request.Send();
        while (!request.Done()) co_await NextFrame();
        Shared<Texture> texture = request.Error().empty() ? Texture::Decode(request.Body()) : nullptr;
        if (!texture) Hey::LOGError("No picture " + item.url + ": " + request.Error());
        item.onCompleteImage(texture);
    }
}
