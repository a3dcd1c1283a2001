#pragma once
#include <array>
#include <cstdint>
#include <utility>

/// Gives the same numbers for the same seed on every device and in every version: stored seeds are replayed.
class SeededRandom {
public:
    explicit SeededRandom(std::int32_t seed);
    int Next(int below);  ///< from 0, BELOW not included

    /// Shuffles from the end: the same seed always gives the same order.
    template <class List>
    static void Shuffle(List& list, std::int32_t seed) {
        SeededRandom random(seed);
        for (int left = int(list.size()); left > 1; --left) std::swap(list[random.Next(left)], list[left - 1]);
    }

private:
    std::int32_t Draw();
    std::array<std::int32_t, 56> state_{};
    int next_ = 0, other_ = 21;
};
