/*
 * Follows a scroller along one axis and, when the finger lets go, slides the content to one of the
 * _SnapPositions that subclasses supply through MajSnapPositions. A press opens a gesture, and its
 * moves go through SuivreGeste, which lets a fast flick glide or hands over to SnapToClosest.
 * SnapToPage closes the gesture and starts the slide; SnapComplete announces the page.
 * isScrollStarted_ marks the gesture and Snapping the slide, and the order of many steps depends
 * on these two flags.
 */
#include "Scripts/UI/Abs_SnapScroll.h"

#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Abs_SnapScroll, Component) {
    FIELD(_SnapDirection);
    FIELD(scrollYHautVersLeBas);
    FIELD(_PosStart);
    FIELD(_SnapVelocity);
    FIELD(_ForceSnapVelocity);
    FIELD(ForceSnapLimitMin);
    FIELD(ForceSnapLimitMax);
    FIELD(_ForceNextVelocity);
    FIELD(_ForceSnapDistance);
    FIELD(DistanceMinForFreeScroll);
    FIELD(VeloMinForFreeScroll);
    FIELD(SnapEasing);
    FIELD(SnapDuration);
    FIELD(SnapDurationIsSpeed);
    FIELD(OnSnapEvent);
    FIELD(OnScrollEvent);
    FIELD(OnSetScrollEvent);
    FIELD(OnStartScrollEvent);
}

void Abs_SnapScroll::Created() {
    scroller = Get<SpriteScrollController>();
    if (scroller) Brancher();
    MajSnapPositions();
}

void Abs_SnapScroll::Brancher() {
    scroller->EnableMouseScroll = false;
    (EnY() ? scroller->OnScrollY : scroller->OnScrollX) = {this, &Abs_SnapScroll::OnScroll};
    (EnY() ? scroller->OnSetScrollY : scroller->OnSetScrollX) = {this, &Abs_SnapScroll::OnSetScroll};
    scroller->OnSpring = {this, &Abs_SnapScroll::OnSetScroll};
    scroller->OnPress.Add({this, &Abs_SnapScroll::OnPointerDownScrool});
    (EnY() ? scroller->StartStopScrollY : scroller->StartStopScrollX).Add({this, &Abs_SnapScroll::OnScroll});
    scroller->StopScroll.Add({this, &Abs_SnapScroll::OnScroll});
}

void Abs_SnapScroll::Destroyed() {
    if (scroller) scroller->OnPress.Remove({this, &Abs_SnapScroll::OnPointerDownScrool});
}

void Abs_SnapScroll::Enable() {
    if (isEnabled_) return;
    scroller->Activer();
    isEnabled_ = true;
    // The slide resumes only if the content is still exactly where Disable left it. The stored
    // place is cleared either way, so it counts once.
    if (const std::optional<float> place = std::exchange(interrompu_, {}); place && *place == ScrollPosition()) SnapToPage(SnapActu);
}

void Abs_SnapScroll::Disable() {
    if (!isEnabled_) return;
    // Noted before Desactiver, because a slide cancelled there would run SnapComplete and clear
    // Snapping.
    const bool bougeait = (Snapping || isScrollStarted_) && !EstDansPageLibre();
    scroller->Desactiver();
    if (bougeait && SnapActu >= 0 && ScrollPosition() != GetPosSnapPositions(SnapActu)) interrompu_ = ScrollPosition();
    isEnabled_ = false;
}

float Abs_SnapScroll::ScrollPosition() const {
    return EnY() ? scroller->GetScrollYPositionUnit() : scroller->GetScrollXPositionUnit();
}

float Abs_SnapScroll::ScrollVelocity() const { return EnY() ? scroller->ScrollVelocityY() : scroller->ScrollVelocityX(); }

// The small addition absorbs rounding errors: 1.999995 counts as page 2, not 1.
int Abs_SnapScroll::GetPageInt() const { return int(std::floor(GetPageActuRT() + 1e-5f)); }

float Abs_SnapScroll::GetPosSnapPositions(int index) const {
    return index >= 0 && index < GetNbPages() ? _SnapPositions[index] : 0;
}

