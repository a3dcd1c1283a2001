/*
 * Writes a table of gains once at the start, then shows and hides it by scaling its object. The
 * base class holds the texts and the tweens, while the derived one supplies the rows and decides
 * when the table may open.
 */
#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"

#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(InfoBulleGains, Component) {
    REQUIRED(txtGainPotentiel);
    REQUIRED(textsGain);
}

static constexpr int TEXTE_GAINS_POSSIBLES = 548;

void InfoBulleGains::Started() {
    Object().SetLocalScale(0);
    Init();
}

void InfoBulleGains::Init() {
    const std::vector<std::string> gains = Gains();
    // Stops at the shorter list: of 6 gains for 4 rows the last 2 are not shown, and of 6 rows for
    // 4 gains the last 2 keep their text.
    for (size_t i = 0; i < std::min(textsGain.size(), gains.size()); ++i) textsGain[i]->SetText(gains[i]);
    txtGainPotentiel->SetText(ModelTexte::GetTexte(TEXTE_GAINS_POSSIBLES));
    Texte::FitTextsSize(textsGain);
}

void InfoBulleGains::Montrer(float taille) {
    isBulleAfficher = true;
    // Ends a closing that is still under way, or two tweens would pull at the same scale.
    Tweens::Kill(Object());
    Tweens::Scale(Object(), taille, 0.2f).Ease(Easing::OutBack);
}

void InfoBulleGains::Cacher() {
    // Changes at once, while the bubble still takes 0.2 seconds to shrink.
    isBulleAfficher = false;
    Tweens::Kill(Object());
    Tweens::Scale(Object(), 0, 0.2f).Ease(Easing::InBack);
}

// The jackpot machine's

DESCRIBE(InfoBulleGainsJackpot, InfoBulleGains) { FIELD(target); }

std::vector<std::string> InfoBulleGainsJackpot::Gains() const {
    std::vector<std::string> gains;
    for (int id : ModelTexte::PUSHER_GAIN_JACKPOT_INFO_BULLE) gains.push_back(ModelTexte::GetTexte(id));
    return gains;
}

void InfoBulleGainsJackpot::AfficherBulleInfo() {
    // Refuses before anything is shown, so neither the bubble nor the overlay appears alone.
    if (VariablesGlobales::animationEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours) return;
    Montrer(1.2f);
    if (target) TutoPusher::AfficherOverlayTuto(target);
}

void InfoBulleGainsJackpot::CacherBulleInfo() {
    Cacher();
    TutoPusher::CacherOverlayTuto();
}
