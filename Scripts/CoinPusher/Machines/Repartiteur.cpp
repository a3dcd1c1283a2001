/*
 * Keeps the number of balls at a junction and plays their arrivals and departures as the server
 * orders them. PlayTrajet sends departures to Sortir and arrivals to Entrer, which tells apart a
 * machine that empties, a multiplier and a plain ball. Arriver and Sortir take nbBilles from the
 * step, IncrementeRepartiteur adds one, and the display follows through SetValueAnimated. Arrivals
 * and departures can overlap, which sorties_ sorts out. RepartiteurFin builds on this for a box
 * whose count and exit are set from outside.
 */
#include "Scripts/CoinPusher/Machines/Repartiteur.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineMultiplicateur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/Machines/AnimationRepartiteurFin.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(Repartiteur, MachineCoinPusher) {
    FIELD(DontSuportFastSequenceOut);
    FIELD(DontSuportFastSequenceIn);
    FIELD(repartiteurADroite);
    FIELD(_animationRepartiteur);
    FIELD(txTextProRotatingCounter2);
}

void Repartiteur::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    if (_animationRepartiteur) _animationRepartiteur->Monter(sorties);
}

void Repartiteur::SetParam(const Json& param) {
    if (_animationRepartiteur) _animationRepartiteur->SetSortie(TypeFromServer::GetInt(param.At(0)));
    InitNbBillesMachine(0, true);
}

void Repartiteur::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceRepartiteurOut>()) Sortir(sequenceBille, onComplete);
    else if (sequenceBille->Est<SequenceRepartiteur>()) Entrer(sequenceBille, onComplete);
    else onComplete();
}

// A ball comes in

Task<> Repartiteur::Entrer(EtapeBille etape, Action<> onComplete) {
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (!trajet) {
        Passer(etape, "no way leads there", onComplete);
        co_return;
    }
    const Ref<MachineCoinPusher> depart = trajet->GetMachine();
    // Noted before the first wait, so that Arriver can tell whether a ball left while this one was
    // on its way.
    const int sorties = sorties_;
    if (_niveauStaticSo->vidageEnAttente && depart->IsSameId(_niveauStaticSo->vidageEnAttente->to)) {
        depart->PlayVidage(onComplete);  // it counts each of its balls here
        co_return;
    }
    if (Ref<MachineMultiplicateur> multiplicateur = _niveauStaticSo->multiplicateurEnAttente) {
        const Ref<BilleCoinPusher> bille = multiplicateur->GetBille();
        // Has to be read after GetBille(): if the field is empty by then, this ball is the last.
        // The local Ref still reaches the machine when the field no longer does.
        const bool derniere = !_niveauStaticSo->multiplicateurEnAttente;
        co_await multiplicateur->AnimLancementBille();
        trajet->PlayTrajet(bille, {this, [this, etape, sorties, onComplete, derniere, multiplicateur] {
            // Balls before the last just add one, as their step is answered before they arrive.
            // The last goes through Arriver and brings the count to the server's figure.
            if (!derniere) return IncrementeRepartiteur();
            multiplicateur->StopAnimation();
            Arriver(etape, sorties, onComplete);
        }});
        if (derniere) co_return;
        constexpr float SUIVANTE = 0.2f;  // leaves while this one still rolls
        co_await AsyncDelay(SUIVANTE);
        onComplete();
        co_return;
    }
    if (Ref<StartMachine> lanceur = depart.As<StartMachine>()) co_await lanceur->AnimLancementFromRepartiteur(repartiteurADroite);
    trajet->PlayTrajet(GetBilleLibre(), {this, [this, etape, sorties, onComplete] { Arriver(etape, sorties, onComplete); }},
                       {.speedAvant = GetSpeedPrecedent(etape->from), .isVidage = _niveau && _niveau->IsVidageRepartiteur()});
}

