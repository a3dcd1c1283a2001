/*
 * Draws one card with its front and back, enlarges it with a trade button when it is opened, and
 * plays its arrival. InitAction connects the taps, while Init sets the looks and brings the card
 * back to its front, shut. A tap doesn't open the card by itself: it tells the receiver of
 * ActionSelect. Open and Fermer run over several frames and share the flags IsOpen, IsOpening and
 * IsClosing, which settle what happens when one is called during the other.
 */
#include "Scripts/Collections/ItemGrilleCollection.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Collections/SOSpritesCartes.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/text/Text.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemGrilleCollection, AsyncBehaviour) {
    REQUIRED(sosSpritesCles);
    REQUIRED(banniere);
    REQUIRED(txtNumItem);
    REQUIRED(txtNbItem);
    REQUIRED(_sortingGroup);
    REQUIRED(fond);
    REQUIRED(embleme);
    REQUIRED(dos);
    REQUIRED(btnEchanger);
    REQUIRED(zoneClick);
    REQUIRED(zoneBlock);
    REQUIRED(devant);
    REQUIRED(toFlip);
    REQUIRED(fxEtoile);
    REQUIRED(fxReflet);
    REQUIRED(fxTourne);
    REQUIRED(caseBlanche);
    REQUIRED(parentClesDos);
    REQUIRED(parentDos);
    REQUIRED(silhouetteCarte);
    FIELD(ScaleBoutonsOuverts);
    FIELD(AnimSpeed);
    FIELD(scaleItemOuvert);
    FIELD(scaleItemFermer);
    REQUIRED(parentClignoteJaune);
    REQUIRED(txtNumItemJaune);
    REQUIRED(parentSelectJaune);
}

void ItemGrilleCollection::Created() { btnEchanger->SetBaseScale(ScaleBoutonsOuverts); }

void ItemGrilleCollection::Init(int numPuzzle, int id, int nb, int indexOrder, bool forceAffichage, bool carteGrise, bool fromTroc) {
    _id = id;
    isTroc = fromTroc;
    const ModelCollections::Reward cles = ModelCollections::GetRewardPuzzle(numPuzzle);
    typePuzzle = cles.typeCle;

    // Among cards to give, one needs a second copy to be offered: with 0 or 1 it is grey, with 2
    // or more it keeps its colours and gets the yellow selection mark.
    const bool grise = carteGrise && nb < 2;
    fond->SetSprite(grise ? sosSpritesCles->GetFondCarteGrise() : sosSpritesCles->GetFondCarte(typePuzzle));
    dos->SetSprite(grise ? sosSpritesCles->GetFondCarteGrise() : sosSpritesCles->GetDosCarte(typePuzzle));
    embleme->SetSprite(sosSpritesCles->GetEmbleme(id));
    caseBlanche->SetAlpha(0);
    for (const auto& silhouette : silhouetteCarte) silhouette->SetSprite(sosSpritesCles->GetSilhouetteCarte(typePuzzle));
    // The groups count from one key: a reward of 3 keys shows index 2.
    for (int i = 0; i < int(parentClesDos.size()); ++i) parentClesDos[i]->SetActive(i == cles.nbCle - 1);
    parentSelectJaune->SetActive(carteGrise && nb > 1);

    // MajAnim reads typePuzzle for the text's material, so the type has to be set before this
    // call.
    MajAnim(nb, forceAffichage, carteGrise);
    _sortingGroup->SetEnabled(indexOrder != -1);
    _sortingGroup->order = indexOrder == -1 ? 0 : indexOrder;
    ActiveClignoteJaune(false);
    // Undoes ShowDosCarte, so that a card object used again starts with its front towards the
    // player.
    devant->SetActive(true);
    parentDos->SetActive(false);
    toFlip->SetLocalRotation({});
    // Without animation there is no wait on this path: the button is hidden and the closed scale
    // is set at once.
    Fermer(false, false);
}

void ItemGrilleCollection::InitAction(const Action<Ref<ItemGrilleCollection>>& onSelect, const Action<int>& onTroquer) {
    ActionSelect = onSelect;
    zoneClick->action = {this, &ItemGrilleCollection::OnSelect};
    btnEchanger->SetText(1115);
    // The number is read at the tap, not when the action is connected, so a later Init with
    // another card needs no new InitAction.
    btnEchanger->action = {this, [this, onTroquer] { onTroquer(_id); }};
}

// In a trade the button is allowed at once; elsewhere both conditions on the player's collection
// must hold. OnSelect and Open both ask this.
bool ItemGrilleCollection::canAfficheBtn() const {
    return isTroc || (ModelCollections::HasDoublonPuzzle() && ModelCollections::EchangesAmiDispo());
}

void ItemGrilleCollection::OnSelect() {
    if (!IsOpen && canAfficheBtn()) ActionSelect(Ref<ItemGrilleCollection>(this));
}

