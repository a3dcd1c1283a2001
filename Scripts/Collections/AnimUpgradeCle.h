#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class AnimCleOffre;
class Animator;
class CochonCoinPusher;
class ItemListTypeCle;
class SOSpritesCles;
class SpriteRenderer;
class SRMovieClip;

/// The forge. While the server is asked, the keys jump into it and the mascot hammers; once it has answered, the new key
/// rises out of it.
class AnimUpgradeCle : public AsyncBehaviour {
    COMPONENT(AnimUpgradeCle)
public:
    /// ITEM: where the keys come from.
    Task<> PlayAnimationAttente(int typeChange, int modeleChange, Ref<ItemListTypeCle> item);
    /// CLEUPGRADE: models of the new keys, by type.
    Task<> PlayAnimationRetour(std::vector<std::vector<int>> cleUpgrade);
    void CacherNouvelle();  ///< it stays until another one flies off in its place
    void Disparition();

    bool canUpgrade = false;  ///< all keys have landed: the new one may come
    const Ref<SceneObject>& GetTrCle() const { return trNewCle; }

    void Destroyed() override { ArreterSon(); }

private:
    Task<> SauterDansForge(Ref<AnimCleOffre> une, int index, Vec3 echelle);
    void EmpilerACote(int index);
    Task<> OnTapeForge();  ///< the clip of the hammer calls it at each stroke
    Task<> MontrerTraits();
    void EteindreTraits();
    void ArreterSon();
    void LeverMarteau(bool active);  ///< the arm that strikes takes the place of the mascot's own
    Ref<AnimCleOffre> GetAnimCleOffre();

    Ref<CochonCoinPusher> cochon;
    Ref<SceneObject> mainForge, mainMarteau;  ///< his arm at rest, and the one that strikes
    Ref<Animator> mainForgeAnimator;
    Ref<SRMovieClip> smoke, fxJaune, fxExplosionJaune, particuleEtoile, glowAnim;
    Ref<SpriteRenderer> glow, sphere;
    std::vector<Ref<SpriteRenderer>> traitLumiere;  ///< streaks, which come one after the other
    Ref<SceneObject> particulesJaune;
    Ref<SceneObject> trNewCle;
    Ref<AnimCleOffre> animCle;            ///< the new key
    Ref<AnimCleOffre> animCleTransforme;  ///< the template of one that jumps in
    Ref<SceneObject> posCleFinalForge;
    std::vector<Ref<SpriteRenderer>> cleCoteForgeStackSP;  ///< the keys piling up beside the forge
    Shared<SOSpritesCles> _soSpritesCles;
    Ref<SceneObject> trBoule, posDepartBoule;  ///< the light in which the new key rises

    float offsetSizeYTraitLumiere = 0.2f;
    float offsetScaleDepart = 0.2f, offsetScaleGros = 0.3f, tpsScaleFinalCle = 0.5f;  ///< how the new key grows
    float tpsRecolteCles = 0.5f, jumpPower = 0.2f, offsetScaleMilieuJump = 0.2f, tpsScaleMilieu = 3;
    float offsetYFinBoule = 1.5f, scaleBouleDepart = 0.2f, scaleBouleFinal = 1, tpsMonteBoule = 0.6f;
    float attenteApresNewCle = 0.5f, attenteAvantFxTransformation = 0.5f, attenteApresFxTransformation = 0.5f;

    std::vector<float> sizeYTraitLumiere;
    bool premierForge = false;
    std::vector<Ref<AnimCleOffre>> _listAnimCle;
    int TypeCleUpgrade = 0;
    int IdxSonLoop = -1;
};
