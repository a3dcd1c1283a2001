/*
 * Keeps the balls in a queue along one path, where each place is stored both as a position and as
 * a share of the way. Filling rolls a ball up to its share; emptying rolls each from its share to
 * the end and passes it to OnBilleVidage. PrepareStart must have filled both lists before a ball
 * moves.
 */
#include "Scripts/CoinPusher/Machines/AccuNormal.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AccuNormal, AccuCoinPusher) {
    REQUIRED(trajetRemplissage);
    FIELD(maxNbBilles);
    FIELD(maxPosBille);
    FIELD(tpsAttenteVidage);
    FIELD(tpsVidageTuto);
    FIELD(animMangeBillePanier);
    FIELD(posBilleFinalMangeBille);
    FIELD(tps);
    FIELD(Ease);
}

void AccuNormal::Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) {
    AccuCoinPusher::Monter(plan, sorties);
    // A plan that tells no places leaves the component's own maxNbBilles.
    if (plan.places > 0) maxNbBilles = plan.places;
}

void AccuNormal::GetPositionsAccu(float maxpos) {
    listPos.clear();
    listPosSpline.clear();
    // The first place lies at maxpos, and each further one is derived from the fraction before it.
    // Both lists are filled together, so an index means the same place in each.
    TrajetBille::Point place{maxpos, trajetRemplissage->GetPositionRatio(maxpos)};
    for (int i = 0; i < maxNbBilles; ++i, place = trajetRemplissage->Get(place.fraction)) {
        listPosSpline.push_back(place.fraction);
        listPos.push_back(parentBilles->ToLocal(place.position));
    }
}

Task<> AccuNormal::Remplissage(Ref<BilleCoinPusher> bille, int place) {
    co_await trajetRemplissage->Rouler(bille, {.destination0 = ExtensionsList::GetOrEmpty(listPosSpline, place)});
}

Task<> AccuNormal::BilleMangeBille(Ref<BilleCoinPusher> bille) {
    if (animMangeBillePanier && posBilleFinalMangeBille)
        co_await Tweens::Move(bille->Object(), posBilleFinalMangeBille->Position(), tps).Ease(Ease);
}

// Out

Task<> AccuNormal::Ecouler(int nb, bool isTuto) {
    if (isTuto) co_await DoAnimePositionBillesMax(maxPosBille, 1, tpsVidageTuto);
    for (int i = 0; i < nb; ++i) {
        // Not awaited, so the balls roll out one behind the other, tpsAttenteVidage apart.
        Sortir(i);
        co_await AsyncDelay(tpsAttenteVidage);
    }
}

Task<> AccuNormal::DoAnimePositionBillesMax(float from, float to, float duration) {
    // The whole queue is placed anew each frame. A duration of 0 skips the loop and so the
    // division.
    for (float t = 0; t < duration; t += Time::Delta()) {
        GetPositionsAccu(Lerp(from, to, t / duration));
        Reposer(nbBilles);
        co_await WaitForNextFrame();
    }
}

Task<> AccuNormal::Sortir(int place) {
    const Ref<BilleCoinPusher> bille = GetBilleLibre(parentBilles);
    // A place without a resting ball still sends one out, because Vider waits for nb deliveries.
    if (place < int(billesAuRepos.size())) billesAuRepos[place]->Object().SetActive(false);
    co_await trajetRemplissage->Rouler(bille, {.depart = ExtensionsList::GetOrEmpty(listPosSpline, place), .isDepart0 = true, .destination0 = 1});
    OnBilleVidage(bille);
}
