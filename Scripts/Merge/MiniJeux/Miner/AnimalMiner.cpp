/*
 * Moves animals along a path, and lets a plant or a mushroom seize the claw for a while. SetItem
 * gives an animal its starting fraction of the path, FrameStep advances that fraction, and Placer
 * turns it into a position and a facing. Gifts form a stack from which the claw takes the last one
 * added. Both gripping things share PriseGrapin, whose order is Saisir once, Secouer each frame
 * until it returns true, then Lacher.
 */
#include "Scripts/Merge/MiniJeux/Miner/AnimalMiner.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimalMiner, ItemMiner) {
    REQUIRED(_animator);
    REQUIRED(trajectoire);
    REQUIRED(porte);
    FIELD(tagCollider);
    FIELD(toDesactive);
    FIELD(curve);
    FIELD(rotateAnimal);
    FIELD(trajectoireBoucle);
}

void AnimalMiner::SetLargeur(float largeur) {
    Vec3 taille = trajectoire->Object().LocalScale();
    trajectoire->Object().SetLocalScale({largeur, taille.y, 1});
}

void AnimalMiner::SetItem(const ResultatMiner& info, int index, GrapinMiner& grapin) {
    ItemMiner::SetItem(info, index, grapin);
    MajPrise();
    speed = ParamsMiner::GetVitesseObjetMiner(typeObjet);
    // Kept without its sign, because Placer stores the walking direction in the sign of the x
    // scale.
    scaleInit = std::abs(Object().LocalScale().x);
    dt = info._posDepart;
    DesactiveTrigger(true, true);
    Placer();
}

void AnimalMiner::SetKdoAnimal(ItemMiner& kdo) {
    constexpr float ECART = 0.45f;
    kdo.Object().SetParent(porte, false);
    // The count is read before this gift joins the list, so the first lies at 0, the second at
    // 0.45 and the third at 0.9.
    kdo.Object().SetLocalPosition({0, ECART * float(hasKdo()), 0});
    kdo.Tenir(true);
    kdoTransporter.push_back(kdo);
    MajPrise();
}

void AnimalMiner::MajPrise() {
    isObstacle = kdoTransporter.empty();
    if (toDesactive) toDesactive->SetActive(!isObstacle);
}

void AnimalMiner::CallActionMerge(bool aimantee) {
    // While gifts are left, the catch goes to the top one and the animal walks on. MajPrise runs
    // after the pop, so losing the last gift makes the animal an obstacle for the next touch.
    if (kdoTransporter.empty()) return ItemMiner::CallActionMerge(aimantee);
    Ref<ItemMiner> kdo = kdoTransporter.back();
    kdoTransporter.pop_back();
    MajPrise();
    ChangeToWhite(false);
    kdo->CallActionMerge(aimantee);
}

void AnimalMiner::SetPositionAttraped(bool aimantee) {
    Object().SetLocalScale(scaleInit);
    ItemMiner::SetPositionAttraped(aimantee);
}

// Walking

void AnimalMiner::FrameStep() {
    constexpr float DUREE_DESACTIVE = 0.1f;
    if (!isDesactiveTrigger && (compteurDesactive += Time::Delta()) >= DUREE_DESACTIVE) DesactiveTrigger(true, false);
    if (!GetIsActif || isAttraped || !_grapin) return;
    const bool pause = GrapinMiner::EnPause();
    _animator->speed = pause ? 0 : 1;
    if (pause || pauseTrajectoire) return;
    if (attente > 0) {
        attente -= Time::Delta();
        return;
    }
    const float longueur = std::max(trajectoire->GetLength(), 0.01f);
    // dt is a fraction of the path, hence the division by its length: at speed 2 on a path 8 long,
    // without a curve, it grows by 0.25 a second and the walk takes 4 s.
    dt += (reverse ? -1 : 1) * speed * (curve.IsEmpty() ? 1 : curve.At(dt)) * Time::Delta() / longueur;
    if (trajectoireBoucle) {
        dt -= std::floor(dt);
    } else if (dt >= 1 || dt <= 0) {
        // The clamp drops the overshoot, 1.03 becoming 1, so that the way back starts exactly at
        // the end of the path.
        reverse = dt >= 1;
        dt = std::clamp(dt, 0.f, 1.f);
        if (typeObjet == ObjetsMiner::Poisson) attente = ParamsMiner::tpsPausePoisson;
    }
    Placer();
}

void AnimalMiner::Placer() {
    const Vec3 point = trajectoire->EvaluatePosition(dt);
    const Vec3 chemin = point - Object().Position();
    const float pas = chemin.x;
    Object().SetPosition(point);
    Vec3 taille = Object().LocalScale();
    // A step that is almost vertical keeps the last facing.
    if (std::abs(pas) > 1e-5f) taille.x = pas < 0 ? -std::abs(taille.x) : std::abs(taille.x);
    Object().SetLocalScale(taille);
    // atan is enough, since the mirroring already tells left from right: a step of (-1, 1) gives
    // -45 degrees, which points the mirrored animal up and to the left.
    if (rotateAnimal && std::abs(pas) > 1e-5f) Object().SetLocalAngle(std::atan(chemin.y / pas) / DEG);
    porte->SetLocalScale({taille.x < 0 ? -1.f : 1.f, 1, 1});  // amounts stay readable
    porte->SetAngles({});
}

