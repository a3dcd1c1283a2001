#pragma once
#include <deque>
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/core/Task.h"

class Texture;

/// Downloads pictures, one after the other. One that cannot be had gives none.
class ImageLoader {
public:
    void AddToLoad(const std::string& url, const Action<Shared<Texture>>& onComplete);
    void RemoveAll();  ///< nobody waits any more

private:
    struct ImageToLoad {
        std::string url;
        Action<Shared<Texture>> onCompleteImage;
    };
    Task<> Charger();

    std::deque<ImageToLoad> file;
    Task<> enCours;
};
