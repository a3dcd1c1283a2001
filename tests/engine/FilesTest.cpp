/*
 * Checks writing and deleting files, the Store of preferences and its recovery, the Claim on a
 * single running program, and the finding of Resources. The tests work on real folders, so
 * PUSHER_HOME and PUSHER_ASSETS must be set. Each FilesTest begins with empty data and cache
 * folders and a freshly loaded Store. Calling ProgramLoad_Store again plays the part of a restart:
 * what Store then returns has come from disk.
 */
#include "engine/files/Files.h"

#include <gmock/gmock.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/core/Failure.h"
#include "engine/files/Claim.h"
#include "engine/files/Resources.h"
#include "engine/files/Store.h"

using namespace testing;
namespace fs = std::filesystem;

void ProgramLoad_Store();

class FilesTest : public Test {
protected:
    const std::string data = Files::DataFolder(), cache = Files::CacheFolder();
    // The Store is loaded after the folders are gone, so that it does not keep values from the
    // test before.
    void SetUp() override {
        fs::remove_all(data);
        fs::remove_all(cache);
        ProgramLoad_Store();
    }
    static int Rights(const std::string& path) {
        // Starts as zeros, so a path that does not exist gives rights of 0 and fails the
        // comparison.
        struct stat found {};
        stat(path.c_str(), &found);
        return found.st_mode & 0777;
    }
};

TEST_F(FilesTest, WritesReplaceWholeFilesThatOnlyTheOwnerReads) {
    std::string path = data + "/params/params_jeu.af";
    Files::Write(path, "old");
    // The length is given because of the zero byte inside, which must survive as well.
    Files::Writing writing = Files::WriteInBackground(path, std::string("new\0bytes", 9));
    while (!writing.Done()) usleep(100);
    EXPECT_EQ(writing.Error(), "");
    EXPECT_EQ(Files::Read(path), std::string("new\0bytes", 9));
    EXPECT_EQ(Rights(path), 0600);
    EXPECT_EQ(Rights(data + "/params"), 0700);
    EXPECT_EQ(Rights(data), 0700);
    // Also shows that no temporary file is left beside the new one.
    EXPECT_THAT(Files::Names(data + "/params"), ElementsAre("params_jeu.af"));
    EXPECT_EQ(Files::Read(data + "/absent"), std::nullopt);

    // A file where a folder should be: told, not lost.
    EXPECT_THROW(Files::Write(path + "/below", "x"), Failure);
    // A write in the background cannot throw to its caller, so it keeps the error until Error is
    // asked for. Wait comes first, as the result is not known before.
    Files::Writing failing = Files::WriteInBackground(path + "/below", "x");
    failing.Wait();
    EXPECT_THAT(failing.Error(), HasSubstr("params_jeu.af"));
}

TEST_F(FilesTest, DeletesOnlyBelowItsOwnFoldersAndNeverThroughLinks) {
    fs::path outside = fs::path(getenv("PUSHER_HOME")) / "photos";
    fs::create_directories(outside / "2024");
    Files::Write(cache + "/host/pic.png/3", "x");
    Files::Write(cache + "/top", "x");
    // Both links lead out of the cache: one directly below it, one deeper, to be met while a
    // folder is being emptied.
    fs::create_directory_symlink(outside, cache + "/link");
    fs::create_directory_symlink(outside, cache + "/host/link");

    // Refused are places outside, the cache folder itself, ways out through a link or through
    // dots, the root and an empty path.
    for (const std::string& path : {outside.string(), cache, cache + "/", cache + "/link/2024", cache + "/../../photos",
                                    std::string("/"), std::string("")}) {
        EXPECT_THROW(Files::Delete(path), Failure) << path;
    }
    EXPECT_THROW(Files::Empty(cache + "/link"), Failure);
    EXPECT_THROW(Files::Empty(outside), Failure);

    // Deleting what is not there is no error.
    Files::Delete(cache + "/absent/folder");
    Files::Delete(cache + "/host/pic.png/");
    EXPECT_FALSE(fs::exists(cache + "/host/pic.png"));
    // Removes the links themselves but not what they point to, as the last check shows.
    Files::Empty(cache);
    EXPECT_TRUE(fs::is_empty(cache));
    EXPECT_TRUE(fs::exists(outside / "2024"));
}

TEST_F(FilesTest, StoredValuesComeBackWithTheirTypes) {
    // Tabs, line ends and backslashes could be mistaken for the marks of a text format. The string
    // serves as a value and below also as a key.
    std::string wild = "tab\t line\n back\\slash \\n é \x01 sum\t0";
    Store::SetInt("zero", 0);
    Store::SetInt("int", -42);
    Store::SetFloat("float", 0.1f);
    Store::SetText("text", wild);
    Store::SetText(wild, "");
    Store::Save();
    ProgramLoad_Store();

    // A stored 0 differs from a missing value, which would give the 7.
    EXPECT_EQ(Store::GetInt("zero", 7), 0);
    EXPECT_EQ(Store::GetInt("int", 7), -42);
    EXPECT_EQ(Store::GetFloat("float"), 0.1f);
    EXPECT_EQ(Store::GetText("text"), wild);
    EXPECT_EQ(Store::GetText(wild, "absent"), "");
    // A value of another type counts as absent and gives the default; nothing is converted.
    EXPECT_EQ(Store::GetInt("text", 7), 7);
    EXPECT_EQ(Store::GetFloat("int", 0.5f), 0.5f);
    EXPECT_EQ(Rights(data + "/preferences"), 0600);

    Store::DeleteAll();
    Store::SetInt("Accepted_CGU", 1);
    Store::Save();
    ProgramLoad_Store();
    EXPECT_EQ(Store::GetInt("int", 7), 7);
    EXPECT_EQ(Store::GetInt("Accepted_CGU"), 1);
}

