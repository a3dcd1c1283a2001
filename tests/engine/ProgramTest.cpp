#include "engine/app/Program.h"

#include <gtest/gtest.h>

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"

namespace {

int starts = 0;

TEST(ProgramTest, StartsAgainInsideOneProcess) {
    char name[] = "pusher", seconds[] = "--seconds", half[] = "0.5";
    char* arguments[] = {name, seconds, half};
    int result = Program::Run(3, arguments, {&engineDeclarations}, [] {
        ++starts;
        EXPECT_EQ(Scene::Roots().size(), 0u);
        EXPECT_EQ(Time::Scale(), 1);
        EXPECT_LT(Time::Now(), 0.01);
        Time::SetScale(3);
        Camera::Main();
        Scene::Create("object");
        if (starts < 3) Program::Restart();
    });
    EXPECT_EQ(result, 0);
    EXPECT_EQ(starts, 3);
}

TEST(ProgramTest, AFailureThatNobodyHandledFailsTheRun) {
    char name[] = "pusher", seconds[] = "--seconds", half[] = "0.1";
    char* arguments[] = {name, seconds, half};
    EXPECT_EQ(Program::Run(3, arguments, {&engineDeclarations}, [] { Ref<SceneObject>()->SetActive(true); }), 1);
}

}  // namespace
