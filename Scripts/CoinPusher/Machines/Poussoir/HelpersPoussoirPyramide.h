#pragma once
#include <set>

#include "Scripts/CoinPusher/Machines/Poussoir/HelperDropPoussoirPyramide.h"
#include "Scripts/CoinPusher/Sequences/EtapeBille.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/tween/Tween.h"

enum class MouvementPoussoir { AVANCE, RECULE, STOP, FORCE };

/// Plays the server's steps on a pusher tray: the pusher comes forward, the balls give way as the step says, and those that
/// fall roll through a funnel to the exit. Each tray has one.
///
/// The balls lie in a heap: each row is half a ball further left than the one below it. Ball n is the object n - 1.
class HelpersPoussoirPyramide : public AsyncBehaviour {
    COMPONENT(HelpersPoussoirPyramide)
public:
    using Grille = std::vector<std::vector<int>>;  ///< rows of ball numbers from the bottom, from the pusher on; 0 for none
    using Billes = std::vector<Ref<SceneObject>>;

    // Questions about a tray

    static int GetNbBilles(const Grille& tableauBilles);
    /// The column of the ball nearest to the pusher; the largest number on an empty tray.
    static int GetPositionPoussoirMax(const Grille& tableauBilles);
    /// The first free column of the lowest row beyond POSMIN, or -1.
    static int GetPositionTrouBille(int posMin, const Grille& tableauBilles);
    /// The balls up to there, as places in the list of objects.
    static std::vector<int> GetBillesAvantTrou(int posMin, const Grille& tableauBilles);
    static std::vector<Vec2> GetPosBilles(const Grille& tableauBilles, int NbBillesMax);  ///< column and row of each

    static Vec2 GetPosMouve(int mouvement, Vec2 positionAvant);  ///< column and row after one move of a step
    static Vec2 GetPosMouveMultiple(Vec2 positionAvant, const std::vector<int>& mouvements);
    static Vec2 GetPosDrop(int mouvement, Vec2 positionAvant);   ///< after one move in the funnel

    static Vec2 Place(Vec2 cellule, float tailleBille, float decalageLigne);
    /// Puts the tray's balls where they lie, and hides the others.
    static void SetPositionBilles(const Billes& billes, float tailleBille, float decalageLigne, Vec2 origin, const Grille& tableauBilles);

    // Playing a step

    struct Plateau {
        Billes billes;
        Ref<SceneObject> poussoir;  ///< moves along its x
        float tailleBille = 0, decalageLigne = 0;
        Vec2 originBilles;
        float originPoussoir = 0;       ///< where it touches the first column
        float decalagePoussoirInit = 0; ///< how far behind that it rests, in balls
        float tSequence = 0;            ///< seconds a move
        int sortieX = -1;               ///< of a funnel of its own
        std::string sortieBilles;
        std::vector<float> sortieDecalage;
        Action<Ref<SceneObject>> OnBilleVidage;  ///< a ball has come to the exit
        Action<MouvementPoussoir> OnMouvementPoussoir;
    };
    /// BILLEIN is the ball that has just come in: one of the tray's takes its place. Ends when the pusher is back and every
    /// ball that fell has left.
    Task<> PlaySequenceBilles(EtapeBille etape, Ref<SceneObject> billeIn, Plateau plateau);

    // For trying trays out

    int PauseInterSequences = 0;  ///< milliseconds after each part of a step
    bool StepByStep = false;
    int AccelerationDrop = 2;     ///< moves in the funnel during one on the tray
    void Step() { WaitForStep = false; }
    HelperDropPoussoirPyramide entonnoir;

private:
    using Sequence = std::vector<std::pair<int, std::vector<int>>>;  ///< the moves of each ball

    Task<> Attendre();
    bool GestionSequence(const Sequence& sequence, bool force);
    void DoGestionMouvementsSequence(const Sequence& sequence);
    void ExecuteSequenceDrop();
    void DoExecuteSequenceDrop(float duree, float delai);
    void Sortir(int bille);
    SceneObject* Objet(int bille) const;  ///< null for a number that no object has
    Tween MoveBille(SceneObject& bille, Vec2 cellule, float decalageLigne, float duree) const;
    Tween MovePoussoir(float colonne, float duree);

    Plateau plateau_;
    std::vector<Vec2> positions_;  ///< column and row of each ball, also in the funnel
    std::set<int> tombees_;        ///< balls that have fallen and not left yet
    int nbMovePoussoir_ = 0;
    bool PoussoirBouge = false, WaitForStep = false;
    struct Entree {
        Vec2 vers;
        float delai;
    };
    std::map<int, Entree> BilleDropIn;  ///< balls that have just entered the funnel: they go on in one movement
};
