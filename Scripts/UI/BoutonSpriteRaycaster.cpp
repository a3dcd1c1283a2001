/*
 * Works a button by casting a ray through the pointer from FrameStep, where BoutonSprite is told
 * by pointer events. SuivrePointeur compares the new hover and press state with the last one and
 * calls OnOver, OnOut, OnDown, OnUp and OnClick on the changes. Clicks obey the same list of
 * allowed objects as those of BoutonSprite.
 */
#include "Scripts/UI/BoutonSpriteRaycaster.h"

#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/InputHelper.h"
#include "Scripts/UI/RayonToucher.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(BoutonSpriteRaycaster, Abs_Bouton) {
    FIELD(doFXOver);
    FIELD(sfxClick);
    FIELD(UseLayerMask);
    FIELD(LayerMask);
    FIELD(BlockingLayerMask);
    METHOD(ReactiveBouton);
    METHOD(DesactiveBouton);
}

void BoutonSpriteRaycaster::Created() {
    Abs_Bouton::Created();
    mCcamera = Camera::Main();
}

void BoutonSpriteRaycaster::Repos() {
    clignotement.t = pulsation.t = 0;
    _isDown = _isOver = false;
    Lacher();
    Object().SetLocalScale(ScaleInitial);
}

void BoutonSpriteRaycaster::ReactiveBouton() {
    isActive = true;
    tPressed = 0;
    if (fondBouton) fondBouton->SetSprite(spriteBase);
}

void BoutonSpriteRaycaster::DesactiveBouton() {
    isActive = false;
    tPressed = 0;
    if (fondBouton) fondBouton->SetSprite(spriteGris);
}

void BoutonSpriteRaycaster::StopScaleAnim() {
    DoScale = false;
    Object().SetLocalScale(ScaleInitial);
}

void BoutonSpriteRaycaster::FrameStep() {
    if (!isActive) return;
    // For half a second after an accepted click the pointer is not followed, which holds off a
    // second click. Unscaled time lets this pause end even while the game's time stands still.
    if (tLastClic > 0) tLastClic -= Time::UnscaledDelta();
    if (tLastClic <= 0) SuivrePointeur();
    Pulser(SpeedScale);
    if (DoClignotement && clignotement.Avancer(SpeedClignotement) && fondBouton)
        fondBouton->SetSprite(clignotement.phase ? spriteAlternatif : spriteBase);
    if (_isDown) Tenir();
    else Lacher();
}

void BoutonSpriteRaycaster::SuivrePointeur() {
    Vec2 pointeur = InputHelper::GetTouchPosition();
    TouchHit hit = RayonToucher::Lancer(mCcamera->RayThrough(pointeur), UseLayerMask, LayerMask, BlockingLayerMask);
    // exchange stores the new state and hands back the old. Sliding off ends the press without
    // OnUp or a click; sliding on with the finger down counts as a new press.
    bool dessus = hit && hit.area == bCollider, avant = std::exchange(_isDown, dessus && InputHelper::IsPressed());
    if (std::exchange(_isOver, dessus) != dessus) dessus ? OnOver() : OnOut();
    if (_isDown && !avant) {
        OnDown();
        _clicPos = pointeur;
    } else if (!_isDown && avant && dessus) {
        OnUp();
        // At a ScreenScale of 2 the pointer must have moved less than 5 pixels since the press.
        if ((_clicPos - pointeur).Length() < 10 / ResolutionUtils::ScreenScale()) OnClick();
    }
}

void BoutonSpriteRaycaster::OnDown() {
    if (doFX && isActive) Enfoncer();
    onPress();
    Pressed();
}

void BoutonSpriteRaycaster::OnUp() {
    // While the pointer is still over it, the button goes back to its hover size if it has one,
    // not to rest.
    if (doFX) Object().SetLocalScale(ScaleInitial * (_isOver && doFXOver ? Over : 1));
    onRelease();
    Released();
}

void BoutonSpriteRaycaster::OnOver() {
    if (doFXOver && isActive) Object().SetLocalScale(ScaleInitial * Over);
}

void BoutonSpriteRaycaster::OnOut() {
    if (doFXOver) Object().SetLocalScale(ScaleInitial);
}

void BoutonSpriteRaycaster::OnClick() {
    // A refused click returns before tLastClic is set, so the pointer is followed again in the
    // next frame.
    if (!BoutonSprite::CanClicOn(Object())) return;
    tLastClic = 0.5f;
    action();
    actionID(ID);
    onclick();
    onclickID(ID);
    if (sfxClick != CommonSFX::None) SFXManager::PlayFX(sfxClick);
}
