#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Whole files in the two folders that are ours alone. What is made here only its owner may read or write.
/// What fails throws a Failure that names the file and the reason.
namespace Files {

/// Where the program keeps its data, without a slash at the end. The variable PUSHER_HOME moves both folders.
std::string DataFolder();
/// What may be lost at any time.
std::string CacheFolder();

/// A folder with those above it, where they are missing.
void MakeFolder(const std::string& path);
/// The names of the files in a folder, unfinished ones left out; none when there is no such folder.
std::vector<std::string> Names(const std::string& folder);

/// None when the file is missing or cannot be read.
std::optional<std::string> Read(const std::string& path);

/// Seconds since it was written, by the device's clock; none when there is no such file.
std::optional<double> Age(const std::string& path);

/// Whether a file's last state stays beside it when it is written anew.
enum class Keep { Nothing, LastState };

/// Writes beside the file and renames, so that whoever reads finds the old bytes or the new ones.
void Write(const std::string& path, std::string bytes, Keep keep = Keep::Nothing);
/// Reads a file that is written with LastState: TAKE answers whether the bytes are sound. Damaged ones are set aside as
/// PATH.damaged, and the state before them takes their place. False when there is no sound one.
bool ReadSound(const std::string& path, const std::function<bool(const std::string& bytes)>& take);

/// A write that is under way. Ask once a frame.
class Writing {
public:
    bool Done() const;
    /// Why it failed; empty when it succeeded or is not done.
    std::string Error() const;
    void Wait() const;

    struct Job;
    std::shared_ptr<const Job> job;
};

/// The same on a thread of its own. All writes are carried out in the order in which they were asked for, also when
/// the program ends.
Writing WriteInBackground(const std::string& path, std::string bytes, Keep keep = Keep::Nothing);

/// No write is under way.
bool AllWritten();

/// Deletes a file, or a folder with all that is in it. Only strictly below our two folders, and never through a link.
void Delete(const std::string& path);
/// Deletes all that is in a folder: one of ours or one below.
void Empty(const std::string& folder);

}  // namespace Files
