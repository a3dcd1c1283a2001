// The steps of a launch, one after the other. Most wait for their machine. Two kinds overlap: a distributor that lets go
// of several balls in a row, and a ball after which another one from the same machine is going to be eaten.
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCommun.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/TimeoutHandler.h"

// Beginning

void NiveauCoinPusher::StartSequence(Action<> onCompleteSequence, Action<> tutoLanceBille) {
    _startMachine->UtilisationBille();
    HideBulleMachine();
    _OnFinSequence = std::move(onCompleteSequence);
    onTutoLanceBille = std::move(tutoLanceBille);
    Commencer(ModelPusher::SequencesLanceBille);
}

void NiveauCoinPusher::StartSequenceEnCours() { Commencer(ModelPusher::SequencesLanceBille); }
void NiveauCoinPusher::TesteSequence(const std::string& seq) { Commencer(SequenceBille::GetSequences(seq)); }

void NiveauCoinPusher::Commencer(std::vector<EtapeBille> etapes) {
    StopAnimationFleche();
    _startMachine->StopX10Clignote();
    _list = std::move(etapes);
    cntSequence = 0;
    fast_ = {};
    ++rejeu_;
    if (_list.empty()) Cloturer();
    else Avancer();
}

// The walk. A completion that comes inside a step counts after it: two hundred steps at once need no deep stack.

void NiveauCoinPusher::Avancer() {
    ++aJouer_;
    if (avance_) return;
    avance_ = true;
    for (; aJouer_ > 0; --aJouer_) JouerEtape();
    avance_ = false;
}

/// Shared by all copies of the action that calls it: when the last one is gone, nobody can call it any more.
class NiveauCoinPusher::FinAssuree {
public:
    FinAssuree(Ref<NiveauCoinPusher> niveau, Action<> fin, std::string quoi)
        : niveau_(std::move(niveau)), fin_(std::move(fin)), quoi_(std::move(quoi)) {}
    ~FinAssuree() {
        if (fin_ && niveau_) Rattraper(niveau_, fin_, quoi_);
    }
    FinAssuree(const FinAssuree&) = delete;
    void Dire() { std::exchange(fin_, {})(); }

private:
    static Task<> Rattraper(Ref<NiveauCoinPusher> niveau, Action<> fin, std::string quoi) {
        co_await NextFrame();  // what has failed is still on its way out
        if (!niveau) co_return;
        Hey::LOGError("the launch goes on without the end of " + quoi);
        fin();
    }

    Ref<NiveauCoinPusher> niveau_;
    Action<> fin_;
    std::string quoi_;
};

Action<> NiveauCoinPusher::Assurer(Action<> fin, const std::string& quoi) {
    return {std::make_shared<FinAssuree>(this, std::move(fin), quoi), &FinAssuree::Dire};
}

const SequenceBille* NiveauCoinPusher::Etape(int index) const {
    return index < int(_list.size()) ? _list[index].Get() : nullptr;
}

template <class T>
static const T* Comme(const SequenceBille* etape) {
    return dynamic_cast<const T*>(etape);
}

Task<> NiveauCoinPusher::JouerEtape() {
    if (cntSequence >= int(_list.size())) co_return;
    const int rejeu = rejeu_;
    const EtapeBille etape = _list[cntSequence];
    const bool sort = etape->Est<SequenceRepartiteurOut>();

    if (sort && etape->from.starts_with("REF")) {
        const int premiere = cntSequence;
        while (AnimMachineEnCours()) co_await WaitForNextFrame();
        if (rejeu == rejeu_) JouerFins(premiere);
        co_return;
    }
    // The next ball of the same machine meets an eater: this one need not arrive first
    const auto* suite = Comme<SequenceMange>(Etape(cntSequence + 2));
    const bool mange = suite && etape->Est<SequenceRepartiteur>() && Comme<SequenceRepartiteurOut>(Etape(cntSequence + 1)) &&
                       suite->from == etape->from;

    if (sort && LancerVite()) co_return;
    if (!fast_.FastRepartiteur.empty()) co_return;  // goes on when those balls have left
    if (etape->Est<SequenceRepartiteurFin>())
        while (AnimMachineEnCours()) co_await WaitForNextFrame();
    if (rejeu != rejeu_) co_return;

    const Action<> fini = Assurer({this, [this, rejeu] { FinSequence(rejeu); }}, etape->ToString());
    const Ref<MachineCoinPusher> machine = GetMachine(etape->to);
    if (!machine) {
        fini();
    } else if (mange) {
        auto limite = std::make_shared<TimeoutHandler>(fini, machine->tpsAttenteMangeBille);
        const Action<> alors{limite, &TimeoutHandler::InvokeCallback};
        machine->PlayTrajet(etape, alors);
        limite->ExecuteWithTimeout();
    } else {
        machine->PlayTrajet(etape, fini);
    }
}

void NiveauCoinPusher::FinSequence(int rejeu) {
    if (rejeu != rejeu_) return;
    ++cntSequence;
    if (cntSequence >= int(_list.size())) {
        Cloturer();
        return;
    }
    if (cntSequence >= 2) std::exchange(onTutoLanceBille, {})();
    Avancer();
}

Task<> NiveauCoinPusher::Cloturer() {
    ++rejeu_;
    while (AnimMachineEnCours()) co_await WaitForNextFrame();
    while (machineBonus && machineBonus->AnimEncours) co_await WaitForNextFrame();
    if (!AnimGainWinBox::finAnimation) AnimGainWinBox::Disparition();
    _startMachine->ResetCanons(false);  // it still takes aim when no ball has left
    _OnFinSequence();
}

// Balls in a hurry: the release at the current step and the move after it, when the same distributor lets go of one more

bool NiveauCoinPusher::LancerVite() {
    const auto* sr = Comme<SequenceRepartiteur>(Etape(cntSequence + 1));
    const auto* suivante = Comme<SequenceRepartiteur>(Etape(cntSequence + 3));
    if (!sr || !suivante || !Comme<SequenceRepartiteurOut>(Etape(cntSequence + 2))) return false;
    if (suivante->from != sr->from || !sr->to.starts_with("RE") || !suivante->to.starts_with("RE")) return false;
    const Ref<Repartiteur> depart = GetMachine(sr->from).As<Repartiteur>(), arrivee = GetMachine(sr->to).As<Repartiteur>();
    if (!depart || !arrivee || depart->DontSuportFastSequenceOut || arrivee->DontSuportFastSequenceIn) return false;
    if (!fast_.FastRepartiteur.empty() && fast_.FastRepartiteur != sr->from) return true;

    constexpr float ECART = 0.05f;
    fast_.FastRepartiteur = sr->from;
    ++fast_.enCours;
    PlaySequenceRepartiteurFast(_list[cntSequence + 1], _list[cntSequence], ++fast_.Count * ECART);
    ++cntSequence;
    FinSequence(rejeu_);
    return true;
}

Task<> NiveauCoinPusher::PlaySequenceRepartiteurFast(EtapeBille sr, EtapeBille srout, float delai) {
    const int rejeu = rejeu_;
    co_await AsyncDelay(delai);
    if (rejeu != rejeu_) co_return;
    GetMachine(srout->to)->PlayTrajet(srout, {});
    GetMachine(sr->to)->PlayTrajet(sr, {});
    if (--fast_.enCours > 0) co_return;
    fast_ = {};
    Avancer();
}
