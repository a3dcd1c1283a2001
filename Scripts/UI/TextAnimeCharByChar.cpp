/*
 * Starts one reveal per text, with the component itself as the settings, and calls onComplete once
 * the last of them has ended.
 */
#include "Scripts/UI/TextAnimeCharByChar.h"

#include "engine/data/Describe.h"
#include "engine/text/Text.h"

DESCRIBE(TextAnimeCharByChar, Component) {
    FIELD(textes);
    FIELD(scaleStart);
    FIELD(alphaStart);
    FIELD(alphaEnd);
    FIELD(ystart);
    FIELD(couleur);
    FIELD(delaiDepart);
    FIELD(delaiInter);
    FIELD(delaiMots);
    FIELD(delaiLigne);
    FIELD(duration);
    FIELD(ease);
    FIELD(overshoot);
    FIELD(decalageCouleur);
    FIELD(reversed);
}

Task<> TextAnimeCharByChar::StartAnimation(Action<> onComplete) {
    std::vector<Task<>> apparitions;
    // A missing text is skipped; the others still appear.
    for (const Ref<Text>& text : textes)
        if (text) apparitions.push_back(Texte::ShowTextCharByCharScaledFromTop(*text, *this));
    co_await All(apparitions);
    onComplete();
}
