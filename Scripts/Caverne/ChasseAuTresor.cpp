/*
 * Runs a menu panel that slides in over the levels, with three stages to choose from, a row of
 * buttons and a talking mascot. Init wires the callbacks and texts and has to precede Open. isOpen
 * guards Open and Close against being run twice, while isOkToInteract tells whether a tap counts.
 * A button that leads to another screen goes through Partir, which silences the menu without
 * closing it, and Revenir gives it back its voice. The talk is an endless coroutine that ends
 * through tokenSourceBulle.
 */
#include "Scripts/Caverne/ChasseAuTresor.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Boutique/PopupAmis.h"
#include "Scripts/Boutique/PopupRanking.h"
#include "Scripts/Caverne/ChasseAuTresorItem.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/TexteLinks.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ChasseAuTresor, AsyncBehaviour) {
    REQUIRED(BoutonClose);
    REQUIRED(BoutonSettings);
    REQUIRED(BoutonRanking);
    REQUIRED(BoutonBoutique);
    REQUIRED(BoutonAmis);
    REQUIRED(BoutonForge);
    REQUIRED(MenuMove);
    REQUIRED(fond);
    REQUIRED(fondBois);
    REQUIRED(_cochonCoinPusher);
    REQUIRED(bulleCochon);
    REQUIRED(posBulle);
    REQUIRED(posDebut);
    REQUIRED(placeGuide);
    REQUIRED(_itemPusher);
    REQUIRED(_itemMap);
    REQUIRED(_itemCaverne);
    REQUIRED(txtInfo);
    REQUIRED(txtInfoLink);
    FIELD(espaceEntreItems);
    REQUIRED(txtBoutique);
    REQUIRED(txtRanking);
    REQUIRED(txtSettings);
    REQUIRED(txtAmis);
    REQUIRED(txtForge);
    REQUIRED(posMinXBtns);
    REQUIRED(posMaxXBtns);
    REQUIRED(notifAmis);
    REQUIRED(notifRanking);
    REQUIRED(notifForge);
    REQUIRED(notifBoutique);
    REQUIRED(notifSettings);
    REQUIRED(notifMaya);
    REQUIRED(notifCaverne);
    FIELD(tpsAttenteMultipleDialogue);
}

constexpr float X_FERME = 7;         // of the panel, off the screen
constexpr float ECHELLE_COCHON = 3;  // of his height, within his parent

// Decides on the friends button as well as on the shop's own.
static bool BoutiqueOuverte() { return ModelPrincipal::EtatBoutique == 2; }

void ChasseAuTresor::Init(const Action<>& onClosed, const Action<int>& onSelected, const Action<>& onClose, const Action<>& onAffiched,
                          bool tutoCaverne) {
    OnClosed = onClosed;
    OnSelectItem = onSelected;
    OnClose = onClose;
    OnAffiched = onAffiched;
    isOnTuto = tutoCaverne;

    BoutonClose->action = {this, &ChasseAuTresor::Close};
    BoutonSettings->action = {this, &ChasseAuTresor::OuvrirReglages};
    BoutonRanking->action = {this, &ChasseAuTresor::OuvrirClassement};
    BoutonAmis->action = {this, &ChasseAuTresor::OuvrirAmis};
    BoutonBoutique->action = {this, &ChasseAuTresor::OuvrirBoutique};
    BoutonForge->action = {this, &ChasseAuTresor::OuvrirForge};
    txtInfoLink->AddOnLinkClicked({this, &ChasseAuTresor::OuvrirLien});

    txtInfo->SetText(ModelTexte::GetTexte(ModelPrincipal::ChasseTresorTxtInfo ? 491 : 490));
    txtInfo->Object().SetActive(ModelPrincipal::affiche_txt_diclaimer_chasse > 0);
    txtBoutique->SetText(ModelTexte::GetTexte(526));
    txtRanking->SetText(ModelTexte::GetTexte(527));
    txtSettings->SetText(ModelTexte::GetTexte(528));
    txtAmis->SetText(ModelTexte::GetTexte(1511));
    txtForge->SetText(ModelTexte::GetTexte(1512));
    Texte::FitTextsSize({txtBoutique, txtRanking, txtSettings, txtAmis, txtForge});

    // The row holds two to five buttons: ranking and settings are fixed, the shop brings two and
    // the forge one. Up to three keep their full size; with the shop open there are at least four,
    // and they shrink to 0.85.
    scaleBtns = Rangee().size() < 4 ? 1 : 0.85f;
    for (const auto& bouton : {BoutonSettings, BoutonRanking, BoutonBoutique, BoutonAmis, BoutonForge})
        bouton->DisableColliderAndSetScale(scaleBtns, 0);
    BoutonClose->DisableColliderAndSetScale(1, 0);
    ActiverClics(false);

    // The items report their index to ItemSelected. The same constants pick the talk in Causer.
    _itemPusher->InitEtape({this, [this] { ItemSelected(PUSHER); }}, isOnTuto);
    _itemMap->InitEtape({this, [this] { ItemSelected(CARTE); }}, isOnTuto);
    _itemCaverne->InitEtape({this, [this] { ItemSelected(CAVERNE); }}, isOnTuto);
}

