/*
 * Lays out a shelf of gifts at the end of the scrolled pages and leads a tap on a gift through a
 * chain of checks to a pop-up or to that gift's own screen. Init has to come first, for it keeps
 * the scroller that the layout and the later calls work on. AffichageCaverne and OnScroll then
 * mark the player's coming and going, and start or stop the mascot and his talk. A screen opened
 * over the page hides goCommun and blocks the scroll until its closing method restores both. The
 * tutorial has no path of its own: tutoCaverne and forceScrollCadeau bend the ordinary ones.
 */
#include "Scripts/Caverne/CaverneCoinPusher.h"

#include <cmath>

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Caverne/CadeauEnCours.h"
#include "Scripts/Caverne/DefilementGagnants.h"
#include "Scripts/Caverne/ItemCadeauCaverne.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Caverne/VueCadeauLivres.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Transitions.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CaverneCoinPusher, EcranTresor) {
    REQUIRED(goCommun);
    REQUIRED(txtKdoGagne);
    REQUIRED(txtValeurTotale);
    REQUIRED(txtJeuxEdite);
    REQUIRED(txtCliqueKDO);
    REQUIRED(defilementGagnants);
    REQUIRED(niveauCaverne);
    REQUIRED(niveauChariot);
    REQUIRED(transitionFerme);
    REQUIRED(_cochon);
    REQUIRED(fondCochon);
    REQUIRED(sortingCochon);
    REQUIRED(btnCadeauLivres);
    REQUIRED(btnParcours);
    REQUIRED(animChariot);
    REQUIRED(chariotVideHaut);
    REQUIRED(chariotPigHaut);
    REQUIRED(parentKdo);
    REQUIRED(parentCadeauEnCours);
    FIELD(offsetDebut);
    FIELD(espaceEntreItems);
    FIELD(sizeBtnParcours);
    FIELD(offsetBtn);
    FIELD(delayTutoScrollCaverneOverlay);
}

constexpr float HAUTEUR_PAGE = 11.52f;
constexpr int PAGE_CHARIOT = Vue_CoinPusher::PAGE_CAVERNE;  // while the cave is open

// The page

void CaverneCoinPusher::Created() {
    EcranTresor::Created();
    // Both pages and the mascot start hidden. Init shows the pages once they are in the scroller,
    // so a cave that is switched off stays out of sight.
    _cochon->Object().SetActive(false);
    fondCochon->SetAlpha(0);
    animChariot->Object().SetActive(false);
    niveauCaverne->SetActive(false);
    niveauChariot->SetActive(false);
}

void CaverneCoinPusher::Init(SpriteSnapScrollControllerVariableSteps& pages) {
    // When the cave is switched off isInit stays false, which also makes OuvertureCaverne do
    // nothing.
    if (isInit || ModelPrincipal::CaverneNoAffichage || !ModelPrincipal::ChasseAuTresorActive) return;
    isInit = true;
    _snapController = &pages;
    btnCadeauLivres->SetText(1227);
    btnCadeauLivres->action = {this, [this] { OuvrirCadeauxLivres(); }};
    txtKdoGagne->SetText(ModelCarouselGagnants::TexteTotal());
    txtValeurTotale->SetText(ModelCarouselGagnants::TexteValeur());
    txtJeuxEdite->SetText(ModelTexte::GetTexte(543));
    txtCliqueKDO->SetText(ModelTexte::GetTexte(1228));
    // The cart page goes in before the cave, because MajListKdos resizes whichever item is last
    // and that has to be the cave.
    if (ModelTresor::is_caverne_ouverte()) pages.AddItem(niveauChariot, HAUTEUR_PAGE);
    pages.AddItem(niveauCaverne, HAUTEUR_PAGE);
    niveauCaverne->SetActive(true);
    CreerCadeaux();
    MajPages();
}

