/*
 * Runs one round of the claw game: loading the level, the throws, the countdown and the win or
 * loss. LancerPartie starts play, LancerGrapin sends the claw off, and the claw's callbacks bring
 * control back to FinRemonteGrapin, which pays for the catch and arms the button again. The round
 * ends through FinTemps, either from the clock or after the last item needed, and RachatCompleteOk
 * can reopen it with more time. lancePartie, tempsFini and pauseMiner tell the methods which phase
 * they are in, and gains holds the end back while gold is still flying.
 */
#include "Scripts/Merge/MiniJeux/Miner/GoldMinerMiniJeu.h"

#include <algorithm>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Clignotants.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/NiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using G = GoldMinerMiniJeu;

DESCRIBE(GoldMinerMiniJeu, MiniJeux) {
    REQUIRED(grapin);
    REQUIRED(_minerDisplay);
    REQUIRED(txtTemps);
    REQUIRED(txtTempsEcoule);
    REQUIRED(textBonusReveil);
    REQUIRED(cochon);
    REQUIRED(manivelle);
    REQUIRED(bobine);
    REQUIRED(animPowerUp);
    REQUIRED(animLoup);
    REQUIRED(animReveil);
    REQUIRED(ampouleBobine);
    REQUIRED(objetsSuperForce);
    REQUIRED(overlayPerduNiv);
    REQUIRED(murGauche);
    REQUIRED(murDroit);
    FIELD(tpsIddle);
    FIELD(speedScale);
}

// Numbers of the texts asked from ModelTexte.
enum TexteMiner {
    SECONDE = 5, COMMENCER = 1155, LACHER = 1156, ACCUEIL = 1157, TEMPS_BONUS = 1168, AIDE = 1169, AIDE_DEBUT = 1170,
    TEMPS_ECOULE = 1171, CONTINUER = 1172, LACHER_VISE = 1465
};

// A level

void G::InitMiniJeu(const Action<bool>& onComplete) {
    MiniJeux::InitMiniJeu(onComplete);
    // Holds the throws until LancerPartie, however long the level takes to load.
    GrapinMiner::pauseMiner = true;
    tempsFini = lancePartie = false;
    nbLancee = 0;
    tpsInactivite = ParamsMiner::GetTempsAvantAide(0);
    txtTempsEcoule->SetText(ModelTexte::GetTexte(TEMPS_ECOULE));
    txtTempsEcoule->SetAlpha(0);
    txtTemps->SetText("");
    Navigation::SetColorContours({1, 0, 0, 1}, false);
    ampouleBobine->StopClignotte();
    grapin->onEnroule = {this, &G::Enrouler};
    grapin->onRemonte = {this, &G::FinRemonteGrapin};
    grapin->onVisee = {this, &G::AnimationBouton};
    grapin->onRamasse = {this, &G::Deraciner};
    // A fire can go out at any moment, so the button comes back only if the round is running and
    // the claw is not out. Otherwise FinRemonteGrapin takes care of it when the claw is up.
    grapin->onFeu = {this, [this](bool feu) {
        if (feu) Navigation::EnableBoutonCommun(false);
        else if (lancePartie && !tempsFini && !grapin->hasLanceGrapin()) ActionLancerGrapin(true);
    }};
    grapin->Preparer();
    ChargerNiveauStart();
}

Task<> G::ChargerNiveauStart() {
    NiveauReady = false;
    co_await _minerDisplay->ChargerNiveauAsync(ParamsMiniJeux::NiveauActu);
    // NiveauReady stays false on this way out, as there is no level to set up.
    if (!_minerDisplay->niveauActu) {
        ComportementErreurs::ResetGameFromError("a claw level without a template");
        co_return;
    }
    ActionsMiniJeu::InitNiveauMiner({this, &G::InitialiserNiveau});
    NiveauReady = true;
}

