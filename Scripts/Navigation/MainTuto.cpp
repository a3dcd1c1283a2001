/*
 * Shows a pointing hand through static calls that act on the one living instance. A request may
 * first go to onBeforeShowMainTuto, whose answer can come later; then Montrer picks the position,
 * the gesture and the side, and Placer puts the hand there. FrameStep keeps the hand on the right
 * side of pop-ups and, unless paused, hides it on a touch and brings it back after idle time. It
 * starts paused, so ResumeMainTuto must be called before any of that happens by itself.
 */
#include "Scripts/Navigation/MainTuto.h"

#include <algorithm>

#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/anim/Animator.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MainTuto, Component) {
    REQUIRED(mainAnim);
    REQUIRED(animatorMain);
    FIELD(tpsMaxShowMain);
}

Action<Action<bool>> MainTuto::onBeforeShowMainTuto = AtLoad(onBeforeShowMainTuto);

static Ref<MainTuto> instance = AtLoad(instance);
static bool pauseTutoMain = AtLoad(pauseTutoMain);
static float _inactiveTime = AtLoad(_inactiveTime);

// In units, measured from the right edge of the view.
constexpr float BORD_DROIT = 1.1f;  // nearer to the edge than this it points from the other side

void MainTuto::Created() {
    instance = this;
    mainAnim->SetActive(false);
    pauseTutoMain = true;
    StaticManager::AddResetStaticAction({this, &MainTuto::ResetMainTuto});
    ResolutionUtils::OnResolutionChangeSimple.AddOnce({this, &MainTuto::OnResize});
}
void MainTuto::Enabled() { instance = this; }
void MainTuto::Destroyed() {
    instance = {};
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &MainTuto::OnResize});
}

void MainTuto::ResetMainTuto() {
    HideMain();
    isMainScroll = false;
    Object().SetLocalScale(1);
    pauseTutoMain = true;
}

// Showing

// The question may be answered later, when the hand is gone.
static void Demander(bool demande, const Action<>& montrer) {
    // Nobody to ask, or no wish to ask, means that it shows at once.
    if (!demande || !MainTuto::onBeforeShowMainTuto) return montrer();
    MainTuto::onBeforeShowMainTuto(Unowned{[montrer](bool oui) {
        // A refusal needs no work, since nothing has changed yet.
        if (oui && instance) montrer();
    }});
}

void MainTuto::ShowMain(std::optional<Vec3> positionMain, bool keepPosition, bool usePosition, bool executeOnBeforeMainTuto) {
    if (!instance) return;
    Demander(executeOnBeforeMainTuto, Unowned{[=] { instance->Montrer(positionMain, keepPosition, usePosition); }});
}

void MainTuto::ShowMainPrepare(bool keepPosition, bool usePosition, bool executeOnBeforeMainTuto) {
    if (!instance) return;
    Demander(executeOnBeforeMainTuto, Unowned{[=] {
        // Read when the answer comes, so a place named while the question was open is the one that
        // counts; ShowMain instead keeps the position it was called with.
        Ref<SceneObject> prepare = instance->_posPrepareMain;
        instance->Montrer(prepare ? std::optional(prepare->Position()) : std::nullopt, keepPosition, usePosition);
    }});
}

void MainTuto::Montrer(std::optional<Vec3> positionMain, bool keepPosition, bool usePosition) {
    // Kept before it is read below, so a call with both flags uses its own position. Keeping an
    // empty position clears the kept one.
    if (keepPosition) _positionMain = positionMain;
    isShown = true;
    const Ref<Abs_PopUp> popup = PopupManager::PopupActu();
    surPopup = popup && std::ranges::any_of(BoutonSprite::GetAutoriseOnly(), [&](const Ref<SceneObject>& force) {
        return force && force->IsBelow(popup->Object());
    });
    // With usePosition the argument counts only if it was kept just above. If nothing is left to
    // point at, the common button serves.
    const std::optional<Vec3>& voulue = usePosition ? _positionMain : positionMain;
    Placer(voulue ? *voulue : Navigation::GetPosBtnCommun(), isMainScroll ? "mainTutoScroll" : "mainTuto");
    float x = Object().Position().x;
    // In a view 6 wide, x = 2 is 1 from the right edge and gets mirrored, while x = 1.5 is 1.5
    // away and does not. The left half is never mirrored.
    bool miroir = x >= 0 && ResolutionUtils::SpriteViewWidth() / 2 - x <= BORD_DROIT;
    Object().SetLocalScale({miroir ? -1.f : 1.f, 1, 1});
}

