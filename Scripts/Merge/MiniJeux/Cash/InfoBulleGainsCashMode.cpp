/*
 * Fills the table of gains with one gold text for each entry of ParamsCashmode::liste_gains, in
 * the same order.
 */
#include "Scripts/Merge/MiniJeux/Cash/InfoBulleGainsCashMode.h"

#include "Scripts/Models/Params/ParamsCashmode.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"

DESCRIBE(InfoBulleGainsCashMode, InfoBulleGains) {}

std::vector<std::string> InfoBulleGainsCashMode::Gains() const {
    std::vector<std::string> gains;
    for (const GainCashmode& gain : ParamsCashmode::liste_gains) gains.push_back(Texte::ToTextGold(gain.gain));
    return gains;
}
