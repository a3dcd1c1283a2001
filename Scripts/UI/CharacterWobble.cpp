/*
 * Pushes the visible glyphs of "anime" links in depth by a sine of the time since the component
 * was enabled. It works on the vertices as they already stand, without laying the text out first,
 * so the steps of successive frames add up.
 */
#include "Scripts/UI/CharacterWobble.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(CharacterWobble, Component) {
    FIELD(textMesh);
    FIELD(distance);
}

void CharacterWobble::Enabled() {
    if (!textMesh) textMesh = Get<Text>();
    t = 0;
}

void CharacterWobble::FrameStep() {
    if (!textMesh) return;
    t += Time::Delta();
    TextLayout& layout = textMesh->Layout();
    bool change = false;
    for (const TaggedText::Link& link : layout.links) {
        if (link.id != "anime") continue;
        change = true;
        for (int i = link.first; i < link.first + link.length; ++i) {
            const TextCharacter& c = layout.characters[i];
            if (!c.visible) continue;
            for (int v = c.vertex; v < c.vertex + 4; ++v) layout.meshes[c.mesh].positions[v].z -= std::sin(t) * distance;
        }
    }
    // The changed vertices are handed over once, after all links, and not at all when no link
    // matched.
    if (change) textMesh->ShowVertices();
}
