/*
 * Runs what all mini-game screens share: opening behind a coin transition, the hint for an idle
 * player, the gold animation, buy-backs, and the return to the home view. Ouvrir starts
 * TransitionMiniJeu; Preparer initialises the game while the coins cover it, and play or a pending
 * question follows once they have gone. After a draw, FinTirage chooses between winning, offering
 * more draws and playing on. Progress lives in the statics of ParamsMiniJeux, while
 * instanceMiniJeu gives the static functions their way to the open screen. Successful buy-backs
 * lead to RachatCompleteOk, where the concrete game resumes.
 */
#include "Scripts/Merge/MiniJeux/MiniJeux.h"

#include <algorithm>
#include <map>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/Transitions.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/Merge/MiniJeux/ItemGain.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"

// communMiniJeu and btnEcran are used below without a null check, so they have to be set in the
// template. tout may be absent, and GestionScale tests for it.
DESCRIBE(MiniJeux, AsyncBehaviour) {
    REQUIRED(communMiniJeu);
    REQUIRED(parentMiniJeu);
    REQUIRED(btnEcran);
    FIELD(tout);
    FIELD(largeur);
    FIELD(echelleMax);
    FIELD(tpsInactivite);
    METHOD(ActionEcran);
}

Action<> MiniJeux::OnTransition = AtLoad(OnTransition);
Ref<MiniJeux> MiniJeux::instanceMiniJeu = AtLoad(instanceMiniJeu);
bool MiniJeux::pauseMiniJeu = AtLoad(pauseMiniJeu);

// A global reset of the statics thereby also destroys an open game, with its pending OnTransition
// and its pause.
PROGRAM_LOAD(MiniJeux) { StaticManager::AddResetStaticAction(&MiniJeux::DestroyMiniJeu); }

// Its beginning

bool MiniJeux::Ouvrir(MiniJeuxType jeu, const Action<bool>& onComplete) {
    // Pinball and Cash have no entry, so Ouvrir refuses them before any transition starts.
    static const std::map<MiniJeuxType, const char*> ECRANS = {{MiniJeuxType::Clubs, "MiniJeux/CarteAltMiniJeu"},
                                                             {MiniJeuxType::Wheel, "MiniJeux/RoueMiniJeu1"},
                                                             {MiniJeuxType::Dice, "MiniJeux/OieMiniJeu"},
                                                             {MiniJeuxType::Miner, "MiniJeux/GoldMiner"}};
    const auto ecran = ECRANS.find(jeu);
    if (ecran == ECRANS.end()) return false;
    // The task is not awaited: true means that the opening has begun, not that the screen has
    // loaded.
    TransitionMiniJeu(ecran->second, onComplete);
    return true;
}

// The arguments are taken by value because the coroutine outlives the call that starts it;
// references could dangle after the first co_await.
Task<> MiniJeux::TransitionMiniJeu(std::string resource, Action<bool> onComplete) {
    const Ref<MiniJeux> jeu = co_await Transitions::TransitionFromResources<MiniJeux>(
        TypeTransition::Coin, resource,
        Unowned{[onComplete](TranstitionCoin::Infos infos, Ref<MiniJeux> jeu) { Preparer(infos, jeu, onComplete); }});
    if (!jeu) co_return;
    ScreenLoader::HideOverlay("mini_jeu");
    // An open wolf loss comes before everything else. With a loss of 3 the pop-up shows and
    // FinTirage is not asked; with 0, FinTirage deals with a game left after its last draw, and
    // only if it returns false does play start.
    if (const int perte = ParamsMiniJeux::NbEtoilesPerteLoup; perte > 0) jeu->AffichePopUpLoupPasPerdu(perte, true);
    else if (!jeu->FinTirage()) jeu->AffichageStartJeu();
}

Task<> MiniJeux::Preparer(TranstitionCoin::Infos infos, Ref<MiniJeux> jeu, Action<bool> onComplete) {
    // Stays false while the level is built, so that the coins do not uncover an unfinished screen.
    infos->VueReady = false;
    // Keeps the index inside the list: with 4 tracks, level -1 plays track 0 and level 7 plays
    // track 3. The list must not be empty, since std::clamp needs an upper bound no smaller than
    // the lower one.
    const int musique = std::clamp(ParamsMiniJeux::NiveauActu, 0, int(MusicManager::MUSICS_LEVELS.size()) - 1);
    MusicManager::PlayMusic(MusicManager::MUSICS_LEVELS[musique], 2, 1, 0);
    AtlasLoader::CheckUnautorisedAtlases();
    jeu->InitMiniJeu(onComplete);
    // Runs after InitMiniJeu, so the callback already finds instanceMiniJeu set. The action is
    // taken out before it is called, so one that is registered during the call is kept for the
    // next opening.
    std::exchange(OnTransition, {})();
    while (jeu && !jeu->NiveauReady) co_await NextFrame();
    // Also reached when the game is destroyed during the wait, since the loop tests jeu as well;
    // the transition is then released instead of waiting for a level that will never stand.
    infos->VueReady = true;
}

