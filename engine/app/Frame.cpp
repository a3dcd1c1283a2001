#include "engine/app/Frame.h"

#include <thread>

#include "engine/anim/Animation.h"
#include "engine/audio/Audio.h"
#include "engine/core/Background.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"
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
    Scene::TellParents();
    Text::LayOutChanged();

    Renderer::DrawFrame();
    Scene::CarryOutDestructions();
    Limbo::Sweep();
    Tasks::TellFailures();
}

void Frame::StepSteadily() {
    constexpr int FOR_LOADS = 30'000, FOR_REPLIES = 1000;  // milliseconds while as many are under way; a server may never reply
    static int lastUnderWay = 0, waited = 0;
    for (;;) {
        const int loads = Loading::Count(), underWay = loads + Http::Running();
        if (underWay != std::exchange(lastUnderWay, underWay)) waited = 0;
        if (underWay == 0 || waited >= (loads ? FOR_LOADS : FOR_REPLIES)) break;
        ++waited;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Step(0);
    }
    Step();
}
