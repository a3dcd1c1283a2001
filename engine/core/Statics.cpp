#include "engine/core/Statics.h"

#include <vector>

namespace {
// Filled while the program's static variables are made, so it must exist before the first of them.
std::vector<std::function<void()>>& Resets() {
    static std::vector<std::function<void()>> resets;
    return resets;
}
}  // namespace

void Statics::AddReset(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void Statics::ResetAll() {
    for (const auto& reset : Resets()) reset();
}