void CaverneCoinPusher::MajPages() {
    const bool ouverte = ModelTresor::is_caverne_ouverte();
    transitionFerme->SetActive(!ouverte);
    niveauChariot->SetActive(ouverte);
    // The length of the last page follows from the number of gifts, so this has to run after
    // CreerCadeaux.
    MajListKdos();
    _snapController->SetLastItemNonSnapable(true);
}

void CaverneCoinPusher::CreerCadeaux() {
    const auto& cadeaux = ModelCaverne::GetListeCadeaux();
    // Runs again when the cave opens: items that exist are kept and merely initialised anew, and
    // just the missing ones are made. If the template fails, the return keeps the loop below from
    // indexing past listKdos.
    while (listKdos.size() < cadeaux.size()) {
        const auto item = Templates::Instantiate<ItemCadeauCaverne>("Caverne/Cadeau", parentKdo);
        if (!item) return;
        listKdos.push_back(item);
    }
    // Names and prices are gathered into two groups, and each group is fitted as one after the
    // items have received their texts.
    Texte::Textes noms, prix;
    for (size_t i = 0; i < cadeaux.size(); ++i) {
        listKdos[i]->Init({this, &CaverneCoinPusher::OnSelectionCadeau}, cadeaux[i]->position);
        noms.push_back(listKdos[i]->GetTexte());
        prix.push_back(listKdos[i]->GetPrix());
    }
    Texte::FitTextsSize(noms);
    Texte::FitTextsSize(prix);
}

void CaverneCoinPusher::MajListKdos() {
    // Goes down from the top of parentKdo. With the header's values and three gifts, they stand at
    // -0.3, -0.6 and -0.9; y then reaches -1.2, and half a button more puts the centre of
    // btnParcours at -2.05.
    float y = -offsetDebut;
    for (const auto& item : listKdos) {
        item->Object().SetLocalPosition({0, y, 0});
        y -= espaceEntreItems;
    }
    y -= sizeBtnParcours * 0.5f;
    btnParcours->Object().SetLocalY(y);
    // Turns the lowest point of the shelf into the length of the page. If parentKdo lies at -6 and
    // the button at -2.05, the content ends at 6 + 2.05 + 0.3 = 8.35 below the top; taking off the
    // 5.4 that the screen shows below its middle leaves 2.95.
    _snapController->MajItemSize(-(parentKdo->LocalPosition().y + y - offsetBtn) - BAS_ECRAN, _snapController->GetNbItems() - 1);
}

// There can be hundreds of gifts: they rest while they are out of view.
void CaverneCoinPusher::LateStep() {
    const float milieu = Camera::Main().Object().Position().y;
    // Measures from the middle of the camera. A whole page height is about twice the half screen
    // of 5.4, so an item is awake well before it scrolls into view. Since this sets the active
    // state at each step, hiding an item elsewhere does not last.
    for (const auto& item : listKdos) item->Object().SetActive(std::abs(item->Object().Position().y - milieu) < HAUTEUR_PAGE);
}

void CaverneCoinPusher::MajCadeaux() {
    for (const auto& item : listKdos) item->SetCadeau();
}
// Refreshes the one item whose gift may have changed. A position that no item holds changes
// nothing.
void CaverneCoinPusher::MajCadeauApresAction(int position) {
    for (const auto& item : listKdos)
        if (item->IndexCadeau == position) return item->SetCadeau();
}

void CaverneCoinPusher::OnResize() {
    if (cadeauEnCours) cadeauEnCours->OnResize();
}

// Coming and going

