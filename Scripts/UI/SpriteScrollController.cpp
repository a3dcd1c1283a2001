/*
 * Moves a content along one or both axes: held by the pointer or the wheel, gliding with friction
 * once let go, or tweened by the program. Each frame the pointer is read first, then an axis is
 * chosen for the gesture, and each scrolling axis takes one step from its own state in x_ or y_.
 * The steps share scrollPosition, a copy of the content's local position that must be read anew
 * before it is changed and written back. A programmed move sets tweening, which suspends the frame
 * step unless killTweenOnScroll lets a press take over.
 */
#include "Scripts/UI/SpriteScrollController.h"

#include "Scripts/UI/InputHelper.h"
#include "Scripts/UI/RayonToucher.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(SpriteScrollController, Component) {
    REQUIRED(ToScroll);
    FIELD(isActive);
    FIELD(ScrollableX);
    FIELD(ScrollableY);
    FIELD(ScrollableAll);
    FIELD(contentOverflowYMax);
    FIELD(contentOverflowYMin);
    FIELD(contentOverflowXMax);
    FIELD(contentOverflowXMin);
    FIELD(IsElastic);
    FIELD(EnableMouseScroll);
    FIELD(killTweenOnScroll);
    FIELD(ForceScrollVersLeBas);
    FIELD(sensibiliteX);
    FIELD(sensibiliteY);
    FIELD(ELASTIC_BACK_DURATION);
    FIELD(SCROLL_RESISTANCE_COEFFICIENT);
    FIELD(SCROLL_FRICTION);
    FIELD(VELOCITY_MULTILICATOR);
    FIELD(UseLayerMask);
    FIELD(LayerMask);
    FIELD(BlockingLayerMask);
    FIELD(OnScrollYPosition);
    FIELD(OnSetScrollYPosition);
    FIELD(StartScroll);
    FIELD(StopScroll);
    FIELD(StartStopScroll);
    FIELD(StartStopScrollX);
    FIELD(StartStopScrollY);
}

namespace {

using Axe = SpriteScrollController::Axe;
constexpr Axe AXES[] = {Axe::X, Axe::Y};
constexpr float EPSILON_SCROLL = 0.001f;  // slower, it stands still
constexpr float CRAN_MOLETTE = 0.2f;      // units for a notch and a frame

float& Sur(Vec3& v, Axe axe) { return axe == Axe::X ? v.x : v.y; }
float Sur(Vec2 v, Axe axe) { return axe == Axe::X ? v.x : v.y; }
Axe Autre(Axe axe) { return axe == Axe::X ? Axe::Y : Axe::X; }

}  // namespace

// Activity

void SpriteScrollController::Created() {
    CameraMain = Camera::Main();
    mCollider = Get<TouchArea>();
    // Activer and Desactiver only record isActive until this is set, so it must come before the
    // call below that applies it to the component and its touch area.
    isAwake = true;
    if (isActive) Activer();
    else Desactiver();
}

void SpriteScrollController::Activer() {
    isActive = true;
    if (!isAwake) return;
    if (mCollider) mCollider->SetEnabled(true);
    SetEnabled(true);
    SetIsActive(true);
}

void SpriteScrollController::Desactiver() {
    isActive = false;
    if (!isAwake) return;
    if (mCollider) mCollider->SetEnabled(false);
    SetEnabled(false);
    SetIsActive(false);
}

void SpriteScrollController::SetIsActive(bool value) {
    _isActive = value;
    // FinDeplacement runs on this kill, so a move by the program completes here, with its
    // callback, and is not cancelled.
    Tweens::Kill(ToScroll);
    Immobiliser();
}

void SpriteScrollController::Disabled() { Immobiliser(); }

void SpriteScrollController::Immobiliser() {
    x_ = y_ = {};
    _isDown = false;
    invalidateLastPos = true;
    clicPos.reset();
}

// The frame

