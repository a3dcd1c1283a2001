// The jackpot has won a mini-game or an attack: the screen is handed over, and taken back.
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/AnimTransitionMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Cash/JackpotTirelire1.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Social/AttaqueGainJackpot.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/data/Templates.h"

// Runs what the jackpot has won and then gives the home view back. For a mini-game, a button
// starts LancerMiniJeu, which waits for the transition template, plays it and opens the game;
// OnCompleteMiniJeuTransition restores the pages and calls the stored onFinMiniJeu. An attack goes
// through GainAttaque, which stores its callback in onCompleteAttaque, and OnCompleteAttaque
// passes that to the page move that ends it. Both ways back call SurligneWinBox, so a win box
// still to be collected is highlighted again.
static constexpr int TEXTE_JOUER = 447;

void Vue_CoinPusher::SurligneWinBox(bool tuyauGold) {
    // Lets callers ask for the highlight without checking first: nothing changes when the level
    // has no win box to collect.
    if (!_niveauActu->HasToCollecteWinBox()) return;
    _niveauActu->DisplayMachinesOverlay(true, true, tuyauGold);
    _niveauActu->GetRepartiteurFin()->ActiveSurbrillance(true, false);
}

// Offered

void Vue_CoinPusher::ActionLancerMiniJeuJackpot(const Action<>& onComplete) {
    Navigation::AfficherFooter(true, false, true);
    // onComplete is copied into the button's action, because the click comes after this method has
    // returned.
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_JOUER), {this, [this, onComplete] { OuRecommencer(LancerMiniJeu(onComplete)); }},
                                       CouleurTextClignote::Rouge, true);
    // With the switch off, the common button is what the player is left to press.
    boutonInterrupteur->DesactiveBouton(true);
}

void Vue_CoinPusher::ActionLancerMiniJeuEnAttente() {
    constexpr int TEXTE_EN_ATTENTE = 1185;
    StaticActiveSortingGroupCochon(true, SortingLayer::FX);
    DisplayOverlay(true, 0.9f, true);
    // Loading starts before the button appears, so the template may be ready by the time it is
    // pressed. If it isn't, LancerMiniJeu waits for it.
    ChargerTransitionMiniJeu();
    AfficherBulleCochonText(ModelTexte::GetTexte(TEXTE_EN_ATTENTE),
        {.onComplete = {this, [this] { ActiveDetectInactive(false); }}, .canSkip = false});
    Navigation::AfficherFooter(true, false, true);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_JOUER), {this, &Vue_CoinPusher::LancerMiniJeuEnAttente},
                                       CouleurTextClignote::Rouge, true);
}

void Vue_CoinPusher::LancerMiniJeuEnAttente() {
    CacheBulleCochon(false, true);
    OnTransitionMiniJeu();
    // LancerMiniJeu takes its callback by value and stores it in onFinMiniJeu again, so passing
    // that same field is harmless to it.
    OuRecommencer(LancerMiniJeu(onFinMiniJeu));
}

// The transition is loaded while the jackpot still celebrates

void Vue_CoinPusher::ChargerTransitionMiniJeu() {
    if (!InstanceVueCoinPusher) return;
    Vue_CoinPusher& vue = *InstanceVueCoinPusher;
    // Stays true for Cash, which has no template to load; otherwise LancerMiniJeu would wait for a
    // load that isn't coming.
    vue.loadTransitionMiniJeuDone = true;
    vue.transitionChargee_ = {};
    // Records which game the template belongs to, so that LancerMiniJeu can tell a useful preload
    // from one made for another game.
    vue.transitionDe_ = ParamsMiniJeux::MinijeuActu;
    if (vue.transitionDe_ != MiniJeuxType::Cash) vue.LoadTransitionMiniJeu(vue.transitionDe_);
}

Task<> Vue_CoinPusher::LoadTransitionMiniJeu(MiniJeuxType type) {
    // Indexed by the value of MiniJeuxType, so the names must follow the order of the enum. Value
    // 1 gives TransitionsMiniJeu/AnimTransitionRoue.
    static constexpr std::array TRANSITIONS = {"Trefle", "Roue", "De", "PinBall", "Miner"};
    loadTransitionMiniJeuDone = false;
    if (int(type) < 0 || int(type) >= int(TRANSITIONS.size())) {
        Hey::LOGError("GetTransitionMiniJeu typeCase inconnu " + std::to_string(int(type)));
        ComportementErreurs::ResetGameFromError("an unknown mini-game");
        co_return;
    }
    const std::string nom = std::string("TransitionsMiniJeu/AnimTransition") + TRANSITIONS[int(type)];
    const Ref<SceneObject> modele = co_await Templates::LoadAsync(nom);
    // A missing template is logged but doesn't stop the game: the flag below is still set, and
    // LancerMiniJeu skips the transition when transitionChargee_ is empty.
    if (!modele) Hey::LOGError("the mini-game comes without its transition " + nom);
    transitionChargee_ = modele;
    loadTransitionMiniJeuDone = true;
}

