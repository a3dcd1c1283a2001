#pragma once
#include <optional>
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Drawable.h"

class BoutonSprite;
class BulleParlerCochon;
class CommunMiniJeu;
class ItemGain;
struct AnimTransitionInfo;
enum class MiniJeuxType;

/// The screen of a mini-game, from the coins that open it to those that bring the player back:
///
///     InitMiniJeu        behind the coins; the game prepares its level and then sets NiveauReady
///     AffichageStartJeu  the coins have gone: play begins, unless the last draw was already played or the wolf still asks
///     FinTirage          after each draw: won, out of draws, or play goes on
///     RachatCompleteOk   the player has paid, or accepted what the wolf took: play goes on
///
/// A new game is a template "MiniJeux/…" with its class at the root, and an entry in the table of Ouvrir.
class MiniJeux : public AsyncBehaviour {
    COMPONENT(MiniJeux)
public:
    // For the home view

    /// Runs once, when the game is on the screen.
    static Action<> OnTransition;
    /// Opens a game over the home view; false for a kind that no launch can win. ONCOMPLETE is told whether it was lost.
    static bool Ouvrir(MiniJeuxType jeu, const Action<bool>& onComplete);

    static Ref<MiniJeux> instanceMiniJeu;
    static bool pauseMiniJeu;  ///< what moves in a game holds still
    static void PauseMiniJeu(bool pause);
    static void DestroyMiniJeu();
    static bool EnSuspens();  ///< paused or hidden: who walks on would miss what lies on his way
    static void StaticDisplayMiniJeu(bool active);  ///< not while a pop-up shows
    virtual void DisplayMiniJeu(bool active);

    // What a game fills in. It calls the base first.

    virtual void InitMiniJeu(const Action<bool>& onComplete);
    virtual void AffichageStartJeu() = 0;
    virtual void RachatCompleteOk() {}
    virtual void MontrerAide() = 0;   ///< the mascot says what to do, and the hand shows it
    virtual void CacheActionEcran();  ///< the hint goes
    virtual void GestionScale();      ///< the screen has other proportions: what is too wide for it shrinks

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

    bool NiveauReady = true;  ///< its level stands: the coins may leave

protected:
    static Task<> TransitionMiniJeu(std::string resource, Action<bool> onComplete);

    /// What follows a draw, also one that was played before the game was left: the end of a won game, or the question
    /// whether to buy more draws. False when play goes on.
    virtual bool FinTirage();

    // The hint, when the player hesitates or taps the screen beside everything

    void AttendreJoueur(bool active);
    void ActionEcran();
    void ResetTailleBulle();

    // What the player won and lost

    struct GainGold {
        int montant = 0;             ///< cents
        Vec3 posDepart{};
        bool ecarte = false;         ///< the coins spread out before they fly
        float durationTextY = 3;
        bool afficheMontant = false;
        float vitesse = 6;
        Ref<SceneObject> posFinal{};  ///< none: the gold counter
        bool afficheMontantCompteur = true, hasSonFx = true;
        SortingLayer sortingLayer = SortingLayer::SurFX;
        int sortingOrder = 3;
    };
    Task<> AnimationGainGold(GainGold gain);                              ///< until all coins have landed
    Task<> GagnerPiece(Ref<ItemGain> piece, int montant, int nbEtoile);  ///< its gold and its stars fly to the player
    void AffichePopUpLoupPasPerdu(int gainEtoilePerdu, bool jouerAnimDebut);  ///< the wolf took stars
    void AffichePopUpLoupPerdu(bool jouerAnimDebut);                          ///< the claw's time is over
    void RachatCoups();                                                      ///< no draw is left

    // Its end

    void GagnerNiveau();  ///< tells the server, celebrates, and goes back
    void ValiderPerte();
    void RetourTableauMerge(bool perdu);

    void DisplayOverlay(bool active, float alpha);
    void DisplayOverlayGameOver(bool active);

    Ref<CommunMiniJeu> communMiniJeu;
    Ref<SceneObject> parentMiniJeu;
    Ref<SceneObject> tout;  ///< what must fit the screen's width, if anything
    float largeur = 6;      ///< which it has
    float echelleMax = 1;   ///< its scale where that is wide enough
    Ref<BulleParlerCochon> bulleParlerCochon;
    Ref<BoutonSprite> btnEcran;
    float tpsInactivite = 5;  ///< seconds before the hint
    bool isActionEcranActif = false;

private:
    static Task<> Preparer(std::shared_ptr<AnimTransitionInfo> infos, Ref<MiniJeux> jeu, Action<bool> onComplete);

    Task<> LoupBredouille();
    void ActionRachatCoups();
    void AbandonRachatCoups();
    void OnCompleteRachatCoups(bool ok);
    void ReposerQuestion();
    void RachatOnComplete(bool ok, bool loup);
    void OuvrirBoutique(int cout, const Action<>& onClose);

    Action<bool> OnComplete;
    int etoilePerdu = 0;
    float timerInactivite = 0;
    std::optional<PicturesKept> images;  ///< while it is hidden
    bool canDetectInactivite = false;
};
