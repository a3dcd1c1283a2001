#pragma once
#include "Scripts/Effets/Bonus/GainBonusSymboles.h"

class Animator;
class MoveAroundCenter;
class ParticleSystem;
class SpriteRenderer;
class SRMovieClip;

/// Shields: the symbols that match become a large one, which splits into those that were won. They float, then fly to the
/// shield counter; the object goes with the last one. The mascot's double with a shield stands in for him meanwhile.
class GainBonusBouclier : public GainBonusSymboles {
    COMPONENT(GainBonusBouclier)
public:
    Task<> PlayAnimation(int nbBouclier) override;

    // For the clip of the large shield

    void AfficheBonNbBouclier();
    void SeparationBoucliers() { separation = true; }

    void Created() override { Reset(); }

private:
    void Reset();
    Task<> Lancer(int index);                  ///< the symbol of that reel
    Task<> Flotter(int index, float x);        ///< a shield leaves the large one
    Task<> Recolter(int index);                ///< and flies to the counter
    Task<> AnimRecolte();

    std::vector<Vec3> posInitCartes;  ///< where the symbols stand, by reel
    Vec3 posFinal{1.5f, 4.6f, 0};     ///< where they fly
    std::vector<Ref<SceneObject>> parentsBouclier;  ///< as many as can be shown
    std::vector<Ref<MoveAroundCenter>> moveCartes;  ///< theirs
    Ref<SpriteRenderer> glowFx;
    Ref<ParticleSystem> particleJaune;
    Ref<SRMovieClip> glowAnimRecolte;  ///< at the counter
    Ref<Animator> animator;            ///< the large shield
    Ref<SceneObject> goOne, goTwo;     ///< how many there are
    float rotationZ = -5, posXCartesX2 = 0.86f;
    float tpsScaleFinal = 0.3f, tpsAvantRecolte = 0.7f, tpsAvantFade = 0.25f;
    Vec3 offsetCartesRecolte{1.5f, 1, 0};  ///< they draw back before they fly
    float scaleCartesRecolte = 3.5f, scaleCartesRecolteFin = 1.74f;

    int _nbBoucliers = 0;
    bool premierCarteMilieu = false, separation = false;
};
