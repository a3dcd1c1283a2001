#include "Scripts/CoinPusher/BoutonInterrupteur.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BoutonInterrupteur, AsyncBehaviour) {
    REQUIRED(btnGauche);
    REQUIRED(btnDroit);
    REQUIRED(sorting);
}

void BoutonInterrupteur::SetActionBoutons(const Action<bool>& actionBouton) {
    actionBouton_ = actionBouton;
    for (bool droite : {false, true})
        (droite ? btnDroit : btnGauche)->onclick.Add({this, [this, droite] {
            SetBoutonEnfoncer(droite);
            actionBouton_(droite);
        }});
}

void BoutonInterrupteur::SetBoutonEnfoncer(bool droiteEnfonce) {
    SFXManager::PlayFX(CommonSFX::ClicBouton);
    actif_ = false;
    for (const auto& bouton : {btnGauche, btnDroit}) bouton->DesactiveBouton(false);
}

void BoutonInterrupteur::DesactiveBouton(bool force) {
    DisplayBtns(false);
    if (!force) return;
    for (const auto& bouton : {btnGauche, btnDroit}) {
        Tweens::Kill(bouton->Object());
        bouton->Object().SetActive(false);
    }
}

void BoutonInterrupteur::DisplayBtns(bool active) {
    actif_ = active;
    for (const auto& bouton : {btnGauche, btnDroit}) {
        SceneObject& objet = bouton->Object();
        Tweens::Kill(objet);
        if (active) {
            if (!objet.IsActive()) objet.SetLocalScale(0);
            objet.SetActive(true);
            bouton->ReactiveBouton();
            Tweens::Scale(objet, 1, 0.25f).Ease(Easing::OutBack);
        } else {
            bouton->DesactiveBouton(false);
        }
    }
}

void BoutonInterrupteur::SetSortingGroup(bool actif, SortingLayer layer, int order) {
    sorting->SetEnabled(actif);
    sorting->sortingLayer = layer;
    sorting->order = order;
}
