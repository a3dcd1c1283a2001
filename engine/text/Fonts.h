#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/math/Color.h"

class Font;

/// Colours of a glyph's corners.
struct TextGradient {
    Color topLeft, topRight, bottomLeft, bottomRight;
    bool operator==(const TextGradient&) const = default;
};

/// The fonts and gradients that texts name. They are listed in assets/fonts/names.txt.
namespace Fonts {

const Shared<Font>& Default();
/// Help out where a font and its own fallbacks lack a character.
const std::vector<Shared<Font>>& Fallbacks();

const TextGradient* Gradient(std::string_view name);  ///< or null

// Fonts of the system, for what the game's own cannot show

/// All font files of the system, sorted.
std::vector<std::string> SystemFiles();
/// A font of any file, named by its path; none when the file is no font.
Shared<Font> Open(const std::string& path, int pixelsPerEm = 120);
/// Whether a font file has every character of a text.
bool FileHasAll(const std::string& path, std::string_view text);

}  // namespace Fonts
