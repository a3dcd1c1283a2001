/*
 * Fills the card of a winner and, for the two-sided kind, turns it between a back with the
 * winner's text and a front with the photo and the price. A new winner reaches the card through
 * Apparaitre, which shows the back first, or SetGagnantG, which goes straight to the front. Both
 * turns end in Tourner, and OnRotate then picks the visible side from the real angle, so isRecto
 * follows the rotation and not the request. A timer set by a touch brings the front back, and
 * calls that take the card over remove it.
 */
#include "Scripts/Caverne/GagnantParentRV.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Caverne/PhotoCadeau.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GagnantParent, AsyncBehaviour) {
    REQUIRED(TxtValeur);
    REQUIRED(photo);
}
DESCRIBE(GagnantParentRV, GagnantParent) {
    REQUIRED(Recto);
    REQUIRED(Verso);
    REQUIRED(TxtVerso);
    REQUIRED(LoaderVerso);
    METHOD(ModeLoading);
    METHOD(ResetDatas);
}

constexpr float FONDU = 0.2f;

void GagnantParent::SetGagnant(const ModelGagnantCaverne& gagnant) {
    // The text of the URL alone decides the scale: 0.385 if it contains "winners", else 0.325.
    photo->Object().SetLocalScale(gagnant.UrlImage.find("winners") != std::string::npos ? 0.385f : 0.325f);
    TxtValeur->SetText(Texte::Replace(ModelTexte::GetTexte(109), {"{prix}"},
                                      {"<color=yellow>" + Texte::ToSpacedStringWithCurrency(gagnant.Prix, "$", 2) + "</color>"}));
    photo->Montrer(gagnant.UrlImage);
}

void GagnantParent::UnloadDatas() { photo->Oublier(); }

void GagnantParent::ModeLoading() {
    photo->Attendre();
    TxtValeur->SetText("");
}

// Both sides

void GagnantParentRV::Created() {
    GagnantParent::Created();
    TxtVerso->SetText("");
    AfficheVerso(false);
}

void GagnantParentRV::Destroyed() {
    GagnantParent::Destroyed();
    // The pending timer holds this card and would otherwise still call it after its end.
    SetTimeout::Remove({this, &GagnantParentRV::RetourRecto});
}

void GagnantParentRV::SetInfos(const ModelGagnantCaverne& gagnant) {
    // 347155200 seconds are 4018 days after 1 January 1970, hence 1 January 1981. An earlier date,
    // such as 0, leaves out the date block.
    constexpr double EN_1981 = 347'155'200;
    auto titre = [](int texte) { return "<br><size=75%>" + ModelTexte::GetTexte(texte) + "</size><br>"; };
    std::string infos = gagnant.NomCadeau;
    if (gagnant.dateDuGain >= EN_1981) infos += titre(112) + gagnant.GetDate();
    // Both names must be there, or the whole block with its title is left out.
    if (!gagnant.nomJoueur.empty() && !gagnant.prenomJoueur.empty()) infos += titre(113) + gagnant.GetName();
    TxtVerso->SetText(infos);
    LoaderVerso->SetActive(false);
}

void GagnantParentRV::Apparaitre(const ModelGagnantCaverne& gagnant, float delaiTexte, float delaiRecto) {
    GagnantParent::SetGagnant(gagnant);
    SetInfos(gagnant);
    // A fade left by ResetDatas would otherwise end later and empty the text that was just set.
    Tweens::Kill(TxtVerso);
    TxtVerso->SetAlpha(0);
    Tweens::Fade(*TxtVerso, 1, FONDU).Delay(delaiTexte);
    AfficheVerso(false);
    AfficheRecto(true, 0.25f, delaiRecto);
}

void GagnantParentRV::SetGagnant(const ModelGagnantCaverne& gagnant) {
    // Cards start in a cascade by their place: at indexActu 3 the text fades in after 0.15 and the
    // front comes after 1.8.
    Apparaitre(gagnant, float(indexActu) * 0.05f, float(indexActu) * 0.1f + 1.5f);
}
void GagnantParentRV::SetGagnantGFirst(const ModelGagnantCaverne& gagnant, int idx) {
    Apparaitre(gagnant, float(idx) * 0.05f, float(idx) * 0.05f + 0.8f);
}
void GagnantParentRV::SetGagnantG(const ModelGagnantCaverne& gagnant) {
    GagnantParent::SetGagnant(gagnant);
    SetInfos(gagnant);
    Tweens::Kill(TxtVerso);
    TxtVerso->SetAlpha(1);
    AfficheRecto(false);
}

void GagnantParentRV::ModeLoading() {
    SetTimeout::Remove({this, &GagnantParentRV::RetourRecto});
    GagnantParent::ModeLoading();
    Tweens::Kill(TxtVerso);
    TxtVerso->SetText("");
    AfficheVerso(false);
    LoaderVerso->SetActive(true);
}

void GagnantParentRV::ResetDatas() {
    const float delai = float(indexActu) * 0.05f;
    // A timer left running would turn the emptied card to its front again.
    SetTimeout::Remove({this, &GagnantParentRV::RetourRecto});
    Tweens::Kill(TxtVerso);
    Tweens::Fade(*TxtVerso, 0, FONDU).Delay(delai).OnEnd({this, [this] { TxtVerso->SetText(""); }});
    AfficheVerso(true, FONDU, delai);
}

// The back shows at 0 degrees, the front at 180.
void GagnantParentRV::AfficheRecto(bool anim, float duration, float delai) {
    SetTimeout::Remove({this, &GagnantParentRV::RetourRecto});
    Tourner(180, anim, duration, delai);
}
void GagnantParentRV::AfficheVerso(bool anim, float duration, float delai) { Tourner(0, anim, duration, delai); }

void GagnantParentRV::Tourner(float angle, bool anim, float duration, float delai) {
    // One rotation at a time: a new turn replaces the old one and starts from the angle reached so
    // far.
    Tweens::Kill(Object());
    if (anim) {
        Tweens::RotateLocal(Object(), {0, angle, 0}, duration).Delay(delai).OnStep({this, &GagnantParentRV::OnRotate});
    } else {
        Object().SetLocalAngles({0, angle, 0});
        // No tween step runs here, so the sides and isRecto are brought in line by hand.
        OnRotate();
    }
}

void GagnantParentRV::OnRotate() {
    const float y = Object().LocalAngles().y;
    // The sides swap at 90 degrees, when the card is edge-on and the change cannot be seen.
    isRecto = y >= 90 && y <= 270;
    Recto->SetActive(isRecto);
    Verso->SetActive(!isRecto);
}

void GagnantParentRV::PointerClicked(const PointerEvent& event) {
    // A press that has moved this far counts as a drag and does not turn the card. With a scale of
    // 2 the limit is 5.
    if ((event.position - event.pressPosition).Length() >= 10 / ResolutionUtils::ScreenScale()) return;
    SFXManager::PlayFX(CommonSFX::AfficheCarte);
    RetournerCarte();
}

void GagnantParentRV::RetournerCarte() {
    onRetournee();
    // Going to the front needs no timer, and AfficheRecto removes the one that may still be
    // waiting.
    if (!isRecto) return AfficheRecto(true);
    AfficheVerso(true);
    SetTimeout::Add({this, &GagnantParentRV::RetourRecto}, 5);
}