// The item lies opposite to the scroll position: a page shown at -3 sits at 3 in the content.
void Abs_SnapScroll::PlacerPage(Ref<SceneObject> item, float position) const {
    if (!item) return;
    if (EnY()) item->SetLocalY(-position);
    else item->SetLocalX(-position);
}

// The lower limit is passed first. From _PosStart 0 to an end at -6 that is (-6, 0); with
// scrollYHautVersLeBas and an end at 6 it is (0, 6).
void Abs_SnapScroll::SetEtendue(float bout) {
    if (!scroller) return;
    if (!EnY()) {
        scroller->SetContentOverflowX(bout, _PosStart);
        scroller->ScrollableX = true;
    } else {
        if (scrollYHautVersLeBas) scroller->SetContentOverflowY(_PosStart, bout);
        else scroller->SetContentOverflowY(bout, _PosStart);
        scroller->ScrollableY = true;
    }
}

// The gesture

void Abs_SnapScroll::OnPointerDownScrool() {
    // A press that catches a flick still gliding belongs to the same gesture and is not announced
    // again.
    if (!isScrollStarted_) OnStartScrollEvent();
    maxVelo = 0;
    FramesStall = 0;  // or the press ends as one that moved nothing, and the finger's first moves are lost
    mustSnapNext = false;
    isScrollStarted_ = true;
    if (SnapActu < 0) SnapActu = GetPageInt();
}

void Abs_SnapScroll::OnScroll() {
    // Moves made by a slide arrive after SnapToPage has closed the gesture, and are ignored here.
    if (isScrollStarted_) SuivreGeste();
}

void Abs_SnapScroll::NoterVitesse(float velocite) { maxVelo = std::max(maxVelo, std::abs(velocite)); }

void Abs_SnapScroll::SuivreGeste() {
    float rt = GetPageActuRT(), velocite = ScrollVelocity(), vitesse = std::abs(velocite);
    int page = GetPageInt();
    OnScrollEvent(rt);
    FramesStall = 0;
    NoterVitesse(velocite);
    if (EstTenu()) {
        if (_ForceNextVelocity > 0 && vitesse > _ForceNextVelocity) mustSnapNext = true;
        // The finger has taken over; with Snapping still set, SnapToClosest would do nothing on
        // release.
        Snapping = false;
        return;
    }

    float pouces = std::abs(EnY() ? scroller->GetDeltaPositionYScreenUnit() : scroller->GetDeltaPositionXScreenUnit());
    float allure = std::abs(EnY() ? scroller->GetGlobalVelocityYScreenUnit() : scroller->GetGlobalVelocityXScreenUnit());
    // Dividing by the DPI gives inches, and 2.54 makes them centimetres: 100 units at 200 DPI are
    // 0.5 inch or 1.27 cm, enough for the default minimum of 0.5.
    pouces /= ResolutionUtils::DPI(), allure /= ResolutionUtils::DPI();
    bool libre = vitesse > _SnapVelocity && pouces * 2.54f > DistanceMinForFreeScroll && allure > VeloMinForFreeScroll;
    if (!libre) return SnapToClosest();
    // Still fast: the glide goes on untouched, and later moves decide.
    if (vitesse >= _ForceSnapVelocity) return;
    // With the default limits 0.15 and 0.5, a positive velocity at 2.3 leads to page 3. A negative
    // one at 2.7 leads to page 2, since 0.7 lies between 0.5 and 0.85. Elsewhere the glide
    // continues until it is too slow to be free.
    float chemin = rt - float(page);
    if (velocite > 0 && chemin > ForceSnapLimitMin && chemin < ForceSnapLimitMax) SnapToPage(page + 1);
    else if (velocite <= 0 && chemin > 1 - ForceSnapLimitMax && chemin < 1 - ForceSnapLimitMin) SnapToPage(page);
}

// A gesture whose last move was missed, and a press that moves nothing, end here.
void Abs_SnapScroll::FrameStep() {
    if (!isScrollStarted_) return;
    // Presses and moves reset the count, so the fourth step without a move ends the gesture. If
    // the finger is still down when the slide ends, SnapComplete opens the gesture again.
    if (FramesStall > 2) {
        Snapping = false;
        SnapToClosest();
    }
    ++FramesStall;
}

