/*
 * Carries the home screen from its creation to its end, and watches for idle moments in between.
 * OnViewAwake builds the pages, PrepareVue picks the one to begin with, and StartVue connects the
 * scrolling and arrives there, after a full-screen conversation if the tutorial asks for one.
 * Pop-ups suspend the scrolling and give it back as it was. FrameStep counts idle time and lets
 * the mascot speak when it grows long. The static instance and flags let other screens reach the
 * view, so they are reset apart from it.
 */
#include "Scripts/CoinPusher/Vue_CoinPusher.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/ChasseAuTresor.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/DisplayCoinPusher.h"
#include "Scripts/CoinPusher/InfoBulleMachine.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/VueInteractionCochon.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/AbsPopupData.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

// display and txtStockNiv1 are not REQUIRED: the code below tests both before using them.
DESCRIBE(Vue_CoinPusher, Abs_vue) {
    FIELD(display);
    REQUIRED(overlayFX);
    REQUIRED(toHide);
    REQUIRED(bulleCochon);
    REQUIRED(sortingBulle);
    REQUIRED(_snapController);
    REQUIRED(_mapCoinPusher);
    REQUIRED(_caverneCoinPusher);
    REQUIRED(vueInteractionCochon);
    FIELD(txtStockNiv1);
    REQUIRED(compteurBouclier);
    REQUIRED(cochon);
    REQUIRED(trCochon);
    REQUIRED(sortingCochon);
    REQUIRED(boutonInterrupteur);
    REQUIRED(_niveauStaticSo);
    FIELD(overlays);
    FIELD(gainBillesX10);
    FIELD(gainBillesX20);
    FIELD(gainBouclier);
    FIELD(gainAttaque);
    FIELD(gainMerge);
    FIELD(infoBulleTuto);
    FIELD(infoBulleTuto2);
    REQUIRED(tutoPusher);
    FIELD(cashMode);
    FIELD(tpsIddleInactivite);
    FIELD(tpsInactiviteTuto);
    FIELD(nbBillesLanceTutoMax);
    FIELD(offsetXHideCochon);
    FIELD(tpsHideCochon);
    FIELD(fadeNiveauNormal);
    FIELD(fadeNiveauOcean);
    FIELD(fadeNiveauMap);
    FIELD(vitesse);
    FIELD(BasBulleMaxCote);
    FIELD(tpsAttenteApresRecolte);
    FIELD(tpsAttenteMultipleDialogue);
    FIELD(tpsAttenteFinDialogue);
    FIELD(tpsAttenteFinDialogueBienvenue);
    FIELD(delayEntreFxGainBille);
    FIELD(dureeTxtGainBille);
    FIELD(TestNoBtnsHeader);
    METHOD(AfficherPopUpRevenge);
    METHOD(AfficherPopUpAmis);
}

Ref<Vue_CoinPusher> Vue_CoinPusher::InstanceVueCoinPusher = AtLoad(InstanceVueCoinPusher);
bool Vue_CoinPusher::BilleEnCours = AtLoad(BilleEnCours);
bool Vue_CoinPusher::canDetectInactivite = AtLoad(canDetectInactivite);
Ref<MachineSortie> Vue_CoinPusher::machineSortie = AtLoad(machineSortie);

// Registered in Started. It leaves the instance itself alone; Destroyed empties that.
void Vue_CoinPusher::ResetStatics() {
    machineSortie = {};
    BilleEnCours = canDetectInactivite = false;
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->DestroyTransition();
}

bool Vue_CoinPusher::isOnMap() {
    // Being on page 8 is not enough: with NiveauMax at 7 the map is not reached yet and this is
    // false.
    return InstanceVueCoinPusher && InstanceVueCoinPusher->indexNiveau == PAGE_MAP && ModelPusher::NiveauMax >= PAGE_MAP;
}
// The cave's page depends on its state: 9 while it is closed, 10 once it is open.
int Vue_CoinPusher::niveauCaverneActu() { return PAGE_CAVERNE + ModelTresor::is_caverne_ouverte(); }
bool Vue_CoinPusher::isOnCaverne() {
    return InstanceVueCoinPusher && InstanceVueCoinPusher->indexNiveau == niveauCaverneActu();
}

