#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class AnimationReserve;
class Repartiteur;
struct CourseBille;

/// Keeps the balls that come, launch after launch, until the server empties it: then all of them roll on to the
/// distributor below. Its kinds differ in where the balls lie, and in how they are let go.
class ReserveCoinPusher : public MachineCoinPusher {
    COMPONENT(ReserveCoinPusher)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetParam(const Json& param) override;
    void InitNbBillesMachine(int nb, bool isStart = false) override;
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;

    void PlayAnimLoup(bool isStart = false);  ///< whoever holds it shut pulls, or rests
    void Enabled() override;

protected:
    // What its kinds differ in

    virtual int PartTire() const = 0;  ///< percent of its places: from so many balls on it is pulled
    virtual void Preparer(const Json& param) {}  ///< the level has said how many places there are
    virtual void Poser(int nb) = 0;    ///< shows so many balls at rest
    /// Why it cannot take a ball that comes along there, or null.
    virtual const char* Refus(const Ref<TrajetBille>& trajet, int nb) const { return nb > 0 ? nullptr : "it names no ball"; }
    /// Brings a ball to where it lies as the last of NB, and counts it. ENROUTE: the launch may go on.
    virtual Task<> Entrer(Ref<TrajetBille> trajet, int nb, Action<> enRoute) = 0;
    virtual bool EntrentEnsemble() const { return false; }  ///< a ball may come while another one is on its way in
    virtual Task<> Ouvrir(int nb) = 0;  ///< lets them go, and calls BilleSort for each one that is outside
    virtual Task<> Refermer() = 0;      ///< the last one has left

    void BilleSort();
    void Compter(int nb) { InitNbBillesMachine(std::max(nb, nbBilles)); }  ///< one lies there; those that come at once may do so in another order
    CourseBille Course() const;  ///< of a ball that comes: faster while a machine above empties
    std::vector<Ref<AnimationReserve>> _animationsReserve;
    int places = 0;  ///< 0 until the level has said it

private:
    Task<> Jouer(EtapeBille etape, Action<> onComplete);
    Task<> Vider(EtapeBille etape);
    void Regler(const Json& param);

    Ref<TrajetBille> trajetVidage;
    Ref<Repartiteur> repartiteurVidage;
    int entrent_ = 0;                ///< balls on their way in
    bool vide_ = false;
    int aSortir_ = 0, aLivrer_ = 0;  ///< balls of an emptying that are still inside, or have not arrived below
};
