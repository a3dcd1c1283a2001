#include "Scripts/CoinPusher/Machines/MangeBille.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationMangeBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MangeBille, MachineCoinPusher) {
    FIELD(_animationMangeBille);
    REQUIRED(posLanceBille);
    FIELD(attenteQuandMangeBille);
    FIELD(loup);
    FIELD(loupCatchBille);
    FIELD(mangeBilleRight);
    FIELD(trajetCatch);
    FIELD(trajetCatchTire);
    FIELD(tpsAttenteCatch);
    FIELD(tpsAttenteCatchTire);
    FIELD(joueLoupApres);
    FIELD(joueLoupApresCatch);
}

void MangeBille::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    if (Ref<AccuCoinPusher> accu = sorties.at(0)->_idMachineFin.As<AccuCoinPusher>()) accu->SetMangeur(this, sorties[0]);
}

Vec3 MangeBille::GetPosLanceBille() const { return posLanceBille->Position(); }

// A ball comes

void MangeBille::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceMange>()) Venir(sequenceBille, onComplete);
    else onComplete();
}

Task<> MangeBille::Venir(EtapeBille etape, Action<> onComplete) {
    const auto& sequence = etape->As<SequenceMange>();
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (!trajet) {
        Passer(etape, "no way leads there", onComplete);
        co_return;
    }
    const EnMouvement bouge(*this);
    if (!sequence.mangeLaBille && !sequence.accu_plein)
        while (!canLanceBille) co_await WaitForNextFrame();

    const Ref<Repartiteur> depart = trajet->GetMachine().As<Repartiteur>();
    if (sequence.mangeLaBille && sequence.accu_plein && !attenteQuandMangeBille && !(depart && depart->DontSuportFastSequenceOut))
        std::exchange(onComplete, {})();

    const bool right = !_animationMangeBille || _animationMangeBille->SetEtatMangeBille(trajet->GetPositionRatio(1), sequence.mangeLaBille);
    canLanceBille = false;
    co_await trajet->Rouler(GetBilleLibre(), {.speedAvant = GetSpeedPrecedent(etape->from), .isVidage = _niveau && _niveau->IsVidageRepartiteur()});
    co_await Manger(sequence.mangeLaBille, sequence.accu_plein, right);
    onComplete();
}

Task<> MangeBille::Manger(bool mange, bool plein, bool right) {
    const bool auLoup = loupCatchBille && loup;
    if (_animationMangeBille) {
        _animationMangeBille->MangeBille(mange && (plein || !auLoup), right);
        if (!auLoup) co_await _animationMangeBille->MangeBille(mange);
    }
    if (auLoup && mange && !plein) co_await LancerAuLoup();
    canLanceBille = mange;
}

Task<> MangeBille::LancerBille(Vec3 positionEnvoie) {
    if (_animationMangeBille) co_await _animationMangeBille->LancerBille(positionEnvoie);
    canLanceBille = true;
}

// To the wolf

Task<> MangeBille::LancerAuLoup() {
    const bool repos = loup->isIddle, apres = repos ? joueLoupApres : joueLoupApresCatch;
    const float attente = repos ? tpsAttenteCatch : tpsAttenteCatchTire;
    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    if (!apres) {
        loup->PlayCatch(mangeBilleRight, bille);
        co_await AsyncDelay(attente);
    }
    if (_animationMangeBille) co_await _animationMangeBille->LancerBille(mangeBilleRight);

    constexpr float EN_VOL = 1.4f;
    bille->ActivateSortingGroup(true);
    Tweens::Scale(bille->Object(), EN_VOL, 0.15f);
    const Task<float> vol = (repos ? trajetCatch : trajetCatchTire)->Rouler(bille);
    if (apres) {
        co_await AsyncDelay(attente);
        loup->PlayCatch(mangeBilleRight, bille);
    }
    co_await vol;
    bille->Object().SetLocalScale(1);
    bille->ActivateSortingGroup(false);
    loup->ActionsFinCatch(mangeBilleRight, bille);
}
