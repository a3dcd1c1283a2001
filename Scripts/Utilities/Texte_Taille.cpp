/*
 * Finds sizes by laying texts out and measuring them, then fixes the result as one common size or
 * as size tags inside the text. For second lines the order matters: Clean removes the tag of an
 * earlier run and lays the text out, FindSecondLine reads the widths of that layout, and Put
 * inserts the new tag into that same cleaned string, since the position counts its characters. For
 * several texts the cleaned strings are kept, so that they can be tagged again once the common
 * percentage is known.
 */
#include <fmt/format.h>

#include "Scripts/Utilities/Texte.h"
#include "engine/core/Utf.h"
#include "engine/text/Text.h"

namespace {

/// A size for the second and later lines, and where its tag goes: in characters, 0 for none.
struct SecondLine {
    int percent = 100, at = 0;

    std::string Put(std::string_view cleaned) const {
        if (percent >= 100 || at <= 0) return std::string(cleaned);
        // The position counts characters, while the string is UTF-8, where an accented letter
        // takes more than one byte.
        std::u32string characters = Utf::ToCharacters(cleaned);
        std::string tagged = Utf::FromCharacters(std::u32string_view(characters).substr(0, at));
        return tagged + fmt::format("<size={0}%>", percent) + Utf::FromCharacters(std::u32string_view(characters).substr(at));
    }
};

/// Of a text that was just laid out.
SecondLine FindSecondLine(const Text& text, int max2emeligne, float minpixelsize) {
    const auto& lines = text.Layout().lines;
    SecondLine found;
    if (lines.size() < 2 || lines[0].width <= 0) return found;
    float least = minpixelsize < 0 ? text.minSize : minpixelsize;
    // The least size as a share of the current one: 18 in a text of size 36 gives 50 percent.
    int minPercent = least > 0 ? int(std::floor(least / text.size * 100)) : 0;
    for (size_t i = 1; i < lines.size(); ++i) {
        if (lines[i].width <= 0) continue;
        int ratio = int(std::floor(lines[0].width / lines[i].width * 100));
        // With a first line of 200, a cap of 60 and a least share of 50, a line of 250 could have
        // 80 percent and gets 60; one of 500 would need 40 and gets 50. The smallest share of all
        // the lines is kept.
        found.percent = std::min(found.percent, std::max(std::min(ratio, max2emeligne), minPercent));
    }
    if (lines[1].width > 0) found.at = text.Layout().characters[lines[1].first].source;
    return found;
}

std::string Clean(Text& text) {
    text.text = Texte::RemoveScaleAfterLineBreak(text.text);
    text.LayOut(true, true);
    return text.text;
}

// Leaves autoSize on; the size only stays fixed once SetSize has turned it off.
float SizeThatFits(Text& text) {
    text.autoSize = true;
    text.LayOut(true, true);
    return text.size;
}

void SetSizes(const Texte::Textes& texts, float size) {
    for (const Ref<Text>& text : texts)
        if (text) Texte::SetSize(*text, size);
}

}  // namespace

std::string Texte::RemoveScaleAfterLineBreak(std::string_view text) {
    constexpr std::string_view UNBROKEN = "<nobr>", SIZE = "<size=";
    std::string cleaned(text.starts_with(UNBROKEN) ? "" : UNBROKEN);
    while (!text.empty()) {
        size_t broken = 0;
        // "\r\n" comes before "\r", so that the pair counts as one break and a size tag after it
        // is still recognised.
        for (std::string_view end : {"<br>", "\r\n", "\n", "\r"})
            if (!broken && text.starts_with(end)) broken = end.size();
        std::string_view rest = text.substr(broken);
        size_t close = broken && rest.starts_with(SIZE) ? rest.find('>') : rest.npos;
        // Drops the tag and writes the break as <br>: "A\n<size=60%>B" becomes "<nobr>A<br>B". A
        // tag without a value stays.
        if (close != rest.npos && close > SIZE.size()) {
            cleaned += "<br>";
            text = rest.substr(close + 1);
        } else {
            size_t kept = std::max<size_t>(broken, 1);
            cleaned += text.substr(0, kept);
            text.remove_prefix(kept);
        }
    }
    return cleaned;
}

