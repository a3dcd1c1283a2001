/*
 * Gives the things that the claw can catch their look, weight and behaviour. SetItem comes first,
 * since it stores the record and the claw that CallActionMerge later hands the item to. The
 * variants wrap these two calls: a bubble floats until it is caught, ice has to be broken stage by
 * stage through GlaceMiner, and a burning object goes out after a while. Ice and sockets are moved
 * to the item's old parent before the shared part attaches the item to the claw.
 */
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"

#include <algorithm>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Merge/MiniJeux/Miner/DragonMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemMiner, AsyncBehaviour) {
    FIELD(typeObjet);
    FIELD(isObstacle);
    FIELD(numImage);
    FIELD(image);
    FIELD(images);
    FIELD(echelles);
    FIELD(blanc);
    FIELD(textMontant);
    FIELD(positionY);
}

void ItemMiner::SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) {
    record = info;
    _index = index;
    _grapin = grapin;
    isAttraped = isBurned = false;
    GetIsActif = true;
    // The number is kept within each list: -1 shows the first image, and 7 with five images the
    // last. An obstacle goes by taille instead of the record's number.
    const size_t vue = size_t(std::max(isObstacle ? taille : info._numImage, 0));
    if (image && !images.empty()) image->SetSprite(images[std::min(vue, images.size() - 1)]);
    if (!echelles.empty()) Object().SetLocalScale(echelles[std::min(vue, echelles.size() - 1)]);
    ChangeToWhite(false);
    if (textMontant) textMontant->SetText(Texte::ToTextCent(info._montant, true, 999999));
    // A typed object without a weight in its record takes it from the parameters. Otherwise an
    // obstacle goes by its image, even if the record has a weight, and the rest use the record's.
    if (typeObjet != ObjetsMiner::None && info._poids <= 0) poids = float(ParamsMiner::GetPoidsObjetMiner(typeObjet));
    else poids = isObstacle ? float(ParamsMiner::GetPoidsObstacles(Image())) : info._poids;
}

// The claw takes this as its winding speed, so a weight of 0 would leave it hanging with its load.
float ItemMiner::GetPoids() const { return std::max(poids, 1.f); }

void ItemMiner::CallActionMerge(bool aimantee) {
    isAttraped = true;
    ChangeToWhite(false);
    // The claw's holder has to become the parent first, since SetPositionAttraped places the item
    // in its parent's local space.
    _grapin->ItemAttraper(*this);
    SetPositionAttraped(aimantee);
}

void ItemMiner::SetPositionAttraped(bool aimantee) {
    if (!record.isLoup()) SFXMinerManager::PlayFX(MinerSFX::AttrapePepite);
    Accrocher({0, positionY * std::abs(Object().LocalScale().y), 0}, aimantee);
}

void ItemMiner::Accrocher(const Vec3& local, bool aimantee) {
    // A tween still running would pull the item away from the place given here. A drawn item then
    // glides for DURATION_AIMANTE, as long as the claw waits before it winds.
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetLocalRotation({});
    if (aimantee) Tweens::MoveLocal(Object(), local, DURATION_AIMANTE);
    else Object().SetLocalPosition(local);
}

void ItemMiner::ChangeToWhite(bool active) {
    if (blanc) blanc->SetActive(active);
}

void ItemMiner::Tenir(bool porte) {
    for (const Ref<Collider>& collider : Object().GetAll<Collider>()) collider->SetEnabled(!porte);
}

// In a bubble

DESCRIBE(ItemMinerBulle, ItemMiner) {
    REQUIRED(_animator);
    REQUIRED(moveAround);
}

void ItemMinerBulle::SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) {
    ItemMiner::SetItem(info, index, grapin);
    Flotter();
}

Task<> ItemMinerBulle::Flotter() {
    co_await AsyncDelay(Random::Range(0.f, 0.2f));  // not all in step
    // The item may have been caught during the delay, and must not start to float in the claw.
    if (!isAttraped) moveAround->LancerAnime(true, true, AxeMouvement::VERTICAL);
}

