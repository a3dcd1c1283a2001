#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/math/Space.h"

class Camera;

struct Vertex {
    Vec3 position;
    Vec2 uv;
    std::uint32_t color = ~0u;  ///< straight alpha, see Packed
    Vec2 uv1, uv2, uv3;         ///< for shaders
};

/// Red, green, blue and alpha in one number, as vertices hold them.
inline std::uint32_t Packed(const Color& c) {
    auto byte = [](float v) { return std::uint32_t(Clamp01(v) * 255 + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

/// What things draw on while a camera looks: all that its picture needs. Quads that follow each other with the same texture,
/// material and values go to the driver in one call.
class Canvas {
public:
    /// Room for COUNT quads of four vertices each: lower left, upper left, upper right, lower right, in world space.
    /// Fill it before the next call.
    Vertex* Quads(int count, const Shared<Texture>& texture, const Shared<Material>& material);
    /// Quads whose positions lie in the space of PLACE.
    void Add(std::span<const Vertex> quads, const Affine& place, const Shared<Texture>& texture,
             const Shared<Material>& material);

    /// The same in pixels of the screen, from its lower left corner: above the world, and outside the camera's part too.
    Vertex* ScreenQuads(int count, const Shared<Texture>& texture, const Shared<Material>& material);

    const Camera& Viewer() const { return *camera_; }

private:
    friend class Renderer;
    friend class Gpu;

    struct Batch {
        int first, count;  // quads
        Shared<Texture> texture;
        Shared<Material> material;
        std::shared_ptr<const Properties> own;
        std::optional<Rect> clip;
        bool onScreen;
    };

    void Begin(const Camera& camera);
    void Grow(int quads);
    Vertex* Add(int count, const Shared<Texture>& texture, const Shared<Material>& material, bool onScreen);

    const Camera* camera_ = nullptr;
    // How the camera saw at that time: it may be gone when its picture is drawn.
    Shared<Texture> target_;  ///< none: the screen
    Rect area_;               ///< in pixels
    Mat4 view_;               ///< from the world to the area
    std::optional<Color> background_;
    bool solid_ = false;

    std::shared_ptr<const Properties> own_;
    std::optional<Rect> clip_;
    std::vector<Batch> batches_;
    std::unique_ptr<Vertex[]> vertices_;
    int quads_ = 0, room_ = 0;
};
