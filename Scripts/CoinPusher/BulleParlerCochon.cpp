/*
 * Shows a speech bubble: fits it to the text, stands it beside a point, pops it up and types the
 * letters, while a figure may talk along. A new request cancels the routine before it and then
 * runs as a coroutine, whose waits give up once its token is cancelled. The size has to be settled
 * before the place, since the place is worked out from sizeBulle. isActive tells whether a bubble
 * already stands, so that a new text either takes it over or pops up from nothing. Both ways of
 * hiding an open bubble go through Taire.
 */
#include "Scripts/CoinPusher/BulleParlerCochon.h"

#include "Scripts/Audio/AnimaleseDialog.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/UI/TextAnimeCharByCharAdvanced.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BulleParlerCochon, AsyncBehaviour) {
    REQUIRED(textNormal);
    REQUIRED(animText);
    REQUIRED(fondBulle);
    REQUIRED(scaleToMove);
    REQUIRED(parentText);
    REQUIRED(picot_haut);
    REQUIRED(picot_bas);
    REQUIRED(picot_droit);
    REQUIRED(picot_gauche);
    REQUIRED(posXMin);
    REQUIRED(posXMax);
    REQUIRED(posYMin);
    REQUIRED(posYMax);
    FIELD(cochon);
    FIELD(tailleXBulle);
    FIELD(tailleHBulle);
    FIELD(offsetTexteX);
    FIELD(offsetTexteY);
    FIELD(durationAfficheBulle);
}

void BulleParlerCochon::Created() {
    scaleToMove->SetLocalScale(1);
    scaleToMove->SetActive(false);
    SetTailleBulle();
    ResolutionUtils::OnResolutionChangeSimple.Add({this, &BulleParlerCochon::OnResize});
}
void BulleParlerCochon::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &BulleParlerCochon::OnResize}); }

void BulleParlerCochon::SetCochon(Ref<CochonCoinPusher> newCochon) { _cochon = newCochon ? newCochon : cochon; }
// Undoes the scale of the parent: under one of 0.5 it gives 2, so the bubble ends at 1 in the
// world. It divides, so the parent's scale must not be 0.
float BulleParlerCochon::EchelleMonde() const { return 1 / scaleToMove->Parent()->WorldScale().x; }

// Size

void BulleParlerCochon::SetTailleBulle(float tailleX, float tailleY) {
    hauteur = tailleY < 0 ? tailleHBulle : tailleY;
    Dimensionner({tailleX < 0 ? tailleXBulle : tailleX, hauteur});
}

void BulleParlerCochon::Dimensionner(Vec2 taille) {
    constexpr float DEHORS = 0.015f;  // the tips at the sides
    sizeBulle = taille;
    // The background has a scale of its own, which is taken out here: a width of 3.4 at a scale of
    // 0.5 needs a size of 6.8. Only x is read, for both directions.
    fondBulle->SetSize(taille / fondBulle->Object().LocalScale().x);
    // The offsets are the margins of both sides together: 3.4 by 1.4 leaves a box of 3.2 by 1.2.
    textNormal->SetBox(taille - Vec2{offsetTexteX, offsetTexteY});
    Vec2 bord = taille / 2;
    posXMin->SetLocalX(-bord.x);
    posXMax->SetLocalX(bord.x);
    posYMin->SetLocalY(-bord.y);
    posYMax->SetLocalY(bord.y);
    picot_bas->SetLocalY(-bord.y);
    picot_haut->SetLocalY(bord.y);
    picot_gauche->SetLocalX(-bord.x - DEHORS);
    picot_droit->SetLocalX(bord.x + DEHORS);
}

// Letters never get smaller than the text's least size: the bubble grows instead.
void BulleParlerCochon::AdapterAuTexte(const std::string& texte) {
    // Back to the asked height first, or a short text would keep the height that a longer one
    // before it had needed.
    Dimensionner({sizeBulle.x, hauteur});
    textNormal->SetText(texte);
    textNormal->LayOut(true);
    // With a box 1.2 high, and letters and margins that take 1.5, 0.3 is missing and a bubble of
    // 1.4 grows to 1.7. A text that fits gives 0 or less and changes nothing.
    float manque = textNormal->RenderedHeight() + textNormal->marginTop + textNormal->marginBottom - textNormal->box.y;
    if (manque > 0) Dimensionner({sizeBulle.x, hauteur + manque});
}