void ItemGrilleCollection::MajAnim(int nb, bool forceAffichage, bool carteGrise) {
    _nb = nb;
    fond->Object().SetActive(nb > 0 || forceAffichage);
    banniere->SetActive(nb > 1);
    txtNbItem->SetText(nb > 1 ? "x" + Texte::ToSpacedString(nb) : "");
    constexpr int GRISE = -1, VIDE = -2;
    // A single copy among cards to give is grey, a card the player lacks is empty unless its face
    // is forced, and the others take the album's type. With nb 0 and forceAffichage, the album's
    // type is used.
    const int look = carteGrise && nb == 1 ? GRISE : nb < 1 && !forceAffichage ? VIDE : typePuzzle;
    txtNumItem->material = sosSpritesCles->GetMaterialTexteCarte(look);
    txtNumItem->SetText(Texte::ToSpacedString(_id));
    txtNumItemJaune->SetText(Texte::ToSpacedString(_id));
}

// Opening and closing

Task<> ItemGrilleCollection::Open(bool anim) {
    if (IsOpen || IsOpening || IsClosing || !canAfficheBtn()) co_return;
    // Both flags are set before the first wait, so a second call during the animation returns at
    // the guard.
    IsOpen = IsOpening = true;
    SceneObject& bouton = btnEchanger->Object();
    Tweens::Kill(bouton);
    bouton.SetActive(true);
    _sortingGroup->SetEnabled(true);
    zoneBlock->SetEnabled(true);
    if (anim) {
        Tweens::Scale(Object(), scaleItemOuvert, 0.5f / AnimSpeed).Ease(Easing::OutBack);
        // The button follows the card: at AnimSpeed 2.5 the card grows for 0.2 s, and the button
        // starts after 0.14 s and ends at 0.34 s.
        co_await Tweens::Scale(bouton, ScaleBoutonsOuverts, 0.5f / AnimSpeed).Delay(0.35f / AnimSpeed).Ease(Easing::OutBack);
    }
    // Fermer may have run during the wait. IsOpen is then false, and the open sizes must not be
    // put back on a closed card.
    if (IsOpen) {
        Object().SetLocalScale(scaleItemOuvert);
        bouton.SetLocalScale(ScaleBoutonsOuverts);
    }
    IsOpening = false;
}

Task<> ItemGrilleCollection::Fermer(bool anim, bool speedup) {
    if (!IsOpen || IsClosing) co_return;
    IsOpen = false;
    IsClosing = true;
    SceneObject& bouton = btnEchanger->Object();
    Tweens::Kill(bouton);
    _sortingGroup->SetEnabled(false);
    zoneBlock->SetEnabled(false);
    if (anim) {
        // The button shrinks first and the card after it, d seconds each. At AnimSpeed 2.5, d is
        // 0.1 s, or about 0.033 s with speedup.
        const float d = 0.5f / (AnimSpeed * (speedup ? 6 : 2));
        Tweens::Scale(bouton, 0, d).Ease(Easing::InBack);
        co_await Tweens::Scale(Object(), scaleItemFermer, d).Delay(d).Ease(Easing::InBack);
    }
    IsClosing = false;
    if (IsOpen) co_return;
    // Sets the end state outright, so that closing without animation ends just as the animated one
    // does.
    bouton.SetLocalScale(0);
    bouton.SetActive(false);
    Object().SetLocalScale(scaleItemFermer);
}

// How it is won

void ItemGrilleCollection::AnimNewCarte(bool isCleCompletePuzzle) {
    SFXForgeManager::PlayFX(isCleCompletePuzzle ? ForgeSFX::CartePoseLast : ForgeSFX::CartePose);
    fxEtoile->Play(0);
    Tweens::Kill(Object());
    // Shrinks to 0.8 of the closed size, then springs back; the reflection starts with the second
    // half.
    Tweens::Scale(Object(), 0.8f * scaleItemFermer, 0.2f).OnEnd({this, [this] {
        Tweens::Scale(Object(), scaleItemFermer, 0.2f).Ease(Easing::OutBack);
        fxReflet->Play(0);
    }});
}

// The time covers both ways: 0.2 s is 0.1 s to appear and 0.1 s to vanish.
void ItemGrilleCollection::FadeCaseBlanche(float tps) { Tweens::Fade(*caseBlanche, 1, tps / 2).BackAndForth(2); }

void ItemGrilleCollection::ShowDosCarte() {
    devant->SetActive(false);
    parentDos->SetActive(true);
    toFlip->SetLocalAngles({0, 180, 0});
}

void ItemGrilleCollection::Retourner() {
    // The sides swap when the card is edge on: 45 and 300 degrees show the front, 120 the back.
    const bool face = toFlip->LocalAngles().y <= 90 || toFlip->LocalAngles().y >= 270;
    devant->SetActive(face);
    parentDos->SetActive(!face);
}

Task<> ItemGrilleCollection::ShowDevantCarte() {
    Tweens::Kill(toFlip);
    FadeCaseBlanche(0.2f);
    fxTourne->Play(0);
    // Turns from the 180 degrees of ShowDosCarte back to 0, choosing the visible side at each
    // step.
    co_await Tweens::RotateLocal(*toFlip, {}, 0.2f).OnStep({this, &ItemGrilleCollection::Retourner});
    Retourner();
    co_await AsyncDelay(0.15f);
}

void ItemGrilleCollection::ActiveSortingGroup() { _sortingGroup->SetEnabled(true); }
void ItemGrilleCollection::ActiveClignoteJaune(bool active) { parentClignoteJaune->SetActive(active); }
void ItemGrilleCollection::DesactiveCollider() { zoneClick->DisableCollider(); }
