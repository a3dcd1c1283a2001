#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class Texture;

/// Downloads pictures, one after the other. One that cannot be had gives none.
class ImageLoader {
public:
    void AddToLoad(const std::string& url, const Action<Shared<Texture>>& onComplete);
    void RemoveAll();  ///< nobody waits any more
};
