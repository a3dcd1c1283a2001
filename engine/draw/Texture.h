#pragma once
#include "engine/core/Shared.h"
#include "engine/draw/Picture.h"
#include "engine/math/Vector.h"

class Material;

/// A picture for drawing. It can be made without a window: its pixels go to the graphics driver when it is first drawn.
/// Texture coordinates run from (0, 0) at the upper left corner to (1, 1) at the lower right one.
class Texture {
public:
    enum class Format {
        Color,      ///< drawn with its alpha
        Intensity,  ///< one byte a pixel, read as red: glyphs
    };

    static Shared<Texture> Of(Picture picture);
    /// A picture resource by its name without the ending (png, webp or jpg), the same one as long as something holds it.
    /// None when there is no such picture. Sprites come from atlases instead.
    static Shared<Texture> Named(std::string_view name);
    /// None when the bytes are no picture.
    static Shared<Texture> Decode(std::string_view bytes);
    /// Empty pixels, to be filled by Write.
    static Shared<Texture> Empty(int width, int height, Format format);
    /// One that cameras draw into.
    static Shared<Texture> Target(int width, int height);
    /// Several of one size in one, for shaders that read a sampler2DArray. Filled by SetLayer.
    static Shared<Texture> Layers(int width, int height, int count);
    static const Shared<Texture>& White();

    int Width() const { return width_; }
    int Height() const { return height_; }
    Vec2 Size() const { return {float(width_), float(height_)}; }

    /// Replaces a part. Rows stand one behind the other in PIXELS: 4 bytes a pixel with straight alpha, or 1.
    void Write(int x, int y, int width, int height, const std::uint8_t* pixels);

    /// Copies a texture of the same size into one of the layers.
    void SetLayer(int layer, const Shared<Texture>& from);

    // For targets

    /// Takes what stands on the screen so far, at its own size.
    void TakeScreen();
    /// Takes a texture through a material, which reads it as "_MainTex".
    void Take(const Shared<Texture>& from, const Material& through);
    Picture Read();

    /// Gives the memory back now, whoever still holds it; what shows it is no longer drawn.
    void Destroy();
    bool IsDestroyed() const { return destroyed_; }

    Texture(int width, int height, Format format, bool target);
    ~Texture();
    Texture(const Texture&) = delete;

private:
    friend class Gpu;
    void MakeSmaller();
    void DropPixels();
    int width_, height_;
    Format format_;
    bool target_, destroyed_ = false, shrinks_ = false;
    int layers_ = 0;
    std::vector<std::pair<int, Shared<Texture>>> waitingLayers_;
    std::vector<std::uint8_t> waiting_;  ///< pixels that the driver has not got yet
    std::vector<std::vector<std::uint8_t>> smaller_;  ///< the same at half the size, a quarter …, for sprites drawn small
    std::shared_ptr<struct GpuTexture> gpu_;  ///< its copy in the graphics driver, once it was drawn
};
