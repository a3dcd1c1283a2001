/*
 * Turns the server's JSON description of a reward into a plain record, or into none when that JSON
 * tests false, and prints such a record as one line.
 */
#include "Scripts/Models/Joueur/RecompenseExterne.h"

#include <fmt/format.h>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"

using X = ExtensionsDico;

std::optional<RecompenseExterne> RecompenseExterne::FromServiceRecompense(const Json& recompense) {
    if (!recompense) return {};
    RecompenseExterne gains{X::GetInt(recompense, "gain_gold"), X::GetInt(recompense, "gain_jeton"),
                            X::GetInt(recompense, "gain_bouclier"), {}, X::GetString(recompense, "type")};
    // The balls come as one text holding a list of integers; in any other form GainBilles stays
    // empty while the amounts are still kept.
    if (recompense["gain_bille"].IsText()) gains.GainBilles = ExtensionsList::ToListInt(recompense["gain_bille"].Text());
    return gains;
}

std::string RecompenseExterne::ToString() const {
    return fmt::format("GainGold: {}, GainJeton: {}, GainBouclier: {}, GainBilles: {}, Type: {}", GainGold, GainJeton,
                       GainBouclier, ExtensionsList::ToStringListe(GainBilles), Type);
}
