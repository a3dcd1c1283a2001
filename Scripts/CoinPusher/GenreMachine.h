#pragma once
#include <optional>
#include <string_view>

/// What a machine does with the balls that come. The first three letters of its id say it, and GenreMachine.cpp lists them. What
/// else a new kind needs: its template, its steps (SequenceBille.cpp), and how the local server draws them (server/Parcours.cpp).
enum class GenreMachine {
    Depart, Repartiteur, Cagnotte, Tirelire, Sortie, Jackpot, Accu, Balance, Mangeur, Reserve, Poussoir, Multiplicateur
};

std::optional<GenreMachine> GenreDe(std::string_view id);  ///< none for letters that no machine has
