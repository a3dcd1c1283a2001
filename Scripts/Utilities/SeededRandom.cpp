/*
 * Turns a seed into a repeatable sequence with a subtractive generator. The constructor spreads
 * the seed over slots 1 to 55 and mixes them; a draw then subtracts the slot 21 places ahead,
 * wrapping after 55, and stores the result for later draws. Slot 0 stays unused.
 */
#include "Scripts/Utilities/SeededRandom.h"

#include <cstdlib>
#include <limits>

static constexpr std::int32_t M = 2147483647;

// Differences wrap around at 32 bits, then come back into 0 .. M - 1.
static std::int32_t Minus(std::int32_t a, std::int32_t b) {
    auto difference = std::int32_t(std::uint32_t(a) - std::uint32_t(b));
    // 3 - 5 gives -2 and so 2147483645.
    return difference < 0 ? std::int32_t(std::uint32_t(difference) + M) : difference;
}

SeededRandom::SeededRandom(std::int32_t seed) {
    std::int32_t s = seed == std::numeric_limits<std::int32_t>::min() ? M : std::abs(seed);
    std::int32_t mj = std::int32_t(std::uint32_t(161803398) - std::uint32_t(s)), mk = 1;
    state_[55] = mj;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so slots 1 to 54 are filled once.
        int at = 21 * i % 55;
        state_[at] = mk;
        mk = Minus(mj, mk);
        mj = state_[at];
    }
    for (int pass = 0; pass < 4; ++pass)
        for (int i = 1; i < 56; ++i) state_[i] = Minus(state_[i], state_[1 + (i + 30) % 55]);
}

std::int32_t SeededRandom::Draw() {
    if (++next_ >= 56) next_ = 1;
    if (++other_ >= 56) other_ = 1;
    auto r = std::int32_t(std::uint32_t(state_[next_]) - std::uint32_t(state_[other_]));
    if (r == M) --r;
    if (r < 0) r += M;
    return state_[next_] = r;
}

int SeededRandom::Next(int below) { return int(Draw() * (1.0 / M) * below); }