void G::InitialiserNiveau(const ParamNiveauMiner& niveau) {
    // Items know only their index, so this list must keep the order of the level's own: catches
    // look up their amount in it.
    listeResultatMiner = niveau._listItemMiner;
    if (!_minerDisplay->niveauActu->SetNiveau(niveau, *grapin))
        return ComportementErreurs::ResetGameFromError("a claw level with too few objects");
    timer = float(niveau._tpsNiveau);
    SetTexteTemps();
    if (niveau._bonusActif) SetSuperForce(true);
}

void G::AffichageStartJeu() {
    AttendreJoueur(false);
    ResetTailleBulle();
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(ACCUEIL), cochon->GetPosBulle(EmplacementBulle::BAS), {this, [this] {
        // The player may press the button before the bubble is done; the wait for a first press
        // must then not start again.
        if (lancePartie) return;
        AttendreJoueur(true);
    }}, {.emplacement = EmplacementBulle::BAS, .cochon = cochon});
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(COMMENCER), {this, &G::LancerPartie}, CouleurTextClignote::Jaune, false);
}

void G::LancerPartie() {
    // A second press finds the flag already set and leaves the running round alone.
    if (std::exchange(lancePartie, true)) return;
    ActionsMiniJeu::LancementMinijeu({});
    CacheActionEcran();
    GrapinMiner::pauseMiner = false;
    ActionLancerGrapin(true);
}

void G::GestionScale() {
    // The walls follow the edges of the view: a width of 12 puts them at -6 and 6.
    const float bord = ResolutionUtils::SpriteViewWidth() / 2;
    murGauche->SetLocalX(-bord);
    murDroit->SetLocalX(bord);
}

// A throw

void G::ActionLancerGrapin(bool enableBtn) {
    AttendreJoueur(true);
    BoutonSprite::ClearAutoriseClic();
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(LACHER), CouleurTextClignote::Jaune, true);
    Navigation::SetActionsBoutonCommun({}, {this, &G::LancerGrapin});
    // Callers pass false while the claw burns: the button is set up but stays off until onFeu
    // calls this again with true.
    Navigation::DisplayBoutonCommun(enableBtn, false);
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
}

void G::LancerGrapin() {
    // A press can still arrive during an animation, a throw or a fire, and must not start another
    // throw.
    if (GrapinMiner::pauseMiner || grapin->hasLanceGrapin() || grapin->EnFeu()) return;
    AttendreJoueur(false);
    if (isActionEcranActif) CacheActionEcran();
    ParamsMiniJeu_Miner::LancerPinceMiner();
    grapin->LancerGrapin();
    Navigation::CacheBoutonCentral(false);
    Navigation::EnableBoutonCommun(false);
    // Raised before use: the first throw asks for the delay of number 1, as InitMiniJeu has
    // already used 0.
    tpsInactivite = ParamsMiner::GetTempsAvantAide(++nbLancee);
    SFXManager::PlayFX(CommonSFX::Swoosh);
}

void G::Enrouler() {
    if (grapin->HasCatchedItem()) SFXMinerManager::PlayFX(MinerSFX::GrapinRemonte, true, 1, true);
    // An empty claw is wound up without effort, and without the sound of a load.
    AnimationCochonManivelle(true, !grapin->HasCatchedItem());
}

void G::FinRemonteGrapin() {
    constexpr int VIDE = -2;
    const Ref<ItemMiner> item = grapin->Relacher();
    const int type = item ? item->GetTypeMiner()._type : 0;
    // Without an item the index is -2 and the type 0, so both flags are false. Type 1 sets the
    // first flag, and a type other than 0 and 1 sets the second.
    ActionsMiniJeu::RemonterItemMiner(item ? item->_index : VIDE, type == 1, type != 0 && type != 1);
    AnimationCochonManivelle(false, true);
    SFXMinerManager::StopSFX(MinerSFX::GrapinRemonte);
    if (item) AttraperOnComplete(item);
    else ActionLancerGrapin(!grapin->EnFeu());
}

