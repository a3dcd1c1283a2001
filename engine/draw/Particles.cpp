/*
 * Moves, creates and draws the particles of a system. Each frame step first ages and moves the
 * living ones and removes the dead, then, while playing, works out from the time that has passed
 * how many new ones are due. Bursts and the steady rate both go through Emit, which hands counts
 * to Add, where the limit on living particles is kept. Drawing only reads the list and makes one
 * quad for each particle that has a sprite with a texture.
 */
#include "engine/draw/Particles.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"

RECORD(FloatRange) {
    FIELD(least);
    FIELD(most);
}

RECORD(ParticleBurst) {
    FIELD(time);
    FIELD(count);
    FIELD(cycles);
    FIELD(interval);
}

DESCRIBE(ParticleSystem, Drawable) {
    FIELD(duration);
    FIELD(looping);
    FIELD(playsAtStart);
    FIELD(rate);
    FIELD(bursts);
    FIELD(most);
    FIELD(radius);
    FIELD(direction);
    FIELD(speed);
    FIELD(speedFactor);
    FIELD(gravity);
    FIELD(inWorld);
    FIELD(sprites);
    FIELD(life);
    FIELD(size);
    FIELD(angle);
    FIELD(turn);
    FIELD(color);
    FIELD(colorOverLife);
    FIELD(sizeOverLife);
    METHOD(Play);
    METHOD(Stop);
    METHOD(Clear);
}

// When the most is below the least, the result is the least.
float FloatRange::Random() const { return Random::Range(least, std::max(least, most)); }

void ParticleSystem::Play(bool children) {
    // The others are started without their own children, as this loop already reaches them.
    if (children)
        for (const auto& system : Object().GetAll<ParticleSystem>())
            if (system != this) system->Play(false);
    playing_ = true;
    time_ = owed_ = 0;
    // Starting from -1 lets bursts at time 0 come at once; the rate adds nothing yet. Particles
    // still alive from before are kept.
    Emit(-1, 0);
}

void ParticleSystem::Stop(bool children) {
    if (children)
        for (const auto& system : Object().GetAll<ParticleSystem>()) system->playing_ = false;
    playing_ = false;
}

void ParticleSystem::Clear() { live_.clear(); }

void ParticleSystem::Started() {
    // A system that was already set playing is not started over.
    if (playsAtStart && !playing_) Play(false);
}

// What is due after BEFORE, up to NOW.
void ParticleSystem::Emit(float before, float now) {
    for (const ParticleBurst& burst : bursts)
        for (int cycle = 0; cycle < burst.cycles; ++cycle) {
            float due = burst.time + float(cycle) * burst.interval;
            // Open at the start and closed at the end, so a burst on the border of two frames
            // comes once.
            if (due > before && due <= now) Add(burst.count);
        }
    // The fraction of a particle is carried over. At a rate of 10 and 0.016 seconds a frame, 0.16
    // is owed each time; the seventh frame reaches 1.12, adds one and keeps 0.12.
    owed_ += rate * (now - std::max(before, 0.f));
    Add(int(owed_));
    owed_ -= std::floor(owed_);
}

void ParticleSystem::Add(int count) {
    // What exceeds the limit is dropped, not made up for later.
    for (; count > 0 && int(live_.size()) < most; --count) {
        Particle particle;
        // The root spreads them evenly over the circle: a quarter of them fall within half the
        // radius. Without it they would crowd in the middle.
        float around = Random::Range(0.f, 2 * PI), away = radius * std::sqrt(Random::Range(0.f, 1.f));
        float heading = direction.Random() * DEG;
        particle.position = {std::cos(around) * away, std::sin(around) * away, 0};
        particle.speed = Vec3{std::cos(heading), std::sin(heading), 0} * (speed.Random() * speedFactor);
        // Converted once, at birth, so later movement of the object does not carry them along. The
        // others stay in its space until Draw places them.
        if (inWorld) {
            particle.position = Object().ToWorld(particle.position);
            particle.speed = Object().World().Direction(particle.speed);
        }
        particle.angle = angle.Random(), particle.turn = turn.Random(), particle.size = size.Random();
        particle.startLife = particle.life = life.Random();
        particle.color = color;
        particle.sprite = sprites.empty() ? 0 : Random::Range(0, int(sprites.size()));
        live_.push_back(particle);
    }
}

