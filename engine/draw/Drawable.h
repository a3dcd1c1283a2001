#pragma once
#include <memory>
#include <optional>

#include "engine/draw/Material.h"
#include "engine/math/Space.h"
#include "engine/scene/Component.h"

class Canvas;
class SortingGroup;

/// From back to front. The last one is for what lies on the screen itself.
enum class SortingLayer { Fond, Default, Machine, Front, Obscurcissement, FX, HUD, SurFX, Popup, SurPopUp, Screen };

/// A component that can be seen. Drawn by sorting layer, then order, then z (nearer in front), then age; below an
/// enabled SortingGroup only among its own group, and the whole group at the group's place.
class Drawable : public Component {
    COMPONENT(Drawable)
public:
    SortingLayer sortingLayer = SortingLayer::Default;
    int order = 0;  ///< in its layer, from -32768 to 32767
    Shared<Material> material;  ///< shared with others; none: the usual one of its kind

    /// Values that override the material's for this renderer alone.
    Properties& OwnProperties();
    void ClearOwnProperties() { ownProperties_.reset(); }

    /// Nothing outside this rectangle of the world is drawn.
    std::optional<Rect> clip;

    /// Where it is in the world; empty when it shows nothing. Also for inactive objects.
    virtual Box WorldBounds() const = 0;
    /// Hands its quads to the canvas, while it is active and in view.
    virtual void Draw(Canvas& canvas) = 0;

    bool IsSeen() const { return seen_; }  ///< it was on the screen in the last frame

    Drawable();

protected:
    void Switched(bool running) override;
    bool isBody = false;  ///< a body in space: only solid cameras see it

private:
    friend class Renderer;
    std::shared_ptr<Properties> ownProperties_;
    std::uint32_t age_;
    bool seen_ = false, seenNow_ = false;
};

/// Makes everything below its object sort as one thing, while it is enabled.
class SortingGroup : public Component {
    COMPONENT(SortingGroup)
public:
    SortingLayer sortingLayer = SortingLayer::Default;
    int order = 0;
    bool apart = false;  ///< not part of the group above it

protected:
    void Switched(bool running) override;
};
