/*
 * Turns raw lists of integers into gains and leaves out those that are too short.
 */
#include "Scripts/CoinPusher/GainSlotCP.h"

#include <fmt/format.h>

#include "engine/core/EnumNames.h"

std::optional<GainSlotCP> GainSlotCP::FromList(const std::vector<int>& liste) {
    if (liste.size() < 2) return {};
    // [1, 500] becomes Gold, 500, once; [1, 500, 3] the same three times.
    return GainSlotCP{TypeGainSTD(liste[0]), liste[1], liste.size() > 2 ? liste[2] : 1};
}

std::vector<GainSlotCP> GainSlotCP::ListeFrom(const std::vector<std::vector<int>>& listes) {
    std::vector<GainSlotCP> gains;
    // Order is kept, but after a dropped list the positions no longer match the input's.
    for (const auto& liste : listes)
        if (auto gain = FromList(liste)) gains.push_back(*gain);
    return gains;
}

std::string GainSlotCP::ToString() const {
    return fmt::format("[GainSlotCP]{{ typeGain: {}, valeur: {}, nombre: {} }}", EnumName(typeGain), valeur, nombre);
}
