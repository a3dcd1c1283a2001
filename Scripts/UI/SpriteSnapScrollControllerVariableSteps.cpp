/*
 * Lays pages of different sizes one after another and finds the page for a scroll position from
 * their running sum. Changes to the list end in MajSnapPositions, which computes the places again
 * and moves the objects. Scrolling follows the base class's gesture until the content reaches a
 * last page marked LastItemIsNonSnapable. There OnScroll and SnapToClosest bring it once to the
 * page's start and then leave it free, with SnappedLastPageFreeScroll as the state between them.
 */
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

RECORD(SnapScrollControllerVariableStepsItem) {
    FIELD(transform);
    FIELD(size);
}

DESCRIBE(SpriteSnapScrollControllerVariableSteps, Abs_SnapScroll) {
    FIELD(_ListItems);
    FIELD(_ScrollerSpacingOffset);
    FIELD(LastItemIsNonSnapable);
    FIELD(SnappedLastPageFreeScrollDistanceToSnap);
}

// Pages

void SpriteSnapScrollControllerVariableSteps::InsertItem(Ref<SceneObject> tr, float size, int index) {
    // An index out of range is brought to the nearer end of the list.
    _ListItems.insert(_ListItems.begin() + std::clamp(index, 0, GetNbItems()), {tr, size});
    MajSnapPositions();
}

void SpriteSnapScrollControllerVariableSteps::RemoveItem(int index) {
    if (index < 0 || index >= GetNbItems()) return;
    _ListItems.erase(_ListItems.begin() + index);
    MajSnapPositions();
}

void SpriteSnapScrollControllerVariableSteps::MajItemSize(float size, int index) {
    if (index < 0 || index >= GetNbItems()) return;
    _ListItems[index].size = size;
    MajSnapPositions();
}

void SpriteSnapScrollControllerVariableSteps::SetLastItemNonSnapable(bool value) {
    if (std::exchange(LastItemIsNonSnapable, value) != value) MajSnapPositions();
}

void SpriteSnapScrollControllerVariableSteps::MajSnapPositions() {
    _SnapPositions.clear();
    float position = _PosStart;
    for (Item& item : _ListItems) {
        _SnapPositions.push_back(position);
        PlacerPage(item.transform, position);
        item.size = std::abs(item.size);
        // Sizes 10, 20 and 10 from 0 give places 0, 10 and 30. The range ends at 30, or at 40 when
        // the last page is free, before _ScrollerSpacingOffset is added.
        if (LastItemIsNonSnapable || &item != &_ListItems.back()) position += item.size;
    }
    SetEtendue(position + _ScrollerSpacingOffset);
}

void SpriteSnapScrollControllerVariableSteps::LimitScrollArea(float min, float max) {
    if (scroller) scroller->SetContentOverflowY(min, max);
}

void SpriteSnapScrollControllerVariableSteps::SetPageActuValue(int page) {
    // The inner max keeps the upper bound at 0 for an empty list, as clamp needs its bounds in
    // order.
    SnapActu = std::clamp(page, 0, std::max(GetNbItems() - 1, 0));
}

float SpriteSnapScrollControllerVariableSteps::GetPageActuRT() const {
    if (_ListItems.empty() || !scroller) return 0;
    float chemin = ScrollPosition() + _PosStart, derniere = float(GetNbItems() - 1);
    if (chemin <= 0) return 0;
    for (int i = 0; i < GetNbItems(); ++i) {
        // With sizes 10, 20 and 10, a way of 15 leaves 5 after the first page and gives 1 + 5 / 20
        // = 1.25. A page of size 0 is passed over, so nothing divides by it. Inside the last page
        // the result stays at its index.
        if (chemin < _ListItems[i].size) return std::min(chemin / _ListItems[i].size + float(i), derniere);
        chemin -= _ListItems[i].size;
    }
    return derniere;
}

// The gesture

void SpriteSnapScrollControllerVariableSteps::Disable() {
    Abs_SnapScroll::Disable();
    isScrollStarted_ = false;
}

void SpriteSnapScrollControllerVariableSteps::OnPointerDownScrool() {
    Abs_SnapScroll::OnPointerDownScrool();
    scrollDirection = 0;  // or a mere touch would turn the page that way again
}

void SpriteSnapScrollControllerVariableSteps::NoterVitesse(float velocite) {
    // Only a faster moment than before sets the direction, so a slow move at the end does not turn
    // the gesture round.
    if (std::abs(velocite) <= maxVelo) return;
    maxVelo = std::abs(velocite);
    scrollDirection = velocite > 0 ? 1 : -1;
}

bool SpriteSnapScrollControllerVariableSteps::EstDansPageLibre() const {
    constexpr float A_PEU_PRES = 0.001f;  // at its start the sum of the pages may lie just below it
    return LastItemIsNonSnapable && !_ListItems.empty() && GetPageActuRT() >= float(GetNbItems() - 1) - A_PEU_PRES;
}

void SpriteSnapScrollControllerVariableSteps::OnScroll() {
    bool dansPageLibre = EstDansPageLibre();
    if (isScrollStarted_ && !dansPageLibre) {
        SnappedLastPageFreeScroll = false;
        return SuivreGeste();
    }

    float page = GetPageActuRT();
    // GetPageActuRT stops at the last index, so the distance into the free page is added here, in
    // units and not in pages.
    if (SnappedLastPageFreeScroll && dansPageLibre) page += std::abs(scroller->ToScroll->Position().y - _SnapPositions.back());
    OnScrollEvent(page);
    if (!SnappedLastPageFreeScroll && !dansPageLibre) return;
    FramesStall = 0;
    if (isScrollStarted_) NoterVitesse(ScrollVelocity());
    SnapToClosest();  // also while it is held: from then on the content follows the finger freely
}

void SpriteSnapScrollControllerVariableSteps::SnapToClosest() {
    if (Snapping || _SnapPositions.empty()) return;
    if (!EstDansPageLibre()) {
        SnappedLastPageFreeScroll = false;
        return Abs_SnapScroll::SnapToClosest();
    }
    bool recule = ScrollVelocity() < 0 || maxVelo * float(scrollDirection) < 0;
    int derniere = GetNbItems() - 1;
    // With the last page at 30 and the distance 3.5, a move back in the free page slides to 30
    // from 33, but not from 34.
    if (recule && ScrollPosition() - _SnapPositions.back() < SnappedLastPageFreeScrollDistanceToSnap) {
        SnappedLastPageFreeScroll = false;
        return SnapToPage(derniere);
    }
    isScrollStarted_ = scroller->IsDown();
    if (SnappedLastPageFreeScroll) return;
    constexpr float DEJA_LA = 0.02f;  // to move there all the same would take the finger's next moves
    if (std::abs(ScrollPosition() - _SnapPositions.back()) > DEJA_LA) SnapToPage(derniere);
    OnScrollEvent(GetPageActuRT());
    // From now on the check above returns early, so the content is not pulled to the start again.
    SnappedLastPageFreeScroll = true;
}
