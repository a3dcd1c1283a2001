#pragma once
#include <optional>
#include <string>
#include <vector>

class Json;

/// A reward that a link from outside the game gave.
struct RecompenseExterne {
    int GainGold = 0, GainJeton = 0, GainBouclier = 0;
    std::vector<int> GainBilles;
    std::string Type;

    static std::optional<RecompenseExterne> FromServiceRecompense(const Json& recompense);
    std::string ToString() const;  ///< not used yet
};
