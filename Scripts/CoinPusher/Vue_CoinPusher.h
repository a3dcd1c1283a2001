#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/EmotionGrumbo.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Task.h"
#include "engine/draw/Drawable.h"

class AccuCoinPusher;
class AnimGainGold;
class AnimTransitionMiniJeu;
class AnimationGainBonus;
class AttaqueGainJackpot;
class BoutonInterrupteur;
class BoutonSprite;
class BulleParlerCochon;
class CaverneCoinPusher;
class ChasseAuTresor;
class CochonCoinPusher;
class CompteurBouclier;
class DisplayCoinPusher;
class InfoBulleMachine;
class MachineSortie;
class MapCoinPusher;
class NiveauCoinPusher;
class NiveauStaticSO;
class PoussoirCoinPusher;
class SpriteRenderer;
class SpriteSnapScrollControllerVariableSteps;
class Text;
class TutoPusher;
class Tween;
class VueInteractionCochon;
enum class MiniJeuxType;
struct InfoLivraisonAccu;
struct OffreInstantBille;

/// How the mascot of the home view says something.
struct OptionsParole {
    std::optional<Vec3> position{};  ///< of the bubble's tip; the speaker's own place for that side otherwise
    Action<> onComplete{};           ///< the whole text is there
    EmplacementBulle emplacement = EmplacementBulle::HAUT;
    Ref<CochonCoinPusher> cochonBulle{};  ///< another figure speaks
    Vec2 taille{2.5f, 1.2f};
    bool toHideBulle = false;        ///< hides by itself
    bool canSkip = true;             ///< the player may leave it: idle moments are counted meanwhile
    std::optional<Vec3> forcePosPicot{};
    std::optional<EmotionGrumbo> emotion{};  ///< with which it is said: some need more room below the bubble
};

/// How the mascot of the home view plays a dialogue.
struct OptionsDialogue {
    int niveauRemonter = -1;  ///< the level to climb back to, for the texts
    bool canSkip = false;
    Action<std::string> afficherBtn{};  ///< shows the button that ends it, with its text
    EmplacementBulle emplacement = EmplacementBulle::HAUT;
    bool hideBulle = false;  ///< at the end, when there is no button
    int nbPerles = 0;        ///< for the button's text
};

/// The home screen: the pusher's levels one below the other, the treasure map and the cave under them, and the mascot. It
/// launches balls, settles what a launch leaves, and leads through the tutorial.
///
/// Two chains of checks run again from the top until nothing is pending: OnFinSequenceBille after a launch, and
/// OnAffichePusher on arriving at a level. Each thing that they find gets them as its end action.
///
/// What is static serves machines, shows and other screens. Without a home view it does nothing, unless said otherwise.
class Vue_CoinPusher : public Abs_vue {
    COMPONENT(Vue_CoinPusher)
public:
    static constexpr int NB_NIVEAUX = 8, PAGE_MAP = 8, PAGE_CAVERNE = 9;

    static Ref<Vue_CoinPusher> InstanceVueCoinPusher;
    static bool BilleEnCours;         ///< a launch is under way
    static bool canDetectInactivite;  ///< idle moments are counted
    static Ref<MachineSortie> machineSortie;  ///< the exit tray of the current level, when it has to be collected now
    static bool isOnMap();
    static bool isOnCaverne();

    // The mascot and its bubble, in Vue_CoinPusher_Cochon.cpp

    static void StaticPlayAnimCochon(AnimeCochon anime, const Action<>& onComplete = {});
    static void SequenceAnimCochon(std::vector<EmotionGrumbo> emotions);
    static void StaticDisplayCochon(bool active);
    static void StaticScaleCochonGain(bool active);  ///< larger, while something is won
    static void StaticActiveSortingGroupCochon(bool active, SortingLayer layer);
    static void StaticActiveSortingGroupBulle(bool active, SortingLayer layer = SortingLayer::SurFX, int order = 5);
    static void AfficherBulleCochonText(const std::string& textParler, const OptionsParole& options = {});
    /// Ends the dialogue that drove it too. RESETIDDLE: idle moments begin anew.
    static void CacheBulleCochon(bool activeDetectActive, bool resetIddle);
    static Ref<BulleParlerCochon> GetBulleCochon();
    static float GetOffsetYBulleEnFcEmotion(AnimeCochon anime);

    // The page, in Vue_CoinPusher_Pages.cpp

    static void EnableScroll(bool enable);  ///< below a pop-up: once it has gone
    static void StaticActiveDetectInactive(bool active);
    static void StaticDisplayOverlay(bool active, float alpha, bool anim);  ///< the dark one above the levels
    static void StaticActiveSurbrillanceCollecteWinBox(bool active);

