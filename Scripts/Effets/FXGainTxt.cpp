/*
 * Shows a won amount as text that pops up from scale 0, rises and trembles, then swells and fades
 * out. The text must be set before StartFX, which measures it to keep it inside the view. Both
 * ways out, the end of the tremble and FairePlace, go through Disparaitre, which destroys the
 * object.
 */
#include "Scripts/Effets/FXGainTxt.h"

#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(FXGainTxt, Component) {
    REQUIRED(texte);
}

void FXGainTxt::Created() { Object().SetLocalScale(0); }

void FXGainTxt::SetSortingOrderAndCount(std::optional<SortingLayer> layer, int order, int count, bool gold,
                                        const std::string& format) {
    std::string nombre = "+" + (gold ? Texte::ToTextGold(count) : Texte::ToSpacedString(count));
    // The sign is already part of the number here: "{nb} !" with 5 becomes "+5 !".
    if (!format.empty()) nombre = Texte::Replace(format, {"{nb}"}, {nombre});
    for (const Ref<Text>& text : texte) {
        if (layer) text->sortingLayer = *layer, text->order = order;
        text->SetText(nombre);
    }
}

void FXGainTxt::StartFX(Vec3 position, float durationMoveY, float scaleTxt, float posY) {
    constexpr float MARGE = 0.15f;
    texte.front()->LayOut(true);
    // The object is still at scale 0 from Created, so the final half width is worked out with
    // scaleTxt.
    float demi = texte.front()->RenderedWidth() * texte.front()->Object().LocalScale().x * scaleTxt / 2;
    float bord = ResolutionUtils::SpriteViewWidth() / 2 - demi;
    // With a view 10 wide and a half width of 1 the edge is 4: x = -4.5 becomes -3.85, while 3.9
    // stays. A text wider than the view is centred.
    if (std::abs(position.x) > bord) position.x = std::copysign(std::max(bord - MARGE, 0.f), position.x);

    SceneObject& object = Object();
    object.SetPosition(position);
    Tweens::Scale(object, scaleTxt, 0.3f).Ease(Easing::OutBack);
    for (const Ref<Text>& text : texte) Tweens::MoveLocalY(text->Object(), posY, durationMoveY);
    // With the usual 3 seconds it trembles for 2, then fades in 0.3 while still rising.
    float duree = std::max(durationMoveY - 1, 0.f);
    Tweens::ShakePlace(object, duree, {.strength = {0.01f, 0.01f, 0.01f}, .vibrato = 5, .fadeOut = false})
        .OnEnd({this, [this, duree] { Disparaitre(2, duree); }});
}

void FXGainTxt::FairePlace() {
    Tweens::Kill(Ref<SceneObject>(Object()));
    Disparaitre(Object().LocalScale().x * 1.3f, 0.3f);
}

void FXGainTxt::Disparaitre(float echelle, float duree) {
    Tweens::Scale(Object(), echelle, duree);
    for (const Ref<Text>& text : texte)
        Tweens::Fade(*text, 0, 0.3f).OnEnd(Unowned{[object = Ref<SceneObject>(Object())] { Scene::Destroy(object); }});
}
