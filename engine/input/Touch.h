#pragma once
#include "engine/math/Space.h"
#include "engine/scene/Component.h"

/// A box in its object's space that fingers, the mouse and rays find. It is where its object is, also within a frame.
class TouchArea : public Component {
    COMPONENT(TouchArea)
public:
    Vec3 center, size{1, 1, 1};
    Ref<TouchArea> within;  ///< found only where this one is too, switched on or not: for lists cut at their edges

protected:
    void Switched(bool running) override;

private:
    int place_ = -1;  // in the list of areas that can be found
};

/// What the pointer callbacks of Component are told. They come in the order enter, down; then up, click, leave.
struct PointerEvent {
    Vec2 pressPosition;  ///< pixels, where it went down
    Vec2 position;       ///< pixels, now
    Vec3 point;          ///< where it meets the touched box in the world
};

struct TouchHit;

/// Something drawn over the world that keeps pointer events from it. It gets them itself when it is a component, unless it
/// has touch areas of its own.
class TouchCover {
public:
    virtual bool Covers(Vec2 pixel) const = 0;
    virtual TouchHit Within(Vec2 pixel) const;  ///< the one of its areas that is touched

protected:
    TouchCover();
    TouchCover(const TouchCover&) = delete;
    ~TouchCover();
};

struct TouchHit {
    Ref<TouchArea> area;  ///< none: nothing was hit
    Vec3 point;
    float distance = 0;

    explicit operator bool() const { return bool(area); }
    SceneObject& Object() const { return area->Object(); }
};

/// Fingers and mouse meet the world. Of several boxes the nearest counts; where they are equally near, the one drawn last.
namespace Touch {

constexpr float FAR = 1e9f;

/// The first area on a ray, on these layers (one bit each). Covers do not keep rays out.
TouchHit Find(const Ray& ray, unsigned layers = ~0u, float length = FAR);
/// The same under a pixel, as the main camera sees it.
TouchHit Find(Vec2 pixel, unsigned layers = ~0u, float length = FAR);

/// The object that a finger on this pixel touches: a cover's own, or that of the first area.
Ref<SceneObject> ObjectUnder(Vec2 pixel);

/// What is pressed is let go and hears of no click: the fingers drag what lies below it.
void LetGo();

/// The frame loop's side: tells the objects under the pointers what happened this frame.
void TellObjects();

}  // namespace Touch
