/*
 * Leads the card game from the loading of its level to the last deal. AffichageStartJeu offers a
 * new deal, or resumes one whose first choice was already made. LancerPartie lays out the prizes
 * and the cards, ActiverChoix arms the two buttons, and Choisir takes the next step of the draw
 * from Clubs and has the table play it. After the second choice Gagner pays out, and FinPartie
 * closes the game or prepares another deal. Whether 4 or 2 cards remain is read from Clubs each
 * time, not kept here.
 */
#include "Scripts/Merge/MiniJeux/Clubs/CarteAltMiniJeu.h"

#include <algorithm>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Clubs/TableauChoix.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using Clubs = ParamsMiniJeu_GrumboClubs;

DESCRIBE(CarteAltMiniJeu, MiniJeux) {
    REQUIRED(_tableauCarte);
    REQUIRED(boutonGauche);
    REQUIRED(boutonDroit);
    REQUIRED(parentEncard);
    REQUIRED(cartesEncard);
    REQUIRED(txtEncart);
    REQUIRED(ombreCochon);
    REQUIRED(cochon);
    FIELD(colorWater);
    REQUIRED(bullesCochon);
    REQUIRED(parentNiveau);
}

void CarteAltMiniJeu::InitMiniJeu(const Action<bool>& onComplete) {
    constexpr int TEXTE_GAUCHE = 307, TEXTE_DROITE = 312, TEXTE_A_GAGNER = 320, NIVEAU_OCEAN = 5;
    MiniJeux::InitMiniJeu(onComplete);
    for (const Ref<BoutonSprite>& bouton : {boutonGauche, boutonDroit}) {
        // Both callbacks are set before SetText so that the first text can go through them as
        // well.
        bouton->OnPreChangeTextButton = {this, [bouton] { bouton->texte()->autoSize = true; }};
        bouton->OnChangeTextButton = {this, &CarteAltMiniJeu::FitTexBoutons};
        bouton->SetText(bouton == boutonGauche ? TEXTE_GAUCHE : TEXTE_DROITE);
        bouton->DisableColliderAndSetScale(1, 0);
    }
    txtEncart->SetText(ModelTexte::GetTexte(TEXTE_A_GAGNER));
    ombreCochon->color.a = 0.3f;

    // A game that was left between two steps goes on with two cards, and what went before is crossed out.
    ResetEncart();
    // This has to follow ResetEncart, which hides the list and marks every prize as still to be
    // won. If cards 1 and 3 are left, CartesEliminees holds 0 and 2, and those are crossed out.
    if (Clubs::NbCartesAAfficher() != 4) {
        parentEncard->SetActive(true);
        for (const Ref<ItemChoix>& carte : cartesEncard) carte->Object().SetActive(true);
        SetEncart(Clubs::CartesEliminees);
    }
    DisplayCochonOcean(ParamsMiniJeux::NiveauActu == NIVEAU_OCEAN);
    ChargerNiveau();
}

Task<> CarteAltMiniJeu::ChargerNiveau() {
    // InitMiniJeu does not wait for the load, so NiveauReady stays false until the land has been
    // copied in. Levels count from 0 and templates from 1: level 5 loads Carte/ParentNiveau6.
    NiveauReady = false;
    const std::string nom = "Carte/ParentNiveau" + std::to_string(ParamsMiniJeux::NiveauActu + 1);
    const Ref<SceneObject> niveau = co_await Templates::LoadAsync(nom);
    if (!niveau) co_return ComportementErreurs::ResetGameFromError("the card game has no " + nom);
    Scene::Copy(niveau, parentNiveau);
    NiveauReady = true;
}

void CarteAltMiniJeu::DisplayCochonOcean(bool active) {
    // Each sprite keeps its own transparency and changes only its tint. The shadow is left out and
    // keeps its colour.
    for (const Ref<SpriteRenderer>& sprite : cochon->Object().GetAll<SpriteRenderer>())
        if (sprite != ombreCochon) sprite->color = (active ? colorWater : Color(1, 1, 1)).WithAlpha(sprite->color.a);
    active ? bullesCochon->Play() : bullesCochon->Stop();
}

void CarteAltMiniJeu::AffichageStartJeu() {
    // With two cards left the deal has already been paid for by its first step, so the button that
    // deals is skipped.
    if (Clubs::NbCartesAAfficher() != 4) return AfficherCartes();
    AffichageDebutPartie();
    CommenceLaPartie();
}

// A deal

void CarteAltMiniJeu::AffichageDebutPartie() {
    constexpr int TEXTE_DISTRIBUER = 306;
    communMiniJeu->DisplayCompteurTirages(true);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_DISTRIBUER), {this, &CarteAltMiniJeu::LancerPartie},
                                       CouleurTextClignote::Jaune, true);
    btnEcran->Get<TouchArea>()->SetEnabled(true);  // the hand then shows that button
}

