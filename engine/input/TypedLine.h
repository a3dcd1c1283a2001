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
};
