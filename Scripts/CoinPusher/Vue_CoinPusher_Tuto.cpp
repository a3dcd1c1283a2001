// The tutorial's steps on the home view.
#include <fmt/format.h>

#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/InfoBulleMachine.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/VueInteractionCochon.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Scene.h"

using enum InteractionTuto;

void Vue_CoinPusher::StaticAfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay,
                                        TypeTuto typeTuto) {
    if (!InstanceVueCoinPusher) return onComplete();
    if (typeTuto != TypeTuto::STD) InstanceVueCoinPusher->typeTutoActu = typeTuto;
    InstanceVueCoinPusher->AfficherTuto(sequenceTuto, onComplete, niveauRemonte, delay);
}

void Vue_CoinPusher::AfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay) {
    sequenceTutoActu = sequenceTuto;
    onCompleteSequenceTuto = onComplete;
    niveauRemonteTuto = niveauRemonte;
    etapeTuto_.Cancel();
    etapeTuto_ = CancelSource(*this);
    StaticActiveSortingGroupCochon(true, SortingLayer::SurFX);
    if (sequenceTuto->typeDialogue == TypeDialogueGrumbo::ActionUser) {
        OnCompleteAfficherTutoAsync(delay, etapeTuto_);
        return;
    }

    constexpr int LAMPES = 0, PILIERS = 1;
    float largeur = 3;
    switch (const InteractionTuto action = sequenceTuto->action_user) {
        case info_gain_slots:
            if (indexNiveau < 1) return ValiderEtapeTuto();
            DesactiverLesBoutons();
            tutoPusher->AfficherOverlayTutoJackpot();
            break;
        case overlay_boutons_gauche: case overlay_boutons_droite: case overlay_fullscreen: case overlay_tirelire:
            tutoPusher->OverlayTutoFullScreen();
            break;
        case scroller_vers_la_caverne: boutonInterrupteur->DesactiveBouton(true); break;
        case decouverte_salle_des_perles:
            boutonInterrupteur->DesactiveBouton(true);
            tutoPusher->AfficherOverlaySalleDesPerles();
            break;
        case accu_lampe__1: case accu_lampe__3:
            boutonInterrupteur->DesactiveBouton(true);
            if (niveauRemonte == PILIERS) tutoPusher->AfficherOverlayAccuPillierZone(), largeur = 2.5f;
            if (niveauRemonte == LAMPES) tutoPusher->AfficherOverlayAccuAmpouleZone();
            delay = action == accu_lampe__1 ? 0.5f : 1;
            break;
        case accu_lampe__2:
            if (niveauRemonte == PILIERS) tutoPusher->AfficherOverlayAccuPillierTout(), largeur = 2.5f;
            if (niveauRemonte == LAMPES) tutoPusher->AfficherOverlayAccuAmpouleTout();
            delay = 1;
            break;
        case overlay_stock_de_perles: tutoPusher->AfficherOverlayTutoStockPerles1(); break;
        case montrer_infobulles_pusher: DesactiverLesBoutons(); break;
        case vidage_salle_des_perles__2: delay = 0.5f; break;
        case remonte_niveau__3: delay = 1; break;
        default: break;
    }
    SequenceAnimCochon(sequenceTuto->sequences_anime);
    OptionsParole parole{.onComplete = {this, [this, delay] { OnCompleteAfficherTutoAsync(delay, etapeTuto_); }}, .taille = {largeur, 2}, .canSkip = false};
    if (!sequenceTuto->sequences_anime.empty()) parole.emotion = sequenceTuto->sequences_anime.front();
    AfficherBulleCochonText(ReplaceNiveaux(sequenceTuto->Texte(), indexNiveau, niveauRemonte, 0), parole);
}

// Its button, and what else the player may do

