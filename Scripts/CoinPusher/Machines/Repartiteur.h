#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class AnimationRepartiteur;
class AnimationRepartiteurFin;
class SortingGroup;
class TextPro_RotatingCounter2;

/// A junction: balls come in from the machines above and leave by one of its exits. The server says which.
class Repartiteur : public MachineCoinPusher {
    COMPONENT(Repartiteur)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetParam(const Json& param) override;
    void BilleArrivee() override { AnimationSortieAttente(); }
    virtual void AnimationSortieAttente();  ///< points to where the next ball will leave
    void IncrementeRepartiteur();           ///< an emptying machine has delivered a ball

    // Built into the level

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;
    bool DontSuportFastSequenceOut = false, DontSuportFastSequenceIn = false;  ///< its balls never hurry out, or in
    bool repartiteurADroite = false;  ///< the launcher's cannon that shoots into it

protected:
    void MajTextBilles(bool isStart) override { SetValue(nbBilles); }
    void SetValue(int value);
    Task<> SetValueAnimated(int value);

    Ref<AnimationRepartiteur> _animationRepartiteur;

private:
    Task<> Entrer(EtapeBille etape, Action<> onComplete);
    Task<> Sortir(EtapeBille etape, Action<> onComplete);
    /// SORTIES had left when its step began: when others did since, they have counted this ball already.
    void Arriver(const EtapeBille& etape, int sorties, const Action<>& onComplete);

    Ref<TextPro_RotatingCounter2> txTextProRotatingCounter2;
    EtapeBille _sequenceRepartiteurOut;  ///< the last one
    int sorties_ = 0;                    ///< balls that have left
};

/// The win box at the bottom of a level: balls stay there until the launch ends. Then the level lets them go, one by one.
class RepartiteurFin : public Repartiteur {
    COMPONENT(RepartiteurFin)
public:
    enum Sortie { TIRELIRE, SORTIE, JACKPOT, AUCUNE };

    void SetParam(const Json& param) override;
    void AnimationSortieAttente() override {}
    void SetSortie(int newNbBille, int sortie);                          ///< a ball is about to leave
    void MajCadre(int sortie);                                           ///< its frame leads there
    void ActiveSurbrillance(bool active, bool onlyRepartiteur = false);  ///< above the dark overlay, which comes with it
    void SetNextSortie() { Repartiteur::AnimationSortieAttente(); }      ///< not used yet

private:
    Ref<SortingGroup> _sortingGroup;
    Ref<AnimationRepartiteurFin> animRepartiteurFin;
};
