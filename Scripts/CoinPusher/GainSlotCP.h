#pragma once
#include <optional>
#include <string>
#include <vector>

/// What the slots of the game give.
enum class TypeGainSTD {
    Loup = 0,
    Gold = 1,
    Puzzle = 2,
    Jeton = 3,
    Bouclier = 4,
    Attaque = 5,
    Bille = 8,
    PieceMerge = 9,
    MinerBonus = 10,
    MinerCaillou = 11
};

/// One gain of the jackpot's slot.
struct GainSlotCP {
    TypeGainSTD typeGain{};
    int valeur = 0;
    int nombre = 1;

    /// [type, value, count], where the count may be missing; a shorter list is no gain.
    static std::optional<GainSlotCP> FromList(const std::vector<int>& liste);
    static std::vector<GainSlotCP> ListeFrom(const std::vector<std::vector<int>>& listes);
    std::string ToString() const;  ///< not used yet
};