void SpriteScrollController::FrameStep() {
    if (!_isActive || (tweening && !killTweenOnScroll)) return;
    if (!SuivrePointeur()) return;
    if (!isScrolling() && !_isDown) {
        x_.tenu = y_.tenu = false;
        invalidateLastPos = true;
        return;
    }
    // After a pause the reference is the present place, so the first delta is zero: a pointer last
    // seen at 1 and pressed again at 5 does not throw the content by 4.
    if (std::exchange(invalidateLastPos, false)) lastPos = _lastPos;
    Vec2 delta = _lastPos - lastPos;
    lastPos = _lastPos;
    if (_isDown && (!isScrolling() || (ScrollableAll && x_.defile != y_.defile))) ChoisirAxe();

    double t = Time::Now();
    if (isScrolling()) {
        Tweens::Kill(ToScroll);
        for (Axe axe : AXES)
            if (Etat(axe).defile) Defiler(axe, _isDown, delta, float(t - lastTime));
        // Set after the steps, so that listeners called during them can still read the last
        // frame's travel as actuel_ minus precedent_.
        if (_isDown) precedent_ = actuel_;
    }
    lastTime = t;
}

/// False when the wheel did the rest of the frame.
bool SpriteScrollController::SuivrePointeur() {
    Vec2 pixels = InputHelper::GetTouchPosition();
    Ray ray = CameraMain->RayThrough(pixels);
    bool dessus = bool(RayonToucher::Lancer(ray, UseLayerMask, LayerMask, BlockingLayerMask));
    // At the content's depth, whatever was hit: so the content stays under the finger.
    if (dessus) _lastPos = ray.AtZ(ToScroll->Position().z).xy();

    bool avant = std::exchange(_isDown, dessus && InputHelper::IsPressed());
    if (_isDown) {
        if (tweening) {
            // Cleared before the kill below, so that FinDeplacement finds no move to complete; the
            // press itself calls the cancel callback, or the completion one if no other was given.
            tweening = false;
            Action<> complete = std::exchange(OnSetScrollComplete, {}), canceled = std::exchange(OnSetScrollCanceled, {});
            (canceled ? canceled : complete)();
            Tweens::Kill(ToScroll);
        }
        actuel_ = {pixels, _lastPos, Time::Now()};
        if (!avant) {
            debut_ = precedent_ = actuel_;
            OnPress();
        }
        _IsMouseWheelScrolling = false;
        return true;
    }
    if (EnableMouseScroll && SuivreMolette(dessus)) return false;
    clicPos.reset();
    if (avant) OnRelease();
    return true;
}

/// A notch holds the content for three frames and lets it go on the fourth, so that it glides on.
bool SpriteScrollController::SuivreMolette(bool dessus) {
    if (!dessus || (!ScrollableX && !ScrollableY)) return false;
    Axe axe = ScrollableY ? Axe::Y : Axe::X;
    float crans = Sur(Input::Wheel(), axe);
    if (crans != 0) {
        WheelScrollCnt = 3;
        // From rest on Y, a notch of 1 gives -0.2 a frame. The first frame only starts the drag,
        // the next two pull the content by 0.2 each, and the fourth lets it go with the speed
        // gathered.
        WheelScrollDelta = axe == Axe::Y ? Vec2{0, -CRAN_MOLETTE * crans} : Vec2{CRAN_MOLETTE * crans, 0};
        Tweens::Kill(ToScroll);
    } else if (WheelScrollCnt > 0) {
        --WheelScrollCnt;
    } else {
        _IsMouseWheelScrolling = false;
        return false;
    }
    _IsMouseWheelScrolling = true;
    Defiler(axe, WheelScrollCnt > 0, WheelScrollDelta, Time::Delta());
    return true;
}

/// An axis follows once the pointer went far enough along it, and twice as far as across.
void SpriteScrollController::ChoisirAxe() {
    if (!clicPos) clicPos = lastPos;
    Vec2 trajet = lastPos - *clicPos;
    bool defilait = isScrolling();
    for (Axe axe : AXES) {
        Axe autre = Autre(axe);
        float le_long = std::abs(Sur(trajet, axe)), en_travers = std::abs(Sur(trajet, autre));
        // With both thresholds at 0.04, a travel of (0.01, 0.05) picks Y, since 0.05 exceeds both
        // 0.04 and twice 0.01. A travel of (0.03, 0.05) picks neither: 0.05 is under twice 0.03.
        if (!Scrollable(axe) || le_long <= (axe == Axe::X ? sensibiliteX : sensibiliteY) || le_long <= 2 * en_travers) continue;
        if (Scrollable(autre) && !ScrollableAll && Etat(autre).defile) continue;
        Etat(axe).defile = true;
        if (!ScrollableAll) Etat(autre).defile = Etat(autre).tenu = false;
    }
    // StartScroll marks the passage from rest to scrolling, so a second axis that joins does not
    // announce it again.
    if (defilait || !isScrolling()) return;
    Touch::LetGo();  // or the button under the finger would be clicked at the drag's end
    StartScroll();
}

