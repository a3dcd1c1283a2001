// What the screen offers, what covers it, and the ways back.

#include "Scripts/Collections/ListTypeCle.h"
#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// Chooses what the collections screen offers and runs the ways into and out of what covers it.
// SetBoutonAchat is the hub: it reads the models anew and settles on a forced key, a full album,
// or the buttons to buy and trade. Pop-ups for chests and trades open after Couvrir and come back
// through Decouvrir, which ends in SetBoutonAchat, so the offer follows what has changed
// meanwhile. The list of one key type slides in over the albums' place, with openTypeCleOpen and
// previousCloseActionTypeCle holding what is needed to undo it. The bubble is a chain of timed
// steps that one cancel token can break.
static bool hasTrocReussi() { return ModelEchangeCartes::NbEchangeJoueur_Accepte() > 0; }
// Both kinds of request are added into one number, for the badge and for the test whether to show
// another: 2 from friends and 1 from the taupes give 3.
static int NbTrocsDemandes() { return ModelEchangeCartes::NbEchangesAmi() + int(ModelCollections::GetEchangesTaupes().size()); }

void Vue_Collections::SetBoutonAchat(bool start) {
    BoutonSprite::ClearAutoriseClic();
    // The order of these tests is the priority: a forced key, then a full album, then buying. The
    // flag alone is not enough; when CheckSiCleBesoin says no, the later offers get their turn.
    if (_forceUtilisation && ModelCollections::CheckSiCleBesoin(besoin.type, besoin.modele)) return ForceUtilisationCle();
    // Compared with -1 because album 0 is a valid answer. The task is dropped on purpose: the
    // coroutine goes on by itself after this method has returned.
    if (int plein = ModelCollections::PuzzleRecoltable(); plein != -1) return void(ForceRecoltePuzzle(plein));
    ProposerAchat(start);
    Navigation::DisplayMenuEtPlus(true);
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
}

void Vue_Collections::ProposerAchat(bool start) {
    // These are ids of texts. GetTexte turns one into a string for the common button, while
    // SetText on the two other buttons takes the id as it is.
    constexpr int ACHETER = 114, RECOLTER = 115, DEMANDES = 116, ECHANGER = 64;
    const Action<> acheter{this, &Vue_Collections::AfficherOffresCoffres};
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(ACHETER), CouleurTextClignote::Jaune, false);
    // The common button and BtnAchatCle get the same action, since the branches below show one or
    // the other, depending on whether there is a trade to offer beside the purchase.
    Navigation::SetActionsBoutonCommun(acheter);
    BtnAchatCle->SetText(ACHETER);
    BtnAchatCle->action = acheter;

    const bool taupe = !ModelCollections::GetEchangesTaupes().empty();
    // Giving needs a duplicate card and somebody to give it to; either one alone is not enough.
    const bool aDonner = ModelCollections::HasDoublonPuzzle() && (ModelCollections::EchangesAmiDispo() || taupe);
    // Accepted trades come first. With none accepted, nothing to give and nothing refused, only
    // buying is left. With nothing to give but 1 refused trade, ECHANGER appears with 0 on its
    // badge. With a duplicate and 3 requests, DEMANDES appears with 3.
    if (hasTrocReussi()) {
        MontrerEchange(RECOLTER, ModelEchangeCartes::NbEchangeJoueur_Accepte(), &Vue_Collections::RecolterTrocAccepte);
    } else if (!aDonner && ModelEchangeCartes::NbEchangeJoueur_Refuse() == 0) {
        DisplayBoutons(false, false);
        Navigation::DisplayBoutonCommun(true, false);
        // Jumps straight to the last step of the explanation, after which the hand is shown.
        if (!start) AfficherBulle(false, 2);
    } else if (!aDonner || NbTrocsDemandes() == 0) {  // cards that friends have refused are taken back there too
        MontrerEchange(ECHANGER, 0, &Vue_Collections::AfficherListOffreEchange);
    } else {
        MontrerEchange(DEMANDES, NbTrocsDemandes(), &Vue_Collections::AffichePopUpTrocDemande);
    }
}

void Vue_Collections::MontrerEchange(int texte, int nombre, void (Vue_Collections::*action)()) {
    pastilleEchange->SetNB(nombre, 9);
    BtnEchange->action = {this, action};
    BtnEchange->SetText(texte);
    // Both texts must be set by now, as the two are fitted together; ProposerAchat has filled in
    // that of BtnAchatCle before it comes here.
    Texte::FitTextsSize({BtnAchatCle->texte(), BtnEchange->texte()});
    DisplayBoutons(true, true);
    Navigation::DisplayBoutonCommun(false, false);
}

