#pragma once
#include "Scripts/CoinPusher/Machines/MachineFinale.h"

class SRMovieClip;

/// The exit tray: gathers balls for the next level until there are enough to collect. They fill its slots from the lowest
/// row up, from left to right; those that find none are only counted.
class MachineSortie : public MachineFinale {
    COMPONENT(MachineSortie)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { Recevoir(sequenceBille, onComplete, false); }
    void PlayTrajetMultibille(EtapeBille sequenceBille, Action<> onComplete) override { Recevoir(sequenceBille, onComplete, true); }
    void SetNumNiveau(int numNiveau) override;
    void SetParam(const Json& param) override;
    void InitNbBillesMachine(int nb, bool isStart = false) override;

    /// Sends balls on. ONCOMPLETEBILLE: one has reached the end of the exit pipe. Ends when all have.
    Task<> PlayAnimSortie(int nb, Action<> onCompleteBille);
    void DisplaySurOverlay(bool active) { Elever(active); }

protected:
    void MajTextBilles(bool isStart) override;

private:
    Task<> Recevoir(EtapeBille etape, Action<> onComplete, bool multibille);
    void InitBilles();
    void MontrerBilles();
    void Briller(const Ref<SRMovieClip>& glow, int place);
    Ref<SRMovieClip> GetGlowSortie() const;  ///< one that does not play, or none
    Vec3 Place(int bille) const;             ///< in posDepart

    Ref<SceneObject> posDepart;  ///< the first slot; holds all that lie there
    int h = 5, l = 5;            ///< rows, and slots in each
    float sizeBille = 0.096f, offsetPosYBille = 0.05f;  ///< from slot to slot; rows overlap by so much
    Ref<SRMovieClip> glowAnim;
    std::vector<Ref<SRMovieClip>> glowAnimSortie;
    Vec3 offsetGlow{0.014f, -0.011f, 0};

    std::vector<Ref<BilleCoinPusher>> listBilles;  ///< one for each slot
    int NbBillesPourCollecte = 0;
};
