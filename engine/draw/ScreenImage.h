#pragma once
#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Touch.h"
#include "engine/math/Color.h"

/// A picture on the screen itself, above the whole world: overlays, flashes, the loading screen.
class ScreenImage : public Drawable, public TouchCover {
    COMPONENT(ScreenImage)
public:
    /// Its rectangle is a share of the screen, from the lower left corner, plus lengths in units of which the screen is
    /// 1024 high. A picture of 200 x 100 in the middle: share (0.5 0.5 0 0), units (-100 -50 200 100). The scale of its
    /// object makes it larger about its middle.
    Rect share{0, 0, 1, 1}, units;
    Shared<Sprite> sprite;     ///< none: a plain colour
    Color color;
    void SetAlpha(float alpha) { color.a = alpha; }
    float fill = 1;            ///< how much of it is shown, from the left
    bool catchesTouches = true;

    Rect Pixels() const;

    ScreenImage() { sortingLayer = SortingLayer::Screen; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;
    bool Covers(Vec2 pixel) const override;
};
