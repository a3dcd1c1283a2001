/*
 * Fixes the order of work within a frame: clocks and input, fixed steps, frame steps, animation,
 * late steps, layout, drawing and then destruction. StepSteadily wraps this for repeatable runs:
 * it waits for outside work, passes frames of 0 seconds while loads are under way, and then takes
 * one step of 1/60 second.
 */
#include "engine/app/Frame.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

#include "engine/anim/Animation.h"
#include "engine/audio/Audio.h"
#include "engine/core/Background.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/net/Http.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

void Frame::Step(double seconds) {
    Time::BeginFrame(seconds);
    Input::BeginFrame();
    Http::Update();
    Audio::Update(Time::UnscaledDelta());

    // Runs as often as the fixed clock asks within this frame. New objects are started before each
    // step, so those made in one step take part in the next.
    while (Time::BeginFixedStep()) {
        Input::BeginFixedStep();
        Scene::StartNew();
        Scene::FixedSteps();
        Physics::FixedStep();
        Solids::FixedStep();
        Waits::ResumeFixedStep();
    }
    Time::EndFixedSteps();
    Input::EndFixedSteps();

    Scene::StartNew();
    Scene::FrameSteps();
    Waits::ResumeDue();
    Tweens::Step();
    Animation::Step();
    Scene::LateSteps();
    Touch::TellObjects();
    Scene::StartNew();  // what was made in this frame is not drawn before it has started
    Scene::TellParents();
    Text::LayOutChanged();

    Renderer::DrawFrame();
    Scene::CarryOutDestructions();
    Limbo::Sweep();
    Tasks::TellFailures();
}

static std::function<bool()> outsideAtRest;
void Frame::SetOutsideAtRest(std::function<bool()> atRest) { outsideAtRest = std::move(atRest); }

static void AwaitOthers() {
    using Clock = std::chrono::steady_clock;
    static int unanswered = 0;  // requests that were waited for in vain
    const auto end = Clock::now() + std::chrono::seconds(outsideAtRest ? 30 : 1);
    for (;; std::this_thread::sleep_for(std::chrono::microseconds(100))) {
        Http::Update();
        // Requests that outlasted an earlier wait are not waited for again. With 2 given up and 1
        // of them ending, this falls to 1, so a new request makes Running 2 and is waited for.
        unanswered = std::min(unanswered, Http::Running());
        const bool replied = outsideAtRest ? outsideAtRest() : Http::Running() == unanswered;
        // This skips the time limit below: background work and file writes are awaited however
        // long they take.
        if (!BackgroundIsIdle() || !Files::AllWritten()) continue;
        if (replied) return;
        if (Clock::now() > end) break;
    }
    unanswered = Http::Running();
}

void Frame::StepSteadily() {
    constexpr int FRUITLESS = 1000;  // frames, for loads that wait for a server which never replies
    static int loads = 0, waited = 0;
    FrameShare::endless = true;
    const AtExit back([] { FrameShare::endless = false; });
    for (;;) {
        AwaitOthers();
        // A changed number of loads counts as progress and starts the count of fruitless frames
        // anew.
        if (std::exchange(loads, Loading::Count()) != Loading::Count()) waited = 0;
        if (loads == 0 || waited >= FRUITLESS) break;
        ++waited;
        Step(0);
    }
    Step();
}
