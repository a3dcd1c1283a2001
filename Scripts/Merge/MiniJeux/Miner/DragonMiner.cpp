/*
 * Runs the big dragon, which burns groups of gifts, and the small ones, which hatch, shoot at the
 * claw and sleep. The big one counts time in FrameStep, picks a group, turns, and waits for its
 * clip to call SetTargetFlamme before the gifts burn; the clip's ResetApresAttack then ends the
 * attack. A small one goes through egg, awake and asleep in FixedStep, where timerFeu tells the
 * last two apart. Both reach the claw through _grapin and do nothing until it is set.
 */
#include "Scripts/Merge/MiniJeux/Miner/DragonMiner.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// In degrees, counterclockwise from the x axis: (0, 1) gives 90 and (-1, 0) gives 180.
static float Angle(const Vec3& direction) { return std::atan2(direction.y, direction.x) / DEG; }

// The big one

static constexpr float REPOS = -180;

RECORD(ListKdoBrule) {
    FIELD(rotateFlamme);
    FIELD(rotationDragon);
}

DESCRIBE(DragonMiner, AsyncBehaviour) {
    REQUIRED(dragon);
    REQUIRED(parentFlamme);
    FIELD(listKdoBrules);
    FIELD(posXEtourdi);
    FIELD(tpsEtourdi);
    FIELD(rotationEtourdi);
    METHOD(SetTargetFlamme);
    METHOD(ResetApresAttack);
}

// Every return to rest goes to this place, so it is taken before anything moves the dragon.
void DragonMiner::Created() { repos = Object().LocalPosition(); }

void DragonMiner::AjouterKdo(int groupe, ItemMinerFlamme& kdo) {
    if (groupe < 0) return;
    // Groups may arrive in any order. Adding to group 3 when there are two makes four, and an
    // empty one in between is passed over by ChoisirGroupe.
    if (groupe >= int(listKdoBrules.size())) listKdoBrules.resize(size_t(groupe) + 1);
    listKdoBrules[size_t(groupe)].listKdo.push_back(kdo);
}

void DragonMiner::ResetDragon() {
    constexpr float RETOUR = 0.2f;
    dragon->Play("dragon_iddle");
    Tweens::MoveLocal(Object(), repos, RETOUR);
    Tweens::RotateLocal(Object(), {0, 0, REPOS}, RETOUR);
    isEtourdi = isAttacking = false;
    // Touches add up only within one stun: after a recovery the next one counts as the first
    // again.
    cntTouched = 0;
    timerAttack = 0;
}

void DragonMiner::FrameStep() {
    if (!_grapin) return;
    const bool pause = GrapinMiner::EnPause();
    dragon->speed = pause ? 0 : 1;
    if (pause) return;
    if (isEtourdi) {
        timerEtourdi += Time::Delta();
        if (timerEtourdi >= (cntTouched < 2 ? ParamsMiner::dureeEtourdiDragon() : ParamsMiner::dureeDispraitDragon())) ResetDragon();
    } else if (!isAttacking && (timerAttack += Time::Delta()) >= ParamsMiner::tpsAttaqueDragon()) {
        Attack();
    }
}

static bool ABruler(const Ref<ItemMinerFlamme>& kdo) { return kdo && kdo->PeutBruler(); }

/// The next one with something to burn.
bool DragonMiner::ChoisirGroupe() {
    // Each group is tried once, starting at the cursor: with four groups and the cursor at 3, the
    // order is 3, 0, 1, 2. The cursor stays on the group found, which Attack then reads.
    for (size_t essai = 0; essai < listKdoBrules.size(); ++essai) {
        if (std::ranges::any_of(listKdoBrules[cntKdoBrulle].listKdo, ABruler)) return true;
        cntKdoBrulle = (cntKdoBrulle + 1) % listKdoBrules.size();
    }
    return false;
}

Task<> DragonMiner::Attack() {
    if (!ChoisirGroupe()) co_return;
    const ListKdoBrule groupe = listKdoBrules[cntKdoBrulle];
    isAttacking = true;
    // Cleared before the clip starts, so that a signal left from the last attack doesn't light the
    // gifts early.
    canTargetFlamme = false;
    co_await Viser(groupe);
    if (isEtourdi) co_return;
    dragon->Play("dragon_attaquz");
    while (!isEtourdi && (!canTargetFlamme || GrapinMiner::EnPause())) co_await WaitForNextFrame();
    if (isEtourdi) co_return;
    for (const auto& kdo : groupe.listKdo)
        if (kdo) kdo->ItemEnFlamme();
    // Reached only after the gifts were lit, so an attack broken off by a stun leaves the cursor
    // on the same group.
    cntKdoBrulle = (cntKdoBrulle + 1) % listKdoBrules.size();
}

