/*
 * Plays out a game whose spins were all drawn by the server beforehand. FromServerDatas fills the
 * list, the total and the cursor TirageActu, and its result tells whether there is a game to play.
 * Each TirageJackpot then hands out the spin under the cursor and moves it on, until
 * TiragesRestants falls to 0. The state is static, so there is one game at a time, and ResetVars
 * empties it.
 */
#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"

#include <fmt/format.h>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"

using M = ParamsMiniJeu_Cashmode;
using X = ExtensionsDico;

int M::GainTotal;
static std::vector<InfoSlotCashmode> ListeTirages;
static int TirageActu;

// A missing list becomes an empty one, so the number of symbols is not guaranteed here. Slots
// alone is shuffled: its order no longer matches the server's.
InfoSlotCashmode InfoSlotCashmode::FromPhpDatas(const Json& tirage) {
    auto list = [&](const char* key) { return X::GetListInt(tirage, key).value_or(std::vector<int>()); };
    InfoSlotCashmode info{list("slot"), list("gains"), X::GetInt(tirage, "gain_total"), X::GetInt(tirage, "gain_bouclier")};
    ExtensionsList::Shuffle(info.Slots);
    return info;
}

std::vector<InfoSlotCashmode> InfoSlotCashmode::ListeFromPhpDatas(const Json& datas) {
    std::vector<InfoSlotCashmode> tirages;
    for (const Json& tirage : datas["tirages"].Items())
        if (tirage.IsObject()) tirages.push_back(FromPhpDatas(tirage));
    return tirages;
}

std::string InfoSlotCashmode::ToString() const {
    return fmt::format("Slots: {}, Gains: {}", ExtensionsList::ToStringListe(Slots), ExtensionsList::ToStringListe(Gains));
}

void M::ResetVars() {
    TirageActu = GainTotal = 0;
    ListeTirages.clear();
}

bool M::FromServerDatas(const Json& datas) {
    ParamsMiniJeux::ClesCommunes(datas);
    TirageActu = X::GetInt(datas, "tirage_actu");
    ListeTirages = InfoSlotCashmode::ListeFromPhpDatas(datas);
    GainTotal = X::GetInt(datas, "gain_total");
    return TiragesRestants() > 0 && GainTotal > 0;
}

int M::TiragesRestants() { return int(ListeTirages.size()) - TirageActu; }

std::optional<InfoSlotCashmode> M::TirageJackpot() {
    if (TirageActu < 0 || TiragesRestants() < 1) {
        const char* message = "il n'y a plus de tirages cash disponibles !";
        Hey::LOGError(message);
        ComportementErreurs::ResetGameFromError(message);
        return {};
    }
    // With 5 spins and the cursor at 4, one is left: this hands it out and the cursor becomes 5.
    // The next call finds 0 left and takes the error path above.
    const InfoSlotCashmode& tirage = ListeTirages[TirageActu++];
    Butin::Prendre({.gold = tirage.GainsGold});
    return tirage;
}