void ItemMinerBulle::CallActionMerge(bool aimantee) {
    moveAround->StopAnime();
    ItemMiner::CallActionMerge(aimantee);
    _animator->Play("bulle_explose");
}

// In ice

DESCRIBE(GlaceMiner, Component) {
    REQUIRED(etapesGlace);
    REQUIRED(lastImg);
}

void GlaceMiner::SetEtatGlacon(int etat, int indexItem) {
    _indexItemMiner = indexItem;
    numEtape = etat;
    Montrer();
}

void GlaceMiner::Montrer() {
    for (int i = 0; i < int(etapesGlace.size()); ++i) etapesGlace[i]->SetActive(i == numEtape);
}

bool GlaceMiner::IsTouched() {
    // Ice gives way from the front: a touch counts only once each block along the devant chain
    // reports isGlaceFinal().
    for (Ref<GlaceMiner> bloc = devant; bloc; bloc = bloc->devant)
        if (!bloc->isGlaceFinal()) return false;
    if (isGlaceFinal() || isEtapeFinal()) return false;
    ++numEtape;
    Montrer();
    return true;
}

void GlaceMiner::ChangeLastImg() {
    lastImg->sortingLayer = SortingLayer::Fond;
    lastImg->order = 20;
    if (!isGlaceFinal()) ++numEtape;
    if (!isLastBlock) Montrer();
}

DESCRIBE(ItemMinerGlace, ItemMiner) { REQUIRED(_glaceMiner); }

void ItemMinerGlace::SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) {
    ItemMiner::SetItem(info, index, grapin);
    _glaceMiner->SetEtatGlacon(info._etatItem, index);
}

void ItemMinerGlace::CallActionMerge(bool aimantee) {
    if (!_glaceMiner->isEtapeFinal()) return;
    ParamsMiniJeu_Miner::IncrementerEtatItem(_index);
    // Has to come before the shared part changes the item's parent, so that the ice stays behind
    // instead of going up with it.
    _glaceMiner->Object().SetParent(Object().Parent());
    _glaceMiner->ChangeLastImg();
    ItemMiner::CallActionMerge(aimantee);
}

// On fire

DESCRIBE(ItemMinerFlamme, ItemMiner) {
    REQUIRED(parentFlamme);
    REQUIRED(parentSocles);
    REQUIRED(spriteFlamme);
}

void ItemMinerFlamme::SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) {
    ItemMiner::SetItem(info, index, grapin);
    isAttraped = !info._present;
    // Measured only once, because ResetKdo shrinks the flame to 0 and a later reading could take
    // that for its full size.
    if (tailleFlamme == 0) tailleFlamme = parentFlamme->LocalScale().x;
    parentFlamme->SetActive(false);
}

void ItemMinerFlamme::ItemEnFlamme() {
    if (!PeutBruler()) return;
    isBurned = true;
    timerBurned = 0;
    // Ends a shrinking that ResetKdo may have left running, which would work against the full size
    // and alpha set below.
    Tweens::Kill(parentFlamme);
    Tweens::Kill(spriteFlamme);
    parentFlamme->SetLocalScale(tailleFlamme);
    spriteFlamme->SetAlpha(1);
    parentFlamme->SetActive(true);
}

void ItemMinerFlamme::FrameStep() {
    if (isBurned && !GrapinMiner::EnPause() && (timerBurned += Time::Delta()) >= ParamsMiner::tpsBruleKdo()) ResetKdo();
}

void ItemMinerFlamme::ResetKdo() {
    constexpr float DUREE = 0.15f;
    isBurned = false;
    Tweens::Kill(parentFlamme);
    Tweens::Kill(spriteFlamme);
    Tweens::Scale(*parentFlamme, 0, DUREE).OnEnd({this, [this] { parentFlamme->SetActive(false); }});
    Tweens::Fade(*spriteFlamme, 0, DUREE);
}

void ItemMinerFlamme::CallActionMerge(bool aimantee) {
    parentSocles->SetParent(Object().Parent());
    ItemMiner::CallActionMerge(aimantee);
    ResetKdo();
}

DESCRIBE(ItemMinerBonus, ItemMiner) { FIELD(typeBonus); }
