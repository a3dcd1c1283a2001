#pragma once
#include <vector>

#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

// Small behaviours that keep a thing moving for as long as it is there. Places and angles are their own object's, local
// unless said otherwise; times are in seconds.

// Floating and swinging

enum class AxeMouvement { NONE, HORIZONTAL, VERTICAL, BOTH };

/// What moves away from a centre and back to it.
class MouvementCentre : public Component {
    COMPONENT(MouvementCentre)
public:
    using AXIS = AxeMouvement;

    void SetBasePos();  ///< the centre is where it is now
    void StopAnime();   ///< back to the centre

    void Created() override;

protected:
    bool PlayOnAwake = false;
    bool playing_ = false;
    Vec3 basePos_;
};

/// Sways on either axis, or on both, each at its own pace.
class MoveAroundCenter : public MouvementCentre {
    COMPONENT(MoveAroundCenter)
public:
    void LancerAnime(bool up, bool right, AXIS axes);  ///< NONE: on the axes as before

    void Created() override;
    void FrameStep() override;

private:
    AXIS axe = AXIS::NONE;
    float decalageX = 0, durationX = 1;  ///< how far, and how long one way takes
    float decalageY = 0, durationY = 1;
    Easing EaseX = Easing::InOutQuad, EaseY = Easing::InOutQuad;
    bool up_ = true, right_ = true;
    float tX_ = 0, tY_ = 0;
};

/// Floats along one axis.
class MonterDescendre2 : public MouvementCentre {
    COMPONENT(MonterDescendre2)
public:
    void LancerAnime(bool up, AXIS axis);  ///< NONE: on the axis as before
    void PlayAnime() { LancerAnime(true, AXIS::NONE); }

    void Created() override;
    void FrameStep() override;

private:
    AXIS axe = AXIS::VERTICAL;
    float decalage = 0, duration = 1;
    Easing Ease = Easing::InOutQuad;
    bool up_ = true;
    float t_ = 0;
};

/// Goes up and down between two heights, evenly.
class MonterDescendre : public Component {
    COMPONENT(MonterDescendre)
public:
    void Created() override;
    void FrameStep() override;

private:
    float max = 0, min = 0, speed = 0.01f;  ///< units a second
    float posXLocal = 0;
    bool setPosX = false;  ///< otherwise it stays at the x where it stands
    bool up = true;
};

/// Swings like a pendulum.
class Osciller : public Component {
    COMPONENT(Osciller)
public:
    void LancerAnime() { playing_ = true; }

    void Created() override { playing_ = PlayOnAwake; }
    void FrameStep() override;

private:
    float amplitude = 5, millieu = 0;  ///< degrees
    float speed = 0.01f;               ///< ways a second
    Easing Ease = Easing::InOutSine;
    bool PlayOnAwake = false;

    bool playing_ = false, up_ = true;
    float phase_ = 0.5f;
};

// Turning

/// Turns evenly.
class TourneEnBoucle : public Component {
    COMPONENT(TourneEnBoucle)
public:
    void SetRotation(Vec3 euler);
    void SetValueRotation(Vec3 newRotation) { rotation = newRotation; }

    void Created() override;
    void FrameStep() override;

private:
    Vec3 rotation;  ///< degrees a second
    Vec3 angles_;
};

/// Ticks on by a quarter of a turn each second, like a clock's hand.
class AiguilleTourne : public Component {
    COMPONENT(AiguilleTourne)
public:
    void FrameStep() override;

private:
    float t_ = 0;
};

/// The wheel of something that loads: it jumps on from spoke to spoke.
class LoaderTourne : public Component {
    COMPONENT(LoaderTourne)
public:
    void Enabled() override;
    void FrameStep() override;

private:
    void TournerA(float angle);  ///< in the world
    float Increment = -45, Speed = 0.09f;  ///< degrees, and the time between two of them
    float t_ = 0;
};

// Gliding

/// What glides from a point to another and starts again, every so often.
class GlisseEnBoucle : public Component {
    COMPONENT(GlisseEnBoucle)
public:
    void DoReset();  ///< stops it where it is

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override { DoReset(); }

protected:
    virtual bool HasWay() const { return true; }
    virtual void Placer() = 0;  ///< at the start of its way
    virtual Vec2 Partir() = 0;  ///< sets out; returns where to
    virtual void Arriver() { Placer(); }

private:
    void Move();
    float repeat = 0, delay = 0, duration = 0;  ///< from one start to the next; then it waits, then it glides
    float prochain_ = 0;
    bool court_ = false;
};

/// Always along the same line.
class MoveToLoop : public GlisseEnBoucle {
    COMPONENT(MoveToLoop)
protected:
    void Placer() override;
    Vec2 Partir() override { return posfin; }

private:
    Vec2 posdebut, posfin;
};

struct MoveToLoopPositions {
    Vec2 posDebut, posFin;
};

/// Along one line after another.
class MoveToLoopMultiPositions : public GlisseEnBoucle {
    COMPONENT(MoveToLoopMultiPositions)
protected:
    bool HasWay() const override;
    void Placer() override;
    Vec2 Partir() override;
    void Arriver() override;

private:
    void Tourner();
    std::vector<MoveToLoopPositions> positions;
    bool toFaceDestination = false;
    int index = 0;  ///< of the line it is on
};
