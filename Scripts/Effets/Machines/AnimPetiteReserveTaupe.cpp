/*
 * Plays the mole's animator states and turns the flap to match: holding and letting go set both
 * through Tenir, while the pull switches the clip alone and leaves the flap's rotation untouched.
 */
#include "Scripts/Effets/Machines/AnimPetiteReserveTaupe.h"

#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimPetiteReserveTaupe, AnimationReserve) {
    REQUIRED(animator);
    REQUIRED(aiguilleur);
    FIELD(rotationAiguilleurFermee);
    FIELD(rotationAiguilleurOuvert);
}

void AnimPetiteReserveTaupe::Jouer(const char* etat) {
    if (IsRunning()) animator->Switch(etat);
}

void AnimPetiteReserveTaupe::Tenir(const char* etat, float rotation) {
    Jouer(etat);
    Tweens::Kill(aiguilleur);
    Tweens::Rotate(*aiguilleur, {0, 0, rotation}, 0.2f);
}
