/*
 * Shows the win of a mini-game as a row of cards, then announces it. PlayAnimation starts one
 * Lancer for each matching reel and waits for the first card to arrive; the mascot's reaction then
 * runs beside the clip. The other public methods are entry points for clips, which take the light,
 * the call and the mascot's double away again.
 */
#include "Scripts/Effets/Bonus/GainBonusMerge.h"

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(GainBonusMerge, GainBonusSymboles) {
    FIELD(posInitItems);
    REQUIRED(cartesItem);
    REQUIRED(moveCartes);
    FIELD(posXCartesX3);
    FIELD(texteRarete);
    REQUIRED(textRarete);
    REQUIRED(animator);
    FIELD(annonce);
    FIELD(animesCochon);
    FIELD(attendCochon);
    REQUIRED(eclatCochon);
    REQUIRED(glowAnimRecolte);
    FIELD(fumeeRecolte);
    FIELD(attendLueur);
    REQUIRED(eclairs);
    METHOD(Flash);
    METHOD(AnimationRecolte);
    METHOD(FadeRarete);
    METHOD(Fade);
}

void GainBonusMerge::Created() {
    for (const Ref<SceneObject>& carte : cartesItem) carte->SetActive(false);
    textRarete->SetText(ModelTexte::GetTexte(texteRarete));
}

Task<> GainBonusMerge::PlayAnimation() {
    constexpr float ECART = 0.1f;
    finAnimCarte = false;
    for (int index : IndexAffiches()) {
        Lancer(index);
        co_await AsyncDelay(ECART);
    }
    while (!finAnimCarte) co_await WaitForNextFrame();
    // Not awaited, so attendCochon counts from the start of the clip.
    AnimerCochon();
    co_await AnimatorExtensions::PlayAsync(animator, annonce);
}

Task<> GainBonusMerge::Lancer(int index) {
    // The card appears in the same step in which the symbol is hidden, so the symbol itself seems
    // to leap.
    cartesItem.at(index)->SetActive(true);
    _animationGainBonus->HideItemJackpot(index);
    // The row is centred on the middle reel: with 1.67 between cards, reels 0, 1 and 2 end at x
    // -1.67, 0 and 1.67.
    co_await Envoler(cartesItem.at(index), {.repos = posInitItems.at(index), .arrivee = {(index - 1) * posXCartesX3, 0.3f},
                                            .duree = 0.2f, .grandit = 5, .taille = 3, .penche = -5});
    finAnimCarte = true;
    moveCartes.at(index)->SetBasePos();
    moveCartes.at(index)->LancerAnime(index == 1, true, AxeMouvement::VERTICAL);
}

Task<> GainBonusMerge::AnimerCochon() {
    co_await AsyncDelay(attendCochon);
    // With a double, the swap is the whole reaction: no burst, and no animation from the list.
    if (cochonDouble) {
        RemplacerCochon(true);
        co_return;
    }
    eclatCochon->Play(0);
    Action<> ensuite;  // the game may have begun by then, and this show be gone
    // Captures a copy of the second animation, so the call needs nothing from this object.
    if (animesCochon.size() > 1) ensuite = Unowned{[suivante = animesCochon[1]] { Vue_CoinPusher::StaticPlayAnimCochon(suivante); }};
    Vue_CoinPusher::StaticPlayAnimCochon(animesCochon.at(0), ensuite);
}

void GainBonusMerge::Flash() {
    if (!PopupManager::HasPopup()) Navigation::PlayFlash();  // or it would lie over a reward
}

// Taken up again

Task<> GainBonusMerge::AnimationRecolte() {
    // The wait belongs to the puff; without one the light comes at once.
    if (fumeeRecolte) {
        if (!fumeeRecolte->isPlaying()) fumeeRecolte->Play(0);
        co_await AsyncDelay(attendLueur);
    }
    if (!glowAnimRecolte->isPlaying()) glowAnimRecolte->Play(0);
}

void GainBonusMerge::FadeRarete() {
    Tweens::Fade(*textRarete, 0, tpsFade);
    // Without a double the mascot was never hidden here, so there is nothing to give back.
    if (!cochonDouble) return;
    RemplacerCochon(false);
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Cards);
}

Task<> GainBonusMerge::Fade() {
    eclairs->SetActive(false);
    for (const Ref<SRMovieClip>& clip : {glowAnimRecolte, fumeeRecolte}) {
        if (!clip) continue;
        co_await AsyncDelay(tpsFade);
        if (clip->isPlaying()) co_await WaitForNextFrame();
    }
}
