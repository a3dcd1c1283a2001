// The mascot: walking to a level and off it, speaking in its bubble, playing dialogues.
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

// Walking. It looks towards the machines, mirrored, while it stands on a level.

void Vue_CoinPusher::PlacerCochonSous(SceneObject& page) {
    if (trCochon->Parent() != &page) trCochon->SetParent(page);
}

// Clearing the flag first lets ShowCochon run again at once, even during the walk off. The walk
// starts from wherever the mascot stands, and the object is left active at its end.
void Vue_CoinPusher::HideCochon() {
    cochonIsArrived = false;
    SceneObject& corps = cochon->Object();
    Tweens::Kill(corps);
    // Positive x turns it away from the machines. This also undoes the 1.2 enlargement that
    // StaticScaleCochonGain may have left.
    corps.SetLocalScale({1, 1, 1});
    Tweens::Move(corps, corps.Position() + Vec3(offsetXHideCochon, 0), tpsHideCochon);
    StaticPlayAnimCochon(AnimeCochon::Marcher);
}

// The flag is set on arrival, not at the start, so a second call during the walk in begins that
// walk again from the side. Once the mascot has arrived the call returns at once and onComplete is
// not run.
void Vue_CoinPusher::ShowCochon(const Action<>& onComplete, bool anim) {
    if (cochonIsArrived) return;
    StaticDisplayCochon(true);
    SceneObject& corps = cochon->Object();
    const Vec3 place = _niveauActu->GetPosCochon()->Position();
    Tweens::Kill(corps);
    corps.SetLocalScale({-1, 1, 1});
    const Action<> arrive(this, [this, onComplete] {
        cochonIsArrived = true;
        StaticPlayAnimCochon(AnimeCochon::Iddle);
        onComplete();
    });
    corps.SetPosition(anim ? place + Vec3(offsetXHideCochon, 0) : place);
    // Without animation the arrival runs here, so onComplete is called before ShowCochon returns.
    if (!anim) return arrive();
    StaticPlayAnimCochon(AnimeCochon::Marcher);
    // The place was read in world coordinates and is converted for the parent: the target then
    // follows the page if that moves during the walk.
    Tweens::MoveLocal(corps, corps.Parent()->ToLocal(place), tpsHideCochon).OnEnd(arrive);
}

// Like the other static helpers here, it does nothing while no view exists, and onComplete is then
// not called.
void Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon anime, const Action<>& onComplete) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->cochon->PlayAnimation(anime, onComplete);
}
void Vue_CoinPusher::SequenceAnimCochon(std::vector<EmotionGrumbo> emotions) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->cochon->RunPlaySequenceAnimation(std::move(emotions));
}
void Vue_CoinPusher::StaticDisplayCochon(bool active) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->cochon->Object().SetActive(active);
}
void Vue_CoinPusher::StaticScaleCochonGain(bool active) {
    // x stays negative in both cases, so the mascot keeps facing the machines. Used during
    // HideCochon it would turn it round.
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->cochon->Object().SetLocalScale(active ? Vec3(-1.2f, 1.2f, 1) : Vec3(-1, 1, 1));
}

static void Trier(SortingGroup& groupe, bool active, SortingLayer layer) {
    groupe.SetEnabled(active);
    groupe.sortingLayer = layer;
}
void Vue_CoinPusher::StaticActiveSortingGroupCochon(bool active, SortingLayer layer) {
    if (!InstanceVueCoinPusher) return;
    SortingGroup& groupe = *InstanceVueCoinPusher->sortingCochon;
    // A new layer counts as a change only for a group being active: switching off one that is
    // already off changes nothing on screen, whatever the layer.
    const bool change = active != groupe.IsEnabled() || (active && groupe.sortingLayer != layer);
    // Has to come before Trier, while the old order is still in place. With a fully transparent
    // overlay there is nothing to blend.
    if (change && InstanceVueCoinPusher->overlayFX->color.a > 0) Fondu::Enchainer(groupe.Object());
    Trier(groupe, active, layer);
}
void Vue_CoinPusher::StaticActiveSortingGroupBulle(bool active, SortingLayer layer, int order) {
    if (!InstanceVueCoinPusher) return;
    Trier(*InstanceVueCoinPusher->sortingBulle, active, layer);
    InstanceVueCoinPusher->sortingBulle->order = order;
}

// The bubble

