/*
 * Runs a level from loading to its end. InitMiniJeu loads the worlds and the wheel, then
 * AffichageStartJeu offers either the run to the wheel or the first spin. A spin goes from
 * LancerRoue through ArreterRoue to FinPartie, which offers the next one, or ends the game,
 * crossing the bridge first if it was won. niveauActu and niveauAvant hold the world in play and
 * the one behind it, and isRoueLance marks a spin under way.
 */
#include "Scripts/Merge/MiniJeux/Wheel/RoueMiniJeu1.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/SautCochon.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/Merge/MiniJeux/ItemGain.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/Merge/MiniJeux/Wheel/RoueDuMiniJeu.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/input/Touch.h"

using Wheel = ParamsMiniJeu_GrumboWheel;

DESCRIBE(RoueMiniJeu1, MiniJeux) {
    REQUIRED(cochonAnimRoue);
    REQUIRED(cochonRoute);
    REQUIRED(parentCochonRoue);
    REQUIRED(cochonRouteParent);
    REQUIRED(traveling);
    REQUIRED(fond);
    REQUIRED(parentJump);
    REQUIRED(cochonJump);
    REQUIRED(ombreCochon);
    REQUIRED(animJumpCochon);
    REQUIRED(glowRoue);
    REQUIRED(cochonSaut);
    REQUIRED(collectablesParNiveau);
    REQUIRED(listNiveauRoue);
    FIELD(posYParentCochonRoue);
    FIELD(posYRoue);
    FIELD(tpsJumpRoue);
    FIELD(tpsJumpHorsRoue);
    FIELD(easeJumpRoue);
    FIELD(tpsAvantArretRoue);
    FIELD(jumpForce);
    FIELD(gravityScale);
    FIELD(speedTraveling);
    FIELD(vitessCochonRoute);
    FIELD(positionBulleTuto);
    METHOD(AnimFlashNewRoue);
}

void RoueMiniJeu1::InitMiniJeu(const Action<bool>& onComplete) {
    MiniJeux::InitMiniJeu(onComplete);
    // While this is set, ExitObstacle does not bring up the jump button; a landing after a jump
    // can clear it.
    tutoUser = ParamsMiniJeux::NiveauActu == 0;
    // Defilement and Marcher use this to convert between the units inside the scrolling root and
    // those outside it.
    scaleParent = traveling->WorldScale().x;
    parentJump->SetActive(false);
    parentCochonRoue->SetLocalY(posYParentCochonRoue);
    cochonRouteParent->SetActive(false);
    // Not awaited: loading goes on after this call, and NiveauReady tells when it is done.
    ChargerNiveauStart();
    isStart = true;
}

// Its level

Task<> RoueMiniJeu1::ChargerNiveauStart() {
    const int niveau = ParamsMiniJeux::NiveauActu;
    const bool devant = Wheel::DevantLaRoue || niveau < 1;  // nothing lies before the first wheel
    NiveauReady = false;
    co_await ChargerMonde(niveau, false);
    // The run starts at the end of the previous world's bridge, so that world is needed too: level
    // 3 loads worlds 3 and 2.
    if (!devant) co_await ChargerMonde(niveau - 1, true);
    co_await ChargerRoue(niveau);
    // ChargerMonde and ChargerRoue can return without having created anything, so the result is
    // tested here, before its first use.
    if (!niveauActu || !_roue) co_return ComportementErreurs::ResetGameFromError("the wheel has no level " + std::to_string(niveau));
    if (const Ref<SceneObject> ciel = niveauActu->FindChild("Ciel")) {
        // Under fond the sky no longer belongs to the world, and stays when that world is
        // destroyed.
        ciel->SetParent(fond, false);
        ciel->SetActive(true);
    }
    _roue->ResetPositionsItemRoue();
    _roue->SetLesItemsRoue(Wheel::ListItems);
    _roue->FadeObjets();
    GestionCollectable();
    // Has to follow ChargerRoue, since it moves the wheel when the mascot starts there.
    SetPositionActu(niveau, devant);
    NiveauReady = true;
}

