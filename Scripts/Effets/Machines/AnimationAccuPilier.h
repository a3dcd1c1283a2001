#pragma once
#include "Scripts/Effets/Machines/AnimationAccu.h"

class LevierEtPistons;
class LevierEtPistonsVidage;
class LevierPoser;
class NiveauStaticSO;

/// A pillar that leans over once a ball has taken its way.
class AnimPillier : public AsyncBehaviour {
    COMPONENT(AnimPillier)
public:
    Task<> SetPilier(bool isIddle, bool anim);

private:
    Ref<SceneObject> parentCorps, parentBout;
    float rotationCorps = 0, rotationBout = 0;  ///< degrees, leaning
    float tpsRotation = 0.2f;
};

/// A piston with a gear and a light.
class AnimPiston : public AsyncBehaviour {
    COMPONENT(AnimPiston)
public:
    Task<> SetPiston(bool isIddle, bool anim);
    float tpsAnim = 0.2f;

private:
    Ref<SceneObject> parentTige, rouage;
    float posYTigeIddle = -0.082f, posYTigeMort = -0.3104f;
    float rotationRouage = -90;
    Ref<SpriteRenderer> spLumiere;
    Shared<Sprite> lumiereRouge, lumiereVerte;
};

/// Pillars hold the balls back. When the last one leans over, all tilt, and carry its ball along.
class AnimationAccuPilier : public AnimationAccu {
    COMPONENT(AnimationAccuPilier)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override;

protected:
    void Montrer() override;

private:
    void Activer(const Etats& etats);
    std::vector<Ref<AnimPillier>> animsPilier;
    Ref<LevierEtPistons> attente;
    Ref<LevierEtPistonsVidage> vidage;
    Shared<NiveauStaticSO> _niveauStaticSo;
    float tpsVidageTuto = 4;
};

/// A piston for each way; a lever rests on them.
class AnimationAccuPiston : public AnimationAccu {
    COMPONENT(AnimationAccuPiston)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationCheminMort(Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override { Fermer(); }

protected:
    void Montrer() override;

private:
    Task<> Fermer();
    void Liberer();
    std::vector<Ref<AnimPiston>> animsPiston;
    Ref<SRMovieClip> effetMort;
    Ref<LevierEtPistons> attente;
    Ref<LevierPoser> levierPoser;
    float delayVidage = 0.3f;
};