void CarteAltMiniJeu::CommenceLaPartie() {
    constexpr int TEXTE_BIENVENUE = 319;
    // MontrerAide gives the same bubble a size of its own, which must not carry over to this text.
    ResetTailleBulle();
    const int etoiles = ParamsMiniJeux::NbEtoileTotal;
    const Vec3 place = cochon->GetPosBulle(EmplacementBulle::BAS);
    bulleParlerCochon->AfficherBulleCochon(
        Texte::Replace(ModelTexte::GetTexte(TEXTE_BIENVENUE), {"{nbEtoiles}"},
                       {Texte::ToSpacedString(etoiles) + " " + ModelTexte::GetTexteEtoiles(etoiles)}),
        {0, place.y, place.z}, {}, {.emplacement = EmplacementBulle::BAS, .cochon = cochon});
}

Task<> CarteAltMiniJeu::LancerPartie() {
    AttendreJoueur(false);
    BoutonSprite::ClearAutoriseClic();
    Navigation::DisplayBoutonCommun(false, false);
    bulleParlerCochon->DisappearBulleParlerCochon();
    communMiniJeu->MajTxtTirage(true);
    // The pause also leaves time for RangerEncart, which FinPartie does not wait for: it shrinks
    // the list over 0.15 seconds before restoring its scale. Read earlier, the scale below could
    // be that of a half-shrunk list.
    co_await AsyncDelay(1.f);
    const Vec3 taille = parentEncard->LocalScale();
    parentEncard->SetActive(true);
    parentEncard->SetLocalScale(0);
    co_await Tweens::Scale(*parentEncard, taille, 0.15f).Ease(Easing::OutBack);
    for (const Ref<ItemChoix>& carte : cartesEncard) {
        SFXManager::PlayFX(CommonSFX::EjectBille, false);
        SceneObject& objet = carte->Object();
        const float taille = objet.LocalScale().x;
        objet.SetActive(true);
        // Each prize grows from half its size. The growth is not awaited, but the delay below is
        // just as long, so they appear one after another.
        objet.SetLocalScale(taille * 0.5f);
        Tweens::Scale(objet, taille, 0.15f).Ease(Easing::OutBack);
        co_await AsyncDelay(0.15f);
    }
    communMiniJeu->DisplayCompteurTirages(false);
    AfficherCartes();
}

void CarteAltMiniJeu::AfficherCartes() {
    _tableauCarte->AfficherCartes(Clubs::NbCartesAAfficher(), true);
    for (const Ref<BoutonSprite>& bouton : {boutonGauche, boutonDroit}) {
        // A shrinking begun by HideBtns could still be running and would pull against the growth.
        Tweens::Kill(bouton->Object());
        Tweens::Scale(bouton->Object(), 1, 0.25f);
        bouton->Get<TouchArea>()->SetEnabled(true);
    }
    ActiverChoix();
}

void CarteAltMiniJeu::ActiverChoix() {
    boutonGauche->action = {this, [this] { Choisir(true); }};
    boutonDroit->action = {this, [this] { Choisir(false); }};
    boutonGauche->ReactiveBouton();
    boutonDroit->ReactiveBouton();
    AttendreJoueur(true);
}

Task<> CarteAltMiniJeu::Choisir(bool gauche) {
    // Read before GetTirage, which removes an entry from the draw and so changes what
    // NbCartesAAfficher returns.
    const bool dernier = Clubs::NbCartesAAfficher() != 4;
    const Clubs::Tirage tirage = Clubs::GetTirage();
    const size_t pieces = Clubs::ListItems.size();
    // The first step needs two cards to take away. The last needs one, because GetTirage removes
    // the winning card from the two that were left. The cast to size_t turns a negative index into
    // a huge one, which fails the test too.
    const bool jouable = tirage.cartes.size() >= (dernier ? 1 : 2) &&
                         std::ranges::all_of(tirage.cartes, [&](int carte) { return size_t(carte) < pieces; });
    if (!jouable) co_return ComportementErreurs::ResetGameFromError("erreur tirage grumbo clubs");
    CacheActionEcran();
    // Both buttons stay off while the cards move, so a second press cannot take another step of
    // the draw. ActiverChoix turns them on again.
    boutonGauche->DesactiveBouton();
    boutonDroit->DesactiveBouton();
    AttendreJoueur(false);
    // The side pressed goes to the table and to Gagner, not to the draw: it decides where cards
    // lie, while which cards they are was settled beforehand. This callback crosses out the cards
    // just lost.
    const Action<> barrer(this, [this, cartes = tirage.cartes] { SetEncart(cartes); });
    if (!dernier) {
        co_await _tableauCarte->SelectionEtape1(tirage.cartes, gauche, barrer);
        // After the first choice the same buttons are armed again, and the next press finds two
        // cards and takes the path below.
        co_return ActiverChoix();
    }
    if (!tirage.resultat || size_t(tirage.resultat->at(0)) >= pieces)
        co_return ComportementErreurs::ResetGameFromError("erreur gain grumbo clubs");
    co_await _tableauCarte->SelectionEtape2(tirage.cartes[0], tirage.resultat->at(0), gauche, barrer);
    co_await Gagner(tirage.resultat->at(0), gauche);
}