void Vue_CoinPusher::AfficherBoutonTuto() {
    boutonInterrupteur->DesactiveBouton(true);  // it takes their place
    Action<> action(this, &Vue_CoinPusher::OnClickBoutonTuto);
    if (sequenceTutoActu->action_user == vidage_salle_des_perles__2) action = {this, &Vue_CoinPusher::OnClickBtnTutoVidage2};
    if (sequenceTutoActu->action_user == remonte_niveau__2) action = {this, &Vue_CoinPusher::OnClickBtnTutoRemonte2};
    Navigation::SetBtnCommunEtAfficher(sequenceTutoActu->TxtBouton(0), action, CouleurTextClignote::Jaune, true);
    Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
}

Task<> Vue_CoinPusher::OnCompleteAfficherTutoAsync(float delay, CancelToken interrompue) {
    const EtapeTuto etape = sequenceTutoActu;
    const InteractionTuto action = etape->action_user;
    ActiveDetectInactive(false);
    if (etape->NbBoutons() >= 1 && action != overlay_fullscreen) {
        if (delay > 0 && !co_await AsyncDelay(delay).Unless(interrompue)) co_return;
        AfficherBoutonTuto();
    }
    switch (action) {
        case overlay_stock_de_perles:
            tutoPusher->AfficherOverlayTutoStockPerles(true, true);
            Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
            break;
        case overlay_boutons_droite_gauche:
            tutoPusher->AfficherOverlayTutoBtnGaucheDroite();
            boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::OnClickDroiteGaucheTuto});
            break;
        case montrer_infobulles_pusher: ForcerInfoBulle(infoBulleTuto, 0, {this, &Vue_CoinPusher::OnClickInfoBulle1}); break;
        case scroller_vers_la_caverne:
            tutoCaverneChasseTresor = true;
            Navigation::ShowMainTutoChasseAuTresor();
            break;
        case force_achat_perles:
            StaticActiveSortingGroupCochon(false, SortingLayer::FX);
            tutoPusher->AfficherOverlayForceAchatPerles();
            BoutonSprite::ClearAutoriseClic();
            Navigation::AfficheCompteurJetons();
            ConsommableCommun::DisplayBoutonJetonPlus(true);
            ConsommableCommun::ForceAccesBoutique();
            if (const Ref<SceneObject> bouton = ConsommableCommun::GetPosBtnBoutique()) MainTuto::ShowMain(bouton->Position());
            break;
        case pays_ip_connu_ou_pas: ValiderEtapeTuto(); break;
        case remonte_niveau__3:
            if (co_await AsyncDelay(delay).Unless(interrompue)) ValiderEtapeTuto();
            break;
        case info_gain_slots:
            _niveauStaticSo->EnableAfficheBulle(true);
            if (const auto jackpot = _niveauActu->GetMachineBonus()) jackpot->ForceActionTuto({this, &Vue_CoinPusher::OnClickInfoBulleJackpot});
            break;
        case overlay_boutons_gauche: case overlay_boutons_droite:
            boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::OnClickForceDroiteGaucheTuto});
            action == overlay_boutons_droite ? tutoPusher->AfficherTutoBtnDroit() : tutoPusher->AfficherTutoBtnGauche();
            break;
        case overlay_fullscreen:
            tutoPusher->RetirerOverlayTutoFullScreen(2, {this, [this] {
                if (sequenceTutoActu->NbBoutons() >= 1) AfficherBoutonTuto();
            }});
            break;
        case overlay_tirelire:
            tutoPusher->TutoTirelire();
            tutoPusher->RetirerOverlayTutoFullScreen(2, {});
            break;
        case vidage_salle_des_perles__1: case remonte_niveau__4: tutoPusher->AfficherOverlaySalleDesPerles(); break;
        case vidage_salle_des_perles__3: case remonte_niveau__1: tutoPusher->AfficherOverlayTutoStockPerles(true, false); break;
        case accu_lampe__2: case accu_lampe__3:  // without a button: there is time to read
            if (co_await AsyncDelay(delay).Unless(interrompue)) OnClickBoutonTuto();
            break;
        default: break;
    }
}

