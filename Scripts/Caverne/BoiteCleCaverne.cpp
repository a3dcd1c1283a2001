/*
 * Shows one key lock with its count, its arrow and the burst when a key arrives.
 */
#include "Scripts/Caverne/BoiteCleCaverne.h"

#include "Scripts/Effets/SRMovieClip.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(BoiteCleCaverne, Component) {
    REQUIRED(trCle);
    REQUIRED(explosionJaune);
    REQUIRED(parentFleche);
}

void BoiteCleCaverne::Init(int cleUtilise, bool isActif) {
    nbCle = cleUtilise;
    parentFleche->SetActive(isActif);
}

void BoiteCleCaverne::PlayExplosion() { explosionJaune->Play(0); }
// Leaves the clip on its last frame if the lock is hidden during a burst.
void BoiteCleCaverne::Disabled() { explosionJaune->Stop(explosionJaune->EndFrame()); }
