/*
 * Shows one compliment at a time: a flash and confetti, then a text that rises and settles over a
 * coloured glow. The static methods choose a Genre and pass it to Jouer, which fetches the
 * dialogue and hands its first step to the instance on the screen. A new show, or its ending,
 * takes a fresh token from Reprendre, which cancels what ran before; the coroutines test theirs
 * after waiting and leave quietly when it is cancelled. finAnimation is false from the start of a
 * show until its text has gone, and machines wait on it.
 */
#include "Scripts/Effets/AnimGainWinBox.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimGainWinBox, AsyncBehaviour) {
    REQUIRED(glow);
    REQUIRED(text);
    REQUIRED(confetti);
    REQUIRED(glowJaune);
    REQUIRED(glowVert);
    FIELD(fadeJaune);
    FIELD(fadeVert);
    FIELD(attendApresFlash);
    FIELD(alphaFlash);
    FIELD(tpsAvantDisparition);
    FIELD(posText);
    FIELD(offsetYTextDepart);
    FIELD(offsetYTextMilieu);
    FIELD(scaleTextDepart);
    FIELD(scaleTextMilieu);
    FIELD(scaleTextPetit);
    FIELD(tpsMoveText);
}

bool AnimGainWinBox::finAnimation = AtLoad(finAnimation, true);
Ref<AnimGainWinBox> AnimGainWinBox::instance = AtLoad(instance);

struct AnimGainWinBox::Genre {
    TypeSequenceDialogue dialogue;
    const char* materiau;
    bool tirelire = false;  ///< green, and the mascot goes on with what it does
};

Task<> AnimGainWinBox::PlayAnimationJackpot(bool multibille) {
    using enum TypeSequenceDialogue;
    // Genre goes by value, so the coroutine keeps its own copy once this temporary is gone.
    return Jouer({multibille ? ComplimentJackpotMultiple : ComplimentJackpotUnique, "ZavEzovari SDF_compliment_jackpot"});
}
Task<> AnimGainWinBox::PlayAnimationSortie(bool multibille) {
    using enum TypeSequenceDialogue;
    return Jouer({multibille ? ComplimentSortieMultiple : ComplimentSortieUnique, "ZavEzovari SDF_compliment_sortie"});
}
Task<> AnimGainWinBox::PlayAnimationTirelire() {
    return Jouer({TypeSequenceDialogue::ComplimentTirelire, "ZavEzovari SDF_compliment_tirelire", true});
}

// Without an instance, or with NoCompliment set, the flag is raised at once so that no machine
// waits. An empty sequence shows nothing and leaves the flag as it was.
Task<> AnimGainWinBox::Jouer(Genre genre) {
    if (!instance || ModelPrincipal::NoCompliment) {
        finAnimation = true;
        co_return;
    }
    const EtapesTuto etapes = ParamsDialoguesGrumbo::GetSequence(genre.dialogue);
    if (!etapes.empty()) co_await instance->PlayAnimation(genre, etapes.front());
}

// The task isn't awaited: the caller goes on while the text shrinks, and finAnimation follows when
// that is done.
void AnimGainWinBox::Disparition() {
    if (instance && !ModelPrincipal::NoCompliment) instance->DisparitionAsync();
    else finAnimation = true;
}

void AnimGainWinBox::Started() {
    // If a compliment has already begun when this runs, the flag is false and the object must stay
    // visible.
    if (finAnimation) Object().SetActive(false);
}

// Whoever waits for its end must not wait for ever.
void AnimGainWinBox::Destroyed() {
    finAnimation = true;
    instance = {};
}

CancelToken AnimGainWinBox::Reprendre() {
    // Cancel comes before the assignment: afterwards the member holds the new source, and the old
    // run could no longer be stopped through it.
    tokenSourceAnim.Cancel();
    tokenSourceAnim = CancelSource(*this);
    return tokenSourceAnim;
}

