#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Files.h"

/// Every test program keeps its files in a folder of its own, so that no test reads or deletes what a player has.
/// What it writes into its `assets` is found before the program's own resources.
/// A program that a test starts shares that test's folder.
class OwnFolders : public testing::Environment {
    std::string folder;

public:
    void SetUp() override {
        std::string pattern = std::filesystem::temp_directory_path() / "pusher-test-";
        if (const char* home = getenv("PUSHER_HOME"); home && std::string_view(home).starts_with(pattern)) return;
        folder = pattern + "XXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        setenv("PUSHER_HOME", folder.c_str(), 1);
        std::filesystem::create_directory(folder + "/assets");
        setenv("PUSHER_ASSETS", (folder + "/assets").c_str(), 1);
    }
    void TearDown() override {
        if (folder.empty()) return;
        Files::Write(Files::DataFolder() + "/end", "");  // files are written one after the other: none is under way now
        std::filesystem::remove_all(folder);
    }
};

static auto* const environment = testing::AddGlobalTestEnvironment(new OwnFolders);
