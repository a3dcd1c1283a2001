/*
 * Runs the whole program inside the test process: its start and restart, its exit code, the
 * textual scene tree, and the handover of a link from a second start to the first. The tests call
 * Program::Run with hand-made arguments and a start function. The handover needs two processes, so
 * one test forks and executes this same binary again, filtered to a disabled test. The parent
 * holds the claim on the data folder and polls it for the link while the child runs.
 */
#include "engine/app/Program.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/app/Frame.h"
#include "engine/app/SceneTree.h"
#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Claim.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"

namespace {

// Counts calls of the start function across restarts within one Run; nothing sets it back.
int starts = 0;

TEST(ProgramTest, StartsAgainInsideOneProcess) {
    char name[] = "pusher", seconds[] = "--seconds", half[] = "0.5";
    char* arguments[] = {name, seconds, half};
    int result = Program::Run(3, arguments, {&engineDeclarations}, [] {
        ++starts;
        EXPECT_EQ(Scene::Roots().size(), 0u);
        EXPECT_EQ(Time::Scale(), 1);
        EXPECT_LT(Time::Now(), 0.01);
        // A changed time scale, a camera and an object are left behind on purpose: the
        // expectations above fail on the next start if any of them leaks through.
        Time::SetScale(3);
        Camera::Main();
        Scene::Create("object");
        // Starts 1 and 2 ask for another one and the third does not, so the count ends at 3.
        if (starts < 3) Program::Restart();
    });
    EXPECT_EQ(result, 0);
    EXPECT_EQ(starts, 3);
}

TEST(ProgramTest, AFailureThatNobodyHandledFailsTheRun) {
    char name[] = "pusher", seconds[] = "--seconds", half[] = "0.1";
    char* arguments[] = {name, seconds, half};
    // Using an empty Ref throws inside the start function; nothing here catches it, so the exit
    // code has to be 1.
    EXPECT_EQ(Program::Run(3, arguments, {&engineDeclarations}, [] { Ref<SceneObject>()->SetActive(true); }), 1);
}

TEST(ProgramTest, TheTreeTellsWhySomethingIsNotSeen) {
    Program::Load({&engineDeclarations});
    auto add = [](const char* name, float x) {
        SceneObject& object = Scene::Create(name);
        object.SetLocalPosition({x, 0});
        auto shown = object.Add<SpriteRenderer>();
        shown->SetSprite(Sprite::Of(Texture::White()));
        shown->SetSize({1, 1});
        return shown;
    };
    add("seen", 0), add("far", 50), add("bare", 0)->SetSprite({}), add("clear", 0)->SetAlpha(0);
    // The first clip covers part of the sprite at the origin and the second lies beside it, which
    // gives CLIPPED and CLIPPED AWAY.
    add("cut", 0)->clip = Rect{0, 0, 1, 1}, add("gone", 0)->clip = Rect{2, 0, 1, 1};
    add("off", 0)->SetEnabled(false);
    // Parent() leads back to "above", so that object alone is switched off; "below" stays on
    // itself and is listed as off with a parent.
    Scene::Create("below", add("above", 0)->Object()).Parent()->SetActive(false);
    Frame::Step();
    std::string tree = SceneTree();
    for (const char* line : {"seen: SpriteRenderer 1.00x1.00 at 0.00 0.00\n", "far: SpriteRenderer 1.00x1.00 at 50.00 0.00 OUT OF VIEW\n",
                             "bare: SpriteRenderer NO SPRITE\n", "0.00 TRANSPARENT\n", "0.00 CLIPPED\n", "0.00 CLIPPED AWAY\n",
                             "off: SpriteRenderer OFF\n", "above OFF: SpriteRenderer\n  below (off with a parent)\n"})
        EXPECT_NE(tree.find(line), tree.npos) << line << tree;
    Program::Unload();
}

/// Runs in a program of its own.
TEST(ProgramTest, DISABLED_SecondStart) {
    char name[] = "pusher", option[] = "--link", link[] = "gz://gzlink/?gzlink=message";
    char* arguments[] = {name, option, link};
    // The start function must not be reached: Run has to return 0 without starting a game.
    EXPECT_EQ(Program::Run(3, arguments, {&engineDeclarations}, [] { ADD_FAILURE() << "two games on one folder"; }), 0);
}

TEST(ProgramTest, ASecondStartHandsItsLinkToTheFirst) {
    Claim first(Files::DataFolder() + "/running");
    first.Take();  // false when an earlier test here runs the program: then it is that one which holds the folder
    pid_t second = fork();
    if (second == 0) {
        // Silences the child's own test report, which would otherwise mix with the parent's.
        freopen("/dev/null", "w", stdout);
        execl("/proc/self/exe", "engine-tests", "--gtest_filter=ProgramTest.DISABLED_SecondStart", "--gtest_also_run_disabled_tests",
              nullptr);
        // Reached only if execl fails. _exit leaves without running the exit handlers copied from
        // the parent.
        _exit(1);
    }
    int result = -1;
    std::optional<std::string> link;
    // WNOHANG keeps the parent free to read the claim while the child is still running.
    while (waitpid(second, &result, WNOHANG) == 0) {
        if (!link) link = first.Next();
        usleep(1000);
    }
    EXPECT_EQ(link, "gz://gzlink/?gzlink=message");
    // This is the raw wait status: 0 means a normal exit with code 0, so a child killed by a
    // signal fails here too.
    EXPECT_EQ(result, 0);
}

}  // namespace
