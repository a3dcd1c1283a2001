#pragma once
#include <vector>

/// A value over time: keys joined by smooth pieces. Before the first key and after the last one it stands still.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  ///< slope where it arrives and where it leaves; an infinite one holds the value
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;  ///< by time

    float At(float time) const;
    bool IsEmpty() const { return keys.empty(); }
    float Duration() const { return keys.empty() ? 0 : keys.back().time; }
    bool operator==(const Curve&) const = default;

    /// Gives a key the slope between its neighbours, level at peaks and at both ends.
    void Smooth(size_t key);

    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
};
