#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Vector.h"

class BilleCoinPusher;
class TrajetBille;

/// The cannon of the treasure map. The balls that the last level sends pile up beside it, and it fires them.
class CanonMap : public AsyncBehaviour {
    COMPONENT(CanonMap)
public:
    void IncrementeBilles();  ///< one more on the pile; a full one stays as it is
    Task<> AnimLanceBilles(int n);

    void Created() override;

private:
    void InstanceBilles(int nb);
    void Reset();

    float angleTir = -43;
    Ref<SceneObject> tuyau, toScaleTuyau, parentBilles;
    Ref<TrajetBille> trajetBille;
    float offsetPosYBille = 0.013f, sizeBille = 0.096f;
    int h = 5, l = 5;  ///< rows of the pile, and balls in a row

    std::vector<Ref<BilleCoinPusher>> listBilles;
    std::vector<Vec3> listPos;
    int nbBilles = 0;
};
