#pragma once
#include <string>
#include <vector>

#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/Sequences/EtapeBille.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/math/Vector.h"

class BilleCoinPusher;
class CompteurInfoBulle;
class CompteurMachine;
class InfoBulleMachine;
class Json;
class NiveauCoinPusher;
class NiveauStaticSO;
class Text;
class TrajetBille;

/// A machine of a pusher level: takes balls, holds them, sends them on. Its id is how launch steps name it: three letters
/// for its kind, and a number.
///
/// Whatever happens, a step calls its completion: one that cannot be played is logged and completed at once.
class MachineCoinPusher : public AsyncBehaviour {
    COMPONENT(MachineCoinPusher)
public:
    bool IsSameId(const std::string& id) const { return _idMachine == id; }

    // Steps of a launch

    /// Plays a step that names this machine, and calls ONCOMPLETE when the level may go on.
    virtual void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) = 0;
    /// The same when several balls come, at the end of a launch.
    virtual void PlayTrajetMultibille(EtapeBille sequenceBille, Action<> onComplete) { PlayTrajet(sequenceBille, onComplete); }
    /// Lets all its balls go to the distributor below. ONCOMPLETE: the last has arrived.
    virtual void PlayVidage(Action<> onComplete) { onComplete(); }
    virtual void BilleArrivee() {}  ///< a ball that it sent has come to the end of its way

    // Its state

    virtual void SetParam(const Json& param) {}  ///< a list, or null when the level sent none
    virtual void SetNumNiveau(int numNiveau);
    void SetNiveau(Ref<NiveauCoinPusher> niveau) { _niveau = std::move(niveau); }
    virtual void InitNbBillesMachine(int nb, bool isStart = false);
    int GetNbBilles() const { return nbBilles; }
    /// The speed with which the last ball reached the machine FROM; -1 when no way leads there.
    float GetSpeedPrecedent(const std::string& from) const;

    // Its bubble

    void HideBulle();
    void FocusGainBille(const std::string& texte, const Action<>& onComplete);
    void EnleverFocusMachine();
    void DisplayCompteurBulle(bool active);

    bool isBillePlaying = false;         ///< one of its balls moves: the level waits with what needs calm
    float tpsAttenteMangeBille = 0.25f;  ///< the level waits no longer when the next ball is going to be eaten
    int NumNiveau = 0;
    int coutBille = 0;  ///< what one ball is worth on this level, in cents

    // Built into the level

    /// Takes what its drawing says of it, and the pipes that leave it, in the order of its exits.
    virtual void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) {}
    void RecupMachineFin();  ///< tells its ways that they end here, when they lie below it; not used yet

    std::string _idMachine;
    std::vector<Ref<TrajetBille>> _trajetBilles;      ///< ways that end here
    std::vector<Ref<TrajetBille>> _trajetsPrecedent;  ///< ways that end at the machines from which balls come
    Shared<NiveauStaticSO> _niveauStaticSo;
    Ref<BilleCoinPusher> trBille;  ///< what its balls are copied from

protected:
    /// While one lives, a ball of the machine moves.
    class EnMouvement {
    public:
        explicit EnMouvement(MachineCoinPusher& machine) : machine_(machine) { machine.isBillePlaying = ++machine.enMouvement_ > 0; }
        ~EnMouvement() { machine_.isBillePlaying = --machine_.enMouvement_ > 0; }
        EnMouvement(const EnMouvement&) = delete;

    private:
        MachineCoinPusher& machine_;
    };

    /// Shows what it holds: how much that is worth. The counter rolls there unless ISSTART.
    virtual void MajTextBilles(bool isStart = false);
    void EcrireNombre(const std::string& apres = {});  ///< how many balls, instead
    /// One of many leaves: shown at once, as a counter that rolls would start anew with each.
    void UneDeMoins();

    /// The way that brings a ball from there, or none. Two may lead from one machine to lamps of an accumulator.
    Ref<TrajetBille> TrajetDe(const std::string& from, int chemin = -1) const;
    /// A ball of its own that does not roll, below itself or DANS. There are as many as were needed at once.
    Ref<BilleCoinPusher> GetBilleLibre(Ref<SceneObject> dans = {});
    /// Shows so many balls that lie still, at these places in DANS.
    void Reposer(int nb, const std::vector<Vec3>& places, const Ref<SceneObject>& dans);
    std::vector<Ref<BilleCoinPusher>> billesAuRepos;
    /// For a step that it cannot play.
    void Passer(const EtapeBille& sequence, const char* pourquoi, const Action<>& onComplete);

    int nbBilles = 0;
    bool canLanceBille = true;  ///< off while the next step has to wait
    float attenteFinIncrementeRepartiteur = 0.2f;  ///< from the last ball that an emptying delivered until its step ends
    Ref<NiveauCoinPusher> _niveau;
    Ref<Text> _nombreBilles;
    Ref<CompteurMachine> _compteurMachine;
    Ref<InfoBulleMachine> infoBulleMachine;
    Ref<CompteurInfoBulle> compteurBulle;

private:
    std::vector<Ref<BilleCoinPusher>> listeBilles;
    int enMouvement_ = 0;
};
