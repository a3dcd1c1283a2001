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
    void SetParam(const Json&) override { canLanceBille = true; }  ///< nothing stays in its paws after a launch
    void TestChangeBille(bool active) { ferme_ = !active; }  ///< to try what waits until it may take a ball

    /// From now on that wolf gets the balls that it eats.
    void SetLoup(Ref<AnimationReserveLoup> loup);

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

private:
    Task<> Venir(EtapeBille etape, Action<> onComplete);
    Task<> Manger(bool mange, bool plein, bool right);
    Task<> LancerAuLoup();
    Task<> Voler(Ref<BilleCoinPusher> bille, Ref<TrajetBille> trajet);

    Ref<AnimationMangeBille> _animationMangeBille;
    Ref<SceneObject> posLanceBille;
    bool ferme_ = false;
    int occupe_ = 0;  ///< balls that roll to it, or that it throws: only these are worth waiting for
    bool attenteQuandMangeBille = false;  ///< the launch waits for a ball that it eats, also when the accumulator is full

    // The wolf: how he gets a ball while he rests, and while he pulls or hides (Tire)

    Ref<AnimationReserveLoup> loup;
    bool mangeBilleRight = false;  ///< he is on the right
    Ref<TrajetBille> trajetCatch, trajetCatchTire;  ///< to him
    bool joueLoupApres = false, joueLoupApresCatch = false;  ///< he moves once the ball is thrown, and gets ready before it otherwise
    float tpsAttenteCatch = 0.4f, tpsAttenteCatchTire = 0.4f;  ///< seconds between the two
    float tpsVol = 0.45f, tpsVolTire = 0.45f;  ///< seconds that the ball flies
};
