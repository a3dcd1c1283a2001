/*
 * Finds resources by name in a list of asset folders, which is put together once and then kept.
 * Path gives the first match, and the readers build on it; Names gathers matches from every
 * folder.
 */
#include "engine/files/Resources.h"

#include <filesystem>
#include <set>

#include "engine/files/Files.h"

namespace fs = std::filesystem;

static std::vector<fs::path> FindRoots() {
    std::vector<fs::path> roots;
    std::error_code error;
    // Folders that do not exist are left out here; the order of the calls is the order of
    // precedence.
    auto add = [&](const fs::path& folder) {
        if (fs::is_directory(folder, error)) roots.push_back(folder);
    };
    if (const char* given = getenv("PUSHER_ASSETS")) add(given);
    fs::path place = fs::read_symlink("/proc/self/exe", error).parent_path();
    // For /opt/x/bin/game this tries /opt/x/bin/assets, /opt/x/assets and /opt/assets.
    for (int level = 0; level < 3; ++level, place = place.parent_path()) add(place / "assets");
    add("build/assets");
    add("assets");
    return roots;
}

static const std::vector<fs::path>& Roots() {
    static const std::vector<fs::path> roots = FindRoots();
    return roots;
}

std::string Resources::Path(std::string_view name, std::initializer_list<std::string_view> endings) {
    std::error_code error;
    for (const fs::path& root : Roots()) {
        // Endings are the inner loop: an earlier folder wins even with a later ending.
        for (std::string_view ending : endings) {
            fs::path path = root / (std::string(name) + std::string(ending));
            if (fs::is_regular_file(path, error)) return path;
        }
    }
    return {};
}

static std::optional<std::string> Read(const std::string& path) {
    return path.empty() ? std::nullopt : Files::Read(path);
}

std::optional<std::string> Resources::Text(std::string_view name) { return Read(Path(name, {".json", ".txt"})); }
std::optional<std::string> Resources::Bytes(std::string_view name) { return Read(Path(name, {".bytes", ""})); }

std::vector<std::string> Resources::Names(std::string_view folder, std::string_view ending) {
    // The set puts the names in order and merges a name found in several folders.
    std::set<std::string> names;
    std::error_code error;
    for (const fs::path& root : Roots())
        for (auto file = fs::recursive_directory_iterator(root / folder, error); file != fs::end(file); file.increment(error)) {
            std::string name = file->path().lexically_relative(root / folder);
            if (name.ends_with(ending)) names.insert(name.substr(0, name.size() - ending.size()));
        }
    return {names.begin(), names.end()};
}