void CaverneCoinPusher::AffichageCaverne(int page, const OffreNiveau& jouer, bool dejaVue) {
    // Stops the old talk before one of the branches below starts a new one.
    ResetSequenceDialogue();
    isOnScrollCadeau = false;
    MajCadeaux();
    const bool ouverte = ModelTresor::is_caverne_ouverte();
    if (ouverte && page == PAGE_CHARIOT) {
        // Puts the mascot back in his cart at the top, undoing what SetChariotAnimFromMap or an
        // earlier ride has left.
        chariotPigHaut->SetActive(true);
        chariotVideHaut->SetActive(false);
    } else {
        AfficherCochon();
        if (!std::exchange(gagnantsDefilent, true)) defilementGagnants->Init();  // not before: new cards show their backs
        defilementGagnants->Resume();
        // One of three openings, in order of priority: the tutorial's speech, the disclaimer, or
        // the ordinary talk. The disclaimer concerns a cave that is still closed and not yet seen,
        // and the talk is handed to it so as to start after the pop-up instead of beneath it.
        if (tutoCaverne) BulleTutoCaverne();
        else if (!ouverte && !dejaVue && PreferencesJoueur::MustAfficheDisclaimerCaverne()) AfficherDisclaimer({this, &CaverneCoinPusher::StartSequence});
        else StartSequence();
    }
    // Passes false because the talk was dealt with above; true would start it a second time.
    AffichageBonBouton(page, jouer, false);
}

void CaverneCoinPusher::AffichageBonBouton(int page, const OffreNiveau& jouer, bool startSequence) {
    // The page number alone is not enough: while the cave is closed there is no cart page, and the
    // same number may stand for the cave itself.
    if (ModelTresor::is_caverne_ouverte() && page == PAGE_CHARIOT) {
        Navigation::AfficherFooter(true, false, true);
        Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(544), {this, &CaverneCoinPusher::ActionChariot}, CouleurTextClignote::Jaune, false);
        return;
    }
    Navigation::MasquerFooter(true);
    // Hands over the button at the foot of the shelf, so the offer to play sits there and not on
    // the common button, which was hidden one line above.
    jouer({}, btnParcours);
    if (startSequence) ReprendreDialogue();
}

void CaverneCoinPusher::OnScroll() {
    defilementGagnants->Pause();
    HideCochon();
    ResetSequenceDialogue();
}

void CaverneCoinPusher::AfficherCochon() {
    SceneObject& corps = _cochon->Object();
    // A hide that is still running would go on flattening him and switch him off at its end, just
    // after he was shown. HideCochon kills the opposite tween for the same reason.
    Tweens::Kill(Ref<SceneObject>(corps));
    corps.SetActive(true);
    corps.SetLocalScale({ECHELLE_COCHON, 0, 1});
    Tweens::ScaleY(corps, ECHELLE_COCHON, 0.2f).Ease(Easing::OutBack);
    Tweens::Fade(*fondCochon, 0.6f, 0.15f);
}

void CaverneCoinPusher::HideCochon() {
    SceneObject& corps = _cochon->Object();
    Tweens::Kill(Ref<SceneObject>(corps));
    // He is switched off at the end of the tween, or the player would not see him fold away.
    Tweens::ScaleY(corps, 0, 0.2f).Ease(Easing::InBack).OnEnd({this, [this] { _cochon->Object().SetActive(false); }});
    Tweens::Fade(*fondCochon, 0, 0.15f);
}

// The mascot's talk

OptionsParole CaverneCoinPusher::Parole() const {
    return {.emplacement = EmplacementBulle::DROIT, .cochonBulle = _cochon, .taille = {3, 1.3f}};
}

void CaverneCoinPusher::StartSequence() {
    // Hands itself over as a callback, so when the talk is started again the sequence is chosen
    // anew from the state the cave has by then.
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(ModelTresor::is_caverne_ouverte() ? TypeSequenceDialogue::CaverneOuverte
                                                                                         : TypeSequenceDialogue::CaverneFermee),
                     {}, {this, &CaverneCoinPusher::StartSequence});
}

void CaverneCoinPusher::ReprendreDialogue() {
    // Stays silent while the player browses the gifts, and while a gift is open, since that screen
    // holds its own talk.
    if (!isOnScrollCadeau && !cadeauEnCours) StartSequence();
}

void CaverneCoinPusher::ResetSequenceDialogue() {
    // An open gift is an EcranTresor too and runs its own sequence, so the reset has to reach that
    // one instead of the page's.
    if (cadeauEnCours) cadeauEnCours->ResetSequenceDialogue();
    else EcranTresor::ResetSequenceDialogue();
}

