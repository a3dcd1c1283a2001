#pragma once
#include "Scripts/Effets/FXGains.h"

class SpriteRenderer;

/// One item on its way to a counter.
class FXGain : public Component {
    COMPONENT(FXGain)
public:
    void StartFX(int id, const FXGains::Vol& vol) { Voler(id, vol); }
    void SetSortingOrder(std::optional<SortingLayer> layer, int order);  ///< once; its parts keep their order to each other

private:
    Task<> Voler(int id, FXGains::Vol vol);

    Ref<SpriteRenderer> spriteRenderer;
};
