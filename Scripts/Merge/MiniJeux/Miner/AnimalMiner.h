#pragma once
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "engine/math/Curve.h"

class SortingGroup;
class Waypoints;

/// Walks to and fro on its path, or round and round. It may carry gifts, which the claw takes one by one; only then can
/// it be caught itself. The places of its gifts link to its own.
class AnimalMiner : public ItemMiner {
    COMPONENT(AnimalMiner)
public:
    void SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) override;
    void SetKdoAnimal(ItemMiner& kdo);
    void CallActionMerge(bool aimantee) override;
    void SetPositionAttraped(bool aimantee) override;
    void ToucherGrapin();  ///< it flinches
    int hasKdo() const { return int(kdoTransporter.size()); }
    void SetLargeur(float largeur);  ///< of its path
    /// Whether the claw can catch it or its gifts. Once it belongs to a game, no zone decides that: only FORCE does.
    void DesactiveTrigger(bool active, bool force);

    void FrameStep() override;

private:
    void MajPrise();  ///< of what it carries: empty, it sends the claw back
    Task<> Sursauter();
    void Placer();

    Ref<Animator> _animator;
    Ref<Waypoints> trajectoire;
    Ref<SceneObject> porte;        ///< where its gifts are
    std::vector<Ref<SceneObject>> tagCollider;  ///< the shapes at which the claw catches it
    Ref<SceneObject> toDesactive;  ///< gone with the last gift
    Curve curve;                   ///< its speed along the path; none: even
    bool rotateAnimal = false;     ///< it looks where it goes
    bool trajectoireBoucle = false;

    std::vector<Ref<ItemMiner>> kdoTransporter;
    float speed = 1, dt = 0, attente = 0, scaleInit = 1;
    float compteurDesactive = 0;  ///< seconds since it was last in an untouchable zone
    bool reverse = false, pauseTrajectoire = false, isDesactiveTrigger = true;
    int sursauts = 0;
};

/// Animals can't be caught while they pass through it.
class ZoneMinerInacessible : public Component {
    COMPONENT(ZoneMinerInacessible)
public:
    void OverlapStayed(const Contact& contact) override;
};

/// Something that grips the claw and shakes it for a while.
class PriseGrapin {
public:
    void Saisir(GrapinMiner& grapin, SceneObject& prise);
    bool Tient() const { return bool(grapin_); }
    bool Secouer(float duree);  ///< each frame; true when it lets go
    Ref<GrapinMiner> Lacher() { return std::exchange(grapin_, nullptr); }

private:
    Ref<GrapinMiner> grapin_;
    Ref<SceneObject> prise_;
    float timer_ = 0;
};

/// A carnivorous plant.
class CarnivoreMiner : public Component {
    COMPONENT(CarnivoreMiner)
public:
    void ToucherGrapin(GrapinMiner& grapin);
    void FrameStep() override;

private:
    Ref<Animator> _animator;
    Ref<SceneObject> gameObjectMove;  ///< its mouth
    PriseGrapin prise;
};

/// Sticks to the claw until it is uprooted, which counts as caught.
class ChampignonMiner : public ItemMiner {
    COMPONENT(ChampignonMiner)
public:
    void ToucherGrapin();
    void FrameStep() override;

private:
    Task<> DeracineChampignon();
    Ref<Animator> _animator;
    Ref<SceneObject> gameObjectMove;
    Ref<SceneObject> debris;
    PriseGrapin prise;
};
