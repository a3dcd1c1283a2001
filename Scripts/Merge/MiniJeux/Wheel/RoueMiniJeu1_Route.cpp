// The mascot's way: from the end of a bridge to the next wheel, into it, and over the bridge behind it.
#include <algorithm>
#include <cmath>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/SautCochon.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/Merge/MiniJeux/Wheel/RoueDuMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Wheel/RoueMiniJeu1.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

using Wheel = ParamsMiniJeu_GrumboWheel;

// Moves by at most pas and lands exactly on the target: from 0 towards -5 by 2 gives -2, from -4
// it gives -5.
static float Vers(float from, float to, float pas) { return std::abs(to - from) <= pas ? to : from + std::copysign(pas, to - from); }

// The point is taken in the root's own coordinates, so for anything that scrolls with the root the
// result does not depend on the present scroll. At local x 10 and scale 1.2 it is -12.
float RoueMiniJeu1::Defilement(const Vec3& monde) const { return -traveling->ToLocal(monde).x * scaleParent; }

// Where it begins

void RoueMiniJeu1::GestionCollectable() {
    const size_t niveau = size_t(ParamsMiniJeux::NiveauActu), passes = size_t(Wheel::DevantLaRoue ? Wheel::NbJetonsAvantLaRoue : Wheel::NbJetonsPris());
    // The first tokens of the level's list are hidden: at the wheel all those that lie before it,
    // taken or not, otherwise as many as were picked up. With 5 before the wheel out of 8, a start
    // at the wheel shows indexes 5 to 7. Tokens of other levels are hidden altogether.
    for (size_t n = 0; n < collectablesParNiveau.size(); ++n)
        for (size_t i = 0; i < collectablesParNiveau[n].listCollectableRoue.size(); ++i)
            collectablesParNiveau[n].listCollectableRoue[i]->Object().SetActive(n == niveau && i >= passes);
}

void RoueMiniJeu1::SetPositionActu(int niv, bool devantRoue) {
    // Away from the wheel the mascot stands in the previous world, so niv must be at least 1;
    // ChargerNiveauStart sees to that by treating level 0 as being at the wheel.
    NiveauRoue& monde = *listNiveauRoue.at(size_t(devantRoue ? niv : niv - 1));
    cochonRouteParent->SetActive(!devantRoue);
    parentCochonRoue->SetActive(devantRoue);
    // Premier gives -1 when there is no bridge, and the first stretch then serves.
    const int etape = devantRoue ? 0 : std::max(monde.Premier(ActionCochon::Pont), 0);
    const Vec3 place = monde.Destination(etape);
    // MoveCochon goes on from the stretch after this one: with the bridge at 3, from 4.
    indexCochonRoute = etape + 1;
    cochonRouteParent->SetPosition(place);
    traveling->SetLocalX(Defilement(place));
    if (devantRoue) {
        parentCochonRoue->SetLocalScale(scaleParent);
        // Comes after the root has been scrolled, which would otherwise carry the wheel along.
        _roue->Object().SetX(0);
        return GarerVoiture(monde);
    }
    const bool enVoiture = monde.transportVideCochon && monde.afficheTransportFin >= 0;
    if (enVoiture) monde.MonterEnVoiture(true);
    cochonRoute->DisplayAnimator(!enVoiture);
    // Brings the world to the state it has after a crossing, as AvanceCochonPont does at its end.
    monde.actionFinPont();
}

/// Where it waits while the mascot is in the wheel.
void RoueMiniJeu1::GarerVoiture(NiveauRoue& monde) {
    if (!monde.transportVideCochon || monde.afficheTransportRoue < 0) return;
    // The forced place wins over the numbered point, but the test above still wants that number to
    // be 0 or more.
    const Ref<SceneObject> attente = monde.afficheTransportRoueForce ? monde.afficheTransportRoueForce
                                                                     : monde.listDestination.at(size_t(monde.afficheTransportRoue));
    cochonRouteParent->SetPosition(attente->Position());
    monde.MonterEnVoiture(false);
}

// Walking

void RoueMiniJeu1::Pas(bool marche) {
    if (marche) SFXSpinManager::PlayFX(SpinSFX::BruitPas, true, 1, true);
    else SFXSpinManager::StopSFX(SpinSFX::BruitPas);
}

void RoueMiniJeu1::DisplayOmbreCochon(bool active, bool isIddle) {
    ombreCochon->SetActive(active);
    ombreCochon->SetLocalPosition({-0.21f, isIddle ? -1.352f : -1.5f, 0});
}

