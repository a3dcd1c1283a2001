#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"

class FlechesTuyau;
class SortingGroup;

/// Where the balls of a launch end. The overlay darkens the level meanwhile; such a machine stands above it, with the pipe
/// that leads there.
class MachineFinale : public MachineCoinPusher {
    COMPONENT(MachineFinale)
public:
    void AllumerTuyau(bool active);  ///< that pipe
    virtual void ResetFleches();

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;
    void Created() override;

protected:
    /// Above the overlay, both what lies behind its balls and what lies before them.
    void Elever(bool active);
    void TracerSortie();  ///< lays the lines of its exit pipe
    /// Rolls a ball there, above the machine; VITE: others wait for it.
    Task<> Rouler(Ref<TrajetBille> trajet, Ref<BilleCoinPusher> bille, int order = -1, bool vite = false);
    /// The last ball of a launch that comes here waits until the player has been complimented.
    Task<> FinirGroupe();

    /// Arrows at these places of its exit pipe. Each lights when a ball comes by.
    std::vector<Ref<FlechesTuyau>> flechesTuyau;
    std::vector<int> pourcentageFlechesTuyau;
    Ref<FlechesTuyau> flechesTuyauEntre;  ///< of the pipe that leads here
    int pourcentageFlecheEntre = 39;
    Ref<TrajetBille> trajetSortie;
    float vitesseSortie = 2;  ///< of its balls there, units a second
    Ref<SceneObject> tuyauSortieDerriereBille, tuyauSortieDevantBille;  ///< that pipe, when it is drawn with the machine
    Ref<SceneObject> tuyau, fondtuyau;  ///< what is drawn of a lit pipe before a ball, and behind it
    Ref<SortingGroup> groupeDerriereBille, groupeDevantBille;
    bool firstBille = true;  ///< the next one is the first of this launch

private:
    void Allumer(const Ref<FlechesTuyau>& fleches, const Ref<TrajetBille>& trajet, int pourcentage);
};
