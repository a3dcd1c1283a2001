#include "engine/data/Templates.h"

#include <gtest/gtest.h>

#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/draw/Atlas.h"

// Each fault stands in the output with its file and line.
TEST(Templates, EveryTemplateAndSharedAssetIsSound) {
    Program::Load({&engineDeclarations, &gameDeclarations});
    if (!Atlas::Exists("Commun")) GTEST_SKIP() << "the assets are not baked: build/release/bake build/assets";
    EXPECT_EQ(Templates::Check(), 0);
    Program::Unload();
}