Task<> G::AttraperOnComplete(Ref<ItemMiner> item) {
    // Read before the first wait, so the answer belongs to this catch even if the super force
    // animation runs in between.
    const bool finiObjectif = ParamsMiniJeu_Miner::NiveauEnCours.NbItems < 1;
    item->Object().SetActive(false);
    const ResultatMiner info = listeResultatMiner.at(size_t(item->_index));
    if (info._isBonus) {
        const auto bonus = item.As<ItemMinerBonus>();
        SFXMiniJeuManager::PlayFX(MiniJeuSFX::GainSuper);
        if (bonus && bonus->typeBonus == TypeBonusMiner::Force) co_await SuperBonus();
    } else if (info._montant > 0) {
        if (!info.isLoup()) communMiniJeu->MajJauge(true);
        // Not awaited: the next throw can begin while the gold is still flying.
        GagnerGold(info._montant, !info.isLoup());
    }
    // If time ran out meanwhile, FinTemps is already at work and the button must stay away.
    if (tempsFini) co_return;
    if (finiObjectif) FinTemps(false);
    else ActionLancerGrapin(!grapin->EnFeu());
}

Task<> G::GagnerGold(int montant, bool pepite) {
    // Counted before the wait, so that FinTemps sees this gain even if it is called right
    // afterwards.
    ++gains;
    co_await AnimationGainGold({.montant = montant, .posDepart = grapin->GetMilieuCrochet().Position(), .afficheMontant = pepite,
                                .afficheMontantCompteur = false, .sortingLayer = SortingLayer::Front, .sortingOrder = 48});
    --gains;
}

void G::Deraciner(int index) {
    ParamsMiniJeu_Miner::RemonterPinceMiner(index, false, false);
    // Pays for something uprooted on the way, apart from what the claw brings up. An amount of 0
    // starts no animation.
    if (const int montant = listeResultatMiner.at(size_t(index))._montant; montant > 0) GagnerGold(montant, false);
}

// The super force

Task<> G::SuperBonus() {
    DisplayOverlay(true, 0.9f);
    // LancerGrapin refuses while this is set, so no throw can start under the overlay.
    GrapinMiner::pauseMiner = true;
    animPowerUp->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animPowerUp, "animSuperPig");
    animPowerUp->Object().SetActive(false);
    SetSuperForce(true);
    DisplayOverlay(false, 1);
    GrapinMiner::pauseMiner = false;
}

void G::SetSuperForce(bool active) {
    // Comes first, because AnimationCochonManivelle asks the claw about its force to choose the
    // mascot's pose.
    grapin->SuperForce(active);
    objetsSuperForce->SetActive(active);
    AnimationCochonManivelle(false, true);
}

// The clock

void G::FixedStep() {
    if (GrapinMiner::EnPause() || tempsFini) return;
    // Tested before the time is taken off, so the step that reaches 0 still shows it and the next
    // one ends the round.
    if (timer <= 0) {
        FinTemps(true);
        return;
    }
    Decompter(Time::Delta());
    ChangerPince();
}

void G::ChangerPince() {
    using P = ParamsMiniJeu_Miner;
    const int mode = grapin->TypePinceAimente();
    if (grapin->isEnSuperForce() || mode > 1) return;
    // Thresholds count from the start: in a level of 60 s, a first one of 20 takes effect when 40
    // s are left. A threshold of 0 or less turns that stage off, and the second is tested first,
    // so it wins when both are due.
    const float ecoule = float(P::NiveauEnCours.duree) - timer;
    if (P::ActivationPince2 > 0 && ecoule >= float(P::ActivationPince2)) grapin->ModePinceAimante(2);
    else if (mode == 0 && P::ActivationPince1 > 0 && ecoule >= float(P::ActivationPince1)) grapin->ModePinceAimante(1);
}

