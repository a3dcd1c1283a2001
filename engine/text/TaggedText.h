#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/math/Color.h"

class Font;
class Material;
class Sprite;
struct TextGradient;

/// What tags ask of a stretch of text. What is open is as the text itself has it.
struct TextStyle {
    Shared<Font> font;
    Shared<Material> look;
    const TextGradient* gradient = nullptr;
    std::optional<Color> color;
    float alpha = 1;
    float sizeShare = 1;   ///< of the text's size
    float fixedSize = 0;   ///< above 0 it holds instead
    bool bold = false, italic = false, raised = false, smallCapitals = false, unbroken = false;
};

/// A text without its tags, and what they said. Tags:
///
///     <b> <i> <sup> <smallcaps> <nobr>                 up to the closing tag, as all below but the last line
///     <size=60%> <size=1.3>                            of the text's size, or fixed
///     <color=yellow> <color=#FFCC00> <#FFCC00>         with two more digits for alpha; closed by </color>
///     <alpha=#80>
///     <material=NAME> <gradient=NAME>                  see assets/materials and assets/fonts/names.txt
///     <font="NAME" material="NAME">
///     <link=ID>
///     <br> <sprite=2> <sprite name="icon_champignon">  pictures of the atlas Icones
///
/// Quotes may be left out. Everything else between angle brackets stays text.
struct TaggedText {
    struct Character {
        char32_t character;     ///< U+FFFC for a sprite
        int source;             ///< where it stands in the tagged text, in characters
        int style;
        Shared<Sprite> sprite;  ///< none also where the atlas lacks it: its place stays empty
    };
    struct Link {
        std::string id;
        int first, length;
    };

    std::vector<Character> characters;
    std::vector<TextStyle> styles;
    std::vector<Link> links;

    explicit TaggedText(std::string_view text, bool readsTags = true);
};
