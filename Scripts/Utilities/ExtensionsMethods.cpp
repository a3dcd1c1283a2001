/*
 * Holds stateless helpers for object scales, number ranges, random picks and texts. The text
 * helpers build on each other: the reading time comes from the word count, and words are counted
 * after the tags are taken out.
 */
#include "Scripts/Utilities/ExtensionsMethods.h"

#include <algorithm>

#include "Scripts/Utilities/Hey.h"
#include "engine/core/Digest.h"
#include "engine/core/Random.h"
#include "engine/core/Utf.h"
#include "engine/draw/ScreenImage.h"
#include "engine/locale/Letters.h"
#include "engine/scene/Scene.h"

void ExtensionsMethods::SetLossyScale(SceneObject& transform, const Vec3& globalScale) {
    if (Ref<SceneObject> parent = transform.Parent()) {
        Vec3 scale = parent->WorldScale();
        // A child's world scale is multiplied by its parent's, so under a zero axis no local scale
        // could reach the wanted one.
        if (scale.x == 0 || scale.y == 0 || scale.z == 0) {
            transform.SetLocalScale(1);
            return Hey::LOGWarning("Le parent a un lossyScale de zéro sur un ou plusieurs axes. "
                                   "Impossible de définir la lossyScale souhaitée.");
        }
    }
    transform.SetWorldScale(globalScale);
}

void ExtensionsMethods::ScaleAround(SceneObject& target, const Vec3& pivot, const Vec3& scale) {
    float before = target.LocalScale().x;
    // The ratio comes from x alone: from scale 1 to 2 about pivot 1, a position of 3 becomes 1 + 2
    // * 2 = 5. A start scale of zero has no ratio, so the position stays.
    if (before != 0) target.SetLocalPosition(pivot + (target.LocalPosition() - pivot) * (scale.x / before));
    target.SetLocalScale(scale);
}

float ExtensionsMethods::Remap(float val, float inMin, float inMax, float outMin, float outMax, bool clamp) {
    if (clamp) val = Clamp(val, inMin, inMax);
    return inMax == inMin ? outMin : (outMax - outMin) * (val - inMin) / (inMax - inMin) + outMin;
}

int ExtensionsMethods::Remap(int val, int inMin, int inMax, int outMin, int outMax, bool clamp) {
    int mapped = inMax == inMin ? outMin : (outMax - outMin) * (val - inMin) / (inMax - inMin) + outMin;
    return clamp ? std::clamp(mapped, outMin, std::max(outMin, outMax)) : mapped;
}

void ExtensionsMethods::SetAlpha(ScreenImage& image, float value) { image.SetAlpha(value <= 1 ? value : value / 255); }

int ExtensionsMethods::RoundToInt(double val) { return int(std::nearbyint(val)); }

int ExtensionsMethods::NonConsecRandom(int min, int max) { return Random::Range(min, max); }

int ExtensionsMethods::NonConsecRandom(int min, int max, int lastNum) {
    int count = max - min, from = lastNum - min;
    // Draws among the numbers after the last one and wraps round: for 0 to 4 with last 2, the
    // draws 3, 4 and 5 become 3, 0 and 1. With a single candidate min is returned, even if it
    // repeats.
    return count > 1 ? Random::Range(from + 1, from + count) % count + min : min;
}

std::string ExtensionsMethods::MD5(std::string_view input) { return Digest::Md5(input); }

std::string ExtensionsMethods::TexteSansBalises(std::string_view texte) {
    std::string plain;
    for (size_t i = 0; i < texte.size();) {
        size_t end = texte[i] == '<' ? texte.find('>', i) : texte.npos;
        // Only a closed tag with something inside is skipped: "a<b>c" gives "ac", while "<>" and a
        // "<" that is never closed stay as text.
        if (end != texte.npos && end > i + 1) i = end + 1;
        else plain += texte[i++];
    }
    return plain;
}

int ExtensionsMethods::GetNumberOfWords(std::string_view texte) {
    int words = 0;
    bool inside = false;
    for (char32_t c : Utf::ToCharacters(TexteSansBalises(texte))) {
        bool word = Letters::IsWordCharacter(c);
        words += word && !inside;
        inside = word;
    }
    return words;
}

float ExtensionsMethods::GetTpsLecture(std::string_view texte, float tpsMax) {
    float time = 0.5f * float(GetNumberOfWords(texte));
    if (time <= 1) time = 2;
    // Ten words take 5 seconds, or 3 with a tpsMax of 3; zero or less sets no limit.
    return tpsMax > 0 && tpsMax < time ? tpsMax : time;
}
