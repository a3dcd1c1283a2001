/*
 * Works on 32-bit characters, so that an accented letter counts as one, and encodes the result
 * only at the end.
 */
#include "Scripts/UI/KerningPairs.h"

#include "engine/core/Utf.h"

std::string KerningPairs::GeneratePairs(bool uppercase, bool lowercase, bool digits, bool punctuation, char separator) {
    std::u32string choisis, uniques, paires;
    if (uppercase) choisis += U"ABCDEFGHIJKLMNOPQRSTUVWXYZÀÁÂÃÄÅÆÇÈÉÊËÌÍÎÏÐÑÒÓÔÕÖØÙÚÛÜÝĄĆĘŁŃÓŚŻŹĞİŞ'";
    if (lowercase) choisis += U"abcdefghijklmnopqrstuvwxyzàáâãäåæçèéêëìíîïðñòóôõöøùúûüýþÿąćęłńóśżźğış'";
    if (digits) choisis += U"0123456789";
    if (punctuation) choisis += U".,!?¿;¡«»\"'";
    // The apostrophe stands in three of the sets; without this filter its pairs would come up
    // repeatedly.
    for (char32_t c : choisis)
        if (uniques.find(c) == uniques.npos) uniques += c;
    // Both orders and doubles are included: digits alone give 100 pairs, each followed by the
    // separator.
    for (char32_t a : uniques)
        for (char32_t b : uniques) paires += {a, b, char32_t(separator)};
    return Utf::FromCharacters(paires);
}
