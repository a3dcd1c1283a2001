/*
 * Reduces a locale name to the language code that servers know. The region is cut off, renamed
 * codes are translated, listed ones pass as they are, and anything else becomes en.
 */
#include "Scripts/Utilities/LanguageHelper.h"

#include <algorithm>

#include "engine/locale/Culture.h"

static constexpr std::string_view LANGUES[] = {
    "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
    "id", "it", "ja", "ko", "lv", "lt", "no", "nb", "nn", "pl", "pt", "ro", "ru", "sr", "hr", "bs", "sk", "sl", "es", "sv",
    "th", "tr", "uk", "vi"};

// Servers know these by older codes, or by codes of their own.
static constexpr struct {
    std::string_view today, known;
} RENOMMEES[] = {{"be", "by"}, {"he", "iw"}, {"id", "in"}, {"nb", "no"}, {"nn", "no"}, {"sr", "sh"}, {"hr", "sh"}, {"bs", "sh"}};

std::string LanguageHelper::SystemLanguageISO2() { return ISO2(Culture("").Name()); }

std::string LanguageHelper::ISO2(std::string_view locale) {
    // Both fr-CA and fr_CA give fr; the comparisons below are exact, so lower case is expected.
    std::string_view langue = locale.substr(0, locale.find_first_of("_-"));
    // Looked up before LANGUES, which also holds he and would let it pass untranslated: he-IL must
    // give iw.
    for (const auto& row : RENOMMEES)
        if (langue == row.today) return std::string(row.known);
    return std::ranges::find(LANGUES, langue) != std::end(LANGUES) ? std::string(langue) : "en";
}
