/*
 * Keeps preferences of three types in a map in memory and reads their file at the first access.
 * Setters change only the map and mark it as changed; Save turns it into text on the calling
 * thread and leaves the disk work to the background writer. A sum at the end of the file tells
 * whether it is sound, and a damaged file gives way to the state before it. The shared state has
 * no lock.
 */
#include "engine/files/Store.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/files/Files.h"

namespace {

using Value = std::variant<int, float, std::string>;  // the order is that of the letters in TYPES
// A letter's place here is the index of its type in Value, for writing and for the switch in
// Parse.
constexpr std::string_view TYPES = "ift";

struct State {
    std::map<std::string, Value> values;
    bool loaded = false, changed = false, keepsFile = false;
    Files::Writing writing;
};
State state;

std::string Path() { return Files::DataFolder() + "/preferences"; }

// The file: a record a value (its type, the lengths of key and value, then both), and a sum over all of it.

/// Eight bytes at a time: the downloaded texts are in here, and this runs between two frames.
std::string SumLine(std::string_view text) {
    // Starting with the size tells apart texts that differ only in zero bytes at the end, as the
    // last piece is filled up with zeros.
    std::uint64_t sum = text.size();
    for (size_t at = 0; at < text.size(); at += sizeof sum) {
        std::uint64_t piece = 0;
        memcpy(&piece, text.data() + at, std::min(sizeof piece, text.size() - at));
        sum = (sum ^ piece) * 1099511628211u;
        // Multiplying carries changes only towards the higher bits; this brings them back down.
        sum ^= sum >> 32;
    }
    return fmt::format("sum {:016x}\n", sum);
}

std::string Write(const std::map<std::string, Value>& values) {
    std::string text;
    for (const auto& [key, value] : values) {
        const std::string* words = std::get_if<std::string>(&value);
        std::string number = words ? "" : std::visit([](const auto& v) { return fmt::format("{}", v); }, value);
        const std::string& written = words ? *words : number;
        // The number 42 under "coins" becomes "i 5 2 coins42". With the lengths given, keys and
        // texts may hold spaces and line breaks.
        text += fmt::format("{} {} {} ", TYPES[value.index()], key.size(), written.size());
        text.append(key).append(written).append("\n");
    }
    return text + SumLine(text);
}

template <class T>
T Number(std::string_view text) {
    T value{};
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

/// None when the text is not as it was written.
std::optional<std::map<std::string, Value>> Parse(std::string_view text) {
    // Searched from the end, since a stored text may itself contain "sum ".
    size_t end = text.rfind("sum ");
    if (end == text.npos || text.substr(end) != SumLine(text.substr(0, end))) return {};
    std::map<std::string, Value> values;
    // Takes COUNT characters and drops the separator after them. "i 5 2 coins42" comes apart as
    // "i", "5", "2" and, with 5 + 2 characters, "coins42".
    auto take = [&text](size_t count) {
        std::string_view taken = text.substr(0, count);
        text.remove_prefix(std::min(count + 1, text.size()));
        return taken;
    };
    for (text = text.substr(0, end); !text.empty();) {
        char type = take(1)[0];
        size_t keySize = Number<size_t>(take(text.find(' '))), valueSize = Number<size_t>(take(text.find(' ')));
        std::string_view both = take(keySize + valueSize);
        std::string key(both.substr(0, keySize)), value(both.substr(std::min(keySize, both.size())));
        switch (TYPES.find(type)) {
            case 0:
                values[key] = Number<int>(value);
                break;
            case 1:
                values[key] = Number<float>(value);
                break;
            case 2:
                values[key] = value;
                break;
        }
    }
    return values;
}

State& Loaded() {
    if (state.loaded) return state;
    // Set before reading, so a missing or damaged file is not tried again at each access.
    state.loaded = true;
    Files::ReadSound(Path(), [](const std::string& text) {
        auto values = Parse(text);
        // The map stays untouched on failure, and ReadSound can offer the earlier state to the
        // same function.
        if (values) state.values = std::move(*values);
        return values.has_value();
    });
    return state;
}

template <class T>
T Get(const std::string& key, const T& absent) {
    const auto& values = Loaded().values;
    auto found = values.find(key);
    // A value of another type counts as absent: what SetInt stored is not found by GetFloat.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : absent;
}

void Set(const std::string& key, Value value) {
    auto& values = Loaded().values;
    auto [at, added] = values.try_emplace(key, value);
    // Setting the same value again causes no write.
    if (!added && at->second == value) return;
    at->second = std::move(value);
    state.changed = true;
}

}  // namespace

PROGRAM_LOAD(Store) {
    // Without the wait, the next access could read the file as it was before this write. Changes
    // not yet saved are dropped.
    state.writing.Wait();
    state = {};
}

int Store::GetInt(const std::string& key, int absent) { return Get(key, absent); }
float Store::GetFloat(const std::string& key, float absent) { return Get(key, absent); }
std::string Store::GetText(const std::string& key, const std::string& absent) { return Get(key, absent); }

void Store::SetInt(const std::string& key, int value) { Set(key, value); }
void Store::SetFloat(const std::string& key, float value) { Set(key, value); }
void Store::SetText(const std::string& key, const std::string& value) { Set(key, value); }

void Store::Delete(const std::string& key) {
    if (Loaded().values.erase(key)) state.changed = true;
}

void Store::DeleteAll() {
    // Loads first, or a later load would bring the old values back.
    Loaded().values.clear();
    state.changed = true;
}

void Store::Save() {
    // A write still under way shows no error yet, so its failure is noticed by a later Save, which
    // writes the current values.
    if (std::string error = state.writing.Error(); !error.empty()) {
        Log::Error("The preferences could not be saved, trying again: " + error);
        state.changed = true;
    }
    // With keepsFile set, changes live on in memory only.
    if (!state.changed || state.keepsFile) return;
    state.changed = false;
    state.writing = Files::WriteInBackground(Path(), Write(state.values), Files::Keep::LastState);
}

// A write that was already queued is still carried out.
void Store::KeepFile() { state.keepsFile = true; }
