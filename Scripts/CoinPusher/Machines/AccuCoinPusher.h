#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class AnimationAccu;
class AnimeFromTo;
class FlechesTuyau;
class MangeBille;
class Repartiteur;
struct SequenceAccu;

/// A way into an accumulator: to its lamp, and from there on to the balls.
class CheminAccu : public AsyncBehaviour {
    COMPONENT(CheminAccu)
public:
    /// Rolls a ball along one of its parts and leaves it there, seen. Yields its speed.
    Task<float> PlayChemin(int partie, Ref<BilleCoinPusher> bille, float speedAvant = -1);
    Ref<TrajetBille> GetTrajet(int index) const;
    float GetDestination(int index) const;

    Ref<FlechesTuyau> flechesEntree;  ///< of the pipe that leads here

    void Created() override;
    void Destroyed() override;

private:
    std::vector<Ref<TrajetBille>> trajetChemin;  ///< one or two
    std::vector<float> destinationTrajet;        ///< the share of each after which it ends
    Ref<SceneObject> suite;                      ///< where the last part ends, in place of its last point
    int pourcentageFlechesBille = 0;             ///< of the first part, when they light up
};

/// An accumulator: it keeps the balls that come, and each of its ways lights a lamp. The ball that lights the last one
/// opens it, and all balls run out into the distributor below.
///
/// Balls come past a lamp, or are thrown in by a ball eater. Those that are thrown do not hold up the launch.
class AccuCoinPusher : public MachineCoinPusher {
    COMPONENT(AccuCoinPusher)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void PlayVidage(Action<> onComplete) override;
    void SetParam(const Json& param) override;
    void InitNbBillesMachine(int nb, bool isStart = false) override;
    /// Balls that were delivered: the count goes up one by one.
    Task<> RemplissageRapideAsync(int nbAvant, int nbApres, Action<> onComplete);

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;
    /// The eater that throws balls in, and the way between the two: as they fly, it is not seen.
    virtual void SetMangeur(Ref<MangeBille> mangeur, Ref<TrajetBille> trajet);

protected:
    // What its kinds differ in: where balls lie. A ball that moves there is another one than the one that will lie there.

    virtual void PrepareStart() = 0;            ///< finds their places
    virtual std::vector<Vec3> Places() const = 0;  ///< in parentBilles, in the order in which they fill
    virtual Task<> Remplissage(Ref<BilleCoinPusher> bille, int place) = 0;  ///< moves a ball there
    /// Opens up: so many balls move to the exit, and each goes to OnBilleVidage.
    virtual void PlayVidageAccu(int nb, bool isTuto) = 0;
    virtual Task<> AnimMangeBille();  ///< a ball comes from the eater to where Remplissage begins
    virtual Task<> BilleMangeBille(Ref<BilleCoinPusher> bille) { co_return; }  ///< it has landed

    void OnBilleVidage(Ref<BilleCoinPusher> bille);
    Task<Ref<BilleCoinPusher>> BilleDuMangeur();  ///< the one that the eater throws, as it leaves him
    Ref<BilleCoinPusher> Rentrer();  ///< a ball behind the glass, as large as outside at first
    void Reposer(int nb) { MachineCoinPusher::Reposer(nb, Places(), parentBilles); }

    Ref<SceneObject> parentBilles;
    Ref<MangeBille> mangeBille;

private:
    Task<> Entrer(EtapeBille etape, Action<> onComplete);
    Task<> Recevoir(EtapeBille etape, Action<> onComplete);
    Task<> Placer(Ref<BilleCoinPusher> bille, int nb);
    Task<> OnActivationChemin(EtapeBille etape);
    Task<> Tutoriel(EtapeBille etape);
    Task<> PorterParPilier(EtapeBille etape, Ref<BilleCoinPusher> bille);
    void AnnoncerVidage(const EtapeBille& etape);
    Task<> Vider(EtapeBille etape);
    void OnCompleteVidage();

    Ref<CheminAccu> CheminDe(const EtapeBille& etape) const;
    /// Of each way after the step; as they are when it does not tell all.
    std::vector<int> EtatsApres(const SequenceAccu& etape) const;
    class Chute;  ///< a ball is on its way to its place
    void Constater(const SequenceAccu& etape);

    // Built into the level

    Ref<TrajetBille> trajetVidage;
    Ref<Repartiteur> repartiteurVidage;
    std::vector<Ref<CheminAccu>> cheminsAccu;
    Ref<CheminAccu> cheminsAccuMort;      ///< puts all lamps out
    Ref<AnimationAccu> animationAccu;
    Ref<SceneObject> posBilleMangeBille;  ///< at which the eater aims
    Ref<AnimeFromTo> animeJumpBille;
    Ref<FlechesTuyau> flechesSortie;
    int tutoAccu = -1;                    ///< which of the tutorial's accumulators it is
    bool animVidageDirect = false;        ///< it opens as soon as the last lamp is lit
    bool animCheminVidageAutoriseTuto = true;  ///< the last lamp shows itself when the tutorial tells of it

    std::vector<int> _etatChemins;  ///< 1 for a lamp that is lit
    int cntBillesRemplissage = 0;   ///< balls on their way to their place
    bool vidageTermine = true;      ///< no emptying waits to begin
    bool ouvert_ = false;           ///< its balls run out: a ball that comes waits
    int nbBillesVidage = 0;         ///< balls that have not arrived below
    Signal vidageDemande_, vidageLivre_;
    Action<> finVidage_;
};
