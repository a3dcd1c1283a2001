#include "engine/draw/CubeRenderer.h"

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

DESCRIBE(CubeRenderer, Drawable) {
    FIELD(faces);
    FIELD(color);
    FIELD(roundness);
}

static Shared<Material> lit;
PROGRAM_LOAD(CubeRenderer) { lit = {}; }

Box CubeRenderer::WorldBounds() const {
    const Affine& place = Object().World();
    Box box;
    for (int corner = 0; corner < 8; ++corner)
        box.Add(place.Point({corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f}));
    return box;
}

void CubeRenderer::Draw(Canvas& canvas) {
    constexpr int CUTS = 8;  // each face is a grid, finer where it bends
    struct Face { Vec3 out, right, up; };
    static constexpr Face FACES[] = {{{1, 0, 0}, {0, 0, 1}, {0, 1, 0}},  {{-1, 0, 0}, {0, 0, -1}, {0, 1, 0}},
                                     {{0, 1, 0}, {1, 0, 0}, {0, 0, 1}},  {{0, -1, 0}, {1, 0, 0}, {0, 0, -1}},
                                     {{0, 0, 1}, {-1, 0, 0}, {0, 1, 0}}, {{0, 0, -1}, {1, 0, 0}, {0, 1, 0}}};
    if (!lit) lit = Material::Of("Shaders/Lit");
    const Affine& place = Object().World();
    std::uint32_t packed = Packed(color);
    float inner = 0.5f - Clamp(roundness, 0.01f, 0.49f), radius = 0.5f - inner;
    auto cut = [&](int i) {
        constexpr int BENT = 3;
        if (i <= BENT) return -0.5f + radius * float(i) / BENT;
        if (i >= CUTS - BENT) return 0.5f - radius * float(CUTS - i) / BENT;
        return Lerp(-inner, inner, float(i - BENT) / (CUTS - 2 * BENT));
    };

    for (size_t i = 0; i < faces.size(); ++i) {
        const Shared<Texture>& texture = faces[i] ? faces[i]->TextureNow() : Texture::White();
        if (!texture) continue;
        Rect uv = faces[i] ? faces[i]->Uv() : Rect{0, 0, 1, 1};
        const auto& [out, right, up] = FACES[i];
        Vertex* v = canvas.Quads(CUTS * CUTS, texture, material ? material : lit);
        auto corner = [&](int x, int y) {
            // The point of the plain cube, drawn back onto the round one.
            Vec3 plain = out * 0.5f + right * cut(x) + up * cut(y);
            Vec3 core{Clamp(plain.x, -inner, inner), Clamp(plain.y, -inner, inner), Clamp(plain.z, -inner, inner)};
            Vec3 normal = (plain - core).Unit(), turned = place.Direction(normal).Unit();
            *v++ = {place.Point(core + normal * radius),
                    {uv.x + uv.width * (cut(x) + 0.5f), uv.y + uv.height * (0.5f - cut(y))},
                    packed, {turned.x, turned.y}, {turned.z, faces[i] ? 1.f : 0.f}};
        };
        for (int y = 0; y < CUTS; ++y)
            for (int x = 0; x < CUTS; ++x) corner(x, y), corner(x, y + 1), corner(x + 1, y + 1), corner(x + 1, y);
    }
}
