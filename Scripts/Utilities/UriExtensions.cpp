/*
 * Reads name-value pairs from an address in one pass over its characters, ignoring everything from
 * "#" on, and looks them up one by one in the order found. Percent escapes are not decoded.
 */
#include "Scripts/Utilities/UriExtensions.h"

#include "engine/core/Failure.h"
#include "engine/core/Utf.h"
#include "engine/locale/Letters.h"

static bool Starts(char32_t c) { return c == '?' || c == '&' || c == '|'; }
static bool Ends(char32_t c) { return c == '?' || c == '&' || c == '|' || c == '^'; }

// A name is letters, digits, underscores and dots right after "?", "&" or "|"; a value runs to the next of these or "^".
UriExtensions::Pairs UriExtensions::ParseQueryString(std::string_view uri) {
    std::u32string text = Utf::ToCharacters(uri.substr(0, uri.find('#')));
    Pairs pairs;
    for (size_t i = 0; i < text.size();) {
        if (!Starts(text[i++])) continue;
        size_t name = i, value;
        while (i < text.size() && (Letters::IsWordCharacter(text[i]) || text[i] == '.')) ++i;
        // The character that broke off the name is looked at again, so it can open the next pair:
        // "?a&b=1" gives b alone.
        if (i == name || i == text.size() || text[i] != '=') continue;
        std::string key = Utf::FromCharacters(std::u32string_view(text).substr(name, i - name));
        // An "=" does not end a value: "?a=b=c" gives "b=c".
        for (value = ++i; i < text.size() && !Ends(text[i]);) ++i;
        // A name without a value is left out and does not count as a first occurrence.
        if (i == value) continue;
        for (const auto& pair : pairs)
            if (pair.first == key) throw Failure("the address names \"" + key + "\" twice");
        pairs.emplace_back(key, Utf::FromCharacters(std::u32string_view(text).substr(value, i - value)));
    }
    return pairs;
}

std::string UriExtensions::Value(const Pairs& pairs, std::string_view name) {
    for (const auto& [key, value] : pairs)
        if (key == name) return value;
    return {};
}
