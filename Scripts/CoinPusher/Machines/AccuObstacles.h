#pragma once
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"

/// Balls pile up in rows, the first one beside the exit. A new one drops beside the pile and rolls in over it.
class AccuObstacles : public AccuCoinPusher {
    COMPONENT(AccuObstacles)
public:
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

protected:
    void PrepareStart() override;
    std::vector<Vec3> Places() const override { return rangees.places; }
    Task<> Remplissage(Ref<BilleCoinPusher> bille, int place) override;
    void PlayVidageAccu(int nb, bool isTuto) override;
    Task<> BilleMangeBille(Ref<BilleCoinPusher> bille) override;

private:
    Ref<SceneObject> posDepart;     ///< where a ball drops; it falls against its up axis
    Ref<SceneObject> trCote;        ///< rows lie along its right axis
    Ref<SceneObject> PositionDrop;  ///< the exit
    int l = 5, h = 3;
    float offset = 0.05f;           ///< by which rows are shifted
    bool withOffset = false;        ///< every other row alone
    float tailleBille = 0.096f;
    bool departDecale = true;       ///< the pile begins below the place where balls drop
    float vitesseBille = 1;         ///< units a second
    float vitesseBilleVidage = 1.5f;  ///< seconds a unit

    RangeesBilles rangees;
};

/// It sits behind pipes: thrown balls roll in through them.
class AccuObstaclesLoup : public AccuObstacles {
    COMPONENT(AccuObstaclesLoup)
public:
    void SetMangeur(Ref<MangeBille> mangeur, Ref<TrajetBille> trajet) override;

protected:
    Task<> AnimMangeBille() override;

private:
    Ref<TrajetBille> trajetTuyau1, trajetTuyau2;  ///< from the eater, and inside
};
