/*
 * Turns numbers, money and durations into the strings that are shown, by the rules of the current
 * culture. Apart from ToMString, what the culture formats goes through Thin, which swaps no-break
 * spaces for thin ones. Amounts in cents are divided by 100 on the way, and gold takes a currency
 * symbol or an icon depending on whether ModelJoueur::DeviseSymbol is set. The unit texts of
 * durations come from ModelTexte.
 */
#include "Scripts/Utilities/Texte.h"

#include <fmt/format.h>

#include <cmath>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "engine/locale/Culture.h"

namespace {

// Texts of the units.
constexpr int JOURS = 2, HEURES = 3, MINUTES = 4, SECONDES = 5;

void ReplaceAll(std::string& text, std::string_view needle, std::string_view by) {
    // An empty needle is found at every place, and the loop would never end.
    if (needle.empty()) return;
    // The search goes on after what was put in, so a replacement that contains its needle is not
    // replaced again.
    for (size_t at = 0; (at = text.find(needle, at)) != text.npos; at += by.size()) text.replace(at, needle.size(), by);
}

std::string Thin(std::string text) {
    ReplaceAll(text, "\u00A0", Texte::THIN_SPACE);
    return text;
}

// Negative and above 9: as many decimals as the culture has.
int Decimals(int fixe) { return fixe > 9 ? -1 : fixe; }

std::string Unit(int value, int texte) { return fmt::format("{:02}{}", value, ModelTexte::GetTexte(texte)); }

}  // namespace

// Without decimals the value is rounded down, not to the nearest: 1.99 gives 1 and -0.5 gives -1.
std::string Texte::Spaced(double value, int fixe) {
    return Thin(Culture::Current().Number(fixe == 0 ? std::floor(value) : value, Decimals(fixe)));
}

std::string Texte::ToKString(int value, int fixe, int minavantK) {
    const Culture& culture = Culture::Current();
    if (value < minavantK) return Thin(culture.Number(value, 0));
    return Thin(culture.Number(value / 1000.0, Decimals(fixe))) + "K";
}

std::string Texte::ToMString(int val) {
    if (val < 1000) return std::to_string(val);
    return val < 1000000 ? Culture::Current().PlainNumber(val / 1000.0, 1) + "K"
                         : Culture::Current().PlainNumber(val / 1000000.0, 1) + "M";
}

std::string_view Texte::Rogner(std::string_view value, std::string_view signes) {
    // The result points into VALUE's own characters and must not outlive them. If there is nothing
    // but signes, it is empty.
    const size_t debut = value.find_first_not_of(signes);
    return debut == value.npos ? std::string_view() : value.substr(debut, value.find_last_not_of(signes) - debut + 1);
}

std::string Texte::ToNom(std::string_view value, bool forceLower) {
    const Culture& culture = Culture::Current();
    return culture.Title(forceLower ? culture.Lower(value) : std::string(value));
}

std::string Texte::Replace(std::string value, const std::vector<std::string>& needle,
                           const std::vector<std::string>& replacement) {
    // The needles are taken one after the other, so a later one also finds what an earlier one put
    // in: "a" by "b", then "b" by "c", turns "a" into "c". Without replacements the text stays as
    // it is.
    for (size_t i = 0; i < needle.size() && !replacement.empty(); ++i)
        ReplaceAll(value, needle[i], replacement[std::min(i, replacement.size() - 1)]);
    return value;
}

std::string Texte::ToTextCent(int value, bool fixe, int maxValue) {
    // With the default maxValue, 999999 keeps its decimals as 9999.99, while 1000000 becomes
    // 10000, its cents cut off by Spaced.
    return Spaced(value / 100.0, fixe && value <= maxValue ? 2 : 0);
}

std::string Texte::ToTextCentWithCurrencySymbol(int value, std::string_view currencySymbol, bool fixe, int maxValue) {
    return ToSpacedStringWithCurrency(value / 100.0, currencySymbol, fixe && value <= maxValue ? 2 : 0);
}

std::string Texte::ToSpacedStringWithCurrency(double value, std::string_view currencySymbol, int fixe) {
    return Thin(Culture::Current().Currency(value, currencySymbol, fixe));
}

std::string Texte::ToTextGold(int value, bool fixe, int maxValue, bool showIconGoldIfNoCurrecySymbol) {
    if (!ModelJoueur::DeviseSymbol.empty())
        return ToTextCentWithCurrencySymbol(value, ModelJoueur::DeviseSymbol, fixe, maxValue);
    std::string amount = ToTextCent(value, fixe, maxValue);
    return showIconGoldIfNoCurrecySymbol ? std::string(ICONE_GOLD) + THIN_SPACE + amount : amount;
}

std::string Texte::ToTextGoldWithSprite(int value, bool fixe) {
    return std::string(ICONE_GOLD) + THIN_SPACE + ToTextCent(value, fixe);
}

std::string Texte::ToTextJetonWithSprite(int value) {
    return std::string(ICONE_JETON) + THIN_SPACE + ToSpacedString(value);
}

std::string Texte::FormatDollar(float value, bool fixe) { return ModelPrincipal::FormatTirelire(value, fixe); }

std::string Texte::ToTime2Points(int time, bool afficheMinutes) {
    if (time <= 59 && !afficheMinutes) return fmt::format("{:02}", time % 60);
    // Minutes are not carried into hours: 3700 gives 61:40.
    return fmt::format("{:02}:{:02}", time / 60, time % 60);
}

std::string Texte::ToCoCTime(int time, int max, int maxMinutes) {
    std::string text;
    // By default 5400 seconds are still 90 minutes and 00 seconds, while 5401 become 01 hour and
    // 30 minutes. MAX has no say in the short form, and a maxMinutes below 1 turns that form off.
    if (maxMinutes < 1 || time <= maxMinutes * 60) {
        if (time >= 60) text = Unit(time / 60, MINUTES) + " " + Unit(time % 60, SECONDES);
        else if (time > 0) text = Unit(time, SECONDES);
    } else {
        const struct {
            int value, texte;
        } units[] = {{time / 86400, JOURS}, {time % 86400 / 3600, HEURES}, {time % 3600 / 60, MINUTES}, {time % 60, SECONDES}};
        int written = 0;
        for (const auto& unit : units) {
            if (written >= max) break;
            // Zeros are skipped only before the first unit written: exactly one day gives 01 day
            // and 00 hours.
            if (written == 0 && unit.value <= 0) continue;
            text += (written++ ? " " : "") + Unit(unit.value, unit.texte);
        }
    }
    // Nothing was written for a time of zero or less.
    return text.empty() ? "0" + ModelTexte::GetTexte(SECONDES) : text;
}
