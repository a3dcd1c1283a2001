#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/data/Event.h"
#include "engine/core/Shared.h"

class Animator;
class Sprite;
class SpriteRenderer;

/// The mole that rides on the pusher of a tray.
class AnimationTaupePoussoir : public AsyncBehaviour {
    COMPONENT(AnimationTaupePoussoir)
public:
    void ActionAvancer();
    void ActionStop();
    void ActionRecule();
    void ActionForce() {}  ///< the balls hold against it
    void ActionVidage();   ///< balls fall off the tray

    void Started() override;

private:
    void Jouer(const char* etat);
    void Allumer(bool devant, bool derriere);

    std::vector<Shared<Sprite>> spritePanique;  ///< the second one is shown while balls fall
    Ref<SpriteRenderer> rendererTaupe;
    Ref<SceneObject> imgTaupe;
    Ref<Animator> animatorTaupe;
    Ref<SceneObject> lumieres, lumiereArriere;
};

/// A flap that balls push open; it falls back slowly.
class TaquetPoussoir : public Component {
    COMPONENT(TaquetPoussoir)
public:
    void SetBilles(std::vector<Ref<SceneObject>> billes, float tailleBilles);  ///< not used yet
    void ClearBilles() { Billes.clear(); }                                     ///< not used yet
    void FrameStep() override;

private:
    Ref<SceneObject> Taquet;
    std::vector<Ref<SceneObject>> Billes;
    float TailleBille = 0;
    float rotationFerme = 60;
    float tailleTaquet = 60;     ///< its reach: balls further away do not touch it
    float LargeurTaquet = 0;
    float maxRotationSpeed = 5;  ///< degrees a second, back
};

/// Hands on what the clips of a mole tell: each method raises the event of that number in its list.
class TaupeAnimationEvent : public Component {
    COMPONENT(TaupeAnimationEvent)
public:
    void LancerIddle(int index) { Lancer(eventsIddle, index); }
    void LancerRamasseGauche(int index) { Lancer(eventsRamasseGauche, index); }
    void LancerRamasseDroit(int index) { Lancer(eventsRamasseDroit, index); }
    void LancerLance(int index) { Lancer(eventsLance, index); }
    void LancerRecule(int index) { Lancer(eventsRecule, index); }

private:
    using Events = std::vector<Event<>>;
    static void Lancer(Events& events, int index);
    Events eventsIddle, eventsRamasseGauche, eventsRamasseDroit, eventsLance, eventsRecule;
};
