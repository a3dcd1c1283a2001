#pragma once
#include <cstdint>

class Camera;
class Canvas;
class Drawable;
class SceneObject;
class SortingGroup;

/// Draws a frame: what is active, in order, through every camera.
class Renderer {
public:
    /// Draws all cameras. Without a window everything happens but the drawing itself.
    static void DrawFrame();
    /// How many things were drawn before this object's own in the last frame; -1 when it has none that was drawn.
    static int PlaceOf(const SceneObject& object);

    // What is active

    static void Add(Drawable& drawable);
    static void Remove(Drawable& drawable);
    static void Add(Camera& camera);
    static void Remove(Camera& camera);
    static void GroupSwitched(bool on);
    static std::uint32_t NextAge();  ///< things made earlier lie behind, where nothing else tells them apart

private:
    struct Level;
    struct State;
    static State& state;

    static void FillLevels();
    static void Look(Camera& camera, Canvas& canvas);
    static void TellWhoIsSeen();
};
