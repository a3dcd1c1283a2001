/*
 * Hands out one shared instance of an asset per name. Load looks in the map first, and only on a
 * miss finds the file, makes an object of the class named there and fills its fields.
 * ReleaseUnused takes out of the map what nobody else holds, and Reset empties it; after a Reset
 * an asset that is still held elsewhere lives on, but the next Load of its name makes a new one.
 */
#include "engine/data/Asset.h"

#include <fmt/format.h>

#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/files/Resources.h"

Type Asset::type;

static struct { std::map<std::string, std::shared_ptr<Asset>, std::less<>> loaded; } state;

static std::vector<void (*)()>& Caches() {
    static std::vector<void (*)()> caches;
    return caches;
}

// A callback may still keep its memory.
void Asset::Delete(Asset* asset) {
    asset->MarkGone();
    Limbo::Add(asset);
}

std::shared_ptr<Asset> Assets::Load(std::string_view name) {
    if (auto found = state.loaded.find(name); found != state.loaded.end()) return found->second;
    std::string path = Resources::Path("data/" + std::string(name), {".asset"});
    if (path.empty()) return nullptr;
    std::shared_ptr<Asset> asset;
    // An error before make leaves the asset null and the map as it was, so the next Load tries the
    // file again.
    try {
        Notation::Entry file = Notation::ReadFile(path);
        if (file.entries.size() != 1) file.Fail("an asset is one entry: its class, a colon and its fields");
        const Notation::Entry& entry = file.entries[0];
        entry.Expect(1, 1);
        const Type* type = Type::Find(entry.Name());
        if (!type || type->kind != Type::Kind::Asset || !type->make) entry.Fail(fmt::format("there is no class of assets '{}'", entry.Name()));
        asset = {static_cast<Asset*>(type->make()), Asset::Delete};
        asset->name = name;
        state.loaded[std::string(name)] = asset;  // assets may name each other
        ReadFields(*asset, *type, entry.entries, {});
        CheckRequired(*asset, *type, entry.place);
    } catch (const Notation::Error& error) {
        Notation::Report(error);
    }
    return asset;
}

Task<> Assets::ReleaseUnused() {
    // One may have been used only by another that goes first.
    for (bool again = true; again;) {
        size_t before = state.loaded.size();
        // A count of 1 is the map's own share. If A is the last holder of B, B comes down to 1
        // once A is gone, for a later round to find.
        std::erase_if(state.loaded, [](const auto& entry) { return entry.second.use_count() == 1; });
        again = Templates::ReleaseUnused() > 0 || state.loaded.size() < before;
        co_await NextFrame();
    }
    for (void (*release)() : Caches()) release();
}

void Assets::AddCache(void (*release)()) {
    if (std::find(Caches().begin(), Caches().end(), release) == Caches().end()) Caches().push_back(release);
}

void Assets::Reset() { state = {}; }
int Assets::Count() { return int(state.loaded.size()); }

PROGRAM_LOAD(Assets) { Assets::Reset(); }