Task<> DragonMiner::Viser(ListKdoBrule groupe) {
    constexpr float OFFSET_FLAMME = -4, TOUR = 0.2f;
    std::vector<Vec3> kdos;
    for (const auto& kdo : groupe.listKdo)
        if (ABruler(kdo)) kdos.push_back(kdo->Object().Position());
    // ChoisirGroupe has made sure that at least one gift can burn, so front and back exist. The
    // aim is halfway between the first and the last: gifts at x 0, 1 and 4 give 2.
    const Vec3 cible = (kdos.front() + kdos.back()) / 2;
    const auto vers = [&](const SceneObject& depuis) { return Angle(cible - depuis.Position()) + OFFSET_FLAMME; };
    co_await Tweens::Rotate(Object(), {0, 0, groupe.rotateFlamme ? groupe.rotationDragon : vers(Object())}, TOUR);
    // Done after the turn, because turning the body moves the flame and would change its angle to
    // the target. Other groups put it back to 0, as an earlier one may have left it turned.
    if (groupe.rotateFlamme) parentFlamme->SetAngles({0, 0, vers(*parentFlamme)});
    else parentFlamme->SetLocalAngle(0);
}

void DragonMiner::IsTouched() {
    // A fallen dragon ignores the claw, so its time away isn't started afresh.
    if (isEtourdi && cntTouched > 1) return;
    isAttacking = false;
    isEtourdi = true;
    timerEtourdi = timerAttack = 0;
    // A turn towards the gifts may still be running and would pull the dragon out of the pose set
    // below.
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetLocalPosition(repos);
    Object().SetLocalAngle(REPOS);
    if (cntTouched == 1 || _grapin->isEnSuperForce()) return Tomber();
    cntTouched = 1;
    dragon->Play("dragon_etourni");
}

void DragonMiner::Tomber() {
    // The 2 makes FrameStep use dureeDispraitDragon instead of dureeEtourdiDragon.
    cntTouched = 2;
    dragon->Play("dragon_etourni_tombe");
    Tweens::Rotate(Object(), {0, 0, rotationEtourdi}, tpsEtourdi);
    Tweens::MoveX(Object(), posXEtourdi, tpsEtourdi).Ease(Easing::InQuad);
}

// The little ones

DESCRIBE(MiniDragon, ItemMiner) {
    REQUIRED(projectile);
    REQUIRED(bouche);
    REQUIRED(oeuf);
    REQUIRED(dragon);
    REQUIRED(zSleep);
    REQUIRED(animDragon);
    REQUIRED(monterDescendre);
    REQUIRED(rendererOeuf);
    REQUIRED(spriteEclosion);
    FIELD(minDegree);
    FIELD(maxDegree);
    FIELD(range);
    FIELD(rangeMin);
    FIELD(checkMamanDragon);
}

void MiniDragon::SetObstacle(const ResultatMiner& info, int index, GrapinMiner& grapin, Ref<DragonMiner> dragonMiner, float delayEclosion) {
    SetItem(info, index, grapin);
    poids = float(ParamsMiner::GetPoidsObjetMiner(typeObjet));
    isObstacle = true;
    _dragonMiner = std::move(dragonMiner);
    _delayEclosion = delayEclosion;
    timerEclosion = ParamsMiner::tempsEclosionDragons();
    etatActu = EtatMiniDragon::Oeuf;
    oeuf->SetActive(true);
    dragon->SetActive(false);
    zSleep->SetActive(false);
    // With four pictures a hatched egg starts at 3: DisplayBonOeuf shows the last one, counts to 4
    // and breaks the shell at once. A fresh egg starts at 0 and shows the whole shell.
    cntEclosion = info._etatItem ? int(spriteEclosion.size()) - 1 : 0;  // hatched before
    DisplayBonOeuf();
}

void MiniDragon::DisplayBonOeuf() {
    if (cntEclosion < int(spriteEclosion.size())) rendererOeuf->SetSprite(spriteEclosion[size_t(cntEclosion)]);
    if (++cntEclosion >= int(spriteEclosion.size())) CasseOeuf();
}

void MiniDragon::CasseOeuf() {
    if (!EstOeuf()) return;
    ParamsMiniJeu_Miner::IncrementerEtatItem(_index);
    rendererOeuf->SetSprite(spriteEclosion.back());
    dragon->SetActive(true);
    etatActu = EtatMiniDragon::Dragon;
    // Starts full, so the dragon is awake at the next step instead of sleeping first.
    timerFeu = ParamsMiner::tpsLanceFeu();
}

void MiniDragon::TouchedOeuf() {
    if (cntEclosion >= int(spriteEclosion.size())) return;
    // A touch costs the egg one second and one picture. Couver compares with the timer as it is
    // now, so that second doesn't crack the shell twice.
    timerEclosion -= 1;
    DisplayBonOeuf();
}

void MiniDragon::FixedStep() {
    if (isAttraped || !_grapin || GrapinMiner::EnPause()) return;
    const float dt = Time::Delta();
    if (EstOeuf()) return Couver(dt);
    if (timerFeu < ParamsMiner::tpsLanceFeu()) {
        timerFeu += dt;
        return;
    }
    ReadyAttack();
    CheckGrapin();
}