// A key for the lock or the gift that led here

void Vue_Collections::ForceUtilisationCle() {
    parentPuzzles->ActiveSwipe(false);
    DesactiveBtnItemCleCollection();
    parentPuzzles->DesactiveBtnMotif();
    Navigation::DisplayMenuEtPlus(false);
    // A model of -1 means that any model will do, so the search starts at 0 and stops at the first
    // one owned: with 0, 0 and 2 keys it gives model 2. A model that was asked for is kept without
    // a search.
    int modele = std::max(besoin.modele, 0);
    if (besoin.modele == -1)
        while (modele < ParamsCollections::GetNbModele(besoin.type) && ModelCollections::GetNbCle(besoin.type, modele) < 1) ++modele;
    // The search may run off the end without finding a key; the index is then brought back to 0 so
    // that it stays within the models of the type.
    if (modele >= ParamsCollections::GetNbModele(besoin.type)) modele = 0;
    Navigation::SetBtnCommunEtAfficher(
        ModelTexte::GetTexte(1410),
        {this, [this, modele] { UtiliserCle(listeItemCles[besoin.type]->GetCle(), besoin.type, modele); }}, CouleurTextClignote::RougeBlanc,
        true);
}

void Vue_Collections::UtiliserCle(Ref<SceneObject> anchor, int type, int model) {
    Navigation::CacheBoutonCentral(true);
    // Emptied before OnUtiliserCle runs, so that a close started from inside that call no longer
    // finds the callback.
    OnHiden = {};  // the caller closes the screen himself
    OnUtiliserCle(anchor, type, model);
}

// A full album

Task<> Vue_Collections::ForceRecoltePuzzle(int numPuzzle) {
    Navigation::DisplayMenuEtPlus(false);
    Fondu::Enchainer(*supportCle);
    DesactiveBtnItemCleCollection();
    parentPuzzles->ActiveSwipe(false);
    Navigation::CacheBoutonCentral(false);
    // The wait gives the albums time to move, and is skipped when AfficherBonPuzzle reports that
    // there is nothing to wait for.
    if (parentPuzzles->AfficherBonPuzzle(numPuzzle, false, true, true)) co_await AsyncDelay(0.3f);
    DisplayBoutons(false, false);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(1296), {this, &Vue_Collections::ActionRecolterRecompense},
                                       CouleurTextClignote::RougeBlanc, true);
    MainTuto::PauseMainTuto();
    co_await AsyncDelay(0.5f);  // the button may still be sliding in
    // The button can be tapped during the half second above. ActionRecolterRecompense has then set
    // this flag, and the hand would point at a button that is already used.
    if (!gainRecompenseUseDirect) MainTuto::ShowMain();
}

// The keys of one type, in the albums' place

void Vue_Collections::OpenTypeCle(int type, std::vector<int> listNonUpgrade) {
    parentPuzzles->ActiveSwipe(false);
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    // Done before the test for an open list, so that a list already on screen takes over the new
    // type and counts.
    listTypeCle->Init(type, besoin, listNonUpgrade, _forceUtilisation, {this, &Vue_Collections::DesactiveBtnItemCleCollection});
    // An empty list of former counts means a plain opening, which shows the button at once. After
    // a forging the button waits for OnCompleteUpgrade.
    const bool seul = listNonUpgrade.empty();
    if (openTypeCleOpen) {
        if (seul) listTypeCle->AfficherBouton();
        return;
    }
    openTypeCleOpen = true;
    CacheBulleCochon();
    // Saved only on a real opening. If it were saved again while the list is open, it would hold
    // OnCloseTypeCle itself and the screen's own close action would be lost.
    previousCloseActionTypeCle = Navigation::ActionClose();
    Navigation::ModeBoutonClose({this, &Vue_Collections::OnCloseTypeCle}, true, true);
    Navigation::DisplayBoutonCommun(false, false);
    DisplayBoutons(false, false);
    parentPuzzles->HideOtherPuzzles();
    SceneObject& liste = listTypeCle->Object();
    liste.SetActive(true);
    Tweens::Kill(parentPrincipale);
    // A closing slide may still be running; it would pull the list the other way and switch it off
    // at its end.
    Tweens::Kill(liste);
    constexpr float DUREE = 0.3f;
    RetenirDoigtHatif(DUREE);
    Tweens::MoveLocalX(*parentPrincipale, -8, DUREE).Ease(Easing::Linear);
    Tween arrive = Tweens::MoveLocalX(liste, 0, DUREE).Ease(Easing::Linear);
    if (seul) arrive.OnEnd({&*listTypeCle, &ListTypeCle::AfficherBouton});
}

