/*
 * Converts board positions into heights on a small upright map and puts the pig, wolf and camera
 * icons there. Init has to run first, because the conversions use the level count and scroll
 * bounds it stores. Later moves set a target height and a countdown, and FrameStep glides the
 * icons along it. The camera window is placed at once on a scroll, while its opacity follows a
 * second countdown that manual scrolling restarts.
 */
#include "Scripts/Merge/MiniJeux/Dice/OieMapPreview.h"

#include "Scripts/UI/BoutonSprite.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(OieMapPreview, AsyncBehaviour) {
    REQUIRED(icoCochon);
    REQUIRED(icoLoup);
    REQUIRED(icoCamera);
    REQUIRED(icoEnd);
    REQUIRED(loupNomal);
    REQUIRED(loupAssome);
    REQUIRED(srCamera);
    REQUIRED(BoutonCochon);
    REQUIRED(BoutonLoup);
    REQUIRED(itemSeparationNiveau);
    REQUIRED(parentItems);
    FIELD(dureeAffichageAscenceur);
    FIELD(minPosCochon);
    FIELD(maxPosCochon);
    FIELD(EspacementItems);
    FIELD(offsetScrollTopBottom);
    FIELD(easingDuration);
    FIELD(easingType);
}

constexpr float FONDU = 0.2f;

void OieMapPreview::Init(int nbNiv, float scrollPos, float minScroll, float maxScroll, float posLoup, float posCochon,
                         const Action<>& scrollToCochon, const Action<>& scrollToLoup) {
    NbNiv = nbNiv;
    MinScroll = minScroll;
    MaxScroll = maxScroll;
    for (int niveau = 0; niveau < nbNiv; ++niveau) {
        const Ref<SceneObject> item = Scene::Copy(itemSeparationNiveau, parentItems);
        item->SetLocalPosition({0, float(niveau) * EspacementItems, 0});
        if (Ref<Text> numero = item->GetInChildren<Text>(true)) numero->SetText(std::to_string(niveau + 1));
    }
    itemSeparationNiveau->SetActive(false);
    icoEnd->SetLocalPosition({0, float(nbNiv) * EspacementItems, 0});
    BoutonCochon->action = scrollToCochon;
    BoutonLoup->action = scrollToLoup;
    // Keeps the sprite's own alpha as the level to fade in to, and leaves the window invisible
    // until a manual scroll.
    srCamAlphaMax = std::exchange(srCamera->color.a, 0.f);
    SetEtatLoup(false);
    MajPositionPx(posCochon, posLoup, false);
    MajScroll(scrollPos, false);
}

// Positions beyond the board's ends are clamped to the map's. With the default bounds and spacing
// and 4 levels, 32.24 is halfway, so the height is 0.5 * 0.5 * 4 = 1.
float OieMapPreview::SurCarte(float position) const {
    return Clamp01((position - minPosCochon) / (maxPosCochon - minPosCochon)) * EspacementItems * float(NbNiv);
}

void OieMapPreview::MajPositionPx(float posCochon, float posLoup, bool anim) {
    PosCochonPx = posCochon;
    PosLoupPx = posLoup;
    icoLoup->SetActive(posLoup >= minPosCochon);
    t = anim ? easingDuration : 0;
    for (auto& [icone, position] : {std::pair<Icone&, float>(cochon, posCochon), {loup, posLoup}}) {
        icone.target = SurCarte(position);
        if (!anim) icone.actu = icone.target;
        // Starting from the height shown now lets a move that interrupts a glide carry on without
        // a jump.
        icone.previous = icone.actu;
    }
    MajItems();
}

void OieMapPreview::MajItems() {
    icoCochon->SetLocalY(cochon.actu);
    icoLoup->SetLocalY(loup.actu);
}

void OieMapPreview::MajScroll(float scrollPos, bool manuel) {
    // The window's centre stays offsetScrollTopBottom away from both ends of the map. The division
    // needs MaxScroll to differ from MinScroll.
    const float part = Clamp01((scrollPos - MinScroll) / (MaxScroll - MinScroll));
    icoCamera->SetLocalPosition({0, offsetScrollTopBottom + (EspacementItems * float(NbNiv) - 2 * offsetScrollTopBottom) * part, 0});
    if (!manuel) return;
    // Fades in only when the countdown has run out; further scrolling just prolongs the display.
    if (tManualScrolling <= 0) Tweens::Fade(*srCamera, srCamAlphaMax, FONDU);
    tManualScrolling = dureeAffichageAscenceur;
}

void OieMapPreview::FrameStep() {
    // The decrement sits inside the test so that the fade-out starts once, in the frame where the
    // countdown reaches zero.
    if (tManualScrolling > 0 && (tManualScrolling -= Time::Delta()) <= 0) Tweens::Fade(*srCamera, 0, FONDU);
    if (t <= 0) return;
    t -= Time::Delta();
    // The last frame uses exactly 1, so the icons end on their targets whatever the easing or
    // frame length.
    const float part = t > 0 ? Clamp01(Ease(easingType, (easingDuration - t) / easingDuration)) : 1;
    for (Icone* icone : {&cochon, &loup}) icone->actu = Lerp(icone->previous, icone->target, part);
    MajItems();
}

void OieMapPreview::SetEtatLoup(bool assome) {
    loupAssome->SetActive(assome);
    loupNomal->SetActive(!assome);
}

void OieMapPreview::ApparitionLoup() {
    loup = {};
    // The lowest position that still counts as on the board, so a later move of the pig alone
    // doesn't hide the wolf again.
    PosLoupPx = minPosCochon;
    MajItems();
    const Vec3 taille = icoLoup->LocalScale();
    icoLoup->SetActive(true);
    icoLoup->SetLocalScale(0);
    Tweens::Scale(*icoLoup, taille, 0.2f).Ease(Easing::OutBack);
}