TEST_F(FilesTest, DamagedPreferencesAreSetAsideForTheStateBeforeThem) {
    const std::string path = data + "/preferences";
    Store::SetText("mdp", "password");
    // Two saves, so that the state before the last one exists: the file holds round 2 and its
    // predecessor round 1, which is what recovery must return.
    for (int round : {1, 2}) {
        Store::SetInt("round", round);
        Store::Save();
    }
    ProgramLoad_Store();
    const std::string good = *Files::Read(path);
    std::string oneByte = good;
    // Flips one bit in the middle. The length stays the same, so only a check of the content can
    // notice it.
    oneByte[good.size() / 2] ^= 1;
    for (const std::string& bad : {oneByte, good.substr(0, good.size() / 2), std::string(), "x" + good, std::string(99, '\0')}) {
        Files::Write(path, bad);
        for (int start = 0; start < 2; ++start) {  // also when nothing was saved after the first one
            ProgramLoad_Store();
            EXPECT_EQ(Store::GetText("mdp", "absent"), "password");
            EXPECT_EQ(Store::GetInt("round"), 1);
        }
        // The damaged bytes are kept as they were, and the second start did not replace them.
        EXPECT_EQ(Files::Read(path + ".damaged"), bad);
    }
    // With both states unreadable the Store starts empty instead of failing.
    for (const char* name : {"/preferences", "/preferences.before"}) Files::Write(data + name, "x");
    ProgramLoad_Store();
    EXPECT_EQ(Store::GetText("mdp", "absent"), "absent");
}

TEST_F(FilesTest, OneAtATimeHoldsAPlaceAndReadsWhatOthersLeave) {
    auto first = std::make_unique<Claim>(data + "/running");
    Claim second(data + "/running");
    EXPECT_TRUE(first->Take());
    EXPECT_FALSE(second.Take());
    second.Leave("gz://a");
    // An empty message is a message too. Next returns it as an empty text, and nullopt only when
    // nothing is left.
    second.Leave("");
    EXPECT_FALSE(second.AllRead());
    EXPECT_EQ(first->Next(), "gz://a");
    EXPECT_EQ(first->Next(), "");
    EXPECT_EQ(first->Next(), std::nullopt);
    EXPECT_TRUE(second.AllRead());
    // Destroying the claim frees the place for the other one.
    first = {};
    EXPECT_TRUE(second.Take());
}

/// Runs in a program of its own, until that is killed.
TEST(StoreTest, DISABLED_SavesWithoutEnd) {
    while (true) {
        Store::SetInt("round", Store::GetInt("round") + 1);
        // Makes each save long, so that a kill is more likely to fall into the middle of one.
        Store::SetText("filler", std::string(300'000, 'x'));
        Store::Save();
    }
}

TEST_F(FilesTest, ProgramKilledWhileSavingLeavesTheOldOrTheNewState) {
    int last = 0;
    for (int life = 0; life < 4; ++life) {
        pid_t child = fork();
        if (child == 0) {
            freopen("/dev/null", "w", stdout);
            // Starts this same test program afresh, with only the endless saving test. That one is
            // disabled, so an ordinary run passes over it.
            execl("/proc/self/exe", "engine-tests", "--gtest_filter=StoreTest.DISABLED_SavesWithoutEnd",
                  "--gtest_also_run_disabled_tests", nullptr);
            // Reached only if the program could not be started. Without it the child would go on
            // as a second copy of this test run.
            _exit(1);
        }
        for (int wait = 0; wait < 5000; ++wait) {
            // The pause grows from 1 to 1.9 ms over the four lives, so the kills fall at different
            // moments of a save.
            usleep(1'000 + 300 * life);
            ProgramLoad_Store();
            // Waits until the child has saved something newer than the last life did, so that the
            // checks below have progress to find.
            if (Store::GetInt("round", -1) > last) break;
        }
        kill(child, SIGKILL);
        // Once the child is collected it can no longer write, so the state read next is final.
        waitpid(child, nullptr, 0);
        ProgramLoad_Store();
        EXPECT_GT(Store::GetInt("round", -1), last);
        EXPECT_EQ(Store::GetText("filler").size(), 300'000u);
        last = Store::GetInt("round");
    }
    // No load found a broken file, neither after the kills nor while the child was saving.
    EXPECT_FALSE(fs::exists(data + "/preferences.damaged"));
}

TEST_F(FilesTest, ResourcesAreFoundByName) {
    fs::path assets = getenv("PUSHER_ASSETS");
    Files::Write(assets / "Tests/Settings.json", "{}");
    Files::Write(assets / "Tests/Depart.bytes", "\x01\x02");
    EXPECT_EQ(Resources::Text("Tests/Settings"), "{}");
    EXPECT_EQ(Resources::Bytes("Tests/Depart"), "\x01\x02");
    // The endings are tried for the one that exists: there is no .ogg here, so the .json is found.
    EXPECT_EQ(Resources::Path("Tests/Settings", {".ogg", ".json"}), assets / "Tests/Settings.json");
    EXPECT_EQ(Resources::Text("Tests/Absent"), std::nullopt);
    // A folder of that name does not count as a resource.
    EXPECT_EQ(Resources::Text("Tests"), std::nullopt);
}