// Opening

void ChasseAuTresor::Open(bool tutoCaverne, MajChasseTresor maj, const Action<>& onComplete) {
    if (std::exchange(isOpen, true)) return;
    // Two holds with different lives: couvre_ goes when the panel has slid in, retient_ stays
    // until MenuClosed.
    couvre_.emplace("openChasseAuTresor", 0);
    retient_.emplace("ChasseAuTresor");
    // With progress to show, the menu is there to be watched and taps are ignored.
    isOkToInteract = maj == MajChasseTresor::Neutre;
    MajData();
    // Sets the gauge one stage back, so that MontrerProgres can fill it before the player's eyes:
    // at stage 5 it starts from 4. It must follow MajData, which refreshes the same item.
    if (maj == MajChasseTresor::MajMap) _itemMap->MajJauge(ModelTresor::num_etape_tresor - 1, false);
    // An open cave comes before a running pusher stage, and the map is what remains. The result
    // chooses the mascot's sequence.
    etapeActu = ModelTresor::is_caverne_ouverte() ? CAVERNE : ChasseAuTresorItemPusher::EnCours() ? PUSHER : CARTE;
    // Read before the menu's own music starts, or Close would bring back the wrong loop.
    MusiqueALouverture = MusicManager::CurrentLoop();
    MusicManager::PlayMusic(MusicManager::MUSICS_LEVELS[8]);
    SetActionsBoutique();
    GestionScale();

    MenuMove->SetLocalX(X_FERME);
    // The screen stays covered until the panel is in place. In the tutorial the clicks are then
    // limited to the button of the cave, to which the hand points.
    Tweens::MoveLocalX(*MenuMove, 0, 0.5f).Ease(Easing::OutBack).OnEnd({this, [this, tutoCaverne] {
        OnAffiched();
        couvre_.reset();
        if (!tutoCaverne) return;
        BoutonSprite::ClearAutoriseClic();
        BoutonSprite::AutoriseClicOn(_itemCaverne->GetBtn());
        MainTuto::ShowMain(_itemCaverne->GetBtn().Position());
    }});
    Tweens::Fade(*fond, 1, 0.4f).Ease(Easing::OutCubic);
    Tweens::Fade(*fondBois, 1, 0.4f).Ease(Easing::OutCubic).OnEnd({this, [this, tutoCaverne] {
        // The menu may have been closed during the 0.4 seconds of the fade; the mascot must not
        // appear then.
        if (!isOpen) return;
        _cochonCoinPusher->Object().SetActive(true);
        Tweens::ScaleY(_cochonCoinPusher->Object(), ECHELLE_COCHON, 0.2f).Ease(Easing::OutBack);
        if (!tutoCaverne) Parler();
    }});

    // Returns before the close button and the row are brought in, which leaves the stage items as
    // the way on.
    if (tutoCaverne) {  // the mascot has the place of the buttons too
        _cochonCoinPusher->Object().Parent()->SetLocalPosition(placeGuide->LocalPosition());
        _cochonCoinPusher->Object().Parent()->SetLocalScale(placeGuide->LocalScale());
        return ActiverClics(isOkToInteract);
    }
    // The close button comes last, and the clicks with it: it is full-sized after 0.75 seconds,
    // whereas the fifth button of the row starts at 0.3 and is done at 0.55.
    Tweens::Scale(BoutonClose->Object(), 1, 0.25f).Ease(Easing::OutBack).Delay(0.5f).OnEnd({this, [this] {
        if (isOpen && isOkToInteract) ActiverClics(true);
    }});
    float attente = 0.1f;
    for (const auto& bouton : Rangee()) {
        Tweens::Scale(bouton->Object(), scaleBtns, 0.25f).Ease(Easing::OutBack).Delay(attente);
        attente += 0.05f;
    }
    if (maj == MajChasseTresor::MajMap) MontrerProgres(onComplete);
}

