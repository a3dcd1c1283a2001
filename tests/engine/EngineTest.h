#pragma once
#include <gtest/gtest.h>

#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

/// The engine as at the start of a program: nothing is held down, loaded or under way from the test before.
struct EngineTest : testing::Test {
    EngineTest() { Program::Load({&engineDeclarations}); }
    void TearDown() override { Program::Unload(); }
};
