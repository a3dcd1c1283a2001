#pragma once
#include "Scripts/CoinPusher/Machines/Reserves/ReserveCoinPusher.h"
#include "engine/core/Shared.h"

class AccuRecorder;
struct DataFile;

/// Balls fall into a scoop until it tips over: recorded runs show it.
class Reserve : public ReserveCoinPusher {
    COMPONENT(Reserve)
protected:
    int PartTire() const override { return 75; }
    void Preparer(const Json& param) override;
    void Poser(int nb) override;
    const char* Refus(const Ref<TrajetBille>& trajet, int nb) const override;
    Task<> Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) override;
    Task<> Ouvrir(int nb) override;
    Task<> Refermer() override;

private:
    Ref<AccuRecorder> _recorder;
    Shared<DataFile> RawDatas;
    Ref<SceneObject> parentLevier;
    float rotationInit = 0;  ///< of the empty scoop
};