// Takes the callback by value, for the coroutine outlives the call of Open and a reference could
// dangle after the first wait. The menu closes by itself here, as taps do not count in this mode.
Task<> ChasseAuTresor::MontrerProgres(Action<> onComplete) {
    co_await AsyncDelay(1.f);
    co_await _itemMap->AnimationMajMap(onComplete);
    co_await AsyncDelay(1.f);
    Close();
}

// Closing

void ChasseAuTresor::Close() {
    // Lets the first call through and drops the others, such as the end of MontrerProgres after an
    // earlier closing.
    if (!std::exchange(isOpen, false)) return;
    // Replaces the cover of the opening if that one is still there, and lasts until MenuClosed.
    couvre_.emplace("closeChasseAuTresor", 0);
    isOkToInteract = false;
    MusicManager::PlayMusic(MusiqueALouverture);
    Taire();
    ActiverClics(false);
    // Announces the start of the closing; OnClosed follows from MenuClosed when the panel is out.
    OnClose();

    SceneObject& cochon = _cochonCoinPusher->Object();
    // The opening may still be running, and its tweens would pull against those of the closing.
    // The same goes for the panel, the backgrounds and the buttons below.
    Tweens::Kill(Ref<SceneObject>(cochon));
    Tweens::ScaleY(cochon, 0, 0.2f).Ease(Easing::InBack).OnEnd({this, [this] { _cochonCoinPusher->Object().SetActive(false); }});
    Tweens::Kill(MenuMove);
    // Ends after 0.15 + 0.5 = 0.65 seconds. Even the fifth button of the row is gone by 0.1 + 4 ×
    // 0.05 + 0.25 = 0.55, so nothing is still shrinking when MenuClosed runs.
    Tweens::MoveLocalX(*MenuMove, X_FERME, 0.5f).Ease(Easing::InBack).Delay(0.15f).OnEnd({this, &ChasseAuTresor::MenuClosed});
    for (const auto& image : {fond, fondBois}) {
        Tweens::Kill(image);
        Tweens::Fade(*image, 0, 0.5f).Ease(Easing::InCubic).Delay(0.15f);  // gone when the panel is
    }
    Tweens::Kill(Ref<SceneObject>(BoutonClose->Object()));
    Tweens::Scale(BoutonClose->Object(), 0, 0.25f).Ease(Easing::InBack);
    float attente = 0.1f;
    for (const auto& bouton : Rangee()) {
        Tweens::Kill(Ref<SceneObject>(bouton->Object()));
        Tweens::Scale(bouton->Object(), 0, 0.25f).Ease(Easing::InBack).Delay(attente);
        attente += 0.05f;
    }
}

void ChasseAuTresor::MenuClosed() {
    retient_.reset();
    // Called while the screen is still covered, so what the callback starts is under way before
    // the cover goes.
    OnClosed();
    couvre_.reset();
}

