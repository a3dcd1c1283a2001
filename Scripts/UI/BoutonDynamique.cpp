/*
 * Moves a button between up, pushed in and grey by changing sprite, tint, shadow, outline and
 * label height together. The pointer methods show the push or the rise, then leave the press
 * itself to BoutonSprite. FrameStep also hands over to it while the button works, and otherwise
 * counts towards grey. These looks are set without Montrer, so spriteActu does not follow them.
 */
#include "Scripts/UI/BoutonDynamique.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(BoutonDynamique, BoutonSprite) {
    FIELD(pushBtn);
    FIELD(btnGrisNormal);
    FIELD(textDynamique);
    FIELD(posYNormal);
    FIELD(posYPush);
    FIELD(reflet);
    FIELD(ombre);
    FIELD(glowAnim);
    FIELD(contourNormal);
    FIELD(contourPush);
    FIELD(contourRenderer);
    FIELD(glowBtnDynamique);
    FIELD(couleurGris);
    FIELD(hasSpriteGris);
    FIELD(posYReflet);
}

namespace {
constexpr float OMBRE_HAUT = 2.53f, OMBRE_ENFONCE = 2.35f;  // scales of the shadow
constexpr float AVANT_GRIS = 0.4f;                          // seconds
}

void BoutonDynamique::PoserTexte(bool enfonce) {
    if (!textDynamique) return;
    textDynamique->SetLocalY(enfonce ? posYPush : posYNormal);
    if (reflet) reflet->SetLocalY(enfonce ? posYReflet : 0);
}

void BoutonDynamique::SetSpriteBase() {
    if (!PeutChanger()) return;
    fondBouton->SetSprite(spriteBase);
    fondBouton->color = colorBtnBase;
    if (ombre) ombre->SetLocalScale(OMBRE_HAUT);
    BtnDynaUnpressed();
    if (glowBtnDynamique) glowBtnDynamique->color = colorBtnBase;
    if (contourRenderer) contourRenderer->SetSprite(contourNormal);
    isGris = false;
    PoserTexte(false);
}

void BoutonDynamique::SetSpritePush(bool activeGlow) {
    if (!PeutChanger()) return;
    fondBouton->SetSprite(pushBtn);
    if (contourRenderer) contourRenderer->SetSprite(contourPush);
    if (ombre) ombre->SetLocalScale(OMBRE_ENFONCE);
    BtnDynaPressed();
    if (activeGlow && glowAnim) glowAnim->SetActive(true);
    PoserTexte(true);
}

void BoutonDynamique::SetBtnDynamiqueGris() {
    // Set even when there is nothing to draw on, or FrameStep would call this again in every later
    // frame.
    isGris = true;
    if (!PeutChanger()) return;
    // A grey sprite brings its own colours, so the tint is taken off.
    fondBouton->color = hasSpriteGris ? WHITE : couleurGris;
    if (glowBtnDynamique) glowBtnDynamique->color = couleurGris;
    PoserTexte(true);
    if (hasSpriteGris) fondBouton->SetSprite(spriteGris);
}

void BoutonDynamique::DisplayBtnEnclenche(bool active) {
    if (active) SetSpritePush(true);
    else SetSpriteBase();
}

void BoutonDynamique::DesactivePushBouton(bool active) {
    tPressed = 0;
    isActive = active;
    // The count towards grey starts over. With frames of 0.15 seconds it goes 0.15, 0.30, 0.45,
    // and the fourth frame turns the button grey; if ACTIVE is true, FrameStep does not count.
    timerBtnDynamiqueNonActive = 0;
    SetSpritePush();
}

void BoutonDynamique::DesactiveBoutonGrisNormal() {
    if (!PeutChanger()) return;
    isActive = false;
    tPressed = 0;
    // Marks it grey at once, so that FrameStep does not push it in later.
    isGris = true;
    if (btnGrisNormal) fondBouton->SetSprite(btnGrisNormal);
    PoserTexte(false);
}

void BoutonDynamique::SetBoutonSprite(Shared<Sprite> normal, Shared<Sprite> enfonce) {
    spriteBase = std::move(normal);
    pushBtn = std::move(enfonce);
}

void BoutonDynamique::OnPointerDown() {
    // IsDown must be read before the base method sets it, so that a second press while held does
    // not show the push again.
    if (isActive && !IsDown()) SetSpritePush(true);
    BoutonSprite::OnPointerDown();
}

void BoutonDynamique::OnPointerUp() {
    if (isActive && IsDown()) SetSpriteBase();
    BoutonSprite::OnPointerUp();
}

void BoutonDynamique::FrameStep() {
    if (isActive) return BoutonSprite::FrameStep();
    if (isGris) return;
    if (timerBtnDynamiqueNonActive < AVANT_GRIS) timerBtnDynamiqueNonActive += Time::Delta();
    else SetBtnDynamiqueGris();
}
