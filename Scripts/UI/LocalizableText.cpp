/*
 * Shows a text in a font found for it, or else a fallback in the original font. The awaiting
 * SetText ends in the plain one, and both begin with Init, which looks up the text component.
 */
#include "Scripts/UI/LocalizableText.h"

#include "Scripts/Utilities/LocalizableTextUtils.h"
#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(LocalizableText, Component) {}

void LocalizableText::Init() {
    // Stops a later call from taking a font set by SetText for the original one.
    if (texte_) return;
    texte_ = Get<Text>();
    if (texte_) originalFontAsset = texte_->font;
}

Task<bool> LocalizableText::SetText(std::string localizedText, std::string fallbackText, CancelToken token) {
    Init();
    if (!texte_) {
        Log::Error("LocalizableText: no text component on " + Object().name);
        co_return false;
    }
    texte_->SetText(fallbackText);
    Shared<Font> font = co_await LocalizableTextUtils::GetFontAssetForTextAsync(localizedText, token);
    // Without a font the null goes along with the fallback, and the other SetText puts the
    // original font back.
    SetText(font ? localizedText : fallbackText, font);
    co_return true;
}

void LocalizableText::SetText(const std::string& texte, const Shared<Font>& fontAsset) {
    Init();  // a list may fill its rows before they are shown
    texte_->font = fontAsset ? fontAsset : originalFontAsset;  // its material serves every font
    texte_->SetText(texte);
}