// Closes the menu with another callback in place of its own, which is returned for the caller to
// run or keep. If the menu is already closed, the callback runs at once and an empty action comes
// back. The replacement stays in OnClosed for later closings until it is set anew.
Action<> ChasseAuTresor::FermerLachaseAutresorSansOnComplete(const Action<>& onComplete) {
    if (!isOpen) return onComplete(), Action<>();
    Action<> remplacee = std::exchange(OnClosed, onComplete);
    Close();
    return remplacee;
}

// What it shows

void ChasseAuTresor::MajData() {
    using Notifs = ModelPastillesNotifs;
    // Runs at the opening and on the way back from the screens that the buttons lead to, since
    // counts, stages and balances may have changed there.
    notifAmis->SetNB(Notifs::JetonsGratuitsAmis(), 0);
    notifRanking->SetNB(Notifs::JetonsGratuitsClassement(), 0);
    notifForge->SetNB(Notifs::NotifsForge(), 0);
    notifBoutique->SetNB(Notifs::NotifsBoutique(), 0);
    notifSettings->SetNB(Notifs::NotifsSettings(), 0);
    notifMaya->SetNB(Notifs::NotifsMaya(), 0);
    notifCaverne->SetNB(Notifs::NotifsCaverne(), 0);
    Navigation::MajPastilleNotifStatic();
    _itemPusher->MajEtape();
    _itemMap->MajEtape();
    _itemCaverne->MajEtape();
    ConsommableCommun::UpdateStaticJetonText(-1, false);
    ConsommableCommun::UpdateStaticTextGold(-1);
}

void ChasseAuTresor::GestionScale() {
    // These conditions have to match those in Rangee, which places and animates the buttons: one
    // that is shown but not listed would keep an old position.
    BoutonBoutique->Object().SetActive(BoutiqueOuverte());
    BoutonAmis->Object().SetActive(BoutiqueOuverte());
    BoutonForge->Object().SetActive(ModelCollections::CleCollecte);
    PositionnerBoutons();

    // Stacks the three stages by their own heights. From y 3, with heights 2, 1.5 and 2 and a gap
    // of 0.2, they stand at 3, 0.8 and -0.9. y ends at -3.1, and half a gap back up puts the text
    // at -3.0.
    float y = posDebut->LocalPosition().y;
    for (ChasseAuTresorItem* item : std::initializer_list<ChasseAuTresorItem*>{&*_itemPusher, &*_itemMap, &*_itemCaverne}) {
        item->Object().SetLocalY(y);
        y -= item->Hauteur() + espaceEntreItems;
    }
    txtInfo->Object().SetLocalY(y + espaceEntreItems / 2);
}

// Lists the visible buttons from left to right. The order also sets the order in which they grow
// and shrink.
std::vector<Ref<BoutonSprite>> ChasseAuTresor::Rangee() const {
    std::vector<Ref<BoutonSprite>> boutons;
    if (BoutiqueOuverte()) boutons.push_back(BoutonAmis);
    boutons.push_back(BoutonRanking);
    if (ModelCollections::CleCollecte) boutons.push_back(BoutonForge);
    if (BoutiqueOuverte()) boutons.push_back(BoutonBoutique);
    boutons.push_back(BoutonSettings);
    return boutons;
}

void ChasseAuTresor::PositionnerBoutons() {
    const auto boutons = Rangee();
    const Vec3 debut = posMinXBtns->LocalPosition();
    const float largeur = scaleBtns * 1.05f, n = float(boutons.size());
    // Shares the free width into n + 1 equal gaps, so the margins equal the spaces between. At
    // scale 1, three buttons of 1.05 in a width of 5.15 leave 2, hence gaps of 0.5; the centres
    // lie 1.025, 2.575 and 4.125 from the left end.
    const float ecart = (posMaxXBtns->LocalPosition().x - debut.x - largeur * n) / (n + 1);
    float x = debut.x + ecart + largeur / 2;
    for (const auto& bouton : boutons) {
        bouton->Object().SetLocalPosition({x, debut.y, debut.z});
        x += largeur + ecart;
    }
}