    /// A move by the program. Without CHANGENIVEAU nobody arrives there.
    struct Deplacement {
        bool changeNiveau = true;
        Action<> onComplete{};              ///< the page is there
        bool direct = false;                ///< at once
        bool hideCochon = true;
        Action<> onCompleteChangeNiveau{};  ///< in place of the usual arrival
        float tpsMove = -1;                 ///< seconds; by the distance when below 0
        int niveauActuForce = -1;           ///< where it starts, when that is not the current page
    };
    static void GoToNiveau(int niveau, const Deplacement& deplacement);
    static void ForceDeblocageNiveaux(int nivMax);  ///< these levels are open from now on, without a show

    // What a launch brings

    /// A tutorial step that a launch leads to. NIVEAUREMONTE: the level to climb back to, or the kind of accumulator.
    /// Without a home view the end action runs at once.
    static void StaticAfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay,
                                   TypeTuto typeTuto);
    static void StopCacheInfoBulle();       ///< the tutorial no longer waits to close a machine's bubble
    static void HideOverlayTutoBoutique();  ///< the tutorial led the player to the shop
    static void AfficherPopUpTirelireReview(const Action<>& onClose);  ///< runs it at once without a home view
    static void ChargerTransitionMiniJeu();  ///< the jackpot has won a game: its transition shall be there in time
    static void ShowTestMiniJeu();
    static Task<> ChargerAttaqueJackpot();   ///< the same for an attack
    static void ScrollNiveauAttaque(float tps), ScrollGainVideAttaque(float tps);  ///< the attack's show moves the page
    /// Closes the treasure hunt's panel with another end action, and hands back its own. Does not run it without a panel.
    static Action<> FermerLaChasseAuTresorSansLeOnClose(const Action<>& onComplete);
    static void StaticResetActionsBoutique();

    // Gains, in Vue_CoinPusher_Gains.cpp

    /// Something flies from a point to its counter. IGNOREINTERACTIONS: also while a feature holds back pop-ups.
    static void FxGain(FXGains::TypeGain typeGain, int gain, const Vec3& position, bool ignoreInterActions = false,
                       const Action<>& onStart = {}, const Action<>& onComplete = {});
    static void FxGainBilles(std::vector<int> nbBilles, const Vec3& position, bool ignoreInterActions = false,
                             const Action<>& onStart = {}, const Action<>& onComplete = {});
    /// Header, launchers and shields show a gain that is in the models already, and that does not fly.
    static void StaticMontrerSoldes(int gold, const std::vector<int>& nbBilles, int boucliers = 0);
    Task<> AffichageAnimGainGold(int montant);  ///< the large panel
    static Task<Ref<AnimGainGold>> GetPrefabGainGold(int montantGold);  ///< what that panel is copied from; none when it fails

    // What the jackpot's shows are copied from; none without a home view

    static Ref<AnimationGainBonus> GetPrefabGainBonusBille(int nb);
    static Ref<AnimationGainBonus> GetPrefabGainBonus(int type);  ///< by mini-game
    static Ref<AnimationGainBonus> GetPrefabGainBouclier();
    static Ref<AnimationGainBonus> GetPrefabGainAttaque();

    // As every view

    void PrepareVue() override;
    void StartVue() override;
    void UpdateVue() override { UpdateConsommable(); }
    void OnPopupShow() override;
    void OnPopupHide() override;
    void OnChangeLangue() override;
    void OnChangeVue() override;
    bool OnResize() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

    void AfficherPopUpRevenge(), AfficherPopUpAmis();  ///< for buttons
    const std::vector<Ref<NiveauCoinPusher>>& Niveaux() const { return listNiveaux; }
    int PageActuelle() const { return indexNiveau; }
    bool AttendLancer() const { return canPlayNiveau; }  ///< at rest, with balls on this level; only tests use it yet

    /// With {niveau} or {niv} filled in; of the map, which has a name, it is another text.
    static std::string TexteNiveau(int id, int niveau);
    /// With {parcours+} and its like filled in, which name the runs before and after this one.
    static std::string ReplaceNiveaux(const std::string& texte, int niveau, int niveauRemonter = 0, int nbPerles = 0);

protected:
    void OnViewAwake() override;