void MainTuto::Placer(const Vec3& position, const char* geste) {
    // A move begun by DeplaceMain would otherwise carry the hand away from its new place.
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetPosition(position);
    mainAnim->SetActive(true);
    animatorMain->Play(geste);
}

void MainTuto::ShowMainHesite(const Vec3& position) {
    if (!instance) return;
    // This hand points at nothing in a pop-up, so FrameStep puts it on the lower layer while one
    // is displayed.
    instance->surPopup = false;
    instance->Placer(position, "mainTutoHesite");
}

void MainTuto::DeplaceMain(const Vec3& position, float duration) {
    if (!instance) return;
    instance->mainAnim->SetActive(true);
    Tweens::Kill(Ref<SceneObject>(instance->Object()));
    Tweens::Move(instance->Object(), position, duration);
}

void MainTuto::HideMain() {
    if (!instance) return;
    instance->mainAnim->SetActive(false);
    instance->isShown = false;
    // The idle wait starts over from here, even if the hand was not showing.
    _inactiveTime = 0;
}

/// The only button that answers has another place in another window, once all panels have found theirs.
Task<> MainTuto::OnResize() {
    co_await NextFrame();
    // With no single button to point at, the hand stays where it is.
    if (!IsShown() || BoutonSprite::GetAutoriseOnly().size() != 1) co_return;
    HideMain();
    BoutonSprite::ShowMainTuto();
}

bool MainTuto::IsShown() { return instance && instance->isShown; }
void MainTuto::ResetPositionMain() {
    if (instance) instance->_positionMain.reset();
}
void MainTuto::AnimMainScroll(bool scroll) {
    if (instance) instance->isMainScroll = scroll;
}
void MainTuto::PrepareMain(Ref<SceneObject> position) {
    if (instance) instance->_posPrepareMain = position;
}
Ref<SceneObject> MainTuto::GetPositionPrepare() { return instance ? instance->_posPrepareMain : nullptr; }

// Coming and going by itself

void MainTuto::PauseMainTuto() { pauseTutoMain = true; }
void MainTuto::ResumeMainTuto() { pauseTutoMain = false; }
float MainTuto::InactiveTime() { return _inactiveTime; }
void MainTuto::SetInactiveTime(float seconds) { _inactiveTime = seconds; }

void MainTuto::FrameStep() {
    // What it points at may lie below a pop-up that came later.
    const bool couverte = PopupManager::HasPopupAffiche() && !surPopup;
    mainAnim->Get<SortingGroup>()->sortingLayer = couverte ? SortingLayer::SurFX : SortingLayer::SurPopUp;
    // The layer above is set even during a pause, but touches and pop-ups do not hide a paused
    // hand.
    if (pauseTutoMain) return;
    // A touch does not count in the first step after the time went back to zero. While a pop-up is
    // displayed this runs at each step, so the idle time cannot build up.
    if ((Input::AnythingWentDown() && _inactiveTime > 0) || PopupManager::HasPopupAffiche()) HideMain();
    _inactiveTime += Time::Delta();
    if (isShown || _inactiveTime < tpsMaxShowMain) return;
    _inactiveTime = 0;  // refused, it asks again after as long a time
    // No position of its own: it goes to the kept one or to the common button, and asks first.
    ShowMain({}, false, true, true);
}