// Goes through the stretches one after the other, starting at indexCochonRoute, until a bridge or
// a wheel is reached or the list ends. Only an arrival moves indexCochonRoute on, so that the next
// call continues behind it.
Task<> RoueMiniJeu1::MoveCochon(Ref<NiveauRoue> monde) {
    for (int j = indexCochonRoute; j < int(monde->listInfosCochon.size()); ++j) {
        // A copy, so that it does not depend on the list during the waits below.
        const InfosRouteCochon etape = monde->listInfosCochon[j];
        const ActionCochon action = etape.actionCochon;
        // A stretch begins one point after the end of the previous one: with ends at 4 and 7, the
        // second covers points 5, 6 and 7.
        const int premier = j ? monde->listInfosCochon[j - 1].indexDestination + 1 : 0;
        const bool arrivee = action == ActionCochon::Pont || action == ActionCochon::Roue, enVoiture = action == ActionCochon::ChangeCochon;
        if (arrivee || action == ActionCochon::Courir) {
            cochonRoute->PlayAnimation(AnimeCochon::Marcher);
            DisplayOmbreCochon(true, false);
            Pas(true);
        }
        // The mascot's own figure is hidden for the ride and comes back after the movement below.
        if (enVoiture) {
            Pas(false);
            monde->MonterEnVoiture(true);
            cochonRoute->DisplayAnimator(false);
        }
        // Has to come before the movement, which starts from wherever the mascot stands.
        if (etape.toSnapPosition) cochonRouteParent->SetPosition(etape.snapPosition->Position());

        // The order of the tests decides: a jump stays a jump even with toFollowSpline set, and a
        // ride without a spline falls through to Marcher.
        if (action == ActionCochon::Saut) {
            Pas(false);
            DisplayOmbreCochon(false, false);
            co_await cochonSaut->SauterCochon(etape.waypoints, etape.curveEasing, vitessCochonRoute, cochonRouteParent);
        } else if (action == ActionCochon::TutoSaut) {
            co_await ApprendreASauter();
        } else if (etape.toFollowSpline) {
            Pas(true);
            DisplayOmbreCochon(!enVoiture, false);  // it would hang in the air
            co_await cochonSaut->FollowSpline(etape.waypoints, vitessCochonRoute, cochonRouteParent,
                                              etape.toRotateTransform ? monde->transformToRotate : std::vector<Ref<SceneObject>>());
        } else {
            co_await Marcher(monde, premier, etape.indexDestination);
        }

        if (enVoiture) {
            monde->MonterEnVoiture(false);
            cochonRoute->DisplayAnimator(true);
        }
        if (!arrivee) continue;
        // After a ride straight to the wheel the mascot is put at the height of the seat. The test
        // of j keeps j - 1 inside the list.
        if (action == ActionCochon::Roue && j > 0 && monde->listInfosCochon[j - 1].actionCochon == ActionCochon::ChangeCochon && monde->posSiegetransport)
            cochonRouteParent->SetY(monde->posSiegetransport->Position().y);
        indexCochonRoute = j + 1;
        break;
    }
    // Reached after an arrival as well as at the end of the list, so the mascot stands still
    // either way.
    DisplayOmbreCochon(true, true);
    Pas(false);
    cochonRoute->PlayAnimation(AnimeCochon::Iddle);
}

Task<> RoueMiniJeu1::Marcher(Ref<NiveauRoue> monde, int premier, int dernier) {
    constexpr float ARRIVE = 0.001f;
    // Does nothing when dernier lies before premier, as with two stretches that end at the same
    // point.
    for (int i = premier; i <= dernier; ++i)
        while (true) {
            // Worked out anew each frame, because scrolling shifts world positions while the
            // mascot walks.
            const Vec3 but = cochonRouteParent->Parent()->ToLocal(monde->listDestination.at(size_t(i))->Position());
            const Vec3 ici = cochonRouteParent->LocalPosition(), reste = but - ici;
            if (reste.Length() <= ARRIVE) break;
            // While the game is suspended the loop keeps waiting, without moving or giving up.
            if (!EnSuspens()) {
                // Dividing by the scale turns the speed into local units: 0.5 over 0.02 s at scale
                // 1.2 makes a step of about 0.0083.
                const float pas = Time::Delta() * vitessCochonRoute / scaleParent;
                // The last step lands on the point itself, so it cannot overshoot and swing around
                // it. The division is sound because the length is above ARRIVE here.
                cochonRouteParent->SetLocalPosition(reste.Length() <= pas ? but : ici + reste * (pas / reste.Length()));
            }
            co_await WaitForNextFrame();
        }
}

Task<> RoueMiniJeu1::ApprendreASauter() {
    constexpr int TEXTE_SAUTE = 1162;
    Pas(false);
    cochonRoute->PlayAnimation(AnimeCochon::Iddle);
    ResetTailleBulle();
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_SAUTE), positionBulleTuto, {}, {.cochon = cochonRoute});
    // Set again because an earlier landing may have cleared it. The wait below ends when Retomber
    // clears it, on a landing outside an obstacle with canJumpGain still false.
    tutoUser = true;
    ActionCochonJump();
    while (tutoUser) co_await WaitForNextFrame();
}