// Coming. The navigation calls PrepareVue before the first frame: setting up levels needs nothing of Started.

void Vue_CoinPusher::Enabled() {
    InstanceVueCoinPusher = this;
    OnResize();
}

void Vue_CoinPusher::OnViewAwake() {
    Abs_vue::OnViewAwake();
    // Enabled sets it as well, so the static methods find the view whichever of the two runs
    // first.
    InstanceVueCoinPusher = this;
    ConstruireNiveaux();
    OnResize();
}

// Page i is level i, for 0 to 7, and the map follows as page 8, which is PAGE_MAP: the order of
// the pushes has to match these constants. It appends to listNiveaux, so it may run only once for
// a view.
void Vue_CoinPusher::ConstruireNiveaux() {
    std::vector<SpriteSnapScrollControllerVariableSteps::Item> pages;
    const Ref<SceneObject> contenu = _snapController->Object().Get<SpriteScrollController>()->ToScroll;
    for (int i = 0; i < NB_NIVEAUX; ++i) {
        listNiveaux.push_back(ConstructeurNiveau::Construire(i, contenu));
        pages.push_back({listNiveaux.back()->Object().Parent(), HAUTEUR_PAGE});
        if (display) display->AjouterFond(listNiveaux.back()->Object().FindChild("Fond"));
    }
    pages.push_back({_mapCoinPusher->Object(), HAUTEUR_PAGE});
    _snapController->SetItems(std::move(pages));
}

void Vue_CoinPusher::Started() {
    StaticManager::AddResetStaticAction(&Vue_CoinPusher::ResetStatics);
    _niveauStaticSo->ResetStatic();
    _niveauStaticSo->EnableAfficheBulle(false);
    // Scrolling and the launch button are both off from here: the player can't move or launch
    // before the view has arrived somewhere.
    EnableScroll(false);
    _snapController->OnStartScrollEvent.Add({this, &Vue_CoinPusher::OnPressedScroll});
    Navigation::DisplayMenuEtPlus(false);
    boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::ActionLancerBille});
    boutonInterrupteur->DesactiveBouton(true);
    _mapCoinPusher->InitMap();
    _caverneCoinPusher->Init(*_snapController);
    GetListePoussoirsParNiv();
    UpdateConsommable();
    ResetActionsBoutique();
    constexpr int TEXTE_STOCK = 1304;
    if (txtStockNiv1) txtStockNiv1->SetText(ModelTexte::GetTexte(TEXTE_STOCK));
    if (EtapeTuto etape = ModelTuto::GetTutoActu(); etape && etape->IsFullscreenDialog()) vueInteractionCochon->AfficheOverlay();

    // First the levels that can be played, from the highest on
    std::vector<int> musiques, autres;
    // The order is that of loading. With NiveauMaxApres at 3 and balls on levels 3 and 1, it is 3,
    // 1, the four other musics, then 2 and 0. The bound keeps the index within the levels when the
    // map, number 8, is reached.
    for (int i = std::min(ModelPusher::NiveauMaxApres, NB_NIVEAUX - 1); i >= 0; --i)
        (ModelPusher::GetNiveau(i).nbBillesNiveau > 0 ? musiques : autres).push_back(MusicManager::MUSICS_LEVELS[i]);
    for (int musique : {MusicManager::MUSIC_WINBOX, MusicManager::MUSIC_ATTAQUE, MusicManager::MUSIC_VIDAGE, MusicManager::MUSIC_CAVERNE})
        musiques.push_back(musique);
    musiques.insert(musiques.end(), autres.begin(), autres.end());
    MusicManager::PreloadMusics(musiques);
    Abs_vue::Started();
}

void Vue_CoinPusher::PrepareVue() { OuRecommencer(PrepareVueAsync()); }

// Awaits the task and restarts the game if it throws. The message is copied because the exception
// ends with its handler, and the reset runs after it.
Task<> Vue_CoinPusher::OuRecommencer(Task<> deroulement) {
    std::string erreur;
    try {
        co_await deroulement;
        co_return;
    } catch (const std::exception& e) {
        erreur = e.what();
    }
    ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, erreur, 10001);
}

