/*
 * Looks for a desktop program that can choose a file, runs it beside the game and reads the path
 * it writes through a pipe. Ask polls the pipe once a frame, so the game goes on meanwhile. The
 * process belongs to a Beside in the task's frame: when the task ends or is destroyed, the program
 * is ended too.
 */
#include "engine/device/FileDialog.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <memory>
#include <sstream>
#include <vector>

#include "engine/core/Wait.h"

namespace {

/// Programs of the desktops that show such a window and write the file's path. Both take its title in the same way.
const std::vector<std::vector<const char*>> DIALOGS = {
    {"zenity", "--file-selection", "--file-filter=*.png *.jpg *.jpeg *.webp *.PNG *.JPG *.JPEG"},
    {"kdialog", "--getopenfilename", ".", "*.png *.jpg *.jpeg *.webp *.PNG *.JPG *.JPEG"},
};

const std::vector<const char*>* Installed() {
    // Without a display no window could open, whatever is installed.
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) return nullptr;
    const char* path = getenv("PATH");
    for (const auto& dialog : DIALOGS) {
        std::istringstream folders(path ? path : "");
        for (std::string folder; std::getline(folders, folder, ':');)
            if (access((folder + "/" + dialog[0]).c_str(), X_OK) == 0) return &dialog;
    }
    return nullptr;
}

/// A program that runs beside the game, and ends with it.
class Beside {
public:
    explicit Beside(std::vector<const char*> line) {
        // The list of arguments must end with a null pointer.
        line.push_back(nullptr);
        int ends[2];
        // Non-blocking, so that Read returns at once when nothing has been written. If no pipe can
        // be made, output_ stays -1 and the first Read gives false.
        if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0) return;
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
        if (posix_spawnp(&process_, line[0], &actions, nullptr, const_cast<char**>(line.data()), environ) != 0) process_ = 0;
        posix_spawn_file_actions_destroy(&actions);
        // The game's own copy of the writing end must go, or the pipe would not report its end
        // after the program has closed.
        close(ends[1]);
        output_ = ends[0];
    }
    ~Beside() {
        if (output_ >= 0) close(output_);
        if (process_ <= 0) return;
        kill(process_, SIGTERM);
        // Collects the ended process. Until then its number is not given to another, so the signal
        // above cannot hit a stranger.
        waitpid(process_, nullptr, 0);
    }
    Beside(const Beside&) = delete;

    /// Adds what it has written since. False once it has ended.
    bool Read(std::string& text) const {
        char bytes[512];
        ssize_t count;
        while ((count = read(output_, bytes, sizeof bytes)) > 0) text.append(bytes, size_t(count));
        // EAGAIN means nothing yet, but still open; a count of 0 is the end, also when the program
        // could not be started.
        return count < 0 && errno == EAGAIN;
    }

private:
    pid_t process_ = 0;
    int output_ = -1;
};

Task<> Ask(std::vector<const char*> line, std::string title, Action<std::string> answered) {
    title = "--title=" + title;
    // The pointer stays valid because TITLE is a copy that lives in the coroutine's frame.
    line.push_back(title.c_str());
    const auto dialog = std::make_unique<Beside>(std::move(line));
    std::string file;
    while (dialog->Read(file)) co_await NextFrame().Unbound();
    // Drops the line's end; when nothing was written, the answer is the empty text.
    answered(file.substr(0, file.find('\n')));
}

}  // namespace

bool FileDialog::Exists() { return Installed(); }

Task<> FileDialog::ChoosePicture(const std::string& title, const Action<std::string>& answered) {
    if (const auto* dialog = Installed()) return Ask(*dialog, title, answered);
    answered("");
    return {};
}
