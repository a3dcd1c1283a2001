/*
 * Finds the kind of a machine by comparing the start of its id with a table.
 */
#include "Scripts/CoinPusher/GenreMachine.h"

// Every entry has three characters and none occurs twice, so their order doesn't matter; a shorter
// one could hide those after it.
static constexpr struct {
    std::string_view debut;
    GenreMachine genre;
} GENRES[] = {
    {"STA", GenreMachine::Depart},
    {"REP", GenreMachine::Repartiteur},
    {"REF", GenreMachine::Cagnotte},
    {"FT_", GenreMachine::Tirelire},
    {"FS_", GenreMachine::Sortie},
    {"FB_", GenreMachine::Jackpot},
    {"A1_", GenreMachine::Accu},
    {"A2M", GenreMachine::Accu},
    {"A3_", GenreMachine::Accu},
    {"A3M", GenreMachine::Accu},
    {"A4_", GenreMachine::Accu},
    {"A4M", GenreMachine::Accu},
    {"A5_", GenreMachine::Accu},
    {"A5M", GenreMachine::Accu},
    {"AB3", GenreMachine::Balance},
    {"MAN", GenreMachine::Mangeur},
    {"RES", GenreMachine::Reserve},
    {"POU", GenreMachine::Poussoir},
    {"X2_", GenreMachine::Multiplicateur},
    {"X3_", GenreMachine::Multiplicateur},
};

// "A3M_2" gives Accu, while "A2_1" gives none, because A2 is listed only with M. Case counts.
std::optional<GenreMachine> GenreDe(std::string_view id) {
    for (const auto& ligne : GENRES)
        if (id.starts_with(ligne.debut)) return ligne.genre;
    return {};
}
