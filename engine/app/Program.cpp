/*
 * Carries the program from its command line to its exit code. Run reads the options, claims the
 * data folder, opens the window and then loops: load, open the game or a template, play frames,
 * unload, and again after a restart. Frames come from PlayFrames in real time, or from StepFrames
 * in steady steps when pictures, a tree or a duration are asked for. Quit and Restart only set
 * flags, which both loops check between frames.
 */
#include "engine/app/Program.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <sstream>
#include <string>
#include <thread>

#include "engine/app/CrashReport.h"
#include "engine/app/Frame.h"
#include "engine/app/SceneTree.h"
#include "engine/app/Viewer.h"
#include "engine/app/Window.h"
#include "engine/audio/Audio.h"
#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Notation.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Picture.h"
#include "engine/files/Claim.h"
#include "engine/files/Files.h"
#include "engine/files/Store.h"
#include "engine/input/WindowEvents.h"
#include "engine/scene/Scene.h"

namespace {

constexpr char HELP[] = R"(pusher [options]
  --show NAME       opens one object template
  --link LINK       what a link outside the game would open in it
  --hitboxes        draws what fingers and the mouse can touch
  --picture FILE    writes a picture (PNG) after a second of game time, without waiting for the clock, and ends
  --at SECONDS      when to take the picture; of several, such as 0.2,0.5,3, FILE.png becomes FILE-1.png, FILE-2.png ...
  --tree            writes the tree of objects at the end, and why something is not seen; --show NAME also does on F1
  --seconds N       runs this long in game time, without waiting for the clock, and ends; fails when a failure was not handled
  --size WxH        of the window (540x960)
  --cap N           frames a second at most; 0 for no cap
)";

struct Options {
    std::string show, picture, link;
    std::vector<long> moments;  ///< after how many frames a picture is taken
    int width = 540, height = 960, cap = -1;
    double seconds = 0;
    bool hitboxes = false, tree = false;
    bool Waits() const { return picture.empty() && !tree && seconds <= 0; }
    // The run lasts until the later of its duration and its last picture: 0.5 seconds with a
    // picture at 2 seconds makes 120 frames. It needs moments to be filled and sorted, as
    // ReadOptions leaves them.
    long Frames() const { return std::max(Frames(seconds), moments.back()); }
    static long Frames(double seconds) { return std::lround(seconds * 60); }
};

// None when they cannot be read.
std::optional<Options> ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--hitboxes" || name == "--tree") {
            (name == "--tree" ? options.tree : options.hitboxes) = true;
            continue;
        }
        // Every option from here on takes a value, so one that stands last without it makes the
        // whole command line unreadable.
        if (i + 1 >= count) return {};
        const char* value = arguments[++i];
        if (name == "--show") options.show = value;
        else if (name == "--picture") options.picture = value;
        else if (name == "--link") options.link = value;
        else if (name == "--at") {
            // A list such as 0.2,0.5 becomes frames 12 and 30. A moment that rounds to 0 becomes
            // 1, since StepFrames counts a frame before it compares.
            std::istringstream list(value);
            for (std::string moment; std::getline(list, moment, ',');)
                options.moments.push_back(std::max(1L, Options::Frames(atof(moment.c_str()))));
        }
        else if (name == "--seconds") options.seconds = atof(value);
        else if (name == "--cap") options.cap = atoi(value);
        else if (name != "--size" || sscanf(value, "%dx%d", &options.width, &options.height) != 2) return {};
    }
    // Without --at, the picture comes at the end of --seconds, or after 60 frames when that is not
    // given either.
    if (options.moments.empty()) options.moments = {Options::Frames(options.seconds > 0 ? options.seconds : 1)};
    // Pictures are numbered in order of time, not in the order given, and back() must be the last
    // moment.
    std::sort(options.moments.begin(), options.moments.end());
    if (options.width < 1 || options.height < 1 || options.width > 8192 || options.height > 8192) return {};
    return options;
}

// Plain flags: setting one lets the current frame finish, and the loops see it before the next.
bool quitting = false, restarting = false;
bool runInBackground = false;
std::string openedBy;

