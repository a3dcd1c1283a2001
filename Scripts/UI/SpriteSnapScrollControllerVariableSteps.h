#pragma once
#include "Scripts/UI/Abs_SnapScroll.h"

struct SnapScrollControllerVariableStepsItem {
    Ref<SceneObject> transform;
    float size = 0;  ///< units along the axis
};

/// Pages of different sizes, added and resized at any time: the levels of the home screen. It places their objects.
/// Later pages lie at greater positions of the content: scrollYHautVersLeBas must be on.
class SpriteSnapScrollControllerVariableSteps : public Abs_SnapScroll {
    COMPONENT(SpriteSnapScrollControllerVariableSteps)
public:
    using Item = SnapScrollControllerVariableStepsItem;

    void SetItems(std::vector<Item> items) { _ListItems = std::move(items), MajSnapPositions(); }
    void AddItem(Ref<SceneObject> tr, float size) { InsertItem(tr, size, GetNbItems()); }
    void InsertItem(Ref<SceneObject> tr, float size, int index);
    void RemoveItem(int index);  ///< not used yet
    void MajItemSize(float size, int index);
    void SetPosStart(float val) { _PosStart = val, MajSnapPositions(); }
    void MajSnapPositions() override;
    int GetNbItems() const { return int(_ListItems.size()); }
    float GetPageActuRT() const override;
    /// Makes a page the current one without moving to it.
    void SetPageActuValue(int page);

    /// A free last page counts with its whole size, and the content stays where it is let go in it.
    void SetLastItemNonSnapable(bool value);

    /// Keeps the content between two places until StopLimitScrollArea.
    void LimitScrollArea(float min, float max);
    void StopLimitScrollArea() { MajSnapPositions(); }

    void Disable() override;

protected:
    void OnScroll() override;
    void SnapToClosest() override;
    void OnPointerDownScrool() override;
    void NoterVitesse(float velocite) override;
    int SensDuGeste() const override { return scrollDirection; }
    bool EstDansPageLibre() const override;

private:
    std::vector<Item> _ListItems;
    float _ScrollerSpacingOffset = 0;  ///< more room after the last page
    bool LastItemIsNonSnapable = false;
    float SnappedLastPageFreeScrollDistanceToSnap = 3.5f;  ///< so near to its start, a move back ends there
    bool SnappedLastPageFreeScroll = false;                ///< the content moves freely in it
    int scrollDirection = 0;           ///< sign of the speed at the gesture's fastest moment
};
