/*
 * Turns pointer and key input into presses, releases and clicks, and draws the button in its base,
 * alternate or grey state. Both inputs run through OnPointerDown, OnPointerUp and OnPointerClick,
 * while FrameStep notes whether the button was held, ends a press that has become a drag and
 * repeats a held one. Before OnClick tells its listeners it asks CanClicOn, which consults one
 * list shared by all buttons. Montrer records the state in spriteActu, so that a new label or a
 * restart can draw it again.
 */
#include "Scripts/UI/BoutonSprite.h"

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/InputHelper.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BoutonSprite, Abs_Bouton) {
    FIELD(onclickSTR);
    FIELD(STR);
    FIELD(sfxOnClick);
    FIELD(KeyBinding);
    FIELD(ToujoursCliquable);
    FIELD(OverlayDown);
    FIELD(ScaleDownY);
    FIELD(colorBtnBase);
    FIELD(hasSetColor);
    FIELD(TxtBouton);
    FIELD(TxtBoutonTxt);
    FIELD(TxtBoutonMatBase);
    FIELD(TxtBoutonMatAlt);
    FIELD(TxtBoutonMatGris);
    FIELD(TxtBoutonLineAdjusted);
    FIELD(FontMaterialBase);
    FIELD(FontMaterialAlt);
    FIELD(FontMaterialGris);
    FIELD(mMax2emeLigne);
    FIELD(mMinPixelSize);
    METHOD(ReactiveBouton);
    METHOD(DesactiveBouton);
    METHOD(StartClignotement);
    METHOD(StopClignotement);
    METHOD(StopScaleAnim);
    METHOD(FakeDownEffect);
    METHOD(OnClick);
}

std::vector<Ref<SceneObject>> BoutonSprite::AutoriseOnly = AtLoad(AutoriseOnly);

namespace {
/// In pixels: farther than this the finger drags, and a press clicks no more.
float SeuilGlisser() { return 30 / ResolutionUtils::ScreenScale(); }
}

void BoutonSprite::Created() {
    Abs_Bouton::Created();
    HasFondBouton = bool(fondBouton);
    // Without a grey sprite of its own, the button will keep its present one when it goes grey.
    if (HasFondBouton && !spriteGris) spriteGris = fondBouton->ShownSprite();
    if (!hasSetColor) colorBtnBase = HasFondBouton ? fondBouton->color : WHITE;
    // Draws a state that was asked for earlier, while HasFondBouton was still false; if none was,
    // the authored look stays.
    RemontrerEtat();
}

void BoutonSprite::Enabled() {
    // A press from before the object was switched off is dropped, without telling the release
    // listeners.
    isDown = false;
    Lacher();
    RemontrerEtat();
}

void BoutonSprite::FrameStep() {
    clickedThisFrame = false;
    // Must be read before the key and drag handling below, since a click needs a press that was
    // there when the step began.
    wasDownLastFrame = isDown;
    if (!isActive) return;

    if (KeyBinding != Key::None) {
        if (Input::WentDown(KeyBinding)) {
            OnPointerDown();
        } else if (Input::WentUp(KeyBinding)) {
            // If a drag or Enabled has already ended the press, the key clicks nothing.
            if (isDown) OnPointerClick();
            OnPointerUp();
        }
    }
    Pulser(_speedScale < 0 ? SpeedScale : _speedScale);
    // Grey is left out, or the blinking would draw over it.
    if (DoClignotement && HasFondBouton && spriteActu != Etat::Gris && clignotement.Avancer(SpeedClignotement)) {
        if (clignotement.phase) SetSpriteBase();
        else SetSpriteAlt();
    }

    if (isDown && (InputHelper::GetTouchPosition() - PosDown).Length() > SeuilGlisser()) {
        // Cleared so that a click reported later in this frame fails. The real release then finds
        // isDown false and tells no listener a second time.
        wasDownLastFrame = false;
        OnPointerUp();
    }
    if (isDown) {
        Tenir();
        if (dPressLoop <= 0) return;
        // tPressLoop starts at minus the first delay: with a repeat of 0.2 and a delay of 0.5 it
        // runs from -0.5 to 0.2, so the first repeat comes after 0.7 seconds and the next ones 0.2
        // apart, rounded up to whole frames.
        tPressLoop += Time::Delta();
        if (tPressLoop < dPressLoop) return;
        Pressed();
        onPress();
        tPressLoop = 0;
    } else {
        Lacher();
        tPressLoop = -dPressLoopDelayFirst;
    }
}

// Pressing and clicking

void BoutonSprite::Enfoncer() {
    if (IsDestroyed) return;
    const float x = ScaleDownY ? Object().LocalScale().x : ScaleInitial.x * Down;
    // It keeps its depth, or what lies below it would be nearer and end the click.
    Object().SetLocalScale({x, ScaleInitial.y * Down, Object().LocalScale().z});
}

// Listeners that code added to the event do not count: with none authored, the list of allowed objects is not asked.
void BoutonSprite::Prevenir(const Event<>& evenement, const Action<>& rappel) const {
    // CanClicOn can bring up the tutorial's hand, so it is asked once it is known that there is
    // someone to tell.
    if (evenement.AuthoredCount() == 0 && !rappel) return;
    if (!ToujoursCliquable && !CanClicOn(Object())) return;
    evenement();
    rappel();
}

