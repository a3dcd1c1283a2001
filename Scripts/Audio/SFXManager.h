#pragma once

/// The sound effects that every screen uses.
class SFXManager {
public:
    static void SetVolume(float volume);
};
