#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

/// How a distributor looks while balls come and go: a distributor without one works all the same.
class AnimationRepartiteur : public AsyncBehaviour {
    COMPONENT(AnimationRepartiteur)
public:
    virtual void OnCompleteTrajetBilleEntree(int nbBilles);  ///< a ball has come in
    virtual void IncrementeRepartiteur(int nbBilles);        ///< so has one that an emptying machine delivers
    virtual void MajAffichage(int nbBilles) {}               ///< a ball has left
    virtual void SetSortie(int sortie) = 0;                  ///< points to that exit
    virtual void Reset() {}
    /// A ball leaves by that exit; ISVIDAGE: in a hurry.
    virtual Task<> AnimationSortie(int sortie, bool isVidage);
};