void BoutonSprite::OnPointerDown() {
    if (JoueEffets()) {
        // The growth left from the last release would otherwise go on changing the scale that
        // Enfoncer sets.
        Tweens::Kill(Object());
        Enfoncer();
        if (OverlayDown && fondBouton) fondBouton->color = {0.5f, 0.5f, 0.5f, 1};
    }
    // isDown still has its old value here, so a second press while held tells nobody, though it
    // does move PosDown.
    if (!isDown && isActive) Prevenir(onPress, Pressed);
    isDown = true;
    PosDown = InputHelper::GetTouchPosition();
}

void BoutonSprite::OnPointerUp() {
    if (JoueEffets()) {
        Tweens::Kill(Object());
        Tweens::Scale(Object(), ScaleInitial, 0.15f).Ease(Easing::OutBack);
        if (OverlayDown && fondBouton) fondBouton->color = WHITE;
    }
    if (isDown && isActive) Prevenir(onRelease, Released);
    isDown = false;
}

void BoutonSprite::PointerEntered(const PointerEvent&) {
    if (JoueEffets()) Object().SetLocalScale(ScaleInitial * Over);
}

void BoutonSprite::PointerLeft(const PointerEvent&) {
    if (JoueEffets()) Object().SetLocalScale(ScaleInitial);
}

void BoutonSprite::PointerClicked(const PointerEvent& event) {
    OnPointerClick((event.position - event.pressPosition).Length());
}

// The click comes after the release: what counts is how the button was held when the frame's step began.
void BoutonSprite::OnPointerClick(float distance) {
    // At a ScreenScale of 2 the finger must move less than 15 pixels. Code that plays a click
    // through here needs a press held since the last step; OnClick asks for none and does not look
    // at isActive either.
    if (isActive && distance < SeuilGlisser() && !longPressed && wasDownLastFrame) OnClick();
}

void BoutonSprite::OnClick() {
    if (!ToujoursCliquable && !CanClicOn(Object())) return;
    if (clickedThisFrame) return;
    // Set before the callbacks, so that one leading back here does not click again, nor do a key
    // and a finger in the same frame.
    clickedThisFrame = true;
    action();
    actionOneTime();
    actionOneTime = {};
    actionID(ID);
    actionSTR(STR);
    onclick();
    onclickID(ID);
    onclickSTR(STR);
    if (sfxOnClick != CommonSFX::None) SFXManager::PlayFX(sfxOnClick);
}

// Whether it works

void BoutonSprite::ReactiveBouton() {
    tPressed = 0;
    isActive = true;
    SetSpriteBase();
}

void BoutonSprite::DesactiveBouton(bool keepcliquable) {
    if (!keepcliquable) isActive = false, tPressed = 0;
    SetSpriteGris();
}

void BoutonSprite::SetBoutonActif(bool actif, bool keepCliquableIfNotActif) {
    if (actif) ReactiveBouton();
    else DesactiveBouton(keepCliquableIfNotActif);
}

void BoutonSprite::AutoriseClicOn(SceneObject& go) {
    if (std::find(AutoriseOnly.begin(), AutoriseOnly.end(), &go) == AutoriseOnly.end()) AutoriseOnly.push_back(go);
}

// Adds without looking for duplicates, while RemoveGoAutoriseClic takes out one entry per call, so
// pass objects that are not listed yet.
void BoutonSprite::AutoriseClicOn(const std::vector<Ref<SceneObject>>& gos) {
    AutoriseOnly.insert(AutoriseOnly.end(), gos.begin(), gos.end());
}

void BoutonSprite::RemoveGoAutoriseClic(const SceneObject& go) {
    auto found = std::find(AutoriseOnly.begin(), AutoriseOnly.end(), &go);
    if (found != AutoriseOnly.end()) AutoriseOnly.erase(found);
}

// Asking has effects: it drops lost objects from the list and may show the hand. With button A
// alone allowed, a click on B, outside any pop-up, returns false and points the hand at A; with A
// and C allowed it returns false without a hand.
bool BoutonSprite::CanClicOn(const SceneObject& go) {
    if (PopupManager::SEnVa(go)) return false;
    std::erase_if(AutoriseOnly, [](const Ref<SceneObject>& seul) { return !seul; });  // one that has gone forbids nothing
    if (AutoriseOnly.empty() || std::find(AutoriseOnly.begin(), AutoriseOnly.end(), &go) != AutoriseOnly.end()) return true;
    if (PopupManager::EstAuDessusDuTuto(go, AutoriseOnly)) return true;
    if (AutoriseOnly.size() == 1) ShowMainTuto();
    return false;
}

void BoutonSprite::ShowMainTuto() {
    if (AutoriseOnly.empty() || MainTuto::IsShown()) return;
    const Ref<SceneObject>& seul = AutoriseOnly.front();
    if (seul && seul->Get<BoutonSprite>()) MainTuto::ShowMain(seul->Position());
}

// Looks

