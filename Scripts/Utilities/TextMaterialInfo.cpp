/*
 * Wraps a text in one tag that names a font asset and a material, so that it can be shown in them;
 * a pair with either half missing leaves the text as it came.
 */
#include "Scripts/Utilities/TextMaterialInfo.h"

#include <fmt/format.h>

#include "engine/data/Describe.h"
#include "engine/text/Font.h"
#include "engine/text/Text.h"

RECORD(TextMaterialInfo) {
    FIELD(fontAsset);
    FIELD(material);
}

std::string TextMaterialInfo::getTextWithMaterialInfos(const std::string& text) const {
    // Both pointers are read below, so this test must come first.
    if (TextMaterialInfoExtensions::IsNullOrEmpty(*this)) return text;
    return fmt::format("<font=\"{}\" material=\"{}\">{}</font>", fontAsset->name, material->name, text);
}

void TextMaterialInfoExtensions::SetText(Text& text, const std::string& texte, const TextMaterialInfo& materialInfo) {
    text.SetText(materialInfo.getTextWithMaterialInfos(texte));
}

bool TextMaterialInfoExtensions::IsNullOrEmpty(const TextMaterialInfo& materialInfo) {
    return !materialInfo.fontAsset || !materialInfo.material;
}
