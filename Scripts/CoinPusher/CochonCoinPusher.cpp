/*
 * Plays the mascot's clips, one at a time or as a sequence that repeats, and keeps mouth, nose,
 * wings and forge in step with them. A request cancels the one before it, loads its clip and atlas
 * in a coroutine and then looks at its token again, since a newer request may have come during the
 * load. Single clips and the steps of a sequence share AnimeInfoActu and _cancellableTask; a
 * sequence also has AnimeInfoSequenceActu, which outlives its steps. The loaded clips lie in a
 * cache common to all figures, which is cleaned some time after a request.
 */
#include "Scripts/CoinPusher/CochonCoinPusher.h"

#include <map>

#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/anim/Animator.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CochonCoinPusher, AsyncBehaviour) {
    REQUIRED(animator);
    REQUIRED(clipPlayer);
    FIELD(bouche);
    FIELD(nez);
    REQUIRED(mainForge);
    REQUIRED(ailes);
    REQUIRED(ombre);
    REQUIRED(posBulleHaut);
    REQUIRED(posBulleBas);
    REQUIRED(posBulleCoteBouche);
}

namespace {

/// By AnimeCochon: the clip, and the number of the atlas that holds what the mascot has with it.
constexpr struct {
    // The value of AnimeCochon is the index, so both lists must keep the same order: an entry put
    // into just one of them shifts all that follow.
    const char* clip;
    int atlas;
} ANIMES[] = {
    {"cochon_iddle", 1}, {"cochon_marche", 3}, {"cochon_back_view", 7}, {"cochon_ouvre_bouche", 3},
    {"cochon_dance", 3}, {"cochon_run", 4}, {"cochon_jump_debut", 7}, {"cochon_jump_fin", 7},
    {"cochon_jump_descente", 7}, {"cochon_jump_monter", 7}, {"cochon_caisse", 6}, {"cochon_bobine", 2},
    {"cochon_bille_x2", 2}, {"cochon_bille_x3", 1}, {"cochon_bille_x10", 2}, {"cochon_mignon", 6},
    {"cochon_cards", 6}, {"cochon_colere", 6}, {"cochon_colere_parle", 4}, {"cochon_jumping_bumper", 8},
    {"cochon_tombe", 4}, {"cochon_superman_sport", 4}, {"cochon_roue", 4}, {"cochon_rotate_transformation", 1},
    {"cochon_iddle_superman", 10}, {"cochon_manivelle_tourne", 10}, {"cochon_manivelle_tourne_essoufle", 10},
    {"cochon_manivelle_tourne_superman", 10}, {"cochon_bille_x20_iddle", 2}, {"cochon_bille_x20_ecrase", 2},
    {"cochon_run_fast", 3}, {"cochon_iddle_forge", 9}, {"cochon_mange", 1}, {"cochon_commercant", 1},
    {"cochon_boite_iddle", 5}, {"cochon_boite_run", 5}, {"cochon_kiss", 8}, {"cochon_rigole", 7},
    {"cochon_photo", 3}, {"cochon_livreur", 3}, {"cochon_dodo", 7}, {"cochon_lunette", 9},
    {"cochon_jongle_jeton", 7}, {"cochon_pleure", 8}, {"cochon_boite_jump", 5}, {"cochon_pot_jeton", 7},
    {"cochon_1_jeton", 1}, {"cochon_2_jeton", 1}, {"cochon_magicien", 8}, {"cochon_musicien", 11},
    {"cochon_vol_iddle", 11}, {"cochon_vol_furieux", 11}, {"cochon_triste", 13}, {"cochon_peur", 12},
    {"cochon_tire_langue", 11}, {"cochon_mascotte", 13}, {"cochon_bumper", 12}, {"cochon_muscu", 12},
    {"cochon_larmes", 12}, {"cochon_magic", 11}, {"cochon_essoufle", 11}, {"cochon_lance_bille", 13},
    {"cochon_ferme_bouche", 3}
};

// Its share in the clip keeps the clip alive between requests, until CleanClips finds the time too
// old.
struct CachedAnimationClip {
    Shared<AnimationClip> clip;
    double lastUsedTime;
};
std::map<std::string, CachedAnimationClip> animationCache = AtLoad(animationCache);

constexpr float CACHE_EXPIRATION_DELAY = 10;

bool EstIddle(AnimeCochon anime) {
    return anime == AnimeCochon::Iddle || anime == AnimeCochon::IddleSuperman || anime == AnimeCochon::IddleForge;
}

// Holds the source of its own request, so a timer that runs out late cannot cancel a newer one.
Task<> Expirer(CancelSource demande, float delai) {
    co_await Seconds(delai);
    demande.Cancel();
}

}  // namespace

