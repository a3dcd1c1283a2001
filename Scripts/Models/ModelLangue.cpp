/*
 * Holds the languages that the server offers, chooses the flag for each, and switches the game to
 * another language. A switch is accepted only for a code in the built-in list or in the server's,
 * and then goes through ControllerChargement under an overlay.
 */
#include "Scripts/Models/ModelLangue.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"
#include "engine/locale/Culture.h"

using X = ExtensionsDico;

std::vector<ModelLangue> ModelLangue::ListeLangues = AtLoad(ListeLangues);

void ModelLangue::FromList(const Json& list) {
    // Anything but a list leaves the former languages in place, while an empty list clears them.
    if (!list.IsList()) return;
    ListeLangues.clear();
    for (const Json& langue : list.Items()) {
        if (!langue.IsObject()) continue;
        ListeLangues.push_back({X::GetString(langue, "code_langue"), X::GetString(langue, "nom_local"), X::GetString(langue, "drapeau")});
        for (const auto& [locale, drapeau] : langue["drapeaux_alt"].Members())
            ListeLangues.back().iso_drapeau_alt.emplace_back(locale, drapeau.Text());
    }
}

bool ModelLangue::IsLangueDispo(const std::string& code) {
    std::string iso2 = Culture("en-US").Lower(code);
    return std::ranges::find(ListeLanguesINAPP, iso2) != ListeLanguesINAPP.end() ||
           std::ranges::find(ListeLangues, iso2, &ModelLangue::iso2) != ListeLangues.end();
}

const std::string& ModelLangue::GetDrapeau(const std::string& locale) const {
    for (const auto& [of, drapeau] : iso_drapeau_alt)
        if (of == locale) return drapeau;
    // Without a flag for this locale the general one serves, and without that the language code
    // itself.
    return iso_drapeau.empty() ? iso2 : iso_drapeau;
}

std::string ModelLangue::ToString() const {
    std::string others;
    for (const auto& [locale, drapeau] : iso_drapeau_alt) others += fmt::format("[{}, {}]", locale, drapeau);
    return fmt::format("iso2: {}, nom: {}, iso_drapeau: {}, iso_drapeau_alt: {}", iso2, nom, iso_drapeau, others);
}

void ModelLangue::SetLangueActuelle(const std::string& code, const Action<>& onComplete) {
    constexpr const char* OVERLAY = "changelangue";
    // An unavailable code ends here without a call to onComplete, so a caller must not wait for
    // it. Otherwise the overlay is hidden before onComplete runs.
    if (!IsLangueDispo(code)) return;
    ScreenLoader::ShowOverlay(OVERLAY, 0.3f);
    ControllerChargement::ChangeLangue(code, false, true, Unowned{[onComplete] {
                                           ScreenLoader::HideOverlay(OVERLAY);
                                           onComplete();
                                       }},
                                       !onComplete);
}
