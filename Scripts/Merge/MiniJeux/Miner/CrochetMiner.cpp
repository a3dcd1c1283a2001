/*
 * Decides what a contact does to the claw, and acts only while the cable runs out. The claw itself
 * sorts contacts by tag, then by the component found, and either catches the item, wakes a
 * reaction in it or sends the cable back through GrapinMiner. The magnet is a second, wider shape
 * that goes straight to CallActionMerge for a short list of item types.
 */
#include "Scripts/Merge/MiniJeux/Miner/CrochetMiner.h"

#include "Scripts/Merge/MiniJeux/Miner/AnimalMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/DragonMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/physics/Collider.h"

DESCRIBE(CrochetMiner, AsyncBehaviour) {
    REQUIRED(pinceDroite);
    REQUIRED(pinceGauche);
    REQUIRED(feu);
    REQUIRED(colliderCrochet);
    FIELD(rotationDroite);
    FIELD(rotationGauche);
}

DESCRIBE(CrochetAimanteMiner, AsyncBehaviour) {
    REQUIRED(collider);
}

// Toucher uses this without a check, so the claw must sit below a GrapinMiner in the scene.
void CrochetMiner::Created() { grapin = Object().GetInParents<GrapinMiner>(); }

void CrochetMiner::DisplayCrochetOuvert(bool ouvert) {
    constexpr float FERME = -90;
    pinceDroite->SetLocalAngle(ouvert ? rotationDroite : FERME);
    pinceGauche->SetLocalAngle(ouvert ? rotationGauche : FERME);
}

float CrochetMiner::GetRadius() const { return colliderCrochet->radius; }
void CrochetMiner::ChangeRadius(float radius) { colliderCrochet->radius = radius; }
void CrochetMiner::ActiveFeu(bool active) { feu->SetActive(active); }

void CrochetMiner::Toucher(const Contact& contact) {
    if (!grapin->Descend()) return;
    if (contact.Tag() == ItemMiner::TAG) {
        if (auto item = contact.Find<ItemMiner>()) ToucherItem(*item);
    } else if (contact.Tag() == "BossInvader") {
        grapin->TouchedObstacle();
        if (auto dragon = contact.Find<DragonMiner>()) dragon->IsTouched();
    } else if (contact.Tag() == "Obstacle") {
        ToucherObstacle(contact);
    } else if (contact.Tag() == "ProjectileBoss") {
        grapin->TouchedObstacle();
        grapin->GrapinEnFeu(true);
        if (auto feu = contact.Find<ProjectileDragon>()) feu->Desactiver();
    }
}

void CrochetMiner::ToucherItem(ItemMiner& item) {
    // Contacts are reported again for as long as the shapes overlap, so an item already caught
    // must be skipped here.
    if (item.isAttraped || item.isBurned) return;
    if (auto champignon = Ref(item).As<ChampignonMiner>()) {
        champignon->ToucherGrapin();
        return DisplayCrochetOuvert(true);
    }
    auto dragon = Ref(item).As<MiniDragon>();
    if (dragon && dragon->EstOeuf()) {
        grapin->TouchedObstacle();
        return dragon->TouchedOeuf();
    }
    // An ordinary item answers through its guard: while that dragon is awake and not caught, the
    // touch sends the claw back burning and the item stays. Once the dragon sleeps, the same touch
    // catches the item.
    if (!dragon) dragon = item.gardien;
    if (dragon && !dragon->isAttraped && dragon->isReadyAttack()) return dragon->ForceReposDragon();
    item.CallActionMerge(false);
    // CallActionMerge may leave the claw empty, so the jaws open only around a real catch.
    if (grapin->HasCatchedItem()) DisplayCrochetOuvert(true);
}

void CrochetMiner::ToucherObstacle(const Contact& contact) {
    auto plante = contact.Find<CarnivoreMiner>();
    if (plante) plante->ToucherGrapin(*grapin);
    if (auto animal = contact.Find<AnimalMiner>()) animal->ToucherGrapin();
    if (auto glace = contact.Find<GlaceMiner>(); glace && glace->IsTouched())
        ParamsMiniJeu_Miner::IncrementerEtatItem(glace->IndexItem());
    grapin->TouchedObstacle();
}

void CrochetAimanteMiner::Created() { grapin = Object().GetInParents<GrapinMiner>(); }
void CrochetAimanteMiner::ChangeRadius(float radius) { collider->radius = radius; }

void CrochetAimanteMiner::Attirer(const Contact& contact) {
    if (!grapin->Descend() || contact.Tag() != ItemMiner::TAG) return;
    auto item = contact.Find<ItemMiner>();
    if (!item || item->isAttraped || item->isBurned) return;
    using enum ObjetsMiner;
    const ObjetsMiner objet = item->typeObjet;
    // An animal is never drawn in itself: the magnet takes a gift from a mole, bat or parrot that
    // still has one. Other items must not be a wolf and must be of one of the three types below.
    if (auto animal = item.As<AnimalMiner>()) {
        if (animal->hasKdo() > 0 && (objet == Taupe || objet == Chauve_Souris || objet == Perroquet)) animal->CallActionMerge(true);
    } else if (!item->GetTypeMiner().isLoup() && (objet == None || objet == Bulle || objet == ItemBonus)) {
        item->CallActionMerge(true);
    }
}