// A step of one axis

void SpriteScrollController::Defiler(Axe axe, bool down, Vec2 delta, float deltaT) {
    float d = Sur(delta, axe);
    if (axe == Axe::Y && ForceScrollVersLeBas && d < 0) return;
    EtatAxe& etat = Etat(axe);
    scrollPosition = ToScroll->LocalPosition();
    // The hold now and the hold at the last step make four cases: free twice glides, newly held
    // starts a drag, held twice pulls, newly free releases.
    if (!down && !etat.tenu) return Glisser(axe);

    if (down && !etat.tenu) {
        Tweens::Kill(ToScroll);
        // Wipes the speed, travel and frame count of the previous gesture. This step moves
        // nothing: it fixes the starting place, to which the later deltas are added.
        etat = {.defile = true};
        Sur(startPosition, axe) = Sur(scrollPosition, axe);
    } else if (down) {
        if (!etat.defile) return;
        Tirer(axe, d, deltaT);
    } else {
        if (axe == Axe::Y && etat.images == 0)
            etat.velocite = etat.defile ? d / (deltaT + 1) * VELOCITY_MULTILICATOR * 0.8f + etat.velocite * 0.2f : 0;
        if (std::abs(etat.velocite) < EPSILON_SCROLL) {
            etat.velocite = 0;
            ScrollEnd(axe);
        }
        // Past an end this clears defile, so the glide below is skipped and the content is left to
        // the spring.
        Ressort();
        StartStopScroll();
        (axe == Axe::X ? StartStopScrollX : StartStopScrollY)();
        etat.tenu = false;
        // Tested after the events, because a listener may have started a move through Deplacer,
        // which ends the scroll.
        if (etat.defile) Glisser(axe);  // from this very frame on
        return;
    }
    if (etat.defile) {
        ToScroll->SetLocalPosition(scrollPosition);
        DireDefile(axe);
    }
    etat.tenu = down;
}

void SpriteScrollController::Glisser(Axe axe) {
    EtatAxe& etat = Etat(axe);
    if (std::abs(etat.velocite) <= EPSILON_SCROLL) {
        // Past an end, Ressort clears this axis's defile, so ScrollEnd returns before it can kill
        // the new spring or send StopScroll a second time.
        Ressort();
        return ScrollEnd(axe);
    }
    // Friction and speed count per frame, not per second: 0.1 with a friction of 0.88 moves the
    // content by 0.088, then by 0.0774.
    etat.velocite *= SCROLL_FRICTION;
    if (std::abs(etat.velocite) < EPSILON_SCROLL) {
        etat.velocite = 0;
    } else {
        Sur(scrollPosition, axe) += etat.velocite;
        ToScroll->SetLocalPosition(scrollPosition);
        DireDefile(axe);
    }
    Ressort();
}

void SpriteScrollController::Tirer(Axe axe, float delta, float deltaT) {
    EtatAxe& etat = Etat(axe);
    ++etat.images;
    etat.parcours += delta;
    // Added to the start, not to the place shown, so that the resistance below is not applied
    // again to its own result at each frame.
    float cible = Sur(startPosition, axe) + etat.parcours;
    Vec2 limites = Limites(axe);
    float dedans = Clamp(cible, limites.x, limites.y);
    if (cible != dedans) {
        if (IsElastic) {
            // With an end at 2 and a coefficient of 0.5, a target of 2.4 shows at 2.2.
            cible = Lerp(dedans, cible, SCROLL_RESISTANCE_COEFFICIENT);
        } else {
            // The drag begins anew at the end, so that moving back responds at once.
            cible = Sur(startPosition, axe) = dedans;
            etat.parcours = 0;
            clicPos = lastPos;
        }
    }
    TesterLimites();
    Sur(scrollPosition, axe) = cible;
    // Weighs this frame at 0.8 and the past at 0.2, which smooths the flick. From rest, a delta of
    // 0.1 in 0.02 s with a factor of 1.2 gives about 0.094. A pointer held still divides the speed
    // by five each frame, so a pause before letting go removes the glide.
    etat.velocite = etat.defile ? delta / (deltaT + 1) * VELOCITY_MULTILICATOR * 0.8f + etat.velocite * 0.2f : 0;
}

