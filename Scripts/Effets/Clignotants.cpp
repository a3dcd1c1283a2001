/*
 * Switches things between two states by adding up frame time until the current state has had its
 * share. Clignote and TextClignotant each keep such a counter and set it to zero at every change,
 * so the surplus of a long frame is dropped. GOTextClignote keeps no time; it places a dot and a
 * text as one centred group.
 */
#include "Scripts/Effets/Clignotants.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

// An object

DESCRIBE(Clignote, Component) {
    REQUIRED(go);
    FIELD(tempAffiche);
    FIELD(tempMasque);
    FIELD(IsAffiche);
    FIELD(clignote);
    METHOD(StartClignotte);
    METHOD(StopClignotte);
}

void Clignote::StopClignotte() {
    clignote = false;
    Afficher(false);
}

void Clignote::FrameStep() {
    if (!clignote) return;
    tActu += Time::Delta();
    if (tActu >= (IsAffiche ? tempAffiche : tempMasque)) Afficher(!IsAffiche);
}

void Clignote::Afficher(bool affiche) {
    IsAffiche = affiche;
    tActu = 0;
    go->SetActive(affiche);
}

// A dot before a text

DESCRIBE(GOTextClignote, Component) {
    REQUIRED(text);
    REQUIRED(clignote);
    REQUIRED(parentClignote);
    REQUIRED(rond);
    REQUIRED(debut);
    REQUIRED(fin);
    FIELD(tailleRond);
    FIELD(offset);
    FIELD(offsetXTailleText);
    FIELD(NeedCentrage);
}

void GOTextClignote::SetText(const std::string& texte) {
    text->SetText(texte);
    Centrer();
}

void GOTextClignote::Display(bool active) {
    clignote->SetEnabled(active);
    parentClignote->SetActive(active);
}

void GOTextClignote::FrameStep() {
    if (NeedCentrage) Centrer();
}

void GOTextClignote::Centrer() {
    // With markers 4 apart and a text 2 wide, dot, gap and text take 2.34, which leaves 0.83 on
    // either side. The dot's middle then lies 0.97 from the first marker, and the text is placed
    // at 1.17.
    float room = (fin->Position() - debut->Position()).Length(), before = tailleRond + offset;
    text->SetBox({room - before - offsetXTailleText, text->box.y});
    text->LayOut();
    float width = text->RenderedWidth();
    // Without a width the text cannot be centred yet, so FrameStep tries again.
    NeedCentrage = width <= 0;
    float left = debut->Position().x + (room - before - std::max(width, 0.f)) / 2;
    rond->SetX(left + tailleRond / 2);
    text->Object().SetX(left + before);
}

// A text

DESCRIBE(TextClignotant, Component) {
    REQUIRED(txt);
    FIELD(tempC1);
    FIELD(tempC2);
    FIELD(C1);
    FIELD(C2);
    FIELD(scaleClignote);
    FIELD(max);
    FIELD(min);
}

void TextClignotant::FrameStep() {
    tActu += Time::Delta();
    if (tActu < (IsC1 ? tempC1 : tempC2)) return;
    tActu = 0;
    IsC1 = !IsC1;
    txt->SetColor(IsC1 ? C1 : C2);
    if (scaleClignote) txt->Object().SetLocalScale(IsC1 ? max : min);
}

void TextClignotant::Disabled() {
    tActu = 0;
    IsC1 = true;
    // FrameStep sets a colour only at a change, so the first one has to be put back here.
    if (txt) txt->SetColor(C1);
}
