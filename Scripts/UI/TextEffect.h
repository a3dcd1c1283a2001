#pragma once
#include <array>

#include "engine/scene/Component.h"
#include "engine/text/TextLayout.h"

class Text;

/// Reshapes the glyphs of its object's text after each layout. When its settings change, the text is laid out again.
class TextEffect : public Component {
    COMPONENT(TextEffect)
public:
    void ForceMeshUpdate();

    void Enabled() override;
    void Disabled() override;
    void FrameStep() override;

protected:
    using Settings = std::array<float, 8>;
    virtual Settings Parameters() const = 0;  ///< all that its shape depends on besides the text
    virtual void Shape(TextLayout& layout) = 0;

    /// Calls something with each character that has ink, and with its four corners: lower left, upper left, upper right,
    /// lower right.
    template <class F>
    static void ForEachGlyph(TextLayout& layout, F&& f) {
        for (const TextCharacter& c : layout.characters)
            if (c.visible) f(c, &layout.meshes[c.mesh].positions[c.vertex]);
    }

    Ref<Text> m_TextComponent;

private:
    bool m_forceUpdate = false;
    Settings last{};
};
