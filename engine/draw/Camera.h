#pragma once
#include "engine/core/Shared.h"
#include "engine/data/Event.h"
#include "engine/draw/Texture.h"
#include "engine/math/Color.h"
#include "engine/math/Space.h"
#include "engine/scene/Component.h"

/// Looks along its object's z axis. Greater z lies further away.
class Camera : public Component {
    COMPONENT(Camera)
public:
    /// The one that shows the game: 10 units before z = 0, so that 11.55 units of height are seen there.
    /// Made when there is none.
    static Camera& Main();

    // What it sees

    bool orthographic = false;
    float fieldOfView = 60;      ///< upright, in degrees
    float orthographicSize = 5;  ///< half the height seen, when it is orthographic
    float near = 0.3f, far = 1000;
    unsigned layers = ~0u;       ///< one bit for each layer of scene objects

    // Where its picture goes

    int order = 0;               ///< cameras draw one after the other, lower ones first; the main one has 0
    Rect viewport{0, 0, 1, 1};   ///< part of the screen or target, from its lower left corner
    bool clears = false;         ///< fills its part with the background first
    Color background = BLACK;
    Shared<Texture> target;      ///< none: the screen
    bool solid = false;          ///< things hide each other by their depth, pixel by pixel: for bodies in space

    /// Told each frame when its picture stands: time to copy it, see Texture::TakeScreen.
    Event<> drawn;

    // Between the world and the screen. Pixels count from the lower left corner, z is the distance before the camera.

    Vec3 ToScreen(const Vec3& world) const;
    Vec3 ToWorld(const Vec3& screen) const;
    Ray RayThrough(Vec2 pixel) const;

    Rect PixelArea() const;
    float Aspect() const;  ///< width by height
    Affine ViewPlace() const;  ///< from the world to the camera's space
    Mat4 Projection() const;
    Vec2 SeenAt(float distance) const;  ///< width and height of the world that is seen this far away

    Camera();
    ~Camera() override;
};