Ref<BulleParlerCochon> Vue_CoinPusher::GetBulleCochon() {
    // Gives an empty reference when there is no view, so callers must test it.
    return InstanceVueCoinPusher ? InstanceVueCoinPusher->bulleCochon : Ref<BulleParlerCochon>();
}

float Vue_CoinPusher::GetOffsetYBulleEnFcEmotion(AnimeCochon anime) {
    switch (anime) {
        case AnimeCochon::Caisse: case AnimeCochon::Colere: case AnimeCochon::BilleX20Iddle: return 0.2f;
        case AnimeCochon::BilleX2: case AnimeCochon::BilleX3: case AnimeCochon::TwoJeton: case AnimeCochon::Magie: return 0.3f;
        case AnimeCochon::BilleX10: case AnimeCochon::JongleJeton: return 0.4f;
        case AnimeCochon::Roue: case AnimeCochon::PotJeton: return 0.5f;
        case AnimeCochon::BoiteIddle: case AnimeCochon::BoiteRun: return 0.9f;
        case AnimeCochon::JumpBumper: return 1.2f;
        default: return 0;
    }
}

void Vue_CoinPusher::AfficherBulleCochonText(const std::string& textParler, const OptionsParole& options) {
    if (!InstanceVueCoinPusher) return;
    Vue_CoinPusher& vue = *InstanceVueCoinPusher;
    // While the text runs, inactivity is detected only if it can be skipped; fini asks for the
    // detection again.
    vue.ActiveDetectInactive(options.canSkip);
    vue.bulleCochon->SetTailleBulle(options.taille.x, options.taille.y);

    const Ref<CochonCoinPusher> parle = options.cochonBulle ? options.cochonBulle : vue.cochon;
    Vec3 place = parle->GetPosBulle(options.emplacement, true);
    const bool cote = options.emplacement == EmplacementBulle::DROIT || options.emplacement == EmplacementBulle::GAUCHE;
    // Tall animations push a bubble placed above the head further up: with JumpBumper a y of 3
    // becomes 4.2. Other placements ignore the emotion.
    if (options.emplacement == EmplacementBulle::HAUT && options.emotion) place.y += GetOffsetYBulleEnFcEmotion(options.emotion->anime);
    const float bas = place.y - options.taille.y / 2;
    // A side bubble whose lower edge would fall under BasBulleMaxCote is raised by the gap. With y
    // at 1, a height of 4 and a limit of 0, the edge is at -1 and the bubble goes up by 1.
    const Vec2 monte{0, cote && bas < vue.BasBulleMaxCote ? vue.BasBulleMaxCote - bas : 0};

    // The bubble is hidden before onComplete, so a new one opened by onComplete is not closed
    // straight away.
    const Action<> fini(&vue, [options] {
        if (options.toHideBulle) CacheBulleCochon(true, true);
        else StaticActiveDetectInactive(true);
        options.onComplete();
    });
    vue.bulleCochon->AfficherBulleCochon(textParler, options.position.value_or(place), fini,
        {.emplacement = options.emplacement, .cochon = parle, .forcePosPicot = options.forcePosPicot, .offset = monte});
}

// The idle sequence and the cavern's dialogue are reset even with no bubble on screen. The
// remaining steps, activeDetectActive included, apply only to a visible one.
void Vue_CoinPusher::CacheBulleCochon(bool activeDetectActive, bool resetIddle) {
    if (!InstanceVueCoinPusher) return;
    Vue_CoinPusher& vue = *InstanceVueCoinPusher;
    if (resetIddle && std::exchange(vue.iddleSequence, false)) vue.indexIddle = 0;
    if (isOnCaverne()) vue._caverneCoinPusher->ResetSequenceDialogue();
    if (!vue.bulleCochon->IsActive()) return;
    if (vue.HasForceSens) vue.RemoveForceSens();
    vue.ResetSequenceDialogue();
    if (isOnMap()) vue._mapCoinPusher->ResetSequenceDialogue();
    vue.ActiveDetectInactive(activeDetectActive);
    vue.bulleCochon->DisappearBulleParlerCochon();
}

// Dialogues

