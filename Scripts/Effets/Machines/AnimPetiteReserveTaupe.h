#pragma once
#include "Scripts/Effets/Machines/AnimationReserve.h"

/// A mole that holds a small reserve shut by a rope, and lets go when it empties.
class AnimPetiteReserveTaupe : public AnimationReserve {
    COMPONENT(AnimPetiteReserveTaupe)
public:
    void PlayIddle() override { Tenir("taupe_tient_iddle", rotationAiguilleurFermee); }
    void PlayTire(bool start) override { Jouer("taupe_tient_tire"); }
    void PlayLache() override { Tenir("taupe_tient_lache", rotationAiguilleurOuvert); }

private:
    void Jouer(const char* etat);
    void Tenir(const char* etat, float rotation);

    Ref<Animator> animator;
    Ref<SceneObject> aiguilleur;  ///< the flap that shuts the reserve
    float rotationAiguilleurFermee = 0, rotationAiguilleurOuvert = 0;
};