// The cart

void CaverneCoinPusher::SetChariotAnimFromMap() {
    chariotPigHaut->SetActive(false);
    chariotVideHaut->SetActive(true);
}

void CaverneCoinPusher::OuvertureCaverne() {
    // Without Init there is no scroller to insert into.
    if (!isInit) return;
    // Inserting at this index pushes the cave one page down and keeps it last, as MajPages needs.
    // CreerCadeaux follows because the list of gifts may have changed, and has to precede
    // MajPages, which lays the items out.
    _snapController->InsertItem(niveauChariot, HAUTEUR_PAGE, PAGE_CHARIOT);
    CreerCadeaux();
    MajPages();
    SetChariotAnimFromMap();
}

// The way down for a player who taps the button on the cart page. AnimationChariot is public as
// well, so the steps that belong to this button stay here.
void CaverneCoinPusher::ActionChariot() {
    Navigation::CacheBoutonCentral(true);
    Vue_CoinPusher::EnableScroll(false);
    chariotPigHaut->SetActive(false);
    AnimationChariot();
}

Task<> CaverneCoinPusher::AnimationChariot() {
    // Lives until the coroutine ends, and so covers the ride as well as the scroll after it.
    const CacheBoutonsHeader descend;
    Navigation::MasquerFooter(true);
    chariotVideHaut->SetActive(false);
    animChariot->Object().SetActive(true);
    // Three overlapping or successive starts, at 0, 1.1 and 2.2 seconds, stretch one short sound
    // over the ride.
    for (float debut : {0.f, 1.1f, 2.2f}) SFXManager::PlayFXDelayed(CommonSFX::RoulementPerleTuyau, debut, false);
    co_await AnimatorExtensions::PlayAsync(animChariot, "cochon_chariot");
    animChariot->Object().SetActive(false);
    Signal arrive;
    // The cave lies directly below the cart page. Waiting for the arrival keeps the task, and with
    // it the local object above, alive until the scroll is done.
    Vue_CoinPusher::GoToNiveau(PAGE_CHARIOT + 1, {.onComplete = arrive});
    co_await Until(arrive);
}

// A tap on a gift

void CaverneCoinPusher::AfficherDisclaimer(const Action<>& ensuite) {
    PreferencesJoueur::AffichageDisclaimerCaverne();
    PopupManager::AffichePopup(typePopUps::Disclaimer, false, false, ensuite);
}

// Each check either ends the tap or lets it go on. The disclaimer and the account step call this
// method again with the position instead of the gift, so the gift is looked up anew after the wait
// and the checks run from the top.
void CaverneCoinPusher::OnSelectionCadeau(int position) {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::attaqueEnCours) return;
    Vue_CoinPusher::CacheBulleCochon(false, true);
    // The tap that the tutorial waited for has come, so its limits on clicks, its hand and its
    // header text go before anything else opens.
    if (tutoCaverne) {
        BoutonSprite::ClearAutoriseClic();
        MainTuto::HideMain();
        Navigation::DisplayTexteHeader(false, {});
        for (const auto& item : listKdos) item->EnleverForceClicTuto();
    }
    const auto cadeau = ModelCaverne::GetCadeau(position);
    if (!cadeau) return FinSelection();
    if (tutoCaverne && canDisclaimerTutoCaverne && PreferencesJoueur::MustAfficheDisclaimerCaverne()) {
        // Cleared before the pop-up opens: the second pass through this method then skips the
        // step, whatever the preferences answer, and cannot loop.
        canDisclaimerTutoCaverne = false;
        return AfficherDisclaimer({this, [this, position] { OnSelectionCadeau(position); }});
    }
    // A state other than 0 bars the gifts. With an account the player is told the reason; without
    // one he is first led to the social step. The tap is tried again just when an account has come
    // of it, otherwise he would be asked over and over.
    if (ModelCaverne::EtatCaverne != 0) {
        if (ModelJoueur::CompteUGC()) return RefuserProfil(cadeau);
        return Abs_vue::ActionSociale({this, [this, position](bool) {
            if (ModelJoueur::CompteUGC()) OnSelectionCadeau(position);
            else FinSelection();
        }}, false, {}, ActionsSociales::Cadeaux, true);
    }
    // While the cave is closed the pop-up merely presents the gift: the action is empty, and
    // closing leads back to the page.
    if (!ModelTresor::is_caverne_ouverte()) {
        const auto data = std::make_shared<Data_SelectionCadeau>(ModelTexte::GetTexte(1229), ModelTexte::GetTexte(1230),
            ModelTexte::GetTexte(1231), cadeau, false, Action<std::shared_ptr<ModelCadeauCaverne>>());
        data->OnClosed = {this, &CaverneCoinPusher::FinSelection};
        return PopupManager::AffichePopup(data);
    }
    // Neither begun nor won means that it has yet to be unlocked. In the two other cases its
    // screen opens directly.
    if (!cadeau->CadeauEnCours && !cadeau->CadeauGagne) return ProposerDeblocage(cadeau);
    AccesCadeauEnCours(position, false);
    if (tutoCaverne) OnFinTutoCaverne();
}

