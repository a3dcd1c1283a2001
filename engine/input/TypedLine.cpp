/*
 * Edits one line of characters at a caret that stays between 0 and the length, and reports whether
 * the text itself changed.
 */
#include "engine/input/TypedLine.h"

#include <algorithm>

#include "engine/core/Utf.h"
#include "engine/input/Input.h"

std::string TypedLine::Text() const { return Utf::FromCharacters(characters); }

void TypedLine::Set(const std::string& text) {
    characters.clear();
    caret = 0;
    // Goes through Take, so the filter and the limit hold here too.
    Take({Key::None, text});
}

bool TypedLine::Take(const Keystroke& stroke) {
    int end = int(characters.size());
    switch (stroke.key) {
        case Key::None: {
            std::u32string typed = Utf::ToCharacters(stroke.text);
            // Drops line breaks and tabs from pasted text as well, which keeps it one line.
            std::erase_if(typed, [](char32_t c) { return c < U' ' || c == 127; });
            // With limit 5 and 3 characters present, 4 typed ones are cut to 2; a line already
            // over its limit takes none.
            if (limit > 0) typed.resize(std::min(typed.size(), size_t(std::max(limit - end, 0))));
            characters.insert(size_t(caret), typed);
            caret += int(typed.size());
            return !typed.empty();
        }
        case Key::Backspace:
            if (caret == 0) return false;
            characters.erase(size_t(--caret), 1);
            return true;
        case Key::Delete:
            if (caret == end) return false;
            characters.erase(size_t(caret), 1);
            return true;
        case Key::Left: caret = std::max(caret - 1, 0); return false;
        case Key::Right: caret = std::min(caret + 1, end); return false;
        case Key::Home: caret = 0; return false;
        case Key::End: caret = end; return false;
        default: return false;
    }
}
