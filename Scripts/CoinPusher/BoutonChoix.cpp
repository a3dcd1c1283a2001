/*
 * Dresses an answer button with its letter, second line and colours; the label's words are set
 * separately by the caller.
 */
#include "Scripts/CoinPusher/BoutonChoix.h"

#include "Scripts/CoinPusher/SOCouleurJeu.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(BoutonChoix, BoutonSprite) {
    REQUIRED(txtChoix);
    REQUIRED(txtInfoBtn);
    FIELD(offsetInfo);
    REQUIRED(_soCouleurJeu);
}

void BoutonChoix::Init(const std::string& txt, CouleurTextClignote colorText, const std::string& info) {
    txtChoix->SetText(txt);
    txtInfoBtn->SetText(info);
    // Without info the label returns to 0, since a reused button may still be raised.
    texte()->Object().SetLocalY(info.empty() ? 0 : offsetInfo);
    SetBonDisplay(colorText);
}

void BoutonChoix::SetBonDisplay(CouleurTextClignote colorText) { _soCouleurJeu->Habiller(*this, colorText); }
