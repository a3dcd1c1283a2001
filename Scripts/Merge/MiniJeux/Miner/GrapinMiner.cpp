/*
 * Runs the claw by a few flags: without lancerGrapin it swings and aims; with it the cable runs
 * out, waits while the claw closes on a catch, and winds back in. FixedStep and FrameStep both
 * feed Avancer, which picks the swing or the throw. What the claw meets calls ItemAttraper or
 * TouchedObstacle, and both end the descent and lead to Remonter. The game follows along through
 * the actions and collects the load with Relacher.
 */
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Merge/MiniJeux/Miner/CrochetMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Physics.h"

using G = GrapinMiner;

DESCRIBE(GrapinMiner, AsyncBehaviour) {
    REQUIRED(parentGrapin);
    REQUIRED(crochet);
    REQUIRED(boutCrochet);
    REQUIRED(parentItem);
    REQUIRED(pinceToScale);
    REQUIRED(renduVisee);
    REQUIRED(sortingGroupGrapin);
    REQUIRED(crochetMiner);
    REQUIRED(crochetAimante);
    FIELD(debutTailleCable);
    FIELD(tailleCable);
    FIELD(posCrochet);
    FIELD(maxXGrapin);
    FIELD(minZ);
    FIELD(maxZ);
    FIELD(rotation);
}

bool G::pauseMiner = AtLoad(pauseMiner);
bool G::EnPause() { return pauseMiner || MiniJeux::pauseMiniJeu; }

// For its game

void G::Preparer() {
    lancerGrapin = descendreGrapin = remonterGrapin = pauseGrapin = catchItem = reverse = enSuperForce = false;
    prise = 0;
    itemMinerAttraper = nullptr;
    GrapinEnFeu(false);
    sortingGroupGrapin->SetEnabled(false);
    crochetMiner->DisplayCrochetOuvert(false);
    SetCable(debutTailleCable * tailleCable);
    // Needed besides GrapinEnFeu(false), which returns early when nothing burns and then leaves
    // the line hidden.
    renduVisee->Object().SetActive(true);
    ModePinceAimante(0);
}

void G::LancerGrapin() {
    if (lancerGrapin || grapinEnFeu) return;
    Viser(nullptr);
    lancerGrapin = descendreGrapin = true;
    vitesseGrapin = float(ParamsMiner::superForce());
    renduVisee->Object().SetActive(false);
}

void G::SuperForce(bool active) {
    enSuperForce = active;
    vitesseGrapin = float(active ? ParamsMiner::superForce() : ParamsMiner::vitesseGrapin());
}

void G::ModePinceAimante(int mode) {
    typePince = mode;
    crochetAimante->ChangeRadius(ParamsMiner::GetRadiusAimante(mode));
    crochetMiner->ChangeRadius(ParamsMiner::GetRadiusNormal(mode));
}

Ref<ItemMiner> G::Relacher() { return std::exchange(itemMinerAttraper, nullptr); }

// On its way

void G::FixedStep() {
    Avancer(pas.FixedStep());
    if (!EnPause() && !pauseGrapin && !lancerGrapin) CheckItemRamassable();
}

void G::FrameStep() { Avancer(pas.FrameStep()); }

void G::Avancer(float dt) {
    if (EnPause()) return;
    // The fire burns down even while something holds the claw, but not during a pause.
    if (grapinEnFeu && (timerFeu -= dt) <= 0) GrapinEnFeu(false);
    if (pauseGrapin) return;
    lancerGrapin ? Derouler(dt) : Balancer(dt);
}

void G::Derouler(float dt) {
    if (descendreGrapin) {
        if (cable >= maxXGrapin * tailleCable) return TouchedObstacle();
        return SetCable(cable + dt * vitesseGrapin);
    }
    // A catch keeps the cable still for prise seconds, in which a drawn item glides into the claw;
    // winding then starts in this same step.
    if (prise > 0 && (prise -= dt) <= 0) Remonter();
    if (!remonterGrapin) return;
    const float repos = debutTailleCable * tailleCable;
    SetCable(std::max(cable - dt * vitesseGrapin, repos));
    if (cable > repos) return;
    remonterGrapin = lancerGrapin = false;
    sortingGroupGrapin->SetEnabled(false);
    crochetMiner->DisplayCrochetOuvert(false);
    // Called while catchItem is still set, so a listener can ask HasCatchedItem() whether the claw
    // came back loaded.
    onRemonte();
    catchItem = false;
    renduVisee->Object().SetActive(!grapinEnFeu);
}

void G::Balancer(float dt) {
    const float z = parentGrapin->LocalAngle();
    if (z >= maxZ) reverse = true;
    if (z <= minZ) reverse = false;
    // As a pendulum: fast in the middle, almost still where it turns
    const float ecart = (z - (minZ + maxZ) / 2) / ((maxZ - minZ) / 2);
    // Between 30 and 150 degrees, the middle gives 1 and the full 95 degrees a second; 60 gives
    // 0.87, about 82. The floor of 0.03 leaves about 16 at the ends, where 0 would stop the claw
    // for good, and spares the root a negative number after an overshoot.
    const float allure = std::sqrt(std::max(1 - ecart * ecart, 0.03f));
    parentGrapin->SetLocalAngles(parentGrapin->LocalAngles() + rotation * (reverse ? -dt * allure : dt * allure));
}

