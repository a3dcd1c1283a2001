#pragma once
#include <optional>
#include <vector>

#include "Scripts/Caverne/EcranTresor.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Shared.h"

class AnimCleOffre;
class ItemMurMap;
class ParticleSystem;
class Sprite;
class SpriteRenderer;
class Text;
class TourneEnBoucle;
enum class ResultatAvanceTresor;

/// The wall of a stage, over the treasure map: each lock takes a key, and the last one opens it. The last stage has a golden
/// door with a single lock.
class EtapeMurMap : public EcranTresor {
    COMPONENT(EtapeMurMap)
public:
    void InitMur(const Action<>& onCompleteEtape);
    void OnNextAction();  ///< offers to put in a key, or to look for one
    void OnCloseEtape() { Taire(); }

    void FrameStep() override;
    void Destroyed() override { envoi_.reset(), termine_.reset(); }  // its memory may outlive it

protected:
    OptionsParole Parole() const override;

private:
    /// What stands around the door, by decor: where door and mascot stand, and how large they are.
    void SetBonDecor();
    void SetActionsBoutique();
    void PreparerPorteGold();
    void AfficherSerrure(int nb);
    void CreerSerrures(int nb);

    // A key: asked for, picked, on its way

    void AvancerTresor();
    void ChoisirCle();
    void Envoyer();
    Task<> OnCompleteAvanceTresor(ResultatAvanceTresor resultat);
    Task<> AnimationInsertKey();
    Task<> EtapeTerminee();
    Task<> AnimLastEtapeTerminee();

    Ref<Text> titreEtape;
    Ref<CochonCoinPusher> cochonMur;
    Ref<SpriteRenderer> fondForeground, fondBackground;
    std::vector<Shared<Sprite>> fondsForeground, fondsBackground;
    std::vector<Vec3> infosMurEtape;     ///< by decor: the door's x, y and scale
    std::vector<Vec3> infosCochonEtape;  ///< by decor: the mascot's x, y and which way he looks
    Ref<SceneObject> minXPos, maxXPos, minYPos, maxYPos;  ///< around the locks
    int nbSerrureMaxX = 3;                                ///< in a row
    float scaleMinSerrure = 0.3f, scaleMinSerrureType2 = 0.3f;
    Vec2 randomRotation{-3, 3}, randomPosY{-0.05f, 0.05f};
    Ref<SceneObject> portePierre, porteGold, serrurePorteGold;
    Ref<SpriteRenderer> glow_gold_door, sr_nez_support;
    std::vector<Ref<SpriteRenderer>> yeux_gold_blanc;
    Ref<TourneEnBoucle> parent_support;  ///< turns while the door opens
    Ref<SceneObject> lumieres_support;
    Ref<ParticleSystem> etincelles;
    Color colorNezSupport{0.5f, 0.5f, 0.5f, 1};
    Ref<AnimCleOffre> cleVolante;
    float scaleCle = 0.3f;

    Action<> _onCompleteEtape, ActionCloseAvant;
    std::vector<Ref<ItemMurMap>> listeSerrure;
    int fondDecor = 0;
    int typeCle = 0, modelCle = 0;
    bool isLastEtape = false, hasKey = false;
    bool cleEnRoute = false;           ///< nothing is offered meanwhile
    bool isKeyDepuisCollections = false;
    Vec3 departCle;                    ///< copied at the pick: the albums are gone when it flies
    float echelleCle = 0;
    std::optional<CouvreEcran> envoi_, termine_;
};