void Vue_CoinPusher::DestroyTransition() {
    if (_transitionMiniJeu) Scene::Destroy(Ref<SceneObject>(_transitionMiniJeu->Object()));
    _transitionMiniJeu = {};
}

void Vue_CoinPusher::OnTransitionMiniJeu() {
    Navigation::MasquerBoutonHeader(true);
    DisplayOverlay(false, 0.9f, true);
    // Cash keeps the pages visible here; LancerTirelire has them hidden later, through
    // CacherPages.
    if (ParamsMiniJeux::MinijeuActu != MiniJeuxType::Cash) toHide->SetActive(false);  // its curtain closes first
}

// Played

Task<> Vue_CoinPusher::LancerMiniJeu(Action<> onComplete) {
    _niveauActu->DisplayMachinesOverlay(false, true, true);
    CacheBulleCochon(false, true);
    BoutonSprite::ClearAutoriseClic();
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    ScreenLoader::ShowOverlay(true, "mini_jeu", true, true, 0.3f);  // the game hides it
    Navigation::DisplayBoutonCommun(false, false);
    // Kept in a field because the game ends long after this coroutine, in
    // OnCompleteMiniJeuTransition.
    onFinMiniJeu = onComplete;
    VariablesGlobales::MiniJeuEnCours = true;
    const MiniJeuxType jeu = ParamsMiniJeux::MinijeuActu;
    // Loads now if nothing was preloaded, or if the preload was for another game.
    if (transitionDe_ != jeu) ChargerTransitionMiniJeu();
    while (!loadTransitionMiniJeuDone) co_await WaitForNextFrame();
    Fondu::Enchainer();
    _niveauActu->GetMachineBonus()->DestroyAnimationGain();
    if (jeu == MiniJeuxType::Clubs) StaticDisplayCochon(true);
    OnTransitionMiniJeu();
    if (transitionChargee_) {
        // The copy is still there after its animation has played; the OnTransition action set
        // below destroys it.
        _transitionMiniJeu = Scene::Copy(transitionChargee_->Get<AnimTransitionMiniJeu>(), Object());
        co_await _transitionMiniJeu->PlayTransitionAsync();
    }
    ConsommableCommun::SetActionsBoutique(false);
    if (jeu == MiniJeuxType::Cash) {
        LancerTirelire();
        co_return;
    }
    // Set before Ouvrir, so that it is in place whenever the game calls it. It prepares the win
    // box first and removes the transition last.
    MiniJeux::OnTransition = {this, [this] {
        if (_niveauActu->HasToCollecteWinBox()) {
            _niveauActu->DisplayMachinesOverlay(true, true, false);
            _niveauActu->GetRepartiteurFin()->ActiveSurbrillance(false, false);
        }
        DestroyTransition();
    }};
    // True means the game has opened and will report its end through the callback. Only a type
    // that Ouvrir refuses goes on to the error below.
    if (MiniJeux::Ouvrir(jeu, {this, &Vue_CoinPusher::OnCompleteMiniJeuTransition})) co_return;
    Hey::LOGError("SecondClickMergeComplete typeCase inconnu " + std::to_string(int(jeu)));
    ComportementErreurs::ResetGameFromError("a mini-game that no launch can win");
}

void Vue_CoinPusher::LancerTirelire() {
    Scene::Copy(cashMode, Object());
    JackpotTirelire1::OnTransition = {this, &Vue_CoinPusher::CacherPages};
    // The first action brings the pages and the win box back, the second ends the mini-game.
    // OnCompleteMiniJeuTransition shows the pages again itself, so showing them twice has to
    // remain possible.
    JackpotTirelire1::AfficherJackpotTirelire(
        {this, [this] {
            MontrerPages();
            SurligneWinBox(true);
            StaticPlayAnimCochon(AnimeCochon::Iddle);
        }},
        {this, [this] { OnCompleteMiniJeuTransition(false); }});
}

Task<> Vue_CoinPusher::OnCompleteMiniJeuTransition(bool perdu) {
    Navigation::AfficherHeader(false, false);
    Navigation::AfficherFooter(false, false, true);
    SurligneWinBox(true);
    MontrerPages();
    // Forgets the preload, so the next launch loads a template even if the same game is won again.
    transitionDe_ = MiniJeuxType::Aucun;
    transitionChargee_ = {};
    UpdateConsommable();
    StaticPlayAnimCochon(AnimeCochon::Iddle);
    VariablesGlobales::MiniJeuEnCours = false;
    BoutonSprite::ClearAutoriseClic();
    ResetActionsBoutique();
    // Called after the flag, the clicks and the shop's actions are restored, so the callback finds
    // the home view in its normal state.
    onFinMiniJeu();
    co_await WaitForNextFrame();
    // The template reference was dropped above, so this view no longer holds it when the unload
    // runs.
    co_await GameController::UnloadUnusedAssetsAsync(true, 0);
}