Task<> RoueMiniJeu1::ChargerMonde(int niv, bool precedent) {
    // The cast turns a negative index into a huge one, so this covers both ends. FinPartie relies
    // on it after the last level, where it asks for one world too many.
    if (size_t(niv) >= listNiveauRoue.size()) co_return;
    const Ref<SceneObject> modele = co_await Templates::LoadAsync("RoueMiniJeu/monde_" + std::to_string(niv));
    (precedent ? niveauAvant : niveauActu) = Scene::Copy(modele, listNiveauRoue[niv]->Object());
}

Task<> RoueMiniJeu1::DechargeNiveau() {
    // The handle is taken before the first wait, because FinPartie stores another world in
    // niveauAvant right after calling this.
    Scene::Destroy(std::exchange(niveauAvant, {}));
    co_await WaitForNextFrame();
    co_await GameController::UnloadUnusedAssetsAsync(false, 0);
}

Task<> RoueMiniJeu1::ChargerRoue(int niv) {
    if (_roue) Scene::Destroy(Ref<SceneObject>(_roue->Object()));
    const Ref<SceneObject> modele = co_await Templates::LoadAsync("RoueMiniJeu/Roue_" + std::to_string(niv));
    if (!modele) co_return;
    _roue = Scene::Copy(modele->Get<RoueDuMiniJeu>(), traveling);
    _roue->Object().SetLocalY(posYRoue);
    _roue->Object().SetLocalScale(0.9f);
    // The mascot's gait follows the wheel through these callbacks: it runs, walks, then stands.
    auto joue = [this](AnimeCochon anime) { return Action<>(this, [this, anime] { cochonAnimRoue->PlayAnimation(anime); }); };
    _roue->SetActions(joue(AnimeCochon::Courir), joue(AnimeCochon::Marcher), joue(AnimeCochon::Iddle));
}

// To the wheel

void RoueMiniJeu1::AffichageStartJeu() {
    // Must stay the same test as in ChargerNiveauStart, which has placed the mascot accordingly.
    if (Wheel::DevantLaRoue || ParamsMiniJeux::NiveauActu < 1) ActionLancerRoue();
    else ActionCourirVersRoue();
}

void RoueMiniJeu1::ActionCourirVersRoue() {
    constexpr int TEXTE_COURIR = 1160;
    Navigation::AutoriseClickBtnCentral();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_COURIR), {this, &RoueMiniJeu1::OnCourirRoue}, CouleurTextClignote::Jaune, true);
}

Task<> RoueMiniJeu1::OnCourirRoue() {
    // From here on obstacles count; EnterObstacle and ExitObstacle do nothing while this is set.
    isStart = false;
    Navigation::DisplayBoutonCommun(false, false);
    co_await AvanceCochonRoue(ParamsMiniJeux::NiveauActu);
    // The mascot has left the previous world by now. The unloading is not awaited, so the spin
    // button need not wait for it.
    DechargeNiveau();
    ActionLancerRoue();
}

void RoueMiniJeu1::AnimFlashNewRoue() {
    glowRoue->Play(0);
    Navigation::PlayFlash();
}

// A spin

void RoueMiniJeu1::ActionLancerRoue() {
    constexpr int TEXTE_LANCER = 87;
    communMiniJeu->DisplayCompteurTirages(true);
    AttendreJoueur(true);
    BoutonSprite::ClearAutoriseClic();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_LANCER), {this, &RoueMiniJeu1::LancerRoue}, CouleurTextClignote::Jaune, false);
    MainTuto::PauseMainTuto();
}

void RoueMiniJeu1::LancerRoue() {
    // A second press during a spin ends here, so it cannot use up another draw.
    if (std::exchange(isRoueLance, true)) return;
    isStart = false;
    CacheActionEcran();
    AttendreJoueur(false);
    Navigation::CacheBoutonCentral(true);
    _roue->LancerLaRoue();
    cochonAnimRoue->PlayAnimation(AnimeCochon::Courir);
    ArreterRoue();
}

