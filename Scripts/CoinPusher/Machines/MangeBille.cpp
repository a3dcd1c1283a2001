/*
 * Plays a creature that receives a ball and then eats it, keeps it or throws it to the wolf. Venir
 * brings the ball in and Manger settles what becomes of it. canLanceBille is false from the moment
 * a ball sets out until it is eaten or LancerBille has thrown it, and occupe_ counts the moves
 * under way, so that a waiting ball knows whether the paws may still come free. SetLoup shapes the
 * two flights between which LancerAuLoup chooses.
 */
#include "Scripts/CoinPusher/Machines/MangeBille.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationMangeBille.h"
#include "Scripts/Effets/Machines/AnimationReserve.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MangeBille, MachineCoinPusher) {
    FIELD(_animationMangeBille);
    REQUIRED(posLanceBille);
    FIELD(attenteQuandMangeBille);
    FIELD(trajetCatch);
    FIELD(trajetCatchTire);
    FIELD(joueLoupApres);
    FIELD(joueLoupApresCatch);
    FIELD(tpsAttenteCatch);
    FIELD(tpsAttenteCatchTire);
    FIELD(tpsVol);
    FIELD(tpsVolTire);
}

void MangeBille::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    // The first exit is required: at throws if there is none. The link is made when that exit ends
    // at an accumulator.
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
    // This holds back a ball that is to be kept, as the paws have room for one. Once occupe_ is 0
    // no move is left that could free them, so it comes anyway.
    if (!sequence.mangeLaBille && !sequence.accu_plein)
        while (ferme_ || (!canLanceBille && occupe_ > 0)) co_await WaitForNextFrame();  // a ball that is never thrown in stays

    const Ref<Repartiteur> depart = trajet->GetMachine().As<Repartiteur>();
    // The launch goes on before the ball has even rolled. The exchange empties onComplete, so the
    // caller is not told a second time at the end.
    if (sequence.mangeLaBille && sequence.accu_plein && !attenteQuandMangeBille && !(depart && depart->DontSuportFastSequenceOut))
        std::exchange(onComplete, {})();

    const bool right = !_animationMangeBille || _animationMangeBille->SetEtatMangeBille(trajet->GetPositionRatio(1), sequence.mangeLaBille);
    // There is no co_await between the end of the wait and these two lines, so of two waiting
    // balls the second finds the paws taken.
    canLanceBille = false;
    ++occupe_;
    // Lowers the count however the coroutine ends; a count left too high could keep later balls
    // waiting.
    const AtExit parti([this] { --occupe_; });
    co_await trajet->Rouler(GetBilleLibre(), {.speedAvant = GetSpeedPrecedent(etape->from), .isVidage = _niveau && _niveau->IsVidageRepartiteur()});
    co_await Manger(sequence.mangeLaBille, sequence.accu_plein, right);
    onComplete();
}

Task<> MangeBille::Manger(bool mange, bool plein, bool right) {
    const bool auLoup = bool(loup);
    if (_animationMangeBille) {
        // With a wolf, a ball eaten while the accumulator is not full is passed as not eaten here,
        // since it is thrown to him below. If the accumulator is full, the creature eats it
        // itself.
        _animationMangeBille->MangeBille(mange && (plein || !auLoup), right);
        if (!auLoup) co_await _animationMangeBille->MangeBilleAsync(mange);
    }
    if (auLoup && mange && !plein) co_await LancerAuLoup();
    canLanceBille = mange;
}

Task<> MangeBille::LancerBille(Vec3 positionEnvoie) {
    // The throw counts as a move too, so a ball waiting in Venir holds on until the paws are free.
    // canLanceBille is set before the guard lowers the count.
    ++occupe_;
    const AtExit parti([this] { --occupe_; });
    if (_animationMangeBille) co_await _animationMangeBille->LancerBille(positionEnvoie);
    canLanceBille = true;
}

// To the wolf

static void Viser(TrajetBille& trajet, Vec3 debut, Vec3 fin, float duree) {
    // Lays 17 points along an arc. The factor 4 * part * (1 - part) is 0 at both ends and 1
    // halfway, so the top is hauteur above the straight line: for 0.45 seconds, 2.5 * 0.45 * 0.45,
    // about 0.51.
    constexpr int POINTS = 16;
    const float hauteur = 2.5f * duree * duree;
    Waypoints& vol = *trajet._waypoints;
    vol.smoothPoints.clear();
    for (int i = 0; i <= POINTS; ++i) {
        const float part = float(i) / POINTS;
        vol.smoothPoints.push_back(vol.Object().ToLocal(Lerp(debut, fin, part) + Vec3{0, hauteur * 4 * part * (1 - part), 0}));
    }
    // Comes after the points, because the speed is taken from the new length to make the flight
    // last duree.
    trajet.speed = vol.GetLength() / duree;
}

void MangeBille::SetLoup(Ref<AnimationReserveLoup> sien) {
    // Both flights are needed. Without them loup stays unset, and the creature eats its balls in
    // the usual way.
    if (!trajetCatch || !trajetCatchTire) return;
    loup = std::move(sien);
    const Vec3 debut = GetPosLanceBille(), fin = loup->PosCatch();
    mangeBilleRight = fin.x > debut.x;
    Viser(*trajetCatch, debut, fin, tpsVol);
    Viser(*trajetCatchTire, debut, fin, tpsVolTire);
}

Task<> MangeBille::LancerAuLoup() {
    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    bille->Object().SetActive(true);  // or the next ball that comes would be the same one
    // The ball has to be active already, so its scale of 0 hides it until Voler sets it to 1.
    bille->Object().SetLocalScale(0);

    // Read once at the start, so that delay, order and flight belong to the same state of the
    // wolf.
    const bool tire = !loup->isIddle, apres = tire ? joueLoupApresCatch : joueLoupApres;
    const float attente = tire ? tpsAttenteCatchTire : tpsAttenteCatch;
    if (!apres) {
        loup->PlayCatch(mangeBilleRight, bille);
        co_await AsyncDelay(attente);
    }
    if (_animationMangeBille) co_await _animationMangeBille->LancerBille(mangeBilleRight);
    // The flight starts here and is awaited further down, so the delay runs while the ball is in
    // the air. With the default times the wolf moves 0.05 seconds before it arrives.
    const Task<> vol = Voler(bille, tire ? trajetCatchTire : trajetCatch);
    if (apres) {
        co_await AsyncDelay(attente);
        loup->PlayCatch(mangeBilleRight, bille);
    }
    co_await vol;
    loup->ActionsFinCatch(mangeBilleRight, bille);
}

Task<> MangeBille::Voler(Ref<BilleCoinPusher> bille, Ref<TrajetBille> trajet) {
    constexpr float EN_VOL = 1.4f;
    constexpr int DEVANT = 40;  // all machines on its way
    bille->Object().SetLocalScale(1);
    bille->ActivateSortingGroup(true, DEVANT);
    Tweens::Scale(bille->Object(), EN_VOL, 0.15f);
    co_await trajet->Rouler(bille);
    // Scale and drawing order are put back because the same ball can be handed out again.
    bille->Object().SetLocalScale(1);
    bille->ActivateSortingGroup(false);
    SFXManager::PlayFX(CommonSFX::MangePerle);
}