void Vue_CoinPusher::ShowTestMiniJeu() {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->OnCompleteMiniJeuTransition(false);
}

// An attack

Task<> Vue_CoinPusher::ChargerAttaqueJackpot() {
    // A local reference, tested again after the load, because the view may be gone by then.
    const Ref<Vue_CoinPusher> vue = InstanceVueCoinPusher;
    if (!vue) co_return;
    const Ref<SceneObject> modele = co_await Templates::LoadAsync("Attaque/AttaqueGainJackpot");
    if (!vue || !modele || vue->_attaqueGainJackpot) co_return;  // it was asked for again while it loaded
    vue->_attaqueGainJackpot = Scene::Copy(modele->Get<AttaqueGainJackpot>(), vue->Object());
    vue->_attaqueGainJackpot->Init();
}

Task<> Vue_CoinPusher::GainAttaque(Action<> onComplete) {
    MusicManager::PlayMusic(MusicManager::MUSIC_ATTAQUE, 2, 1, 0);
    onCompleteAttaque = onComplete;
    ActiveDetectInactive(false);
    boutonInterrupteur->DesactiveBouton(true);
    Fondu::Enchainer();
    Navigation::HeaderSorting(false);
    Navigation::DisplayMenuEtPlus(false);
    ConsommableCommun::ActiveGroupGold(false);
    StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    co_await _niveauActu->GetMachineBonus()->DestroyAnimationAttaque();
    // Loads the show now if it hasn't been loaded ahead. It may still be missing afterwards, so it
    // is tested once more.
    if (!_attaqueGainJackpot) co_await ChargerAttaqueJackpot();
    if (_attaqueGainJackpot) {
        _attaqueGainJackpot->Apparition({this, &Vue_CoinPusher::OnCompleteAttaque}, {this, &Vue_CoinPusher::OnFinAttaque});
    } else {
        Hey::LOGError("the attack has no show");
        // Ends the attack at once without a show, so that onCompleteAttaque is still passed on and
        // the game doesn't stay stuck.
        OnCompleteAttaque();
    }
}

void Vue_CoinPusher::ScrollNiveauAttaque(float tps) {
    if (!InstanceVueCoinPusher) return;
    InstanceVueCoinPusher->onScroll = true;
    // Moves to the page after the current one: from level 2 to 3. A negative indexNiveau counts as
    // 0 and leads to page 1.
    GoToNiveau(std::max(InstanceVueCoinPusher->indexNiveau, 0) + 1, {.changeNiveau = false, .tpsMove = tps});
}

void Vue_CoinPusher::ScrollGainVideAttaque(float tps) {
    if (!InstanceVueCoinPusher) return;
    InstanceVueCoinPusher->onScroll = true;
    GoToNiveau(std::max(InstanceVueCoinPusher->indexNiveau, 0), {.changeNiveau = false, .hideCochon = false, .tpsMove = tps});
}

void Vue_CoinPusher::OnFinAttaque() {
    if (_niveauActu->HasToCollecteWinBox()) DisplayOverlay(true, 0.85f, true);
}

void Vue_CoinPusher::OnCompleteAttaque() {
    Fondu::Enchainer();
    MontrerCadre();
    // A win box still to be collected has its own music; otherwise the level's music replaces that
    // of the attack.
    if (_niveauActu->HasToCollecteWinBox()) _niveauActu->PlayMusicWinBox();
    else JouerMusiqueNiveau();
    SurligneWinBox(true);
    VariablesGlobales::attaqueEnCours = false;
    VariablesGlobales::animationEnCours = true;
    if (_attaqueGainJackpot) Scene::Destroy(Ref<SceneObject>(_attaqueGainJackpot->Object()));
    // Emptied so that the next attack loads a new copy: ChargerAttaqueJackpot leaves early while
    // this is set.
    _attaqueGainJackpot = {};
    GameController::UnloadUnusedAssets(false, 0);
    isFromAttaque = true;
    onScroll = true;  // the arrival on the same page counts, also after a show that has not moved it
    // Returns to the player's own level, as the scrolls of the show were asked for with
    // changeNiveau = false. The stored callback runs through this page change.
    GoToNiveau(indexNiveau, {.direct = true, .onCompleteChangeNiveau = onCompleteAttaque});
}
