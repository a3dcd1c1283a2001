#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/math/Easing.h"

class Animator;
class MonterDescendre;
class ParticleSystem;
class SRMovieClip;
class SpriteRenderer;

/// What a pinball may give: a bag pops up, the player opens it with the common button, and a ticket comes out and shows
/// its value before it flies off. Number 4 is a ticket and a heart in one, which part.
class AnimTicketFlipper : public AsyncBehaviour {
    COMPONENT(AnimTicketFlipper)
public:
    /// NUMANIM: 0 x1, 1 x2, 2 x3, 3 x10, 4 x10 and a life. The targets are places in the world.
    Task<> ApparitionSachet(int numAnim, Vec3 target, Vec3 targetCoeur, Action<> onComplete, Action<> fadeOverlay);
    Task<> OuvertureSachet();
    Task<> PlayAnimTicket();

    void Started() override;

private:
    // The values

    Task<> AnimTicket_1();
    Task<> AnimTicket_2();
    Task<> AnimTicket_3();
    Task<> AnimTicket_10(bool vie);
    Task<> CouperVie();
    Task<> FinAnimTicket();

    void EclairBlanc(const Action<>& onComplete);
    Task<> Flotter();
    static void Montrer(SceneObject& groupe, Vec3 position);

    Ref<Animator> sachet;
    Ref<SceneObject> posDepart, posAffichage;  ///< where the tickets come from, and where they are shown
    Ref<SceneObject> parentTickets;
    std::vector<Ref<SpriteRenderer>> tickets;  ///< one for each value; the last one is the heart's half
    Ref<SpriteRenderer> ecran_blanc;
    Ref<MonterDescendre> flotteParentTickets;
    Ref<SRMovieClip> glowAnim, glowAnimTarget;
    Ref<ParticleSystem> particulesJaune;
    Ref<SpriteRenderer> grumboSurprise;

    Ref<SceneObject> parentX1, parentX2, parentX3, parentX10;
    Ref<SpriteRenderer> textX1, text1, textX2, text2, textX3, text3;
    Ref<SceneObject> posHorsMachineX3, posFinX3, posFin3;
    Ref<SRMovieClip> glowAnimX3;
    std::vector<Ref<SceneObject>> persistenceX3;  ///< what the sign leaves behind while it moves

    Ref<SpriteRenderer> textX10, text10_1, text10_0;
    std::vector<Ref<SRMovieClip>> fxExplosionX10;
    Ref<SRMovieClip> fxX10;
    Ref<ParticleSystem> particulePiece;

    Ref<SRMovieClip> fxLumiereBleue, fxVieCoupe;
    Ref<SceneObject> trVie;  ///< the heart that flies off
    Ref<SceneObject> glowX10Vie;
    Ref<ParticleSystem> particuleCoeur;
    std::vector<Ref<ParticleSystem>> confetti;

    int _numAnim = 0;
    Action<> _onComplete, _fadeOverlay;
    Vec3 _target, _targetCoeur;
    Vec3 posTicketX10Vie, posTicketX10VieCoeur;
    float tpsMoveAffichage = 0.2f;
    float fadeEcranBlanc = 0.2f;
    Easing easeFadeEcranBlanc = Easing::InCirc;
    float scaleTicketHaut = 1.17f;
    float tpsMoveTicketHaut = 0.2f, tpsMoveTicketTarget = 0.2f, attenteAvantTarget = 0.3f;
    bool finEcranBlanc = false;
};
