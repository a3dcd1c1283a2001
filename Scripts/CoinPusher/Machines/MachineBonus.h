#pragma once
#include "Scripts/CoinPusher/GainSlotCP.h"
#include "Scripts/CoinPusher/Machines/MachineFinale.h"

class AnimationGainBonus;
class BoutonSprite;
class FXChenillard;
class InfoBulleGainsJackpot;
class Les3Slots;

/// The jackpot. Each ball rolls through it and back up to the launcher. On levels that have its reels, they spin
/// meanwhile, and stop where the server has said; then what was won is shown.
class MachineBonus : public MachineFinale {
    COMPONENT(MachineBonus)
public:
    bool AnimEncours = false;  ///< the reels' ball is not over yet: others wait

    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override { Jouer(sequenceBille, onComplete, false); }
    void PlayTrajetMultibille(EtapeBille sequenceBille, Action<> onComplete) override { Jouer(sequenceBille, onComplete, true); }
    void SetNumNiveau(int numNiveau) override;
    void SetParam(const Json& param) override { nbBillePasse = 0; }
    void DisplaySurOverlay(bool active) { Elever(active); }

    // The table of what can be won

    void DisplayBulleInfo();                           ///< opens or closes it
    void ForceActionTuto(const Action<>& onClickTuto);  ///< the tutorial waits for a tap on its info button

    // The show of what was won: a mini-game's and an attack's stay until the home view takes over

    void DestroyAnimationGain();
    Task<> DestroyAnimationAttaque();

    // Lights

    void AnimationLumieres();  ///< also when a ball is multiplied
    void AnimationFlechesLumieres();
    void StopFlechesLumieres();

    /// To look at a gain without a launch.
    void TestJackpotBouclier(int nb), TestJackpotAttaque(), TestJackpotBille(int nb), TestJackpotBonus(int type);

    void Destroyed() override { DestroyAnimationGain(); }

private:
    Task<> Jouer(EtapeBille etape, Action<> onComplete, bool multibille);
    Task<> Traverser();                          ///< a ball, without reels
    Task<> Tirer(EtapeBille etape, bool vite);   ///< a ball, with them; faster when it is one of several
    Task<> Revenir(Ref<BilleCoinPusher> bille, bool vite = false);  ///< up to the launcher, which counts it
    Task<> RevenirEnPlus();                      ///< a won one
    void Tourner();                              ///< the turnstile

    Task<> GagnerBilles(std::vector<int> slots, int nombre);
    Task<> Gagner(std::vector<int> slots, std::optional<GainSlotCP> gain);
    Ref<AnimationGainBonus> Montrer(const Ref<AnimationGainBonus>& modele);  ///< none without a home view
    Task<> Attendre(Task<> spectacle);  ///< however it ends
    void EleverTout(bool active);       ///< all machines of the ending
    void Tester(const std::string& etape, const Action<>& onComplete = {});

    Ref<FXChenillard> effetLumieres, flechesLumieres;
    Ref<SceneObject> tourniquet;
    Ref<SceneObject> goJackpot;  ///< all that only levels with reels have
    Ref<InfoBulleGainsJackpot> infoBulleGains;
    Ref<BoutonSprite> btnInfoBulleGain;
    Ref<Les3Slots> jackpot;

    Ref<AnimationGainBonus> animGainBonus;
    bool hasBonus = false;
    int nbBillePasse = 0;  ///< balls without a gain since the last one that had one
    Action<> _onClickTuto;
    bool forceClickTuto = false;
};