void Vue_CoinPusher::RangerTuto(int order) {
    Navigation::FooterSorting(false, SortingLayer::SurFX, order, true);
    StaticActiveSortingGroupBulle(false);
    tutoPusher->CacherOverlay();
    StaticActiveSortingGroupCochon(false, SortingLayer::FX);
}

void Vue_CoinPusher::OnClickBoutonTuto() {
    const InteractionTuto action = sequenceTutoActu->action_user;
    if (action == overlay_stock_de_perles) tutoPusher->CacherFlecheTutoStockPerles();
    if (action == overlay_tirelire) tutoPusher->CacherFlecheTutoTirelire();
    if (action == overlay_boutons_gauche || action == overlay_boutons_droite || action == overlay_fullscreen) tutoPusher->CacherOverlayTutoFullScreen();
    if (action == decouverte_salle_des_perles) {
        tutoPusher->CacherOverlay();
        Navigation::FooterSorting(false, SortingLayer::SurFX, 0, false);
        StaticPlayAnimCochon(AnimeCochon::Iddle);
    } else if (action != vidage_salle_des_perles__1 && action != remonte_niveau__1) {
        RangerTuto(0);
    }
    CacheBulleCochon(false, true);
    Navigation::CacheBoutonCentral(true);
    ValiderEtapeTuto();
}

// The server's answer

void Vue_CoinPusher::ValiderEtapeTuto() { sequenceTutoActu->ClicBouton(0, {this, &Vue_CoinPusher::OnClickBoutonTutoComplete}); }

void Vue_CoinPusher::OnClickBoutonTutoComplete(StatusValidationEtapeTuto status, EtapeTuto next) {
    if (status == StatusValidationEtapeTuto::PrenomInvalide) return;
    if (status != StatusValidationEtapeTuto::Success)
        return ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, fmt::format("erreur StatusValidationEtapeTuto {}", EnumName(status)), 10001);
    // The level or the kind of accumulator of the first step holds for those after it
    if (next && next->typeDialogue == TypeDialogueGrumbo::BulleCoinPusher) return AfficherTuto(next, onCompleteSequenceTuto, niveauRemonteTuto, -1);
    BoutonSprite::ClearAutoriseClic();
    typeTutoActu = TypeTuto::STD;
    std::exchange(onCompleteSequenceTuto, {})();
}

// Launches to either side, and to the one that the step wants

void Vue_CoinPusher::OnClickDroiteGaucheTuto(bool droite) {
    tutoPusher->CacherOverlayTutoBtnGaucheDroite();
    onCompleteSequenceTuto = {};
    CacheBulleCochon(false, true);
    boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::ActionLancerBille});
    ValiderEtapeTuto();
    OuRecommencer(_ActionLancerBille(droite, true, {}));
}

void Vue_CoinPusher::OnClickForceDroiteGaucheTuto(bool droite) {
    canLanceBilleTuto = false;
    tutoForceClicBtnEnCours = true;
    Navigation::CacheBoutonCentral(false);
    onCompleteSequenceTuto = {};
    boutonInterrupteur->SetActionBoutons({this, &Vue_CoinPusher::ActionLancerBille});
    boutonInterrupteur->DesactiveBouton(false);
    tutoPusher->AfficherSuiteTutoBtnLanceBille(droite, {this, [this, droite] {
        tutoPusher->CacherOverlay();  // he sees his first ball roll
        OuRecommencer(_ActionLancerBille(droite, true, {tutoPusher.Get(), &TutoPusher::OnLancerBilleTuto}));
        canLanceBilleTuto = true;
    }});
}

void Vue_CoinPusher::RemoveForceSens() {
    HasForceSens = false;
    RangerTuto(5);
    boutonInterrupteur->SetSortingGroup(false, SortingLayer::HUD, 2);
    boutonInterrupteur->ReafficheBtnTutoSens();
    MainTuto::HideMain();
    BoutonSprite::ClearAutoriseClic();
}

// The pearl room, and the way back up