// Place

void BulleParlerCochon::PositionBulleMilieu(Vec3 positionCochon, EmplacementBulle emplacement, std::optional<Vec2> offset) {
    // The tip sits on the edge that faces the point, so a bubble above it shows the lower tip.
    picot_bas->SetActive(emplacement == EmplacementBulle::HAUT);
    picot_haut->SetActive(emplacement == EmplacementBulle::BAS);
    picot_gauche->SetActive(emplacement == EmplacementBulle::DROIT);
    picot_droit->SetActive(emplacement == EmplacementBulle::GAUCHE);
    Object().SetPosition(positionCochon);

    if (emplacement == EmplacementBulle::DROIT || emplacement == EmplacementBulle::GAUCHE) {
        float cote = emplacement == EmplacementBulle::DROIT ? sizeBulle.x / 2 : -sizeBulle.x / 2;
        Vec2 decalage = offset.value_or(Vec2());
        parentText->SetLocalPosition(Vec2{cote, 0} + decalage);
        // The tips move along with the body, so its shift in height is taken off again: with the
        // body 0.3 higher they go to -0.3 and stay level with the point.
        picot_gauche->SetLocalY(-decalage.y);
        picot_droit->SetLocalY(-decalage.y);
        return;
    }
    constexpr float PEU = 0.15f, MARGE = 0.1f;  // a bubble that hardly leaves the screen is moved a little further in
    // In a view 10 wide, a bubble of 3.4 at x = 3.4 reaches 5.1: it is 0.1 over, less than PEU,
    // and moves in by 0.2. At x = 4 it is 0.7 over and moves by just that.
    float depasse = std::abs(positionCochon.x) + sizeBulle.x / 2 - ResolutionUtils::SpriteViewWidth() / 2;
    float rentre = depasse < 0 ? 0 : depasse < PEU ? depasse + MARGE : depasse;
    // The body takes the shift while the object stays on the point. OnResize starts again from the
    // object's position, which must not hold an earlier shift.
    parentText->SetLocalPosition({positionCochon.x < 0 ? rentre : -rentre,
                                  (emplacement == EmplacementBulle::HAUT ? sizeBulle.y : -sizeBulle.y) / 2});
    PointerVersBouche();
}

void BulleParlerCochon::PointerVersBouche() {
    constexpr float COIN = 0.5f;  // the tip stands beside the round corners
    float bulle = Object().Position().x, ou = 0;
    bool aDroite = false;
    if (_cochon) {
        float bouche = _cochon->GetPosBulleCoteBouche().x;
        ou = bouche - bulle;
        aDroite = bouche > _cochon->Object().Position().x;
    }
    // A bubble 0.8 wide would give -0.1; at 0 the range of the clamp stays valid and the tip
    // stands in the middle.
    float bord = std::max(sizeBulle.x / 2 - COIN, 0.f);
    for (const Ref<SceneObject>& picot : {picot_bas, picot_haut}) {
        // The body's own shift comes off: with the mouth 0.5 to the right and the body moved 0.2
        // to the left, the tip goes to 0.7.
        picot->SetLocalX(Clamp(ou - parentText->LocalPosition().x, -bord, bord));
        // With the mouth to the right of the figure's middle the lower tip is mirrored, otherwise
        // the upper one; without a figure neither is.
        bool tourne = _cochon && aDroite == (picot == picot_bas);
        picot->SetLocalScale({tourne ? -1.f : 1.f, 1, 1});
    }
}

void BulleParlerCochon::TestBulle(const SceneObject& pos, EmplacementBulle picot) {
    scaleToMove->SetLocalScale(EchelleMonde());
    PositionBulleMilieu(pos.Position(), picot);
}

void BulleParlerCochon::AfficheBonPicot(const SceneObject& posCochon) {
    bool plusHaut = posCochon.Position().y > Object().Position().y;
    picot_haut->SetActive(plusHaut);
    picot_bas->SetActive(!plusHaut);
}

void BulleParlerCochon::SetPosPicot(EmplacementBulle emplacementBulle, Vec3 newPos) {
    if (emplacementBulle == EmplacementBulle::BAS) picot_haut->SetLocalX(newPos.x);
}

