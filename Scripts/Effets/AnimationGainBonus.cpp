/*
 * Finds the reels that match, puts pulsing copies in place of their symbols, then hands over to
 * the GainBonus. PlayAnimation and PlayAnimationBouclier both pass through AfficherItems first,
 * which records the indices shown and gives the bonus a reference to this show.
 * PlayAnimationFinBille lets the bonus close before it destroys the object.
 */
#include "Scripts/Effets/AnimationGainBonus.h"

#include "Scripts/Effets/Bonus/GainBonus.h"
#include "Scripts/Merge/MiniJeux/Cash/SlotColonne.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimationGainBonus, AsyncBehaviour) {
    REQUIRED(itemsJackpot);
    REQUIRED(animGainBonus);
    FIELD(scale);
    FIELD(nbScale);
    METHOD(PlayFlashBlanc);
}

// The symbols

std::vector<int> AnimationGainBonus::IndexGagnants(const std::vector<int>& r) {
    // The size is tested first, so a short result never reaches r[2]; it counts as all three.
    // Below, {4, 7, 7} gives {1, 2}, {4, 7, 4} gives {0, 2}, and {4, 7, 9} gives all.
    if (r.size() < 3 || (r[0] == r[1] && r[1] == r[2])) return {0, 1, 2};
    if (r[0] == r[1]) return {0, 1};
    if (r[1] == r[2]) return {1, 2};
    if (r[0] == r[2]) return {0, 2};
    return {0, 1, 2};
}

// An index out of range gives a null reference, which HideItemJackpot ignores.
Ref<SceneObject> AnimationGainBonus::GetItemJackpot(int index) const {
    return index >= 0 && index < int(itemsJackpot.size()) ? itemsJackpot[index] : Ref<SceneObject>();
}

void AnimationGainBonus::HideItemJackpot(int index) {
    if (Ref<SceneObject> symbole = GetItemJackpot(index)) symbole->SetActive(false);
}

void AnimationGainBonus::Agrandir(float echelle) {
    for (const Ref<SceneObject>& symbole : itemsJackpot) {
        // A tween still running would overwrite the scale set next.
        Tweens::Kill(symbole);
        symbole->SetLocalScale(echelle);
    }
}

Task<> AnimationGainBonus::AfficherItems(std::vector<int> resultatJackpot, Ref<Les3Slots> jackpot, bool scaleNormalFin) {
    constexpr float TEMPS = 0.1f, ENSUITE = 0.15f;
    indexJackpotAffiche = IndexGagnants(resultatJackpot);
    if (jackpot) jackpot->DisplaySlots(false, indexJackpotAffiche);
    animGainBonus->PlayAnimationCochon();
    for (int i = 0; i < int(itemsJackpot.size()); ++i)
        itemsJackpot[i]->SetActive(std::find(indexJackpotAffiche.begin(), indexJackpotAffiche.end(), i) != indexJackpotAffiche.end());
    // With the defaults this is 1.4, 1, 1.4, 1 at 0.1 s each; with the pause below, the bonus
    // starts after 0.55 s.
    for (int i = 0; i < nbScale; ++i) {
        Agrandir(scale);
        co_await AsyncDelay(TEMPS);
        Agrandir(1);
        co_await AsyncDelay(TEMPS);
    }
    if (!scaleNormalFin) Agrandir(scale);
    co_await AsyncDelay(ENSUITE);
    // The bonus gets its reference only here, so PlayAnimationCochon, called above, can't count on
    // it, while the PlayAnimation that follows can.
    animGainBonus->InitAnimationGainBonus(this);
}

// The show

Task<> AnimationGainBonus::PlayAnimation(std::vector<int> resultatJackpot, Ref<Les3Slots> jackpot, int nbBilles) {
    // Won balls leave the symbols enlarged; other gains bring them back to scale 1.
    co_await AfficherItems(resultatJackpot, jackpot, nbBilles < 1);
    if (nbBilles < 1) co_await animGainBonus->PlayAnimation();
    else co_await animGainBonus->PlayAnimation(nbBilles);
}

Task<> AnimationGainBonus::PlayAnimationBouclier(std::vector<int> resultatJackpot, int nbBouclier, Ref<Les3Slots> jackpot) {
    co_await AfficherItems(resultatJackpot, jackpot, true);
    co_await animGainBonus->PlayAnimation(nbBouclier);
}

Task<> AnimationGainBonus::PlayAnimationFinBille() {
    co_await animGainBonus->PlayAnimationFinBilles();
    DestroyAnimation();
}

Task<> AnimationGainBonus::DisparitionAttaque() { co_await animGainBonus->DisparitionAttaque(); }
void AnimationGainBonus::DestroyAnimation() { Scene::Destroy(Ref<SceneObject>(Object())); }
void AnimationGainBonus::PlayFlashBlanc() { Navigation::PlayFlash(WHITE, 1); }
