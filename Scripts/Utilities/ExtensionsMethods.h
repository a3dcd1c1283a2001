#pragma once
#include <string>
#include <string_view>

#include "engine/math/Vector.h"

class SceneObject;
class ScreenImage;

/// Operations on numbers, texts and places. The single-axis setters of places and scales are SceneObject's own.
class ExtensionsMethods {
public:
    // Places

    /// Makes the world scale equal; under a parent scaled to zero the scale stays one and a warning is logged.
    static void SetLossyScale(SceneObject& transform, const Vec3& globalScale);
    /// Scales the object as if about a pivot, in its parent's space.
    static void ScaleAround(SceneObject& target, const Vec3& pivot, const Vec3& scale);

    static void SetAlpha(ScreenImage& image, float value);  ///< from 0 to 1; above 1 it counts up to 255; not used yet

    // Numbers

    /// From one range to another; CLAMP first keeps the value inside the first.
    static float Remap(float val, float inMin, float inMax, float outMin, float outMax, bool clamp = false);  ///< not used yet
    /// The same in whole numbers; CLAMP keeps the result inside the second range.
    static int Remap(int val, int inMin, int inMax, int outMin, int outMax, bool clamp = false);  ///< not used yet
    static int RoundToInt(double val);                          ///< a half goes to the even neighbour
    static int NonConsecRandom(int min, int max);               ///< uniform, MAX not included; not used yet
    static int NonConsecRandom(int min, int max, int lastNum);  ///< any but the last one

    // Texts

    static std::string MD5(std::string_view input);  ///< 32 upper-case hexadecimal digits
    static std::string TexteSansBalises(std::string_view texte);
    static int GetNumberOfWords(std::string_view texte);  ///< not used yet
    static float GetTpsLecture(std::string_view texte, float tpsMax = 0);  ///< reading time in seconds; only tests use it yet
};
