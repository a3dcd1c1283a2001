/*
 * Carries what the machines at the end of a level share: a way in, a way out, pipes drawn along
 * both and arrows that react to passing balls. Monter takes the way out and traces the pipes, and
 * Created then ties the arrows to the ways. While playing, derived machines roll balls with Rouler
 * and close a group with FinirGroupe. AllumerTuyau and Elever switch the parts that stand above
 * the overlay.
 */
#include "Scripts/CoinPusher/Machines/MachineFinale.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Scene.h"

DESCRIBE(MachineFinale, MachineCoinPusher) {
    FIELD(flechesTuyau);
    FIELD(pourcentageFlechesTuyau);
    REQUIRED(flechesTuyauEntre);
    FIELD(pourcentageFlecheEntre);
    FIELD(trajetSortie);
    FIELD(vitesseSortie);
    FIELD(tuyauSortieDerriereBille);
    FIELD(tuyauSortieDevantBille);
    REQUIRED(tuyau);
    REQUIRED(fondtuyau);
    REQUIRED(groupeDerriereBille);
    REQUIRED(groupeDevantBille);
}

// Built

void MachineFinale::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    // Only the first exit is used; without one, a way set beforehand stays.
    if (!sorties.empty()) trajetSortie = sorties.front();
    if (trajetSortie) trajetSortie->speed = vitesseSortie;
    if (trajetSortie && tuyauSortieDerriereBille) {
        // The way's own drawings give way to two traced pipes, one behind the ball and one in
        // front. Both must be set, as only the first is tested.
        for (SceneObject* dessin : trajetSortie->Object().Children()) dessin->SetActive(false);
        TracerSortie();
    }
    for (const Ref<SceneObject>& dessin : {tuyau, fondtuyau})
        if (!_trajetBilles.empty()) _trajetBilles.front()->Tracer(*dessin);
}

void MachineFinale::TracerSortie() {
    trajetSortie->Tracer(*tuyauSortieDerriereBille);
    trajetSortie->Tracer(*tuyauSortieDevantBille);
}

void MachineFinale::Created() {
    AllumerTuyau(false);
    if (!_trajetBilles.empty()) Allumer(flechesTuyauEntre, _trajetBilles.front(), pourcentageFlecheEntre);
    // Arrows and percentages pair up by index; a surplus in either list is ignored. The ways must
    // be known by now, since their length is measured here.
    for (size_t i = 0; trajetSortie && i < std::min(flechesTuyau.size(), pourcentageFlechesTuyau.size()); ++i)
        Allumer(flechesTuyau[i], trajetSortie, pourcentageFlechesTuyau[i]);
}

void MachineFinale::Allumer(const Ref<FlechesTuyau>& fleches, const Ref<TrajetBille>& trajet, int pourcentage) {
    fleches->trajet = trajet;
    // On a way 400 long, 25 percent gives 100. The event uses the same percentage, so the arrows
    // react as the ball reaches them.
    fleches->offsetDebut = trajet->Longueur() * float(pourcentage) / 100;
    fleches->PlacerFleches();
    trajet->AddEvent(pourcentage, {fleches.Get(), &FlechesTuyau::AnimFlecheBilleCasino});
}

// Above the overlay

void MachineFinale::AllumerTuyau(bool active) {
    if (active != fondtuyau->IsActive()) Fondu::Enchainer(*fondtuyau);  // said again for each ball
    tuyau->SetActive(active);
    fondtuyau->SetActive(active);
}

void MachineFinale::Elever(bool active) {
    groupeDerriereBille->SetEnabled(active);
    groupeDevantBille->SetEnabled(active);
}

void MachineFinale::ResetFleches() {
    flechesTuyauEntre->ResetFleches();
    for (const Ref<FlechesTuyau>& fleches : flechesTuyau) fleches->ResetFleches();
}

// Balls

Task<> MachineFinale::Rouler(Ref<TrajetBille> trajet, Ref<BilleCoinPusher> bille, int order, bool vite) {
    // The ball has a sorting group only while it rolls, so ORDER does not cling to it when it is
    // reused.
    bille->ActivateSortingGroup(true, order);
    co_await trajet->Rouler(bille, {.isVidage = vite});
    bille->ActivateSortingGroup(false);
}

Task<> MachineFinale::FinirGroupe() {
    while (!AnimGainWinBox::finAnimation) co_await WaitForNextFrame();
    // Armed only after the compliment has finished, so the next group's first ball does not start
    // one over it.
    firstBille = true;
    ResetFleches();
}
