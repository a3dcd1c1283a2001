/*
 * Starts one endless coroutine for each reserve wolf and each eater found from this object, and
 * they run side by side without waiting for each other. Jouer takes a wolf through a whole catch
 * and changes sides each time; Manger switches its flag at each turn.
 */
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/Effets/Machines/AnimationMangeBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

/// All wolves catch balls from either side in turn, for Essais/Loups.
class EssaiLoups : public AsyncBehaviour {
    COMPONENT(EssaiLoups)
public:
    void Started() override {
        for (const auto& loup : Object().GetAll<AnimationReserveLoup>()) Jouer(loup);
        for (const auto& mangeur : Object().GetAll<AnimationMangeBille>()) Manger(mangeur);
    }

private:
    Task<> Manger(Ref<AnimationMangeBille> mangeur) {
        for (bool mange = true;; mange = !mange) {
            co_await AsyncDelay(1.5f);
            co_await mangeur->MangeBilleAsync(mange);
        }
    }
    Task<> Jouer(Ref<AnimationReserveLoup> loup) {
        // Each wolf gets a copy of its own, because its loop shows, moves and hides the ball at
        // its own times.
        const Ref<BilleCoinPusher> bille = Scene::Copy(trBille, Object());
        bille->Object().SetActive(false);
        for (bool droite = true;; droite = !droite) {
            co_await AsyncDelay(2.f);
            loup->PlayCatch(droite, bille);
            co_await AsyncDelay(0.55f);
            bille->Object().SetActive(true);
            // The ball appears 1.2 to the left when droite is true and to the right otherwise, 0.6
            // above the point where it is caught.
            bille->Object().SetPosition(loup->PosCatch() + Vec3{droite ? -1.2f : 1.2f, 0.6f, 0});
            co_await Tweens::Jump(bille->Object(), loup->PosCatch(), 0.4f, 1, 0.45f);
            bille->Object().SetActive(false);
            // Comes after the awaited jump and with the same side as PlayCatch, so the catch is
            // closed on the side where it began.
            loup->ActionsFinCatch(droite, bille);
        }
    }
    Ref<BilleCoinPusher> trBille;
};

DESCRIBE(EssaiLoups, AsyncBehaviour) { REQUIRED(trBille); }
