#pragma once
#include <optional>

#include "engine/data/Event.h"
#include "engine/math/Easing.h"
#include "engine/scene/Component.h"

class Camera;
class TouchArea;

/// Drags a content over its own touch area with a finger, the mouse or its wheel. The content glides on after a flick,
/// stretches past its ends while it is held, and springs back.
class SpriteScrollController : public Component {
    COMPONENT(SpriteScrollController)
public:
    enum class Axe { X, Y };

    Ref<SceneObject> ToScroll;  ///< the content, moved in its parent's space

    // Activity

    void Activer();
    void Desactiver();
    void SetIsActive(bool value);  ///< stops whatever moves
    bool IsDown() const { return _isDown; }  ///< the pointer is down on the area
    bool isScrolling() const { return x_.defile || y_.defile; }  ///< dragged or gliding
    bool IsMouseWheelScrolling() const { return _IsMouseWheelScrolling; }
    float ScrollVelocityX() const { return x_.velocite; }  ///< units a frame
    float ScrollVelocityY() const { return y_.velocite; }
    void ScrollEndX() { ScrollEnd(Axe::X); }  ///< not used yet
    void ScrollEndY() { ScrollEnd(Axe::Y); }  ///< not used yet

    // Where the content may go. An axis that does not scroll keeps to its range too.

    bool ScrollableX = false, ScrollableY = false;
    bool ScrollableAll = false;  ///< both in one gesture
    /// From min to max; an inverted range is its minimum alone with PREFERMIN, or its maximum. Counted in the content's
    /// own units: its scale multiplies them.
    void SetContentOverflowX(float min, float max, bool preferMin = true);
    void SetContentOverflowY(float min, float max, bool preferMin = true, bool forceSpringToEdges = true);
    Vec2 GetContentOverflowX() const { return {contentOverflowXMin, contentOverflowXMax}; }
    Vec2 GetContentOverflowY() const { return {contentOverflowYMin, contentOverflowYMax}; }
    float OverflowXMin() const { return Limites(Axe::X).x; }  ///< with the scale; not used yet
    float OverflowXMax() const { return Limites(Axe::X).y; }  ///< not used yet
    float OverflowYMin() const { return Limites(Axe::Y).x; }  ///< not used yet
    float OverflowYMax() const { return Limites(Axe::Y).y; }
    bool LimiteAtteinte() const { return _LimiteAtteinte; }  ///< an end was reported; not used yet
    void DispatchHitLimit(bool debut);                       ///< unless one was reported already

    // Where the content is

    float GetScrollXPositionUnit() const { return Position(Axe::X); }
    float GetScrollYPositionUnit() const { return Position(Axe::Y); }
    /// 0 at the maximum, 1 at the minimum: the other way round than SetScrollPositionX and Y.
    float GetScrollXPosition() const { return Part(Axe::X); }  ///< not used yet
    float GetScrollYPosition() const { return Part(Axe::Y); }  ///< only tests use it yet
    /// At once, from 0 at the minimum to 1 at the maximum.
    void SetScrollPositionX(float value) { Placer(Axe::X, value); }  ///< not used yet
    void SetScrollPositionY(float value) { Placer(Axe::Y, value); }
    /// Not used yet.
    void SetScrollPositionY(float value, float dureeanim, Easing easing = Easing::OutQuart, Action<> onComplete = {},
                            Action<> onCanceled = {}, bool ignoreLimit = false);
    /// To a place in units. It completes also when another such move takes its place; it is cancelled only by a press,
    /// with killTweenOnScroll. PREVENTDISPATCHHITLIMIT: nobody is told when it reaches an end.
    void SetScrollPositionXUnit(float value, float dureeanim = 0.25f, Easing easing = Easing::OutQuart, Action<> onComplete = {},
                                Action<> onCanceled = {}, bool preventDispatchHitLimit = false);
    void SetScrollPositionYUnit(float value, float dureeanim = 0.25f, Easing easing = Easing::OutQuart, Action<> onComplete = {},
                                Action<> onCanceled = {}, bool ignoreLimit = false, bool preventDispatchHitLimit = false);

    // Who is told

    Event<> OnPress, OnRelease;                ///< the pointer went down on the area; it is no longer down
    Event<> StartScroll, StopScroll;           ///< a gesture moves the content; nothing moves it any more
    Event<> StartStopScroll, StartStopScrollX, StartStopScrollY;  ///< the content was let go
    Action<> OnScrollX, OnScrollY;             ///< dragged or glided
    Event<float> OnScrollYPosition;
    Action<> OnSetScrollX, OnSetScrollY;       ///< moved by the program
    Event<float> OnSetScrollYPosition;
    Action<> OnSpring;
    Action<bool> OnHitLimite;                  ///< an end was reached; true: the minimum

    // How it feels