Task<> AnimGainWinBox::PlayAnimation(Genre genre, EtapeTuto etape) {
    const CancelToken token = Reprendre();
    Object().SetActive(true);
    text->Object().SetActive(false);
    const Ref<SpriteRenderer> lueurs[] = {glowJaune, glowVert};
    // Both glows are cleared, since the previous compliment may have used the other colour, and a
    // fade still running would light it again.
    for (const Ref<SpriteRenderer>& lueur : lueurs) {
        Tweens::Kill(lueur);
        lueur->SetAlpha(0);
    }
    glowActu = genre.tirelire ? glowVert : glowJaune;
    fadeActu = genre.tirelire ? fadeVert : fadeJaune;
    text->SetText("<material=" + std::string(genre.materiau) + ">" + etape->Texte());

    SFXManager::PlayFX(CommonSFX::FeuxArtifice);
    // Lowered before the first wait, so a machine that looks in the meantime already sees a
    // compliment in progress.
    finAnimation = false;
    if (!genre.tirelire) Vue_CoinPusher::SequenceAnimCochon(etape->sequences_anime);
    Navigation::PlayFlash({}, alphaFlash);
    confetti->Object().SetActive(true);
    confetti->Play();
    // A cancelled run leaves finAnimation alone here, because it now belongs to whatever cancelled
    // it.
    if (!co_await AsyncDelay(attendApresFlash).Unless(token)) co_return;
    glow->Play(0);
    co_await AnimerTexte(token);
}

Task<> AnimGainWinBox::AnimerTexte(CancelToken token) {
    SceneObject& objet = text->Object();
    // Fades target the text while moves and scales target its object, so each has to be stopped
    // separately.
    Tweens::Kill(text);
    Tweens::Kill(objet);
    text->SetAlpha(1);
    objet.SetLocalScale(scaleTextDepart);
    objet.SetLocalPosition(posText + Vec3(0, offsetYTextDepart));
    glowActu->SetAlpha(0.2f);
    objet.SetActive(true);

    // With the default values the scale goes 0.5, 2, 0.7 and finally 1, in three stages of 0.5 s.
    // The glow climbs from 0.2 to 0.85, then settles at 0.7 for yellow or 1 for green.
    const struct { float y, lueur, taille; } etapes[] = {{offsetYTextMilieu, 0.85f, scaleTextMilieu}, {0, fadeActu, scaleTextPetit}};
    for (const auto& [y, lueur, taille] : etapes) {
        Tweens::MoveLocal(objet, posText + Vec3(0, y), tpsMoveText);
        Tweens::Fade(*glowActu, lueur, tpsMoveText);
        // The move and the fade last just as long, so waiting for the scale covers all three.
        co_await Tweens::Scale(objet, taille, tpsMoveText);
        if (token.IsCancelled()) co_return;
    }
    co_await Tweens::Scale(objet, 1, tpsMoveText).Ease(Easing::OutBack);
    // DisparitionAsync cancels this run's own token through Reprendre, so nothing after it may
    // depend on that token.
    if (!token.IsCancelled() && co_await AsyncDelay(tpsAvantDisparition).Unless(token)) co_await DisparitionAsync();
}

// A newer compliment may begin meanwhile: the text, the mascot and the flag are then its own.
Task<> AnimGainWinBox::DisparitionAsync() {
    const CancelToken token = Reprendre();
    SceneObject& objet = text->Object();
    confetti->Object().SetActive(false);
    Tweens::Kill(objet);
    // Still null when Disparition is called before any compliment has played.
    if (glowActu) {
        Tweens::Kill(glowActu);
        Tweens::Fade(*glowActu, 0, 0.15f);
    }
    Tweens::Fade(*text, 0, 0.15f);
    co_await Tweens::Scale(objet, 0, 0.15f).Ease(Easing::InBack);
    if (token.IsCancelled()) co_return;
    Vue_CoinPusher::StaticScaleCochonGain(false);
    finAnimation = true;
}
