/*
 * Shows one gift of the cave with its photo, name, price and frame, and reports a tap on it with
 * its position. Init stores the callback and fills the item through SetCadeau, which can be called
 * again when the model changes. A tap also ends the tutorial step if ForceClicTuto has armed it.
 */
#include "Scripts/Caverne/ItemCadeauCaverne.h"

#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Caverne/PhotoCadeau.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(ItemCadeauCaverne, AsyncBehaviour) {
    REQUIRED(encard);
    REQUIRED(spritesEncard);
    REQUIRED(imgKdo);
    REQUIRED(txtKdo);
    REQUIRED(txtPrix);
    REQUIRED(parentGold);
    REQUIRED(btnAction);
    FIELD(posYTxtKdoAvecGold);
}

void ItemCadeauCaverne::Init(const Action<int>& onSelection, int indexCadeau) {
    onSelectionCadeau = onSelection;
    IndexCadeau = indexCadeau;
    SetCadeau();
    btnAction->action = {this, &ItemCadeauCaverne::OnClicKdo};
}

void ItemCadeauCaverne::SetCadeau() {
    const auto cadeau = ModelCaverne::GetCadeau(IndexCadeau);
    // With no gift at this position the item keeps what it showed before.
    if (!cadeau) return;
    const bool ouverte = ModelTresor::is_caverne_ouverte(), prix = ModelPrincipal::AfficheCoutCadeaux;
    imgKdo->Montrer(cadeau->UrlImage_BIG());
    for (size_t i = 0; i < txtKdo.size(); ++i) {
        txtKdo[i]->SetText(cadeau->nomLong());
        txtKdo[i]->Object().SetLocalY(prix ? posYTxtKdoAvecGold : 0);
        // Just one name is active: entry 0 while the cave is closed, entry 1 once it is open.
        txtKdo[i]->Object().SetActive(i == size_t(ouverte));
    }
    txtPrix->SetText(Texte::ToTextGold(cadeau->coutDeblocage(), true, 999999, false));
    // The second frame needs an open cave as well as a gift in progress or won.
    encard->SetSprite(spritesEncard[ouverte && (cadeau->CadeauEnCours || cadeau->CadeauGagne)]);
    parentGold->SetActive(prix);
}

void ItemCadeauCaverne::OnClicKdo() {
    onSelectionCadeau(IndexCadeau);
    // The exchange disarms the tutorial, so a second tap only selects.
    if (!std::exchange(forceTuto, false)) return;
    BoutonSprite::ClearAutoriseClic();
    MainTuto::HideMain();
}

void ItemCadeauCaverne::ForceClicTuto() {
    forceTuto = true;
    BoutonSprite::AutoriseClicOn(*btnAction);
}

const Ref<Text>& ItemCadeauCaverne::GetTexte() const { return txtKdo[ModelTresor::is_caverne_ouverte()]; }
SceneObject& ItemCadeauCaverne::GetBtnAction() const { return btnAction->Object(); }