void CaverneCoinPusher::RefuserProfil(const std::shared_ptr<ModelCadeauCaverne>& cadeau) {
    constexpr struct {
        int etat, texte, bouton;
    } RAISONS[] = {{2, 252, 253}, {3, 248, 249}, {4, 250, 251}};
    // Finds the texts for the state: state 3, for example, shows text 248 with button 249. A state
    // outside the table falls through to the error below, as the pop-up would have nothing to say.
    for (const auto& raison : RAISONS) {
        if (raison.etat != ModelCaverne::EtatCaverne) continue;
        const auto data = std::make_shared<Data_SelectionCadeau>(ModelTexte::GetTexte(1229), ModelTexte::GetTexte(raison.texte),
            ModelTexte::GetTexte(raison.bouton), cadeau, true, Action<std::shared_ptr<ModelCadeauCaverne>>());
        data->OnClosed = {this, &CaverneCoinPusher::FinSelection};
        return PopupManager::AffichePopup(data);
    }
    ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, "EtatCaverne non valide: " + std::to_string(ModelCaverne::EtatCaverne), 704);
}

// The price and the name of the gift are put into the text, and the outcome is read when the
// pop-up closes.
void CaverneCoinPusher::ProposerDeblocage(const std::shared_ptr<ModelCadeauCaverne>& cadeau) {
    const std::string texte = Texte::Replace(ModelTexte::GetTexte(1224), {"{prix}", "{cadeau}"},
                                             {Texte::ToTextGold(cadeau->coutDeblocage(), true, 999999, false), cadeau->nom()});
    // The action does nothing on purpose of the flow: what counts is the state of the gift in
    // OnClosed, whichever way the pop-up was left.
    const auto data = std::make_shared<Data_SelectionCadeau>(ModelTexte::GetTexte(1223), texte, ModelTexte::GetTexte(1225), cadeau, true,
                                                             Action<std::shared_ptr<ModelCadeauCaverne>>(Unowned{[](const auto&) {}}));
    // Looks the gift up again by position, since the captured one may be out of date after the
    // unlocking. CadeauEnCours tells whether the player went through with it; if not, the tap ends
    // as a refusal.
    data->OnClosed = {this, [this, position = cadeau->position] {
        const auto choisi = ModelCaverne::GetCadeau(position);
        if (!choisi || !choisi->CadeauEnCours) return FinSelection();
        AccesCadeauEnCours(position, true);
        if (tutoCaverne) OnFinTutoCaverne();
    }};
    PopupManager::AffichePopup(data);
}

// The common end of a tap that opened no gift screen. The tutorial has to be finished here as
// well, or its callback would wait for good.
void CaverneCoinPusher::FinSelection() {
    if (tutoCaverne) OnFinTutoCaverne();
    else ReprendreDialogue();
}

// What opens over the page