Task<> RoueMiniJeu1::ArreterRoue() {
    // The draw is taken as the wheel starts, not when it stops: its gains are booked and the spin
    // is counted before the player sees the result.
    const Wheel::Tirage tirage = Wheel::GetTirage();
    // The cast makes -1, the sign of no draw left, fail the same test as an index that is too
    // high.
    if (size_t(tirage.arret) >= Wheel::ListItems.size()) co_return ComportementErreurs::ResetGameFromError("erreur tirage grumbo wheel");
    communMiniJeu->MajTxtTirage(false);
    co_await AsyncDelay(tpsAvantArretRoue);
    // The segment is set before the stop is asked for, so that the wheel comes to rest on the
    // draw.
    _roue->SetPositionArret(tirage.arret);
    _roue->ForceStop();
    while (_roue->GetSpinEnCours()) co_await WaitForNextFrame();
    cochonAnimRoue->PlayAnimation(AnimeCochon::Iddle);
    isRoueLance = false;
    BoutonSprite::ClearAutoriseClic();

    const int etoiles = tirage.gainEtoiles;
    // Lost stars leave through the pop-up and skip FinPartie; RachatCompleteOk can take the game
    // up there again.
    if (etoiles < 0) {
        SFXManager::PlayFX(CommonSFX::FxNegatif2);
        communMiniJeu->DisplayCompteurTirages(false);
        co_return AffichePopUpLoupPasPerdu(ParamsMiniJeux::NbEtoilesPerteLoup, true);
    }
    // 3 stars without gold refresh the gauge; 3 stars with 50 gold go through GagnerPiece instead;
    // gold without stars goes straight to FinPartie, as GetTirage has already booked it.
    if (etoiles > 0 && tirage.gainGold < 1) communMiniJeu->MajJauge(true);
    if (etoiles > 0 && tirage.gainGold >= 1) {
        const Ref<ItemGain> segment = _roue->GetItemRoue(tirage.arret);
        co_await GagnerPiece(segment, tirage.gainGold, etoiles);
        segment->ReafficherEtoiles();
    }
    co_await FinPartie();
}

Task<> RoueMiniJeu1::FinPartie() {
    const int niveau = ParamsMiniJeux::NiveauActu;
    const bool gagne = ParamsMiniJeux::Gagne();
    // Winning is looked at first, so a won game ends even with spins left. Without a win, 2 spins
    // left lead to the next one and 0 to the end, with no bridge.
    if (!gagne && ParamsMiniJeux::NbCoupsRestants > 0) co_return ActionLancerRoue();
    communMiniJeu->DisplayCompteurTirages(false);
    if (gagne) {
        // The order matters: the old world goes, the current one takes its place, and only then is
        // niveauActu free for the next. After level 4, world 5 loads while the mascot is still
        // crossing world 4.
        DechargeNiveau();
        niveauAvant = std::exchange(niveauActu, {});
        ChargerMonde(niveau + 1, false);
        co_await AvanceCochonPont(niveau);
    }
    Navigation::DisplayBoutonCommun(false, false);
    FinTirage();
}

void RoueMiniJeu1::RachatCompleteOk() {
    // FinPartie then reads the counters anew: with spins left it offers the next one, otherwise it
    // ends the game.
    communMiniJeu->MajTxtTirage(false);
    FinPartie();
}

// The hint

void RoueMiniJeu1::MontrerAide() {
    constexpr int TEXTE_AIDE = 1202;
    const Vec3 place = cochonAnimRoue->GetPosBulle(EmplacementBulle::BAS);
    // Only height and depth come from the mascot; x stays 0.
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_AIDE), {0, place.y, place.z}, {},
                                           {.emplacement = EmplacementBulle::BAS, .cochon = cochonAnimRoue});
    MainTuto::ShowMain();
}
