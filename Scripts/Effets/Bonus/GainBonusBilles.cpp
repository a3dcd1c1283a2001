/*
 * Announces won balls: the count goes into the texts, the optional effects start, and the animator
 * plays its opening state. The overload with a count prepares all this, then awaits the one
 * without, which shows the animator and plays animGain. PlayAnimationFinBilles later plays the
 * closing state on the same animator.
 */
#include "Scripts/Effets/Bonus/GainBonusBilles.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(GainBonusBilles, GainBonus) {
    REQUIRED(animator);
    FIELD(animGain);
    FIELD(animGainFin);
    FIELD(animeCochon);
    FIELD(texte);
    FIELD(texteBlanc);
    FIELD(eclairs);
    FIELD(billes);
}

void GainBonusBilles::Created() { animator->Object().SetActive(false); }
void GainBonusBilles::PlayAnimationCochon() { Vue_CoinPusher::StaticPlayAnimCochon(animeCochon); }

Task<> GainBonusBilles::PlayAnimation(int nbBilles) {
    for (const Ref<Text>& nombre : {texte, texteBlanc})
        if (nombre) nombre->SetText("+" + Texte::ToSpacedString(nbBilles));
    for (const Ref<SceneObject>& eclair : eclairs) eclair->SetActive(true);
    if (billes) billes->Play();
    SFXManager::PlayFX(CommonSFX::FxBigWin);
    co_await PlayAnimation();
}

Task<> GainBonusBilles::PlayAnimation() {
    animator->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animator, animGain);
}

// Doesn't activate the animator, which Created hides, so PlayAnimation has to come first.
Task<> GainBonusBilles::PlayAnimationFinBilles() { co_await AnimatorExtensions::PlayAsync(animator, animGainFin); }
