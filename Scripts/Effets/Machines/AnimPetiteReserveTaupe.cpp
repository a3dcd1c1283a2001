#include "Scripts/Effets/Machines/AnimPetiteReserveTaupe.h"

#include <cmath>

#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimPetiteReserveTaupe, AnimationReserve) {
    REQUIRED(animator);
    REQUIRED(aiguilleur);
    FIELD(rotationAiguilleurFermee);
    FIELD(rotationAiguilleurOuvert);
    REQUIRED(cordeAiguilleur);
    REQUIRED(cordeTaupe);
    REQUIRED(aideCordeAiguilleur);
    REQUIRED(aideCordeSupport);
    REQUIRED(aideCordeTaupe);
}

void AnimPetiteReserveTaupe::Jouer(const char* etat) {
    if (IsRunning()) animator->Play(etat);
}

void AnimPetiteReserveTaupe::Tenir(const char* etat, float rotation) {
    constexpr float DUREE = 0.2f;
    Jouer(etat);
    Tweens::Kill(aiguilleur);
    Tweens::Rotate(*aiguilleur, {0, 0, rotation}, DUREE).OnStep({this, &AnimPetiteReserveTaupe::TendreCordes});
}

Task<> AnimPetiteReserveTaupe::Tirer() {
    Jouer("taupe_tient_tire");
    co_await AsyncDelay(50);  // its paws are there by then
    TendreCordes();
}

void AnimPetiteReserveTaupe::TendreCordes() {
    constexpr float LONGUEUR = 20;  // of a rope, for each unit of the world
    const float echelle = Object().WorldScale().x;
    auto tendre = [echelle](SpriteRenderer& corde, const SceneObject& bout) {
        corde.SetSize({1, (bout.Position() - corde.Object().Position()).Length() * LONGUEUR / echelle});
    };
    const Vec3 attache = aideCordeAiguilleur->Position();
    const Vec2 montee = (attache - aideCordeSupport->Position()).xy();
    SceneObject& corde = cordeAiguilleur->Object();
    corde.SetPosition(attache);
    corde.SetAngles({0, 0, std::atan2(montee.y, montee.x) / DEG - 90});
    tendre(*cordeAiguilleur, *aideCordeSupport);
    tendre(*cordeTaupe, *aideCordeTaupe);
}
