#include "engine/app/Frame.h"

#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/scene/Scene.h"

void Frame::Step(double seconds) {
    Time::BeginFrame(seconds);

    while (Time::BeginFixedStep()) {
        Scene::StartNew();
        Scene::FixedSteps();
        Waits::ResumeFixedStep();
    }
    Time::EndFixedSteps();

    Scene::StartNew();
    Scene::FrameSteps();
    Waits::ResumeDue();
    Scene::LateSteps();

    Scene::CarryOutDestructions();
    Limbo::Sweep();
}
