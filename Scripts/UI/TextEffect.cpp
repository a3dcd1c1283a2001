/*
 * Hooks a subclass's Shape into the text's shaping while enabled, and asks for a new layout when
 * the parameters differ from the last frame's.
 */
#include "Scripts/UI/TextEffect.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(TextEffect, Component) { METHOD(ForceMeshUpdate); }

void TextEffect::ForceMeshUpdate() {
    if (m_TextComponent) m_TextComponent->LayOut(true, true);
}

void TextEffect::Enabled() {
    if (!m_TextComponent) m_TextComponent = Get<Text>();
    if (m_TextComponent) m_TextComponent->shaping.AddOnce({this, &TextEffect::Shape});
    // The text may have been laid out before Shape was hooked in, so it is done again once it has
    // a width.
    m_forceUpdate = true;
}

void TextEffect::Disabled() {
    if (m_TextComponent) m_TextComponent->shaping.Remove({this, &TextEffect::Shape});
}

void TextEffect::FrameStep() {
    if (!m_TextComponent) return;
    if (const Settings now = Parameters(); now != std::exchange(last, now)) m_forceUpdate = true;
    if (!m_forceUpdate || m_TextComponent->RenderedWidth() <= 0) return;  // a text without width waits for its letters
    m_forceUpdate = false;
    ForceMeshUpdate();
}
