#pragma once
#include "Scripts/UI/TextPro_RotatingCounter2.h"

/// A simpler counter: the old digits leave before the new ones come, and a new value starts over. No template uses it yet.
class TextPro_RotatingCounter : public TextPro_RotatingCounter2 {
    COMPONENT(TextPro_RotatingCounter)
public:
    /// ANIMDURATION above 0: rolls there in one step.
    void SetValue(int newValue, FormatCompteur format = {}, float animDuration = 0);
    Task<> SetValueAnimated(int newValue, FormatCompteur format = {}, float animDuration = 0.2f, float acceleration = 0.9f);

    TextPro_RotatingCounter() { m_scrollDistance = 0.1f; }

protected:
    Task<> Rouler(std::string texte, float duree, int sens, CancelToken arret) override;
    void Deformer(TextLayout& layout) override;

private:
    std::vector<bool> change_;  ///< for each character, while it rolls
};
