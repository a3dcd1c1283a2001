#pragma once
#include "Scripts/CoinPusher/Machines/Reserves/ReserveCoinPusher.h"
#include "engine/tween/Tween.h"

/// Balls queue in a pipe that stands on a lever. Each one pushes the lever down a little, and the queue sinks with it.
class ReserveHaute : public ReserveCoinPusher {
    COMPONENT(ReserveHaute)
protected:
    int PartTire() const override { return 95; }
    void Preparer(const Json& param) override;
    void Poser(int nb) override;
    Task<> Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) override;
    Task<> Ouvrir(int nb) override;
    Task<> Refermer() override;

private:
    float Recul(int nb) const { return offsetBilleDepart - offsetBille * float(nb); }
    Tween Pencher(float angle, float duree) const;
    Task<> Sortir(int place, float recul);

    Ref<TrajetBille> trajetReserve;  ///< the queue, down to the lever's end
    Ref<SceneObject> tuyau;          ///< its lines run along the queue
    Ref<SceneObject> parentBilles;
    Ref<SceneObject> parentLevier;
    bool levierInverse = false;      ///< it turns the other way
    float longeurLevier = 0.2f;
    float maxLevierOffset = -36, maxAngleLevier = -56;  ///< degrees: of a full reserve, and while it empties
    float offsetBilleDepart = 0.22f;  ///< from the way's end to the first ball of an empty reserve
    float tpsAttenteVidage = 0.08f;   ///< seconds between two balls that leave

    float offsetLevier = 0, offsetBille = 0;  ///< degrees, and length, for each ball
};
