/*
 * Formats numbers, money and dates, changes letter case, searches and sorts by the rules of a
 * locale, through ICU. A Culture holds only the name of its locale; the methods that need the
 * locale rebuild it from that name, with a formatter or collator for the one call. Text comes in
 * as UTF-8, is worked on as ICU's UTF-16 and goes out as UTF-8 again. One shared instance is made
 * on the first call of Current() and replaced by SetCurrent().
 */
#include "engine/locale/Culture.h"

#include <unicode/brkiter.h>
#include <unicode/coll.h>
#include <unicode/datefmt.h>
#include <unicode/decimfmt.h>
#include <unicode/normalizer2.h>
#include <unicode/numfmt.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <memory>

#include "engine/core/Declarations.h"

using icu::UnicodeString;

namespace {

// Null until Current() or SetCurrent() fills it; a replacement destroys the old object, so
// references from Current() are not for keeping.
std::unique_ptr<Culture> current;

UnicodeString From(std::string_view text) { return UnicodeString::fromUTF8({text.data(), int(text.size())}); }

std::string To(const UnicodeString& text) {
    std::string utf8;
    return text.toUTF8String(utf8);
}

/// A setting that is there but empty counts as missing, other than for the library.
std::string OfDevice() {
    // This has to come before getDefault(), as ICU works out its default locale once and then
    // keeps it.
    for (const char* setting : {"LC_ALL", "LC_MESSAGES"})
        if (const char* value = getenv(setting); value && !*value) unsetenv(setting);
    return icu::Locale::getDefault().getName();
}

icu::Locale LocaleOf(const std::string& name) { return icu::Locale::createFromName(name.c_str()); }

std::string Written(icu::NumberFormat& format, double value, int decimals) {
    // ICU would otherwise round a half to the even neighbour: 2.5 without decimals gives 3 here,
    // not 2.
    format.setRoundingMode(icu::NumberFormat::kRoundHalfUp);
    if (decimals >= 0) {
        format.setMinimumFractionDigits(decimals);
        format.setMaximumFractionDigits(decimals);
    }
    UnicodeString text;
    format.format(value, text);
    text.findAndReplace(UnicodeString(char16_t(0x202F)), UnicodeString(char16_t(0xA0)));  // one kind of no-break space
    return To(text);
}

// Letters without their accents, in one case.
UnicodeString Plain(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::Normalizer2* apart = icu::Normalizer2::getNFDInstance(error);
    // NFD splits é into e and U+0301, a non-spacing mark that the loop leaves out; steps by code
    // point keep surrogate pairs whole.
    UnicodeString whole = apart->normalize(From(text), error), plain;
    for (int i = 0; i < whole.length(); i = whole.moveIndex32(i, 1))
        if (u_charType(whole.char32At(i)) != U_NON_SPACING_MARK) plain.append(whole.char32At(i));
    return plain.foldCase();
}

}  // namespace

PROGRAM_LOAD(Culture) { current.reset(); }

Culture::Culture(std::string_view name) : name_(name.empty() ? OfDevice() : std::string(name)) {}

const Culture& Culture::Current() {
    if (!current) SetCurrent("");
    return *current;
}

void Culture::SetCurrent(std::string_view name) { current = std::make_unique<Culture>(name); }

std::string Culture::Number(double value, int decimals) const {
    UErrorCode error = U_ZERO_ERROR;
    std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(LocaleOf(name_), error));
    // Negative decimals mean two in every locale: 1234.5 becomes 1,234.50 in en-US.
    return Written(*format, value, decimals < 0 ? 2 : decimals);
}

std::string Culture::PlainNumber(double value, int decimals) const {
    UErrorCode error = U_ZERO_ERROR;
    std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(LocaleOf(name_), error));
    format->setGroupingUsed(false);
    // The default limit of three would cut 0.12345 to 0.123; with no minimum set, 0.5 gets no
    // trailing zeros.
    format->setMaximumFractionDigits(15);
    return Written(*format, value, decimals);
}

std::string Culture::Currency(double value, std::string_view symbol, int decimals) const {
    UErrorCode error = U_ZERO_ERROR;
    std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createCurrencyInstance(LocaleOf(name_), error));
    // Only the symbol is swapped; its place, the spacing and, for negative decimals, the number of
    // digits stay those of the locale's own currency.
    if (auto* decimal = dynamic_cast<icu::DecimalFormat*>(format.get())) {
        icu::DecimalFormatSymbols symbols(*decimal->getDecimalFormatSymbols());
        symbols.setSymbol(icu::DecimalFormatSymbols::kCurrencySymbol, From(symbol));
        decimal->setDecimalFormatSymbols(symbols);
    }
    return Written(*format, value, decimals);
}

std::string Culture::ShortDate(double unixSeconds) const {
    std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createDateInstance(icu::DateFormat::kShort, LocaleOf(name_)));
    UnicodeString text;
    return To(format->format(unixSeconds * 1000, text));
}

std::string Culture::Lower(std::string_view text) const { return To(From(text).toLower(LocaleOf(name_))); }
std::string Culture::Upper(std::string_view text) const { return To(From(text).toUpper(LocaleOf(name_))); }

std::string Culture::Title(std::string_view text) const {
    UErrorCode error = U_ZERO_ERROR;
    icu::Locale locale = LocaleOf(name_);
    UnicodeString all = From(text), out;
    std::unique_ptr<icu::BreakIterator> words(icu::BreakIterator::createWordInstance(locale, error));
    words->setText(all);
    // The pieces between word boundaries include blanks and punctuation, so joining them gives the
    // whole text back: "big NASA plan" becomes "Big NASA Plan".
    for (int from = words->first(), to = words->next(); to != icu::BreakIterator::DONE; from = to, to = words->next()) {
        UnicodeString word = all.tempSubStringBetween(from, to);
        bool capitals = word.length() > 1 && word == UnicodeString(word).toUpper(locale);
        out += capitals ? word : word.toTitle(nullptr, locale);
    }
    return To(out);
}

bool Culture::Contains(std::string_view text, std::string_view part) {
    const UnicodeString wanted = Plain(part);
    // A part that is empty, or nothing but accents, is found in any text.
    return wanted.isEmpty() || Plain(text).indexOf(wanted) >= 0;
}

int Culture::Compare(std::string_view a, std::string_view b) const {
    UErrorCode error = U_ZERO_ERROR;
    std::unique_ptr<icu::Collator> order(icu::Collator::createInstance(LocaleOf(name_), error));
    // Collation puts é next to e, where comparing bytes would put it after z.
    return order->compare(From(a), From(b), error);
}
