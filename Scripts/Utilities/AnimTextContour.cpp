/*
 * Runs two effects on the same contour sprites: a message that pops up, climbs and fades, and a
 * blinking of the contours. Both start with ResetContours, which kills the running tweens so that
 * old fades do not fight new ones. ScaleFadeHaut makes all its tweens at once and orders them by
 * their delays, while FrameStep drives the blinking until StopClignoteContours.
 */
#include "Scripts/Utilities/AnimTextContour.h"

#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimTextContour, AsyncBehaviour) {
    REQUIRED(text);
    REQUIRED(contoursRenderer);
    FIELD(offsetContours);
    FIELD(tpsApparitionContour);
    FIELD(tpsScaleText);
    FIELD(delaiMonte);
    FIELD(tpsMonte);
    METHOD(ClignoteContours);
    METHOD(StopClignoteContours);
}

void AnimTextContour::Created() {
    text->Object().SetActive(false);
    ResetContours();
}

void AnimTextContour::Enabled() {
    ResolutionUtils::OnResolutionChangeSimple.AddOnce({this, &AnimTextContour::PlacerContours});
    PlacerContours();
}
void AnimTextContour::Disabled() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &AnimTextContour::PlacerContours}); }

// The sides stand offsetContours inside the edges: a view 10 wide with 0.2 gives 5 - 0.2 = 4.8, so
// x is -4.8 and 4.8. An empty entry is skipped.
void AnimTextContour::PlacerContours() {
    float edge = ResolutionUtils::SpriteViewWidth() / 2 - offsetContours;
    if (auto left = ExtensionsList::GetOrEmpty(contoursRenderer, 2)) left->Object().SetX(-edge);
    if (auto right = ExtensionsList::GetOrEmpty(contoursRenderer, 3)) right->Object().SetX(edge);
}

// Needs entry 0 of contoursRenderer. The height used with a footer is relative to the parent, the
// other one is not.
void AnimTextContour::PlacerContourBas(bool hasFooterHUD) {
    SceneObject& bottom = ExtensionsList::GetOrEmpty(contoursRenderer, 0)->Object();
    if (hasFooterHUD) bottom.SetLocalY(-2.9f);
    else bottom.SetY(-5.4f);
}

void AnimTextContour::ResetContours() {
    PlacerContours();
    for (const auto& contour : contoursRenderer) {
        Tweens::Kill(contour);
        contour->SetAlpha(0);
    }
}

// Fades from the present alpha, without the jump to 0 that ResetContours makes. It leaves
// canClignote alone, so during a blinking the next turn in FrameStep takes the contours over
// again.
void AnimTextContour::DisplayContours(bool active, float fadeActive) {
    PlacerContours();
    for (const auto& contour : contoursRenderer) Tweens::Kill(contour);
    DoFadeContours(active ? fadeActive : 0, 0.1f);
}

void AnimTextContour::DoFadeContours(float value, float duration, float delay) {
    for (const auto& contour : contoursRenderer) Tweens::Fade(*contour, value, duration).Delay(delay);
}

void AnimTextContour::SetColorContours(const Color& color) {
    for (const auto& contour : contoursRenderer) contour->color = color;
}

// Blinking

void AnimTextContour::ClignoteContours(float tpsClignotage) {
    ResetContours();
    tpsClignote = tpsClignotage;
    timerClignote = 0;
    contoursAfficher = false;
    canClignote = true;
}

void AnimTextContour::StopClignoteContours() {
    canClignote = false;
    DisplayContours(false);
}

// Turns the contours on or off each time tpsClignote has passed. With 0.3 the fade takes 0.15 s
// and the contours then hold for about as long. The timer restarts from 0, so what a frame
// overshoots is not carried over.
void AnimTextContour::FrameStep() {
    if (!canClignote) return;
    if (timerClignote < tpsClignote) {
        timerClignote += Time::Delta();
        return;
    }
    timerClignote = 0;
    contoursAfficher = !contoursAfficher;
    DoFadeContours(contoursAfficher ? 1 : 0, tpsClignote / 2);
}

// The message

void AnimTextContour::ScaleFadeHaut(std::string texte, const Color& colorEcran, float posYDepart, float posYFinal,
                                    bool hasContours, float delayMonte) {
    SceneObject& message = text->Object();
    message.SetActive(true);
    text->SetText(std::move(texte));
    if (hasContours) SetColorContours(colorEcran);

    // An earlier message may still be on its way: its delayed fade would otherwise end during this
    // one and deactivate the object.
    Tweens::Kill(message);
    Tweens::Kill(text);
    ResetContours();
    text->SetAlpha(0);
    message.SetLocalScale(0);
    message.SetY(posYDepart);

    if (hasContours) DoFadeContours(1, tpsApparitionContour);
    Tweens::Sequence({Tweens::Scale(message, 1.2f, tpsScaleText), Tweens::Scale(message, 1, 0.15f).Ease(Easing::OutBack)});
    Tweens::Fade(*text, 1, tpsScaleText);

    // Zero or less means delaiMonte. With the default times the pop lasts 0.2 + 0.15 = 0.35 s, the
    // climb runs from 0.3 to 0.6 s, and the contours fade from 0.6 to 0.75 s.
    float delay = delayMonte > 0 ? delayMonte : delaiMonte;
    Tweens::MoveY(message, posYFinal, tpsMonte).Delay(delay);
    Tweens::Fade(*text, 0, tpsMonte).Delay(delay).OnEnd({this, [this] { text->Object().SetActive(false); }});
    if (hasContours) DoFadeContours(0, 0.15f, tpsMonte + delay);
}
