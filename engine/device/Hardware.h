#pragma once
#include <string>

#include "engine/math/Vector.h"

/// What the machine is made of, as far as it decides how much the game may ask of it. The window fills it in.
struct Hardware {
    Vec2 display{1080, 1920};  ///< pixels of the whole display
    int memory = 4096;         ///< megabytes
    std::string graphics;      ///< name of the graphics chip
    bool readsAstc = false;    ///< textures that are compressed so

    static Hardware& Machine();
};
