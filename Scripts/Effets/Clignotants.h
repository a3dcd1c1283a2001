#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class Text;

/// Lets an object blink.
class Clignote : public Component {
    COMPONENT(Clignote)
public:
    void StartClignotte() { clignote = true; }  ///< on from where it was
    void StopClignotte();                       ///< the object stays hidden

    void FrameStep() override;

private:
    void Afficher(bool affiche);

    Ref<SceneObject> go;
    float tempAffiche = 0, tempMasque = 0;  ///< seconds
    bool IsAffiche = false, clignote = true;
    float tActu = 0;
};

/// A blinking dot and a text, together in the middle between two markers. No template uses it yet.
class GOTextClignote : public Component {
    COMPONENT(GOTextClignote)
public:
    Text& GetText() const { return *text; }
    void SetText(const std::string& texte);
    void Display(bool active);

    void FrameStep() override;

private:
    void Centrer();

    Ref<Text> text;
    Ref<Clignote> clignote;
    Ref<SceneObject> parentClignote, rond, debut, fin;
    float tailleRond = 0.28f, offset = 0.06f, offsetXTailleText = 0.15f;
    bool NeedCentrage = false;  ///< also while the text has no glyphs yet
};

/// Lets a text change between two colours, and two sizes if wanted.
class TextClignotant : public Component {
    COMPONENT(TextClignotant)
public:
    void FrameStep() override;
    void Disabled() override;  ///< it begins anew with the first colour

private:
    Ref<Text> txt;
    float tempC1 = 0, tempC2 = 0;  ///< seconds
    Color C1, C2;
    bool scaleClignote = false;
    float max = 0, min = 0;        ///< scales, with the first and the second colour
    bool IsC1 = false;
    float tActu = 0;
};
