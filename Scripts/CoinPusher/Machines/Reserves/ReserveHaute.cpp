/*
 * Places the balls of a queue along a path and tilts a lever according to their number. Preparer
 * turns the number of places into a tilt and a shift for each ball; Poser, Entrer and Ouvrir rely
 * on them, so it must run first. On emptying, Sortir is started once for each ball, and these runs
 * may overlap.
 */
#include "Scripts/CoinPusher/Machines/Reserves/ReserveHaute.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ReserveHaute, ReserveCoinPusher) {
    REQUIRED(trajetReserve);
    FIELD(tuyau);
    REQUIRED(parentBilles);
    REQUIRED(parentLevier);
    FIELD(levierInverse);
    FIELD(longeurLevier);
    FIELD(maxLevierOffset);
    FIELD(maxAngleLevier);
    FIELD(offsetBilleDepart);
    FIELD(tpsAttenteVidage);
}

void ReserveHaute::Preparer(const Json&) {
    if (tuyau) trajetReserve->Tracer(*tuyau);
    // With -36 degrees and 18 places each ball adds 2 degrees, so a full reserve tilts by 36.
    offsetLevier = std::abs(maxLevierOffset / float(places));
    offsetBille = longeurLevier * std::tan(offsetLevier * DEG) * Object().WorldScale().x;
}

Tween ReserveHaute::Pencher(float angle, float duree) const {
    Tweens::Kill(parentLevier);
    return Tweens::RotateLocal(*parentLevier, {0, 0, levierInverse ? -angle : angle}, duree);
}

void ReserveHaute::Poser(int nb) {
    Pencher(-offsetLevier * float(std::max(nb, 0)), 0.12f);
    std::vector<Vec3> file;
    for (int i = 0; i < nb; ++i) file.push_back(parentBilles->ToLocal(trajetReserve->GetPositionBille(i, Recul(nb))));
    Reposer(nb, file, parentBilles);
}

Task<> ReserveHaute::Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) {
    CourseBille course = Course();
    if (trajet) course.speedAvant = co_await trajet->Rouler(GetBilleLibre(), course);
    enRoute();
    course.numBille = nb - 1;
    // The ball rolls to where the queue stands before its own weight counts; Compter then lowers
    // the lever and the queue together.
    course.offset = Recul(nb - 1);
    co_await trajetReserve->Rouler(GetBilleLibre(parentBilles), course);
    Compter(nb);
}

Task<> ReserveHaute::Ouvrir(int nb) {
    Pencher(maxAngleLevier, 0.1f);
    Task<> derniere;
    for (int i = 0; i < nb; ++i) {
        derniere = Sortir(i, Recul(nb));
        co_await AsyncDelay(tpsAttenteVidage);
    }
    // The last ball started is the one awaited; Vider counts out those that are not outside yet.
    co_await derniere;
}

Task<> ReserveHaute::Sortir(int place, float recul) {
    const Ref<BilleCoinPusher> bille = GetBilleLibre(parentBilles);
    if (place < int(billesAuRepos.size())) billesAuRepos[place]->Object().SetActive(false);
    co_await trajetReserve->Rouler(bille, {.depart = trajetReserve->GetPositionBilleSpline(place, recul), .destination0 = 1});
    BilleSort();
}

Task<> ReserveHaute::Refermer() { co_await Pencher(0, 0.3f); }
