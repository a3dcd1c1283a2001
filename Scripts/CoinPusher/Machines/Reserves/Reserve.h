#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "engine/core/Shared.h"

class AccuRecorder;
class AnimationReserve;
class Repartiteur;
struct DataFile;

/// Keeps the balls that come, launch after launch, until the server empties it: then all of them roll on to the
/// distributor below. Recorded runs show how they fall into its scoop, and how that tips over.
class Reserve : public MachineCoinPusher {
    COMPONENT(Reserve)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetParam(const Json& param) override;
    void InitNbBillesMachine(int nb, bool isStart = false) override;
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

    void PlayAnimLoup();  ///< whoever holds it shut pulls, or rests
    void Enabled() override { if (SetParamDone) PlayAnimLoup(); }

private:
    Task<> Jouer(EtapeBille etape, Action<> onComplete);
    Task<> Vider(EtapeBille etape, Action<> onComplete);
    void BilleSort();
    void Liberer();

    Ref<AccuRecorder> _recorder;
    Shared<DataFile> RawDatas;
    Ref<SceneObject> parentLevier;
    Ref<AnimationReserve> _animationReserve;
    float rotationInit = 0;  ///< of the empty scoop
    Ref<TrajetBille> trajetVidage;
    Ref<Repartiteur> repartiteurVidage;

    bool SetParamDone = false;
    int maxBilleTire = 0;  ///< from so many on it is pulled
    int aSortir_ = 0, aLivrer_ = 0;  ///< balls of an emptying that are still inside, or have not arrived below
};
