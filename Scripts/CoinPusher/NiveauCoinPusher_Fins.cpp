// The end of a launch: the win box lets its balls go, first to the money box, then to the exit tray, then to the jackpot.
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Navigation/Navigation.h"

void NiveauCoinPusher::AllumerTuyau(Fin fin, bool active) {
    switch (fin) {
        case TIRELIRE: return machineTirelire->AllumerTuyau(active);
        case SORTIE: return machineSortie->AllumerTuyau(active);
        case JACKPOT: return machineBonus->AllumerTuyau(active);
    }
}

// Sorts the remaining steps by destination, then plays the groups one after another, whatever
// order the steps came in. PREMIERE is the index of the first release from the win box.
Task<> NiveauCoinPusher::JouerFins(int premiere) {
    const int rejeu = rejeu_;
    // Carries the replay's number, so that it does nothing once another replay has begun.
    const Action<> fini = Assurer({this, [this, rejeu] { FinSequence(rejeu); }}, "the win box");
    std::array<std::vector<Paire>, 3> fins;
    // Each arrival is paired with the release just before it: with PREMIERE at 4, step 5 is the
    // first arrival and step 4 its release.
    for (int i = premiere + 1; i < int(_list.size()); ++i) {
        const EtapeBille& arrivee = _list[i];
        const bool sortie = arrivee->Est<SequenceRepartiteur>() && arrivee->to.starts_with("FS");
        const int fin = arrivee->Est<SequenceCoffre>() ? TIRELIRE : arrivee->Est<SequenceBonus>() ? JACKPOT : sortie ? SORTIE : -1;
        // Arrivals at an unknown machine are dropped here, which lets JouerFin use GetMachine
        // without a test.
        if (fin >= 0 && GetMachine(arrivee->to)) fins[fin].push_back({_list[i - 1], arrivee});
    }
    // All steps are taken, so the FinSequence behind fini finds none left and closes the launch.
    cntSequence = int(_list.size());

    const Ref<RepartiteurFin> winBox = GetRepartiteurFin();
    HideBulleMachine();
    Fondu::Enchainer();  // much changes its layer while the rest gets dark
    winBox->ActiveSurbrillance(true, false);
    machineTirelire->hasSequenceTirelire = !fins[TIRELIRE].empty();
    DisplayMachinesOverlay(true, machineTirelire->hasSequenceTirelire, true);
    // Chosen by the number of balls in the win box, hence before the first one leaves.
    PlayMusicWinBox();

    for (Fin fin : {TIRELIRE, SORTIE, JACKPOT})
        if (!fins[fin].empty()) co_await JouerFin(fin, fins[fin]);

    // A win box that keeps balls also keeps its frame and highlight.
    if (winBox->GetNbBilles() < 1) {
        winBox->MajCadre(RepartiteurFin::AUCUNE);
        winBox->ActiveSurbrillance(false, true);
    }
    while (AnimMachineEnCours()) co_await WaitForNextFrame();
    co_await AsyncDelay(1.f);
    fini();
}

Task<> NiveauCoinPusher::JouerFin(Fin fin, std::vector<Paire> paires) {
    const Ref<RepartiteurFin> winBox = GetRepartiteurFin();
    const bool plusieurs = fin != TIRELIRE && paires.size() > 1;
    // Three jackpot balls on level 2 are each waited for. On level 0 the first two leave
    // tpsLanceBille apart and only the third is waited for.
    const bool uneParUne = fin == JACKPOT && numNiveau > 0;  // each spins the reels by itself

    AllumerTuyau(fin, true);
    winBox->MajCadre(paires.front().depart->As<SequenceRepartiteurOut>().sortie);
    co_await AsyncDelay(tpsAttenSequence);

    Shared<SequenceTutoDialogue> decouverte;
    for (const Paire& paire : paires) {
        // Compares addresses, which works because the loop runs by reference over the same vector.
        const bool derniere = &paire == &paires.back();
        const auto& depart = paire.depart->As<SequenceRepartiteurOut>();
        winBox->SetSortie(depart.nbBilles, depart.sortie);
        if (paire.arrivee->As<SequenceRepartiteur>().TutoDecouverteSalleDesPerles)
            decouverte = paire.arrivee->As<SequenceRepartiteur>().TutoDecouverteSalleDesPerlesDialogues;

        Signal arrivee;
        // An empty action marks a ball that nobody waits for; the test below relies on it. Assurer
        // raises the signal even if the machine drops the action.
        const Action<> fini = derniere || uneParUne ? Assurer(arrivee, paire.arrivee->ToString()) : Action<>();
        const Ref<MachineCoinPusher> machine = GetMachine(paire.arrivee->to);
        if (plusieurs) machine->PlayTrajetMultibille(paire.arrivee, fini);
        else machine->PlayTrajet(paire.arrivee, fini);
        if (fini) co_await Until(arrivee);
        else co_await AsyncDelay(tpsLanceBille);
    }

    // Asked again after each closing, so the popup returns as long as the flag is set.
    while (fin == TIRELIRE && FromServicesPusher::AffichePopupTirelire) {
        Signal fermee;
        Vue_CoinPusher::AfficherPopUpTirelireReview(fermee);
        co_await Until(fermee);
    }
    if (decouverte) {
        Signal vue;
        Vue_CoinPusher::StaticAfficherTuto(decouverte, vue, -1, 0.5f, TypeTuto::DecouverteSalleDesPerles);
        co_await Until(vue);
        Navigation::CacheBoutonCentral(true);
    }
    AllumerTuyau(fin, false);
}