void G::SetCable(float hauteur) {
    cable = hauteur;
    pinceToScale->SetWidth(hauteur);
    // posCrochet is the claw's x at a cable of tailleCable: with -1 and 1, a cable of 4 puts it at
    // -4. PositionGrapin uses the inverse.
    crochet->SetLocalX(hauteur * posCrochet / tailleCable);
}

// What it meets

void G::ItemAttraper(ItemMiner& item) {
    descendreGrapin = false;
    catchItem = true;
    itemMinerAttraper = item;
    vitesseGrapin = item.GetPoids() * (enSuperForce ? ParamsMiner::multiplicateurVitesseSuperforce() : 1);
    item.Object().SetParent(parentItem);
    prise = ItemMiner::DURATION_AIMANTE;
}

void G::TouchedObstacle() {
    descendreGrapin = false;
    Remonter();
}

void G::Remonter() {
    remonterGrapin = true;
    sortingGroupGrapin->SetEnabled(true);
    onEnroule();
}

// Letting go keeps the claw's x, from which PositionGrapin derived the cable, and drops only the
// sideways shift, so the throw goes on from there. The cable's 180 degrees point along -x.
void G::PauseGrapin(bool active, int index) {
    pauseGrapin = active;
    if (active) return;
    crochet->SetLocalPosition({crochet->LocalPosition().x, 0, 0});
    crochet->SetLocalAngle(0);
    pinceToScale->Object().SetLocalAngle(180);
    if (index >= 0) onRamasse(index);
}

void G::TournerGrapin(const Vec3& vers) {
    // Runs from the target to the claw, because the claw points along -x: a target straight below
    // gives 90 degrees, which turns -x downwards.
    const Vec3 chemin = crochet->Position() - vers;
    crochet->SetAngles({0, 0, std::atan2(chemin.y, chemin.x) / DEG});
}

void G::PositionGrapin(const Vec3& pointe) {
    crochet->SetPosition(crochet->Position() + pointe - boutCrochet->Position());
    cable = std::max(crochet->LocalPosition().x * tailleCable / posCrochet, debutTailleCable * tailleCable);
    // The cable stays tied to a claw that is shaken to the side
    const Vec2 vers = crochet->LocalPosition().xy();
    pinceToScale->SetWidth(vers.Length());
    pinceToScale->Object().SetLocalAngle(std::atan2(vers.y, vers.x) / DEG);
}

void G::GrapinEnFeu(bool active) {
    if (grapinEnFeu == active) return;
    constexpr float DUREE = 3, DUREE_SUPER = 1.5f;
    grapinEnFeu = active;
    timerFeu = active ? enSuperForce ? DUREE_SUPER : DUREE : -1;
    crochetMiner->ActiveFeu(active);
    renduVisee->Object().SetActive(!active && !lancerGrapin);
    if (active) Viser(nullptr);
    onFeu(active);
}

// Ignores obstacles and the cable's end. With posCrochet -1 and tailleCable 1, a cable of 2 at
// speed 4 gives x = -4 after half a second.
Vec3 G::CheckPincePosApres(float seconds) const {
    Vec3 local = crochet->LocalPosition();
    local.x = posCrochet * (cable + vitesseGrapin * seconds) / tailleCable;
    return parentGrapin->ToWorld(local) + boutCrochet->Position() - crochet->Position();
}

// The line under the idle claw

void G::CheckItemRamassable() {
    if (grapinEnFeu) return;
    constexpr int NIVEAU_GLACE = 7;  // there the line shows what the ice holds
    constexpr float LONGUEUR = 5;
    const Vec3 pivot = parentGrapin->Position();
    const Vec2 direction = -parentGrapin->Right().xy();
    Physics::Hit hit = Physics::CastCircle(pivot.xy(), crochetMiner->GetRadius(), direction, 1u << ItemMiner::LAYER);
    Ref<ItemMiner> item = hit ? hit.collider->Object().GetInParents<ItemMiner>() : nullptr;
    const bool objet = hit && hit.collider->Object().tag == ItemMiner::TAG;
    // A hit on a collider without the object's tag counts only at the ice level, and even there
    // not for obstacles; otherwise the line keeps its full length.
    if (item && !objet && (ParamsMiniJeux::NiveauActu != NIVEAU_GLACE || item->isObstacle)) item = nullptr;
    if (item && item->isBurned) return;
    MajLongueurVisee(item ? hit.distance : LONGUEUR);
    Viser(item && !item->isObstacle ? item : nullptr);
}

// The width is local, so the world scale is divided out: 5 at a scale of 0.5 needs 10. The floor
// prevents a division by zero.
void G::MajLongueurVisee(float longueur) { renduVisee->SetWidth(longueur / std::max(std::abs(renduVisee->Object().WorldScale().x), 0.01f)); }

void G::Viser(const Ref<ItemMiner>& item) {
    if (itemVise == item) return;
    const Color jaune{1, 235 / 255.f, 4 / 255.f, 1};
    if (itemVise) itemVise->ChangeToWhite(false);
    if (item) item->ChangeToWhite(true);
    const bool avant = bool(itemVise);
    itemVise = item;
    renduVisee->color = item ? Color{1, 1, 1, 1} : jaune;
    // Going straight from one item to another sends nothing; only a change between something and
    // nothing does.
    if (avant != bool(item)) onVisee(bool(item));
}
