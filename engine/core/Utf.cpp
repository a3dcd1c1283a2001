/*
 * Converts between UTF-8, code points and UTF-16 units around two routines: Write encodes one
 * character, and Read decodes a text and passes each character to a function. Both put U+FFFD in
 * place of what is no valid character, so bad input gives a mark instead of an error.
 */
#include "engine/core/Utf.h"

static constexpr char32_t BROKEN = 0xFFFD;

static bool IsSurrogate(char32_t c) { return c >= 0xD800 && c <= 0xDFFF; }

// Texts of replies pass here whole, so characters go straight into room made before.

static char* Write(char* to, char32_t c) {
    if (c < 0x80) {
        *to++ = char(c);
        return to;
    }
    if (c > 0x10FFFF || IsSurrogate(c)) c = BROKEN;
    // For U+20AC more is 2: the lead byte is 0xE0 | 0x2 = 0xE2, followed by 0x82 and 0xAC.
    int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    *to++ = char((0xFF << (7 - more)) | (c >> (6 * more)));
    while (more--) *to++ = char(0x80 | ((c >> (6 * more)) & 0x3F));
    return to;
}

template <class Take>
static void Read(std::string_view utf8, Take take) {
    for (size_t i = 0; i < utf8.size();) {
        unsigned char lead = utf8[i++];
        if (lead < 0x80) {
            take(lead);
            continue;
        }
        // A stray continuation byte or an impossible lead gives -1 and is replaced alone.
        int more = lead >> 5 == 6 ? 1 : lead >> 4 == 14 ? 2 : lead >> 3 == 30 ? 3 : -1;
        char32_t c = more < 1 ? lead : lead & (0x3F >> more);
        int read = 0;
        while (read < more && i < utf8.size() && (utf8[i] & 0xC0) == 0x80) c = c << 6 | (utf8[i++] & 0x3F), ++read;
        // Rejects characters written longer than needed: C0 80 decodes to 0, below the 0x80 that
        // two bytes must reach.
        static constexpr char32_t SMALLEST[] = {0, 0x80, 0x800, 0x10000};
        bool whole = more >= 0 && read == more && c >= SMALLEST[more] && c <= 0x10FFFF && !IsSurrogate(c);
        take(whole ? c : BROKEN);
    }
}

void Utf::Append(std::string& utf8, char32_t c) {
    char bytes[4];
    utf8.append(bytes, Write(bytes, c));
}

std::u32string Utf::ToCharacters(std::string_view utf8) {
    std::u32string characters;
    characters.reserve(utf8.size());
    Read(utf8, [&](char32_t c) { characters += c; });
    return characters;
}

std::string Utf::FromCharacters(std::u32string_view characters) {
    std::string utf8;
    for (char32_t c : characters) Append(utf8, c);
    return utf8;
}

std::u16string Utf::ToUnits(std::string_view utf8) {
    // Enough room: a character of four bytes takes two units, and shorter ones take one.
    std::u16string units(utf8.size(), u'\0');
    char16_t* to = units.data();
    Read(utf8, [&](char32_t c) {
        // U+1F600 becomes 0xD7C0 + 0x7D = 0xD83D and 0xDC00 + 0x200 = 0xDE00.
        if (c >= 0x10000) *to++ = char16_t(0xD7C0 + (c >> 10)), c = 0xDC00 + (c & 0x3FF);
        *to++ = char16_t(c);
    });
    units.resize(size_t(to - units.data()));
    return units;
}

std::string Utf::FromUnits(std::u16string_view units) {
    std::string utf8(units.size() * 3, '\0');
    char* to = utf8.data();
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t c = units[i];
        // A high half not followed by a low one goes to Write alone and becomes U+FFFD.
        bool pair = c >> 10 == 0x36 && i + 1 < units.size() && units[i + 1] >> 10 == 0x37;
        to = Write(to, pair ? ((c - 0xD7C0) << 10) + (units[++i] - 0xDC00) : c);
    }
    utf8.resize(size_t(to - utf8.data()));
    return utf8;
}

int Utf::Length(std::string_view utf8) {
    int length = 0;
    for (char c : utf8) length += (c & 0xC0) != 0x80;
    return length;
}