void SpriteScrollController::ScrollEnd(Axe axe) {
    EtatAxe& etat = Etat(axe);
    if (!etat.defile) return;
    Tweens::Kill(ToScroll);
    etat.velocite = 0;
    etat.defile = etat.tenu = false;
    if (isScrolling()) return;
    invalidateLastPos = true;
    clicPos.reset();
    StopScroll();
}

// The ends

Vec2 SpriteScrollController::Limites(Axe axe) const {
    Vec2 limites = axe == Axe::X ? GetContentOverflowX() : GetContentOverflowY();
    return limites * Sur(ToScroll->LocalScale().xy(), axe);
}

void SpriteScrollController::Ressort() {
    scrollPosition = ToScroll->LocalPosition();
    bool defilait = isScrolling(), dehors = false;
    Vec3 cible = scrollPosition;
    for (Axe axe : AXES) {
        Vec2 limites = Limites(axe);
        float& place = Sur(cible, axe);
        float dedans = Clamp(place, limites.x, limites.y);
        if (place == dedans) continue;
        place = dedans;
        dehors = true;
        Etat(axe).defile = Etat(axe).tenu = false;
        Etat(axe).velocite = 0;
    }
    if (!dehors) {
        TesterLimites();
    } else if (Tweens::Kill(ToScroll); IsElastic) {
        Tweens::MoveLocal(*ToScroll, cible, ELASTIC_BACK_DURATION)
            .Ease(Easing::OutCubic)
            .OnStep({this, [this] {
                OnSpring();
                TesterLimites();
            }})
            .OnEnd({this, [this] { OnSpring(); }});
    } else {
        ToScroll->SetLocalPosition(cible);
        OnSpring();
        TesterLimites();
    }
    // Only the call that ends the last scrolling axis sends StopScroll; an axis still within its
    // range keeps scrolling.
    if (defilait && !isScrolling()) StopScroll();
}

void SpriteScrollController::TesterLimites() {
    // Reports one end at most, Y before X. A place exactly on an end counts as reached, and the
    // flag falls only when every scrollable axis lies strictly inside its range.
    for (Axe axe : {Axe::Y, Axe::X}) {
        Vec2 limites = Limites(axe);
        float place = Sur(scrollPosition, axe);
        if (!Scrollable(axe) || (limites.x < place && place < limites.y)) continue;
        return DispatchHitLimit(std::abs(place - limites.x) < std::abs(place - limites.y));
    }
    _LimiteAtteinte = false;
}

void SpriteScrollController::DispatchHitLimit(bool debut) {
    if (std::exchange(_LimiteAtteinte, true)) return;
    OnHitLimite(debut);
}

void SpriteScrollController::SetContentOverflowX(float min, float max, bool preferMin) {
    SetContentOverflow(Axe::X, min, max, preferMin, true);
}

void SpriteScrollController::SetContentOverflowY(float min, float max, bool preferMin, bool forceSpringToEdges) {
    SetContentOverflow(Axe::Y, min, max, preferMin, forceSpringToEdges);
}

void SpriteScrollController::SetContentOverflow(Axe axe, float min, float max, bool preferMin, bool spring) {
    if (min > max) (preferMin ? max : min) = preferMin ? min : max;
    (axe == Axe::X ? contentOverflowXMin : contentOverflowYMin) = min;
    (axe == Axe::X ? contentOverflowXMax : contentOverflowYMax) = max;
    Vec2 limites = Limites(axe);
    float place = Position(axe);
    // Set without a report, before the spring: an end that is reached only because the range
    // changed is not announced.
    _LimiteAtteinte = place <= limites.x || place >= limites.y;
    if (spring) Ressort();
}

// Where the content is

float SpriteScrollController::Position(Axe axe) const { return Sur(ToScroll->LocalPosition().xy(), axe); }

float SpriteScrollController::Part(Axe axe) const {
    Vec2 limites = Limites(axe);
    // For a range of -4 to 0, a position of -1 gives 0.25, while Placer needs 0.75 for that same
    // place. An empty range gives 0 rather than a division by zero.
    return limites.x == limites.y ? 0 : (Position(axe) - limites.y) / (limites.x - limites.y);
}