void G::Decompter(float dt) {
    timer -= dt;
    SetTexteTemps();
    if (timer > tpsIddle) {
        // The alarm can still be on here when time was added to a round that was nearly over.
        if (Navigation::contourClignote) ArreterDecompte();
        txtTemps->color = {1, 1, 1, 1};
        return;
    }
    // Pulses once per rounded second: 4.6 and 4.52 both show 5, then 4.48 changes it to 4. The old
    // tween is stopped and the scale put back, so pulses don't build on each other.
    if (const int seconde = ExtensionsMethods::RoundToInt(timer); std::exchange(secondeAffichee, seconde) != seconde) {
        Tweens::Kill(Ref<SceneObject>(txtTemps->Object()));
        txtTemps->Object().SetLocalScale(1);
        Tweens::Sequence({Tweens::Scale(txtTemps->Object(), 1.4f, 0.2f), Tweens::Scale(txtTemps->Object(), 1, 0.15f)});
        txtTemps->color = {1, 0.25f, 0.2f, 1};
    }
    // The border and the sound start together, once; later steps find the border already blinking
    // and leave here.
    if (Navigation::contourClignote) return;
    Navigation::AfficheClignoteContours(0.3f);
    SFXMinerManager::PlayFX(MinerSFX::Countdown, true, 1, true);
}

void G::ArreterDecompte() {
    Navigation::StopClignoteContours();
    SFXMinerManager::StopSFX(MinerSFX::Countdown);
}

void G::SetTexteTemps() {
    // The last step can take the timer slightly below 0, which must not be displayed.
    const int s = std::max(ExtensionsMethods::RoundToInt(timer), 0);
    txtTemps->SetText(s < 60 ? Texte::ToCoCTime(s, 2, 90) : Texte::ToTime2Points(s, true));
}

// The end

bool G::FinTirage() {
    if (!ParamsMiniJeux::Gagne()) return false;
    GagnerNiveau();
    return true;
}

Task<> G::FinTemps(bool tempsUpdate) {
    // The clock and the last catch can both call this; only the first call goes through.
    if (std::exchange(tempsFini, true)) co_return;
    if (tempsUpdate) SFXMinerManager::PlayFX(MinerSFX::FinCountdown);
    AttendreJoueur(false);
    Navigation::AnimScale(false, speedScale);
    BoutonSprite::ClearAutoriseClic();
    if (isActionEcranActif) CacheActionEcran();
    Navigation::DisplayBoutonCommun(false, false);
    GrapinMiner::pauseMiner = true;
    ArreterDecompte();
    // The claw may be stopped halfway up, where FinRemonteGrapin won't come to silence it.
    SFXMinerManager::StopSFX(MinerSFX::GrapinRemonte);
    while (gains > 0) co_await WaitForNextFrame();
    // Time that ran out with the claw at rest leaves half a second before the result; a claw still
    // out skips this.
    if (tempsUpdate && !grapin->hasLanceGrapin()) co_await AsyncDelay(0.5f);
    ActionsMiniJeu::FinTempsMiner({this, [this](bool gagne) {
        if (!gagne) {
            Perdre();
            return;
        }
        SetSuperForce(false);
        // The timer passed below hasn't moved during the waits, because FixedStep stops counting
        // once tempsFini is set.
        GagnerNiveau();
    }}, timer);
}

Task<> G::Perdre() {
    Tweens::Fade(*overlayPerduNiv, 0.75f, 0.15f);
    txtTempsEcoule->Object().SetLocalScale(2);
    txtTempsEcoule->SetAlpha(1);
    co_await Tweens::Scale(txtTempsEcoule->Object(), 1, 0.2f).Ease(Easing::OutBack);
    animLoup->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animLoup, "loup_fin_temps");
    // The loss is recorded, and the button offered, only when the wolf's animation is over.
    ParamsMiniJeu_Miner::Perdu();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(CONTINUER), {this, &G::OnContinuerPerdu}, CouleurTextClignote::Jaune, true);
}

void G::OnContinuerPerdu() {
    BoutonSprite::ClearAutoriseClic();
    Navigation::DisplayBoutonCommun(false, false);
    Tweens::Fade(*txtTempsEcoule, 0, 0.15f);
    Tweens::Fade(*overlayPerduNiv, 0, 0.15f);
    AffichePopUpLoupPerdu(true);
}