void MiniJeux::Created() { ResolutionUtils::OnResolutionChangeSimple.Add({this, &MiniJeux::GestionScale}); }

void MiniJeux::Destroyed() {
    // Only clears the static if it still points here; a newer game that has registered itself
    // keeps its place.
    if (instanceMiniJeu == this) instanceMiniJeu = {};
    images.reset();
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &MiniJeux::GestionScale});
}

// bulleParlerCochon is fetched here, so the hint functions that use it must not run before this.
// The hint starts switched off, and stays so until the game calls AttendreJoueur(true).
void MiniJeux::InitMiniJeu(const Action<bool>& onComplete) {
    instanceMiniJeu = this;
    OnComplete = onComplete;
    communMiniJeu->SetFinJauge();
    communMiniJeu->MajJauge(false);
    communMiniJeu->MajTxtTirage(false);
    bulleParlerCochon = communMiniJeu->GetBulleParlerCochon();
    btnEcran->action = {this, &MiniJeux::ActionEcran};
    GestionScale();
    AttendreJoueur(false);
}

void MiniJeux::GestionScale() {
    // With the default largeur 6 and echelleMax 1, a view 4.5 wide gives a scale of 0.75, while
    // one 8 wide would give 1.33 and is held at 1.
    if (tout) tout->SetLocalScale(std::min(ResolutionUtils::SpriteViewWidth() / largeur, echelleMax));
}

// Interruptions

void MiniJeux::PauseMiniJeu(bool pause) {
    // The flag is stored for every game, but only the Miner has a timer to stop. A repeated call
    // with the same value returns here, so the pause timer is not started twice.
    if (std::exchange(pauseMiniJeu, pause) == pause || ParamsMiniJeux::MinijeuActu != MiniJeuxType::Miner) return;
    pause ? ParamsMiniJeu_Miner::StartPauseTimer() : ParamsMiniJeu_Miner::StopPauseTimer();
}

// Ends the game without a result: unlike RetourTableauMerge, it does not call OnComplete.
void MiniJeux::DestroyMiniJeu() {
    OnTransition = {};
    pauseMiniJeu = false;
    if (instanceMiniJeu) Scene::Destroy(Ref<SceneObject>(instanceMiniJeu->Object()));
    instanceMiniJeu = {};
}

bool MiniJeux::EnSuspens() {
    const bool cache = instanceMiniJeu && instanceMiniJeu->parentMiniJeu && !instanceMiniJeu->parentMiniJeu->IsActive();
    return pauseMiniJeu || cache;
}

void MiniJeux::StaticDisplayMiniJeu(bool active) {
    if (instanceMiniJeu) instanceMiniJeu->DisplayMiniJeu(active);
}
void MiniJeux::DisplayMiniJeu(bool active) {
    if (!parentMiniJeu || parentMiniJeu->IsActive() == active) return;
    Fondu::Enchainer();
    // images exists only while the parent is hidden. Destroyed resets it too, for a game that goes
    // away in that state.
    if (active) images.reset();
    else images.emplace();
    parentMiniJeu->SetActive(active);
}

// The hint

void MiniJeux::FrameStep() {
    if (!canDetectInactivite) return;
    constexpr float TROP_LONG = 100;
    if (timerInactivite > 0 && Input::AnythingWentDown()) timerInactivite = 0;
    timerInactivite += Time::Delta();
    // Normal frames reach tpsInactivite, 5 by default, long before 100. Only a frame with a huge
    // delta jumps past it, and that restarts the count instead of showing the hint. tpsInactivite
    // therefore has to stay below 100.
    if (timerInactivite > TROP_LONG) timerInactivite = 0;
    if (timerInactivite < tpsInactivite) return;
    // The timer fires once; the game must call AttendreJoueur(true) to arm it again.
    canDetectInactivite = false;
    ActionEcran();
}

void MiniJeux::AttendreJoueur(bool active) {
    canDetectInactivite = active;
    timerInactivite = 0;
    btnEcran->Get<TouchArea>()->SetEnabled(active);
}

void MiniJeux::ActionEcran() {
    // Both the timer and a tap on btnEcran lead here. The flag keeps a hint that is already
    // showing from starting again, until CacheActionEcran clears it.
    if (std::exchange(isActionEcranActif, true)) return;
    ResetTailleBulle();
    MontrerAide();
}

void MiniJeux::CacheActionEcran() {
    isActionEcranActif = false;
    bulleParlerCochon->DisappearBulleParlerCochon();
    MainTuto::HideMain();
}

void MiniJeux::ResetTailleBulle() { bulleParlerCochon->SetTailleBulle(4, 1.5f); }

