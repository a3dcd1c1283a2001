#pragma once
#include <vector>

#include "Scripts/Utilities/Json.h"

enum class AnimeCochon : int;

/// One emotion of the mascot while it speaks.
struct EmotionGrumbo {
    AnimeCochon anime{};
    float duree = 0;  ///< seconds
    int nbLoops = 0;
    bool parle = true;

    static EmotionGrumbo FromListe(const Json& liste);  ///< [animation, milliseconds, loops]
    Json ToListe() const;
};