void G::RachatCompleteOk() {
    animLoup->Object().SetActive(false);
    tempsFini = false;
    // No second rounds to -1 here, so the next countdown pulses from its first second even if it
    // equals the last one shown.
    secondeAffichee = -1;
    txtTemps->color = {1, 1, 1, 1};
    AnimAjoutTemps();
}

Task<> G::AnimAjoutTemps() {
    constexpr float SONNERIE = 0.7f;
    GrapinMiner::pauseMiner = true;
    DisplayOverlay(true, 0.5f);
    textBonusReveil->SetText(Texte::Replace(ModelTexte::GetTexte(TEMPS_BONUS), {"{tps}"},
        {"+" + std::to_string(ParamsMiniJeux::NbCoupsRestants) + "<smallcaps>" + ModelTexte::GetTexte(SECONDE) + "</smallcaps>"}));
    animReveil->Object().SetActive(true);
    // Started without waiting, so that the clock can jump to its new value 0.7 s into the ringing;
    // the rest of the animation is awaited afterwards.
    const Task<> reveil = AnimatorExtensions::PlayAsync(animReveil, "animationReveil");
    co_await AsyncDelay(SONNERIE);
    timer = float(ParamsMiniJeux::NbCoupsRestants);
    SetTexteTemps();
    co_await reveil;
    animReveil->Object().SetActive(false);
    DisplayOverlay(false, 0);
    GrapinMiner::pauseMiner = false;
    // Play resumes where it stopped: a claw at rest gets its button back, and one that was
    // bringing something up gets its sound and crank again.
    if (!grapin->hasLanceGrapin()) ActionLancerGrapin(!grapin->EnFeu());
    else if (grapin->HasCatchedItem()) Enrouler();
}

void G::Destroyed() {
    // The blinking border and the looping sounds are driven through static calls and not by this
    // object, so they have to be stopped by hand.
    ArreterDecompte();
    SFXMinerManager::StopSFX(MinerSFX::GrapinRemonte);
    Navigation::AnimScale(false, speedScale);
    MiniJeux::Destroyed();
}

// The mascot at the crank, and the button

void G::AnimationCochonManivelle(bool active, bool grapinVide) {
    const bool force = grapin->isEnSuperForce();
    using enum AnimeCochon;
    if (active) ampouleBobine->StartClignotte();
    else ampouleBobine->StopClignotte();
    manivelle->Play(active ? "manivelle_tourne" : "manivelle_iddle");
    bobine->Play(active ? "levier_tourne" : "levier_iddle");
    // When the crank is still, only the force matters. When it turns, an empty claw is light work
    // for the mascot; a loaded one leaves it out of breath unless it has the super force.
    cochon->PlayAnimation(!active ? force ? IddleSuperman : Iddle
                          : grapinVide ? ManivelleTourne
                          : force ? ManivelleTourneSuperman : ManivelleTourneEssoufle);
}

void G::AnimationBouton(bool active) {
    // Before the start and after the end the button carries another text, which aiming must not
    // replace.
    if (!lancePartie || tempsFini) return;
    Navigation::AnimScale(active, speedScale);
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(active ? LACHER_VISE : LACHER),
                                          active ? CouleurTextClignote::RougeBlanc : CouleurTextClignote::Jaune, true);
}

// The hint

void G::MontrerAide() {
    if (lancePartie) bulleParlerCochon->SetTailleBulle(5.1f, 0.6f);  // one line: it hides little of what lies in the ground
    // Before the first throw the text is AIDE_DEBUT and the bubble's size is left alone.
    // ActionLancerGrapin hides the hint shown below again.
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(lancePartie ? AIDE : AIDE_DEBUT), cochon->GetPosBulle(EmplacementBulle::BAS), {},
                                           {.emplacement = EmplacementBulle::BAS, .cochon = cochon});
    MainTuto::ShowMain();
}