private:
    Task<> PrepareVueAsync();
    void ConstruireNiveaux();
    void UpdateConsommable();
    void SetTexteBoutonCommunActu(int idtexte, CouleurTextClignote colorText);
    void ActiveDetectInactive(bool active);
    /// What locks the screen until it has ended. Should it fail, the game starts anew.
    Task<> OuRecommencer(Task<> deroulement);
    static void ResetStatics();

    // At rest, in Vue_CoinPusher_Repos.cpp

    void PretAJouer();          ///< nothing is pending on the level; the welcome first, when it is due
    void RetourAuRepos();       ///< a launch is over
    void AuRepos(bool finSequenceBille);
    void FondrePlus();          ///< the tokens' "+" comes or goes in this frame
    void MontrerCadre();        ///< header and footer, with all that answers there
    void FinPremiereArrivee();  ///< the header's buttons come, and pop-ups may
    void Reprendre();           ///< nothing covers the page any more
    void InterrompreCochon(bool activeDetectActive);  ///< what he says, shows and wants is put away
    static void Retenir(std::optional<RetientPopups>& prise, const char* nom);

    // A launch, in Vue_CoinPusher_Lancer.cpp

    void ActionLancerBille(bool droite) { OuRecommencer(_ActionLancerBille(droite, false, {})); }
    Task<> _ActionLancerBille(bool droite, bool tuto, Action<> actionTutoLanceBille);
    bool RefuserSens(bool droite);
    void RemoveForceSens();
    void AffichageBonBouton(bool finSequenceBille);  ///< what the common button offers at rest
    static int ChercheNiveauAvecBille();             ///< the highest one; 0 when there is none
    void ActionJouerNiveauAvecBilles(const std::string& txtBtn, const Ref<BoutonSprite>& btn = {});
    void ActionJouerNiveauAvecBillesForcer(const std::string& txtBtn);
    void JouerBille(float _temps);
    void SequencePlusDePerles(int niveauAvecBilles);
    void ActionCreationBilles();
    void OuvrirBoutique(int section);

    // What it leaves, in Vue_CoinPusher_Fin.cpp

    void OnFinSequenceBille();
    Task<> MontrerLivraison(Ref<AccuCoinPusher> accu, InfoLivraisonAccu livraison);
    void OnFinSequenceBilleComplete();
    int CheckWinBoxEnCours() const, CheckNiveauRecoltable() const;
    void NewCheckRecolteEnAttente(int niveau);
    void HasToCollecteMachineSortie(const Action<>& onComplete);
    void RecolteBonusEnAttente(bool firstCollecte);
    void OnVidageWinBox(const Action<>& onComplete);
    void ResetApresRecolte(bool clearAutoriseClic);
    bool CanAffichePopupInstantNiv1() const;
    void AfficherPopUpInstant(const std::vector<Shared<OffreInstantBille>>& offres, const Action<>& _onClosed);
    void AfficherMinuteGrumbo(const Action<>& ensuite);
    void VoirPubInterstitial();

    // Pages, in Vue_CoinPusher_Pages.cpp

    void OnScroll(float t);
    void OnPressedScroll();
    void OnSnap(int page) { NewOnChangeNiveau(page, {}); }
    void NewOnChangeNiveau(int niveau, Action<> onComplete);
    void ArriverCaverne(int page);
    void ArriverBloque(int page, bool sameNiveau);
    void ArriverMap(bool sameNiveau, const Action<>& onComplete);
    void ArriverNiveau(int niveau, bool sameNiveau, const Action<>& onComplete);
    void OnAffichePusher(bool sameNiveau);
    void OnAfficheMap();
    void SetNiveauActu(int niv);
    void GetListePoussoirsParNiv();
    void MajNiveaux(int skipNiveauDeblocage);
    void AfficherInfoNiveaux(bool start, bool isTuto);
    void HideInfoNiveaux(int niveauToSkip, bool isMap, bool hideAll, bool desactiveOverlay);
    void StopAffichageInfo();
    void DesactiverLesBoutons();
    void FadeOverlays();
    void OnFinScrollCadeau();
    void CacherPages(), MontrerPages();  ///< for what covers them and leads back to them
    Tween DeplacerContenu(float y, float duree);  ///< to this place of the scrolled content
    bool EstSurNiveau() const { return indexNiveau >= 0 && indexNiveau < NB_NIVEAUX && _niveauActu; }
    static int niveauCaverneActu();
    void JouerMusiqueNiveau() const;

    // The exit tray and new levels, in Vue_CoinPusher_Recolte.cpp

    void ActionCollecteBilles(bool firstCollecte);
    void AfficherBtnCollectBille(const std::string& txtBtn);
    void OnCollecteBilles() { OuRecommencer(OnCollecteBillesAsync()); }
    Task<> OnCollecteBillesAsync();
    Task<> OnCompleteCollecteBilles();
    void ActionDeblocageNiveau(int nivMaxAvant, int nivMaxApres);
    Task<> DebloquageNiveau(int nivMaxAvant, int nivMaxApres);

    // Mini-games and attacks, in Vue_CoinPusher_Jeux.cpp

    void ActionLancerMiniJeuJackpot(const Action<>& onComplete);
    void ActionLancerMiniJeuEnAttente();
    void LancerMiniJeuEnAttente();
    Task<> LancerMiniJeu(Action<> onComplete);
    Task<> LoadTransitionMiniJeu(MiniJeuxType type);
    void OnTransitionMiniJeu();
    void LancerTirelire();
    Task<> OnCompleteMiniJeuTransition(bool perdu);
    void DestroyTransition();
    Task<> GainAttaque(Action<> onComplete);
    void OnFinAttaque(), OnCompleteAttaque();
    void SurligneWinBox(bool tuyauGold);  ///< while it holds balls: it and the machines stay lit

    // The treasure hunt's panel and the shop, in Vue_CoinPusher_Tresor.cpp

    void OpenChasseAuTresor();
    void InstancierChasseAuTresor();
    void ItemChasseTresorSelected(int index);
    void OnAffichedChasseTresor();
    void OnCloseChasseTresor();
    void ChasseTresorClosed();
    void ChasseTresorClosedForAnime();
    void DestroyChasseAuTresor();
    void Calmer();  ///< hand, bubbles and idle moments rest below another screen
    void ResetActionsBoutique();
    void OnAfficherBoutique(), OnCloseBoutique();

    // Gains, in Vue_CoinPusher_Gains.cpp

    Task<Action<>> FermerPanneauPourGain(bool achat);  ///< yields the panel's end action, for after the gain
    void MontrerSoldes(int gold, const std::vector<int>& nbBilles, int boucliers = 0);
    Task<> MontrerGain(FXGains::TypeGain typeGain, int gain, Vec3 position, bool ignoreInterActions, Action<> onStart, Action<> onComplete);
    Task<> MontrerGainBilles(std::vector<int> nbBilles, Vec3 position, bool ignoreInterActions, Action<> onStart, Action<> onComplete);
    Task<> AnimationGainGold(int nbGold, Vec3 position, Action<> onComplete);
    Task<> AnimationGainJetons(int nbJetons, Vec3 position, Action<> onComplete);
    Task<> AnimationGainBilles(std::vector<int> nbBilles, Vec3 posDepart);

    // The mascot, in Vue_CoinPusher_Cochon.cpp

    void ShowCochon(const Action<>& onComplete, bool anim);
    void HideCochon();
    void PlacerCochonSous(SceneObject& page);
    void DisplayOverlay(bool active, float alpha, bool anim);
    void SequenceDialogue(EtapesTuto sequence, const OptionsDialogue& options, bool start = true);
    Task<> OnCompleteSequence(CancelToken token, OptionsDialogue options);
    void ResetSequenceDialogue();

    // The tutorial, in Vue_CoinPusher_Tuto.cpp

    void AfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay);
    Task<> OnCompleteAfficherTutoAsync(float delay, CancelToken interrompue);  ///< the mascot has said it
    void AfficherBoutonTuto();
    void OnClickBoutonTuto();
    void RangerTuto(int order);  ///< veil, mascot, bubble and footer are as without a tutorial
    void ValiderEtapeTuto();
    void OnClickBoutonTutoComplete(StatusValidationEtapeTuto status, EtapeTuto next);
    void OnClickDroiteGaucheTuto(bool droite);       ///< either side counts
    void OnClickForceDroiteGaucheTuto(bool droite);  ///< only one could be taken
    void OnClickBtnTutoVidage2(), OnClickBtnTutoRemonte2();
    void ActionJouerBilleForceOnComplete();
    void ForcerInfoBulle(const Ref<InfoBulleMachine>& info, size_t numero, const Action<>& onClick);  ///< none: that of the level
    void OnClickInfoBulle1(), OnClickInfoBulle2(), OnClickInfoBulleJackpot();
    Task<> CacherInfoBulleAsync(float delay);
    void OnCompleteScrollToCaverneTuto();
    void FinForceClickCadeau();
    void SuiteTutoCaverne();

    // On the screen

    Ref<DisplayCoinPusher> display;
    Ref<SpriteRenderer> overlayFX;
    Ref<SceneObject> toHide;  ///< all of the pusher
    std::optional<PicturesKept> imagesPages_;
    Ref<BulleParlerCochon> bulleCochon;
    Ref<SortingGroup> sortingBulle;
    Ref<SpriteSnapScrollControllerVariableSteps> _snapController;
    Ref<MapCoinPusher> _mapCoinPusher;
    Ref<CaverneCoinPusher> _caverneCoinPusher;
    Ref<VueInteractionCochon> vueInteractionCochon;
    Ref<Text> txtStockNiv1;
    Ref<CompteurBouclier> compteurBouclier;
    Ref<CochonCoinPusher> cochon;
    Ref<SceneObject> trCochon;  ///< carries the mascot from page to page
    Ref<SortingGroup> sortingCochon;
    Ref<BoutonInterrupteur> boutonInterrupteur;
    Shared<NiveauStaticSO> _niveauStaticSo;
    std::vector<Ref<NiveauCoinPusher>> listNiveaux;
    std::vector<Ref<SpriteRenderer>> overlays;
    Ref<AnimationGainBonus> gainBillesX10, gainBillesX20, gainBouclier, gainAttaque;
    std::vector<Ref<AnimationGainBonus>> gainMerge;
    Ref<InfoBulleMachine> infoBulleTuto, infoBulleTuto2;
    Ref<TutoPusher> tutoPusher;
    Ref<SceneObject> cashMode;  ///< what the money box's slot is copied from

    static constexpr float HAUTEUR_PAGE = 11.52f;
    std::vector<float> tpsIddleInactivite{12, 6};
    float tpsInactiviteTuto = 3;
    int nbBillesLanceTutoMax = 10;
    float offsetXHideCochon = 2, tpsHideCochon = 0.2f;
    float fadeNiveauNormal = 1, fadeNiveauOcean = 0.8f, fadeNiveauMap = 0.7f;
    float vitesse = 2;  ///< units a second
    float BasBulleMaxCote = -4.4f;
    float tpsAttenteApresRecolte = 0.2f;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3, tpsAttenteFinDialogueBienvenue = 1;
    float delayEntreFxGainBille = 1.5f, dureeTxtGainBille = 2;
    bool TestNoBtnsHeader = false;  ///< the header's buttons rest during a launch

    // Where the player is

    Ref<NiveauCoinPusher> _niveauActu;
    int indexNiveau = -1;
    int PrevNiv = -1;  ///< whose trays move
    std::vector<std::vector<Ref<PoussoirCoinPusher>>> ListePoussoirParNiv;
    bool onScroll = false, cochonIsArrived = false;
    bool isStartVue = false;           ///< the first arrival has not ended
    bool isPusherAfficher = true;      ///< no panel, shop or settings cover it
    bool isOnScrollCaverne = false;
    bool HasPopup = false, ScrollerEnabledAvantPopup = false;
    bool canPlayNiveau = false, plusDePerles = false, HasForceSens = false;

    // What is under way

    std::optional<RetientPopups> arriveeRetient_, lancerRetient_, caverneRetient_, reglagesRetient_;
    bool vidageWinBoxEnCours = false, hasDeblocageNivCollecteBille = false;
    int nivMaxMontre = NB_NIVEAUX;  ///< while a new level is offered and shown: the highest one before it
    bool hasAffichedPopUpInstantane = false, pubMontree_ = false;
    Action<> onCompleteRecolteEnAttente, onCompleteAttaque, onFinMiniJeu;
    Ref<AttaqueGainJackpot> _attaqueGainJackpot;
    bool isFromAttaque = false;
    Ref<AnimTransitionMiniJeu> _transitionMiniJeu;
    Ref<SceneObject> transitionChargee_;
    MiniJeuxType transitionDe_{-1};
    bool loadTransitionMiniJeuDone = false;
    Ref<ChasseAuTresor> chasseAuTresor;
    bool NewNiveauFromChasseTresor = false;
    int niveauOpenChasseTresor = 0;

    // What the mascot says

    float _inactiveTime = 0;
    int indexIddle = 0, frameDisplay = 0;
    bool iddleSequence = false, showBienvenue = false, isSequenceBienvenue = false;
    EtapesTuto sequenceDialogueActu;
    int indexDialogue = 0;
    CancelSource tokenSourceDialogue;
    int IdTextBoutonCommunActu = 0;
    CouleurTextClignote CouleurTextBoutonCommunActu{};

    // The tutorial

    EtapeTuto sequenceTutoActu;
    CancelSource etapeTuto_;  ///< ends what it still waits for
    Action<> onCompleteSequenceTuto;
    TypeTuto typeTutoActu = TypeTuto::STD;
    int niveauRemonteTuto = -1;  ///< the level to climb back to, or the kind of accumulator
    bool isTutoScrollCaverne = false, isScrollTutoCadeau = false, tutoCaverneChasseTresor = false;
    bool canLanceBilleTuto = false, tutoForceClicBtnEnCours = false;
    CancelSource tokenTutoInfoBulle;
};