void ParticleSystem::FrameStep() {
    float delta = Time::Delta();
    for (Particle& particle : live_) {
        particle.life -= delta;
        // Gravity acts along the axes of the space the particles are kept in.
        particle.speed += Vec3(gravity * delta);
        particle.position += particle.speed * delta;
        particle.angle += particle.turn * delta;
    }
    std::erase_if(live_, [](const Particle& particle) { return particle.life <= 0; });
    if (!playing_) return;
    float before = time_;
    time_ += delta;
    // Cut off at the duration, and the rest goes to the next round: with a duration of 1, a step
    // from 0.9 to 1.2 emits for 0.9 to 1, then for 0 to 0.2.
    Emit(before, std::min(time_, duration));
    if (time_ < duration) return;
    if (looping) Emit(-1, time_ = std::fmod(time_, std::max(duration, 0.01f)));
    else playing_ = false;
}

Box ParticleSystem::WorldBounds() const {
    Box box;
    float largest = 0;
    for (const Particle& particle : live_) {
        box.Add(inWorld ? particle.position : Object().ToWorld(particle.position));
        largest = std::max(largest, particle.size);
    }
    // The box holds only the middles, so it is widened by the largest size. With size 0.5 and an
    // object scaled by 3, that is 3 on each side; a scale below 1 does not narrow it.
    float edge = largest * std::max(1.f, Object().World().x.Length()) * 2;
    if (!box.IsEmpty()) box.low -= Vec3{edge, edge, 0}, box.high += Vec3{edge, edge, 0};
    return box;
}

void ParticleSystem::Draw(Canvas& canvas) {
    const Affine& place = Object().World();
    for (const Particle& particle : live_) {
        if (sprites.empty() || !sprites[particle.sprite]) continue;
        const Sprite& sprite = *sprites[particle.sprite];
        const Shared<Texture>& texture = sprite.TextureNow();
        if (!texture) continue;
        // From 0 at birth to 1 at death: with 0.5 of 2 seconds left it is 0.75.
        float done = Clamp01(1 - particle.life / particle.startLife);
        // Halved, because right and up reach from the middle to the edges.
        float scale = particle.size * (sizeOverLife.IsEmpty() ? 1 : sizeOverLife.At(done)) / 2;
        std::uint32_t packed = Packed(particle.color * colorOverLife.At(done));
        float c = std::cos(particle.angle * DEG) * scale, s = std::sin(particle.angle * DEG) * scale;
        Vec2 size = sprite.Size();
        Vec3 at = particle.position, right = Vec3{c, s, 0} * size.x, up = Vec3{-s, c, 0} * size.y;
        // The place is already in the world, so only the object's scale is applied, taken from its
        // x axis; its rotation is not.
        if (inWorld) {
            float grown = place.x.Length();
            right *= grown, up *= grown;
        } else {
            at = place.Point(at), right = place.Direction(right), up = place.Direction(up);
        }
        Rect uv = sprite.Uv();
        Vertex* v = canvas.Quads(1, texture, material ? material : Material::Sprite());
        // Lower left, upper left, upper right, lower right; the upper edge takes uv.y.
        v[0] = {at - right - up, {uv.x, uv.Top()}, packed};
        v[1] = {at - right + up, {uv.x, uv.y}, packed};
        v[2] = {at + right + up, {uv.Right(), uv.y}, packed};
        v[3] = {at + right - up, {uv.Right(), uv.Top()}, packed};
    }
}
