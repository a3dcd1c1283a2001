/*
 * Builds a cube with round edges anew at each draw, as one grid of quads per face, in the object's
 * space. Each quad that may face the camera is moved to the world and handed to the canvas with
 * its normal for the light. A face whose picture has not arrived is left out until it has.
 */
#include "engine/draw/CubeRenderer.h"

#include <algorithm>

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

DESCRIBE(CubeRenderer, Drawable) {
    FIELD(faces);
    FIELD(color);
    FIELD(roundness);
}

// Shared by all cubes without a material of their own, and made at the first draw.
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
    // Five strips each way, so 25 quads for a face.
    constexpr int BENT = 2, CUTS = 2 * BENT + 1;  // each face is a grid: strips that bend, and the flat middle
    struct Face { Vec3 out, right, up; };
    static constexpr Face FACES[] = {{{1, 0, 0}, {0, 0, 1}, {0, 1, 0}},  {{-1, 0, 0}, {0, 0, -1}, {0, 1, 0}},
                                     {{0, 1, 0}, {1, 0, 0}, {0, 0, 1}},  {{0, -1, 0}, {1, 0, 0}, {0, 0, -1}},
                                     {{0, 0, 1}, {-1, 0, 0}, {0, 1, 0}}, {{0, 0, -1}, {1, 0, 0}, {0, 1, 0}}};
    if (!lit) lit = Material::Of("Shaders/Lit");
    const Affine& place = Object().World();
    // Brought into the object's space once, so that quads can be tested before they are moved.
    Vec3 eye = Object().ToLocal(canvas.Viewer().Object().Position());
    std::uint32_t packed = Packed(color);
    // The limits keep the radius above zero, where points would coincide with their core and have
    // no normal, and leave some flat middle.
    float inner = 0.5f - Clamp(roundness, 0.01f, 0.49f), radius = 0.5f - inner;
    auto cut = [&](int i) {
        // With roundness 0.16 the cuts lie at -0.5, -0.42, -0.34, 0.34, 0.42 and 0.5.
        return i <= BENT ? -0.5f + radius * float(i) / BENT : 0.5f - radius * float(CUTS - i) / BENT;
    };

    for (size_t i = 0; i < faces.size(); ++i) {
        // A face without a sprite is drawn plain white; one with a sprite asks for its picture
        // here.
        const Shared<Texture>& texture = faces[i] ? faces[i]->TextureNow() : Texture::White();
        if (!texture) continue;
        Rect uv = faces[i] ? faces[i]->Uv() : Rect{0, 0, 1, 1};
        const auto& [out, right, up] = FACES[i];
        // Points of the plain cube are drawn back onto the round one.
        struct Corner { Vec3 point, normal; Vec2 uv; };
        Corner corners[CUTS + 1][CUTS + 1];
        for (int y = 0; y <= CUTS; ++y)
            for (int x = 0; x <= CUTS; ++x) {
                Vec3 plain = out * 0.5f + right * cut(x) + up * cut(y);
                // The nearest point of the inner cube; the surface lies one radius from it. With
                // roundness 0.16 the corner (0.5, 0.5, 0.5) has its core at 0.34 on each axis and
                // moves in to about 0.432.
                Vec3 core{Clamp(plain.x, -inner, inner), Clamp(plain.y, -inner, inner), Clamp(plain.z, -inner, inner)};
                Vec3 normal = (plain - core).Unit();
                corners[y][x] = {core + normal * radius, normal,
                                 {uv.x + uv.width * (cut(x) + 0.5f), uv.y + uv.height * (0.5f - cut(y))}};
            }
        for (int y = 0; y < CUTS; ++y)
            for (int x = 0; x < CUTS; ++x) {
                const Corner* quad[] = {&corners[y][x], &corners[y + 1][x], &corners[y + 1][x + 1], &corners[y][x + 1]};
                auto turnedAway = [&](const Corner* corner) { return Dot(corner->normal, eye - corner->point) < 0; };
                // Skipped only if all four corners look away, so that quads on the outline stay.
                if (std::all_of(std::begin(quad), std::end(quad), turnedAway)) continue;
                Vertex* v = canvas.Quads(1, texture, material ? material : lit);
                for (const Corner* corner : quad) {
                    // Unit removes the length that the object's scale gave it. The normal travels
                    // in uv1 and the first half of uv2; the other half tells a face with a sprite
                    // from a blank one.
                    Vec3 normal = place.Direction(corner->normal).Unit();
                    *v++ = {place.Point(corner->point), corner->uv, packed, {normal.x, normal.y}, {normal.z, faces[i] ? 1.f : 0.f}};
                }
            }
    }
}
