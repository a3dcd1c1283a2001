#pragma once
#include <string>

#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class Font;
class Text;

/// Shows on its object's text what the game's own fonts may lack: names of places in any script.
class LocalizableText : public Component {
    COMPONENT(LocalizableText)
public:
    /// Shows the fallback until a font for the text is found, and for good when there is none. False: it has no text.
    Task<bool> SetText(std::string localizedText, std::string fallbackText, CancelToken token);
    /// In a font that is known; none: the text's own.
    void SetText(const std::string& texte, const Shared<Font>& fontAsset);
    const Ref<Text>& texte() const { return texte_; }

    void Created() override { Init(); }

private:
    void Init();

    Ref<Text> texte_;
    Shared<Font> originalFontAsset;
};