Task<> CarteAltMiniJeu::Gagner(int piece, bool gauche) {
    // A copy, because ListItems is refilled by server answers and the waits below leave time for
    // one. Choisir has already checked that the index is in range.
    const InfoPieceMiniJeuNew gain = Clubs::ListItems[piece];
    // The side pressed is the one taken away, so a press on the left leaves the card at place 1.
    const Ref<ItemChoix> carte = _tableauCarte->GetCartes(gauche ? 1 : 0);
    if (gain.isLoup()) {
        SFXManager::PlayFX(CommonSFX::FxNegatif2);
        AffichePopUpLoupPasPerdu(ParamsMiniJeux::NbEtoilesPerteLoup, true);
        HideBtns();
        carte->FadeCarte(0, 1);
        // The wolf does not lead to FinPartie from here: the deal is closed through
        // RachatCompleteOk.
        co_return;
    }
    co_await GagnerPiece(carte, gain._gainGold, gain._gainEtoiles);
    carte->FadeCarte(0, 1);
    co_await AsyncDelay(1.f);
    FinPartie();
}

void CarteAltMiniJeu::FinPartie() {
    HideBtns();
    communMiniJeu->MajTxtTirage(false);
    // When FinTirage returns true no further deal is prepared, and the list of prizes stays as it
    // is.
    if (FinTirage()) return;
    RangerEncart();
    AffichageDebutPartie();
}

// What stands around the table

void CarteAltMiniJeu::SetEncart(const std::vector<int>& indexElimines) {
    // A prize has the same index in the list of cards and in ListItems. The smaller of the two
    // sizes is the limit, and negative indices are passed over.
    for (int index : indexElimines)
        if (size_t(index) < std::min(cartesEncard.size(), Clubs::ListItems.size())) cartesEncard[index]->SetBonItem(Clubs::ListItems[index], false);
}

void CarteAltMiniJeu::ResetEncart() {
    parentEncard->SetActive(false);
    for (size_t i = 0; i < cartesEncard.size(); ++i) {
        if (i < Clubs::ListItems.size()) cartesEncard[i]->SetBonItem(Clubs::ListItems[i], true);
        cartesEncard[i]->Object().SetActive(false);
    }
}

Task<> CarteAltMiniJeu::RangerEncart() {
    const Vec3 taille = parentEncard->LocalScale();
    co_await Tweens::Scale(*parentEncard, 0, 0.15f);
    ResetEncart();
    // Restored once ResetEncart has hidden the list, so it is not seen jumping back to full size.
    // LancerPartie relies on finding the full scale here.
    parentEncard->SetLocalScale(taille);
}

void CarteAltMiniJeu::HideBtns() {
    for (const Ref<BoutonSprite>& bouton : {boutonGauche, boutonDroit}) {
        Tweens::Kill(bouton->Object());
        Tweens::Scale(bouton->Object(), 0, 0.15f);
    }
}

void CarteAltMiniJeu::FitTexBoutons() {
    Texte::FitTextsSizeAndAdjust2Lines({boutonGauche->texte(), boutonDroit->texte()}, 80);
}

// The hint

void CarteAltMiniJeu::MontrerAide() {
    constexpr int TEXTE_PREMIER_CHOIX = 313, TEXTE_DERNIER_CHOIX = 317;
    const Vec3 place = cochon->GetPosBulle(EmplacementBulle::BAS);
    bulleParlerCochon->SetTailleBulle(5, 0.9f);  // it hides no more of the upper cards than their edge
    // The text follows the step: 313 while four cards lie there, 317 for the last two.
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(Clubs::NbCartesAAfficher() == 4 ? TEXTE_PREMIER_CHOIX : TEXTE_DERNIER_CHOIX),
                                           {0, place.y, place.z}, {}, {.emplacement = EmplacementBulle::BAS, .cochon = cochon});
    MainTuto::ShowMainHesite({0, -5.1f, 0});
    PulserBoutons();
}

Task<> CarteAltMiniJeu::PulserBoutons() {
    boutonDroit->StartScaleAnim();
    co_await AsyncDelay(0.15f);
    // CacheActionEcran may have run during the delay. Without this test the left button would
    // start to pulse after both had been stopped.
    if (isActionEcranActif) boutonGauche->StartScaleAnim();
}

void CarteAltMiniJeu::CacheActionEcran() {
    MiniJeux::CacheActionEcran();
    boutonGauche->StopScaleAnim();
    boutonDroit->StopScaleAnim();
    MainTuto::ResetPositionMain();
}
