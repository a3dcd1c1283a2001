/*
 * Draws from one generator per thread, so no lock is needed and Seed affects just the calling
 * thread.
 */
#include "engine/core/Random.h"

#include <random>

static std::mt19937& Generator() {
    thread_local std::mt19937 generator(std::random_device{}());
    return generator;
}

int Random::Range(int from, int to) {
    // The distribution includes both ends, hence to - 1.
    return to > from ? std::uniform_int_distribution(from, to - 1)(Generator()) : from;
}
float Random::Range(float from, float to) { return std::uniform_real_distribution(from, to)(Generator()); }
void Random::Seed(unsigned seed) { Generator().seed(seed); }
