/*
 * Turns tagged text into characters, each with its place in the source and the number of its
 * style, plus the links they form. The reader walks the text once; what stands between angle
 * brackets is read as a tag, and one that is unknown or refused stays in the text as it was
 * written. Style tags append a changed copy of the last style and keep the earlier one on a stack
 * for their own kind, so different tags may overlap.
 */
#include "engine/text/TaggedText.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/core/Utf.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"

namespace {

/// <name=value other="another value">
struct Tag {
    std::string name, value;
    std::vector<std::pair<std::string, std::string>> others;
    bool closes = false;

    std::string_view Other(std::string_view wanted) const {
        for (const auto& [key, text] : others)
            if (key == wanted) return text;
        return {};
    }
};

std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = char(std::tolower(static_cast<unsigned char>(c)));
    return lower;
}

std::string_view Trim(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

/// Takes a value off the front: up to its closing quote, or all that is left.
std::string TakeValue(std::string_view& rest) {
    rest = Trim(rest);
    if (rest.starts_with('"')) {
        size_t end = std::min(rest.find('"', 1), rest.size());
        std::string value(rest.substr(1, end - 1));
        rest.remove_prefix(std::min(end + 1, rest.size()));
        return value;
    }
    // Without quotes the value takes in all that follows: font=Title material=Glow gives the
    // single value Title material=Glow. The first value needs quotes for the second to be read as
    // a key of its own.
    return std::string(std::exchange(rest, {}));
}

Tag ReadTag(std::string_view inside) {
    Tag tag;
    if (inside.starts_with('/')) tag.closes = true, inside.remove_prefix(1);
    if (inside.starts_with('#')) return {.name = "color", .value = std::string(inside)};
    size_t end = std::min(inside.find_first_of(" ="), inside.size());
    tag.name = Lower(inside.substr(0, end));
    inside = Trim(inside.substr(end));
    if (inside.starts_with('=')) {
        inside.remove_prefix(1);
        tag.value = TakeValue(inside);
    }
    for (inside = Trim(inside); !inside.empty(); inside = Trim(inside)) {
        // A key without an equals sign takes the rest and gets an empty value. Each round removes
        // at least one character, so the loop ends.
        size_t equals = std::min(inside.find('='), inside.size());
        std::string key = Lower(Trim(inside.substr(0, equals)));
        inside.remove_prefix(std::min(equals + 1, inside.size()));
        tag.others.emplace_back(std::move(key), TakeValue(inside));
    }
    return tag;
}

bool ReadSize(const std::string& value, TextStyle& style) {
    float number = 0;
    auto [stop, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    std::string_view rest(stop, value.data() + value.size());
    // 150% becomes a share of 1.5, 24 becomes a fixed size, and 24px is refused. The negated
    // comparison also turns away NaN, which from_chars can produce.
    if (error != std::errc() || !(number >= 0) || (!rest.empty() && rest != "%")) return false;
    if (rest == "%") style.sizeShare = number / 100, style.fixedSize = 0;
    else style.fixedSize = number;
    return true;
}

// A value that is no colour empties the field, but the caller then drops its copy of the style.
bool ReadColor(const std::string& value, TextStyle& style) { return bool(style.color = Color::Parse(Lower(value))); }

bool ReadAlpha(const std::string& value, TextStyle& style) {
    // The two digits become the end of a longer colour: #80 turns into #00000080, of which only
    // the alpha is used.
    auto color = value.size() == 3 && value[0] == '#' ? Color::Parse("#000000" + value.substr(1)) : std::nullopt;
    if (color) style.alpha = color->a;
    return bool(color);
}

/// A look that is missing is the author's fault: the player still gets the text without the tag.
bool ReadLook(std::string_view name, TextStyle& style) {
    if (auto look = Material::Named(name)) style.look = look;
    else Log::Warning("A text names the material '" + std::string(name) + "', which does not exist");
    return true;
}

struct StyleTag {
    std::string_view name;
    bool (*open)(const Tag&, TextStyle&);                   ///< false when it is no such tag after all
    void (*close)(TextStyle& now, const TextStyle& before);  ///< back to what held before it was opened
};

#define SWITCH(name, field)                                               \
    { name, [](const Tag&, TextStyle& s) { return s.field = true; },      \
      [](TextStyle& now, const TextStyle& before) { now.field = before.field; } }

// A tag's place in this table is also the number of its stack in the reader.
constexpr StyleTag STYLE_TAGS[] = {
    SWITCH("b", bold), SWITCH("i", italic), SWITCH("sup", raised), SWITCH("smallcaps", smallCapitals), SWITCH("nobr", unbroken),
    {"size", [](const Tag& tag, TextStyle& s) { return ReadSize(tag.value, s); },
     [](TextStyle& now, const TextStyle& before) { now.sizeShare = before.sizeShare, now.fixedSize = before.fixedSize; }},
    {"color", [](const Tag& tag, TextStyle& s) { return ReadColor(tag.value, s); },
     [](TextStyle& now, const TextStyle& before) { now.color = before.color; }},
    {"alpha", [](const Tag& tag, TextStyle& s) { return ReadAlpha(tag.value, s); },
     [](TextStyle& now, const TextStyle& before) { now.alpha = before.alpha; }},
    {"material", [](const Tag& tag, TextStyle& s) { return !tag.value.empty() && ReadLook(tag.value, s); },
     [](TextStyle& now, const TextStyle& before) { now.look = before.look; }},
    {"gradient", [](const Tag& tag, TextStyle& s) { return !tag.value.empty() && (s.gradient = Fonts::Gradient(tag.value), true); },
     [](TextStyle& now, const TextStyle& before) { now.gradient = before.gradient; }},
    {"font",
     [](const Tag& tag, TextStyle& s) {
         if (tag.value.empty()) return false;
         s.font = Font::Named(tag.value);
         std::string_view look = tag.Other("material");
         return look.empty() || ReadLook(look, s);
     },
     [](TextStyle& now, const TextStyle& before) { now.font = before.font, now.look = before.look; }},
};

class Reader {
public:
    // One plain style is there from the start, since characters refer to the last style and style
    // tags copy it.
    explicit Reader(TaggedText& to) : to_(to) { to_.styles.emplace_back(); }

    void Read(std::u32string_view text, bool readsTags) {
        for (size_t i = 0; i < text.size(); ++i) {
            // Another opening bracket before the closing one, an empty pair, or no closing bracket
            // at all makes this one an ordinary character. A lone less-than sign in a sentence
            // therefore does not swallow the tag after it.
            size_t end = readsTags && text[i] == '<' ? text.find_first_of(U"<>", i + 1) : text.npos;
            if (end != text.npos && text[end] == '>' && end > i + 1 &&
                Take(ReadTag(Utf::FromCharacters(text.substr(i + 1, end - i - 1))), int(i)))
                i = end;
            else Add(text[i], int(i));
        }
        while (!links_.empty()) CloseLink();
    }

private:
    void Add(char32_t character, int source, Shared<Sprite> sprite = {}) {
        to_.characters.push_back({character, source, int(to_.styles.size()) - 1, std::move(sprite)});
    }

    bool Take(const Tag& tag, int source) {
        if (tag.name == "br" && !tag.closes) return Add('\n', source), true;
        if (tag.name == "sprite" && !tag.closes) return TakeSprite(tag, source);
        if (tag.name == "link") return TakeLink(tag);
        for (size_t kind = 0; kind < std::size(STYLE_TAGS); ++kind)
            if (STYLE_TAGS[kind].name == tag.name) return TakeStyle(tag, kind);
        return false;
    }

    bool TakeSprite(const Tag& tag, int source) {
        std::string_view name = tag.value.empty() ? tag.Other("name") : tag.value;
        if (name.empty()) return false;
        // 0xFFFC is Unicode's object replacement character, so the sprite fills the place of one
        // character in the text.
        Add(0xFFFC, source, Sprite::Named(name));
        return true;
    }

    bool TakeLink(const Tag& tag) {
        // A closing tag with no open link is swallowed without effect instead of showing up in the
        // text.
        if (tag.closes) return links_.empty() || (CloseLink(), true);
        if (tag.value.empty()) return false;
        // Positions are kept instead of pointers, because the list of links can move when it
        // grows. The length stays 0 until the link closes.
        links_.push_back(to_.links.size());
        to_.links.push_back({tag.value, int(to_.characters.size()), 0});
        return true;
    }
    // Closes the link opened last. The end of the text does this for links still open, so that
    // they get their length too.
    void CloseLink() {
        TaggedText::Link& link = to_.links[links_.back()];
        link.length = int(to_.characters.size()) - link.first;
        links_.pop_back();
    }

    bool TakeStyle(const Tag& tag, size_t kind) {
        // The change is made on a copy, so a refused tag leaves the styles as they were.
        TextStyle now = to_.styles.back();
        std::vector<TextStyle>& before = before_[kind];
        if (!tag.closes) {
            if (!STYLE_TAGS[kind].open(tag, now)) return false;
            before.push_back(to_.styles.back());
        } else if (!before.empty()) {
            // Only the fields of this kind go back: after bold, italic and the end of bold, the
            // text is still italic. With size 20 inside size 10, the first closing tag returns to
            // 10.
            STYLE_TAGS[kind].close(now, before.back());
            before.pop_back();
        }
        to_.styles.push_back(std::move(now));
        return true;
    }

    TaggedText& to_;
    std::vector<TextStyle> before_[std::size(STYLE_TAGS)];
    std::vector<size_t> links_;  ///< those open
};

}  // namespace

TaggedText::TaggedText(std::string_view text, bool readsTags) { Reader(*this).Read(Utf::ToCharacters(text), readsTags); }
