#pragma once
#include "Scripts/UI/Abs_SnapScroll.h"

/// Pages at places given one by one. Letting go always slides to one: a flick does not glide. No template uses it yet.
class SpriteSnapScrollController : public Abs_SnapScroll {
    COMPONENT(SpriteSnapScrollController)
public:
    void SetPosition(int numpos, float val);
    float GetPageActuRT() const override { return float(LaPlusProche()); }

    Event<int> OnSnap;  ///< a slide to a page begins

protected:
    void MajSnapPositions() override {}
    void Brancher() override;
    void OnScroll() override;
    void OnSetScroll() override { OnScroll(); }
    void SnapToClosest() override;
    void SnapComplete() override { Snapping = false; }

private:
    int LaPlusProche() const;
};
