#pragma once
#include "Scripts/UI/Abs_SnapScroll.h"

/// Pages of equal size. It places their objects.
class SpriteSnapScrollControllerSteps : public Abs_SnapScroll {
    COMPONENT(SpriteSnapScrollControllerSteps)
public:
    void SetItems(std::vector<Ref<SceneObject>> items);
    void SetItemSpacing(float val) { _ItemSpacing = val, MajSnapPositions(); }  ///< only tests use it yet
    void SetNBItems(int val) { _NbItems = val, MajSnapPositions(); }            ///< not used yet
    void SetPosStart(float val) { _PosStart = val, MajSnapPositions(); }
    void MajSnapPositions() override;
    int GetNbItems() const { return _NbItems; }
    float GetPageActuRT() const override;

    void Enabled() override { MajSnapPositions(); }

private:
    std::vector<Ref<SceneObject>> _ListItems;
    int _NbItems = 0;        ///< the count of items where there are any
    float _ItemSpacing = 0;
    int IgnoreItems = 0;     ///< last pages that the player cannot reach
};
