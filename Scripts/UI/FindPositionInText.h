#pragma once
#include <vector>

#include "engine/math/Vector.h"

class Text;

/// Places inside a text, for effects that start or land there.
class FindPositionInText {
public:
    /// The middle of its first picture in the world; the text's own place when it has none.
    static Vec3 FindFirstSprite(const Text& text);
    /// The middle of a character's left or right edge. INDEX is held inside the text: 999 is its last character.
    /// WORLDSPACE: in the world, otherwise beside the text's object. SKIPMESHUPDATE: as it was last laid out.
    static Vec3 GetPosExtremiteChar(Text& text, int index, bool extremiteGauche, bool worldSpace = true,
                                    bool skipmeshupdate = false);
    static Vec3 GetMiddlePos(const std::vector<Vec3>& points);  ///< not used yet
};
