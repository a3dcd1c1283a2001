#include "Scripts/CoinPusher/Machines/Reserves/Reserve.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "Scripts/PhysicsAnimation/AccuRecorder.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/data/Describe.h"
#include "engine/files/DataFile.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Reserve, MachineCoinPusher) {
    REQUIRED(_recorder);
    REQUIRED(RawDatas);
    REQUIRED(parentLevier);
    FIELD(_animationReserve);
    FIELD(rotationInit);
}

void Reserve::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    trajetVidage = sorties.at(0);
    repartiteurVidage = trajetVidage->_idMachineFin.As<Repartiteur>();
}

void Reserve::SetParam(const Json& param) {
    if (isBillePlaying) return;
    const int places = TypeFromServer::GetInt(param.At(2)) - TypeFromServer::GetInt(param.At(1));
    if (places <= 0) return Hey::LOGError(_idMachine + " has no room for balls: " + param.Write());
    maxBilleTire = places * 75 / 100;
    if (_animationReserve) _animationReserve->SetOffsets(places);
    _recorder->SetDatasFromFile(RawDatas, TypeFromServer::GetInt(param.At(1)));
    SetParamDone = true;
    InitNbBillesMachine(TypeFromServer::GetInt(param.At(0)), true);
}

void Reserve::InitNbBillesMachine(int nb, bool isStart) {
    MachineCoinPusher::InitNbBillesMachine(nb, isStart);
    if (_animationReserve) _animationReserve->MajChaines(nb);
    PlayAnimLoup();
    if (nb < 1) parentLevier->SetLocalAngle(rotationInit);
    if (SetParamDone) _recorder->InitNbBilles(nb);
}

void Reserve::PlayAnimLoup() {
    if (!_animationReserve) return;
    if (nbBilles < maxBilleTire) _animationReserve->PlayIddle();
    else _animationReserve->PlayTire(false);
}

// A ball comes in

void Reserve::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceReserve>()) Jouer(sequenceBille, onComplete);
    else onComplete();
}

Task<> Reserve::Jouer(EtapeBille etape, Action<> onComplete) {
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (!trajet) {
        Passer(etape, "no way leads there", onComplete);
        co_return;
    }
    while (!canLanceBille) co_await WaitForNextFrame();
    canLanceBille = false;
    isBillePlaying = true;
    trajet->PlayTrajet(GetBilleLibre(), {this, [this, etape, onComplete] {
        const auto& sequence = etape->As<SequenceReserve>();
        if (!sequence.vidage) onComplete();  // the launch goes on while the ball settles
        _recorder->PlayAnime(sequence.nbBilles, {this, [this, etape, onComplete] {
            const auto& sequence = etape->As<SequenceReserve>();
            if (sequence.vidage) {
                Vider(etape, onComplete);
                return;
            }
            InitNbBillesMachine(sequence.nbBilles);
            Liberer();
        }});
    }}, {.isVidage = _niveau && _niveau->IsVidageRepartiteur()});
}

void Reserve::Liberer() {
    canLanceBille = true;
    isBillePlaying = false;
}

// All leave

Task<> Reserve::Vider(EtapeBille etape, Action<> onComplete) {
    constexpr float RETOUR = 0.3f;
    const auto& sequence = etape->As<SequenceReserve>();
    aSortir_ = aLivrer_ = sequence.nbBilles;
    MachineCoinPusher::InitNbBillesMachine(sequence.nbBilles);
    if (_animationReserve) _animationReserve->PlayLache();
    _niveauStaticSo->SetVidageEnAttente(etape, true);

    Signal vide;
    _recorder->PlayVidage(vide, {this, &Reserve::BilleSort});
    co_await Until(vide);
    while (aSortir_ > 0) BilleSort();  // whatever the run showed, as many leave as the server counts
    if (_animationReserve) _animationReserve->ResetChaines();
    co_await Tweens::RotateLocal(*parentLevier, {0, 0, rotationInit}, RETOUR);
    while (aLivrer_ > 0) co_await WaitForNextFrame();  // the distributor sends them on next

    _niveauStaticSo->SetVidageEnAttente({}, true);
    isBillePlaying = false;
    SetParam(sequence.ParamsApresVidage);
    isBillePlaying = true;
    InitNbBillesMachine(0);
    co_await AsyncDelay(attenteFinIncrementeRepartiteur);
    Liberer();
    onComplete();
}

void Reserve::BilleSort() {
    if (aSortir_ <= 0) return;
    --aSortir_;
    --nbBilles;
    MajTextBilles(false);
    trajetVidage->PlayTrajet(GetBilleLibre(), {this, [this] {
        --aLivrer_;
        if (repartiteurVidage) repartiteurVidage->IncrementeRepartiteur();
    }}, {.isVidage = true});
}
