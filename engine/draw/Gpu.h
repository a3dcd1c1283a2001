#pragma once
#include <cstdint>

class Canvas;
class Texture;

/// The graphics driver. Until a window has made it ready nothing is drawn, and textures keep their pixels.
class Gpu {
public:
    static void BeginFrame();
    static void Draw(const Canvas& canvas);
    static void Write(Texture& texture, int x, int y, int width, int height, const std::uint8_t* pixels);
    static void Release(Texture& texture);
};