void Repartiteur::Arriver(const EtapeBille& etape, int sorties, const Action<>& onComplete) {
    // Example: this step says 5, but a ball leaves meanwhile and its step says 4. sorties_ has
    // moved from 0 to 1, so the 4 stays; writing 5 would bring back a ball that has gone.
    if (sorties == sorties_) nbBilles = etape->As<SequenceRepartiteur>().nbBilles;
    SetValueAnimated(nbBilles);
    if (_animationRepartiteur) _animationRepartiteur->OnCompleteTrajetBilleEntree(nbBilles);
    onComplete();
}

void Repartiteur::IncrementeRepartiteur() {
    SetValueAnimated(++nbBilles);
    if (_animationRepartiteur) _animationRepartiteur->IncrementeRepartiteur(nbBilles);
}

// A ball leaves: the machine that receives it will roll it

Task<> Repartiteur::Sortir(EtapeBille etape, Action<> onComplete) {
    _sequenceRepartiteurOut = etape;
    // Raised before the exit animation, so a ball that arrives during it already leaves the count
    // to this step.
    ++sorties_;
    const auto& sortie = etape->As<SequenceRepartiteurOut>();
    if (_animationRepartiteur) co_await _animationRepartiteur->AnimationSortie(sortie.sortie, _niveau && _niveau->IsVidageRepartiteur());
    nbBilles = sortie.nbBilles;
    SetValueAnimated(nbBilles);
    if (_animationRepartiteur) _animationRepartiteur->MajAffichage(nbBilles);
    onComplete();
}

void Repartiteur::AnimationSortieAttente() {
    // Before the first departure there is no step to read sortieNext from, and the exit set by
    // SetParam stays.
    if (_sequenceRepartiteurOut && _animationRepartiteur)
        _animationRepartiteur->SetSortie(_sequenceRepartiteurOut->As<SequenceRepartiteurOut>().sortieNext);
}

// The count

void Repartiteur::SetValue(int value) {
    if (!_nombreBilles || !txTextProRotatingCounter2) return;
    _nombreBilles->Object().SetActive(value > 0);
    txTextProRotatingCounter2->SetValue(value);
}

Task<> Repartiteur::SetValueAnimated(int value) {
    // Values up to 1 are shown at once, without the turning counter; 0 also hides it.
    if (value <= 1) SetValue(value);
    if (value <= 1 || !_nombreBilles || !txTextProRotatingCounter2) co_return;
    _nombreBilles->Object().SetActive(true);
    co_await txTextProRotatingCounter2->SetValueAnimated(value, {}, 0.2f, 0.9f);
    // Tests nbBilles and not value: the count may have dropped to 0 while the counter was still
    // turning towards, say, 3.
    if (nbBilles < 1) _nombreBilles->Object().SetActive(false);
}

// The win box

DESCRIBE(RepartiteurFin, Repartiteur) {
    REQUIRED(_sortingGroup);
    FIELD(animRepartiteurFin);
}

void RepartiteurFin::SetParam(const Json& param) {
    // Balls that it holds, and balls on their way to the jackpot, the money box and the exit tray
    int total = 0;
    // The four places are added up: 3, 1, 0 and 2 give a count of 6. Place 0, which a plain
    // junction reads as its exit, is not used here.
    for (int place : {2, 4, 5, 6}) total += TypeFromServer::GetInt(param.At(place));
    if (_animationRepartiteur) _animationRepartiteur->Reset();
    InitNbBillesMachine(total, true);
    _sortingGroup->SetEnabled(false);
}

void RepartiteurFin::SetSortie(int newNbBille, int sortie) {
    InitNbBillesMachine(newNbBille, false);
    if (_animationRepartiteur) _animationRepartiteur->SetSortie(sortie);
}

void RepartiteurFin::MajCadre(int sortie) {
    if (animRepartiteurFin) animRepartiteurFin->MajCadre(sortie);
}

void RepartiteurFin::ActiveSurbrillance(bool active, bool onlyRepartiteur) {
    // The fade is for a real change only, and it starts before the switch. The overlay call below
    // is made even when the state stays the same.
    if (active != _sortingGroup->IsEnabled()) Fondu::Enchainer(Object());
    _sortingGroup->SetEnabled(active);
    if (!onlyRepartiteur) Vue_CoinPusher::StaticActiveSurbrillanceCollecteWinBox(active);
}
