#pragma once
#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/UI/BoutonSprite.h"

class SOCouleurJeu;

/// An answer to the mascot: a button with a letter, a label and perhaps a second line.
class BoutonChoix : public BoutonSprite {
    COMPONENT(BoutonChoix)
public:
    void Init(const std::string& txt, CouleurTextClignote colorText, const std::string& txtInfoBtn);
    void SetBonDisplay(CouleurTextClignote colorText);

private:
    Ref<Text> txtChoix, txtInfoBtn;
    float offsetInfo = 0.15f;  ///< the label makes room for the second line
    Shared<SOCouleurJeu> _soCouleurJeu;
};
