#pragma once
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "engine/math/Easing.h"

/// Balls queue on ramps, the first one at the gate.
class AccuNormal : public AccuCoinPusher {
    COMPONENT(AccuNormal)
public:
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

protected:
    void PrepareStart() override { GetPositionsAccu(maxPosBille); }
    std::vector<Vec3> Places() const override { return listPos; }
    Task<> Remplissage(Ref<BilleCoinPusher> bille, int place) override;
    void PlayVidageAccu(int nb, bool isTuto) override { Ecouler(nb, isTuto); }
    Task<> BilleMangeBille(Ref<BilleCoinPusher> bille) override;

private:
    void GetPositionsAccu(float maxpos);  ///< the first ball lies at this share of the way
    Task<> Ecouler(int nb, bool isTuto);
    Task<> DoAnimePositionBillesMax(float from, float to, float duration);
    Task<> Sortir(int place);

    Ref<TrajetBille> trajetRemplissage;
    int maxNbBilles = 10;
    float maxPosBille = 1;
    float tpsAttenteVidage = 0.03f;  ///< seconds between two balls that leave
    float tpsVidageTuto = 1;         ///< of the queue's move to the gate, when the tutorial shows it

    // The basket into which thrown balls drop

    bool animMangeBillePanier = false;
    Ref<SceneObject> posBilleFinalMangeBille;
    float tps = 0.5f;
    Easing Ease = Easing::InQuad;

    std::vector<Vec3> listPos;
    std::vector<float> listPosSpline;  ///< the same places, as shares of the way
};
