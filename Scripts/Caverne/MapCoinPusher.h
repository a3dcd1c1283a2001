#pragma once
#include <optional>
#include <vector>

#include "Scripts/Caverne/EcranTresor.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/math/Curve.h"

class CanonMap;
class CaverneCoinPusher;
class EtapeMap;
class EtapeMurMap;
class InfoNiveauPusher;
class NiveauBloquer;
class SautCochon;
class SpriteSnapScrollControllerVariableSteps;
class Waypoints;

/// The treasure map: the page below the levels. The mascot walks in, runs from stage to stage, and stands before the wall
/// that the player opens next; after the last one he runs to the cart that goes down to the cave.
class MapCoinPusher : public EcranTresor {
    COMPONENT(MapCoinPusher)
public:
    void InitMap();
    void MajMap(int niveau, int skipNiveauDeblocage);

    // Coming and going

    Task<> AffichageMap(bool sameNiveau, Action<> onComplete);
    void AffichageMapDirect(bool sameNiveau, const Action<>& onComplete);
    void AffichageEtapes();
    void OnStopToken();   ///< whatever it was about to show
    void SetBonBouton();  ///< what the common button offers
    void ResetSequenceDialogue();
    Task<> AnimationDeblocage(int niveau);

    // The mascot at its place, and the balls that the last level sends

    bool cochonIsArrived = false;
    void CochonPart();
    Task<> CochonArrive(bool anim);
    void AnimIncrementeBille();
    Task<> AnimationBillesCochon(int nbBilles);

    Ref<InfoNiveauPusher> infoNiveau;

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    OptionsParole Parole() const override;
    void Regarder(bool droite) override;

private:
    void Accueillir();
    void MontrerPorte();

    // From stage to stage

    void OffrirCourse();
    void OnCompleteRun();
    void LancerRunCochon();
    Task<> RunCochon(int etape);
    Task<> DescendreCaverne();

    // The wall of a stage

    void OffrirMur();
    Task<> AfficherMur();
    void RetourMap(const Action<>& onCompleteMur);  ///< none: it was not opened
    void EtapeOuverte();
    Task<> CompleteEtape();

    std::vector<Ref<EtapeMap>> etapesMap;
    std::vector<Ref<Waypoints>> trajetEtapes;  ///< to each stage from the one before, and from the last one to the cart
    Ref<CanonMap> canonMap;
    Ref<SceneObject> hideEtapeMur;  ///< what a wall covers
    Ref<CaverneCoinPusher> _caverneCoinPusher;
    std::vector<Ref<SceneObject>> buissonsCaverne;
    Ref<SpriteSnapScrollControllerVariableSteps> _snapController;
    Ref<SautCochon> sautCochon;
    Curve curveCochon;
    Ref<SceneObject> posArrive, positionCochonDepart;
    Ref<CochonCoinPusher> _cochon;
    Ref<SceneObject> porteFerme, porteOuverte;
    float posMaxYCochonBullePicotBas = 1;  ///< up to there his bubble stands above him
    Vec3 scaleCochon{1, 1, 1};
    float tpsDescenteChariot = 0.5f;

    Ref<EtapeMurMap> etapeMur;
    Ref<NiveauBloquer> niveauBloquer;
    CancelSource tokenAffichage;
    bool isEtapeAfficher = false;   ///< the walls have risen once
    bool isCochonAtEtape = false;   ///< he stands before the current stage
    bool cochonEntreEtape = false;  ///< he stands at the one that he has just opened
    bool isEtape = false;           ///< a wall is open
    std::optional<CouvreEcran> couvre_;  ///< while a stage that was opened falls
    std::optional<RetientFile> file_;    ///< the same
    std::optional<RetientPopups> retient_;  ///< from a wall's opening until the map stands again
};
