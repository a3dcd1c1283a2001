/*
 * Answers questions about scripts with ICU: where lines may end, which way characters run, which
 * ones have ink. ICU counts in UTF-16 units while callers count in whole characters, so LineBreaks
 * and Directions convert the text and then walk both counts together, two units for a character
 * above 0xFFFF. When ICU reports an error, the first allows no break and the second answers left
 * to right throughout.
 */
#include "engine/text/Writing.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <memory>

#include "engine/core/Utf.h"
#include "engine/locale/Letters.h"

static constexpr char32_t NO_BREAK_SPACE = 0xA0, THIN_SPACE = 0x2009, NARROW_NO_BREAK_SPACE = 0x202F;

/// "7 days", "mini-game": a number keeps to what it counts, and words with a hyphen stay whole. Where a no-break space ties it
/// to the word before, as in "Run 7 is open", it counts nothing.
static bool KeepsToTheOneBefore(std::u32string_view text, int at) {
    // AT must be at least 1. LineBreaks keeps to this, since the first boundary it gets lies
    // behind at least one character.
    if (text[at - 1] == '-') return true;
    auto isDigit = [&](int i) { return i >= 0 && text[i] >= '0' && text[i] <= '9'; };
    // What is counted must start with a letter that has a different capital: "7 days" stays
    // together, "7 Days" may break.
    if (text[at - 1] != ' ' || !isDigit(at - 2) || Writing::Capital(text[at]) == text[at]) return false;
    // In "1,000 days" this steps over the zeros, the comma and the 1 down to -1, so the number
    // counts the days.
    int before = at - 2;
    while (isDigit(before) || isDigit(before - 1)) --before;  // also over what stands between thousands
    return before < 0 || text[before] != NO_BREAK_SPACE;
}

std::vector<Writing::Break> Writing::LineBreaks(std::u32string_view text) {
    // One iterator serves all calls and is given a new text by each, so two calls must not
    // overlap.
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> lines = [] {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<UBreakIterator, decltype(&ubrk_close)>(ubrk_open(UBRK_LINE, "", nullptr, 0, &error), &ubrk_close);
    }();
    std::vector<Break> breaks(text.size(), Break::No);
    std::u32string given(text);
    // Both spaces take one unit, so positions found in the changed copy hold for the text as well.
    for (char32_t& c : given)
        if (c == THIN_SPACE) c = NARROW_NO_BREAK_SPACE;
    std::u16string units = Utf::ToUnits(Utf::FromCharacters(given));
    UErrorCode error = U_ZERO_ERROR;
    // The iterator keeps a pointer to the units, not a copy: they must outlive the loop.
    ubrk_setText(lines.get(), units.data(), int(units.size()), &error);
    if (U_FAILURE(error)) return breaks;
    int character = 0, unit = 0;
    for (int at = ubrk_next(lines.get()); at != UBRK_DONE && at < int(units.size()); at = ubrk_next(lines.get())) {
        while (unit < at) unit += text[character++] > 0xFFFF ? 2 : 1;
        // A forced break falls on the character after the newline, not on the newline itself.
        if (ubrk_getRuleStatus(lines.get()) >= UBRK_LINE_HARD) breaks[character] = Break::Must;
        else if (!KeepsToTheOneBefore(text, character)) breaks[character] = Break::Allowed;
    }
    return breaks;
}

bool Writing::IsLeftToRight(std::u32string_view text) {
    for (char32_t c : text) {
        if (c < 0x590) continue;
        UCharDirection direction = u_charDirection(UChar32(c));
        // Arabic digits and marks of embedding or override count too, even where no letter runs
        // from right to left.
        if (direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC || direction == U_ARABIC_NUMBER ||
            (direction >= U_LEFT_TO_RIGHT_EMBEDDING && direction <= U_POP_DIRECTIONAL_FORMAT))
            return false;
    }
    return true;
}

/// A name from the right at the start of a sentence does not turn what follows it.
static UBiDiLevel MainDirection(std::u32string_view text) {
    int toLeft = 0;
    for (char32_t c : text) {
        const UCharDirection direction = u_charDirection(UChar32(c));
        if (direction == U_LEFT_TO_RIGHT) --toLeft;
        if (direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC) ++toLeft;
    }
    // A tie, or a text without letters, goes from left to right.
    return toLeft > 0 ? 1 : 0;
}

std::vector<std::uint8_t> Writing::Directions(std::u32string_view text) {
    std::vector<std::uint8_t> directions(text.size(), 0);
    std::u16string units = Utf::ToUnits(Utf::FromCharacters(text));
    std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), &ubidi_close);
    UErrorCode error = U_ZERO_ERROR;
    ubidi_setPara(bidi.get(), units.data(), int(units.size()), MainDirection(text), nullptr, &error);
    const UBiDiLevel* levels = ubidi_getLevels(bidi.get(), &error);
    if (U_FAILURE(error)) return directions;
    for (size_t character = 0, unit = 0; character < text.size(); unit += text[character++] > 0xFFFF ? 2 : 1)
        directions[character] = levels[unit];
    return directions;
}

std::vector<int> Writing::LeftToRight(std::span<const std::uint8_t> directions) {
    std::vector<int> order(directions.size());
    // Levels 0, 1, 1, 0 give the order 0, 2, 1, 3.
    ubidi_reorderVisual(directions.data(), int(directions.size()), order.data());
    return order;
}

char32_t Writing::Capital(char32_t c) { return char32_t(u_toupper(UChar32(c))); }
bool Writing::IsHidden(char32_t c) {
    if (c == '\n' || c == '\r' || c == 0x85 || c == 0x2028 || c == 0x2029) return true;
    // The soft hyphen, 0xAD, is the first such character, so the lookup is spared for those below.
    return c >= 0xAD && u_hasBinaryProperty(UChar32(c), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}
bool Writing::HasInk(char32_t c) { return !Letters::IsBlank(c) && !IsHidden(c); }
bool Writing::IsMark(char32_t c) { return c >= 0x300 && (U_GET_GC_MASK(UChar32(c)) & U_GC_M_MASK); }
