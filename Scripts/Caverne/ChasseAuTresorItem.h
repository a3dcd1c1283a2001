#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class ChasseAuTresorItemCle;
class Material;
class SpriteRenderer;
class Text;

/// A card of the treasure hunt's panel: one stage, with a face each for locked, in progress and done. Its place is its
/// upper edge.
class ChasseAuTresorItem : public AsyncBehaviour {
    COMPONENT(ChasseAuTresorItem)
public:
    virtual void InitEtape(const Action<>& actionBtn, bool isTuto) {}
    virtual void MajEtape() {}
    float Hauteur() const { return isTermine ? sizeTermine : isLocked ? sizeLock : sizeEnCours; }

    void Started() override;

protected:
    void Nommer(int numero, int titre, int titreLock);
    void MontrerFace();

    Ref<Text> numEtape, titreEtape, txtAccompli, numEtapeLock, titreEtapeLock;
    Ref<BoutonSprite> btnAction;
    Ref<SceneObject> parentTermine, parentEnCours, parentLock;
    float sizeLock = 1, sizeEnCours = 1, sizeTermine = 1;
    bool isLocked = false, isTermine = false;
};

/// The levels.
class ChasseAuTresorItemPusher : public ChasseAuTresorItem {
    COMPONENT(ChasseAuTresorItemPusher)
public:
    static bool EnCours();  ///< some levels of this stage are still to be reached
    void InitEtape(const Action<>& actionBtn, bool isTuto) override;
    void MajEtape() override;

private:
    Ref<SceneObject> jaugeAvancement;
    Ref<Text> txtJaugeAvancement;
    Ref<BoutonSprite> btnJouerAccompli;
};

/// The treasure map, with the keys that the player has.
class ChasseAuTresorItemMap : public ChasseAuTresorItem {
    COMPONENT(ChasseAuTresorItemMap)
public:
    void InitEtape(const Action<>& actionBtn, bool isTuto) override;
    void MajEtape() override;
    void MajJauge(int nb, bool anim);
    Task<> AnimationMajMap(Action<> onComplete);  ///< the gauge reaches the current stage

private:
    void MajCle();

    Ref<SceneObject> jaugeAvancement;
    Ref<Text> txtJaugeAvancement;
    Ref<SceneObject> posMinEnCours, posMaxEnCours, posMinTermine, posMaxTermine;
    float sizeX = 0.65f;  ///< of a kind of key
    std::vector<Ref<ChasseAuTresorItemCle>> itemsCle;
};

/// The cave of gifts.
class ChasseAuTresorItemCaverne : public ChasseAuTresorItem {
    COMPONENT(ChasseAuTresorItemCaverne)
public:
    void InitEtape(const Action<>& actionBtn, bool isTuto) override;
    void MajEtape() override;
    SceneObject& GetBtn() const;

private:
    bool montree_ = false;  ///< the tutorial leads in: its button is there while it is closed
    Ref<Text> txtGold, txtCamion, txtTitreReview, txtNumReview;
    Shared<Material> grey, normal;
    Ref<SpriteRenderer> camion;
    Ref<SceneObject> goReview, goNormal;  ///< REVIEW: for players who are not shown the cave
};