// It fills the screen, however far the shelf is scrolled.
void CaverneCoinPusher::PlacerDevant(SceneObject& ecran) {
    parentCadeauEnCours->SetPosition({});
    ecran.SetParent(parentCadeauEnCours);
    // Shared by both screens; CloseCadeauEnCours and OnCloseCadeauLivree show goCommun again.
    goCommun->SetActive(false);
}

// A gift

Task<> CaverneCoinPusher::AccesCadeauEnCours(int position, bool forDeblocage) {
    // Held until the coroutine ends, hence across the loading, the transition and the call of
    // StartAnim.
    const CouvreEcran couvre("OnSelectionCadeau", 0);
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    Vue_CoinPusher::CacheBulleCochon(false, true);
    Vue_CoinPusher::EnableScroll(false);
    // Joins two ends of the transition: the member is set when the co_await returns, while the
    // last callback reports that the screen is uncovered. StartAnim needs both.
    Signal montre;
    cadeauEnCours = co_await Transitions::TransitionFromResources<CadeauEnCours>(TypeTransition::Coin, "CadeauEnCours",
        {this, [this, position, forDeblocage](TranstitionCoin::Infos infos, Ref<CadeauEnCours> scene) {
            // The callback comes with an empty scene when loading failed; the clean-up for that
            // stands after the co_await.
            if (!scene) return;
            MusicManager::PlayMusic(MusicManager::MUSIC_CAVERNE, 2, 1, 0);
            Navigation::ModeBoutonClose({this, &CaverneCoinPusher::CloseCadeauEnCours}, true, true);
            Navigation::DisplayCleHeader(true);
            PlacerDevant(scene->Object());
            scene->Init(position, forDeblocage);
            infos->VueReady = true;
        }}, {this, [montre](Ref<CadeauEnCours>) mutable { montre.Fire(); }});
    // Nothing opened, so CloseCadeauEnCours will not run. What was switched off at the start is
    // given back here.
    if (!cadeauEnCours) {
        Vue_CoinPusher::EnableScroll(true);
        ConsommableCommun::DisplayBoutonJetonPlus(true);
        co_return;
    }
    co_await Until(montre);
    // Tested a second time because the close button is already set during the wait, and closing
    // empties the member.
    if (cadeauEnCours) cadeauEnCours->StartAnim();
}

void CaverneCoinPusher::CloseCadeauEnCours() {
    if (!cadeauEnCours) return;
    // Has to come before the destruction, as the position is read from the screen itself.
    MajCadeauApresAction(cadeauEnCours->positionCadeau);
    cadeauEnCours->Cancel();
    // The member is emptied first, so a second call returns at once and ReprendreDialogue below no
    // longer takes the gift for open.
    Scene::Destroy(Ref<SceneObject>(std::exchange(cadeauEnCours, {})->Object()));
    Navigation::DisplayCleHeader(false);
    Vue_CoinPusher::StaticResetActionsBoutique();
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    Navigation::DisplayBoutonCommun(false, false);
    Navigation::ModeBoutonFleche(true, true);
    Navigation::PlayFlash();
    Vue_CoinPusher::EnableScroll(true);
    goCommun->SetActive(true);
    Navigation::MasquerFooter(false);
    ReprendreDialogue();
    // Comes after the destruction, so that the assets of the closed screen are no longer held by
    // it.
    GameController::UnloadUnusedAssets(true, 0);
    MusicManager::PlayMusic(MusicManager::MUSIC_CAVERNE, 2, 1, 0);
}

// Gifts that were delivered

