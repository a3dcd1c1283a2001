#include <benchmark/benchmark.h>

#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/app/Window.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

namespace {

/// Turns its object.
class Turning : public Component {
    COMPONENT(Turning)
public:
    float angle = 0, speed = 90;
    void FrameStep() override { Object().SetLocalAngle(angle += speed * Time::Delta()); }
};
DESCRIBE(Turning, Component) {}

Shared<Sprite> Ball() {
    constexpr int SIZE = 32;
    Picture picture{SIZE, SIZE, {}};
    for (int i = 0; i < SIZE * SIZE; ++i) {
        Vec2 from = Vec2{i % SIZE + 0.5f, i / SIZE + 0.5f} - Vec2{SIZE / 2, SIZE / 2};
        float alpha = Clamp01(SIZE / 2 - from.Length());
        picture.rgba.insert(picture.rgba.end(), {255, std::uint8_t(i * 255 / SIZE / SIZE), 60, std::uint8_t(alpha * 255)});
    }
    return Sprite::Of(Texture::Of(std::move(picture)));
}

// As many objects with a sprite of 32 pixels as the row says, at random places, all turning.
void RunSprites(benchmark::State& state, Window* window) {
    Program::Load({&engineDeclarations});
    Describe_Turning();
    Vec2 seen = Camera::Main().SeenAt(10);
    Shared<Sprite> ball = Ball();
    std::srand(1);
    auto random = [] { return float(std::rand()) / float(RAND_MAX); };
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& object = Scene::Create("Ball");
        object.SetLocalPosition({(random() - 0.5f) * seen.x, (random() - 0.5f) * seen.y});
        object.SetLocalScale(seen.y / 960 * 100);
        object.Add<SpriteRenderer>()->SetSprite(ball);
        object.Add<Turning>()->angle = random() * 360;
    }
    for (int i = 0; i < 3; ++i) Frame::Step();
    for (auto _ : state) {
        Frame::Step();
        if (window) window->Show();
    }
    state.counters["frames/s"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
    Program::Unload();
}

/// Everything: 540 x 960 pixels drawn by this machine.
void SpritesDrawn(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    RunSprites(state, &window);
}
BENCHMARK(SpritesDrawn)->Arg(100)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The engine's own share: all but the graphics driver.
void SpritesWithoutDriver(benchmark::State& state) { RunSprites(state, nullptr); }
BENCHMARK(SpritesWithoutDriver)->Arg(100)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
