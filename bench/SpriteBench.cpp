/*
 * Measures frames full of turning sprites in three ways: the engine with a window, plain OpenGL
 * with one draw call, and the engine with no window. RunSprites does the work for the first and
 * the last, and a null window leaves out the showing. Ball paints the picture for both the engine
 * and the plain version. Each run seeds std::rand with 1 before it places its sprites, so runs of
 * the same size and kind can be compared.
 */
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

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
    // The angle starts from what RunSprites gave it and grows without being wrapped; at 90 a
    // second a full turn takes 4 seconds.
    void FrameStep() override { Object().SetLocalAngle(angle += speed * Time::Delta()); }
};
DESCRIBE(Turning, Component) {}

constexpr int SIZE = 32;

Picture Ball() {
    Picture picture{SIZE, SIZE, {}};
    for (int i = 0; i < SIZE * SIZE; ++i) {
        // The half moves from a pixel's corner to its centre. The first pixel lies (-15.5, -15.5)
        // from the middle, about 21.9 away, so 16 - 21.9 is clamped to 0; only the last pixel
        // before radius 16 gets a partial alpha.
        Vec2 from = Vec2{i % SIZE + 0.5f, i / SIZE + 0.5f} - Vec2{SIZE / 2, SIZE / 2};
        float alpha = Clamp01(SIZE / 2 - from.Length());
        // Colours are not multiplied by alpha here; SpritesBare does that itself before its
        // upload.
        picture.rgba.insert(picture.rgba.end(), {255, std::uint8_t(i * 255 / SIZE / SIZE), 60, std::uint8_t(alpha * 255)});
    }
    return picture;
}

float Random() { return float(std::rand()) / float(RAND_MAX); }

// As many objects with a sprite of 32 pixels as the row says, at random places, all turning.
void RunSprites(benchmark::State& state, Window* window) {
    Program::Load({&engineDeclarations});
    Describe_Turning();
    Vec2 seen = Camera::Main().SeenAt(10);
    Shared<Sprite> ball = Sprite::Of(Texture::Of(Ball()));
    // The library may call this function several times for one row while it looks for a number of
    // iterations, and a fixed seed gives each call the same places.
    std::srand(1);
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& object = Scene::Create("Ball");
        object.SetLocalPosition({(Random() - 0.5f) * seen.x, (Random() - 0.5f) * seen.y});
        object.SetLocalScale(seen.y / 960 * 100);
        object.Add<SpriteRenderer>()->SetSprite(ball);
        object.Add<Turning>()->angle = Random() * 360;
    }
    // These frames run outside the timed loop, so work done only in the first frames is not
    // counted.
    for (int i = 0; i < 3; ++i) Frame::Step();
    for (auto _ : state) {
        Frame::Step();
        if (window) window->Show();
    }
    // The rate is divided by wall-clock time where the row asks for UseRealTime, and by processor
    // time otherwise.
    state.counters["frames/s"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
    Program::Unload();
}

/// Everything: 540 x 960 pixels drawn by this machine.
void SpritesDrawn(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    RunSprites(state, &window);
}
BENCHMARK(SpritesDrawn)->Arg(100)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The same picture by a program that does nothing else, with one buffer and one call: what the driver needs at least.
void SpritesBare(benchmark::State& state) {
    Window window("bench", 540, 960, true);
    auto compile = [](GLuint program, GLenum kind, const char* source) {
        GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    };
    GLuint program = glCreateProgram(), texture, buffer;
    compile(program, GL_VERTEX_SHADER, R"(#version 300 es
        layout(location = 0) in vec2 at;
        layout(location = 1) in vec2 uv;
        out vec2 vUv;
        void main() { gl_Position = vec4(at, 0, 1), vUv = uv; })");
    compile(program, GL_FRAGMENT_SHADER, R"(#version 300 es
        precision highp float;
        in vec2 vUv;
        uniform sampler2D ball;
        out vec4 pixel;
        void main() { pixel = texture(ball, vUv); })");
    glLinkProgram(program);
    glUseProgram(program);
    Picture ball = Ball();
    // Multiplies red, green and blue by alpha. For a byte i, i | 3 is the alpha of the same pixel,
    // as 5 gives 7; alpha itself is skipped and so stays whole for its three colours.
    for (size_t i = 0; i < ball.rgba.size(); ++i)
        if (i % 4 < 3) ball.rgba[i] = std::uint8_t(ball.rgba[i] * ball.rgba[i | 3] / 255);
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, SIZE, SIZE);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, SIZE, SIZE, GL_RGBA, GL_UNSIGNED_BYTE, ball.rgba.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    for (int i = 2; i < 6; ++i) glDisableVertexAttribArray(i);
    // The stride of 16 bytes is one Corner, and uv begins 8 bytes in. The call remembers the
    // buffer bound at this moment, so the binding has to come first.
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 16, nullptr);
    glVertexAttribPointer(1, 2, GL_FLOAT, false, 16, reinterpret_cast<void*>(8));

    struct Placed { Vec2 at; float angle; };
    struct Corner { Vec2 at, uv; };
    std::srand(1);
    std::vector<Placed> balls(size_t(state.range(0)));
    for (Placed& placed : balls) placed = {{Random() * 2 - 1, Random() * 2 - 1}, Random() * 6.28f};
    std::vector<Corner> corners(balls.size() * 4);
    for (auto _ : state) {
        for (size_t i = 0; i < balls.size(); ++i) {
            auto& [at, angle] = balls[i];
            float c = std::cos(angle) * SIZE, s = std::sin(angle) * SIZE;
            // Clip space is 2 wide for 540 pixels, so 32 / 540 is 16 pixels, half a side. x and y
            // are thus the turned half axes, and at - x to at + x spans the full 32.
            Vec2 x{c / 540, s / 960}, y{-s / 540, c / 960};
            corners[i * 4] = {at - x - y, {0, 1}}, corners[i * 4 + 1] = {at - x + y, {0, 0}};
            corners[i * 4 + 2] = {at + x + y, {1, 0}}, corners[i * 4 + 3] = {at + x - y, {1, 1}};
            angle += 0.026f;
        }
        glClear(GL_COLOR_BUFFER_BIT);
        // Giving the buffer new storage each frame lets the driver keep the old one for a draw
        // still under way instead of waiting.
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STREAM_DRAW);
        // Six indices draw the two triangles of a ball. 5000 balls have 20000 corners, which
        // 16-bit indices can reach; beyond 16384 balls they no longer could.
        glDrawElements(GL_TRIANGLES, GLsizei(balls.size()) * 6, GL_UNSIGNED_SHORT, nullptr);
        glFlush();
        window.Show();
    }
}
BENCHMARK(SpritesBare)->Arg(100)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The engine's own share: all but the graphics driver.
void SpritesWithoutDriver(benchmark::State& state) { RunSprites(state, nullptr); }
BENCHMARK(SpritesWithoutDriver)->Arg(100)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
