/*
 * Each frame while the animation runs, FrameStep lays the text out anew and so brings it back to
 * rest; Respirer, hooked to the text's shaping, then moves the corners of the tagged glyphs.
 * StartAnime sets the full amplitude. After StopAnime, FrameStep shrinks it until the animation
 * switches itself off.
 */
#include "Scripts/UI/CharacterAnim.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(CharacterAnim, Component) {
    FIELD(textMesh);
    FIELD(distance);
    FIELD(frequence);
    FIELD(decalage);
    METHOD(StartAnime);
    METHOD(StopAnime);
}

namespace {

std::span<Vec3> Coins(TextLayout& layout, const TextCharacter& c) {
    return std::span(layout.meshes[c.mesh].positions).subspan(size_t(c.vertex), 4);
}

Vec3 Milieu(TextLayout& layout, const TaggedText::Link& link) {
    Vec3 somme;
    for (int i = link.first; i < link.first + link.length; ++i) {
        const TextCharacter& c = layout.characters[i];
        somme += Vec3(c.bottomLeft + c.topLeft + c.topRight + c.bottomRight);
    }
    // A link without characters divides by 1 instead of 0.
    return somme / float(std::max(link.length * 4, 1));
}

}  // namespace

void CharacterAnim::Created() {
    if (!textMesh) textMesh = Get<Text>();
    if (textMesh) textMesh->shaping.Add({this, &CharacterAnim::Respirer});
}

void CharacterAnim::Destroyed() {
    if (textMesh) textMesh->shaping.Remove({this, &CharacterAnim::Respirer});
}

void CharacterAnim::StartAnime() {
    if (started) return;
    started = true;
    stopping = false;
    tdistance = distance;
}

void CharacterAnim::FrameStep() {
    if (!started || !textMesh) return;
    if (stopping) {
        // The fading counts frames, not seconds: from 0.5 it takes 28 of them to fall below 0.001.
        tdistance *= 0.8f;
        // The layout below still runs in this last frame, and Respirer now returns at once, so the
        // text is left at rest.
        if (tdistance <= 0.001f) started = false;
    }
    textMesh->LayOut();  // back at rest, then Respirer
}

void CharacterAnim::Respirer(TextLayout& layout) {
    if (!started) return;
    for (const TaggedText::Link& link : layout.links) {
        bool lettres = link.id == "charscale", mot = link.id == "wordscale";
        if (!lettres && !mot && link.id != "wordfisheye") continue;
        Vec3 milieu = Milieu(layout, link);
        for (int i = link.first; i < link.first + link.length; ++i) {
            if (!layout.characters[i].visible) continue;
            std::span<Vec3> coins = Coins(layout, layout.characters[i]);
            // Moves the sine from -1..1 to 0..1, so r runs from 0 to tdistance and corners never
            // go inward. The remainder is taken before narrowing to float, which keeps the wave
            // smooth when the clock reads high.
            float r = tdistance * (std::sin(float(std::fmod(Time::Now() * frequence, 2 * PI)) - decalage * float(i)) + 1) / 2;
            constexpr Vec2 DEHORS[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
            for (int coin = 0; coin < 4; ++coin) {
                Vec3 ecart = coins[coin] - milieu;
                // With r at 0.5, "wordscale" takes a corner 2 units from the middle to 3, while
                // "wordfisheye" takes it to 2.5.
                coins[coin] += lettres ? Vec3(DEHORS[coin] * r) : (mot ? ecart : ecart.Unit()) * r;
            }
        }
    }
}