void Vue_Collections::OnCloseTypeCle() {
    // The slide back is a method of its own because forging the highest keys also needs it,
    // without renewing the offer while keys are still to fly.
    OnCloseTypeCleAnimUpgrade();
    parentPuzzles->ActiveSwipe(true);
    Navigation::AfficherFooter(true, false, true);
    MajBoutonItemCleCollection();
    SetBoutonAchat(false);
}

void Vue_Collections::OnCloseTypeCleAnimUpgrade() {
    Navigation::ModeBoutonClose(previousCloseActionTypeCle, true, true);
    openTypeCleOpen = false;
    SceneObject& liste = listTypeCle->Object();
    Tweens::Kill(parentPrincipale);
    Tweens::Kill(liste);
    Tweens::MoveLocalX(*parentPrincipale, 0, 0.3f).Ease(Easing::Linear);
    Tweens::MoveLocalX(liste, 7, 0.3f).Ease(Easing::Linear).OnEnd({this, [this] {
        // Waits for the end of the slide, since the list is still in view until then.
        parentPuzzles->MajPuzzles(false);
        listTypeCle->Object().SetActive(false);
    }});
}

// What covers it

void Vue_Collections::Couvrir(bool troc) {
    CacheBulleCochon();
    parentPuzzles->ActiveSwipe(false);
    DisplayBoutons(false, false);
    Navigation::DisplayBoutonCommun(false, false);  // also the hand, which would point at nothing
    Navigation::DisplayMenuEtPlus(false);
    // Only trades lift the header over the pop-up. Decouvrir lowers it in either case, so one way
    // back serves both.
    if (troc) Navigation::HeaderSurPopup(true, true);
}

void Vue_Collections::Decouvrir() {
    parentPuzzles->MajPuzzles(false);
    // Swiping is given back before SetBoutonAchat, which may take it away again for a forced key
    // or a full album. In the other order the player could swipe away from the album to collect.
    parentPuzzles->ActiveSwipe(true);
    Navigation::HeaderSurPopup(false, true);
    Navigation::AfficherBoutonHeader(true);
    SetBoutonAchat(false);
}

void Vue_Collections::AfficherOffresCoffres() {
    Couvrir(false);
    Navigation::MasquerFooter(true);
    PopupManager::AffichePopup(typePopUps::OffresCoffre, false, false, {}, false, {this, &Vue_Collections::OnAcheterOffresCles});
    // With no pop-up, nothing would call the close action, and the screen would stay covered with
    // its buttons hidden.
    if (!PopupManager::Contient(typePopUps::OffresCoffre)) OnAcheterOffresCles();  // it could not be made
}

void Vue_Collections::OnAcheterOffresCles() {
    // Reached from the chest pop-up and also at the end of AnimationGainCartesOffre, when the
    // chest's cards have landed.
    Navigation::AfficherFooter(true, false, true);
    Decouvrir();
    parentPuzzles->MajPastilleRecolte();
}

void Vue_Collections::ResetActionsBoutique() {
    ConsommableCommun::SetActionsBoutique(false, {this, &Vue_Collections::OnAfficheBoutique}, {this, &Vue_Collections::OnCloseBoutique},
                                          {this, &Vue_Collections::OnAffichedBoutique});
}
void Vue_Collections::OnAfficheBoutique() {
    CacheBulleCochon();
    DisplayBoutons(false, false);
}
void Vue_Collections::OnAffichedBoutique() { parentPrincipale->SetActive(false); }
void Vue_Collections::OnCloseBoutique() {
    parentPrincipale->SetActive(true);
    SetBoutonAchat(false);
}

// Trades

void Vue_Collections::AfficherListOffreEchange() {
    Couvrir(true);
    const Action<> retour{this, &Vue_Collections::OnClosePopUpTrocsEnvoyes};
    // Trades that are refused or still open are listed first; with none of them, the player goes
    // straight to making one. Here -1 stands for no chosen card, and in TroquerPiece for no given
    // album.
    if (ModelEchangeCartes::NbEchangeJoueur_Refuse() > 0 || ModelEchangeCartes::NbEchangeJoueur_EnCours() > 0)
        Trocs::AfficherPopupTrocsEnvoyes(retour, parentPuzzles->idGrilleActu);
    else Trocs::AfficherPopupCreerTroc(retour, -1, parentPuzzles->idGrilleActu);
}

