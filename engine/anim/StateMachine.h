#pragma once
#include <cstdint>

#include "engine/anim/AnimationClip.h"

/// A name as a number, for states and parameters that are asked for often.
struct NameId {
    std::int32_t value = 0;
    constexpr NameId(std::int32_t value) : value(value) {}
    constexpr NameId(std::string_view name) {
        std::uint32_t hash = 2166136261u;
        for (char c : name) hash = (hash ^ std::uint8_t(c)) * 16777619u;
        value = std::int32_t(hash);
    }
    constexpr NameId(const char* name) : NameId(std::string_view(name)) {}
    NameId(const std::string& name) : NameId(std::string_view(name)) {}
    constexpr bool operator==(const NameId&) const = default;
};

/// Clips as states of a figure, with what leads from one to another, from `assets/clips/NAME.clip`. A file without
/// states is one clip, and so a machine of one state.
class StateMachine {
public:
    static Shared<StateMachine> Named(std::string_view name);
    static Shared<StateMachine> Read(Notation::Entry entries, std::string_view name);

    struct Transition {
        enum class When { Ended, Set, NotSet };
        When when;
        NameId parameter;
        NameId to;
    };
    struct State {
        std::string name;
        NameId id, path;  ///< PATH: with its layer, "Base.marche"
        Shared<AnimationClip> clip;
        float speed = 1;
        std::vector<Transition> transitions;
        bool Is(NameId asked) const { return id == asked || path == asked; }
    };
    struct Layer {
        std::string name;
        std::vector<State> states;  ///< it begins with the first
        const State* Find(NameId state) const;
    };

    std::vector<Layer> layers;

private:
    static void ReadState(Layer& layer, const Notation::Entry& entry);
};
