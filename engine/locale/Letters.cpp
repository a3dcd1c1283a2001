/*
 * Sorts code points into kinds by their Unicode properties and strips accents from UTF-8 text, all
 * through ICU and without a locale.
 */
#include "engine/locale/Letters.h"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>

bool Letters::IsWordCharacter(char32_t c) {
    // Marks count too, so that a decomposed é, an e followed by U+0301, does not break a word.
    return u_isalnum(UChar32(c)) || (U_GET_GC_MASK(UChar32(c)) & (U_GC_MN_MASK | U_GC_PC_MASK));
}
bool Letters::IsLetter(char32_t c) { return u_isalpha(UChar32(c)); }
bool Letters::IsBlank(char32_t c) { return u_isUWhiteSpace(UChar32(c)); }

std::string Letters::WithoutAccents(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::UnicodeString apart = icu::Normalizer2::getNFDInstance(error)->normalize(icu::UnicodeString::fromUTF8(std::string(text)), error);
    icu::UnicodeString plain;
    for (int i = 0; i < apart.length(); i = apart.moveIndex32(i, 1))
        if (u_charType(apart.char32At(i)) != U_NON_SPACING_MARK) plain.append(apart.char32At(i));
    std::string result;
    // NFC joins again what NFD split but the loop kept, such as Korean syllables.
    return icu::Normalizer2::getNFCInstance(error)->normalize(plain, error).toUTF8String(result);
}