void ChasseAuTresor::ActiverClics(bool actif) {
    for (const auto& bouton : {BoutonClose, BoutonSettings, BoutonRanking, BoutonBoutique, BoutonAmis, BoutonForge})
        actif ? bouton->EnableCollider() : bouton->DisableCollider();
}

// Where it leads

void ChasseAuTresor::ItemSelected(int index) {
    if (!isOkToInteract) return;
    // Close clears isOkToInteract, so a second tap on a stage is dropped. The choice is reported
    // while the panel is still sliding out, before OnClosed.
    Close();
    OnSelectItem(index);
}

void ChasseAuTresor::Partir() {
    // isOpen stays true, and that is how Revenir knows that the menu may take taps again.
    isOkToInteract = false;
    Taire();
}

// What a gain has closed meanwhile stays silent.
void ChasseAuTresor::Revenir() {
    isOkToInteract = isOpen;
    Parler();
}

void ChasseAuTresor::OuvrirReglages() {
    if (!isOkToInteract) return;
    Partir();
    PopupManager::AffichePopup(typePopUps::Settings, false, false, {}, false, {}, {}, {}, false, {}, {this, &ChasseAuTresor::Revenir});
}

void ChasseAuTresor::OuvrirClassement() {
    // Captures nothing, so it converts to the plain function pointer that OuvrirEspace takes.
    OuvrirEspace(ActionsSociales::EspaceGratuitRanking, [](const Action<>& ferme, const Action<>& affiche) {
        PopupRanking::AfficherPopupRanking(ferme, affiche);
    });
}
void ChasseAuTresor::OuvrirAmis() { OuvrirEspace(ActionsSociales::EspaceGratuitAmis, &PopupAmis::AfficherPopupAmis); }

void ChasseAuTresor::OuvrirEspace(ActionsSociales espace, void (*afficher)(const Action<>& onClose, const Action<>& onAffiched)) {
    if (!isOkToInteract) return;
    // Just the talk stops at first, for the social step may refuse. Then Parler resumes it and
    // nothing else has to be undone; Partir follows once the way is free.
    Taire();
    Abs_vue::ActionSociale({this, [this, afficher](bool possible) {
        if (!possible) return Parler();
        Partir();
        // The panel is hidden when the pop-up reports that it is shown, not before, so no gap is
        // seen between the two.
        afficher({this, &ChasseAuTresor::RevenirDePopup}, {this, &ChasseAuTresor::Cacher});
    }}, false, {}, espace, true);
}

void ChasseAuTresor::Cacher() { Object().SetActive(false); }

void ChasseAuTresor::RevenirDePopup() {
    // Undoes Cacher before the figures are refreshed and the mascot speaks again.
    Object().SetActive(true);
    MajData();
    Revenir();
}

void ChasseAuTresor::OuvrirForge() {
    if (!isOkToInteract) return;
    Partir();
    ActiverClics(false);
    // Three callbacks share the way there and back: the first hides the panel, the last shows it
    // with fresh figures, and the middle one gives back the arrow button, the shop's actions, the
    // clicks and the talk.
    Vue_Collections::AfficherCollections({this, &ChasseAuTresor::Cacher}, {this, [this] {
        Navigation::ModeBoutonFleche(true, true);
        SetActionsBoutique();
        ActiverClics(true);
        Revenir();
    }}, {this, [this] {
        Object().SetActive(true);
        MajData();
    }});
}

void ChasseAuTresor::OuvrirBoutique() {
    if (!isOkToInteract) return;
    Partir();
    // Takes no callback here: the way back runs through the second action set in
    // SetActionsBoutique.
    ConsommableCommun::AfficherBoutique(TypeAchatBoutique::Neutre);
}