Task<> Vue_CoinPusher::PrepareVueAsync() {
    BilleEnCours = LoadingDone = false;
    // Outlives this method: pop-ups stay held back until the field is emptied, when the first
    // arrival is over.
    arriveeRetient_.emplace("AffichePusher");
    MajNiveaux(-1);
    co_await WaitForNextFrame();
    // A negative page means nothing found, and the next check is asked. A win box under way goes
    // first, then a level to collect, then the highest level with balls, which yields 0 at worst.
    int page = CheckWinBoxEnCours();
    if (page < 0) page = CheckNiveauRecoltable();
    if (page < 0) page = ChercheNiveauAvecBille();
    _snapController->SetPageActu(page, 0);
    _snapController->Disable();
    co_await WaitForNextFrame();
    // Set one frame after the page has been placed; until then the view counts as loading.
    LoadingDone = true;
    Navigation::SetActionFleche({this, &Vue_CoinPusher::OpenChasseAuTresor});
}

void Vue_CoinPusher::StartVue() {
    Abs_vue::StartVue();
    // Connected only now, so the page placed by PrepareVueAsync does not count as an arrival. The
    // action below makes that arrival, once.
    _snapController->OnSnapEvent.Add({this, &Vue_CoinPusher::OnSnap});
    _snapController->OnScrollEvent.Add({this, &Vue_CoinPusher::OnScroll});
    UpdateConsommable();
    isStartVue = showBienvenue = true;
    const EtapeTuto etape = ModelTuto::GetTutoActu();
    // The page is read when the action runs, which may be after a whole conversation, and not when
    // it is made.
    const Action<> arriver(this, [this] { NewOnChangeNiveau(_snapController->GetPageActu(), {}); });
    if (etape && etape->IsFullscreenDialog()) {
        showBienvenue = false;
        vueInteractionCochon->Open(etape, arriver);
        return;
    }
    if (!etape) AfficherInfoNiveaux(false, false);
    arriver();
}

void Vue_CoinPusher::Destroyed() {
    InstanceVueCoinPusher = {};
    // Static, so it would otherwise still say that a launch is under way when the next view comes.
    BilleEnCours = false;
    imagesPages_.reset();
}

// While it is current

void Vue_CoinPusher::UpdateConsommable() {
    ConsommableCommun::UpdateStaticJetonText(-1, true);
    ConsommableCommun::UpdateStaticTextGold(-1);
    compteurBouclier->UpdateTxtBoucliers(-1);
    Navigation::MajPastilleNotifStatic();
}

bool Vue_CoinPusher::OnResize() {
    compteurBouclier->OnResize();
    _caverneCoinPusher->OnResize();
    return true;
}

void Vue_CoinPusher::OnPopupShow() {
    HasPopup = true;
    ScrollerEnabledAvantPopup = _snapController->IsEnabled();  // in a mini-game too: it may end before the pop-up does
    // During a mini-game only the game is hidden. The scroller and the base view are left as they
    // are.
    if (VariablesGlobales::MiniJeuEnCours) return MiniJeux::StaticDisplayMiniJeu(false);
    _snapController->Disable();
    Abs_vue::OnPopupShow();
}

void Vue_CoinPusher::OnPopupHide() {
    HasPopup = false;
    // The game comes back unless the shop is open. If it ended below the pop-up, the scroller gets
    // the state noted in OnPopupShow instead.
    if (VariablesGlobales::MiniJeuEnCours) return MiniJeux::StaticDisplayMiniJeu(!BoutiquePermanente::IsOpen());
    if (ScrollerEnabledAvantPopup) _snapController->Enable();
    Abs_vue::OnPopupHide();
}

void Vue_CoinPusher::OnChangeLangue() {
    Abs_vue::OnChangeLangue();
    // 0 means that the button has had no text yet. The identifier is kept and not the words, so
    // the text can be fetched again in the new language.
    if (IdTextBoutonCommunActu > 0) SetTexteBoutonCommunActu(IdTextBoutonCommunActu, CouleurTextBoutonCommunActu);
}

