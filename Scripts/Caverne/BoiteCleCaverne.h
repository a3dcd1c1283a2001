#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class SRMovieClip;

/// The lock on the way of a gift that takes the keys of one type.
class BoiteCleCaverne : public Component {
    COMPONENT(BoiteCleCaverne)
public:
    void Init(int cleUtilise, bool isActif);  ///< ISACTIF: its keys are due
    void PlayExplosion();
    const Ref<SceneObject>& GetTrCle() const { return trCle; }  ///< where keys fly to

    void Disabled() override;

    int nbCle = 0;  ///< that are in it

private:
    Ref<SceneObject> trCle, parentFleche;
    Ref<SRMovieClip> explosionJaune;
};