    bool IsElastic = true;          ///< otherwise it stops hard at its ends
    bool EnableMouseScroll = true;  ///< the wheel
    bool killTweenOnScroll = false;     ///< a press takes over from a move by the program; otherwise it waits for its end
    bool ForceScrollVersLeBas = false;  ///< follows a finger upwards only
    float sensibiliteX = 0.04f, sensibiliteY = 0.04f;  ///< units to travel before the content follows
    float ELASTIC_BACK_DURATION = 0.2f;
    float SCROLL_RESISTANCE_COEFFICIENT = 0.5f;  ///< share of the travel beyond an end
    float SCROLL_FRICTION = 0.88f;               ///< share of the speed that a frame of gliding leaves
    float VELOCITY_MULTILICATOR = 1.2f;

    // What its ray sees: layer 8 unless UseLayerMask

    bool UseLayerMask = false;
    int LayerMask = 0;                   ///< the layer of its area
    std::vector<int> BlockingLayerMask;  ///< layers that keep the pointer from it

    // The gesture so far: from the press to the last frame held, and during that frame

    float GetDeltaPositionXScreenUnit() const { return Parcours(&Toucher::pixels).x; }
    float GetDeltaPositionYScreenUnit() const { return Parcours(&Toucher::pixels).y; }
    float GetGlobalVelocityXScreenUnit() const { return Allure(&Toucher::pixels).x; }  ///< a second
    float GetGlobalVelocityYScreenUnit() const { return Allure(&Toucher::pixels).y; }
    Vec2 GetLastDeltaScreenUnit() const { return actuel_.pixels - precedent_.pixels; }  ///< not used yet
    float GetDeltaPositionXWorldUnit() const { return Parcours(&Toucher::monde).x; }    ///< not used yet
    float GetDeltaPositionYWorldUnit() const { return Parcours(&Toucher::monde).y; }    ///< not used yet
    float GetGlobalVelocityXWorldUnit() const { return Allure(&Toucher::monde).x; }     ///< not used yet
    float GetGlobalVelocityYWorldUnit() const { return Allure(&Toucher::monde).y; }     ///< not used yet
    Vec2 GetLastDeltaWorldUnit() const { return actuel_.monde - precedent_.monde; }     ///< not used yet

    void Created() override;
    void FrameStep() override;
    void Disabled() override;

private:
    struct EtatAxe {
        float velocite = 0;
        bool defile = false;
        bool tenu = false;       ///< at its last step
        float parcours = 0;      ///< of the pointer since the drag began
        int images = 0;          ///< held since then
    };
    struct Toucher {
        Vec2 pixels, monde;
        double temps = 0;
    };

    EtatAxe& Etat(Axe axe) { return axe == Axe::X ? x_ : y_; }
    bool Scrollable(Axe axe) const { return axe == Axe::X ? ScrollableX : ScrollableY; }
    Vec2 Limites(Axe axe) const;
    float Position(Axe axe) const;
    float Part(Axe axe) const;
    Vec2 Parcours(Vec2 Toucher::*ou) const { return actuel_.*ou - debut_.*ou; }
    Vec2 Allure(Vec2 Toucher::*ou) const;

    bool SuivrePointeur();
    bool SuivreMolette(bool dessus);
    void ChoisirAxe();
    void Defiler(Axe axe, bool down, Vec2 delta, float deltaT);
    void Glisser(Axe axe);
    void Tirer(Axe axe, float delta, float deltaT);
    void ScrollEnd(Axe axe);
    void Ressort();
    void TesterLimites();
    void SetContentOverflow(Axe axe, float min, float max, bool preferMin, bool spring);
    void Placer(Axe axe, float value);
    void Deplacer(Axe axe, float value, float duree, Easing easing, Action<> onComplete, Action<> onCanceled,
                  bool ignoreLimit, bool preventDispatchHitLimit);
    void FinDeplacement(Axe axe);
    void DireDefile(Axe axe);
    void DirePlace(Axe axe);
    void Immobiliser();

    float contentOverflowYMax = 0, contentOverflowYMin = 0, contentOverflowXMax = 0, contentOverflowXMin = 0;
    Ref<Camera> CameraMain;
    Ref<TouchArea> mCollider;
    bool isActive = true, isAwake = false, _isActive = true;

    EtatAxe x_, y_;
    bool _isDown = false;
    Toucher debut_, actuel_, precedent_;
    Vec2 _lastPos, lastPos;             ///< where the pointer is in the world, this frame and at the last step
    bool invalidateLastPos = true;
    std::optional<Vec2> clicPos;        ///< where the gesture began
    Vec3 startPosition, scrollPosition;
    double lastTime = 0;
    bool _LimiteAtteinte = false;

    bool tweening = false;              ///< moved by the program
    Action<> OnSetScrollComplete, OnSetScrollCanceled;

    Vec2 WheelScrollDelta;
    int WheelScrollCnt = 0;
    bool _IsMouseWheelScrolling = false;
};
