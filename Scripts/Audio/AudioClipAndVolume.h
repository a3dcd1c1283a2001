/*
 * Pairs a shared, read-only clip with a volume, 1 by default.
 */
#pragma once
#include <memory>

class AudioClip;

struct AudioClipAndVolume {
    std::shared_ptr<const AudioClip> clip;
    float volume = 1;
};