void Vue_CoinPusher::OnClickBtnTutoVidage2() {
    Navigation::FooterSorting(false, SortingLayer::SurFX, 0, true);
    OnCollecteBilles();
}

void Vue_CoinPusher::OnClickBtnTutoRemonte2() {
    onScroll = true;
    Navigation::FooterSorting(false, SortingLayer::SurFX, 0, true);
    ActionJouerBilleForceOnComplete();
}

void Vue_CoinPusher::ActionJouerBilleForceOnComplete() {
    Navigation::CacheBoutonCentral(true);
    RangerTuto(0);
    JouerBille(2);
}

// The machines' bubbles

void Vue_CoinPusher::ForcerInfoBulle(const Ref<InfoBulleMachine>& info, size_t numero, const Action<>& onClick) {
    Ref<InfoBulleMachine> forcee = info;
    if (!forcee)
        if (const auto toutes = _niveauActu->Object().GetAll<InfoBulleMachine>(false); numero < toutes.size()) forcee = toutes[numero];
    if (!forcee) return ValiderEtapeTuto();
    _niveauStaticSo->EnableAfficheBulle(true);
    _niveauStaticSo->InfoBulleTuto(forcee, onClick);
    forcee->ForceActionTuto();
}

void Vue_CoinPusher::OnClickInfoBulle1() { ForcerInfoBulle(infoBulleTuto2, 1, {this, &Vue_CoinPusher::OnClickInfoBulle2}); }

void Vue_CoinPusher::OnClickInfoBulle2() {
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*this);
    StaticPlayAnimCochon(AnimeCochon::Iddle);
    CacherInfoBulleAsync(7);
    ValiderEtapeTuto();
}

void Vue_CoinPusher::OnClickInfoBulleJackpot() {
    StaticActiveSortingGroupBulle(false);
    tutoPusher->CacherOverlay();
    StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    CacheBulleCochon(false, true);
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*this);
    StaticPlayAnimCochon(AnimeCochon::Iddle);
    ValiderEtapeTuto();
}

Task<> Vue_CoinPusher::CacherInfoBulleAsync(float delay) {
    tokenTutoInfoBulle.Cancel();
    const CancelToken token = tokenTutoInfoBulle = CancelSource(*this);
    if (co_await AsyncDelay(delay).Unless(token)) _niveauStaticSo->CacherInfoBulle();
}

void Vue_CoinPusher::StopCacheInfoBulle() {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->tokenTutoInfoBulle.Cancel();
}

void Vue_CoinPusher::HideOverlayTutoBoutique() {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->tutoPusher->HideOverlayForceAchatPerles();
}

// The cave

void Vue_CoinPusher::OnCompleteScrollToCaverneTuto() {
    BoutonSprite::ClearAutoriseClic();
    BoutonSprite::AutoriseClicOn(*this);
    isScrollTutoCadeau = true;
    _snapController->GetScroller()->ForceScrollVersLeBas = true;
    _caverneCoinPusher->ForceScrollCadeau();
}

void Vue_CoinPusher::FinForceClickCadeau() {
    EnableScroll(false);
    _snapController->StopLimitScrollArea();
    onCompleteSequenceTuto = {this, &Vue_CoinPusher::SuiteTutoCaverne};
    ValiderEtapeTuto();
}

void Vue_CoinPusher::SuiteTutoCaverne() {
    const Action<> suite(this, &Vue_CoinPusher::SuiteTutoCaverne);
    if (const EtapeTuto etape = ModelTuto::GetTutoActu()) {
        if (etape->IsFullscreenDialog()) vueInteractionCochon->Open(etape, suite);
        else AfficherTuto(etape, suite, -1, -1);
        return;
    }
    StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    lancerRetient_.reset();
    onScroll = false;
    VariablesGlobales::animationEnCours = true;
    Navigation::AfficherFooter(true, false, true);
    Navigation::AfficherBoutonHeader(true);
    _caverneCoinPusher->OnScroll();
    JouerBille(3);
}
