#pragma once
#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"

/// From the least to the most.
struct FloatRange {
    float least = 0, most = 0;
    float Random() const;
};

/// So many at once, again and again.
struct ParticleBurst {
    float time = 0;  ///< seconds after the start
    int count = 10;
    int cycles = 1;
    float interval = 0.1f;
};

/// Places are in the object's space, unless the system leaves its particles in the world.
struct Particle {
    Vec3 position, speed;
    float angle = 0, turn = 0;  ///< degrees, and degrees a second
    float size = 1;
    float startLife = 1;        ///< seconds it was given
    float life = 1;             ///< seconds left; below 0 it dies
    Color color;
    int sprite = 0;
};

/// Sparks, feathers, coins: many small sprites that fly off and fade.
class ParticleSystem : public Drawable {
    COMPONENT(ParticleSystem)
public:
    // When they come

    float duration = 1;  ///< seconds during which they come
    bool looping = false, playsAtStart = false;
    float rate = 0;      ///< a second
    std::vector<ParticleBurst> bursts;
    int most = 1000;     ///< alive at once

    // Where and how fast

    float radius = 0;               ///< they start within this circle
    FloatRange direction{0, 360};   ///< degrees, 90 is up
    FloatRange speed{1, 2};
    float speedFactor = 1;
    Vec2 gravity;
    bool inWorld = false;           ///< they stay where they are when the object moves

    // What they look like

    std::vector<Shared<Sprite>> sprites;  ///< each takes one
    FloatRange life{1, 1}, size{1, 1}, angle, turn;
    Color color;
    Gradient colorOverLife;
    Curve sizeOverLife;             ///< a factor, over a life from 0 to 1

    // Use

    void Play(bool children = true);
    void Stop(bool children = true);  ///< no new ones come; those alive live on
    void Clear();
    bool IsPlaying() const { return playing_; }
    bool IsAlive() const { return playing_ || !live_.empty(); }
    std::vector<Particle>& Live() { return live_; }  ///< to read and steer

    void Started() override;
    void FrameStep() override;
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    void Emit(float before, float now);
    void Add(int count);

    std::vector<Particle> live_;
    float time_ = 0, owed_ = 0;
    bool playing_ = false;
};
