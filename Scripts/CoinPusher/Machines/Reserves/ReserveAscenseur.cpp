/*
 * Stores balls in rows inside a cabin whose height follows their number. Monter settles the number
 * of rows, and Preparer then works out the places that Poser, Ranger and Ouvrir share. Entrer lets
 * balls roll in together but puts them away one at a time, under isRemplissage. Ouvrir lowers the
 * cabin and drops the balls, and Refermer brings cabin and doors back.
 */
#include "Scripts/CoinPusher/Machines/Reserves/ReserveAscenseur.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ReserveAscenseur, ReserveCoinPusher) {
    REQUIRED(parentBilles);
    REQUIRED(posDepart);
    REQUIRED(trCote);
    REQUIRED(posDepartRemplissage);
    REQUIRED(PositionDrop);
    FIELD(l);
    FIELD(h);
    FIELD(offset);
    FIELD(tailleBille);
    FIELD(posYMaxBascule);
    FIELD(posYVidageBascule);
    FIELD(numBilleRemplissage);
    FIELD(vitesseBille);
    FIELD(vitesseBilleVidage);
    FIELD(aiguilleur);
    FIELD(rotationNormal);
    FIELD(rotationVidage);
    FIELD(trVidage);
    FIELD(rotationVidageLoup);
}

void ReserveAscenseur::Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) {
    ReserveCoinPusher::Monter(plan, sorties);
    // Rounds up to whole rows: 12 places in rows of 5 give 16 / 5 = 3. A plan without places keeps
    // the h of the fields.
    if (plan.places > 0) h = (plan.places + l - 1) / l;
}

void ReserveAscenseur::Preparer(const Json&) {
    rangees = {.largeur = l, .hauteur = h, .tailleBille = tailleBille, .offset = offset};
    rangees.Calculer(*parentBilles, *posDepart, *trCote);
}

// Meant for a posYMaxBascule below zero, where max stops the descent: with -0.6 and 15 places, 5
// balls give -0.2, and 20 would give -0.8 but stay at -0.6.
float ReserveAscenseur::Hauteur(int nb) const { return std::max(posYMaxBascule * float(nb) / float(places), posYMaxBascule); }

void ReserveAscenseur::Poser(int nb) {
    Tweens::Kill(parentBilles);
    Tweens::MoveLocalY(*parentBilles, Hauteur(nb), 0.12f);
    Reposer(nb, rangees.places, parentBilles);
}

// A ball comes in

const char* ReserveAscenseur::Refus(const Ref<TrajetBille>& trajet, int nb) const {
    // Rows of 5 by 3 take a 15th ball and refuse a 16th.
    return nb > l * h ? "there is no place for so many balls" : ReserveCoinPusher::Refus(trajet, nb);
}

Task<> ReserveAscenseur::Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) {
    const Ref<Repartiteur> depart = trajet ? trajet->GetMachine().As<Repartiteur>() : Ref<Repartiteur>();
    if (trajet) {
        const Task<float> roule = trajet->Rouler(GetBilleLibre(), Course());
        // The launch goes on while the ball rolls, unless it comes from a junction whose balls
        // never hurry out. The exchange empties enRoute, so the end of the method cannot report
        // the ball twice.
        if (!depart || !depart->DontSuportFastSequenceOut) std::exchange(enRoute, {})();
        co_await roule;
    }
    while (isRemplissage) co_await WaitForNextFrame();
    // Held while a ball is being put away, as Ranger moves the balls at rest and two at once would
    // disturb each other.
    isRemplissage = true;
    const Ref<BilleCoinPusher> bille = GetBilleLibre(parentBilles);
    co_await Ranger(bille, nb - 1);
    bille->Object().SetActive(false);
    isRemplissage = false;
    Compter(nb);
    enRoute();
}

/// It drops into its row where balls come in, and rolls on to its place. When others lie there, they move up.
Task<> ReserveAscenseur::Ranger(Ref<BilleCoinPusher> bille, int place) {
    const std::vector<Vec3>& places = rangees.places;
    SceneObject& objet = bille->Object();
    auto vers = [this](SceneObject& quoi, const Vec3& but, float duree = 0) {
        return Tweens::MoveLocal(quoi, but, duree > 0 ? duree : (but - quoi.LocalPosition()).Length() / vitesseBille).Ease(Easing::Linear);
    };
    // With rows of 5 and entry 2, place 6 has its entry at 7: the ball drops to 7 and rolls back
    // to 6. Place 9 also enters at 7, but there balls 7 and 8 have to move up to 8 and 9 first.
    const int entree = std::min(place - place % l + numBilleRemplissage, int(places.size()) - 1);
    objet.SetPosition(posDepartRemplissage->Position());
    bille->ResetBille();
    objet.SetActive(true);
    SFXManager::PlayFX(CommonSFX::PerleRentreStock);
    if (entree >= place) {
        co_await vers(objet, places[entree]);
        co_await vers(objet, places[place]);
        co_return;
    }
    co_await vers(objet, places[entree] - rangees.bas);
    const float duree = tailleBille / vitesseBille;
    // Not awaited: the neighbours move aside in the same time, 0.096 / 1.5 = 0.064 s by default,
    // as the new ball needs to sink between them.
    for (int i = entree; i < place && i < int(billesAuRepos.size()); ++i) vers(billesAuRepos[i]->Object(), places[i + 1], duree);
    co_await vers(objet, places[entree], duree);
}

// All leave

Task<> ReserveAscenseur::Ouvrir(int nb) {
    constexpr float DESCENTE = 0.15f;
    Tweens::Kill(parentBilles);
    if (aiguilleur) Tweens::RotateLocal(*aiguilleur, {0, 0, rotationVidage}, DESCENTE);
    if (trVidage) Tweens::RotateLocal(*trVidage, {0, 0, rotationVidageLoup}, DESCENTE);
    // Waiting for the cabin is enough, as the doors turn in the same time. The drop point below is
    // converted to the cabin's own space, so the cabin has to be down before that.
    co_await Tweens::MoveLocalY(*parentBilles, posYVidageBascule, DESCENTE);
    Signal vide;
    HelperDropGrid::PlaySequenceVidageWithPositions(
        {.billes = billesAuRepos, .nbBillesVidage = nb, .hauteur = h, .largeur = l, .positions = rangees.places,
         .posDrop = parentBilles->ToLocal(PositionDrop->Position()), .tSequence = vitesseBilleVidage * tailleBille, .OnComplete = vide,
         .OnBilleVidage = {this, [this](Ref<BilleCoinPusher> bille) {
             bille->Object().SetActive(false);
             BilleSort();
         }}});
    co_await Until(vide);
}

Task<> ReserveAscenseur::Refermer() {
    constexpr float RETOUR = 0.3f;
    if (aiguilleur) Tweens::RotateLocal(*aiguilleur, {0, 0, rotationNormal}, RETOUR);
    if (trVidage) Tweens::RotateLocal(*trVidage, {}, RETOUR);
    // For no balls the height is 0 when posYMaxBascule is negative, so the cabin ends at the top.
    co_await Tweens::MoveLocalY(*parentBilles, Hauteur(0), RETOUR);
}
