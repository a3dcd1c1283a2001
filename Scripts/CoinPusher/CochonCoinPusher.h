#pragma once
#include <string>
#include <vector>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Models/Joueur/EmotionGrumbo.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/tween/Tween.h"

class SpriteRenderer;

/// How the mascot plays a clip.
struct OptionsAnime {
    bool isTalking = false;  ///< only the idle clips leave the mouth free to talk
    float speed = 1;         ///< until the next request
    bool waitForEndOfPreviousAnimation = false;
    bool isForging = false, isForgeTourne = false, hasAiles = false;
    Action<> onStart{};
    float maxDuration = 0;   ///< a clip that has not arrived after these seconds does not start; 0: it may take its time
};

/// Grumbo, the mascot: one on every figure of it. The newest request wins; the clip that plays goes on until the next one
/// has arrived. Nothing leads back to an idle clip by itself: who wants one asks for it, usually from onComplete.
class CochonCoinPusher : public AsyncBehaviour {
    COMPONENT(CochonCoinPusher)
public:
    // What it does

    /// A clip that loops never completes, and one that is replaced does not either.
    void PlayAnimation(AnimeCochon anime, Action<> onComplete = {}, OptionsAnime options = {});
    /// One emotion after the other, over and over, until something else is asked for.
    Task<> PlaySequenceAnimation(std::vector<EmotionGrumbo> sequences);
    void RunPlaySequenceAnimation(std::vector<EmotionGrumbo> sequences) { PlaySequenceAnimation(std::move(sequences)); }

    void SpeakCochon();  ///< only during an idle clip
    void StopSpeakCochon();

    void DisplayAnimator(bool active);
    void DisplayOmbre(bool active);

    // Where its bubble stands, in the world

    Vec3 GetPosBulle(EmplacementBulle emplacement, bool avecOffset = true) const;
    Vec3 GetPosBulleHaut() const { return GetPosBulle(EmplacementBulle::HAUT); }
    Vec3 GetPosBulleCoteBouche() const { return GetPosBulle(EmplacementBulle::DROIT); }

    // Clips, shared by all figures

    static Task<Shared<AnimationClip>> LoadAnimationClip(AnimeCochon anime);  ///< with its pictures
    static void CleanClips();  ///< drops those that nobody asked for of late
    static std::string GetNomAnime(int index);
    static AnimeCochon GetRandomAnimeCochon();  ///< not used yet

private:
    CancelSource NouvelleDemande(float maxDuration);
    Task<> Jouer(AnimeCochon anime, Action<> onComplete, OptionsAnime options, CancelToken demande);
    Task<> JouerEtape(EmotionGrumbo emotion, bool derniere, CancelToken sequence);
    Task<> JouerUneFois(AnimeCochon anime, bool isTalking, float maxDuration, bool continueAfterEnds);
    void DisplayBoucheNezCochon(AnimeCochon anime, const OptionsAnime& options);

    Ref<Animator> animator;      ///< of what goes on beside the clips: talking, forging, flapping
    Ref<ClipPlayer> clipPlayer;
    Ref<SceneObject> bouche, nez;  ///< they talk in place of the clip's; there may be none
    Ref<SceneObject> mainForge, ailes;
    Ref<SpriteRenderer> ombre;
    Ref<SceneObject> posBulleHaut, posBulleBas, posBulleCoteBouche;
    Vec3 offsetYBulleHaut{0, 0.2f, 0};

    CancellableTask _cancellableTask;    ///< the clip of the last single request
    CancelSource AnimeInfoActu;          ///< the last request, of a single clip or of a sequence
    CancelSource AnimeInfoSequenceActu;  ///< the sequence that runs
    bool isIddle = true, aJoue = false;
    Tween chute;         ///< of the figure, which falls to its place
    Vec3 placeDeChute;
};
