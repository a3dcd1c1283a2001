/*
 * Shows a scoop that fills and tips over by playing recorded runs, picked in Preparer from
 * RawDatas. Entrer and Ouvrir each start a run and wait for its signal, and Refermer turns the
 * scoop back to rotationInit.
 */
#include "Scripts/CoinPusher/Machines/Reserves/Reserve.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/PhysicsAnimation/AccuRecorder.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/data/Describe.h"
#include "engine/files/DataFile.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Reserve, ReserveCoinPusher) {
    REQUIRED(_recorder);
    REQUIRED(RawDatas);
    REQUIRED(parentLevier);
    FIELD(rotationInit);
}

void Reserve::Preparer(const Json& param) { _recorder->SetDatasFromFile(RawDatas, TypeFromServer::GetInt(param.At(1))); }

void Reserve::Poser(int nb) {
    // Only an empty scoop gets its angle here.
    if (nb < 1) parentLevier->SetLocalAngle(rotationInit);
    _recorder->InitNbBilles(nb);
}

const char* Reserve::Refus(const Ref<TrajetBille>& trajet, int) const { return trajet ? nullptr : "no way leads there"; }

// Rolls the ball without testing trajet, so Refus has to turn a null one away first. The ball is
// counted once its fall has been played.
Task<> Reserve::Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) {
    co_await trajet->Rouler(GetBilleLibre(), Course());
    enRoute();  // the launch goes on while the ball settles
    Signal tombee;
    _recorder->PlayAnime(nb, tombee);
    co_await Until(tombee);
    Compter(nb);
}

Task<> Reserve::Ouvrir(int) {
    Signal vide;
    _recorder->PlayVidage(vide, {this, &Reserve::BilleSort});
    co_await Until(vide);
}

Task<> Reserve::Refermer() { co_await Tweens::RotateLocal(*parentLevier, {0, 0, rotationInit}, 0.3f); }
