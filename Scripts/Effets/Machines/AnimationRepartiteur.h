#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"
#include "engine/math/Vector.h"

class AnimationFlechesTuyau;
class CanonPusher;
class NiveauStaticSO;
class SpriteRenderer;
class SRMovieClip;
class TrajetBille;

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

    /// Built into a level: these pipes leave it, in the order of its exits.
    virtual void Monter(const std::vector<Ref<TrajetBille>>& sorties) {}

protected:
    static float Direction(TrajetBille& sortie);  ///< in which a pipe leaves, in degrees
    static void Pulser(SceneObject& objet, float grand, float repos);
};

/// A needle that points to the exit, without a sound.
class AnimationRepartiteurAiguilleur : public AnimationRepartiteur {
    COMPONENT(AnimationRepartiteurAiguilleur)
public:
    void OnCompleteTrajetBilleEntree(int nbBilles) override {}
    void IncrementeRepartiteur(int nbBilles) override {}
    void SetSortie(int sortie) override;
    void Monter(const std::vector<Ref<TrajetBille>>& sorties) override;

private:
    Ref<SceneObject> parentAiguille;
    std::vector<Vec3> rotationsSortie;  ///< its angles, by exit
};

/// How the switch points stand for one exit.
struct EtatAiguilleur {
    int numChemin = 0;
    std::vector<Ref<SceneObject>> aiguilleur;
    std::vector<float> rotation;  ///< of each, in degrees
};

/// A round distributor: lights up while it holds balls, and its switch points turn to the exit.
class AnimationRepartiteurRond : public AnimationRepartiteur {
    COMPONENT(AnimationRepartiteurRond)
public:
    void OnCompleteTrajetBilleEntree(int nbBilles) override;
    void IncrementeRepartiteur(int nbBilles) override { AnimationRepartiteurRond::OnCompleteTrajetBilleEntree(nbBilles); }
    void MajAffichage(int nbBilles) override;
    void SetSortie(int sortie) override;
    Task<> AnimationSortie(int sortie, bool isVidage) override;
    void Monter(const std::vector<Ref<TrajetBille>>& sorties) override;

protected:
    /// The ball is let go: by default with a sound.
    virtual Task<> Lacher(int sortie);

private:
    void Allumer(bool allume);

    Shared<NiveauStaticSO> _niveauStaticSo;
    Ref<SpriteRenderer> _renderer, ecran_renderer;  ///< body and screen; the screen may be missing
    Ref<SceneObject> toScale;
    std::vector<EtatAiguilleur> _etatAiguilleurs;
    Ref<SceneObject> aiguille;  ///< the switch point of all exits, when there are no others
    Ref<AnimationFlechesTuyau> animationFleches;
};

struct EtatCanon {
    int numChemin = 0;
    Ref<CanonPusher> canon;
};

/// The same with cannons, which shoot its balls into the pipes.
class AnimationRepartiteurRondCanon : public AnimationRepartiteurRond {
    COMPONENT(AnimationRepartiteurRondCanon)
public:
    void OnCompleteTrajetBilleEntree(int nbBilles) override;
    void SetSortie(int sortie) override;
    void Monter(const std::vector<Ref<TrajetBille>>& sorties) override;

protected:
    Task<> Lacher(int sortie) override;

private:
    Ref<SRMovieClip> animEntonnoir;
    std::vector<EtatCanon> _canons;  ///< those of one exit shoot one after the other
};
