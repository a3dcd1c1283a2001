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
    if (plan.places > 0) h = (plan.places + l - 1) / l;
}

void AccuObstacles::GetPositionsAccu() {
    // Axes as parentBilles sees them
    auto axe = [this](const SceneObject& objet, const Vec3& vers) {
        return (parentBilles->ToLocal(objet.ToWorld(vers)) - parentBilles->ToLocal(objet.Position())).Unit();
    };
    const Vec3 cote = axe(*trCote, {1, 0, 0}), depart = parentBilles->ToLocal(posDepart->Position());
    directionBas = -axe(*posDepart, {0, 1, 0}) * tailleBille;
    directionCote = cote * tailleBille;
    listPositions.clear();
    const int d = departDecale;
    for (int i = h + d - 1; i >= d; --i)
        for (int n = l - 1; n >= 0; --n) {
            const float decalage = withOffset && i % 2 ? 0 : offset;
            listPositions.push_back(depart + directionBas * float(i) + cote * decalage + directionCote * float(n));
        }
}

Task<> AccuObstacles::Remplissage(Ref<BilleCoinPusher> bille, int place) {
    SceneObject& objet = bille->Object();
    const Vec3 depart = parentBilles->ToLocal(posDepart->Position()), fin = ExtensionsList::GetOrEmpty(listPositions, place);
    const int rangees = h - place / l - !departDecale;
    auto vers = [&](const Vec3& but) { return Tweens::MoveLocal(objet, but, (but - objet.LocalPosition()).Length() / vitesseBille); };
    objet.SetLocalPosition(depart);
    objet.SetActive(true);
    bille->ResetBille();
    bille->ActivateTrail(true);
    if (!departDecale) co_await vers(depart + directionCote);
    co_await vers(objet.LocalPosition() + directionBas * float(rangees)).Ease(Easing::InQuad);
    co_await vers(fin).Ease(Easing::Linear);
}

void AccuObstacles::PlayVidageAccu(int nb, bool) {
    HelperDropGrid::PlaySequenceVidageWithPositions(
        {.billes = listeBilleAccu, .nbBillesVidage = nb, .hauteur = h, .largeur = l, .positions = listPositions,
         .posDrop = parentBilles->ToLocal(PositionDrop->Position()), .tSequence = vitesseBilleVidage * tailleBille,
         .OnBilleVidage = {this, &AccuObstacles::OnBilleVidage}});
    for (int i = int(listPositions.size()); i < nb; ++i) OnBilleVidage(listeBilleAccu.back());  // they lay nowhere
}

// Through pipes

DESCRIBE(AccuObstaclesLoup, AccuObstacles) {
    FIELD(trajetTuyau1);
    REQUIRED(trajetTuyau2);
}

void AccuObstaclesLoup::SetMangeur(Ref<MangeBille> mangeur, Ref<TrajetBille> trajet) {
    mangeBille = std::move(mangeur);
    trajetTuyau1 = std::move(trajet);
}

Task<> AccuObstaclesLoup::AnimMangeBille() {
    const Ref<BilleCoinPusher> bille = co_await BilleDuMangeur();
    const float vitesse = co_await trajetTuyau1->Rouler(bille);
    co_await trajetTuyau2->Rouler(bille, {.speedAvant = vitesse});
}
