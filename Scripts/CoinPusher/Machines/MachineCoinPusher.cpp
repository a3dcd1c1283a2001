/*
 * Keeps what the machines have in common: the ball count and its display, the lookup of ways, two
 * stocks of balls and the bubble. The count enters through InitNbBillesMachine, and MajTextBilles
 * turns it into money with coutBille, so SetNumNiveau has to come first. Moving balls come from
 * listeBilles and resting ones from billesAuRepos; both stocks hide balls for reuse instead of
 * destroying them. Bubble and counters are optional, and calls without them do nothing or complete
 * at once.
 */
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/CompteurMachine.h"
#include "Scripts/CoinPusher/InfoBulleMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(MachineCoinPusher, AsyncBehaviour) {
    FIELD(_idMachine);
    FIELD(_trajetBilles);
    FIELD(_trajetsPrecedent);
    FIELD(_niveauStaticSo);
    FIELD(trBille);
    FIELD(_nombreBilles);
    FIELD(_compteurMachine);
    FIELD(infoBulleMachine);
    FIELD(compteurBulle);
    FIELD(tpsAttenteMangeBille);
    FIELD(attenteFinIncrementeRepartiteur);
}

void MachineCoinPusher::SetNumNiveau(int numNiveau) {
    NumNiveau = numNiveau;
    coutBille = ParamsCoinPusher::GetValeurBille(numNiveau);
    if (infoBulleMachine) infoBulleMachine->InitInfo(numNiveau);
}

void MachineCoinPusher::InitNbBillesMachine(int nb, bool isStart) {
    // An unchanged number is written directly, since a counter has nowhere to roll. From 3 to 5
    // balls at 20 cents, it rolls to 100.
    const bool pareil = std::exchange(nbBilles, nb) == nb;
    MajTextBilles(isStart || pareil);
}

void MachineCoinPusher::MajTextBilles(bool isStart) {
    // A negative count means nothing to show: counter and bubble keep their last value.
    if (!_nombreBilles || !_compteurMachine || nbBilles < 0) return;
    const int valeur = nbBilles * coutBille;
    if (isStart) {
        _compteurMachine->SetValue(valeur);
    } else {
        _compteurMachine->StartAnim();
        _compteurMachine->SetValueAnimated(valeur, coutBille, true);
    }
    if (infoBulleMachine) infoBulleMachine->SetValeurBilles(valeur);
    if (compteurBulle) compteurBulle->SetTextMontant(valeur);
}

void MachineCoinPusher::EcrireNombre(const std::string& apres) {
    if (_nombreBilles && nbBilles >= 0) _nombreBilles->SetText(Texte::ToSpacedString(nbBilles) + apres);
}

void MachineCoinPusher::UneDeMoins() {
    // Stops at 0, so one departure too many cannot make the count negative and freeze the display.
    nbBilles = std::max(nbBilles - 1, 0);
    MajTextBilles(true);
}

// Ways and balls

Ref<TrajetBille> MachineCoinPusher::TrajetDe(const std::string& from, int chemin) const {
    // CHEMIN has to match exactly, also its default of -1: a way with another number is not found
    // without naming it. The first match wins.
    for (const Ref<TrajetBille>& trajet : _trajetBilles)
        if (trajet && trajet->IsSameId(from) && trajet->chemin == chemin) return trajet;
    return {};
}

float MachineCoinPusher::GetSpeedPrecedent(const std::string& from) const {
    // Looks among the ways into the machines before this one, for one that ends at FROM.
    for (const Ref<TrajetBille>& trajet : _trajetsPrecedent)
        if (trajet && trajet->IsSameIdMachineFin(from)) return trajet->lastSpeed;
    return -1;
}

void MachineCoinPusher::RecupMachineFin() {
    for (const Ref<TrajetBille>& trajet : _trajetBilles) trajet->RecupMachineId();
}

Ref<BilleCoinPusher> MachineCoinPusher::GetBilleLibre(Ref<SceneObject> dans) {
    if (!dans) dans = Object();
    // A ball is free while it is inactive, and it is returned inactive. Until the caller shows it,
    // a second call hands out the same one.
    for (const Ref<BilleCoinPusher>& bille : listeBilles)
        if (bille && !bille->Object().IsActive()) {
            bille->Object().SetParent(dans, false);
            // Undoes whatever scale the last use left on it.
            bille->Object().SetLocalScale(1);
            return bille;
        }
    Ref<BilleCoinPusher> bille = Scene::Copy(trBille, *dans);
    // Hidden like a reused one, so callers get the same state either way.
    bille->Object().SetActive(false);
    listeBilles.push_back(bille);
    return bille;
}

void MachineCoinPusher::Reposer(int nb, const std::vector<Vec3>& places, const Ref<SceneObject>& dans) {
    // A negative NB is raised to 0 first, as it would turn into a huge unsigned number. DANS
    // matters only for new copies, so later calls should name the same parent.
    while (billesAuRepos.size() < std::min<size_t>(std::max(nb, 0), places.size()))
        billesAuRepos.push_back(Scene::Copy(trBille, *dans));
    for (int i = 0; i < int(billesAuRepos.size()); ++i) {
        // With 5 balls and 3 places, 3 are shown; a later call with 1 hides the other two and
        // keeps them.
        const bool la = i < nb && i < int(places.size());
        billesAuRepos[i]->Object().SetActive(la);
        if (la) billesAuRepos[i]->Object().SetLocalPosition(places[i]);
    }
}

void MachineCoinPusher::Passer(const EtapeBille& sequence, const char* pourquoi, const Action<>& onComplete) {
    Hey::LOGError(_idMachine + " passes over " + sequence->ToString() + ": " + pourquoi);
    // Completed even though nothing was played, or the launch would wait for this step forever.
    onComplete();
}

// Its bubble

void MachineCoinPusher::HideBulle() {
    if (infoBulleMachine) infoBulleMachine->CacheBulle();
}

void MachineCoinPusher::FocusGainBille(const std::string& texte, const Action<>& onComplete) {
    // The completion passes to the bubble; without one it is called here, so the caller never
    // hangs.
    if (infoBulleMachine) infoBulleMachine->FocusMachine(texte, onComplete);
    else onComplete();
}

void MachineCoinPusher::EnleverFocusMachine() {
    if (infoBulleMachine) infoBulleMachine->EnleverFocusMachine();
}

void MachineCoinPusher::DisplayCompteurBulle(bool active) {
    if (!compteurBulle) return;
    compteurBulle->Object().SetActive(active);
    compteurBulle->DisplayCompteurHide(!active);
}
