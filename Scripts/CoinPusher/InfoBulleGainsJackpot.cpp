#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"

#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(InfoBulleGainsJackpot, Component) {
    REQUIRED(txtGainPotentiel);
    REQUIRED(textsGain);
    FIELD(target);
}

static constexpr int TEXTE_GAINS_POSSIBLES = 548;

void InfoBulleGainsJackpot::Started() {
    Object().SetLocalScale(0);
    Init();
}

void InfoBulleGainsJackpot::Init() {
    const auto& ids = ModelTexte::PUSHER_GAIN_JACKPOT_INFO_BULLE;
    for (size_t i = 0; i < std::min(textsGain.size(), ids.size()); ++i) textsGain[i]->SetText(ModelTexte::GetTexte(ids[i]));
    txtGainPotentiel->SetText(ModelTexte::GetTexte(TEXTE_GAINS_POSSIBLES));
    Texte::FitTextsSize(textsGain);
}

void InfoBulleGainsJackpot::AfficherBulleInfo() {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours) return;
    isBulleAfficher = true;
    Tweens::Kill(Object());
    Tweens::Scale(Object(), 1.2f, 0.2f).Ease(Easing::OutBack);
    if (target) TutoPusher::AfficherOverlayTuto(target);
}

void InfoBulleGainsJackpot::CacherBulleInfo() {
    isBulleAfficher = false;
    Tweens::Kill(Object());
    Tweens::Scale(Object(), 0, 0.2f).Ease(Easing::InBack);
    TutoPusher::CacherOverlayTuto();
}
