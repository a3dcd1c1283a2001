#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class Waypoints;

// Small behaviours that keep objects moving, turned or in size.

/// Turns by so many degrees each frame.
class TurnEverytime : public AsyncBehaviour {
    COMPONENT(TurnEverytime)
public:
    Vec3 rotate;
    void Created() override;
    void FrameStep() override;

private:
    Vec3 angles_;
};

/// Objects that run along a line at equal distances and start again at its end.
class MoveObjects : public AsyncBehaviour {
    COMPONENT(MoveObjects)
public:
    std::vector<Ref<SceneObject>> objects;  ///< two at least
    Ref<SceneObject> pointDepart, pointTarget;
    float speed = 1;

    void PlaceObjet();
    void Started() override { PlaceObjet(); }
    void FrameStep() override;
};

/// Follows a path, round and round or there and back.
class FollowSpline : public AsyncBehaviour {
    COMPONENT(FollowSpline)
public:
    Ref<Waypoints> spline;
    bool boucle = false;         ///< from the end to the start at once
    float speed = 0;             ///< of the world each second
    bool rotateAnimal = false;   ///< it turns along the path
    bool faceDirection = true;   ///< otherwise it is mirrored when it goes left
    float startPos = 0;          ///< from 0 to 1

    void Created() override;
    void Enabled() override;

private:
    Task<> Suivre();
    float Avancer(float t, float length);
    void Placer(const Vec3& place);

    Task<> enCours_;
    float sens_ = 1, echelle_ = 1;
};

/// Stands before a target, at a distance along the way it looks, and looks back at it.
class PositionFromTarget : public AsyncBehaviour {
    COMPONENT(PositionFromTarget)
public:
    Ref<SceneObject> Target;
    float Distance = 0;
    bool AutoUpdate = false;  ///< also when it is given another parent

    void MajPos();
    void MajTargetPos();      ///< places the target before this object instead
    void Enabled() override;
    void ParentChanged() override;
};

/// Looks the same, as large and at the same place of the screen, however far away it is moved. No template uses it yet.
class ObjectScaler : public AsyncBehaviour {
    COMPONENT(ObjectScaler)
public:
    void Created() override;
    void FrameStep() override;

private:
    Vec3 ecran_;
    float profondeur_ = 0, echelle_ = 1;
};
