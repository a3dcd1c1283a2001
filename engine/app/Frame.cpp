#include "engine/app/Frame.h"

#include "engine/anim/Animation.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Solids.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

void Frame::Step(double seconds) {
    Time::BeginFrame(seconds);
    Input::BeginFrame();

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
    Text::LayOutChanged();

    Renderer::DrawFrame();
    Scene::CarryOutDestructions();
    Limbo::Sweep();
}
