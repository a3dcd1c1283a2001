/*
 * Keeps the balls in a grid of l columns and h rows that RangeesBilles works out. A new ball falls
 * beside the pile to the height of its row and then rolls in; HelperDropGrid lets them out again.
 * The second class brings thrown balls in through two pipes.
 */
#include "Scripts/CoinPusher/Machines/AccuObstacles.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/HelperDropGrid.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AccuObstacles, AccuCoinPusher) {
    REQUIRED(posDepart);
    REQUIRED(trCote);
    REQUIRED(PositionDrop);
    FIELD(l);
    FIELD(h);
    FIELD(offset);
    FIELD(withOffset);
    FIELD(tailleBille);
    FIELD(departDecale);
    FIELD(vitesseBille);
    FIELD(vitesseBilleVidage);
}

void AccuObstacles::Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) {
    AccuCoinPusher::Monter(plan, sorties);
    // Rounds up to full rows: with l at 5, 12 places give (12 + 4) / 5 = 3 rows.
    if (plan.places > 0) h = (plan.places + l - 1) / l;
}

void AccuObstacles::PrepareStart() {
    rangees = {.largeur = l, .hauteur = h, .tailleBille = tailleBille, .offset = offset, .uneSurDeux = withOffset, .premiere = departDecale};
    rangees.Calculer(*parentBilles, *posDepart, *trCote);
}

Task<> AccuObstacles::Remplissage(Ref<BilleCoinPusher> bille, int place) {
    SceneObject& objet = bille->Object();
    const Vec3 depart = parentBilles->ToLocal(posDepart->Position()), fin = ExtensionsList::GetOrEmpty(rangees.places, place);
    // Row steps to fall: with h at 3 and l at 5, place 7 is in row 1, so the ball falls 2 steps,
    // or 1 when departDecale is false.
    const int chute = h - place / l - !departDecale;
    // Time is distance over speed, measured from where the ball is when the move is created, so
    // each leg must be awaited before the next is made.
    auto vers = [&](const Vec3& but) { return Tweens::MoveLocal(objet, but, (but - objet.LocalPosition()).Length() / vitesseBille); };
    objet.SetLocalPosition(depart);
    objet.SetActive(true);
    bille->ResetBille();
    bille->ActivateTrail(true);
    if (!departDecale) co_await vers(depart + rangees.cote);
    co_await vers(objet.LocalPosition() + rangees.bas * float(chute)).Ease(Easing::InQuad);
    co_await vers(fin).Ease(Easing::Linear);
}

/// Through the funnel, to where it drops.
Task<> AccuObstacles::BilleMangeBille(Ref<BilleCoinPusher> bille) {
    constexpr float DEDANS = 0.15f;
    bille->Object().SetActive(false);
    co_await AsyncDelay(DEDANS);
}

void AccuObstacles::PlayVidageAccu(int nb, bool) {
    HelperDropGrid::PlaySequenceVidageWithPositions(
        {.billes = billesAuRepos, .nbBillesVidage = nb, .hauteur = h, .largeur = l, .positions = rangees.places,
         .posDrop = parentBilles->ToLocal(PositionDrop->Position()), .tSequence = vitesseBilleVidage * tailleBille,
         .OnBilleVidage = {this, &AccuObstacles::OnBilleVidage}});
    const int dedans = int(std::min(rangees.places.size(), billesAuRepos.size()));
    // These are handed over at once so that nb balls are reported in all. With 15 places, 9
    // resting balls and nb at 10, the loop runs once.
    for (int i = dedans; i < nb; ++i) OnBilleVidage(GetBilleLibre(parentBilles));  // they lay nowhere: no place was left, or one is carried out
}

// Through pipes

DESCRIBE(AccuObstaclesLoup, AccuObstacles) {
    FIELD(trajetTuyau1);
    REQUIRED(trajetTuyau2);
}

// Keeps the path as the first pipe and leaves its children visible, unlike the base method.
void AccuObstaclesLoup::SetMangeur(Ref<MangeBille> mangeur, Ref<TrajetBille> trajet) {
    mangeBille = std::move(mangeur);
    trajetTuyau1 = std::move(trajet);
}

Task<> AccuObstaclesLoup::AnimMangeBille() {
    const Ref<BilleCoinPusher> bille = co_await BilleDuMangeur();
    // The speed at the end of the first pipe starts the second roll, so the change of ball does
    // not break the motion.
    const float vitesse = co_await trajetTuyau1->Rouler(bille);
    co_await trajetTuyau2->Rouler(Rentrer(), {.speedAvant = vitesse});  // among the others, behind the front
}
