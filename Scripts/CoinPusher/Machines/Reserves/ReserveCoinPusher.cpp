/*
 * Takes balls into a reserve step by step and, on the step that empties it, sends them down the
 * exit path to the distributor. Jouer admits a ball, waits for Entrer, and goes on to Vider when
 * the step asks for it. The flag vide_ and the counter entrent_ decide which step must wait, while
 * aSortir_ and aLivrer_ follow an emptying to its end. Regler has to set places before balls can
 * be shown at rest.
 */
#include "Scripts/CoinPusher/Machines/Reserves/ReserveCoinPusher.h"

#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/data/Describe.h"

DESCRIBE(ReserveCoinPusher, MachineCoinPusher) { FIELD(_animationsReserve); }

void ReserveCoinPusher::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    trajetVidage = sorties.at(0);
    repartiteurVidage = trajetVidage->_idMachineFin.As<Repartiteur>();
}

void ReserveCoinPusher::SetParam(const Json& param) {
    // Parameters that come while a ball is playing are dropped, so the count does not jump under a
    // running step.
    if (!isBillePlaying) Regler(param);
}

void ReserveCoinPusher::Regler(const Json& param) {
    // The room is the difference of two values: [3, 10, 30] gives 20 places and 3 balls. A
    // difference of 0 or less keeps the earlier setting, since a kind may divide by places.
    const int nombre = TypeFromServer::GetInt(param.At(2)) - TypeFromServer::GetInt(param.At(1));
    if (nombre <= 0) return Hey::LOGError(_idMachine + " has no room for balls: " + param.Write());
    places = nombre;
    for (const auto& animation : _animationsReserve) animation->SetOffsets(places);
    Preparer(param);
    InitNbBillesMachine(TypeFromServer::GetInt(param.At(0)), true);
}

void ReserveCoinPusher::InitNbBillesMachine(int nb, bool isStart) {
    MachineCoinPusher::InitNbBillesMachine(nb, isStart);
    if (places > 0) Poser(nb);
    for (const auto& animation : _animationsReserve) animation->MajChaines(nb);
    PlayAnimLoup(isStart);
}

void ReserveCoinPusher::PlayAnimLoup(bool isStart) {
    // Whole-number division rounds the threshold down: 30 places at 95 percent give 28.
    const bool tire = nbBilles >= places * PartTire() / 100;
    for (const auto& animation : _animationsReserve)
        if (tire) animation->PlayTire(isStart);
        else animation->PlayIddle();
}

void ReserveCoinPusher::Enabled() {
    if (places > 0 && !vide_) PlayAnimLoup(true);
}

// A ball comes in

CourseBille ReserveCoinPusher::Course() const { return {.isVidage = _niveau && _niveau->IsVidageRepartiteur()}; }

void ReserveCoinPusher::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceReserve>()) Jouer(sequenceBille, onComplete);
    else onComplete();
}

Task<> ReserveCoinPusher::Jouer(EtapeBille etape, Action<> onComplete) {
    const auto& sequence = etape->As<SequenceReserve>();
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (const char* pourquoi = Refus(trajet, sequence.nbBilles)) {
        Passer(etape, pourquoi, onComplete);
        co_return;
    }
    const EnMouvement bouge(*this);
    while (vide_ || (entrent_ > 0 && (sequence.vidage || !EntrentEnsemble()))) co_await WaitForNextFrame();
    ++entrent_;
    // Set before the ball has come in, so that later steps wait until the emptying is over.
    vide_ = sequence.vidage;
    // An ordinary ball lets the sequence go on from within Entrer; the emptying one holds it back
    // until Vider has ended.
    co_await Entrer(trajet, sequence.nbBilles, sequence.vidage ? Action<>() : onComplete);
    --entrent_;
    if (!sequence.vidage) co_return;
    co_await Vider(etape);
    vide_ = false;
    onComplete();
}

// All leave

Task<> ReserveCoinPusher::Vider(EtapeBille etape) {
    const auto& sequence = etape->As<SequenceReserve>();
    aSortir_ = aLivrer_ = sequence.nbBilles;
    for (const auto& animation : _animationsReserve) animation->PlayLache();
    _niveauStaticSo->SetVidageEnAttente(etape, true);

    co_await Ouvrir(sequence.nbBilles);
    while (aSortir_ > 0) BilleSort();  // whatever was shown, as many leave as the server counts
    for (const auto& animation : _animationsReserve) animation->ResetChaines();
    co_await Refermer();
    while (aLivrer_ > 0) co_await WaitForNextFrame();  // the distributor sends them on next

    _niveauStaticSo->SetVidageEnAttente({}, true);
    Regler(sequence.ParamsApresVidage);
    // Zero comes last, as Regler may just have set the count from its own parameters.
    InitNbBillesMachine(0);
    co_await AsyncDelay(attenteFinIncrementeRepartiteur);
}

void ReserveCoinPusher::BilleSort() {
    // A call beyond the announced number does nothing, so a ball that rolls out after Vider has
    // released the rest is not counted twice.
    if (aSortir_ <= 0) return;
    --aSortir_;
    UneDeMoins();
    trajetVidage->PlayTrajet(GetBilleLibre(), {this, [this] {
        --aLivrer_;
        if (repartiteurVidage) repartiteurVidage->IncrementeRepartiteur();
    }}, {.isVidage = true});
}
