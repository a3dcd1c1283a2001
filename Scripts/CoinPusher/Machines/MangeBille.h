#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class AnimationMangeBille;
class AnimationReserveLoup;
struct SequenceMange;

/// The creature at the mouth of an accumulator. It eats a ball, or keeps it until the accumulator has it thrown in.
///
/// Where a wolf guards the level, a ball that it eats too many goes to him.
class MangeBille : public MachineCoinPusher {
    COMPONENT(MangeBille)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    Task<> LancerBille(Vec3 positionEnvoie);  ///< throws the ball that it keeps, until that leaves it
    Vec3 GetPosLanceBille() const;

    /// From now on that wolf gets the balls that it eats.
    void SetLoup(Ref<AnimationReserveLoup> loup);

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

private:
    Task<> Venir(EtapeBille etape, Action<> onComplete);
    Task<> Manger(bool mange, bool plein, bool right);
    Task<> LancerAuLoup();

    Ref<AnimationMangeBille> _animationMangeBille;
    Ref<SceneObject> posLanceBille;
    bool attenteQuandMangeBille = false;  ///< the launch waits for a ball that it eats, also when the accumulator is full

    // The wolf

    Ref<AnimationReserveLoup> loup;
    bool mangeBilleRight = false;  ///< he is on the right
    Ref<TrajetBille> trajetCatch;  ///< to him
    float tpsAttenteCatch = 0.4f;  ///< he gets ready first
};
