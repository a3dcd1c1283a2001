/*
 * Writes whole files so that a reader finds either the old bytes or the new ones, and deletes only
 * below the data and cache folders. A write becomes a job in the queue of one background thread,
 * which puts the bytes beside the target and renames them over it; the blocking Write queues the
 * same way and then waits. Reads run on the calling thread and do not look at the queue, so they
 * may still find the state before a write that waits. Deleting first follows the links of the
 * folder and compares the result with the two roots.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <condition_variable>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/core/Failure.h"
#include "engine/core/Log.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* FOLDER = "pusher";
constexpr std::string_view UNFINISHED = ".unfinished", BEFORE = ".before", DAMAGED = ".damaged";

/// The user's folder for KIND ("data" or "cache"), as the desktop's rules say: a relative path does not count.
std::string Place(const char* kind, const char* variable, const char* below) {
    // A variable that is unset or relative turns into an empty string, and the next choice is
    // tried.
    auto absolute = [](const char* path) { return path && path[0] == '/' ? std::string(path) : std::string(); };
    std::string place = absolute(getenv("PUSHER_HOME"));
    if (!place.empty()) {
        // PUSHER_HOME=/tmp/p gives /tmp/p/data/pusher for "data", while XDG_DATA_HOME=/x gives
        // /x/pusher, without the kind.
        place = place + "/" + kind;
    } else if (place = absolute(getenv(variable)); place.empty()) {
        std::string home = absolute(getenv("HOME"));
        if (const passwd* user = home.empty() ? getpwuid(getuid()) : nullptr) home = user->pw_dir;
        place = home + "/" + below;
    }
    return place + "/" + FOLDER;
}

// The default argument reads errno at the call, so this has to come right after the system call
// that failed.
[[noreturn]] void Fail(const std::string& path, int error = errno) { throw Failure(path + ": " + strerror(error)); }

void WriteAll(int file, std::string_view bytes, const std::string& path) {
    // The system may take only a part: when 4 of 10 bytes went out, the next turn offers the other
    // 6. An interrupted call is repeated.
    while (!bytes.empty()) {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) Fail(path);
        if (written > 0) bytes.remove_prefix(size_t(written));
    }
}

/// A second name for the state that is about to be replaced. There may be none yet, or a disk without second names.
void KeepState(const std::string& path) {
    std::string before = path + std::string(BEFORE), beside = before + std::string(UNFINISHED);
    // link refuses a name that exists, so the second name is made beside the old one and renamed
    // over it. The earlier state is there until that moment.
    unlink(beside.c_str());
    if (link(path.c_str(), beside.c_str()) == 0) rename(beside.c_str(), before.c_str());
}

void Replace(const std::string& path, std::string_view bytes, Files::Keep keep) {
    fs::path folder = fs::path(path).parent_path();
    Files::MakeFolder(folder);
    std::string beside = path + std::string(UNFINISHED);
    unlink(beside.c_str());  // left by a program that was killed
    // O_EXCL insists on a new file, so the mode 0600 applies and no existing file or link is
    // written through.
    int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) Fail(path);
    try {
        WriteAll(file, bytes, path);
        // The bytes must reach the disk before the rename; otherwise a power cut could leave the
        // new name on an incomplete file.
        if (fsync(file) != 0) Fail(path);
        // The exchange sets file to -1 first, so the handler below does not close it a second time
        // when close fails.
        if (close(std::exchange(file, -1)) != 0) Fail(path);
        // This has to stand before the rename, while the path still names the old state.
        if (keep == Files::Keep::LastState) KeepState(path);
        if (rename(beside.c_str(), path.c_str()) != 0) Fail(path);
    } catch (...) {
        if (file >= 0) close(file);
        unlink(beside.c_str());
        throw;
    }
    // Without this the new name may be lost with the power; the bytes are safe either way.
    if (int at = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); at >= 0) {
        fsync(at);
        close(at);
    }
}

/// A folder with every link followed, or a Failure when that leads out of our two. Nothing when it does not exist.
std::optional<fs::path> Ours(const fs::path& path) {
    std::error_code error;
    fs::path real = fs::canonical(path, error);
    // Nothing there means nothing to delete, which the callers take as success.
    if (error == std::errc::no_such_file_or_directory) return {};
    if (error) throw Failure(path.string() + ": " + error.message());
    for (const std::string& root : {Files::DataFolder(), Files::CacheFolder()}) {
        // The root is resolved too, since a link above it would make the two paths differ. A root
        // that does not exist cannot contain the path.
        fs::path realRoot = fs::canonical(root, error);
        if (error) continue;
        // Compares whole path parts: /a/pusher2 is not below /a/pusher, though the text begins
        // alike. The root itself passes.
        if (std::mismatch(realRoot.begin(), realRoot.end(), real.begin(), real.end()).first == realRoot.end())
            return real;
    }
    throw Failure(path.string() + ": not a place of ours, nothing is deleted there");
}

}  // namespace

// The writing thread sets error before done, and Error() reads it only once done is true, so that
// needs no lock.
struct Files::Writing::Job {
    std::string path, bytes, error;
    Keep keep;
    std::atomic<bool> done = false;
};

namespace {
using Job = Files::Writing::Job;

/// The one thread that writes. It ends with the program, after the last write.
class Writer {
public:
    static Writer& Get() {
        static Writer writer;
        return writer;
    }

    ~Writer() {
        {
            // Set under the lock, or Run could test the flag, miss the notification and sleep on
            // while join waits for it.
            std::lock_guard lock(mutex);
            ending = true;
        }
        changed.notify_all();
        if (thread.joinable()) thread.join();
    }

    std::shared_ptr<Job> Add(const std::string& path, std::string bytes, Files::Keep keep) {
        auto job = std::make_shared<Job>();
        job->path = path;
        job->keep = keep;
        job->bytes = std::move(bytes);
        std::lock_guard lock(mutex);
        // The thread starts with the first job, so a program that writes nothing has none.
        if (!thread.joinable()) thread = std::thread(&Writer::Run, this);
        jobs.push_back(job);
        // Writer and waiters share one condition; waking a single thread might pick a waiter and
        // leave the job lying.
        changed.notify_all();
        return job;
    }

    bool IsIdle() {
        std::lock_guard lock(mutex);
        // A job in progress has already left the queue, so the queue alone would not tell.
        return jobs.empty() && !writing;
    }

    void WaitFor(const Job& job) {
        std::unique_lock lock(mutex);
        changed.wait(lock, [&] { return job.done.load(); });
    }

private:
    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return ending || !jobs.empty(); });
            // The wait ended with an empty queue, so the program is ending. Jobs still queued are
            // carried out before this is reached.
            if (jobs.empty()) return;
            std::shared_ptr<Job> job = std::move(jobs.front());
            jobs.pop_front();
            writing = true;
            // Unlocked during the disk work, so that Add and IsIdle need not wait for it.
            lock.unlock();
            try {
                Replace(job->path, job->bytes, job->keep);
            } catch (const std::exception& e) {
                // An exception that left the thread would end the program; the text travels to the
                // caller through Error() instead.
                job->error = e.what();
            }
            job->bytes = {};
            lock.lock();
            job->done = true;
            writing = false;
            changed.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::shared_ptr<Job>> jobs;
    std::thread thread;
    bool ending = false, writing = false;
};

}  // namespace

std::string Files::DataFolder() { return Place("data", "XDG_DATA_HOME", ".local/share"); }
std::string Files::CacheFolder() { return Place("cache", "XDG_CACHE_HOME", ".cache"); }

// Climbs until it meets a folder that exists or an empty path, then makes the missing ones from
// the top down.
void Files::MakeFolder(const std::string& path) {
    struct stat found;
    if (path.empty() || stat(path.c_str(), &found) == 0) {
        if (path.empty() || S_ISDIR(found.st_mode)) return;
        // stat succeeded here, so errno says nothing and the reason is passed by hand.
        Fail(path, ENOTDIR);
    }
    MakeFolder(fs::path(path).parent_path());
    // EEXIST is no failure: another program may have made the folder since the stat above.
    if (mkdir(path.c_str(), 0700) != 0 && errno != EEXIST) Fail(path);
}

std::vector<std::string> Files::Names(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator it(folder, error), end; !error && it != end; it.increment(error)) {
        std::string name = it->path().filename();
        if (!name.ends_with(UNFINISHED) && it->is_regular_file(error)) names.push_back(std::move(name));
    }
    // The system lists a folder in no particular order.
    std::sort(names.begin(), names.end());
    return names;
}

std::optional<std::string> Files::Read(const std::string& path) {
    // Opened at the end, so that tellg gives the size. An empty file yields an empty string, not
    // none.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file || fs::is_directory(path)) return {};
    std::string bytes(size_t(file.tellg()), '\0');
    file.seekg(0);
    if (!file.read(bytes.data(), std::streamsize(bytes.size()))) return {};
    return bytes;
}

std::optional<double> Files::Age(const std::string& path) {
    struct stat found;
    if (stat(path.c_str(), &found) != 0) return {};
    // Below zero when the file's time lies ahead of the clock.
    return difftime(time(nullptr), found.st_mtime);
}

void Files::Write(const std::string& path, std::string bytes, Keep keep) {
    // Goes through the queue as well, so it cannot overtake an earlier background write; it waits
    // for those before it too.
    Writing writing = WriteInBackground(path, std::move(bytes), keep);
    writing.Wait();
    if (std::string error = writing.Error(); !error.empty()) throw Failure(error);
}

Files::Writing Files::WriteInBackground(const std::string& path, std::string bytes, Keep keep) {
    return {Writer::Get().Add(path, std::move(bytes), keep)};
}

bool Files::ReadSound(const std::string& path, const std::function<bool(const std::string&)>& take) {
    // A missing file is not a damaged one: the state before it is not looked for.
    if (access(path.c_str(), F_OK) != 0) return false;
    if (auto bytes = Read(path); bytes && take(*bytes)) return true;
    std::string aside = path + std::string(DAMAGED);
    Log::Error("A damaged file is set aside: " + aside);
    if (rename(path.c_str(), aside.c_str()) != 0) Log::Error(aside + ": " + strerror(errno));
    auto before = Read(path + std::string(BEFORE));
    // TAKE may run twice, so it should change nothing when it answers false.
    if (!before || !take(*before)) return false;
    // Without this a program that ends before its next write would leave no file at all.
    Writing restored = WriteInBackground(path, *before);
    restored.Wait();
    if (!restored.Error().empty()) Log::Error(restored.Error());
    return true;
}

bool Files::AllWritten() { return Writer::Get().IsIdle(); }

// A Writing without a job, as made by default, counts as done and without error.
bool Files::Writing::Done() const { return !job || job->done; }
std::string Files::Writing::Error() const { return job && job->done ? job->error : std::string(); }

void Files::Writing::Wait() const {
    if (job) Writer::Get().WaitFor(*job);
}

void Files::Delete(const std::string& path) {
    // A link given by name is itself deleted, so only the folder that it lies in is followed.
    fs::path plain = fs::path(path).lexically_normal();
    // A slash at the end leaves no file name: "a/b/" becomes "a/b".
    if (!plain.has_filename()) plain = plain.parent_path();
    // Checking the parent keeps the two roots themselves from being deleted, since their parents
    // lie outside.
    std::optional<fs::path> folder = Ours(plain.parent_path());
    if (!folder) return;
    std::error_code error;
    fs::remove_all(*folder / plain.filename(), error);
    if (error) throw Failure(path + ": " + error.message());
}

void Files::Empty(const std::string& folder) {
    std::optional<fs::path> real = Ours(folder);
    if (!real) return;
    std::error_code first, error;
    for (const fs::directory_entry& entry : fs::directory_iterator(*real)) {
        // One failure does not stop the rest; the first is reported at the end.
        fs::remove_all(entry.path(), error);
        if (error && !first) first = error;
    }
    if (first) throw Failure(folder + ": " + first.message());
}