Rect Texte::GetRealTextBounds(Text& text) {
    text.LayOut(true, true);
    return text.Layout().InkBounds();
}

void Texte::FitTextsSize(const Textes& texts) {
    if (texts.size() < 2) return;
    float size = 1e9f;
    // Empty references are skipped here and in SetSizes, so the huge starting size is never given
    // to a text.
    for (const Ref<Text>& text : texts)
        if (text) size = std::min(size, SizeThatFits(*text));
    SetSizes(texts, size);
}

float Texte::SizeForAll(const Text& model, const std::set<std::string>& shown) {
    TextSettings settings = model;
    TextLayout layout;
    for (const std::string& text : shown) {
        settings.text = text;
        settings.maxSize = layout.SizeThatFits(settings);  // only a smaller one counts from here on
        // At the least size no further text can lower the result. With nothing shown, the model's
        // own maxSize is returned.
        if (settings.maxSize <= settings.minSize) break;
    }
    return settings.maxSize;
}

// With autoSize left on, the next layout could choose another size.
void Texte::SetSize(Text& text, float size) { text.autoSize = false, text.size = size; }

void Texte::Adjust2LineText(Ref<Text> text, int max2emeligne, float minpixelsize) {
    if (!text || text->text.empty()) return;
    std::string cleaned = Clean(*text);
    text->text = FindSecondLine(*text, max2emeligne, minpixelsize).Put(cleaned);
}

void Texte::FitTextsSizeAndAdjust2Lines(const Textes& texts, int max2emeligne, float minpixelsize) {
    if (texts.size() == 1) return Adjust2LineText(texts[0], max2emeligne, minpixelsize);
    struct Cleaned {
        std::string text;
        SecondLine second;
    };
    std::vector<Cleaned> cleaned(texts.size());
    float size = 1e9f;
    int percent = 100;
    for (size_t i = 0; i < texts.size(); ++i) {
        if (!texts[i]) continue;
        Text& text = *texts[i];
        // Must be on before Clean lays the text out, so that the lines are measured at the size
        // that fits.
        text.autoSize = true;
        cleaned[i].text = Clean(text);
        cleaned[i].second = FindSecondLine(text, max2emeligne, minpixelsize);
        // The tag goes in before the size is sought, since smaller later lines may leave room for
        // a larger text.
        text.text = cleaned[i].second.Put(cleaned[i].text);
        if (cleaned[i].second.percent > 0) percent = std::min(percent, cleaned[i].second.percent);
        size = std::min(size, SizeThatFits(text));
    }
    SetSizes(texts, size);
    for (size_t i = 0; i < texts.size(); ++i) {
        // Shares of 60 and 45 become 45 for both. Each text keeps its own position, so one with a
        // single line still gets no tag.
        cleaned[i].second.percent = percent;
        if (texts[i]) texts[i]->text = cleaned[i].second.Put(cleaned[i].text);
    }
}

void Texte::AdjustSizeLineByLine(Ref<Text> text) {
    if (!text || text->text.empty()) return;
    text->LayOut(true, true);
    const TextLayout& layout = text->Layout();
    float narrowest = 1e9f;
    int filled = 0;
    for (const TextLine& line : layout.lines)
        if (line.width > 0) narrowest = std::min(narrowest, line.width), ++filled;
    // A single filled line has nothing to be matched with.
    if (filled < 2) return;

    std::u32string given = Utf::ToCharacters(text->text);
    std::string tagged;
    int done = 0;
    for (const TextLine& line : layout.lines) {
        if (line.width <= 0) continue;
        int at = layout.characters[line.first].source;
        tagged += Utf::FromCharacters(std::u32string_view(given).substr(done, at - done));
        tagged += fmt::format("<size={0}%>", int(std::floor(narrowest / line.width * 100)));
        // Positions refer to the text as given, so the pieces are copied from there and the text
        // itself is replaced only at the end.
        done = at;
    }
    text->text = tagged + Utf::FromCharacters(std::u32string_view(given).substr(done));
}
