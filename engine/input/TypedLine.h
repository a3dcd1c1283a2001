#pragma once
#include <string>

struct Keystroke;

/// A line of text being typed, and where the caret stands.
struct TypedLine {
    std::u32string characters;
    int caret = 0;
    int limit = 0;  ///< characters; 0: as many as one likes

    std::string Text() const;
    /// From now on this text, as far as it fits, with the caret behind it.
    void Set(const std::string& text);
    /// Does what the key or the typed text says; false when the text stays the same.
    bool Take(const Keystroke& stroke);

    /// A text as text components show it, with nothing in it read as a tag.
    static std::string Plain(std::u32string_view characters);
};
