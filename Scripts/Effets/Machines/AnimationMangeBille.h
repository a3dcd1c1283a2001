#pragma once
#include <vector>

#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class Animator;
class BilleCoinPusher;
class TrajetBille;

/// The creature of a ball eater. It sets the pace: the machine waits for what it returns.
class AnimationMangeBille : public AsyncBehaviour {
    COMPONENT(AnimationMangeBille)
public:
    virtual void MangeBille(bool mangeLaBille, bool right) {}  ///< a ball has come on that side: it eats it, or takes it
    virtual Task<> MangeBilleAsync(bool mangeLaBille) { co_return; }  ///< the same, for who waits until it is done
    /// Asked before a ball rolls there: whether it will come on the right.
    virtual bool SetEtatMangeBille(Vec3 positionBille, bool mangeLaBille) { return true; }

    virtual Task<> LancerBille(Vec3 positionEnvoie) = 0;  ///< towards a place in the world, until the ball leaves it
    virtual Task<> LancerBille(bool right) = 0;           ///< to a side
    void CanLanceBille() { canLanceBille = true; }        ///< called by the clip of its throw

protected:
    /// Plays a throw until its clip lets the ball go, or ends.
    Task<> Lancer(Ref<Animator> animator, const char* etat);
    bool canLanceBille = false;
};

/// It cracks balls with its claws.
class AnimationMangeBilleCrabe : public AnimationMangeBille {
    COMPONENT(AnimationMangeBilleCrabe)
public:
    void MangeBille(bool mangeLaBille, bool right) override;
    bool SetEtatMangeBille(Vec3 positionBille, bool mangeLaBille) override;
    Task<> LancerBille(Vec3 positionEnvoie) override;
    Task<> LancerBille(bool right) override;
    void Created() override;

private:
    void Tourner(bool right);
    Ref<Animator> animator;
    Ref<SceneObject> toFlip;
    float scale = 1;
};

/// It turns to the ball, and puts what it does not throw into its pocket.
class AnimationMangeBilleFaceBille : public AnimationMangeBille {
    COMPONENT(AnimationMangeBilleFaceBille)
public:
    void MangeBille(bool mangeLaBille, bool right) override;
    bool SetEtatMangeBille(Vec3 positionBille, bool mangeLaBille) override;
    Task<> LancerBille(Vec3 positionEnvoie) override;
    Task<> LancerBille(bool right) override;
    void Created() override;

private:
    void Tourner(bool right);
    void TournerDeFace();
    Task<> Envoyer(bool sonne);
    Ref<Animator> animator;
    Ref<SceneObject> toFaceBille;
    std::vector<Vec3> posLocalFlip;  ///< its place when it looks to the right, and mirrored
    float tpsAvantLanceBille = 0.15f;
    float scale = 1;
    Task<> prend_;
};

/// A ball rolls down his throat.
class AnimationMangeBilleLoup : public AnimationMangeBille {
    COMPONENT(AnimationMangeBilleLoup)
public:
    Task<> MangeBilleAsync(bool mangeLaBille) override;
    Task<> LancerBille(Vec3) override { co_await WaitForNextFrame(); }
    Task<> LancerBille(bool) override { co_await WaitForNextFrame(); }

    // For clips

    void PlayOuvreRamasse() { Jouer("loup_ramasse_ouvre"); }
    void PlayOuvreMange() { Jouer("loup_mange_ouvre"); }
    void PlayFermeRamasse() { Jouer("loup_ramasse_ferme"); }
    void PlayFermeMange() { Jouer("loup_mange_ferme"); }
    void PlayIddle() { Jouer("loup_iddle"); }

private:
    void Jouer(const char* etat);
    Ref<Animator> animator;
    Ref<TrajetBille> trajetBouche;
    Ref<BilleCoinPusher> bille;
};
