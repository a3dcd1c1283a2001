#pragma once

/// The program's shared random generator, one a thread, seeded by the system, or by a test.
namespace Random {
int Range(int from, int to);          ///< uniform, TO not included; FROM when the range is empty
float Range(float from, float to);
void Seed(unsigned seed);
}  // namespace Random
