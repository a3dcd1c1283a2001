/*
 * Reads the list of fonts, gradients and fallbacks on the first request and answers later ones
 * from memory until the list is reset. Listed fonts are opened from the resources; a bold font of
 * the system stands in for one that cannot be opened, and for the default when none is listed. The
 * functions that deal with system files work without the list.
 */
#include "engine/text/Fonts.h"

#include <filesystem>
#include <map>

#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/data/Notation.h"
#include "engine/files/Resources.h"
#include "engine/text/Font.h"
#include "engine/text/FontFile.h"

namespace fs = std::filesystem;

namespace {

struct Listed {
    // The transparent comparison lets names be looked up as a string_view without building a
    // string.
    std::map<std::string, Shared<Font>, std::less<>> fonts;
    std::map<std::string, TextGradient, std::less<>> gradients;
    std::vector<Shared<Font>> fallbacks;
    Shared<Font> defaultFont;
};
std::unique_ptr<Listed> listed;

Color ColorOf(const Notation::Value& value) {
    auto color = Color::Parse(value.Text());
    if (!color) throw Notation::Error(value.place, "'" + value.Text() + "' is no colour");
    return *color;
}

/// Before the assets are baked any font of the system that has our letters will do.
std::shared_ptr<const FontFile> StandIn() {
    // The files come sorted, so the same set of fonts gives the same choice each time. A candidate
    // is opened to test its letters, and the chosen one is then opened again.
    for (const std::string& path : Fonts::SystemFiles())
        if (path.find("Bold.") != std::string::npos && Fonts::FileHasAll(path, "Aéğł")) return FontFile::Open(path);
    throw Failure("There is no font, neither baked nor in the system");
}

Shared<Font> OpenListed(const std::string& name, const std::string& file) {
    auto opened = FontFile::Open(Resources::Path("fonts/" + file, {".ttf", ".otf"}));
    return opened ? Shared<Font>::Make(name, opened) : nullptr;
}

void ReadFont(const Notation::Entry& entry, Listed& to) {
    std::string name = entry.At(1).Text();
    const Notation::Entry* file = entry.Find("file");
    // Without a file of its own in the entry, a font is looked up under its name.
    Shared<Font> font = OpenListed(name, file ? file->At(1).Text() : name);
    if (!font) {
        Log::Warning("The font '" + name + "' is not baked: one of the system takes its place");
        font = Shared<Font>::Make(name, StandIn());
    }
    if (const auto* height = entry.Find("height")) font->SetLineHeight(height->At(1).Float());
    to.fonts[name] = font;
    // The first font in the list becomes the default, so the order of the entries matters.
    if (!to.defaultFont) to.defaultFont = font;
}

void ReadGradient(const Notation::Entry& entry, Listed& to) {
    Color top = ColorOf(entry.At(2)), bottom = ColorOf(entry.At(3));
    to.gradients[entry.At(1).Text()] = {top, top, bottom, bottom};
}

void ReadList(Listed& to) {
    std::string path = Resources::Path("fonts/names", {".txt"});
    if (path.empty()) return;
    for (const Notation::Entry& entry : Notation::ReadFile(path).entries) {
        // Errors are caught per entry, so that a bad one is reported and the rest are still read.
        try {
            if (entry.Name() == "font") ReadFont(entry, to);
            else if (entry.Name() == "gradient") ReadGradient(entry, to);
            else if (entry.Name() == "fallbacks")
                for (size_t i = 1; i < entry.Count(); ++i) {
                    if (Shared<Font> font = OpenListed(entry.At(i).Text(), entry.At(i).Text())) to.fallbacks.push_back(font);
                }
            else entry.Fail("here stand font, fallbacks and gradient");
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        }
    }
}

const Listed& List() {
    if (listed) return *listed;
    // Filled apart and stored at the end: if an exception leaves this function, nothing half read
    // stays behind and the next request starts over.
    auto read = std::make_unique<Listed>();
    try {
        ReadList(*read);
    } catch (const Notation::Error& error) {
        Notation::Report(error);
    }
    if (!read->defaultFont) read->defaultFont = Shared<Font>::Make("Default", StandIn());
    listed = std::move(read);
    return *listed;
}

}  // namespace

PROGRAM_LOAD(Fonts) { listed.reset(); }

const Shared<Font>& Fonts::Default() { return List().defaultFont; }

Shared<Font> Font::Named(std::string_view name) {
    auto found = List().fonts.find(name);
    if (found != List().fonts.end()) return found->second;
    Log::Error("There is no font '" + std::string(name) + "'");
    return Fonts::Default();
}

const std::vector<Shared<Font>>& Fonts::Fallbacks() { return List().fallbacks; }

// The pointer leads into the list and holds only until the list is reset.
const TextGradient* Fonts::Gradient(std::string_view name) {
    auto found = List().gradients.find(name);
    return found != List().gradients.end() ? &found->second : nullptr;
}

std::vector<std::string> Fonts::SystemFiles() {
    std::vector<std::string> files;
    std::error_code error;
    // The error code takes the place of exceptions here: a missing folder gives an empty list, and
    // a failure on the way ends the walk with the files found so far.
    for (fs::recursive_directory_iterator at("/usr/share/fonts", error), end; !error && at != end; at.increment(error)) {
        std::string ending = at->path().extension();
        if (ending == ".ttf" || ending == ".otf" || ending == ".ttc") files.push_back(at->path());
    }
    std::sort(files.begin(), files.end());
    return files;
}

Shared<Font> Fonts::Open(const std::string& path, int pixelsPerEm) {
    auto file = FontFile::Open(path);
    return file ? Shared<Font>::Make(path, file, pixelsPerEm) : nullptr;
}

bool Fonts::FileHasAll(const std::string& path, std::string_view text) {
    auto file = FontFile::Open(path);
    return file && file->HasAll(text);
}