void Tell(WindowEvent event) {
    using enum WindowEvent;
    if (event == Minimised || event == Restored) Audio::SetPaused(event == Minimised);
    Scene::ForEachRunning([&](Component& component) {
        // Guarded per component, so that a failure in one does not keep the notice from the
        // others.
        Guarded("an application notice", [&] {
            switch (event) {
                case Quit:
                case Resized: break;
                case Focused: component.FocusChanged(true); break;
                case Unfocused: component.FocusChanged(false); break;
                case Minimised: component.PauseChanged(true); break;
                case Restored: component.PauseChanged(false); break;
            }
        });
    });
    if (event == Quit) Program::Quit();
}

using Clock = std::chrono::steady_clock;

/// Held until the program has ended, with its last writes.
Claim& DataFolderClaim() {
    // Made with new and never deleted, so no static destructor gives the folder up while the
    // program is still ending.
    static Claim& claim = *new Claim(Files::DataFolder() + "/running");
    return claim;
}

/// Two games on one data folder would write over each other: a later one hands its link to the first. False when it is done.
bool ComesFirst(const Options& options) {
    constexpr auto PATIENCE = std::chrono::seconds(10);
    Claim& claim = DataFolderClaim();
    if (claim.Take()) return true;
    // Left even when the link is empty, since any message brings the first game's window to the
    // front. Runs that do not wait leave none; they can only wait for the folder to become free.
    if (options.Waits()) claim.Leave(options.link);
    // One that is just ending reads nothing more, and its place is free in a moment.
    for (const auto start = Clock::now(); Clock::now() - start < PATIENCE;) {
        if (options.Waits() && claim.AllRead()) {
            Log::Info("The game runs already and comes to the front");
            return false;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        // Tried again on each turn, so that this game starts normally when the other one ends in
        // the meantime.
        if (claim.Take()) return true;
    }
    throw Failure("Another game uses " + Files::DataFolder() + ". Set PUSHER_HOME to another folder to run two at once.");
}

/// Keeps the beat of the frame cap. A sleep that took too long is made up for by the next one.
class Beat {
public:
    void Wait(int displayRate) {
        int cap = Time::FrameCap();
        if (cap <= 0) return;
        // A display that keeps the beat itself gets some room; some only claim to.
        double seconds = displayRate > 0 && cap >= displayRate ? 0.8 / cap : 1. / cap;
        auto length = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
        // Counting from the planned time, not from the waking, is what makes up for long sleeps.
        // The second bound limits the debt to one length: with 10 ms frames, a stall of 500 ms
        // does not lead to a rush of 50 frames.
        next_ = std::max(next_ + length, Clock::now() - length);
        std::this_thread::sleep_until(next_);
    }

private:
    Clock::time_point next_ = Clock::now();
};

void PlayFrames(Window& window) {
    auto last = Clock::now();
    Beat beat;
    Time::FollowDeviceClock();
    while (!quitting && !restarting) {
        auto now = Clock::now();
        // Taken on every turn, also while minimised, so the first frame after a rest does not
        // receive the whole rest as its duration.
        const double seconds = std::chrono::duration<double>(now - std::exchange(last, now)).count();
        window.TakeEvents(Tell);
        // Handled before the check for a minimised window, so that a later start can still bring a
        // resting game forward.
        if (auto link = DataFolderClaim().Next()) {
            if (!link->empty()) openedBy = *link;
            window.ComeToFront();
        }
        if (window.IsMinimised() && !runInBackground) {
            Time::Rest(seconds);
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        Frame::Step(seconds);
        window.Show();
        beat.Wait(window.Rate());
    }
}

bool WritePicture(const std::string& file) {
    Picture picture = Gpu::ReadScreen();
    std::string png = picture.Png();
    if (auto folder = std::filesystem::path(file).parent_path(); !folder.empty()) std::filesystem::create_directories(folder);
    std::FILE* to = std::fopen(file.c_str(), "wb");
    bool written = to && !png.empty() && std::fwrite(png.data(), 1, png.size(), to) == png.size();
    // fclose writes out what is still buffered, so a full disk may show only here; its result
    // counts as much as that of fwrite.
    if (to && std::fclose(to) != 0) written = false;
    written ? Log::Info("Picture written: " + file) : Log::Error("The picture cannot be written: " + file);
    return written;
}

// FILE itself, or "FILE-2.png" for the second of several.
std::string PictureFile(const Options& options, size_t index) {
    std::filesystem::path file = options.picture;
    // Only the last part of the path changes: out/a.png with index 1 becomes out/a-2.png.
    if (options.moments.size() > 1) file.replace_filename(fmt::format("{}-{}{}", file.stem().string(), index + 1, file.extension().string()));
    return file;
}

// FRAME counts on when the program starts again. Returns whether all pictures were written.
bool StepFrames(Window& window, const Options& options, long& frame) {
    bool written = true;
    // The count belongs to the caller, so a restart at frame 40 still takes the picture of frame
    // 60 after 20 more.
    while (frame < options.Frames() && !quitting && !restarting) {
        window.TakeEvents(Tell);
        Frame::StepSteadily();
        ++frame;
        for (size_t i = 0; i < options.moments.size() && !options.picture.empty(); ++i)
            if (options.moments[i] == frame) written &= WritePicture(PictureFile(options, i));
    }
    // Quitting early is a failure only when a picture was asked for and the last moment was not
    // reached.
    if (!quitting || frame >= options.moments.back() || options.picture.empty()) return written;
    Log::Error("The program ended before its picture was taken");
    return false;
}

}  // namespace

// Handing the link out empties it, so a second call returns nothing until another link arrives.
std::string Program::TakeLink() { return std::exchange(openedBy, {}); }
void Program::SetRunInBackground(bool run) { runInBackground = run; }
void Program::Quit() { quitting = true; }
void Program::Restart() { restarting = true; }

// All types of all lists are run first, then statics are reset, and only then do the load hooks
// run, so what a hook sets is not wiped by the reset. Each list ends with an entry whose name is
// null.
void Program::Load(std::initializer_list<const Declarations*> declared) {
    for (const Declarations* list : declared)
        for (const Declaration* type = list->types; type->name; ++type) type->run();
    Statics::ResetAll();
    for (const Declarations* list : declared)
        for (const Declaration* hook = list->loadHooks; hook->name; ++hook) hook->run();
}

void Program::Unload() {
    // Components hear of the end while the whole scene still exists; clearing comes after. This
    // also happens before a restart.
    Scene::ForEachRunning([](Component& component) { Guarded("an application notice", [&] { component.Quitting(); }); });
    Scene::Clear();
}

int Program::Run(int argumentCount, char** arguments, std::initializer_list<const Declarations*> declared, void (*start)()) try {
    auto options = ReadOptions(argumentCount, arguments);
    if (!options) {
        std::fputs(HELP, stderr);
        return 2;
    }
    // With --show the claim is skipped, so a template can be opened while the game is running on
    // the same folder.
    if (options->show.empty() && !ComesFirst(*options)) return 0;
    openedBy = options->link;
    CrashReport::Install();
    Window window("Pusher", options->width, options->height, !options->Waits());
    if (options->Waits()) Audio::Open();
    int result = 0;
    long frame = 0;
    for (bool again = true; again;) {
        // Cleared before loading and starting, so that a Quit or Restart called during the start
        // is still seen by the frame loop.
        quitting = restarting = runInBackground = false;
        Load(declared);
        if (!options->show.empty()) {
            Store::KeepFile();
            if (!Viewer::Open(options->show) && !options->Waits()) result = 1;
        } else {
            Guarded("the start of the game", start);
        }
        // Set after the start, so the option wins over a cap that the game sets there. The default
        // of -1 leaves the cap alone, while 0 removes it.
        if (options->cap >= 0) Time::SetFrameCap(options->cap);
        // When neither the template nor the game has put anything into the scene, the viewer's
        // list is opened.
        if (Scene::Roots().empty()) Viewer::List();
        if (options->hitboxes) Viewer::ShowTouchAreas();

        if (options->Waits()) PlayFrames(window);
        else if (!StepFrames(window, *options, frame)) result = 1;
        again = restarting;
        // Both the tree and the shown name are taken before Unload clears the scene. The tree is
        // written only at the final end, not at a restart.
        if (!again && options->tree) std::fputs(SceneTree().c_str(), stdout);
        if (again) options->show = Viewer::Shown();
        Unload();
    }
    Audio::Close();
    // Unhandled failures and data faults change the exit code only for runs with --seconds;
    // otherwise the result depends on opening and pictures.
    if (options->seconds > 0 && Log::UnhandledCount() + Notation::ErrorCount() > 0) {
        Log::Error(fmt::format("{} failures were not handled, and authored data has {} faults", Log::UnhandledCount(),
                               Notation::ErrorCount()));
        result = 1;
    }
    return result;
} catch (const std::exception& failure) {
    // Belongs to the whole function, so an exception from any step above, such as opening the
    // window, is logged and gives exit code 1.
    Log::Error(failure.what());
    return 1;
}