void ChasseAuTresor::SetActionsBoutique() {
    // A pair of actions: the first gives the screen over to the shop, with the header shown and
    // the clicks off; the second reverses this and refreshes the figures, as a purchase may have
    // changed them.
    ConsommableCommun::SetActionsBoutique(true, {this, [this] {
        Navigation::AfficherHeader(true, false);
        ActiverClics(false);
    }}, {this, [this] {
        if (!isOpen) return;  // a purchase has closed it, and plays over the levels
        Vue_CoinPusher::StaticActiveDetectInactive(false);  // the panel still covers the levels
        MajData();
        Navigation::MasquerHeader(true);
        ActiverClics(true);
        Revenir();
    }});
}

void ChasseAuTresor::OuvrirLien(std::string, std::string) {
    // Links stay dead in the tutorial, which they would interrupt.
    if (!isOkToInteract || isOnTuto) return;
    if (ModelPrincipal::ChasseTresorDisclaimerTxtLink) PopupManager::AffichePopup(typePopUps::Disclaimer);
    else ComportementsPlateforme::OpenAide();
}

// The mascot's talk goes on for as long as the menu is open

void ChasseAuTresor::Parler() {
    if (!isOpen) return;
    // Ends the previous talk before a new one starts, so two loops do not write into the same
    // bubble. The new source is made from this component.
    tokenSourceBulle.Cancel();
    tokenSourceBulle = CancelSource(*this);
    Causer(tokenSourceBulle);
}

Task<> ChasseAuTresor::Causer(CancelToken causerie) {
    const auto dire = [this](const std::string& texte, const Action<>& dit) {
        bulleCochon->SetTailleBulle(2.7f, 1.5f);
        bulleCochon->AfficherBulleCochon(texte, posBulle->Position(), dit, {EmplacementBulle::GAUCHE, _cochonCoinPusher});
    };
    // In this mode he says a single line, which needs no follow-up, and the coroutine ends instead
    // of looping.
    if (ModelPrincipal::ChasseTresorBulle) {
        _cochonCoinPusher->PlayAnimation(AnimeCochon::Iddle);
        dire(ModelTexte::GetTexte(450), {});
        co_return;
    }
    // Indexed by etapeActu, so the order has to follow PUSHER, CARTE and CAVERNE.
    constexpr std::array TYPES = {TypeSequenceDialogue::ChasseAuTresorCAS1, TypeSequenceDialogue::ChasseAuTresorCAS2,
                                  TypeSequenceDialogue::ChasseAuTresorCAS3};
    // Repeats the sequence until the token cancels a wait. For the pusher stage with three steps
    // the order is 0, 1, 2, then 1, 2, again and again; the other stages start over from 0.
    for (bool premiere = true;; premiere = false) {
        const EtapesTuto etapes = ParamsDialoguesGrumbo::GetSequence(TYPES[etapeActu]);
        // The first stage's welcome is said once
        const size_t debut = !premiere && etapeActu == PUSHER && etapes.size() > 1 ? 1 : 0;
        for (size_t i = debut; i < etapes.size(); ++i) {
            _cochonCoinPusher->RunPlaySequenceAnimation(etapes[i]->sequences_anime);
            Signal dit;
            dire(etapes[i]->Texte(), dit);
            // Both waits carry the token, so Taire stops the loop whether a line is being said or
            // the pause after it is running.
            co_await Until(dit).With(causerie);
            co_await AsyncDelay(tpsAttenteMultipleDialogue).With(causerie);
        }
        // An empty sequence skips the loop above with its waits. Without this pause the outer loop
        // would spin without giving control back, and the game would freeze.
        if (etapes.empty()) co_await AsyncDelay(tpsAttenteMultipleDialogue).With(causerie);
    }
}

void ChasseAuTresor::Taire() {
    // Cancelled before the bubble goes, so that the loop cannot put up its next line afterwards.
    tokenSourceBulle.Cancel();
    if (bulleCochon->IsActive()) bulleCochon->DisappearBulleParlerCochon();
}