// Clips

std::string CochonCoinPusher::GetNomAnime(int index) {
    // An index outside the table, such as -1, gives the first clip.
    return ANIMES[index >= 0 && index < int(std::size(ANIMES)) ? index : 0].clip;
}

AnimeCochon CochonCoinPusher::GetRandomAnimeCochon() { return AnimeCochon(Random::Range(0, int(std::size(ANIMES)) - 1)); }

Task<Shared<AnimationClip>> CochonCoinPusher::LoadAnimationClip(AnimeCochon anime) {
    SetTimeout::Add(&CochonCoinPusher::CleanClips, CACHE_EXPIRATION_DELAY);
    std::string path = "CochonAnimes/Cochon/" + GetNomAnime(int(anime));
    // Outside the table it is atlas 1, which belongs to the first clip, as GetNomAnime falls back
    // on that one. A negative value becomes huge as size_t and fails the test too.
    int atlas = size_t(anime) < std::size(ANIMES) ? ANIMES[size_t(anime)].atlas : 1;
    AtlasLoader::PreloadAtlasPig(atlas);
    Shared<AnimationClip> clip = AnimationClip::Named(path);
    if (!clip) co_return clip;
    // Asking again renews the time. The entry is made before the wait for the atlas, so the cache
    // already holds the clip during it.
    animationCache[path] = {clip, Time::Now()};
    while (AtlasLoader::IsAnimationPigLoading(atlas)) co_await NextFrame();
    co_return clip;
}

void CochonCoinPusher::CleanClips() {
    // The half second makes up for timers that are not exact: a cleaning asked for at 100 runs at
    // about 110 and drops what was last used up to 100.5. A clip asked for again at 105 stays.
    double limite = Time::Now() - CACHE_EXPIRATION_DELAY + 0.5;
    if (std::erase_if(animationCache, [=](const auto& entry) { return entry.second.lastUsedTime <= limite; }))
        GameController::UnloadUnusedAssets(false, 0);
}

// One clip

CancelSource CochonCoinPusher::NouvelleDemande(float maxDuration) {
    AnimeInfoActu.Cancel();
    AnimeInfoActu = CancelSource(*this);
    // The timer and the caller get copies of this source, which still stand for this request when
    // AnimeInfoActu has moved on to the next.
    if (maxDuration > 0) Expirer(AnimeInfoActu, maxDuration);
    return AnimeInfoActu;
}

void CochonCoinPusher::PlayAnimation(AnimeCochon anime, Action<> onComplete, OptionsAnime options) {
    // Otherwise the next step of a running sequence would take the figure back. The steps call
    // NouvelleDemande themselves and so do not end their own sequence.
    AnimeInfoSequenceActu.Cancel();
    Jouer(anime, std::move(onComplete), options, NouvelleDemande(options.maxDuration));
}

Task<> CochonCoinPusher::Jouer(AnimeCochon anime, Action<> onComplete, OptionsAnime options, CancelToken demande) {
    Shared<AnimationClip> clip = co_await LoadAnimationClip(anime);
    // Overtaken or out of time during the load: the figure stays as it is. After this point the
    // token is not asked again, so maxDuration does not cut a clip that plays.
    if (demande.IsCancelled()) co_return;
    _cancellableTask.Cancel();
    // What the figure does before the first request never ends.
    const bool attend = std::exchange(aJoue, true) && options.waitForEndOfPreviousAnimation;
    // While it waits, the figure still shows the clip before, so the change of mouth, wings and
    // forge is handed on as apresAutre.
    if (!attend) DisplayBoucheNezCochon(anime, options);
    animator->speed = options.speed;
    // When no clip was found, onStart is still called but onComplete is not.
    if (!clip) {
        options.onStart();
        co_return;
    }
    Action<> apresAutre(this, [this, anime, options] { DisplayBoucheNezCochon(anime, options); });
    _cancellableTask = AnimatorExtensions::PlayAsyncCancellable(clipPlayer, clip, onComplete, attend, apresAutre, options.onStart);
}

void CochonCoinPusher::DisplayBoucheNezCochon(AnimeCochon anime, const OptionsAnime& options) {
    // Kept for SpeakCochon, which is called later and does not know the clip.
    isIddle = EstIddle(anime);
    mainForge->SetActive(anime == AnimeCochon::IddleForge);
    ailes->SetActive(options.hasAiles);
    animator->SetBool("isForgeTape", options.isForging);
    animator->SetBool("isForgeTourne", options.isForgeTourne);
    animator->SetBool("isTalking", options.isTalking && isIddle);
    if (bouche) bouche->SetActive(isIddle);
    if (nez) nez->SetActive(isIddle);
}

// Emotions