Task<> CaverneCoinPusher::OuvrirCadeauxLivres() {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::attaqueEnCours || vueCadeauLivres) co_return;
    Vue_CoinPusher::CacheBulleCochon(false, true);
    Vue_CoinPusher::EnableScroll(false);
    vueCadeauLivres = co_await Transitions::TransitionFromResources<VueCadeauLivres>(TypeTransition::Coin, "VueCadeauLivres",
        {this, [this](TranstitionCoin::Infos infos, Ref<VueCadeauLivres> vue) {
            if (!vue) return;
            PlacerDevant(vue->Object());
            // Holds the transition until the view reports through its second callback that it is
            // filled; otherwise it would be uncovered too early.
            infos->VueReady = false;
            vue->Init({this, &CaverneCoinPusher::OnCloseCadeauLivree}, {this, [infos] { infos->VueReady = true; }});
            Navigation::MasquerHeader(false);
        }});
    // On success the scroll stays blocked until OnCloseCadeauLivree. When loading failed that
    // method has nothing to close, so the scroll is freed here.
    if (!vueCadeauLivres) Vue_CoinPusher::EnableScroll(true);
}

void CaverneCoinPusher::OnCloseCadeauLivree() {
    if (!vueCadeauLivres) return;
    Scene::Destroy(Ref<SceneObject>(std::exchange(vueCadeauLivres, {})->Object()));
    Navigation::PlayFlash();
    goCommun->SetActive(true);
    Vue_CoinPusher::EnableScroll(true);
    Navigation::AfficherHeader(false, false);
    StartSequence();
    GameController::UnloadUnusedAssets(false, 0);
}

// The tutorial

Task<> CaverneCoinPusher::BulleTutoCaverne() {
    co_await AsyncDelay(1.0f);
    sortingCochon->sortingLayer = SortingLayer::FX;
    Signal dit;
    OptionsParole parole = Parole();
    parole.onComplete = dit;
    Vue_CoinPusher::AfficherBulleCochonText(ModelTexte::GetTexte(1226), parole);
    co_await Until(dit);
    co_await AsyncDelay(delayTutoScrollCaverneOverlay);
    // During the waits the player may have reached the gifts by himself. ForceClickCaverne has
    // then cleared the flag, and the hint to scroll would cover the one to tap.
    if (!forceScrollCadeau) co_return;
    Vue_CoinPusher::StaticDisplayOverlay(false, 0.9f, true);
    Vue_CoinPusher::StaticActiveSortingGroupBulle(false);
    sortingCochon->sortingLayer = SortingLayer::Default;
    Vue_CoinPusher::EnableScroll(true);
    MainTuto::AnimMainScroll(true);
    MainTuto::PauseMainTuto();
    MainTuto::ShowMain(Vec3(), true, true, true);
}

void CaverneCoinPusher::OnScrollCadeauTuto() {
    // While he is being led to scroll, the hand stays. Once the hand points at the first gift,
    // scrolling moves that gift away from under it, so it is hidden.
    if (tutoCaverne && !forceScrollCadeau) MainTuto::HideMain();
}

void CaverneCoinPusher::ForceClickCaverne(const Action<>& onComplete) {
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
    MainTuto::AnimMainScroll(false);
    MainTuto::ResetPositionMain();
    HideCochon();
    // Kept until OnFinTutoCaverne, which the tap reaches by whichever way it ends.
    onCompleteTutoCaverne = onComplete;
    BoutonSprite::ClearAutoriseClic();
    Navigation::DisplayTexteHeader(true, ModelTexte::GetTexte(1228));
    txtCliqueKDO->Object().SetActive(false);  // the header says the same
    // A tap on any item will do, although the hand points at the first.
    for (const auto& item : listKdos) item->ForceClicTuto();
    if (!listKdos.empty()) MainTuto::ShowMain(listKdos[0]->GetBtnAction().Position(), true, true, true);
    // Tells BulleTutoCaverne, if it is still waiting, to stop, and lets OnScrollCadeauTuto hide
    // the hand.
    forceScrollCadeau = false;
}

void CaverneCoinPusher::OnFinTutoCaverne() {
    tutoCaverne = false;
    MainTuto::ResetPositionMain();
    Navigation::DisplayTexteHeader(false, {});
    txtCliqueKDO->Object().SetActive(true);
    // Emptied before it runs, so it is called once and may itself set a new one.
    std::exchange(onCompleteTutoCaverne, {})();
}
