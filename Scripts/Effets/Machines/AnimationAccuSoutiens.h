#pragma once
#include "Scripts/Effets/Machines/AnimationAccu.h"

class LevierPoser;

/// Each way has a support that a ball knocks down; all come up again when the accumulator has emptied. A figure may react
/// to the ways, above all to the dead one, in as many of its states as it has.
class AnimationAccuSoutiens : public AnimationAccu {
    COMPONENT(AnimationAccuSoutiens)
public:
    void TestDernierSoutient();  ///< shows the supports for these states of the ways, to try them

protected:
    void Montrer() override;
    Task<> Bouger(int chemin, int etat);       ///< knocks one down, or lets it up
    Task<> Remonter(float pause);              ///< all, one after the other
    Task<> RemonterLibres(Etats etats, float pause);  ///< those whose way is free again
    bool JouerMort(const char* etat);          ///< false when the figure does not know it

    std::vector<Ref<Animator>> animSoutiens;
    Ref<Animator> animatorMort;

private:
    void Poser(const Etats& etats);

    Etats testDernierSoutient;
};

/// The lever lies on a support, until it drops to open.
class AnimationAccuLevier : public AnimationAccuSoutiens {
    COMPONENT(AnimationAccuLevier)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override { Fermer(); }
    void FrameStep() override;

protected:
    void Montrer() override;

private:
    Task<> Fermer();

    LevierAccu levier;
    std::vector<Ref<SceneObject>> trLevierAide;  ///< with each support: how the lever lies on it
    Vec3 rotationInit;
    float remonterLevier = 0.15f, delayLevierDescendVidage = 0, attenteRemonteSupport = 0.15f, delayRemonteLevier = 0;
    float rotationResetAnim = -1;                ///< from which it closes; -1: from where it is
    int animSoutienActuIddle = -1;               ///< the support that it lies on
};

/// The lever rests on all supports by itself.
class AnimationAccuLevierBouge : public AnimationAccuSoutiens {
    COMPONENT(AnimationAccuLevierBouge)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override { Fermer(); }

protected:
    void Montrer() override;
    virtual Task<> Fermer();

    Ref<LevierPoser> levierPoser;
    float delayVidage = 0.3f;
};

/// The same, with a figure at the dead way.
class AnimationAccuMortLevierBouge : public AnimationAccuLevierBouge {
    COMPONENT(AnimationAccuMortLevierBouge)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationCheminMort(Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;

protected:
    Task<> Fermer() override;
    virtual Task<> SetImgCheminAsync(int etat);  ///< it reacts to a ball on another way
    virtual void SetImgIddle() { JouerMort("mort_iddle"); }

    float delayAnimMortCheminIddle = 0.2f;

private:
    Ref<SRMovieClip> effetMort;
    bool playAnimMortActifApresVidage = false;
    float delayAnimSoutientMort = 0.2f, delayAnimSoutientVidage = 0.2f;
};

/// The figure is an octopus, which changes its face.
class AnimationAccuMortLevierBougePieuvre : public AnimationAccuMortLevierBouge {
    COMPONENT(AnimationAccuMortLevierBougePieuvre)
protected:
    Task<> SetImgCheminAsync(int etat) override;
    void SetImgIddle() override;

private:
    Ref<SpriteRenderer> rendererImg;
    Shared<Sprite> imgIddle, imgSetChemin;
};

/// A lever of its own opens it; the figure decides when the supports may come up.
class AnimationAccuSoutientChacun : public AnimationAccuSoutiens {
    COMPONENT(AnimationAccuSoutientChacun)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationCheminMort(Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override { Fermer(); }
    void CanSoutientMort() { canSoutientMort = true; }  ///< called by the clip of the figure's "mort_actif"

protected:
    virtual void SetImgChemin(int etat) { JouerMort("mort_chemin"); }
    virtual void SetImgIddle() { Reposer(0.5f); }
    virtual void AnimCheminMort() {}
    virtual void AnimFinVidage() {}  ///< the lever is open
    virtual Task<> RemonterApresMort(Etats etats) { co_await RemonterLibres(etats, 0.1f); }
    Task<> Reposer(float delai);

private:
    Task<> Fermer();
    Task<> AttendreMort();

    LevierAccu levier;
    float remonterLevier = 0.15f, delayReset = 0, delayLevierDescendVidage = 0;
    bool playAnimMortActifApresVidage = false;
    bool canSoutientMort = false;
};

/// Its supports come up together.
class AnimationAccuSoutientChacunMexique : public AnimationAccuSoutientChacun {
    COMPONENT(AnimationAccuSoutientChacunMexique)
protected:
    void SetImgIddle() override { Reposer(0.2f); }
    Task<> RemonterApresMort(Etats etats) override;
};

/// The figure is an octopus with a small tentacle.
class AnimationAccuSoutientChacunPieuvre : public AnimationAccuSoutientChacun {
    COMPONENT(AnimationAccuSoutientChacunPieuvre)
public:
protected:
    void SetImgChemin(int etat) override;
    void SetImgIddle() override;
    void AnimCheminMort() override { Jouer(Rentre); }
    void AnimFinVidage() override;

private:
    /// What the tentacle does.
    enum Geste { Repos, Salue, Sort, Rentre };
    void Jouer(Geste geste);
    Task<> JouerPuisRepos(Geste geste);
    Task<> enchaine_;  ///< a gesture that leads back to rest, until another one begins

    Ref<SpriteRenderer> rendererImg;
    Shared<Sprite> imgIddle, imgSetChemin;
    Ref<SRMovieClip> tentacule;
    std::vector<int> gestes;  ///< the picture at which each of the four begins
};