void BoutonSprite::Montrer(Etat etat) {
    // Recorded before the check, so that Created can draw it once the background is known.
    spriteActu = etat;
    if (!HasFondBouton || !fondBouton || IsDestroyed) return;
    bool gris = etat == Etat::Gris, alternatif = etat == Etat::Alternatif;
    fondBouton->SetSprite(gris ? spriteGris : alternatif ? spriteAlternatif : spriteBase);
    if (!TxtBouton) return;

    OnPreChangeTextButton();
    const TextMaterialInfo& info = gris ? FontMaterialGris : alternatif ? FontMaterialAlt : FontMaterialBase;
    const std::string& materiau = gris ? TxtBoutonMatGris : alternatif ? TxtBoutonMatAlt : TxtBoutonMatBase;
    // A TextMaterialInfo takes precedence over a material name. A name is put before the label as
    // a tag, and an empty one leaves the plain text.
    if (!TextMaterialInfoExtensions::IsNullOrEmpty(info)) TextMaterialInfoExtensions::SetText(*TxtBouton, TxtBoutonTxt, info);
    else TxtBouton->SetText(materiau.empty() ? TxtBoutonTxt : "<material=" + materiau + ">" + TxtBoutonTxt);
    Adjust2LineText();
}

void BoutonSprite::RemontrerEtat() {
    // Goes through the virtual method, so that a subclass with its own base look draws that.
    if (spriteActu == Etat::Base) SetSpriteBase();
    else if (spriteActu != Etat::Aucun) Montrer(spriteActu);
}

void BoutonSprite::SetSprites(Shared<Sprite> couleurBase, Shared<Sprite> couleurAlt, Shared<Sprite> spriteCouleurGris) {
    spriteBase = std::move(couleurBase);
    spriteAlternatif = std::move(couleurAlt);
    spriteGris = std::move(spriteCouleurGris);
}

void BoutonSprite::SetMaterialInfos(TextMaterialInfo matBase, TextMaterialInfo matAlt, TextMaterialInfo matGris) {
    FontMaterialBase = std::move(matBase);
    FontMaterialAlt = std::move(matAlt);
    FontMaterialGris = std::move(matGris);
}

void BoutonSprite::SetTextBouton(Ref<Text> txtBouton, std::string txtBoutonTxt, std::string txtBoutonMatAlt,
                                 std::string txtBoutonMatBase, std::string txtBoutonMatGris) {
    TxtBouton = std::move(txtBouton);
    TxtBoutonTxt = std::move(txtBoutonTxt);
    TxtBoutonMatAlt = std::move(txtBoutonMatAlt);
    TxtBoutonMatBase = std::move(txtBoutonMatBase);
    TxtBoutonMatGris = std::move(txtBoutonMatGris);
}

void BoutonSprite::SetText(int idtxt, bool adjustLine) { SetText(ModelTexte::GetTexte(idtxt), adjustLine); }

void BoutonSprite::SetText(std::string txt, bool adjustLine) {
    TxtBoutonTxt = std::move(txt);
    TxtBoutonLineAdjusted = adjustLine;
    if (!TxtBouton) return;
    // Once a state has been shown, the label needs that state's material again; before that, the
    // plain text is written.
    if (HasFondBouton && spriteActu != Etat::Aucun) return RemontrerEtat();
    OnPreChangeTextButton();
    TxtBouton->SetText(TxtBoutonTxt);
    Adjust2LineText();
}

void BoutonSprite::SetAdjust2LineTextOptions(int _max2emeligne, float _minpixelsize) {
    mMax2emeLigne = _max2emeligne;
    mMinPixelSize = _minpixelsize;
}

void BoutonSprite::Adjust2LineText() {
    if (TxtBoutonLineAdjusted) Texte::Adjust2LineText(TxtBouton, mMax2emeLigne, mMinPixelSize);
    // The listeners are told even when no adjustment was asked for.
    OnChangeTextButton();
}

// Effects

void BoutonSprite::StartScaleAnim(std::optional<bool> sscale, float speedScale) {
    DoScale = true;
    pulsation = {0, sscale.value_or(pulsation.phase)};
    _speedScale = speedScale;
}

void BoutonSprite::StopScaleAnim() {
    if (IsDestroyed) return;
    DoScale = false;
    Object().SetLocalScale(ScaleInitial);
}

void BoutonSprite::StartClignotement() {
    clignotement.t = 0;
    // While this is set JoueEffets is false, so presses and hovering change neither scale nor
    // tint.
    DoClignotement = true;
}

void BoutonSprite::StopClignotement() {
    DoClignotement = false;
    // The blinking may have stopped on the alternate sprite.
    SetSpriteBase();
}

void BoutonSprite::SetPressRepeat(float repeatTime, float delayFirst) {
    dPressLoop = repeatTime;
    dPressLoopDelayFirst = delayFirst;
}

// Sets scales and nothing else; the touch area is not changed here.
void BoutonSprite::DisableColliderAndSetScale(std::optional<float> scaleBase, std::optional<float> setScale) {
    if (scaleBase) SetBaseScale(*scaleBase);
    if (setScale) Object().SetLocalScale(*setScale);
}
