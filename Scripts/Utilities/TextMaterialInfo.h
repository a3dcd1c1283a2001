#pragma once
#include <string>

#include "engine/core/Shared.h"

class Font;
class Material;
class Text;

/// A font and a material that a text takes by tags.
struct TextMaterialInfo {
    Shared<Font> fontAsset;
    Shared<Material> material;

    std::string getTextWithMaterialInfos(const std::string& text) const;  ///< as it is unless both are set
};

class TextMaterialInfoExtensions {
public:
    static void SetText(Text& text, const std::string& texte, const TextMaterialInfo& materialInfo);
    static bool IsNullOrEmpty(const TextMaterialInfo& materialInfo);
};