void SpriteScrollController::Placer(Axe axe, float value) {
    ScrollEnd(axe);
    if (value <= 0 || value >= 1) _LimiteAtteinte = true;
    Vec2 limites = Limites(axe);
    scrollPosition = ToScroll->LocalPosition();
    Sur(scrollPosition, axe) = Lerp(limites.x, limites.y, Clamp01(value));
    ToScroll->SetLocalPosition(scrollPosition);
    DirePlace(axe);
}

void SpriteScrollController::SetScrollPositionY(float value, float dureeanim, Easing easing, Action<> onComplete,
                                                Action<> onCanceled, bool ignoreLimit) {
    Vec2 limites = Limites(Axe::Y);
    SetScrollPositionYUnit(Lerp(limites.x, limites.y, value), dureeanim, easing, onComplete, onCanceled, ignoreLimit);
}

void SpriteScrollController::SetScrollPositionXUnit(float value, float dureeanim, Easing easing, Action<> onComplete,
                                                    Action<> onCanceled, bool preventDispatchHitLimit) {
    Deplacer(Axe::X, value, dureeanim, easing, onComplete, onCanceled, false, preventDispatchHitLimit);
}

void SpriteScrollController::SetScrollPositionYUnit(float value, float dureeanim, Easing easing, Action<> onComplete,
                                                    Action<> onCanceled, bool ignoreLimit, bool preventDispatchHitLimit) {
    Deplacer(Axe::Y, value, dureeanim, easing, onComplete, onCanceled, ignoreLimit, preventDispatchHitLimit);
}

void SpriteScrollController::Deplacer(Axe axe, float value, float duree, Easing easing, Action<> onComplete,
                                      Action<> onCanceled, bool ignoreLimit, bool preventDispatchHitLimit) {
    const bool bougeait = Etat(axe).defile;
    ScrollEnd(axe);
    Vec2 limites = Limites(axe);
    if (!ignoreLimit) value = Clamp(value, limites.x, limites.y);
    if (preventDispatchHitLimit && (value <= limites.x || value >= limites.y)) _LimiteAtteinte = true;
    Tweens::Kill(ToScroll);  // a move that still runs completes here

    if (duree <= 0) {
        scrollPosition = ToScroll->LocalPosition();
        Sur(scrollPosition, axe) = value;
        ToScroll->SetLocalPosition(scrollPosition);
        DirePlace(axe);
        return onComplete();
    }
    // Must follow the kill above, as must the two callbacks: otherwise the old move's
    // FinDeplacement would clear the flag and call the new completion.
    tweening = true;
    OnSetScrollComplete = std::move(onComplete);
    OnSetScrollCanceled = std::move(onCanceled);
    Tween trajet = axe == Axe::X ? Tweens::MoveLocalX(*ToScroll, value, duree) : Tweens::MoveLocalY(*ToScroll, value, duree);
    if (bougeait) trajet.GoesOn();
    trajet.Ease(easing)
        .OnStep({this, [this, axe] { DirePlace(axe); }})
        .OnKill({this, [this, axe] { FinDeplacement(axe); }});
}

void SpriteScrollController::FinDeplacement(Axe axe) {
    if (!tweening) return;
    tweening = false;  // first: who is told may start the next move
    OnSetScrollCanceled = {};
    // Emptied before it is called, so that a move started inside keeps callbacks of its own.
    std::exchange(OnSetScrollComplete, {})();
    DirePlace(axe);
    TesterLimites();
}

void SpriteScrollController::DireDefile(Axe axe) {
    (axe == Axe::X ? OnScrollX : OnScrollY)();
    if (axe == Axe::Y) OnScrollYPosition(Position(axe));
}

void SpriteScrollController::DirePlace(Axe axe) {
    scrollPosition = ToScroll->LocalPosition();
    (axe == Axe::X ? OnSetScrollX : OnSetScrollY)();
    if (axe == Axe::Y) OnSetScrollYPosition(Position(axe));
}

Vec2 SpriteScrollController::Allure(Vec2 Toucher::*ou) const {
    double duree = actuel_.temps - debut_.temps;
    // Two equal times, as on the press frame, give zero instead of a division by zero. A travel of
    // 30 over 0.25 s gives 120 a second.
    return duree > 0 ? Parcours(ou) / float(duree) : Vec2();
}
