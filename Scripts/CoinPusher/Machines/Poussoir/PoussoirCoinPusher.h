#pragma once
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Poussoir/HelpersPoussoirPyramide.h"

class AnimationTaupePoussoir;
class Repartiteur;
struct SequencePoussoir;

/// The pusher tray. Each ball that comes is pushed among the others; those that fall off roll on to a distributor. Between
/// launches, while its level is on the screen, the pusher strokes by itself and nudges the first balls.
class PoussoirCoinPusher : public MachineCoinPusher {
    COMPONENT(PoussoirCoinPusher)
public:
    using Grille = HelpersPoussoirPyramide::Grille;

    void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) override;
    void SetParam(const Json& param) override;
    void Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) override;
    void InitMachine(const Grille& tableauBilles);

    // Between launches

    void StartAnimationPoussoir();
    void StopAnimationPoussoir() { IsAnimePoussoirActive = false; }  ///< after the stroke under way

    bool isBillePlayingPoussoir() const { return bool(enCours_); }  ///< not used yet
    /// Column and row of ball NUMBILLE + 1; -1 -1 when it is not there.
    std::pair<int, int> GetPositionBille(int numBille) const;

    // For trying it out

    void PoussoirModeStepByStep();
    void PoussoirModeNormal();
    void StepSequenceBille();
    void DebugPoussoir();

    void Created() override;
    void Started() override;

private:
    /// A step that is being played: what it counts belongs to it alone, as the next ball may arrive meanwhile.
    struct Poussee {
        EtapeBille etape;
        Action<> onComplete;
        Ref<BilleCoinPusher> billeIn;
        int aSortir, aLivrer;  ///< balls that have not left the tray yet, or not arrived below
        bool complete = false;

        const SequencePoussoir& Sequence() const;
    };
    using EtapePoussee = std::shared_ptr<Poussee>;

    Task<> Entrer(EtapeBille etape, Action<> onComplete);
    Task<> Mouvoir();  ///< plays the step that waits, then strokes, as long as there is something to do
    Task<> Pousser(EtapePoussee poussee);
    Task<> Coup();
    void ActionPoussoir(const EtapePoussee& poussee, MouvementPoussoir mouvement);
    void OnBilleVidage(const EtapePoussee& poussee);
    void OnFinVidage(const EtapePoussee& poussee);
    void SequenceComplete(const EtapePoussee& poussee);
    void Finir();

    void CreerBilles();
    float Repos() const { return -tailleBille * float(decalageInit); }

    Ref<SceneObject> poussoir, _parentBilles;
    Ref<AnimationTaupePoussoir> _animationTaupePoussoir;
    Ref<Repartiteur> repartiteurVidage;
    Ref<TrajetBille> trajetVidage;

    float tailleBille = 0.094f, decalageLigne = -0.5f;
    float vitesseGlobale = 0.35f;       ///< seconds a move
    float vitessePoussoirIdle = 0.35f;  ///< seconds a unit
    int nbBillesMax = 15;
    int decalageInit = 3;  ///< balls between the resting pusher and the first column
    int sortieX = -1;      ///< with the two below: a funnel of its own
    std::string sortieBilles;
    std::vector<float> sortieDecalage;

    Ref<HelpersPoussoirPyramide> rejeu_;
    HelpersPoussoirPyramide::Billes listeBilles;
    Grille tab;               ///< as the server last gave it
    Grille TableauDesBilles;  ///< as it is now
    EtapePoussee enAttente_, enCours_;
    int aJouer_ = 0;          ///< steps that are not over
    bool bouge_ = false;
    bool IsAnimePoussoirActive = false;
};
