/*
 * Reads glyph corners from a text's layout and turns them into points where effects can start or
 * land.
 */
#include "Scripts/UI/FindPositionInText.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

Vec3 FindPositionInText::FindFirstSprite(const Text& text) {
    int sprite = text.Layout().FirstSprite();
    return sprite < 0 ? text.Object().Position() : text.PlaceOf(text.Layout().characters[sprite]);
}

Vec3 FindPositionInText::GetPosExtremiteChar(Text& text, int index, bool extremiteGauche, bool worldSpace, bool skipmeshupdate) {
    if (!skipmeshupdate) text.LayOut(true, true);
    const auto& characters = text.Layout().characters;
    Vec3 place;
    if (!characters.empty()) {
        // Clamping needs at least one character, hence the check above; an empty text yields its
        // own origin.
        const TextCharacter& c = characters[std::clamp(index, 0, int(characters.size()) - 1)];
        place = extremiteGauche ? Lerp(c.bottomLeft, c.topLeft, 0.5f) : Lerp(c.topRight, c.bottomRight, 0.5f);
    }
    // Adding only the local position gives a point in the parent's space, for a text with no
    // rotation and a scale of 1.
    return worldSpace ? text.Object().ToWorld(place) : place + text.Object().LocalPosition();
}

Vec3 FindPositionInText::GetMiddlePos(const std::vector<Vec3>& points) {
    Vec3 somme;
    for (const Vec3& point : points) somme += point;
    return points.empty() ? somme : somme / float(points.size());
}