// Into the wheel

Task<> RoueMiniJeu1::AvanceCochonRoue(int niveau) {
    // Two worlds take part: this one holds the wheel and its stop, while the mascot still walks
    // through the one before. niveau must therefore be at least 1.
    NiveauRoue& monde = *listNiveauRoue.at(size_t(niveau));
    const int etape = std::max(monde.Premier(ActionCochon::Roue), 0);
    const Ref<SceneObject> devant = monde.listDestination.at(size_t(monde.listInfosCochon.at(size_t(etape)).indexDestination));
    _roue->Object().SetX(devant->Position().x);
    _roue->DisplayRoueSombre(true);
    // The jump begins at posAiles where the world has one, otherwise at the stop before the wheel.
    parentJump->SetParent(monde.posAiles ? monde.posAiles : devant, false);
    parentJump->SetLocalPosition({});
    parentJump->SetActive(true);
    animJumpCochon->Play("flecheJump");

    isTravelingMoving = true;
    co_await MoveCochon(listNiveauRoue.at(size_t(niveau - 1)));
    // Following ends before the tween starts, or FrameStep and the tween would both move the root.
    isTravelingMoving = false;
    Tweens::MoveLocalX(*traveling, Defilement(devant->Position()), 0.2f);
    _roue->FadeObjets();
    Navigation::DisplayBoutonCommun(false, false);
    co_await ReactiveCochonRoue();
}

Task<> RoueMiniJeu1::ReactiveCochonRoue() {
    // Left as they were, velocity and isGounded would let Retomber resume the fall once
    // cochonRouteParent is shown again for the bridge.
    velocity = 0;
    isGounded = true;  // a jump that was under way ends here
    cochonRoute->Object().SetLocalPosition({});
    cochonRouteParent->SetActive(false);
    cochonJump->SetLocalPosition({});
    parentJump->SetParent(traveling);
    SFXSpinManager::PlayFX(SpinSFX::SautRoue);
    Tweens::MoveY(*cochonJump, posYParentCochonRoue - 1, tpsJumpRoue).Ease(easeJumpRoue);
    // The rise of cochonJump runs alongside this clip; only the clip is awaited, and the figure in
    // the wheel appears after it.
    co_await AnimatorExtensions::PlayAsync(animJumpCochon, "cochon_jump_dans_roue");
    parentJump->SetActive(false);
    _roue->DisplayRoueSombre(false);
    parentCochonRoue->SetLocalPosition({0, posYParentCochonRoue, 0});
    parentCochonRoue->SetLocalScale(scaleParent);
    parentCochonRoue->SetActive(true);
    cochonAnimRoue->PlayAnimation(AnimeCochon::Iddle);
}

// Over the bridge

Task<> RoueMiniJeu1::AvanceCochonPont(int niveau) {
    const Ref<NiveauRoue> monde = listNiveauRoue.at(size_t(niveau));
    // Has to come first: it uses cochonRouteParent to place the vehicle, and that object is put
    // under the mascot again after the jump.
    GarerVoiture(*monde);
    const int roue = monde->Premier(ActionCochon::Roue);
    Vec3 sol;
    if (roue >= 0) {
        // The mascot lands on the seat if a ride follows the wheel and at least one more stretch
        // follows the ride. With the wheel at 0 and the ride at 1, the list needs 3 entries; the
        // size test also keeps roue + 1 within bounds.
        const bool voiture = roue + 2 < int(monde->listInfosCochon.size()) && monde->posSiegetransport &&
                             monde->listInfosCochon[roue + 1].actionCochon == ActionCochon::ChangeCochon;
        sol = voiture ? monde->posSiegetransport->Position() : monde->Destination(roue);
    }
    // Without a wheel stretch roue is -1, and the walk starts at 0.
    indexCochonRoute = roue + 1;
    cochonRouteParent->SetActive(false);
    parentCochonRoue->SetLocalPosition({0, posYParentCochonRoue, 0});
    parentCochonRoue->SetActive(true);
    co_await CochonSauteHorsRoue(sol, niveau);
    // The walking figure takes over exactly where the other one has landed, and is placed before
    // it is shown.
    cochonRouteParent->SetPosition(parentCochonRoue->Position());
    cochonRouteParent->SetActive(true);
    parentCochonRoue->SetActive(false);
    isTravelingMoving = true;
    co_await MoveCochon(monde);
    isTravelingMoving = false;
    monde->actionFinPont();
}

