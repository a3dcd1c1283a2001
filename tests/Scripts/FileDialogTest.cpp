/*
 * Puts a shell script named zenity first on PATH and checks what the dialog's callback receives
 * from its output or exit code.
 */
#include "engine/device/FileDialog.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "tests/SansPartie.h"

/// A desktop whose file dialog is a script.
struct FileDialogTest : SansPartie {
    void SetUp() override {
        SansPartie::SetUp();
        folder = std::string(getenv("PUSHER_HOME")) + "/bin";
        std::filesystem::create_directories(folder);
        setenv("DISPLAY", ":none", 1);
        setenv("PATH", (folder + ":" + path).c_str(), 1);
    }
    void TearDown() override {
        setenv("PATH", path.c_str(), 1);
        if (display) setenv("DISPLAY", display->c_str(), 1);
        else unsetenv("DISPLAY");
        std::filesystem::remove_all(folder);
        SansPartie::TearDown();
    }
    std::string Choose(const std::string& script) {
        std::ofstream(folder + "/zenity") << "#!/bin/sh\n" << script << "\n";
        std::filesystem::permissions(folder + "/zenity", std::filesystem::perms::owner_all);
        std::optional<std::string> answer;
        FileDialog::ChoosePicture("Une photo", Unowned{[&answer](std::string file) { answer = file; }});
        // The answer arrives through a callback while frames play, so this plays on until it is
        // there, for at most 500 rounds of 10 ms sleep.
        for (int i = 0; i < 500 && !answer; ++i) {
            Play(0.02f);
            usleep(10'000);
        }
        // An empty string is a real answer (a script that exits with 1 gives one), so a callback
        // that never ran needs a word of its own.
        return answer.value_or("nothing");
    }
    // Both are read when the fixture is constructed, before SetUp changes the environment, so
    // TearDown can put them back.
    std::string folder, path = getenv("PATH");
    std::optional<std::string> display = getenv("DISPLAY") ? std::optional<std::string>(getenv("DISPLAY")) : std::nullopt;
};

TEST_F(FileDialogTest, AnswersWithTheFileOrNothing) {
    EXPECT_EQ(Choose("sleep 0.1; echo '/home/moi/mon chat.png'"), "/home/moi/mon chat.png");
    EXPECT_EQ(Choose("exit 1"), "") << "cancelled";
    // A bare for loop walks the script's arguments, so this echoes the last one it was given.
    EXPECT_EQ(Choose("for last; do :; done; echo \"$last\""), "--title=Une photo");
}
