#pragma once
#include "Scripts/CoinPusher/Machines/MachineFinale.h"

/// The money box, beside the mascot, who eats its balls: each becomes gold, which climbs its pipe to the counter.
class MachineTirelire : public MachineFinale {
    COMPONENT(MachineTirelire)
public:
    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetNumNiveau(int numNiveau) override;
    void SetParam(const Json& param) override;

    /// Above the dark overlay. Its gold pipe is there only when balls of this launch come.
    void DisplaySurOverlay(bool active, bool tuyauGold);
    bool hasSequenceTirelire = false;  ///< they do
    void StartScale();  ///< the value of a ball blinks
    void ScaleGain();   ///< it pulses

    Ref<SceneObject> GetPosCochon() const { return posCochon; }
    Ref<SceneObject> GetPosText() const { return textMontantGold; }  ///< not used yet

    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;
    void Created() override;

private:
    Task<> Manger(EtapeBille etape, Action<> onComplete);
    Task<> Clignoter(CancelToken token);
    void RejoindreLeCompteur();  ///< which is higher on some screens
    void MontrerTuyauGold(bool active);
    void RemplirDe(int billes);

    Ref<SceneObject> posCochon;  ///< where the mascot stands
    Ref<SceneObject> textMontantGold;
    Ref<SceneObject> bec;        ///< its entry pipe ends there, above the mascot's mouth
    Ref<Text> gainParBille, gainParBilleBlanc;  ///< what a ball is worth; the white one for the blink
    std::vector<Ref<SceneObject>> pieces;       ///< the gold in it: more with each ball of a launch
    int piecesAuRepos = 0;
    static constexpr float HAUT_TUYAU = 3.2f;  ///< from this height of the level on the pipe bends to where the counter is
    std::vector<Vec3> trace_;    ///< the gold pipe as it was built

    int nbClignote = 6;
    float tpsEntreClignote = 0.05f, tpsAffichageVert = 0.1f;
    float scalePetit = 0.7f, scaleNormale = 1;
    CancelSource tokenSource;
    int avalees_ = 0;  ///< balls of this launch
};
