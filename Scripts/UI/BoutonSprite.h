#pragma once
#include <optional>
#include <string>

#include "Scripts/UI/Abs_Bouton.h"
#include "Scripts/Utilities/TextMaterialInfo.h"
#include "engine/input/Key.h"
#include "engine/math/Color.h"

/// The button of every screen: a sprite with a touch area and, as a rule, a label.
///
///     bouton->action = {this, &PopupQuitter::Fermer};
///     bouton->SetText(37);
///
/// While the list of allowed objects holds entries, only the buttons on these objects work: tutorials use it.
class BoutonSprite : public Abs_Bouton {
    COMPONENT(BoutonSprite)
public:
    // Who is told of a click, besides those of every button

    Action<> actionOneTime;          ///< the next click only
    Action<std::string> actionSTR;   ///< with STR
    Event<std::string> onclickSTR;
    std::string STR;
    CommonSFX sfxOnClick = CommonSFX::ClicBouton;
    Key KeyBinding = Key::None;      ///< presses the button like a finger

    // Whether it works

    void ReactiveBouton();
    /// Grey, and without reactions unless KEEPCLIQUABLE.
    void DesactiveBouton(bool keepcliquable = false);
    void SetBoutonActif(bool actif, bool keepCliquableIfNotActif = false);
    bool ToujoursCliquable = false;  ///< also while others are the only ones allowed

    // How it looks

    virtual void SetSpriteBase() { Montrer(Etat::Base); }
    void SetSpriteAlt() { Montrer(Etat::Alternatif); }
    void SetSpriteGris() { Montrer(Etat::Gris); }
    /// These three redraw nothing by themselves.
    void SetSprites(Shared<Sprite> couleurBase, Shared<Sprite> couleurAlt, Shared<Sprite> spriteCouleurGris);
    void SetMaterialInfos(TextMaterialInfo matBase, TextMaterialInfo matAlt, TextMaterialInfo matGris);
    /// Only tests use it yet.
    void SetTextBouton(Ref<Text> txtBouton, std::string txtBoutonTxt, std::string txtBoutonMatAlt,
                       std::string txtBoutonMatBase = "", std::string txtBoutonMatGris = "ZavEzovari SDF BoutonGris");
    void SetColor(const Color& newColor) { colorBtnBase = newColor, hasSetColor = true; }
    bool OverlayDown = false;        ///< dark while pressed
    bool ScaleDownY = false;         ///< only its height shrinks when pressed

    // Its label

    void SetText(std::string txt, bool adjustLine = true);
    void SetText(int idtxt, bool adjustLine = true);
    const Ref<Text>& texte() const { return TxtBouton; }
    /// Of a second line: its largest size in percent, and the smallest font size (-1: the label's own).
    void SetAdjust2LineTextOptions(int _max2emeligne, float _minpixelsize);  ///< not used yet
    void Adjust2LineText();
    Action<> OnPreChangeTextButton, OnChangeTextButton;

    // Effects

    /// SSCALE: whether it grows first. SPEEDSCALE: seconds from rest to peak, -1 for its own.
    void StartScaleAnim(std::optional<bool> sscale = {}, float speedScale = -1);
    void StopScaleAnim();
    void StartClignotement();
    void StopClignotement();
    /// While held: Pressed again after DELAYFIRST and one REPEATTIME, then each REPEATTIME; 0 for never.
    void SetPressRepeat(float repeatTime, float delayFirst);
    void DisableColliderAndSetScale(std::optional<float> scaleBase = {}, std::optional<float> setScale = {});

    // The objects whose buttons may be clicked, besides those of a pop-up that comes over them; none listed: all

    static void AutoriseClicOn(SceneObject& go);
    static void AutoriseClicOn(const Component& component) { AutoriseClicOn(component.Object()); }
    static void AutoriseClicOn(const std::vector<Ref<SceneObject>>& gos);
    static void RemoveGoAutoriseClic(const SceneObject& go);
    static void ClearAutoriseClic() { AutoriseOnly.clear(); }
    static const std::vector<Ref<SceneObject>>& GetAutoriseOnly() { return AutoriseOnly; }
    /// When it may not and only one other may, the tutorial's hand shows that one.
    static bool CanClicOn(const SceneObject& go);
    static void ShowMainTuto();

    // What the pointer or the key does to it; code may play it too

    virtual void OnPointerDown();
    virtual void OnPointerUp();
    void OnPointerClick(float distance = 0);  ///< pixels between press and release
    void OnClick();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override { IsDestroyed = true; }
    void PointerEntered(const PointerEvent& event) override;
    void PointerLeft(const PointerEvent& event) override;
    void PointerDown(const PointerEvent&) override { OnPointerDown(); }
    void PointerUp(const PointerEvent&) override { OnPointerUp(); }
    void PointerClicked(const PointerEvent& event) override;

    BoutonSprite() : Abs_Bouton(1.01f) {}

protected:
    enum class Etat { Aucun = -1, Base, Alternatif, Gris };
    void Montrer(Etat etat);
    void RemontrerEtat();
    void Enfoncer() override;
    bool IsDown() const { return isDown; }
    bool JoueEffets() const { return doFX && isActive && !DoClignotement; }
    void Prevenir(const Event<>& evenement, const Action<>& rappel) const;

    bool IsDestroyed = false, HasFondBouton = false;
    Color colorBtnBase;
    bool hasSetColor = false;

    Ref<Text> TxtBouton;
    std::string TxtBoutonTxt;
    std::string TxtBoutonMatBase, TxtBoutonMatAlt, TxtBoutonMatGris;
    TextMaterialInfo FontMaterialBase, FontMaterialAlt, FontMaterialGris;
    bool TxtBoutonLineAdjusted = false;
    int mMax2emeLigne = 80;
    float mMinPixelSize = -1;

private:
    float _speedScale = -1;  ///< of the pulse that was asked for; -1: SpeedScale
    float tPressLoop = 0, dPressLoop = 0, dPressLoopDelayFirst = 0;
    bool clickedThisFrame = false, isDown = false, wasDownLastFrame = false;
    Vec2 PosDown;
    Etat spriteActu = Etat::Aucun;

    static std::vector<Ref<SceneObject>> AutoriseOnly;
};
