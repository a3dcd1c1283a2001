#pragma once
#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Action.h"
#include "engine/core/Declarations.h"

/// The program without a player or a server: things of a screen, each alone, and what they tell.
struct SansPartie : testing::Test {
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
    static void Play(float seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::StepSteadily();
    }
    Action<> Dire(const char* what) {
        return Unowned{[this, what] { told += what; }};
    }
    std::string Told() { return std::exchange(told, {}); }
    std::string told;
};
