#pragma once
#include <optional>

#include "engine/core/Action.h"
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

class Animator;

/// The hand that shows the player where to tap or swipe. Unless it is paused, any touch hides it, and it comes back after a
/// few idle seconds. There is one; without it nothing happens.
class MainTuto : public Component {
    COMPONENT(MainTuto)
public:
    // Showing. USEPOSITION: at the kept position, or else at the common button; KEEPPOSITION: POSITIONMAIN is kept from now on.

    static void ShowMain(std::optional<Vec3> positionMain = {}, bool keepPosition = false, bool usePosition = false,
                         bool executeOnBeforeMainTuto = true);
    static void ResetPositionMain();  ///< none is kept
    static void AnimMainScroll(bool scroll);  ///< from now on it swipes
    static void HideMain();
    static bool IsShown();

    /// Asked before it shows, with what it must call to let it show or not.
    static Action<Action<bool>> onBeforeShowMainTuto;

    // At a place that is named first; not used yet

    static void PrepareMain(Ref<SceneObject> position);
    static Ref<SceneObject> GetPositionPrepare();
    static void ShowMainPrepare(bool keepPosition, bool usePosition, bool executeOnBeforeMainTuto);

    // Without counting as shown

    static void ShowMainHesite(const Vec3& position);
    static void DeplaceMain(const Vec3& position, float duration);

    // Coming and going by itself

    static void PauseMainTuto();
    static void ResumeMainTuto();
    static float InactiveTime();                 ///< seconds without a touch; not used yet
    static void SetInactiveTime(float seconds);  ///< not used yet

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    void Montrer(std::optional<Vec3> positionMain, bool keepPosition, bool usePosition);
    void Placer(const Vec3& position, const char* geste);
    void ResetMainTuto();
    Task<> OnResize();

    Ref<SceneObject> mainAnim;
    Ref<Animator> animatorMain;
    float tpsMaxShowMain = 5;

    Ref<SceneObject> _posPrepareMain;
    std::optional<Vec3> _positionMain;
    bool isMainScroll = false, isShown = false;
    bool surPopup = false;  ///< it points at something of a pop-up
};
