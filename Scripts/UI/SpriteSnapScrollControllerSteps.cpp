/*
 * Places pages of equal size at falling positions, _ItemSpacing apart from _PosStart, and turns
 * the scroll position back into a fractional page number.
 */
#include "Scripts/UI/SpriteSnapScrollControllerSteps.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteSnapScrollControllerSteps, Abs_SnapScroll) {
    FIELD(_ListItems);
    FIELD(_NbItems);
    FIELD(_ItemSpacing);
    FIELD(IgnoreItems);
}

void SpriteSnapScrollControllerSteps::SetItems(std::vector<Ref<SceneObject>> items) {
    _ListItems = std::move(items);
    _NbItems = int(_ListItems.size());
    MajSnapPositions();
}

void SpriteSnapScrollControllerSteps::MajSnapPositions() {
    // The list, where there is one, overrules a count given through SetNBItems.
    if (!_ListItems.empty()) _NbItems = int(_ListItems.size());
    _SnapPositions.clear();
    for (int i = 0; i < _NbItems; ++i) {
        _SnapPositions.push_back(_PosStart - _ItemSpacing * float(i));
        if (i < int(_ListItems.size())) PlacerPage(_ListItems[i], _SnapPositions[i]);
    }
    // With 4 pages 100 apart from 0 and IgnoreItems 1, the last place is -300 and the range ends
    // at -200.
    SetEtendue((_SnapPositions.empty() ? _PosStart : _SnapPositions.back()) + _ItemSpacing * float(IgnoreItems));
}

float SpriteSnapScrollControllerSteps::GetPageActuRT() const {
    return _ItemSpacing == 0 || _NbItems == 0 || !scroller ? 0 : (-ScrollPosition() - _PosStart) / _ItemSpacing;
}
