/*
 * Shows a friend's row with the one block that fits the state of the token exchange with him. Init
 * fills the inner row, the texts and the buttons, then MajBoutons chooses the block. Every button
 * hands the same model and this row to the caller's action. Nothing here watches the model, so
 * MajBoutons has to be called again once its state has changed.
 */
#include "Scripts/Social/ItemClassementAmis.h"

#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(ItemClassementAmis, Component) {
    REQUIRED(_itemClassement);
    REQUIRED(parentAEteEnvoye);
    REQUIRED(txtAEteEnvoye);
    REQUIRED(parentRecevoirAttente);
    REQUIRED(btnRecevoirAttente);
    REQUIRED(parentRecevoir);
    REQUIRED(btnRecevoir);
    REQUIRED(jeton);
    REQUIRED(parentEnvoyer);
    REQUIRED(btnEnvoyer);
}

void ItemClassementAmis::Init(std::shared_ptr<ModelEchangeJeton> model, const OnEchange& onClick, const Action<>& onAfficheProfil,
                              const Action<>& onCloseProfil) {
    _modelEchangeJeton = std::move(model);
    _onClick = onClick;
    // The model is dereferenced at once, so it must not be null.
    _itemClassement->Init(_modelEchangeJeton->Rang, _modelEchangeJeton, false, onAfficheProfil, onCloseProfil);
    _itemClassement->DisplaySecondEncard(false);
    txtAEteEnvoye->SetText(ModelTexte::GetTexte(1176));
    btnEnvoyer->SetText(1177);
    btnRecevoir->SetText(1178);
    btnRecevoirAttente->SetText(1178);
    // The waiting button is wired like the others, so the listener also hears clicks when nothing
    // can be received.
    for (const auto& bouton : {btnEnvoyer, btnRecevoir, btnRecevoirAttente}) bouton->action = {this, &ItemClassementAmis::OnClick};
    MajBoutons();
}

void ItemClassementAmis::MajBoutons() {
    using Etat = ModelEchangeJeton::Etat;
    // Read once, so that the four tests below agree and no two blocks show together.
    const Etat etat = _modelEchangeJeton->etat();
    parentRecevoir->SetActive(etat == Etat::A_RECOLTER);
    parentEnvoyer->SetActive(etat == Etat::A_ENVOYER);
    parentAEteEnvoye->SetActive(etat == Etat::ENVOYE);
    // Two states share this block: a full reserve and receptions used up.
    parentRecevoirAttente->SetActive(etat == Etat::RESERVE_PLEINE || etat == Etat::RECEPTIONS_EPUISEES);
}

void ItemClassementAmis::OnClick() { _onClick(_modelEchangeJeton, this); }
