/*
 * Gathers the quads of one camera's picture in a single vertex array, cut into batches that can
 * each be drawn in one go. Begin copies what it needs from the camera and starts empty; all quads
 * then pass through the private Add. Only the last batch is ever extended, which keeps the order
 * of drawing.
 */
#include "engine/draw/Canvas.h"

#include <algorithm>

#include "engine/draw/Camera.h"

void Canvas::Begin(const Camera& camera) {
    camera_ = &camera;
    target_ = camera.target;
    area_ = camera.PixelArea();
    view_ = camera.Projection() * Mat4::Of(camera.ViewPlace());
    background_.reset();
    // A target is always filled first, with CLEAR unless the camera has a background to give; the
    // screen only on request.
    if (camera.clears || target_) background_ = camera.clears ? camera.background : CLEAR;
    solid_ = camera.solid;
    // The vertex array and room_ stay, so later pictures reuse the memory.
    quads_ = 0;
    batches_.clear();
    own_ = nullptr;
    clip_.reset();
}

void Canvas::Grow(int quads) {
    // At least doubles: with room for 1024, a need of 1025 gives 2048.
    room_ = std::max({quads, room_ * 2, 1024});
    std::unique_ptr<Vertex[]> grown(new Vertex[size_t(room_) * 4]);
    std::copy_n(vertices_.get(), size_t(quads_) * 4, grown.get());
    // Pointers that Quads returned earlier end here.
    vertices_ = std::move(grown);
}

Vertex* Canvas::Quads(int count, const Shared<Texture>& texture, const Shared<Material>& material) {
    return Add(count, texture, material, false);
}

Vertex* Canvas::ScreenQuads(int count, const Shared<Texture>& texture, const Shared<Material>& material) {
    return Add(count, texture, material, true);
}

Vertex* Canvas::Add(int count, const Shared<Texture>& texture, const Shared<Material>& material, bool onScreen) {
    if (quads_ + count > room_) Grow(quads_ + count);
    auto same = [&](const Batch& last) {
        // Own properties match by pointer or by value, so things with equal values still share a
        // batch.
        return last.texture == texture && last.material == material && last.clip == clip_ &&
               last.onScreen == onScreen &&
               (last.own == own_ || (last.own && own_ && *last.own == *own_));
    };
    if (batches_.empty() || !same(batches_.back())) batches_.push_back({quads_, 0, texture, material, own_, clip_, onScreen});
    batches_.back().count += count;
    Vertex* room = &vertices_[size_t(quads_) * 4];
    quads_ += count;
    return room;
}

void Canvas::Add(std::span<const Vertex> quads, const Affine& place, const Shared<Texture>& texture,
                 const Shared<Material>& material) {
    // Needs a multiple of four vertices: room is made for whole quads, but every vertex is copied.
    Vertex* to = Quads(int(quads.size() / 4), texture, material);
    for (const Vertex& vertex : quads) {
        *to = vertex;
        to->position = place.Point(vertex.position);
        ++to;
    }
}
