#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/Miner/ParamNiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class Animator;
class Collider;
class GrapinMiner;
class MiniDragon;
class MoveAroundCenter;
class Sprite;
class SpriteRenderer;
class Text;

/// What the claw can bring up: gold with its amount, a rock, a float. Others behave in their own way when they are laid
/// out, caught, or hung into the claw.
class ItemMiner : public AsyncBehaviour {
    COMPONENT(ItemMiner)
public:
    static constexpr const char* TAG = "ItemInvader";
    static constexpr int LAYER = 12;  ///< of all that the claw's aiming line meets
    static constexpr float DURATION_AIMANTE = 0.12f;  ///< seconds until it is in the claw, however far the magnet drew it

    virtual void SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin);
    virtual void CallActionMerge(bool aimantee);  ///< caught; by the magnet it flies into the claw
    virtual void SetPositionAttraped(bool aimantee);
    virtual void ItemEnFlamme() {}
    void ChangeToWhite(bool active);  ///< the claw points at it
    void Tenir(bool porte);           ///< an animal carries it: the claw meets the animal instead

    const ResultatMiner& GetTypeMiner() const { return record; }
    float GetPoids() const;  ///< which is the speed at which it comes up
    NumImageLoup Image() const { return NumImageLoup(int(numImage) + taille); }

    ObjetsMiner typeObjet = ObjetsMiner::None;
    bool isObstacle = false;  ///< not aimed at
    int taille = 0;           ///< which of its pictures, for an obstacle
    Ref<MiniDragon> gardien;  ///< burns the claw that reaches for it, while awake

    int _index = -1;  ///< in the level's list
    bool GetIsActif = false, isBurned = false, isAttraped = false;

    void Disabled() override { GetIsActif = !isAttraped; }

protected:
    void Accrocher(const Vec3& local, bool aimantee);

    NumImageLoup numImage = NumImageLoup::Defaut;  ///< of its first picture
    Ref<SpriteRenderer> image;
    std::vector<Shared<Sprite>> images;
    std::vector<float> echelles;  ///< how large each is
    Ref<SceneObject> blanc;
    Ref<Text> textMontant;
    float positionY = -0.3f;      ///< how far below the claw's point it hangs, at its full size
    float poids = 0;

    ResultatMiner record{0, 0, 0, 0, 0, 0, true, false, 0};
    Ref<GrapinMiner> _grapin;
};

/// In a bubble that floats and bursts.
class ItemMinerBulle : public ItemMiner {
    COMPONENT(ItemMinerBulle)
public:
    void SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) override;
    void CallActionMerge(bool aimantee) override;

private:
    Task<> Flotter();
    Ref<Animator> _animator;
    Ref<MoveAroundCenter> moveAround;
};

/// A block of ice around an object. Each hit breaks it one stage further, once all blocks before it have gone.
class GlaceMiner : public Component {
    COMPONENT(GlaceMiner)
public:
    void SetEtatGlacon(int etat, int indexItem);
    bool IsTouched();  ///< it broke one stage further
    void ChangeLastImg();  ///< its object has been taken: what is left lies behind
    bool isEtapeFinal() const { return numEtape + 1 == int(etapesGlace.size()); }
    bool isGlaceFinal() const { return numEtape >= int(etapesGlace.size()); }
    int IndexItem() const { return _indexItemMiner; }

    Ref<GlaceMiner> devant;  ///< the block that must have gone first, or none
    bool isLastBlock = true;  ///< of its stack: its last pieces stay

private:
    void Montrer();
    std::vector<Ref<SceneObject>> etapesGlace;  ///< from whole to broken
    Ref<SpriteRenderer> lastImg;
    int numEtape = 0, _indexItemMiner = -1;
};

/// Frozen. Its place's link is the place before it, between it and the claw.
class ItemMinerGlace : public ItemMiner {
    COMPONENT(ItemMinerGlace)
public:
    void SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) override;
    void CallActionMerge(bool aimantee) override;
    const Ref<GlaceMiner>& Glace() const { return _glaceMiner; }

private:
    Ref<GlaceMiner> _glaceMiner;
};

/// On a pedestal that the big dragon sets on fire. Its place's link is the group that burns together.
class ItemMinerFlamme : public ItemMiner {
    COMPONENT(ItemMinerFlamme)
public:
    void SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) override;
    void CallActionMerge(bool aimantee) override;
    void ItemEnFlamme() override;
    bool PeutBruler() const { return !isBurned && !isAttraped; }

    void FrameStep() override;

private:
    void ResetKdo();
    Ref<SceneObject> parentFlamme, parentSocles;
    Ref<SpriteRenderer> spriteFlamme;
    float timerBurned = 0, tailleFlamme = 0;
};

enum class TypeBonusMiner { Force, Aimantee, Visee };

/// Gives the mascot the super force. The other kinds have no effect.
class ItemMinerBonus : public ItemMiner {
    COMPONENT(ItemMinerBonus)
public:
    TypeBonusMiner typeBonus = TypeBonusMiner::Force;
};
