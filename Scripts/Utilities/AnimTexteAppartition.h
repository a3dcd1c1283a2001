#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class SpriteRenderer;
class Tween;

/// A word of praise or a gain: whenever its object is activated it pops up over a dimmed screen, stays a moment and
/// leaves, followed by two copies. Then the object is inactive again. No template uses it or its three kinds yet.
class AnimTexteAppartition : public AsyncBehaviour {
    COMPONENT(AnimTexteAppartition)
public:
    float MiddleY = 0;           ///< where it shows
    float AlphaOverlay = 0.5f;
    float tApparition = 0.22f, tPause = 0.6f, tDisparition = 0.55f;  ///< seconds
    bool KeepOverlay = false;    ///< the screen stays dimmed
    Ref<SpriteRenderer> SROverlay;
    Ref<SceneObject> Texte, TextePersistance1, TextePersistance2;

    void Created() override;
    void Enabled() override;

protected:
    struct Sortie {
        float elan;               ///< height to which it swings before it leaves
        float suite1, suite2;     ///< seconds by which the copies leave later
        float repos;              ///< height from which they start
    };
    explicit AnimTexteAppartition(const Sortie& sortie) : sortie_(sortie) {}

    virtual void ResetPos();
    virtual Tween Partir(SceneObject& texte, float duration, float delay) = 0;
    virtual void Fini() {}

private:
    Task<> Show();
    const Sortie sortie_;
    Task<> enCours_;
};

class AnimTexteAppartitionEtRepartEnBas : public AnimTexteAppartition {
    COMPONENT(AnimTexteAppartitionEtRepartEnBas)
public:
    AnimTexteAppartitionEtRepartEnBas() : AnimTexteAppartition({2, 0.15f, 0.25f, 2}) {}

protected:
    Tween Partir(SceneObject& texte, float duration, float delay) override;
};

class AnimTexteAppartitionEtRepartEnHaut : public AnimTexteAppartition {
    COMPONENT(AnimTexteAppartitionEtRepartEnHaut)
public:
    AnimTexteAppartitionEtRepartEnHaut() : AnimTexteAppartition({-4.9f, 0.1f, 0.2f, -4.9f}) {}

protected:
    Tween Partir(SceneObject& texte, float duration, float delay) override;
};

class AnimTexteAppartitionEtRepartVersTarget : public AnimTexteAppartition {
    COMPONENT(AnimTexteAppartitionEtRepartVersTarget)
public:
    AnimTexteAppartitionEtRepartVersTarget() : AnimTexteAppartition({2, 0.15f, 0.25f, 2}) {}

    Ref<SceneObject> Target;
    float scaleFinal = 0.22f;  ///< on arrival
    bool animFini = false;

    void Enabled() override;

protected:
    void ResetPos() override;
    Tween Partir(SceneObject& texte, float duration, float delay) override;
    void Fini() override { animFini = true; }
};
