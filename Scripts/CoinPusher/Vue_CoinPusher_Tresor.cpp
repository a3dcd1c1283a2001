// What covers the home view: the treasure hunt's panel, the settings and the shop.
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/ChasseAuTresor.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/AbsPopupData.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/data/Templates.h"

void Vue_CoinPusher::Calmer() {
    MainTuto::HideMain();
    MainTuto::PauseMainTuto();
    _niveauStaticSo->CacherInfoBulle();
    InterrompreCochon(false);
    ActiveDetectInactive(false);
}

// The header's menu button

void Vue_CoinPusher::OpenChasseAuTresor() {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::attaqueEnCours) return;
    isPusherAfficher = NewNiveauFromChasseTresor = false;
    StopAffichageInfo();
    EnableScroll(false);
    if (!ModelPrincipal::ChasseAuTresorActive) {
        Retenir(reglagesRetient_, "Settings");
        Calmer();
        const Action<> ferme(this, [this] {
            ChasseTresorClosed();
            reglagesRetient_.reset();
        });
        PopupManager::AffichePopup(typePopUps::Settings, false, false, {}, false, {}, {}, {}, false, {}, ferme);
        return;
    }
    niveauOpenChasseTresor = _snapController->GetPageActu();
    Navigation::MasquerHeader(true);
    Navigation::MasquerFooter(true);
    InstancierChasseAuTresor();
    DesactiverLesBoutons();
    Calmer();
    _caverneCoinPusher->Init(*_snapController);
    if (EstSurNiveau()) {
        _niveauActu->CacherFleches();
        _niveauActu->StopAnimationFleche();
    }
    if (tutoCaverneChasseTresor) return StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    if (PreferencesJoueur::MustAfficheDisclaimerChasseAuTresor()) {
        PreferencesJoueur::AffichageDisclaimerChasseAuTresor();
        PopupManager::AffichePopup(typePopUps::Disclaimer, false, false, [] { PreferencesJoueur::SetMenuOuvert(1); });
    }
}

void Vue_CoinPusher::InstancierChasseAuTresor() {
    if (chasseAuTresor) return;
    chasseAuTresor = Templates::Instantiate<ChasseAuTresor>("ChasseAuTresor", Object());
    if (!chasseAuTresor) return OnCloseChasseTresor(), ChasseTresorClosed();
    chasseAuTresor->Init({this, &Vue_CoinPusher::ChasseTresorClosed}, {this, &Vue_CoinPusher::ItemChasseTresorSelected},
        {this, &Vue_CoinPusher::OnCloseChasseTresor}, {this, &Vue_CoinPusher::OnAffichedChasseTresor}, tutoCaverneChasseTresor);
    chasseAuTresor->Open(tutoCaverneChasseTresor);
}

void Vue_CoinPusher::ItemChasseTresorSelected(int index) {
    if (index < ChasseAuTresor::PUSHER || index > ChasseAuTresor::CAVERNE) return;
    const int page = index == ChasseAuTresor::CAVERNE ? niveauCaverneActu() : index == ChasseAuTresor::CARTE ? PAGE_MAP : ChercheNiveauAvecBille();
    if (page == niveauOpenChasseTresor) return;
    if (index != ChasseAuTresor::CAVERNE) onScroll = false;
    NewNiveauFromChasseTresor = true;
    HideCochon();
    _snapController->SetPageActu(page, 0);
}

void Vue_CoinPusher::OnAffichedChasseTresor() {
    Fondu::Enchainer();  // a little of the level shows through the panel's ground
    CacherPages();
}

void Vue_CoinPusher::OnCloseChasseTresor() {
    Fondu::Enchainer();
    MontrerPages();
    Navigation::AfficherHeader(true, false);
    if (indexNiveau < niveauCaverneActu()) Navigation::AfficherFooter(true, false, true);
    if (indexNiveau == PAGE_MAP) _mapCoinPusher->AffichageEtapes();
}

void Vue_CoinPusher::ChasseTresorClosed() {
    DestroyChasseAuTresor();
    ResetActionsBoutique();
    if (!NewNiveauFromChasseTresor) return Reprendre();
    MajNiveaux(-1);  // the arrival there does the rest
    if (!tutoCaverneChasseTresor && !isScrollTutoCadeau) EnableScroll(true);
    ActiveDetectInactive(true);
}

void Vue_CoinPusher::ChasseTresorClosedForAnime() {
    DestroyChasseAuTresor();
    ResetActionsBoutique();
}

void Vue_CoinPusher::DestroyChasseAuTresor() {
    if (!chasseAuTresor) return;
    isPusherAfficher = true;
    Scene::Destroy(Ref<SceneObject>(chasseAuTresor->Object()));
    chasseAuTresor = {};
    GameController::UnloadUnusedAssets(false, 0);
}

Action<> Vue_CoinPusher::FermerLaChasseAuTresorSansLeOnClose(const Action<>& onComplete) {
    if (!InstanceVueCoinPusher || !InstanceVueCoinPusher->chasseAuTresor) return {};
    return InstanceVueCoinPusher->chasseAuTresor->FermerLachaseAutresorSansOnComplete(onComplete);
}

// The shop

void Vue_CoinPusher::StaticResetActionsBoutique() {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->ResetActionsBoutique();
}

void Vue_CoinPusher::ResetActionsBoutique() {
    ConsommableCommun::SetActionsBoutique(true, {this, &Vue_CoinPusher::OnAfficherBoutique}, {this, &Vue_CoinPusher::OnCloseBoutique});
}

void Vue_CoinPusher::OnAfficherBoutique() {
    isPusherAfficher = false;
    StopAffichageInfo();
    DesactiverLesBoutons();
    EnableScroll(false);
    InterrompreCochon(false);
    _niveauStaticSo->CacherInfoBulle();
    if (!EstSurNiveau()) return;
    _niveauActu->HideBulleMachine();
    _niveauActu->CacherFleches();
    _niveauActu->StopAnimationFleche();
}

void Vue_CoinPusher::OnCloseBoutique() {
    Reprendre();
    constexpr int BILLES_ET_JETONS = 1;
    if (ModelPrincipal::EtatBoutique == BILLES_ET_JETONS) Navigation::AfficherBoutonHeader(true);
}

// The money box asks for a review

void Vue_CoinPusher::AfficherPopUpTirelireReview(const Action<>& onClose) {
    if (!InstanceVueCoinPusher) return onClose();
    constexpr int TITRE = 1588, TEXTE = 1586, BOUTON = 1587;
    FromServicesPusher::AffichePopupTirelire = false;
    auto popup = std::make_shared<Data_TitreTexteBouton>(ModelTexte::GetTexte(TITRE), ModelTexte::GetTexte(TEXTE), ModelTexte::GetTexte(BOUTON), true);
    popup->OnClosed = onClose;  // the money box fades beneath it: not while it slides
    PopupManager::AffichePopup(popup);
}