// Works from the options kept with the last text, so a resize repeats the same placing. The forced
// tip comes second, because PositionBulleMilieu has just turned it to the mouth.
void BulleParlerCochon::Placer(const Vec3& position) {
    PositionBulleMilieu(position, _options.emplacement, _options.offset);
    if (_options.forcePosPicot) SetPosPicot(_options.emplacement, *_options.forcePosPicot);
}

/// A narrower window would cut it. First the screen finds its own place.
Task<> BulleParlerCochon::OnResize() {
    co_await WaitForNextFrame();
    if (isActive) Placer(Object().Position());
}

// Talking

void BulleParlerCochon::AfficherBulle() {
    bool montree = std::exchange(isActive, true);
    // A bubble that is still shrinking would be switched off at the end of that tween. The kill
    // also lets its onResetComplete run.
    Tweens::Kill(scaleToMove);
    if (!montree) scaleToMove->SetLocalScale(0);
    scaleToMove->SetActive(true);
    Tweens::Scale(*scaleToMove, EchelleMonde(), durationAfficheBulle).Ease(Easing::OutBack);
}

void BulleParlerCochon::AfficherBulleCochon(std::string textParler, Vec3 positionCochon, Action<> onComplete,
                                            OptionsBulle options) {
    // Cancelled before it is replaced: the older Parler holds a token of this source, and nothing
    // here could stop it afterwards.
    _routineBulle.Cancel();
    _routineBulle = CancelSource(*this);
    Parler(std::move(textParler), positionCochon, std::move(onComplete), options, _routineBulle);
}

Task<> BulleParlerCochon::Parler(std::string texte, Vec3 position, Action<> onComplete, OptionsBulle options,
                                 CancelToken routine) {
    if (isActive) {
        Fondu::Enchainer(*scaleToMove);
        // The height is still that of the text before: at 1.4, a move of 1 keeps the bubble open
        // and a move of 2 makes it pop up again.
        if ((position - Object().Position()).Length() > sizeBulle.y) isActive = false;  // it grows anew elsewhere
    }
    animText->StopAnimation(false, true, false);
    SetCochon(options.cochon);
    if (!texte.empty()) AdapterAuTexte(texte);
    _options = options;
    Placer(position);
    // An empty text pops nothing up and completes at once, without waiting. A bubble that stays
    // open is still moved to the new point.
    if (texte.empty()) {
        if (!isActive) textNormal->SetText("");
        if (_cochon) _cochon->StopSpeakCochon();
        onComplete();
        co_return;
    }
    if (!isActive) {
        // AdapterAuTexte has put the whole text in to measure it. It is taken out so that the
        // bubble grows empty, and set again before the typing.
        textNormal->SetText("");
        AfficherBulle();
        if (!co_await AsyncDelay(durationAfficheBulle).Unless(routine)) co_return;
    }
    textNormal->SetText(texte);
    // The figure from the options, not _cochon: the bubble's own figure, which SetCochon falls
    // back on, is pointed at but does not start to talk.
    if (options.cochon) {
        options.cochon->SpeakCochon();
        AnimaleseDialog::SpeechText(texte, animText->GetDuration());
    }
    Signal toutEstLa;
    animText->StartAnimation(toutEstLa);
    if (!co_await Until(toutEstLa).Unless(routine) || !isActive) co_return;
    if (_cochon) _cochon->StopSpeakCochon();
    onComplete();
}

void BulleParlerCochon::Taire() {
    AnimaleseDialog::StopSpeech();
    _routineBulle.Cancel();
    if (_cochon) _cochon->StopSpeakCochon();
    animText->StopAnimation(false, true, false);
    // Cleared at once, though the bubble may still be seen shrinking: a text that comes meanwhile
    // then pops up from 0.
    isActive = false;
}

void BulleParlerCochon::DisappearBulleParlerCochon(Action<> onResetComplete) {
    if (!isActive) return onResetComplete();
    Taire();
    Tweens::Kill(scaleToMove);
    Action<> cacher(this, [this] {
        scaleToMove->SetActive(false);
        scaleToMove->SetLocalScale(1);
    });
    Tweens::Scale(*scaleToMove, 0, 0.15f).OnEnd(cacher).OnKill(onResetComplete);  // also when a new text cuts it short
}

void BulleParlerCochon::DisappearBulleParlerCochonNoAnime() {
    if (isActive) Taire();
    Tweens::Kill(scaleToMove);
    // At scale 0 it is out of sight without being switched off; AfficherBulle starts from 0 as
    // well.
    scaleToMove->SetLocalScale(0);
}
