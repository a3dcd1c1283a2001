/*
 * Stacks balls in a pile, reveals them one by one, and then fires them from a tube along a path.
 * Pile and volley share listBilles, so the ball that lay at place i is the one fired as number i.
 * Created builds the places and a hidden ball for each, IncrementeBilles reveals the next, and
 * AnimLanceBilles ends in Reset, which hides and puts back what was fired.
 */
#include "Scripts/Caverne/CanonMap.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CanonMap, AsyncBehaviour) {
    FIELD(angleTir);
    REQUIRED(tuyau);
    REQUIRED(toScaleTuyau);
    REQUIRED(parentBilles);
    REQUIRED(trajetBille);
    FIELD(offsetPosYBille);
    FIELD(sizeBille);
    FIELD(h);
    FIELD(l);
}

void CanonMap::Created() {
    // Odd rows are shifted by half a ball and rows overlap slightly in height. With the header's
    // values, ball 0 of row 1 lies at x 0.048 and y 0.083.
    for (int i = 0; i < h; ++i)
        for (int j = 0; j < l; ++j)
            listPos.emplace_back((float(j) + (i % 2 ? 0.5f : 0)) * sizeBille, float(i) * (sizeBille - offsetPosYBille), 0.f);
    InstanceBilles(h * l);
}

void CanonMap::InstanceBilles(int nb) {
    // Makes just the missing balls, so repeated calls are cheap. Balls beyond the places of the
    // pile get no position here and serve larger volleys.
    while (int(listBilles.size()) < nb) {
        const auto bille = Templates::Instantiate<BilleCoinPusher>("Machines/Bille", *parentBilles);
        if (!bille) return;
        bille->Object().SetActive(false);
        if (listBilles.size() < listPos.size()) bille->Object().SetLocalPosition(listPos[listBilles.size()]);
        listBilles.push_back(bille);
    }
}

void CanonMap::IncrementeBilles() {
    if (nbBilles < int(std::min(listPos.size(), listBilles.size()))) listBilles[nbBilles++]->Object().SetActive(true);
}

Task<> CanonMap::AnimLanceBilles(int n) {
    InstanceBilles(n);
    // The template may have failed to load, so the list can be shorter than asked.
    n = std::min(n, int(listBilles.size()));
    if (n <= 0) co_return;
    co_await Tweens::RotateLocal(*tuyau, {0, 0, angleTir}, 0.3f);
    Signal arrivees;
    // Fires from the highest number down, so ball 0 leaves last and its arrival stands for the end
    // of the volley.
    for (int i = n - 1; i >= 0; --i) {
        Tweens::Kill(toScaleTuyau);
        toScaleTuyau->SetLocalScale(1);
        co_await Tweens::ScaleY(*toScaleTuyau, 0.7f, 0.11f);
        co_await AsyncDelay(0.08f);
        toScaleTuyau->SetLocalScale({0.8f, 1.2f, 0.8f});
        Tweens::Scale(*toScaleTuyau, 1, 0.05f).Delay(0.05f);
        const Ref<BilleCoinPusher> bille = listBilles[i];
        bille->ActivateTrail(true, true);
        SFXManager::PlayFX(CommonSFX::EjectBille);
        trajetBille->PlayTrajet(bille, {this, [bille, i, arrivees]() mutable {
            if (bille) bille->ActivateTrail(false, true);
            SFXManager::PlayFX(CommonSFX::MangePerle);
            if (i == 0) arrivees.Fire();
        }});
        co_await AsyncDelay(0.05f);
    }
    co_await Until(arrivees);
    Reset();
}

void CanonMap::Reset() {
    nbBilles = 0;
    Tweens::RotateLocal(*tuyau, {0, 0, 0}, 0.3f);
    Tweens::Kill(toScaleTuyau);
    toScaleTuyau->SetLocalScale(1);
    for (size_t i = 0; i < listBilles.size(); ++i) {
        listBilles[i]->Object().SetActive(false);
        if (i < listPos.size()) listBilles[i]->Object().SetLocalPosition(listPos[i]);
    }
}