void Vue_Collections::CheckTroquerPiece(int idPiece) {
    Abs_vue::ActionSociale({this, [this, idPiece](bool peut) {
        if (peut) TroquerPiece(idPiece);
    }}, false, {}, ActionsSociales::CreerTroc, true);
}
void Vue_Collections::TroquerPiece(int idPiece) {
    Couvrir(true);
    Trocs::AfficherPopupCreerTroc({this, &Vue_Collections::OnClosePopUpTrocsEnvoyes}, idPiece, -1);
}
void Vue_Collections::OnClosePopUpTrocsEnvoyes() {
    Decouvrir();
    ResetActionsBoutique();
}

void Vue_Collections::RecolterTrocAccepte() {
    Couvrir(true);
    Trocs::AfficherPopupTrocReussi({this, &Vue_Collections::Decouvrir});
}
void Vue_Collections::OnClosePopUpTrocReussi() {
    // Called when the won cards have landed, so accepted trades follow one another until the count
    // is 0 and the screen is uncovered.
    if (hasTrocReussi()) RecolterTrocAccepte();
    else Decouvrir();
}

void Vue_Collections::AffichePopUpTrocDemande() {
    // One hold spans the whole series of requests: made for the first, kept while
    // OnClosePopUpTrocDemande opens the next, and released in OnClosePopUpTrocDemandeNormal.
    if (!retientDemandes) retientDemandes = std::make_unique<RetientPopups>("AffichePopUpTrocDemande");
    Couvrir(true);
    Trocs::AfficherPopupTrocDemande({this, &Vue_Collections::OnClosePopUpTrocDemandeNormal}, {this, &Vue_Collections::OnClosePopUpTrocDemande});
}
void Vue_Collections::OnClosePopUpTrocDemande() {
    parentPuzzles->MajPuzzleActu();
    // Another request is shown only while there is still a duplicate to give: with 2 requests left
    // but no duplicate, the series ends here.
    if (ModelCollections::HasDoublonPuzzle() && NbTrocsDemandes() > 0) AffichePopUpTrocDemande();
    else OnClosePopUpTrocDemandeNormal();
}
void Vue_Collections::OnClosePopUpTrocDemandeNormal() {
    retientDemandes.reset();
    Decouvrir();
}

// The mascot explains

void Vue_Collections::AfficherBulle(bool start, int index) {
    const bool sait = ModelCollections::CleCollecte;
    if (sait && ModelCollections::NbOffresTaupes > 0) return;
    // A start begins at step 0, or at step 2 for a player who has collected keys before. Otherwise
    // an index of -1 keeps the step that OnCompleteBulle has reached.
    if (start) indexDialogue = sait ? 2 : 0;
    else if (index >= 0) indexDialogue = index;
    // Ends the wait of the bubble before, which would otherwise move the chain on a second time.
    // The new bubble carries a token of its own, copied into its callback.
    tokenSourceBulle.Cancel();
    tokenSourceBulle = CancelSource(*this);
    constexpr int ETAPES[] = {1095, 937, 936};
    // Beside him: above his head it would cover the cards, and below it the keys that he tells of
    BulleParler->SetTailleBulle(2.4f);
    BulleParler->AfficherBulleCochon(ModelTexte::GetTexte(ETAPES[std::clamp(indexDialogue, 0, 2)]),
                                     cochon->GetPosBulle(EmplacementBulle::DROIT, false),
                                     {this, [this, token = CancelToken(tokenSourceBulle)] { OnCompleteBulle(token); }},
                                     {EmplacementBulle::DROIT, cochon});
}

Task<> Vue_Collections::OnCompleteBulle(CancelToken token) {
    // From step 0 the bubbles are 0, 1 and 2, and the third increment gives 3 and ends the chain.
    // The hand gets a position only if the purchase button can be clicked.
    if (++indexDialogue > 2) {
        MainTuto::ShowMain(BtnAchatCle->coliderDisabled ? std::nullopt : std::optional(BtnAchatCle->Object().Position()));
        co_return;
    }
    // A cancelled wait yields false, so a hidden or replaced bubble does not bring up the next
    // one.
    if (co_await AsyncDelay(tpsAttenteFinDialogue).Unless(token)) AfficherBulle(false, -1);
}

void Vue_Collections::CacheBulleCochon() {
    if (!BulleParler->IsActive()) return;
    tokenSourceBulle.Cancel();
    BulleParler->DisappearBulleParlerCochon();
}