// To a page

int Abs_SnapScroll::SensDuGeste() const {
    float velocite = ScrollVelocity();
    return velocite < 0 ? -1 : velocite > 0;
}

void Abs_SnapScroll::ForcerParDistance(int& page) const {
    if (_ForceSnapDistance <= 0 || SnapActu < 0 || SnapActu >= GetNbPages()) return;
    float reste = _SnapPositions[SnapActu] - ScrollPosition();
    if (reste < -_ForceSnapDistance) page = SnapActu - PasSuivant();
    else if (reste > _ForceSnapDistance) page = SnapActu + PasSuivant();
}

void Abs_SnapScroll::SnapToClosest() {
    if (Snapping || _SnapPositions.empty()) return;
    Snapping = true;
    // With _ForceNextVelocity at 0 this holds for every gesture, and a direction alone is then
    // enough to turn the page.
    mustSnapNext = maxVelo >= _ForceNextVelocity;
    // The nearest page wins unless it is the current one; then the length of the drag and after it
    // the speed may choose a neighbour. A rounded -1, before the first page, is treated as the
    // current one, and SnapToPage clamps the result.
    int page = ExtensionsMethods::RoundToInt(GetPageActuRT()), actuelle = page == -1 ? -1 : SnapActu;
    if (page == actuelle) ForcerParDistance(page);
    if (page == actuelle && mustSnapNext && SensDuGeste() != 0) page = SnapActu - SensDuGeste() * PasSuivant();
    SnapToPage(page);
}

void Abs_SnapScroll::SnapToPage(int id) {
    if (_SnapPositions.empty()) return SnapComplete();
    SnapActu = std::clamp(id, 0, GetNbPages() - 1);
    Snapping = true;
    // Cleared before the slide starts, or its moves would be taken for the player's.
    isScrollStarted_ = false;
    float duree = SnapDuration;
    // SnapDuration is a speed here: 6 units at 3 a second take 2 seconds. A speed of 0 gives
    // duration 0 instead of a division by zero.
    if (SnapDurationIsSpeed) duree = duree > 0 ? std::abs(_SnapPositions[SnapActu] - ScrollPosition()) / duree : 0;
    // A cancelled slide ends like a finished one, so Snapping is cleared in both cases.
    Action<> fin(this, &Abs_SnapScroll::SnapComplete);
    Glisser(duree, SnapEasing, fin, fin);
}

// The caller's action runs before OnSnapEvent, and also when there are no pages. With 4 pages, a
// request for 7 goes to 3 and one for -1 to 0.
void Abs_SnapScroll::SetPageActu(int page, float duration, Easing ease, Action<> onComplete) {
    if (_SnapPositions.empty()) {
        onComplete();
        return SnapComplete();
    }
    Snapping = true;
    SnapActu = std::clamp(page, 0, GetNbPages() - 1);
    Glisser(duration, ease, {this, [this, onComplete] {
        onComplete();
        SnapComplete();
    }});
}

void Abs_SnapScroll::Glisser(float duration, Easing ease, Action<> onComplete, Action<> onCanceled) {
    float cible = _SnapPositions[SnapActu];
    if (EnY()) scroller->SetScrollPositionYUnit(cible, duration, ease, onComplete, onCanceled);
    else scroller->SetScrollPositionXUnit(cible, duration, ease, onComplete, onCanceled);
}

void Abs_SnapScroll::SnapComplete() {
    // A finger that is down when the slide ends gets its gesture back. This comes before
    // OnSetScroll, which then leaves out OnSetScrollEvent.
    if (scroller && scroller->IsDown()) isScrollStarted_ = true;
    Snapping = false;
    OnSetScroll();
    OnSnapEvent(SnapActu);
}

void Abs_SnapScroll::OnSetScroll() {
    float rt = GetPageActuRT();
    OnScrollEvent(rt);
    if (!isScrollStarted_) OnSetScrollEvent(rt);
}
