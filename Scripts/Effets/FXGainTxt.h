#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

class Text;

/// The amount that was won. It pops up, rises while it trembles, and blows away.
class FXGainTxt : public Component {
    COMPONENT(FXGainTxt)
public:
    /// FORMAT stands around the amount: "{nb}".
    void SetSortingOrderAndCount(std::optional<SortingLayer> layer, int order, int count, bool gold, const std::string& format);
    /// Beside a point, yet within the screen.
    void StartFX(Vec3 position, float durationMoveY = 3, float scaleTxt = 1, float posY = 0.5f);

    void FairePlace();  ///< at once, for the next one

    void Created() override;

private:
    void Disparaitre(float echelle, float duree);

    std::vector<Ref<Text>> texte;
};