Task<> RoueMiniJeu1::CochonSauteHorsRoue(Vec3 posFinal, int niveau) {
    constexpr int VERS_LA_GAUCHE = 7;
    // A negative x scale mirrors the figure in world 7.
    parentCochonRoue->SetLocalScale({niveau == VERS_LA_GAUCHE ? -scaleParent : scaleParent, scaleParent, scaleParent});
    cochonAnimRoue->PlayAnimation(AnimeCochon::JumpDescente);
    Tweens::Kill(*parentCochonRoue);
    co_await Tweens::Move(*parentCochonRoue, posFinal, tpsJumpHorsRoue);
    cochonAnimRoue->PlayAnimation(AnimeCochon::JumpFin);
}

// Each frame: the world scrolls after the mascot, and what jumps comes down

void RoueMiniJeu1::FrameStep() {
    // Stops the scrolling and the fall together, so a jump goes on where it was after a
    // suspension.
    if (EnSuspens()) return;
    MiniJeux::FrameStep();
    if (isTravelingMoving) {
        const float x = traveling->LocalPosition().x, but = Defilement(cochonRouteParent->Position());
        // The further the root lags behind, the faster it moves: at speed 2 a gap of 1 gives 4
        // units a second, a gap of 0.5 gives 3. Vers keeps it from passing the mark.
        traveling->SetLocalX(Vers(x, but, Time::Delta() * speedTraveling * (1 + std::abs(but - x))));
    }
    if (!isGounded && cochonRouteParent->IsActive()) Retomber();
}

void RoueMiniJeu1::Retomber() {
    constexpr float GRAVITE = -9.81f;
    SceneObject& cochon = cochonRoute->Object();
    velocity += gravityScale * GRAVITE * Time::Delta();
    cochon.SetLocalY(cochon.LocalPosition().y + velocity * Time::Delta());
    // The exchange lets the falling animation start once per jump, in the first frame that moves
    // downwards.
    if (velocity < 0 && !std::exchange(isCochonDescente, true)) cochonRoute->PlayAnimation(AnimeCochon::JumpDescente);
    // The ground is recognised by speed, not height: a fall regains the speed of take-off when it
    // is back at its starting level. With a force of 20 and a pull of 49.05, the top comes after
    // about 0.41 s and the landing after about 0.82 s.
    if (velocity > -jumpForce) return;
    velocity = 0;
    isGounded = true;
    // Frames do not hit the landing exactly, so what is left of the height is removed.
    cochon.SetLocalPosition({});
    cochonRoute->PlayAnimation(AnimeCochon::Marcher);
    DisplayOmbreCochon(true, false);
    // Inside an obstacle the button stays off until ExitObstacle. If canJumpGain is already true,
    // ExitObstacle was called during the jump.
    if (cochonInObstacle || canJumpGain) return;
    canJumpGain = true;
    tutoUser = false;
    Navigation::EnableBoutonCommun(true);
}

void RoueMiniJeu1::ActionCochonJump() {
    constexpr int TEXTE_SAUTER = 1161;
    Navigation::AutoriseClickBtnCentral();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_SAUTER), {}, CouleurTextClignote::Jaune, true);
    Navigation::SetActionsBoutonCommun({}, {this, &RoueMiniJeu1::Jump});
}

void RoueMiniJeu1::Jump() {
    // No second jump in the air.
    if (!isGounded) return;
    SFXSpinManager::PlayFX(SpinSFX::sautGrumbo);
    isCochonDescente = canJumpGain = isGounded = false;
    if (tutoUser) bulleParlerCochon->DisappearBulleParlerCochon();
    // Retomber compares the falling speed with this same jumpForce, so both must use one value.
    velocity = jumpForce;
    cochonRoute->PlayAnimation(AnimeCochon::JumpMonter);
    DisplayOmbreCochon(false, false);
    Navigation::EnableBoutonCommun(false);
}

void RoueMiniJeu1::EnterObstacle() {
    // Contacts made while the mascot is merely placed at the start do not count.
    if (isStart) return;
    canJumpGain = false;
    cochonInObstacle = true;
    Navigation::EnableBoutonCommun(false);
}

void RoueMiniJeu1::ExitObstacle() {
    if (isStart) return;
    cochonInObstacle = false;
    canJumpGain = true;
    // During the hint ApprendreASauter has set the button up itself.
    if (!tutoUser) ActionCochonJump();
}

void RoueMiniJeu1::RecolteItem(CollectableRoue& item) {
    SFXManager::PlayFX(CommonSFX::SalleDesPerles);
    // The log entry made here is what NbJetonsPris counts, and so what keeps tokens hidden when a
    // game is taken up again on the way.
    Wheel::CollecteJetonParcours();
    item.Object().SetActive(false);
    ConsommableCommun::AnimationGainJeton(1, item.GetTrJeton(), {}, -1, -1, false);
}
