/*
 * Settles a scroller on the stored position nearest to it, or on a neighbouring one after a quick
 * flick. Brancher makes movements along the snapping axis call OnScroll and a release call
 * SnapToClosest. While Snapping is set, the slide's own movement cannot start another snap; a held
 * drag clears it.
 */
#include "Scripts/UI/SpriteSnapScrollController.h"

#include "engine/data/Describe.h"

DESCRIBE(SpriteSnapScrollController, Abs_SnapScroll) {
    FIELD(_SnapPositions);
    FIELD(OnSnap);
}

void SpriteSnapScrollController::SetPosition(int numpos, float val) {
    if (numpos >= 0 && numpos < GetNbPages()) _SnapPositions[numpos] = val;
}

void SpriteSnapScrollController::Brancher() {
    scroller->EnableMouseScroll = false;
    (EnY() ? scroller->OnScrollY : scroller->OnScrollX) = {this, &SpriteSnapScrollController::OnScroll};
    (EnY() ? scroller->OnSetScrollY : scroller->OnSetScrollX) = {this, &SpriteSnapScrollController::OnScroll};
    (EnY() ? scroller->StartStopScrollY : scroller->StartStopScrollX).Add({this, &SpriteSnapScrollController::SnapToClosest});
}

int SpriteSnapScrollController::LaPlusProche() const {
    // Stays -1 without pages; of two equally near, the lower index wins.
    int proche = -1;
    float place = scroller ? ScrollPosition() : 0;
    for (int i = 0; i < GetNbPages(); ++i)
        if (proche < 0 || std::abs(_SnapPositions[i] - place) < std::abs(_SnapPositions[proche] - place)) proche = i;
    return proche;
}

void SpriteSnapScrollController::OnScroll() {
    if (scroller->IsDown()) Snapping = false;
    else if (std::abs(ScrollVelocity()) <= _SnapVelocity) SnapToClosest();
}

void SpriteSnapScrollController::SnapToClosest() {
    if (Snapping) return;
    if (_SnapPositions.empty()) {
        SnapActu = -1;
        return;
    }
    Snapping = true;
    int page = LaPlusProche();
    if (page == SnapActu) ForcerParDistance(page);
    // If page 1 is still the choice, a speed of -0.3 with a threshold of 0.2 goes on to page 2;
    // the clamp below keeps a flick from leaving the first or last page.
    if (page == SnapActu && _ForceSnapVelocity > 0 && std::abs(ScrollVelocity()) > _ForceSnapVelocity)
        page += ScrollVelocity() < 0 ? 1 : -1;
    page = std::clamp(page, 0, GetNbPages() - 1);
    if (page == SnapActu && std::abs(_SnapPositions[page] - ScrollPosition()) < 1e-4f) return SnapComplete();  // it rests there
    SnapActu = page;
    OnSnap(SnapActu);
    Glisser(SnapDuration, SnapEasing, {this, &SpriteSnapScrollController::SnapComplete});
}