void Vue_CoinPusher::SequenceDialogue(EtapesTuto sequence, const OptionsDialogue& options, bool start) {
    if (start) {
        indexDialogue = 0;
        sequenceDialogueActu = sequence;
    }
    // Cancelling comes before the new source is made: a delay still pending from the previous step
    // must not advance the dialogue as well.
    tokenSourceDialogue.Cancel();
    tokenSourceDialogue = CancelSource(*this);
    const CancelToken token = tokenSourceDialogue;
    // An empty sequence lands here directly and still gets its ending, with the button or the
    // hiding of the bubble.
    if (indexDialogue >= int(sequence.size())) {
        OnCompleteSequence(token, options);
        return;
    }
    const EtapeTuto etape = sequence[indexDialogue];
    StaticActiveSortingGroupCochon(true, SortingLayer::FX);
    cochon->RunPlaySequenceAnimation(etape->sequences_anime);
    OptionsParole parole{.onComplete = {this, [this, token, options] { OnCompleteSequence(token, options); }},
                         .emplacement = options.emplacement, .canSkip = options.canSkip};
    // The first animation of the step decides how high the bubble sits; a step without animations
    // leaves the emotion unset.
    if (!etape->sequences_anime.empty()) parole.emotion = etape->sequences_anime.front();
    AfficherBulleCochonText(ReplaceNiveaux(etape->Texte(), indexNiveau, options.niveauRemonter, 0), parole);
}

// The parameters are copies because the coroutine outlives its caller. If the token is cancelled
// during a wait, it ends there without a next step.
Task<> Vue_CoinPusher::OnCompleteSequence(CancelToken token, OptionsDialogue options) {
    ActiveDetectInactive(options.canSkip);
    // A copy, since ResetSequenceDialogue can empty the member during the waits below.
    const EtapesTuto sequence = sequenceDialogueActu;
    // The index moves on before the test: with three steps it goes 0 to 1 and 1 to 2, each showing
    // a step, then 2 to 3, which ends the sequence.
    if (++indexDialogue < int(sequence.size())) {
        if (co_await AsyncDelay(tpsAttenteMultipleDialogue).Unless(token)) SequenceDialogue(sequence, options, false);
        co_return;
    }
    // The button takes precedence over hideBulle. The bubble then stays up and the sequence stays
    // recorded until something resets it.
    if (options.afficherBtn) {
        const std::string texte = sequence.empty() ? "" : ReplaceNiveaux(sequence.back()->TxtBouton(0), indexNiveau, options.niveauRemonter, options.nbPerles);
        options.afficherBtn(texte);
    } else if (options.hideBulle) {
        // Read before the wait, so the same value decides both the delay and the call to
        // OnAffichePusher.
        const bool bienvenue = isSequenceBienvenue;
        if (!co_await AsyncDelay(bienvenue ? tpsAttenteFinDialogueBienvenue : tpsAttenteFinDialogue).Unless(token)) co_return;
        // A running idle sequence keeps its index this way, and can go on from there next time.
        CacheBulleCochon(true, !iddleSequence);
        // Needed for the case where the bubble was already gone, as CacheBulleCochon then returns
        // before clearing the sequence.
        sequenceDialogueActu.clear();
        if (bienvenue) OnAffichePusher(true);
    }
}

void Vue_CoinPusher::ResetSequenceDialogue() {
    // With no dialogue recorded, the mascot's layer and animation belong to someone else and are
    // left alone.
    if (sequenceDialogueActu.empty()) return;
    tokenSourceDialogue.Cancel();
    sequenceDialogueActu.clear();
    indexDialogue = 0;
    StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    StaticPlayAnimCochon(AnimeCochon::Iddle);
}

// The dark overlay above the levels

void Vue_CoinPusher::DisplayOverlay(bool active, float alpha, bool anim) {
    // A fade still running would go on writing over the new opacity.
    Tweens::Kill(overlayFX);
    // alpha counts only when switching on; switching off always aims at 0.
    const float but = active ? alpha : 0;
    if (anim && !Fondu::Commence()) Tweens::Fade(*overlayFX, but, 0.2f);
    else overlayFX->SetAlpha(but);
    compteurBouclier->ChangeSortingBouclier(active, false);
}

void Vue_CoinPusher::StaticDisplayOverlay(bool active, float alpha, bool anim) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->DisplayOverlay(active, alpha, anim);
}

void Vue_CoinPusher::StaticActiveSurbrillanceCollecteWinBox(bool active) {
    StaticDisplayOverlay(active, 0.85f, true);
    StaticActiveSortingGroupCochon(active, SortingLayer::FX);
}
