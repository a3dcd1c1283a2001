#pragma once
#include "Scripts/UI/BoutonSprite.h"

/// A button drawn as a key: pressed, it sinks in. Switched off, it sinks in first and turns grey after 0.4 seconds.
class BoutonDynamique : public BoutonSprite {
    COMPONENT(BoutonDynamique)
public:
    void SetSpriteBase() override;                ///< up
    void SetSpritePush(bool activeGlow = false);  ///< pushed in
    void SetBtnDynamiqueGris();                   ///< pushed in and grey
    void DisplayBtnEnclenche(bool active);        ///< not used yet
    void BtnPressed() { SetSpritePush(true); }    ///< not used yet
    void BtnReleased() { SetSpriteBase(); }       ///< not used yet
    void DesactivePushBouton(bool active = false);
    void DesactiveBoutonGrisNormal();                                     ///< grey, but up; not used yet
    void SetBoutonSprite(Shared<Sprite> normal, Shared<Sprite> enfonce);  ///< not used yet

    Action<> BtnDynaPressed, BtnDynaUnpressed;     ///< it was shown pushed in; it was shown up
    bool hasSpriteGris = false;                    ///< its grey is a sprite; otherwise a tint
    float posYReflet = -0.588f;                    ///< of the reflection when pushed in

    void OnPointerDown() override;
    void OnPointerUp() override;
    void FrameStep() override;

private:
    bool PeutChanger() const { return HasFondBouton && fondBouton && !IsDestroyed; }
    void PoserTexte(bool enfonce);

    Shared<Sprite> pushBtn, btnGrisNormal;
    Ref<SceneObject> textDynamique;
    float posYNormal = 0, posYPush = 0;            ///< of the label
    Ref<SceneObject> reflet, ombre, glowAnim;
    Shared<Sprite> contourNormal, contourPush;
    Ref<SpriteRenderer> contourRenderer, glowBtnDynamique;
    Color couleurGris;
    float timerBtnDynamiqueNonActive = 0;
    bool isGris = false;
};
