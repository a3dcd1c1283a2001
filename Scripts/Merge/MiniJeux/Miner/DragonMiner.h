#pragma once
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "Scripts/PhysicsAnimation/PasVisible.h"

class MonterDescendre2;

/// Gifts that the big dragon burns together. It turns towards them, or where it would have to bow too low, only its flame.
struct ListKdoBrule {
    bool rotateFlamme = false;
    float rotationDragon = 0;  ///< how it stands meanwhile, in degrees
    std::vector<Ref<ItemMinerFlamme>> listKdo;
};

/// The big dragon at the side of its level. Every so often it sets a group of gifts on fire, which then cannot be caught.
/// The claw stuns it; touched twice, or once with the super force, it falls and stays away for a while. It looks along its
/// x axis: at rest to the left.
class DragonMiner : public AsyncBehaviour {
    COMPONENT(DragonMiner)
public:
    void InitDragon(GrapinMiner& grapin) { _grapin = grapin; }
    void AjouterKdo(int groupe, ItemMinerFlamme& kdo);
    void IsTouched();
    bool dragonIsAttacking() const { return isAttacking; }

    // Called by its clip "dragon_attaquz"

    void SetTargetFlamme() { canTargetFlamme = true; }
    void ResetApresAttack() { ResetDragon(); }

    void Created() override;
    void FrameStep() override;

private:
    void ResetDragon();
    Task<> Attack();
    bool ChoisirGroupe();
    Task<> Viser(ListKdoBrule groupe);
    void Tomber();

    Ref<Animator> dragon;
    Ref<SceneObject> parentFlamme;
    float posXEtourdi = 5, tpsEtourdi = 0.5f, rotationEtourdi = -25;
    Vec3 repos;

    std::vector<ListKdoBrule> listKdoBrules;
    Ref<GrapinMiner> _grapin;
    size_t cntKdoBrulle = 0;  ///< the next group
    int cntTouched = 0;
    float timerAttack = 0, timerEtourdi = 0;
    bool isEtourdi = false, isAttacking = false, canTargetFlamme = false;
};

/// Hatches from an egg, spits fire at the claw, and sleeps until it can again. Asleep it can be caught. Its place's link
/// is what it guards.
class MiniDragon : public ItemMiner {
    COMPONENT(MiniDragon)
public:
    void SetObstacle(const ResultatMiner& info, int index, GrapinMiner& grapin, Ref<DragonMiner> dragonMiner, float delayEclosion);
    bool EstOeuf() const { return etatActu == EtatMiniDragon::Oeuf; }
    bool isReadyAttack() const { return pret; }
    void TouchedOeuf();        ///< the claw cracks it
    void ForceReposDragon();   ///< the claw touched it awake, and burns
    void CallActionMerge(bool aimantee) override;

    void FixedStep() override;

private:
    enum class EtatMiniDragon { Oeuf, Dragon };
    void Couver(float dt);
    void DisplayBonOeuf();
    void CasseOeuf();
    void ReadyAttack();
    void ReposDragon();
    void CheckGrapin();
    Task<> LancerBouleFeu(Vec3 point);

    Ref<SceneObject> projectile, bouche, oeuf, dragon, zSleep;
    Ref<Animator> animDragon;
    Ref<MonterDescendre2> monterDescendre;
    Ref<SpriteRenderer> rendererOeuf;
    std::vector<Shared<Sprite>> spriteEclosion;  ///< from whole to broken
    float minDegree = -80, maxDegree = 80;       ///< from the mouth's up direction
    float range = 1.5f, rangeMin = 0.3f;
    bool checkMamanDragon = false;               ///< holds its fire while the big dragon attacks

    Ref<DragonMiner> _dragonMiner;
    EtatMiniDragon etatActu = EtatMiniDragon::Oeuf;
    float timerEclosion = 0, _delayEclosion = 0, timerFeu = 0;
    int cntEclosion = 0;
    bool pret = false;
};

/// A little dragon's fireball.
class ProjectileDragon : public AsyncBehaviour {
    COMPONENT(ProjectileDragon)
public:
    void LanceProjectile(const Vec3& target, float seconds);
    void Desactiver();

    void FixedStep() override { Avancer(pas.FixedStep()); }
    void FrameStep() override { Avancer(pas.FrameStep()); }
    void OverlapBegan(const Contact& contact) override;

private:
    void Avancer(float dt);

    PasVisible pas;
    Vec3 direction, posDepart;
    float speed = 0;
    bool isSent = false;
};
