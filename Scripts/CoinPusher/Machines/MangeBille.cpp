#include "Scripts/CoinPusher/Machines/MangeBille.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationMangeBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MangeBille, MachineCoinPusher) {
    FIELD(_animationMangeBille);
    REQUIRED(posLanceBille);
    FIELD(attenteQuandMangeBille);
    FIELD(trajetCatch);
    FIELD(tpsAttenteCatch);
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
    const bool auLoup = bool(loup);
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

void MangeBille::SetLoup(Ref<AnimationReserveLoup> sien) {
    constexpr int POINTS = 16;
    constexpr float HAUTEUR = 0.5f, DUREE = 0.45f;
    if (!trajetCatch) return;
    loup = std::move(sien);
    const Vec3 debut = GetPosLanceBille(), fin = loup->PosCatch();
    mangeBilleRight = fin.x > debut.x;
    Waypoints& vol = *trajetCatch->_waypoints;
    vol.smoothPoints.clear();
    for (int i = 0; i <= POINTS; ++i) {
        const float part = float(i) / POINTS;
        vol.smoothPoints.push_back(vol.Object().ToLocal(Lerp(debut, fin, part) + Vec3{0, HAUTEUR * 4 * part * (1 - part), 0}));
    }
    trajetCatch->speed = vol.GetLength() / DUREE;
}

Task<> MangeBille::LancerAuLoup() {
    constexpr float EN_VOL = 1.4f;
    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    loup->PlayCatch(mangeBilleRight, bille);
    co_await AsyncDelay(tpsAttenteCatch);
    if (_animationMangeBille) co_await _animationMangeBille->LancerBille(mangeBilleRight);

    bille->ActivateSortingGroup(true);
    Tweens::Scale(bille->Object(), EN_VOL, 0.15f);
    co_await trajetCatch->Rouler(bille);
    bille->Object().SetLocalScale(1);
    bille->ActivateSortingGroup(false);
    SFXManager::PlayFX(CommonSFX::MangePerle);
    loup->ActionsFinCatch(mangeBilleRight, bille);
}
