#pragma once
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"
#include "Scripts/CoinPusher/Machines/Reserves/ReserveCoinPusher.h"

/// Balls lie in rows in the cabin of a lift, which sinks a little with each one. At the bottom its doors open.
class ReserveAscenseur : public ReserveCoinPusher {
    COMPONENT(ReserveAscenseur)
public:
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

protected:
    int PartTire() const override { return 70; }
    void Preparer(const Json& param) override;
    void Poser(int nb) override;
    const char* Refus(const Ref<TrajetBille>& trajet, int nb) const override;
    Task<> Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) override;
    bool EntrentEnsemble() const override { return true; }
    Task<> Ouvrir(int nb) override;
    Task<> Refermer() override;

private:
    Task<> Ranger(Ref<BilleCoinPusher> bille, int place);
    float Hauteur(int nb) const;

    Ref<SceneObject> parentBilles;         ///< the cabin
    Ref<SceneObject> posDepart, trCote;    ///< see RangeesBilles
    Ref<SceneObject> posDepartRemplissage; ///< above the cabin, where balls come in
    Ref<SceneObject> PositionDrop;         ///< where they leave it
    int l = 5, h = 3;
    float offset = 0.05f, tailleBille = 0.096f;
    float posYMaxBascule = 0, posYVidageBascule = 0;  ///< the cabin's height when it is full, and while it empties
    int numBilleRemplissage = 2;     ///< the place of a row through which its balls come
    float vitesseBille = 1.5f;       ///< units a second
    float vitesseBilleVidage = 1.5f; ///< seconds a unit
    Ref<SceneObject> aiguilleur;     ///< the doors
    float rotationNormal = 0, rotationVidage = 0;
    Ref<SceneObject> trVidage;       ///< the latch that the wolf holds by his rope
    float rotationVidageLoup = 0;

    RangeesBilles rangees;
    bool isRemplissage = false;      ///< a ball moves inside
};
