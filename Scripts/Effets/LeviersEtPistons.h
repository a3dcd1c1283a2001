#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

class TrajetBille;

// The moving parts of the pusher's accumulators. Angles are degrees about z, in the parent's space; times are seconds.

/// Which pistons move.
class PistonsActifs : public Component {
    COMPONENT(PistonsActifs)
public:
    void SetPistonActif(const std::vector<int>& etats);    ///< by the states of the machine's ways: those in state 0
    void SetPistonActif(const std::vector<bool>& actifs);  ///< not used yet
    void SetPistonActif(int index, bool actif);

protected:
    bool IsActif(size_t piston) const { return piston < PistonsActif.size() && PistonsActif[piston]; }
    std::vector<Ref<SceneObject>> Pistons;
    std::vector<bool> PistonsActif;
};

/// A lever that rocks while pistons pump.
class LevierEtPistons : public PistonsActifs {
    COMPONENT(LevierEtPistons)
public:
    void LancerAnime() { playing_ = true; }
    void StopperAnime() { playing_ = false; }  ///< it halts where it is

    void Created() override;
    void FrameStep() override;

private:
    Ref<SceneObject> Levier;
    Vec2 RotationLevierMinMax;                 ///< its angle at both ends
    std::vector<Vec2> PositionYPistonsMinMax;  ///< the height of each piston
    float duration = 0.5f;                     ///< of one way
    Easing Ease = Easing::InOutSine;
    bool PlayOnAwake = false;

    bool playing_ = false, up_ = true;
    float t_ = 0;
};

/// How a lever rests on points below it, between two stops.
struct AppuiLevier {
    Ref<SceneObject> Levier;
    float MinRotation = 0, MaxRotation = 0, OffsetRotation = 0;
    bool MinOuMax = false;      ///< without a support it lies at the upper stop instead of the lower
    bool SensRotation = false;  ///< of the angles that its supports give it the smallest counts instead of the largest

    bool Poser(const std::vector<Vec3>& appuis) const;  ///< true at a stop
};

/// Pistons that tilt and empty the machine, with a lever on their tops and a ball that rolls out.
class LevierEtPistonsVidage : public PistonsActifs {
    COMPONENT(LevierEtPistonsVidage)
public:
    /// A ball, and the part of a way that it rolls along meanwhile.
    struct BilleVidage {
        Ref<SceneObject> bille;
        Ref<TrajetBille> trajet;
        float from = 0, to = 1;
        Action<> onComplete{};
    };
    /// ONCOMPLETE: the lever is at its stop, or all is still. TPSVIDAGE: 0 for its own time.
    void LancerAnimeVidage(const Action<>& onComplete, float tpsVidage, const BilleVidage& bille);
    void LancerAnimeVidage(const Action<>& onComplete, float tpsVidage = 0) { LancerAnimeVidage(onComplete, tpsVidage, {}); }
    void LancerAnimeRemontee(const Action<>& onComplete);

    void FrameStep() override;

private:
    void Incliner(float part);
    void Rouler(float part);

    AppuiLevier appui;
    std::vector<Vec2> RotationZPistonsMinMax;      ///< at rest and tilted, for each
    std::vector<Ref<SceneObject>> TetesPistons;    ///< their heads
    std::vector<Vec2> RotationZTetePistonsMinMax;
    std::vector<Ref<SceneObject>> PosTop;          ///< where the lever lies on them
    float duration = 0.5f;
    Easing Ease = Easing::InOutSine;

    bool up_ = false, playing_ = false;  ///< UP: it empties
    float t_ = 0, duree_ = 0;
    Action<> OnVidageComplete, OnRemonteComplete;
    BilleVidage bille_;
    Ref<SceneObject> parentBille_;
};

/// A lever that lies on things that move.
class LevierPoser : public Component {
    COMPONENT(LevierPoser)
public:
    void ActiverDetection() { playing_ = true; }
    void DesctiverDetection() { playing_ = false; }

    void FrameStep() override;

private:
    AppuiLevier appui;
    std::vector<Ref<SceneObject>> PosTop;
    std::vector<float> PosTopOffset;  ///< how much higher it lies on each
    bool Negatif = false;             ///< the side of the lever on which its supports stay
    bool playing_ = false;
};

/// Turns with another object, as wheels on one chain do.
class Transmission : public Component {
    COMPONENT(Transmission)
public:
    void LateStep() override;

private:
    Ref<SceneObject> meneur;
    float rapport = 1;  ///< its degrees for one of the other
};