Task<> CochonCoinPusher::PlaySequenceAnimation(std::vector<EmotionGrumbo> sequences) {
    AnimeInfoSequenceActu.Cancel();  // first, or its next step begins when its clip ends
    AnimeInfoActu.Cancel();
    // The local copy belongs to this run. After a wait the member may already hold the source of a
    // newer sequence.
    CancelSource sequence = AnimeInfoSequenceActu = CancelSource(*this);
    // An empty list ends at once; going round it would never reach a wait. A filled one is left
    // only when the sequence is cancelled.
    while (!sequences.empty())
        for (const EmotionGrumbo& emotion : sequences) {
            // Compared by address, so an emotion that occurs twice with the same values is not
            // taken for the last one.
            co_await JouerEtape(emotion, &emotion == &sequences.back(), sequence);
            if (sequence.IsCancelled()) co_return;
        }
}

// With a duration the clip stays until that is over. Without one it runs so many times, or for ever.
Task<> CochonCoinPusher::JouerEtape(EmotionGrumbo emotion, bool derniere, CancelToken sequence) {
    const bool limitee = emotion.duree > 0;
    const double fin = Time::Now() + emotion.duree;
    // Without a duration this is 0, which NouvelleDemande takes as no limit. A limited step must
    // therefore stop before its rest gets to 0, and finie sees to that just below a thousandth of
    // a second.
    auto reste = [&] { return limitee ? std::max(float(fin - Time::Now()), 0.f) : 0; };
    auto finie = [&] { return limitee && reste() < 0.001f; };

    const bool tombe = limitee && emotion.anime == AnimeCochon::Tombe;
    if (tombe) {
        // If a fall is still running, the figure hangs in the air and its position is not its
        // place. Keeping the older place stops it from climbing by 4 with each new fall.
        if (!chute.IsActive()) placeDeChute = Object().LocalPosition();
        chute.Kill();
        Object().SetLocalY(placeDeChute.y + 4);
        chute = Tweens::MoveLocalY(Object(), placeDeChute.y, emotion.duree).Ease(Easing::OutBack);
    }
    const bool sansFin = emotion.nbLoops < 1;
    for (int fois = 0; (sansFin || fois < emotion.nbLoops) && !finie(); ++fois) {
        co_await JouerUneFois(emotion.anime, emotion.parle, reste(), limitee || (sansFin && derniere));
        if (sequence.IsCancelled()) co_return;  // a fall that has begun ends by itself
    }
    // If the loops are through after 1 of 3 seconds, the other 2 are waited for here.
    if (limitee && !finie()) co_await Seconds(reste());
    if (!tombe || sequence.IsCancelled()) co_return;
    // The wait and the tween need not end in the same frame, so the figure is put exactly on its
    // place.
    chute.Kill();
    Object().SetLocalPosition(placeDeChute);
}

Task<> CochonCoinPusher::JouerUneFois(AnimeCochon anime, bool isTalking, float maxDuration, bool continueAfterEnds) {
    CancelToken demande = NouvelleDemande(maxDuration);
    long frame = Time::FrameCount();
    Shared<AnimationClip> clip = co_await LoadAnimationClip(anime);
    if (clip && !demande.IsCancelled()) {
        _cancellableTask.Cancel();
        // All but the talking goes back to the defaults: wings, forging and speed of an earlier
        // single request do not last into a sequence.
        DisplayBoucheNezCochon(anime, {.isTalking = isTalking});
        animator->speed = 1;
        co_await AnimatorExtensions::PlayAsyncAwaitable(clipPlayer, clip, demande, continueAfterEnds);
    }
    // JouerEtape calls this in a loop. If the clip is missing and nothing had to be waited for,
    // the loop would otherwise go round within one frame without end.
    if (Time::FrameCount() == frame) co_await NextFrame();
}

// Talking

void CochonCoinPusher::SpeakCochon() {
    if (isIddle) animator->SetBool("isTalking", true);
}

void CochonCoinPusher::StopSpeakCochon() { animator->SetBool("isTalking", false); }

// Looks and places

void CochonCoinPusher::DisplayAnimator(bool active) { animator->Object().SetActive(active); }
void CochonCoinPusher::DisplayOmbre(bool active) { ombre->Object().SetActive(active); }

Vec3 CochonCoinPusher::GetPosBulle(EmplacementBulle emplacement, bool avecOffset) const {
    // Both sides share the point beside the mouth, and avecOffset counts for HAUT alone.
    switch (emplacement) {
        case EmplacementBulle::BAS: return posBulleBas->Position();
        case EmplacementBulle::HAUT: return posBulleHaut->Position() + (avecOffset ? offsetYBulleHaut : Vec3());
        default: return posBulleCoteBouche->Position();
    }
}
