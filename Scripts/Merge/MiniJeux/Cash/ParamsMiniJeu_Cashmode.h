#pragma once
#include <optional>
#include <string>
#include <vector>

class Json;

/// One spin of the money box's slot, drawn in advance.
struct InfoSlotCashmode {
    std::vector<int> Slots;  ///< a symbol for each reel
    std::vector<int> Gains;
    int GainsGold = 0, GainsBouclier = 0;

    /// The server says which symbols come up; which reel shows which is left to chance.
    static InfoSlotCashmode FromPhpDatas(const Json& tirage);
    static std::vector<InfoSlotCashmode> ListeFromPhpDatas(const Json& datas);
    std::string ToString() const;  ///< not used yet
};

/// The money box's slot. All spins came with its start; nothing is asked of the server until its end.
class ParamsMiniJeu_Cashmode {
public:
    static std::optional<InfoSlotCashmode> TirageJackpot();  ///< the next spin; without one the game restarts
    static int TiragesRestants();
    static int GainTotal;  ///< gold, over all spins

    static bool FromServerDatas(const Json& datas);
    static void ResetVars();
};
