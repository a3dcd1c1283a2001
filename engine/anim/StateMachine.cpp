/*
 * Turns a clip file into layers of states with transitions, and caches the result by name. Named
 * looks in the cache, then reads the file; Read sorts the entries into layers and passes each
 * state to ReadState. Transition targets are checked once all layers are complete, so a state may
 * lead to one written further down.
 */
#include "engine/anim/StateMachine.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "engine/core/Declarations.h"
#include "engine/data/Asset.h"
#include "engine/files/Resources.h"

using Notation::Entry;

static struct { std::map<std::string, Shared<StateMachine>, std::less<>> loaded; } state;

PROGRAM_LOAD(StateMachine) {
    state = {};
    // One user left means that only this map still holds the machine. Once it is erased, the next
    // Named reads its file again.
    Assets::AddCache([] { std::erase_if(state.loaded, [](const auto& entry) { return entry.second.Users() == 1; }); });
}

const StateMachine::State* StateMachine::Layer::Find(NameId asked) const {
    for (const State& state : states)
        if (state.Is(asked)) return &state;
    return nullptr;
}

Shared<StateMachine> StateMachine::Named(std::string_view name) {
    if (auto found = state.loaded.find(name); found != state.loaded.end()) return found->second;
    std::string path = Resources::Path("clips/" + std::string(name), {".clip"});
    if (path.empty()) return {};
    try {
        // The right side of an assignment is evaluated first, so a Read that throws leaves no
        // empty entry in the map.
        return state.loaded[std::string(name)] = Read(Notation::ReadFile(path), name);
    } catch (const Notation::Error& error) {
        Notation::Report(error);
        return {};
    }
}

Shared<StateMachine> StateMachine::Read(Entry file, std::string_view name) {
    // A file with neither states nor layers is wrapped in one state, named after the last part of
    // the name: "hero/wave" gives "wave". Without a slash, rfind gives npos, and adding 1 wraps to
    // 0, which keeps the whole name.
    if (!file.Find("state") && !file.Find("layer")) {
        Entry only;
        only.place = file.place;
        only.values = {{.text = "state"}, {.text = std::string(name.substr(name.rfind('/') + 1))}};
        only.entries = std::move(file.entries);
        file.entries = {std::move(only)};
    }
    auto machine = Shared<StateMachine>::Make();
    // The base layer is layers[0] even when it stays empty; states outside a layer entry go there.
    machine->layers.push_back({"Base", {}});
    for (const Entry& entry : file.entries) {
        if (entry.Name() == "layer") {
            entry.Expect(2, 2);
            machine->layers.push_back({entry.At(1).Text(), {}});
            for (const Entry& below : entry.entries) ReadState(machine->layers.back(), below);
        } else {
            ReadState(machine->layers[0], entry);
        }
    }
    for (const Layer& layer : machine->layers)
        for (const State& state : layer.states)
            for (const Transition& transition : state.transitions)
                if (!layer.Find(transition.to)) file.Fail(fmt::format("'{}' leads to a state that its layer lacks", state.name));
    return machine;
}

//     state marche: loop, when assis repos
//         Jambe.angle: 0 20, 0.5 -20, 1 20
void StateMachine::ReadState(Layer& layer, const Entry& entry) {
    if (entry.Name() != "state") entry.Fail("a state is expected here");
    entry.Expect(2, 2);
    State state{entry.At(1).Text(), 0, 0, {}, 1, {}};
    state.id = state.name;
    state.path = layer.name + "." + state.name;
    if (layer.Find(state.id)) entry.Fail(fmt::format("there are two states '{}'", state.name));

    Entry clip;
    clip.place = entry.place;
    for (const Entry& below : entry.entries) {
        // Only an entry without entries below it can be a keyword. A track called "speed" with its
        // keys below is therefore still read as a track.
        std::string_view name = below.entries.empty() ? below.Name() : std::string_view();
        if (name == "then") {
            below.Expect(2, 2);
            state.transitions.push_back({Transition::When::Ended, 0, below.At(1).Text()});
        } else if (name == "when" || name == "unless") {
            below.Expect(3, 3);
            auto when = name == "when" ? Transition::When::Set : Transition::When::NotSet;
            state.transitions.push_back({when, below.At(1).Text(), below.At(2).Text()});
        } else if (name == "speed") {
            below.Expect(2, 2);
            state.speed = below.At(1).Float();
        } else if (name == "clip") {
            below.Expect(2, 2);
            state.clip = AnimationClip::Named(below.At(1).Text());
            if (!state.clip) below.Fail(fmt::format("there is no clip '{}'", below.At(1).text));
        } else {
            clip.entries.push_back(below);
        }
    }
    // Without a clip by name, the entries gathered above become the state's own clip, even when
    // there are none. Having both is an error.
    if (!state.clip) state.clip = AnimationClip::Read(clip, state.name);
    else if (!clip.entries.empty()) clip.entries[0].Fail("a state has a clip by name or its own tracks");
    layer.states.push_back(std::move(state));
}