void MiniDragon::Couver(float dt) {
    if (_delayEclosion > 0) {
        _delayEclosion -= dt;
        return;
    }
    // One more crack each time the rounded second changes: going from 3.52 to 3.48 passes from 4
    // to 3. The egg hatches at 0 or at its last picture, whichever comes first.
    const int avant = ExtensionsMethods::RoundToInt(timerEclosion);
    timerEclosion -= dt;
    if (timerEclosion <= 0) CasseOeuf();
    else if (ExtensionsMethods::RoundToInt(timerEclosion) != avant) DisplayBonOeuf();
}

void MiniDragon::ReadyAttack() {
    constexpr float HAUTEUR = 0.6f;
    // FixedStep calls this at each step while awake; only the first call may raise the dragon and
    // start its movement.
    if (pret) return;
    pret = true;
    zSleep->SetActive(false);
    dragon->SetLocalPosition({0, HAUTEUR, 0});
    monterDescendre->SetBasePos();
    monterDescendre->PlayAnime();
    animDragon->Play("miniDragon_iddle");
}

// Callers set timerFeu to 0 beforehand; otherwise the next FixedStep would wake the dragon again.
void MiniDragon::ReposDragon() {
    constexpr float HAUTEUR = 0.37f;
    if (isAttraped) return;
    pret = false;
    monterDescendre->StopAnime();
    dragon->SetLocalPosition({0, HAUTEUR, 0});
    dragon->SetLocalAngle(0);
    zSleep->SetActive(true);
    animDragon->Play("miniDragon_fatigue");
}

void MiniDragon::ForceReposDragon() {
    if (!pret) return;
    timerFeu = 0;
    _grapin->TouchedObstacle();
    _grapin->GrapinEnFeu(true);
    ReposDragon();
}

void MiniDragon::CheckGrapin() {
    constexpr float TEMPS_PROJECTILE = 0.2f;
    if (!_grapin->hasLanceGrapin() || _grapin->isRemonteGrapin()) return;
    if (checkMamanDragon && _dragonMiner && _dragonMiner->dragonIsAttacking()) return;
    const Vec3 vers = _grapin->GetMilieuCrochet().Position() - bouche->Position();
    // The remainder keeps the difference between -180 and 180: 170 against -170 gives -20, not
    // 340.
    const float degre = std::remainder(Angle(vers) - Angle(bouche->Up()), 360.f);
    if (vers.xy().Length() > range || degre < minDegree || degre > maxDegree) return;
    // The shot is aimed at where the claw will be when the fireball gets there, so that point must
    // also be within range, and not too close to the dragon.
    const Vec3 point = _grapin->CheckPincePosApres(TEMPS_PROJECTILE);
    if ((point - dragon->Position()).xy().Length() < rangeMin || (point - bouche->Position()).xy().Length() > range) return;
    timerFeu = 0;
    LancerBouleFeu(point);
}

Task<> MiniDragon::LancerBouleFeu(Vec3 point) {
    // TEMPS_PROJECTILE must equal the one in CheckGrapin, which predicted the point for that
    // flight time.
    constexpr float TEMPS_PROJECTILE = 0.2f, MIN_ROTATION = -40, MAX_ROTATION = 50;
    animDragon->Play("miniDragon_attaque");
    dragon->SetLocalAngle(std::clamp(std::remainder(Angle(point - dragon->Position()) - 90, 360.f), MIN_ROTATION, MAX_ROTATION));
    auto boule = Scene::Copy(projectile->Get<ProjectileDragon>(), Object().Parent());
    boule->Object().SetPosition(bouche->Position());
    boule->Object().SetActive(true);
    boule->LanceProjectile(point, TEMPS_PROJECTILE);
    co_await AsyncDelay(0.3f);
    // For these 0.3 s the dragon still counts as awake. If the claw touches it meanwhile, it
    // already sleeps and needs no second call.
    if (pret) ReposDragon();
}

void MiniDragon::CallActionMerge(bool aimantee) {
    monterDescendre->StopAnime();
    oeuf->SetParent(Object().Parent());  // the shell stays
    zSleep->SetActive(false);
    ItemMiner::CallActionMerge(aimantee);
}

// Their fire

DESCRIBE(ProjectileDragon, AsyncBehaviour) {}

void ProjectileDragon::LanceProjectile(const Vec3& target, float seconds) {
    posDepart = Object().Position();
    const Vec3 chemin = target - posDepart;
    direction = chemin.Unit();
    // A target 1.5 away, reached in 0.2 s, gives a speed of 7.5. The fireball doesn't stop there:
    // it flies on until Avancer or a contact removes it.
    speed = chemin.Length() / seconds;
    isSent = true;
    Object().SetLocalScale(0.5f);
    Tweens::Scale(Object(), 1, seconds / 2).Ease(Easing::OutBack);
}

void ProjectileDragon::Avancer(float dt) {
    constexpr float PORTEE = 2.5f;
    if (!isSent || GrapinMiner::EnPause()) return;
    Object().SetPosition(Object().Position() + direction * (speed * dt));
    if ((Object().Position() - posDepart).Length() >= PORTEE) Desactiver();
}

void ProjectileDragon::OverlapBegan(const Contact& contact) {
    if (isSent && contact.Tag() == "Obstacle") Desactiver();
}

void ProjectileDragon::Desactiver() { Scene::Destroy(Ref<SceneObject>(Object())); }