void AnimalMiner::ToucherGrapin() {
    if (typeObjet != ObjetsMiner::Chariot) Sursauter();
}

Task<> AnimalMiner::Sursauter() {
    constexpr float RECUL = 0.16f;
    const int celui = ++sursauts;
    pauseTrajectoire = true;
    _animator->Play("touched");
    const float cote = Object().LocalScale().x < 0 ? -1 : 1;
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetLocalScale({cote * scaleInit, scaleInit, 1});
    Tweens::Scale(Object(), Vec3(cote * (scaleInit - RECUL), scaleInit - RECUL, 1), 0.13f).Ease(Easing::OutBack).BackAndForth(4);
    co_await AsyncDelay(0.6f);
    // A newer hit has raised the counter, so the older flinch ends here and leaves the pause to
    // the newer one. An animal caught meanwhile stays paused.
    if (celui != sursauts || isAttraped) co_return;
    pauseTrajectoire = false;
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetLocalScale({cote * scaleInit, scaleInit, 1});
    _animator->Play("move_animal");
}

// Untouchable

void AnimalMiner::DesactiveTrigger(bool active, bool force) {
    if (_grapin && !force) return;
    isDesactiveTrigger = active;
    compteurDesactive = 0;
    for (const auto& objet : tagCollider) objet->tag = active ? TAG : "Untagged";
}

DESCRIBE(ZoneMinerInacessible, Component) {}

void ZoneMinerInacessible::OverlapStayed(const Contact& contact) {
    if (auto animal = contact.Find<AnimalMiner>()) animal->DesactiveTrigger(false, false);
}

// Holding the claw

void PriseGrapin::Saisir(GrapinMiner& grapin, SceneObject& prise) {
    grapin_ = grapin;
    prise_ = prise;
    timer_ = 0;
    grapin.PauseGrapin(true, -1);
    grapin.TournerGrapin(prise.Position());
    grapin.PositionGrapin(prise.Position());
}

bool PriseGrapin::Secouer(float duree) {
    if (!grapin_ || GrapinMiner::EnPause()) return false;
    // Copied each frame, so that the claw follows the animated part. During a pause the timer
    // stands still too.
    grapin_->PositionGrapin(prise_->Position());
    return (timer_ += Time::Delta()) >= duree;
}

DESCRIBE(CarnivoreMiner, Component) {
    REQUIRED(_animator);
    REQUIRED(gameObjectMove);
}

void CarnivoreMiner::ToucherGrapin(GrapinMiner& grapin) {
    // A second grip would set the timer back to 0 and hold the claw longer.
    if (prise.Tient()) return;
    prise.Saisir(grapin, *gameObjectMove);
    _animator->Play("carnivore_attaque");
}

void CarnivoreMiner::FrameStep() {
    if (!prise.Secouer(ParamsMiner::tpsAttrapeGrapinCarnivore())) return;
    prise.Lacher()->PauseGrapin(false, -1);
    _animator->Play("carnivore_iddle");
}

DESCRIBE(ChampignonMiner, ItemMiner) {
    REQUIRED(_animator);
    REQUIRED(gameObjectMove);
    REQUIRED(debris);
}

void ChampignonMiner::ToucherGrapin() {
    // Set first: CrochetMiner::ToucherItem skips what is already caught, so further contacts can't
    // restart the grip.
    isAttraped = true;
    const Vec3 vers = _grapin->Crochet().Position() - Object().Position();
    // The -90 turns its up axis towards the claw: a claw straight above lies at 90 degrees and
    // gives 0.
    Object().SetAngles({0, 0, std::atan2(vers.y, vers.x) / DEG - 90});
    prise.Saisir(*_grapin, *gameObjectMove);
    _grapin->TouchedObstacle();
    _animator->Play("champignonGrippe");
}

void ChampignonMiner::FrameStep() {
    if (!prise.Secouer(ParamsMiner::GetDureeAttrappeChampi(std::clamp(taille, 0, 2)))) return;
    prise.Lacher()->PauseGrapin(false, _index);
    DeracineChampignon();
}

Task<> ChampignonMiner::DeracineChampignon() {
    constexpr float HAUT = 2, BAS = -7, DUREE = 0.3f;
    // The debris changes parent to stay behind when the mushroom flies off. HAUT is added to its
    // height while BAS is a height itself: from -1 it rises to 1, then drops to -7.
    debris->SetParent(Object().Parent());
    debris->SetActive(true);
    _animator->Play("champignonRotate");
    co_await Tweens::MoveY(Object(), Object().Position().y + HAUT, DUREE);
    co_await Tweens::MoveY(Object(), BAS, DUREE * 2).Ease(Easing::InQuad);
    debris->SetActive(false);
    Object().SetActive(false);
}