// Gold

Task<> MiniJeux::AnimationGainGold(GainGold gain) {
    // Outside the dice game one coin flies per 100 of montant, within 1 to 50: 250 gives 2 coins,
    // 50 still gives 1, and 9000 gives 50.
    const bool des = ParamsMiniJeux::MinijeuActu == MiniJeuxType::Dice;
    Signal arrives;
    // Shared through a pointer so that every copy of the callback sees the same flag.
    auto premier = std::make_shared<bool>(true);
    FXGains::StartFXGain({
        .type = FXGains::TypeGain::GOLD3D,
        .nb = des ? 1 : std::clamp(gain.montant / 100, 1, 50),
        .from = gain.posDepart.xy(),
        .to = gain.posFinal ? gain.posFinal : ConsommableCommun::GetPieceGold(),
        .ecarteAvantDestination = gain.ecarte,
        .itemStartScale = 0.15f,
        .delaiDepartMin = 0,
        .delaiDepartMax = 0,
        .vitesse = gain.vitesse,
        .scaleOnHit = false,
        .hasFxSon = gain.hasSonFx,
        .cnt = gain.afficheMontant ? gain.montant : 0,
        .durationTextY = gain.durationTextY,
        .sortingLayer = gain.sortingLayer,
        .sortingOrder = gain.sortingOrder,
        .OnStepComplete = Unowned{[premier, gain] {
            ConsommableCommun::PlayAnimVerte();
            // The first landing counts up the whole amount at once; later ones only replay the
            // animation, otherwise the gain would be counted once per coin.
            if (std::exchange(*premier, false)) ConsommableCommun::StaticAnimIncrementeGold(gain.montant, gain.afficheMontantCompteur, false);
        }},
        .onComplete = arrives,
    });
    co_await Until(arrives);
}

Task<> MiniJeux::GagnerPiece(Ref<ItemGain> piece, int montant, int nbEtoile) {
    const std::vector<Ref<SceneObject>> etoiles = piece->GetEtoiles(nbEtoile);
    // The stars are not awaited, so the task ends with the gold's flight. The callback keeps its
    // own copy of the list, whose indices it receives.
    communMiniJeu->AnimGainEtoile(nbEtoile, piece->GetScaleEtoile(), etoiles, {this, [etoiles](int i) { etoiles[i]->SetActive(false); }});
    co_await AnimationGainGold({.montant = montant, .posDepart = piece->GetPosPiece()});
}

// After a draw

bool MiniJeux::FinTirage() {
    // The win is tested first, so reaching the last star with the last draw wins instead of asking
    // for a buy-back.
    if (ParamsMiniJeux::Gagne()) GagnerNiveau();
    else if (ParamsMiniJeux::NbCoupsRestants < 1) RachatCoups();
    else return false;
    return true;
}

void MiniJeux::GagnerNiveau() {
    // The reply to the end forgets the game.
    const bool dernier = ParamsMiniJeux::IsLastLevel;
    const int niveau = ParamsMiniJeux::NiveauActu;
    ActionsMiniJeu::FinMinijeu({this, [this, dernier, niveau] {
        BoutonSprite::ClearAutoriseClic();
        communMiniJeu->AfficherBulleVictoire(dernier, niveau, {this, [this] { RetourTableauMerge(false); }});
    }});
}

// A loss goes back as soon as the end is reported, without the bubble that GagnerNiveau shows.
void MiniJeux::ValiderPerte() {
    ActionsMiniJeu::FinMinijeu({this, [this] { RetourTableauMerge(true); }});
}

void MiniJeux::RetourTableauMerge(bool perdu) {
    // From here on MinijeuEnCours is false, even while the screen is still visible behind the
    // transition.
    ParamsMiniJeux::ResetMinijeuEnCours();
    Navigation::AfficheCompteurJetonsAuto();
    Transitions::DoTransition(TypeTransition::Coin, {this, [this, perdu] {
        // Must come before the destruction, because OnComplete is a member of this object.
        OnComplete(perdu);
        Scene::Destroy(Ref<SceneObject>(Object()));
    }});
}

// No draw is left

void MiniJeux::RachatCoups() {
    // Giving up and paying both hide the plus button that the third callback shows;
    // ReposerQuestion brings it back if the payment fails.
    communMiniJeu->AfficherBulleChoixFinTirage({this, &MiniJeux::AbandonRachatCoups}, {this, &MiniJeux::ActionRachatCoups}, Unowned{[] {
        ConsommableCommun::DisplayBoutonJetonPlus(true);
        Navigation::AfficheCompteurJetons();
    }});
}

void MiniJeux::AbandonRachatCoups() {
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    ValiderPerte();
}

void MiniJeux::ActionRachatCoups() {
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    ActionsMiniJeu::RachatMinijeu({this, &MiniJeux::OnCompleteRachatCoups});
}

