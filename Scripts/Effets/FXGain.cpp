/*
 * Carries one item from where it was won to its target in a single coroutine: it pops up, may
 * spread out and hold, then flies, shrinks and is destroyed. The settings come through a pointer
 * shared with the other items of the flight, so clearing waitForContinue releases every item that
 * holds. The landing is reported back to FXGains, which counts it.
 */
#include "Scripts/Effets/FXGain.h"

#include "engine/core/Random.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(FXGain, Component) {
    REQUIRED(spriteRenderer);
}

void FXGain::SetSortingOrder(std::optional<SortingLayer> layer, int order) {
    if (!layer) return;
    for (const Ref<Drawable>& part : Object().GetAll<Drawable>()) part->sortingLayer = *layer, part->order += order;
}

// One way across and another one up: each item draws its own curve.
static Easing Depart() {
    static constexpr Easing EASES[] = {Easing::InQuad, Easing::InCubic, Easing::InQuart, Easing::InQuint,
                                       Easing::InExpo, Easing::InCirc, Easing::InFlash};
    return EASES[Random::Range(0, int(std::size(EASES)))];
}

Task<> FXGain::Voler(int id, FXGains::Vol vol) {
    SceneObject& object = Object();
    float repos = vol->to ? FXGains::TailleAuRepos(*vol->to) : 1;
    // The square root spreads items evenly over the disc: a draw of 0.25 gives half the amplitude,
    // so a quarter of them fall in the inner half, which has a quarter of the area.
    float around = Random::Range(0.f, 2 * PI), away = vol->amplitude * std::sqrt(Random::Range(0.f, 1.f));
    Vec2 ecart = vol->from + vol->decalageEcartement + Vec2{std::cos(around), std::sin(around)} * away;
    object.SetLocalScale(0);
    object.SetPosition(vol->from);
    spriteRenderer->SetAlpha(0);
    // Item 0 leaves at once; with the usual delays item 10 waits between 0.015 and 0.15 seconds.
    co_await Seconds(Random::Range(vol->delaiDepartMin * float(id), vol->delaiDepartMax * float(id)));

    float apparition = vol->ecarteAvantDestination ? vol->dureeEcartement : 0.2f;
    Tweens::Scale(object, vol->itemStartScale, apparition).Ease(Easing::OutBack);
    if (vol->ecarteAvantDestination) {
        Tweens::Move(object, ecart, apparition).Ease(Easing::InOutBack);
        Tweens::Fade(*spriteRenderer, 1, apparition / 2);
        co_await Seconds(apparition + 0.1f);
        while (vol->waitForContinue) co_await NextFrame();
    } else {
        Tweens::Fade(*spriteRenderer, 1, apparition);
        co_await Seconds(apparition);
    }

    Vec3 arrivee = vol->to ? vol->to->Position() : Vec3(vol->toPos);
    float duree = (arrivee - object.Position()).Length() / vol->vitesse;
    float retrecit = std::min(vol->delaiScaleFin, duree);
    Tweens::MoveX(object, arrivee.x, duree).Ease(Depart());
    Tweens::MoveY(object, arrivee.y, duree).Ease(Depart());
    // A flight of 2 seconds with 0.25 of shrinking starts to shrink at 1.8, so the item still has
    // some size when it is destroyed at 2.
    Tweens::Scale(object, 0, retrecit).Ease(vol->easeScaleFin, 3).Delay(duree - retrecit + 0.05f);
    co_await Seconds(duree);

    // What follows uses the coroutine's own values and the shared flight, not the destroyed item.
    Scene::Destroy(object);
    if (vol->scaleOnHit && vol->to) FXGains::Pulser(*vol->to, repos, vol->scaleOnHitRatio);
    FXGains::Atterrir(*vol, id, arrivee);
}
