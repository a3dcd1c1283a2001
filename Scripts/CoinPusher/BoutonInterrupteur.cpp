/*
 * Runs two buttons as one switch. A press first puts both to rest and then tells the given action
 * which side it was, while DisplayBtns brings the pair in or out with a scale tween. All of this
 * shares isActive, which lets a repeated request do nothing, yet is empty at first so that the
 * first request takes effect either way.
 */
#include "Scripts/CoinPusher/BoutonInterrupteur.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/UI/BoutonDynamique.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BoutonInterrupteur, AsyncBehaviour) {
    REQUIRED(bouton_gauche);
    REQUIRED(bouton_droite);
    REQUIRED(_sortingGroup);
    REQUIRED(contourDroit);
    REQUIRED(contourGauche);
}

void BoutonInterrupteur::Created() {
    constexpr int TEXTE_DROITE = 619, TEXTE_GAUCHE = 642;
    HideContours();
    for (const auto& bouton : Boutons()) {
        // Both hooks treat the two labels together, whichever button changes, and are in place
        // before the first texts are set below.
        bouton->OnPreChangeTextButton = {this, [this] {
            for (const auto& b : Boutons()) b->texte()->autoSize = true;
        }};
        bouton->OnChangeTextButton = {this, [this] {
            Texte::FitTextsSizeAndAdjust2Lines({bouton_gauche->texte(), bouton_droite->texte()}, 80);
        }};
    }
    bouton_droite->SetText(TEXTE_DROITE, false);
    bouton_gauche->SetText(TEXTE_GAUCHE, false);
}

void BoutonInterrupteur::SetActionBoutons(const Action<bool>& actionBouton) {
    for (bool droite : {false, true})
        Bouton(droite)->action = {this, [this, droite, actionBouton] {
            // Comes before the action, so that an action which shows the buttons again finds
            // isActive false and is not ignored.
            SetBoutonEnfoncer(droite);
            actionBouton(droite);
        }};
}

// The one that was pressed stays in its colour for a moment: the player sees what he chose.
void BoutonInterrupteur::SetBoutonEnfoncer(bool droiteEnfonce) {
    SFXManager::PlayFX(CommonSFX::ClicBouton);
    // Set without a shrink tween: a later DisplayBtns(false) returns at once, and only a forced
    // DesactiveBouton makes the pair vanish.
    isActive = false;
    Bouton(!droiteEnfonce)->DesactiveBouton(false);
    Bouton(droiteEnfonce)->DesactivePushBouton();
}

void BoutonInterrupteur::DesactiveBouton(bool force) {
    // Asks whether the optional holds a value, not whether that value is true. It has to be read
    // before DisplayBtns, which fills it.
    const float duree = isActive ? 0.12f : 0;  // nobody has seen them before they came once
    DisplayBtns(false);
    if (!force) return;
    for (const auto& bouton : Boutons()) {
        bouton->DisableCollider();
        Tweens::Vanish(bouton->Object(), duree);
    }
}

void BoutonInterrupteur::DisplayBtns(bool active) {
    if (isActive == active) return;
    isActive = active;
    for (const auto& bouton : Boutons()) {
        SceneObject& objet = bouton->Object();
        if (active) objet.SetActive(true);
        // Clicks stay off during the tween in both directions; only the end of a showing turns
        // them on again.
        bouton->DisableCollider();
        // An earlier hiding must not reach its end during a new showing, as it would switch the
        // object off.
        Tweens::Kill(objet);
        Tweens::Scale(objet, active ? 1 : 0, 0.25f).Ease(active ? Easing::OutBack : Easing::InBack).OnEnd({this, [bouton, active] {
            if (!active) return bouton->Object().SetActive(false);
            bouton->EnableCollider();
            bouton->ReactiveBouton();
        }});
    }
}

// For the tutorial

void BoutonInterrupteur::AfficheMain(bool droite) {
    SceneObject& montre = Bouton(droite)->Object();
    BoutonSprite::AutoriseClicOn(montre);
    MainTuto::ShowMain(montre.Position());
    montre.SetActive(true);
    Bouton(!droite)->Object().SetActive(false);
}

void BoutonInterrupteur::ReafficheBtnTutoSens() {
    for (const auto& bouton : Boutons()) bouton->Object().SetActive(true);
}

void BoutonInterrupteur::BoutonsTuto() {
    BoutonSprite::ClearAutoriseClic();
    for (const auto& bouton : Boutons()) BoutonSprite::AutoriseClicOn(*bouton);
}

void BoutonInterrupteur::DesactiveBoutonCote(bool btnDroit) {
    // The end of a showing reactivates the button, so the tween is completed before the button is
    // disabled, not after.
    Tweens::Complete(Bouton(btnDroit)->Object());
    Bouton(btnDroit)->DesactiveBouton(false);
}

void BoutonInterrupteur::MontrerContours(bool gauche, bool droit) {
    contourGauche->SetActive(gauche);
    contourDroit->SetActive(droit);
}

void BoutonInterrupteur::SetSortingGroup(bool actif, SortingLayer layer, int order) {
    _sortingGroup->SetEnabled(actif);
    _sortingGroup->sortingLayer = layer;
    _sortingGroup->order = order;
}