void Vue_CoinPusher::SetTexteBoutonCommunActu(int idtexte, CouleurTextClignote colorText) {
    IdTextBoutonCommunActu = idtexte;
    CouleurTextBoutonCommunActu = colorText;
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(idtexte), colorText, false);
}

void Vue_CoinPusher::OnChangeVue() { boutonInterrupteur->DesactiveBouton(false); }
void Vue_CoinPusher::AfficherPopUpRevenge() { PopupManager::AffichePopup(std::make_shared<Data_RevengeAttaque>(Action<std::shared_ptr<HistoAttaque>>())); }
void Vue_CoinPusher::AfficherPopUpAmis() { PopupManager::AffichePopup(std::make_shared<Data_AmisAttaque>(Action<std::shared_ptr<HistoAttaque>>())); }

// Idle moments

void Vue_CoinPusher::ActiveDetectInactive(bool active) {
    // The count restarts when detection is switched off too, so no old idle time is left when it
    // comes back.
    _inactiveTime = 0;
    canDetectInactivite = active;
}

void Vue_CoinPusher::StaticActiveDetectInactive(bool active) {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->ActiveDetectInactive(active);
}

void Vue_CoinPusher::FrameStep() {
    constexpr int FRAMES_FOND = 6;
    // Looks at the backgrounds every sixth frame. A launch or a mini-game stops the counter too,
    // since it is only raised when the first two tests pass.
    if (!BilleEnCours && !VariablesGlobales::MiniJeuEnCours && ++frameDisplay >= FRAMES_FOND) {
        frameDisplay = 0;
        if (display) display->CheckFondDansEcran();
    }
    // These returns freeze the idle time without clearing it: it goes on from the same value once
    // they no longer apply.
    if (_niveauStaticSo->isBulleAfficher || ModelPrincipal::NoPusherInactivite || indexNiveau > ModelPusher::NiveauMax) return;
    if (!canDetectInactivite || BilleEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::animationEnCours ||
        VariablesGlobales::attaqueEnCours || PopupManager::HasPopupAffiche()) return;

    const bool debutant = PreferencesJoueur::NbLancerBilles < nbBillesLanceTutoMax;
    // The test above 0 keeps a touch from putting the bubble away again in the frame right after a
    // reset.
    if (_inactiveTime > 0 && Input::AnythingWentDown()) {
        _inactiveTime = 0;
        CacheBulleCochon(true, true);
        if (debutant) tutoPusher->StopTutoDroiteGauche();
    }
    constexpr float AU_PLUS = 100;
    _inactiveTime += Time::Delta();
    // Starts over past 100 seconds. The time runs on the map and under an open bubble too, where
    // nothing below is reached, and a touch there still resets it.
    if (_inactiveTime > AU_PLUS) _inactiveTime = 0;
    if (isOnMap() || bulleCochon->IsActive()) return;

    // A beginner with balls to play gets the hint after 3 seconds by default. As this test comes
    // first, the idle dialogue below waits for players with more launches or a level without
    // balls.
    if (debutant && canPlayNiveau && _inactiveTime >= tpsInactiviteTuto) {
        constexpr int TEXTE_LANCER = 1351;
        MainTuto::ShowMainHesite({0, -5.1f, 0});
        AfficherBulleCochonText(ModelTexte::GetTexte(TEXTE_LANCER));
        tutoPusher->SequenceInactiviteTutoGaucheDroite();
        _niveauActu->AfficherFleches();  // in step with the buttons below them
    } else if (_inactiveTime >= tpsIddleInactivite[indexIddle]) {
        _niveauStaticSo->CacherInfoBulle();
        iddleSequence = true;
        SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::ParcoursInactivite), {.canSkip = true, .hideBulle = true});
        // With the default delays of 12 and 6, the first dialogue comes after 12 seconds and each
        // later one after 6, as the index stops at the last entry. The list must not be empty.
        indexIddle = std::min(indexIddle + 1, int(tpsIddleInactivite.size()) - 1);
    }
}
