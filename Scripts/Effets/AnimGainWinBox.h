#pragma once
#include <string>

#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class ParticleSystem;
class SRMovieClip;
class SpriteRenderer;
class Text;

/// The compliment that comes with what a launch wins. Without one on the screen nothing is shown.
class AnimGainWinBox : public AsyncBehaviour {
    COMPONENT(AnimGainWinBox)
public:
    static bool finAnimation;  ///< none shows: machines wait for it

    static Task<> PlayAnimationJackpot(bool multibille = false);
    static Task<> PlayAnimationSortie(bool multibille = false);
    static Task<> PlayAnimationTirelire();
    static void Disparition();  ///< ends it before its time

    void Enabled() override { instance = this; }
    void Started() override;
    void Destroyed() override;

private:
    struct Genre;
    static Task<> Jouer(Genre genre);
    Task<> PlayAnimation(Genre genre, EtapeTuto etape);
    Task<> AnimerTexte(CancelToken token);
    Task<> DisparitionAsync();
    CancelToken Reprendre();  ///< whatever ran ends; what begins now has this token

    static Ref<AnimGainWinBox> instance;

    Ref<SRMovieClip> glow;
    Ref<Text> text;
    Ref<ParticleSystem> confetti;
    Ref<SpriteRenderer> glowJaune, glowVert;
    float fadeJaune = 0.7f, fadeVert = 1;  ///< at which they settle
    float attendApresFlash = 0.1f, alphaFlash = 0.8f, tpsAvantDisparition = 1.5f;

    // The text rises, swells, and settles at its place

    Vec3 posText;
    float offsetYTextDepart = 0, offsetYTextMilieu = 0;
    float scaleTextDepart = 0.5f, scaleTextMilieu = 2, scaleTextPetit = 0.7f;
    float tpsMoveText = 0.5f;

    CancelSource tokenSourceAnim;
    Ref<SpriteRenderer> glowActu;
    float fadeActu = 0;
};
