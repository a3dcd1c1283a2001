/*
 * Takes one ball in, holds a count of balls in its place and gives them out one at a time. Entrer
 * stores the count and registers this machine with _niveauStaticSo before the ball rolls in.
 * GetBille then lowers the count and clears the registration once it reaches 0.
 */
#include "Scripts/CoinPusher/Machines/MachineMultiplicateur.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/AnimationMultiplicateur.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(MachineMultiplicateur, MachineCoinPusher) { FIELD(_animationMultiplicateur); }

void MachineMultiplicateur::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceMultiplicateur>()) Entrer(sequenceBille, onComplete);
    else onComplete();
}

Task<> MachineMultiplicateur::Entrer(EtapeBille etape, Action<> onComplete) {
    const int billes = etape->As<SequenceMultiplicateur>().count;
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (!trajet || billes < 1) {
        Passer(etape, trajet ? "it gives no ball" : "no way leads there", onComplete);
        co_return;
    }
    {
        // The inner block releases this guard before onComplete is called, so what the caller
        // starts next no longer finds it held.
        const EnMouvement bouge(*this);
        nbBilles = billes;
        _niveauStaticSo->SetMultiplicateurEnAttente(this);
        co_await trajet->Rouler(GetBilleLibre());
        MajTextBilles(false);
        if (_niveau && _niveau->GetMachineBonus()) _niveau->GetMachineBonus()->AnimationLumieres();
        if (_animationMultiplicateur) co_await _animationMultiplicateur->AnimationEntree();
    }
    onComplete();
}

void MachineMultiplicateur::MajTextBilles(bool) {
    EcrireNombre();
    if (_nombreBilles) _nombreBilles->Object().SetActive(nbBilles > 0);
}

// Out

Ref<BilleCoinPusher> MachineMultiplicateur::GetBille() {
    // The count goes down before the test: from 3 balls the calls leave 2, 1 and 0, and the third
    // one clears the registration.
    if (--nbBilles <= 0) _niveauStaticSo->SetMultiplicateurEnAttente({});
    MajTextBilles(false);
    return GetBilleLibre();
}

Task<> MachineMultiplicateur::AnimLancementBille() {
    // The flag is true once the count has fallen to 0, so it marks the last ball when GetBille has
    // been called before this.
    if (_animationMultiplicateur) co_await _animationMultiplicateur->AnimationLancement(nbBilles < 1);
}

void MachineMultiplicateur::StopAnimation() {
    if (_animationMultiplicateur) _animationMultiplicateur->StopAnimation();
}
