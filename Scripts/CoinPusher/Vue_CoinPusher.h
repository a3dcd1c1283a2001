#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/EmotionGrumbo.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "engine/core/Task.h"
#include "engine/draw/Drawable.h"

class AnimationGainBonus;
class BulleParlerCochon;
class CochonCoinPusher;
class MachineSortie;

/// How the mascot of the home view says something.
struct OptionsParole {
    std::optional<Vec3> position{};  ///< of the bubble's tip; the mascot's own place for that side otherwise
    Action<> onComplete{};           ///< the whole text is there
    EmplacementBulle emplacement = EmplacementBulle::HAUT;
    Ref<CochonCoinPusher> cochonBulle{};  ///< another figure speaks
    Vec2 taille{2.5f, 1.2f};
    bool toHideBulle = false;        ///< hides by itself
    bool animTexte = true;           ///< typed letter by letter
    bool canSkip = true;             ///< the player may leave it: idle moments are counted meanwhile
    std::optional<Vec3> forcePosPicot{};
};

/// The home screen: the pusher's levels one below the other, the treasure map and the cave under them, and the mascot. It
/// launches balls, settles what a launch leaves, and leads through the tutorial.
///
/// What is static serves machines, shows and other screens. Without a home view it does nothing, and what has an end action
/// runs it at once, unless said otherwise.
class Vue_CoinPusher : public Abs_vue {
    COMPONENT(Vue_CoinPusher)
public:
    static Ref<Vue_CoinPusher> InstanceVueCoinPusher;
    static bool BilleEnCours;         ///< a launch is under way
    static bool canDetectInactivite;  ///< idle moments are counted
    static Ref<MachineSortie> machineSortie;  ///< the exit tray of the current level, when it has to be collected now

    // The mascot and its bubble

    static void StaticPlayAnimCochon(AnimeCochon anime, const Action<>& onComplete = {}, bool continueAfterEnds = true) {}
    static void SequenceAnimCochon(std::vector<EmotionGrumbo> emotions) {}
    static void StaticDisplayCochon(bool active) {}
    static void StaticScaleCochonGain(bool active) {}  ///< larger, while something is won
    static void StaticActiveSortingGroupCochon(bool active, SortingLayer layer) {}
    static void StaticActiveSortingGroupBulle(bool active, SortingLayer layer = SortingLayer::SurFX, int order = 5) {}
    static void AfficherBulleCochonText(const std::string& textParler, const OptionsParole& options = {}) { options.onComplete(); }
    static void CacheBulleCochon(bool activeDetectActive, bool resetIddle) {}
    static void StopCacheInfoBulle() {}  ///< the tutorial no longer waits to close a machine's bubble

    // The page

    static void EnableScroll(bool enable) {}
    static void StaticActiveDetectInactive(bool active) {}
    static void StaticDisplayOverlay(bool active, float alpha, bool anim) {}  ///< the dark one above the levels
    static void StaticActiveSurbrillanceCollecteWinBox(bool active) {}

    // What a launch brings

    /// A tutorial step that a launch leads to. NIVEAUREMONTE: the level to climb back to, or the kind of accumulator.
    static void StaticAfficherTuto(const Shared<SequenceTutoDialogue>& sequenceTuto, const Action<>& onComplete, int niveauRemonte,
                                   float delay, TypeTuto typeTuto) { onComplete(); }
    static void AfficherPopUpTirelireReview(const Action<>& onClose);
    static void HideOverlayTutoBoutique() {}  ///< the tutorial led the player to the shop
    static void ChargerTransitionMiniJeu() {}
    static Task<> ChargerAttaqueJackpot() { co_return; }

    // Templates of the jackpot's shows; none without a home view

    static Ref<AnimationGainBonus> GetPrefabGainBonusBille(int nb);
    static Ref<AnimationGainBonus> GetPrefabGainBonus(int type);  ///< by mini-game
    static Ref<AnimationGainBonus> GetPrefabGainBouclier();
    static Ref<AnimationGainBonus> GetPrefabGainAttaque();

    void StartVue() override;
    void UpdateVue() override;

    void Enabled() override { InstanceVueCoinPusher = this; }
    void Destroyed() override;

private:
    /// Says the steps of a dialogue one after the other.
    Task<> SequenceDialogue(EtapesTuto sequence);

    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> bulleCochon;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3;  ///< seconds after a step, and after the last
};
