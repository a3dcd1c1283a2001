#pragma once
#include <functional>

/// Static state declared together with the value it has when the program loads:
///
///     int ModelPrincipal::EtatJeu = AtLoad(EtatJeu, -1);
///
/// The program can start again inside one process: all such state then returns to these values, before any load hook.
namespace Statics {
void AddReset(std::function<void()> reset);
void ResetAll();
}  // namespace Statics

template <class T, class V>
T AtLoad(T& variable, V initial) {
    Statics::AddReset([&variable, initial] { variable = T(initial); });
    return T(initial);
}

template <class T>
T AtLoad(T& variable) {
    Statics::AddReset([&variable] { variable = T(); });
    return T();
}
