/*
 * Converts between the world and pixels, and supplies the matrices by which the canvas sees.
 * ToScreen and ToWorld both rest on SeenAt, the size of the visible slice at a distance, so one
 * undoes the other. A camera is known to the renderer from its constructor to its destructor; the
 * main one is made when first asked for.
 */
#include "engine/draw/Camera.h"

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scene.h"

DESCRIBE(Camera, Component) {
    FIELD(orthographic);
    FIELD(fieldOfView);
    FIELD(orthographicSize);
    FIELD(near);
    FIELD(far);
    FIELD(layers);
    FIELD(order);
    FIELD(viewport);
    FIELD(clears);
    FIELD(background);
    FIELD(solid);
}

namespace {
Ref<Camera> mainCamera;
}

PROGRAM_LOAD(Camera) { mainCamera = {}; }

Camera::Camera() { Renderer::Add(*this); }
Camera::~Camera() { Renderer::Remove(*this); }

Camera& Camera::Main() {
    if (!mainCamera) {
        // The camera hangs in a holder, so that a shake around its place of rest, (0, 1, -10), has a space of its own.
        SceneObject& holder = Scene::Create("CameraHolder");
        // The two offsets cancel in height: (0, -1, 0) and (0, 1, -10) put the camera at (0, 0,
        // -10).
        holder.SetLocalPosition({0, -1, 0});
        SceneObject& object = Scene::Create("MainCamera", holder);
        object.SetLocalPosition({0, 1, -10});
        mainCamera = object.Add<Camera>();
    }
    return *mainCamera;
}

float Camera::Aspect() const {
    Rect area = PixelArea();
    // A flat area counts as square, which avoids a division by zero.
    return area.height > 0 ? area.width / area.height : 1;
}

Rect Camera::PixelArea() const {
    Vec2 size = target ? target->Size() : Screen::Size();
    // A viewport of {0.5, 0, 0.5, 1} on 1920 by 1080 pixels gives the right half: x 960, width
    // 960, height 1080.
    return {viewport.x * size.x, viewport.y * size.y, viewport.width * size.x, viewport.height * size.y};
}

// The object's scale changes nothing.
static Affine Place(const SceneObject& object) {
    Affine place = object.World();
    return {place.x.Unit(), place.y.Unit(), place.z.Unit(), place.origin};
}

Affine Camera::ViewPlace() const { return Place(Object()).Inverse(); }

Mat4 Camera::Projection() const {
    if (!orthographic) return Mat4::Perspective(fieldOfView, Aspect(), near, far);
    return Mat4::Orthographic(orthographicSize * 2 * Aspect(), orthographicSize * 2, near, far);
}

Vec2 Camera::SeenAt(float distance) const {
    // With 60 degrees at distance 10 this is 2 * 10 * tan(30°), about 11.55; an orthographic
    // camera sees the same height at every distance.
    float height = orthographic ? orthographicSize * 2 : 2 * distance * std::tan(fieldOfView * DEG / 2);
    return {height * Aspect(), height};
}

Vec3 Camera::ToScreen(const Vec3& world) const {
    Vec3 p = ViewPlace().Point(world);
    Rect area = PixelArea();
    Vec2 seen = SeenAt(p.z);
    // In the plane of a perspective camera nothing has a width, so the centre stands in. Behind it
    // z is negative and x and y come out mirrored: check z before using them.
    if (seen.y == 0) return {area.Center(), p.z};
    return {area.x + (p.x / seen.x + 0.5f) * area.width, area.y + (p.y / seen.y + 0.5f) * area.height, p.z};
}

Vec3 Camera::ToWorld(const Vec3& screen) const {
    Rect area = PixelArea();
    Vec2 seen = SeenAt(screen.z);
    return Place(Object()).Point({((screen.x - area.x) / area.width - 0.5f) * seen.x,
                                  ((screen.y - area.y) / area.height - 0.5f) * seen.y, screen.z});
}

Ray Camera::RayThrough(Vec2 pixel) const {
    // Two points under the same pixel, one unit apart in depth, give the direction for both kinds
    // of projection; orthographic rays come out parallel.
    Vec3 from = ToWorld({pixel, near}), to = ToWorld({pixel, near + 1});
    return {from, (to - from).Unit()};
}
