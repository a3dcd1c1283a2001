#pragma once
#include "Scripts/PhysicsAnimation/PasVisible.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CrochetAimanteMiner;
class CrochetMiner;
class ItemMiner;
class SortingGroup;
class SpriteRenderer;

/// The claw below its crank. It swings like a pendulum; thrown, it runs out along its cable until it meets something or
/// the cable ends, and winds back at the speed that its load allows. It hangs along its pivot's -x axis.
class GrapinMiner : public AsyncBehaviour {
    COMPONENT(GrapinMiner)
public:
    static bool pauseMiner;  ///< the claw game's own pause
    static bool EnPause();   ///< the clock, the claw and all creatures hold still

    // For its game

    void Preparer();  ///< closed, at rest, with nothing caught
    void LancerGrapin();
    void SuperForce(bool active);
    void ModePinceAimante(int mode);  ///< 0 to 2: how far it draws things to itself
    int TypePinceAimente() const { return typePince; }
    Ref<ItemMiner> Relacher();  ///< what it has brought up, or none

    Action<> onEnroule;     ///< it begins to wind, with something in it or empty
    Action<> onRemonte;     ///< it is back at its crank
    Action<bool> onVisee;   ///< it points at something that can be caught, or no longer
    Action<bool> onFeu;     ///< it burns, or no longer
    Action<int> onRamasse;  ///< this object counts as brought up, without the claw

    // For what it meets

    void ItemAttraper(ItemMiner& item);
    void TouchedObstacle();  ///< back up
    void PauseGrapin(bool active, int index);  ///< held, or let go; INDEX: an object that this uprooted, or -1
    void TournerGrapin(const Vec3& vers);      ///< it bites there; let go, it hangs straight again
    void PositionGrapin(const Vec3& pointe);   ///< its tip goes there, and the cable with it
    void GrapinEnFeu(bool active);
    Vec3 CheckPincePosApres(float seconds) const;  ///< where its tip will be if it runs on
    const SceneObject& GetMilieuCrochet() const { return *boutCrochet; }
    SceneObject& Crochet() const { return *crochet; }

    bool HasCatchedItem() const { return catchItem; }
    bool isRemonteGrapin() const { return remonterGrapin; }
    bool hasLanceGrapin() const { return lancerGrapin; }
    bool Descend() const { return descendreGrapin && !pauseGrapin && !catchItem; }  ///< only then it meets things
    bool EstTenu() const { return pauseGrapin; }
    bool isEnSuperForce() const { return enSuperForce; }
    bool EnFeu() const { return grapinEnFeu; }

    void FixedStep() override;
    void FrameStep() override;

private:
    void Avancer(float dt);
    void Derouler(float dt);
    void Balancer(float dt);
    void SetCable(float hauteur);
    void Remonter();

    void CheckItemRamassable();
    void Viser(const Ref<ItemMiner>& item);
    void MajLongueurVisee(float longueur);

    Ref<SceneObject> parentGrapin, crochet, boutCrochet, parentItem;
    Ref<SpriteRenderer> pinceToScale, renduVisee;
    Ref<SortingGroup> sortingGroupGrapin;
    Ref<CrochetMiner> crochetMiner;
    Ref<CrochetAimanteMiner> crochetAimante;
    float debutTailleCable = 0.5f, tailleCable = 1, posCrochet = -1, maxXGrapin = 8;
    float minZ = 30, maxZ = 150;  ///< degrees, read back from 0 to 360: on one side of 0
    Vec3 rotation{0, 0, 95};      ///< degrees a second, in the middle of its way

    float cable = 0, vitesseGrapin = 0, timerFeu = -1;
    PasVisible pas;
    float prise = 0;  ///< seconds for which it still closes on what it has caught
    int typePince = 0;
    bool reverse = false, lancerGrapin = false, descendreGrapin = false, remonterGrapin = false, pauseGrapin = false;
    bool catchItem = false, grapinEnFeu = false, enSuperForce = false;
    Ref<ItemMiner> itemMinerAttraper, itemVise;
};
