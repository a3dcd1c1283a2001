#pragma once
#include <deque>

#include "engine/draw/Drawable.h"
#include "engine/math/Color.h"

/// A line through points. Its edges are soft.
class LineRenderer : public Drawable {
    COMPONENT(LineRenderer)
public:
    std::vector<Vec3> points;
    bool inWorld = true;  ///< the points are places in the world; otherwise in the object's space
    bool closed = false;  ///< back to the first point
    float startWidth = 0.1f, endWidth = 0.1f;
    float dash = 0;       ///< length of each of its pieces, with as much between them; 0: it is whole
    void SetWidth(float width) { startWidth = endWidth = width; }
    Color startColor, endColor;
    void SetAlpha(float alpha) { startColor.a = endColor.a = alpha; }

    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    std::vector<Vec3> placed_, piece_;
};

/// What its object leaves behind while it moves.
class TrailRenderer : public Drawable {
    COMPONENT(TrailRenderer)
public:
    float time = 0.5f;  ///< seconds until a piece is gone
    float startWidth = 0.2f, endWidth = 0;  ///< at the object, and where it ends
    Color startColor, endColor{1, 1, 1, 0};
    float step = 0.05f;    ///< shortest piece
    bool emitting = true;  ///< off: no new pieces, and the old ones run out

    void Clear() { places_.clear(); }

    void Disabled() override { Clear(); }
    void LateStep() override;
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    struct Place {
        Vec3 at;
        double since;
    };
    std::deque<Place> places_;  ///< oldest first
    std::vector<Vec3> drawn_;
};
