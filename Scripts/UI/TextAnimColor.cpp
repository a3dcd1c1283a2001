/*
 * Gives texts the next colours of a list at fixed intervals, starting from a random one.
 */
#include "Scripts/UI/TextAnimColor.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

DESCRIBE(TextAnimColor, Component) {
    FIELD(textes);
    FIELD(colors);
    FIELD(tpsAvantChangement);
}

void TextAnimColor::Started() {
    if (colors.empty()) return;
    premiere = Random::Range(0, int(colors.size()));
    Colorer();
}

void TextAnimColor::FrameStep() {
    if (timer < tpsAvantChangement) {
        timer += Time::Delta();
        return;
    }
    timer = 0;
    Colorer();
}

void TextAnimColor::Colorer() {
    if (colors.empty()) return;
    // With 3 colours and premiere 2, the texts get colours 2, 0 and 1, and the next round begins
    // at 0.
    for (size_t k = 0; k < textes.size(); ++k)
        if (textes[k]) textes[k]->color = colors[(size_t(premiere) + k) % colors.size()];
    premiere = (premiere + 1) % int(colors.size());
}