void MiniJeux::OnCompleteRachatCoups(bool ok) {
    // A refusal is taken as a lack of tokens. The question's bubble is not hidden, so
    // ReposerQuestion only has to reactivate its buttons once the shop closes.
    if (!ok) return OuvrirBoutique(ParamsMiniJeux::CoutRachat, {this, &MiniJeux::ReposerQuestion});
    communMiniJeu->HideBulleChoixFinTirage();
    ConsommableCommun::AnimationTxtJeton(-1, 0.3f);
    RachatCompleteOk();
}

void MiniJeux::ReposerQuestion() {
    communMiniJeu->ReactiveBtnsFinTirage({this, &MiniJeux::AbandonRachatCoups}, {this, &MiniJeux::ActionRachatCoups});
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    Navigation::AfficheCompteurJetons();
}

void MiniJeux::OuvrirBoutique(int cout, const Action<>& onClose) {
    Abs_vue::PasAssezJeton(cout);
    // The closing action is cleared before onClose runs, so it does not fire on a later visit, and
    // an action that onClose sets itself is not wiped.
    ConsommableCommun::SetActionsBoutique(false, {}, {this, [onClose] {
        ConsommableCommun::SetActionsBoutique(false);
        onClose();
    }});
    ConsommableCommun::AfficherBoutique(TypeAchatBoutique::Jetons);
}

// The wolf took stars, or the claw's time is over

void MiniJeux::AffichePopUpLoupPasPerdu(int gainEtoilePerdu, bool jouerAnimDebut) {
    if (gainEtoilePerdu < 1) {
        LoupBredouille();
        return;
    }
    // Kept so that RachatOnComplete can show the same loss again after a visit to the shop.
    etoilePerdu = gainEtoilePerdu;
    Navigation::MasquerFooter(true);
    DisplayOverlayGameOver(true);
    // Serves both choices: paying passes on the result of the request, while accepting the loss
    // calls it with true directly, since play goes on either way.
    const Action<bool> fini(this, [this](bool ok) { RachatOnComplete(ok, true); });
    PopupManager::AffichePopup(std::make_shared<Data_MiniJeuPerduChoix>(
        Action<>(this, [fini] { ActionsMiniJeu::RachatLoupMinijeu(fini); }), Action<>(this, [fini] { fini(true); }), false,
        gainEtoilePerdu, jouerAnimDebut));
}

/// Who has nothing yet is not asked to pay for it.
Task<> MiniJeux::LoupBredouille() {
    constexpr int TEXTE_RIEN_A_CROQUER = 1472;
    Navigation::ScaleFadeHaut(ModelTexte::GetTexte(TEXTE_RIEN_A_CROQUER), {1, 1, 1, 1}, 0, 1, false, 1.6f);
    co_await AsyncDelay(2.4f);
    // Footer and overlay were not changed on this path, so RachatOnComplete, which restores them,
    // is not needed.
    RachatCompleteOk();
}

void MiniJeux::AffichePopUpLoupPerdu(bool jouerAnimDebut) {
    Navigation::MasquerFooter(true);
    DisplayOverlayGameOver(true);
    // False selects CoutRachat and this same pop-up for another try. Giving up here ends the game
    // through ValiderPerte, unlike accepting the wolf's loss.
    const Action<bool> fini(this, [this](bool ok) { RachatOnComplete(ok, false); });
    PopupManager::AffichePopup(std::make_shared<Data_MiniJeuPerduChoix>(
        Action<>(this, [fini] { ActionsMiniJeu::RachatMinijeu(fini); }), Action<>(this, &MiniJeux::ValiderPerte), true, 0, jouerAnimDebut));
}

void MiniJeux::RachatOnComplete(bool ok, bool loup) {
    // Footer and overlay stay as they are during the visit to the shop; when it closes, the same
    // pop-up returns without its opening animation.
    if (!ok)
        return OuvrirBoutique(loup ? ParamsMiniJeux::CoutRachatLoup : ParamsMiniJeux::CoutRachat,
                              {this, [this, loup] { loup ? AffichePopUpLoupPasPerdu(etoilePerdu, false) : AffichePopUpLoupPerdu(false); }});
    Navigation::AfficherFooter(true, false, true);
    DisplayOverlayGameOver(false);
    ConsommableCommun::AnimationTxtJeton(-1, 0.3f);
    RachatCompleteOk();
    // Comes after RachatCompleteOk, so that the gauge follows what the game has updated there.
    communMiniJeu->MajJauge(loup);
}

void MiniJeux::DisplayOverlay(bool active, float alpha) { communMiniJeu->FadeOverlay(active, alpha, 0.15f); }
void MiniJeux::DisplayOverlayGameOver(bool active) { communMiniJeu->FadeOverlay(active, 1, 0.05f); }
