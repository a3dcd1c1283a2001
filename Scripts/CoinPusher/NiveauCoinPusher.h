#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/Sequences/EtapeBille.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class AnimationFlechesTuyau;
class MachineBonus;
class MachineCoinPusher;
class MachineSortie;
class MachineTirelire;
class NiveauCommun;
class Repartiteur;
class RepartiteurFin;
class StartMachine;
struct InfoLivraisonAccu;
struct ParamsNiveauCoinPusher;

/// One level of the pusher on the screen. The server has drawn a whole launch; the level replays its steps, each by the
/// machine that it names, and calls back when the last ball is at rest.
class NiveauCoinPusher : public AsyncBehaviour {
    COMPONENT(NiveauCoinPusher)
public:
    // Set-up

    /// After every launch, arrival and purchase: what stays the same does not move. The locked display of level
    /// SKIPNIVEAUDEBLOCAGE stays as it is.
    void InitNiveau(const ParamsNiveauCoinPusher& paramsNiveau, int skipNiveauDeblocage = -1);

    Ref<MachineCoinPusher> GetMachine(const std::string& id) const;
    Ref<MachineTirelire> GetMachineTirelire() const { return machineTirelire; }
    Ref<MachineBonus> GetMachineBonus() const { return machineBonus; }
    Ref<MachineSortie> GetMachineSortie() const { return machineSortie; }
    Ref<StartMachine> GetMachineStart() const { return _startMachine; }
    Ref<RepartiteurFin> GetRepartiteurFin() const;
    Ref<NiveauCommun> GetNiveauCommun() const { return niveauCommun; }
    Ref<SceneObject> GetPosCochon() const;  ///< where the mascot stands

    bool AnimMachineEnCours() const;    ///< a ball moves inside a machine
    bool IsVidageRepartiteur() const;   ///< several balls are on their way: they hurry
    bool HasToCollecteWinBox() const;
    void HideBulleMachine();

    // A launch

    Task<> AnimStartMachine(bool droit);  ///< takes aim, while the server answers
    /// Replays the launch that the server has answered. TUTOLANCEBILLE runs once, after its second step.
    void StartSequence(Action<> onCompleteSequence, Action<> tutoLanceBille = {});
    /// Replays what an emptied win box brought, and calls back where the launch would have.
    void StartSequenceEnCours();
    void TesteSequence(const std::string& seq);  ///< any steps, as JSON text

    // Around launches

    /// The win box still holds balls: offers to empty it, and replays what comes of it.
    void ActionCollecterRepartiteurFin(Action<> onComplete);
    void AnimGainBillesAccu(const InfoLivraisonAccu& info, const Action<>& onComplete);
    void ResetNiveau(bool hasTuto = false);  ///< at rest: arrows lead to the next launch
    void StopAnimationFleche();
    void CacherFleches();
    void AfficherFleches();             ///< now, from the left one on
    void AnimIncrementeStartMachine();  ///< a ball from the level above has arrived
    void StopAimStartMachine();         ///< the last one has
    void PlayMusicWinBox();
    /// Above the dark overlay, with the header behind them.
    void DisplayMachinesOverlay(bool active, bool tuyauGold = true, bool goldEnAvant = true);

    // Ten balls at once

    Task<> AnimMultiplicateur();  ///< turns it on, with a show, when the launcher holds enough
    void EnleverMultiplicateur();  ///< when it no longer does

    // Banner and locked display

    void AfficherInfo(bool start = false, bool isTuto = false);
    void HideInfo(bool desactiveOverlay = true);
    void StopAffichageInfo();
    void SurNiveau(const Action<>& onComplete, const Action<>& stopAffichage = {}, bool desactiveOverlay = true);
    void ForceDeblocage();
    Task<> AnimationDeblocage(int niveau);

    // Built into the level

    void RecupMachinesNiveau();  ///< knows the machines that stand below it; only tests use it yet
    void RecupIdFin();           ///< and these the ways that lie below them; only tests use it yet
    std::vector<Ref<MachineCoinPusher>> _machineCoinPushers;
    Ref<StartMachine> _startMachine;
    Ref<MachineTirelire> machineTirelire;
    Ref<MachineBonus> machineBonus;
    Ref<MachineSortie> machineSortie;
    Ref<NiveauCommun> niveauCommun;
    std::vector<Ref<AnimationFlechesTuyau>> animationFleches;
    int numNiveau = 0;

private:
    // Steps, in NiveauCoinPusher_Rejeu.cpp

    void Commencer(std::vector<EtapeBille> etapes);
    void Avancer();                       ///< plays on from the current step
    Task<> JouerEtape();
    void FinSequence(int rejeu);          ///< a step of that replay is over
    /// FIN, once. Who was to call it and failed is told of, and the launch goes on without him.
    Action<> Assurer(Action<> fin, const std::string& quoi);
    class FinAssuree;
    bool LancerVite();                    ///< the current release and its move, without waiting for them
    Task<> PlaySequenceRepartiteurFast(EtapeBille sr, EtapeBille srout, float delai);
    Task<> Cloturer();
    const SequenceBille* Etape(int index) const;  ///< null past the end

    // Endings, in NiveauCoinPusher_Fins.cpp

    enum Fin { TIRELIRE, SORTIE, JACKPOT };
    struct Paire {
        EtapeBille depart, arrivee;  ///< out of the win box, into the machine
    };
    Task<> JouerFins(int premiere);
    Task<> JouerFin(Fin fin, std::vector<Paire> paires);
    void AllumerTuyau(Fin fin, bool active);

    Task<> BouclerFleches(CancelToken token);
    void OnContinueCollecte();

    float tpsAttente = 0.1f;         ///< seconds between two idle waves
    float tpsLanceBille = 0.2f;      ///< between two balls of an ending
    float tpsAttenSequence = 0.5f;   ///< before the first

    std::vector<EtapeBille> _list;
    int cntSequence = 0;
    int rejeu_ = 0;                  ///< counts replays: completions of an earlier one do nothing
    int aJouer_ = 0;
    bool avance_ = false;
    Action<> _OnFinSequence, onTutoLanceBille;

    /// Releases of one distributor that leave shortly after one another.
    struct FastSequence {
        std::string FastRepartiteur;  ///< empty when none is under way
        int Count = 0, enCours = 0;
    } fast_;

    bool multiplicateurx10Actif = false;
    CancelSource tokenSourceFleche;
};
