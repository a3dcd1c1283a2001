#pragma once
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// Lets the glyphs of texts drop into their places, all texts at the same time. No template uses it yet.
class TextAnimeCharByChar : public Component, public ApparitionTexte {
    COMPONENT(TextAnimeCharByChar)
public:
    Task<> StartAnimation(Action<> onComplete);

    TextAnimeCharByChar() { scaleStart = 1, ystart = 0; }

private:
    std::vector<Ref<Text>> textes;
};
