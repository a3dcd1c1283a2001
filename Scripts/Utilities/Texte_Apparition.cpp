/*
 * Animates a text by rewriting the vertices and colours of its meshes frame after frame. Each
 * public method hands Reveal one function of the Show kind; Reveal lays the text out, has Glyphs
 * note once when each glyph starts and how it looked, and calls the function for each noted glyph
 * until all of them report that they are finished. The caller can cut this short through the
 * shared Arret.
 */
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/locale/Letters.h"
#include "engine/text/Text.h"

namespace {

/// A glyph that is to appear, as the layout made it.
struct Glyph {
    TextCharacter character;
    float start;  ///< seconds after the first
    // The colour and the corners are copies, because the meshes they come from are overwritten in
    // each frame.
    Color32 own;
    Vec3 corners[4];
};

/// Shows a glyph at its progress: 0 when it starts, 1 when its duration is over. Returns whether it is finished.
using Show = bool (*)(const ApparitionTexte& apparition, const Glyph& glyph, float progress, Vec3* corners, Color32& color);

std::vector<Glyph> Glyphs(const TextLayout& layout, const ApparitionTexte& apparition) {
    std::vector<Glyph> glyphs;
    float start = 0;
    for (const TextCharacter& character : layout.characters) {
        if (character.vertex != 0) {
            const TextMesh& mesh = layout.meshes[character.mesh];
            Glyph glyph{character, start, mesh.colors[character.vertex], {}};
            std::copy_n(&mesh.positions[character.vertex], 4, glyph.corners);
            glyphs.push_back(glyph);
        }
        // Characters that are not kept take their time too. With delaiInter 0.1 and delaiMots 0.2,
        // the letters of "a b" start at 0 and 0.4.
        start += apparition.delaiInter;
        if (Letters::IsBlank(character.character)) start += apparition.delaiMots;
        if (character.character == '\n' || character.character == U'\u2028') start += apparition.delaiLigne;
    }
    return glyphs;
}

Task<> Reveal(Text& text, ApparitionTexte apparition, Show show) {
    text.LayOut();
    // The layout may still be empty although there is text; it gets up to 49 more frames to fill.
    for (int frames = 49; frames > 0 && text.Layout().characters.empty() && !text.text.empty(); --frames) {
        co_await NextFrame();
        text.LayOut();
    }
    const std::vector<Glyph> glyphs = Glyphs(text.Layout(), apparition);
    // Below zero until delaiDepart is over, which holds the glyphs at the beginning of their
    // progress.
    float time = -apparition.delaiDepart;
    for (bool finished = false; !finished;) {
        // Tested before finir, so cesser wins when both are set.
        if (apparition.arret && apparition.arret->cesser) co_return;
        time += Time::Delta();
        // Jumps far ahead, so that the glyphs are drawn once more in their last state and the loop
        // ends.
        if (apparition.arret && apparition.arret->finir) time = 1e6f;
        finished = true;
        if (text.HasChanged()) text.LayOut();
        for (const Glyph& glyph : glyphs) {
            const TextCharacter& character = glyph.character;
            if (character.mesh >= int(text.Layout().meshes.size())) continue;
            TextMesh& mesh = text.Layout().meshes[character.mesh];
            if (character.vertex + 4 > int(mesh.positions.size())) continue;  // the text was changed meanwhile
            // Without a duration a glyph jumps from 0 to a progress so large that the colour delay
            // is over as well.
            float progress = apparition.duration > 0 ? (time - glyph.start) / apparition.duration : time < glyph.start ? 0 : 1e9f;
            Color32 color = glyph.own;
            // The &= calls show even when an earlier glyph is unfinished; a short-circuiting &&
            // would leave the later glyphs undrawn.
            finished &= show(apparition, glyph, progress, &mesh.positions[character.vertex], color);
            std::fill_n(&mesh.colors[character.vertex], 4, color);
        }
        text.ShowVertices();
        co_await NextFrame();
    }
}

// SHARE must lie between 0 and 1, which the callers see to. Alpha is clamped here because an
// easing that overshoots can carry it out of the range of a byte.
Color32 Blend(const Color32& from, const Color32& to, float share, float alpha) {
    auto channel = [share](float a, float b) { return std::uint8_t(Lerp(a, b, share)); };
    return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), std::uint8_t(Clamp01(alpha) * 255)};
}

// Depth and alpha are done at progress 1, the colour only at 1 + decalageCouleur: with the
// defaults at 2.5, half a second after the glyph's start. Reversed turns round the colour alone;
// depth and alpha still run from their start to their end values.
bool FromAfar(const ApparitionTexte& a, const Glyph& glyph, float progress, Vec3* corners, Color32& color) {
    float eased = Ease(a.ease, Clamp01(progress), a.overshoot);
    float own = Clamp01(progress - a.decalageCouleur);
    if (a.reversed) own = 1 - own;
    for (int i = 0; i < 4; ++i) corners[i].z = Lerp(a.zStart, a.zEnd, eased);
    color = Blend(a.couleur, glyph.own, own, Lerp(a.alphaStart, a.alphaEnd, eased));
    return a.reversed ? own <= 0 : own >= 1;
}

bool FromSide(const ApparitionTexte& a, const Glyph& glyph, float progress, Vec3* corners, Color32& color) {
    const float eased = Ease(a.ease, Clamp01(progress), a.overshoot);
    const float away = (1 - eased) * (glyph.character.line % 2 ? a.decalageX : -a.decalageX);
    // Counted from the noted corners, not from the current ones, or the shifts would add up over
    // the frames.
    for (int i = 0; i < 4; ++i) corners[i] = glyph.corners[i] + Vec3{away, 0, 0};
    color.a = std::uint8_t(Clamp01(Lerp(a.alphaStart, a.alphaEnd, eased)) * 255);
    return progress >= 1 + a.decalageCouleur;
}

bool FromTop(const ApparitionTexte& a, const Glyph& glyph, float progress, Vec3* corners, Color32& color) {
    // Mirrored, a glyph rests in its place until its start, then grows and rises away from it.
    if (a.reversed) progress = 1 - progress;
    float shown = Clamp01(progress), own = Clamp01(progress - a.decalageCouleur);
    float eased = Ease(a.ease, shown, a.overshoot);
    Vec3 center = (glyph.corners[0] + glyph.corners[2]) * 0.5f, drop{0, Lerp(a.ystart, 0.f, eased), 0};
    // Scales around the glyph's own centre, so that it grows or shrinks on the spot before the
    // drop is added.
    for (int i = 0; i < 4; ++i) corners[i] = (glyph.corners[i] - center) * Lerp(a.scaleStart, 1.f, eased) + drop + center;
    color = Blend(a.couleur, glyph.own, own, Lerp(a.alphaStart, a.alphaEnd, eased));
    return a.reversed ? std::max(shown, own) <= 0 : std::max(shown, own) >= 1;
}

}  // namespace

Task<> Texte::ShowTextCharByCharAlphaScaled(Text& text, ApparitionTexte apparition) {
    co_await Reveal(text, apparition, FromAfar);
}

Task<> Texte::ShowTextCharByCharFromSide(Text& text, ApparitionTexte apparition) {
    co_await Reveal(text, apparition, FromSide);
}

Task<> Texte::ShowTextCharByCharScaledFromTop(Text& text, ApparitionTexte apparition) {
    co_await Reveal(text, apparition, FromTop);
    // Reversed progress runs back to 0, where alpha is alphaStart. The text takes the final alpha
    // itself, so that the layout below is made with it.
    text.color.a = apparition.reversed ? apparition.alphaStart : apparition.alphaEnd;
    text.LayOut(true, true);
}
