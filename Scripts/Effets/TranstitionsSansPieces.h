#pragma once
#include <optional>

#include "Scripts/Effets/EcranCharge.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"
#include "engine/math/Easing.h"

class Camera;
class ScreenImage;

/// Covers a change of screen without coins. One runs at a time: a newer one takes over, and the older one's OnCancel comes
/// instead of its OnComplete. The game itself lets coins rain, see Transitions.
class TranstitionSansPieces : public AsyncBehaviour {
    COMPONENT(TranstitionSansPieces)
public:
    using Infos = EcranCharge::Infos;

    // Without a duration (below 0) or an easing it takes its own.

    void StartTransition(Infos infos, float duration = -1, std::optional<Easing> ease = {});
    /// For a new screen that is there at once.
    Infos DoTransition(Action<> OnTransition, Action<> OnComplete = {}, float duration = -1, std::optional<Easing> ease = {});
    /// For one that is made of a template with a T, see EcranCharge.
    template <class T>
    Task<Ref<T>> TransitionFromResources(std::string name, Action<Infos, Ref<T>> OnTransition, Action<Ref<T>> OnComplete = {},
                                         float duration = -1, std::optional<Easing> ease = {}) {
        const Action<Infos> couvrir(this, [this, duration, ease](Infos infos) { StartTransition(infos, duration, ease); });
        return EcranCharge::Charger<T>(couvrir, CancelSource(*this), std::move(name), std::move(OnTransition), std::move(OnComplete));
    }
    void ForceCompleteCurrent();

protected:
    virtual Task<> Jouer(Infos infos, float duration) = 0;
    virtual void Cacher() = 0;
    /// Calls MONTRER with the share that has passed, eased, once a frame.
    Task<> Passer(float duration, Action<float> montrer);
    void Couvrir(Infos infos);  ///< the screen may change
    Task<> AttendreVue(Infos infos);

    float durationBase = 0.8f;
    Easing easeBase = Easing::Linear;

private:
    Task<> Suivre(Infos infos, float duration);
    Infos _currentInfo;
    Easing ease_ = Easing::Linear;  ///< of the one that runs
};

/// The picture of the old screen breaks up, and that of the new one comes together.
class TranstitionGlitch : public TranstitionSansPieces {
    COMPONENT(TranstitionGlitch)
protected:
    Task<> Jouer(Infos infos, float duration) override;
    void Cacher() override;

private:
    Task<> TakeScreenshot();       ///< shows the world as it is now
    Ref<Camera> cameraScreenshot;  ///< sees it without what covers it; switched off in between
    Ref<ScreenImage> transition;
};

/// Like a screen that is switched off, or on: all shrinks into a line, or grows out of it.
class TranstitionOnOff : public TranstitionSansPieces {
    COMPONENT(TranstitionOnOff)
public:
    bool reversed = false;  ///< the cover grows before the change, instead of shrinking after it

protected:
    Task<> Jouer(Infos infos, float duration) override;
    void Cacher() override;

private:
    Ref<SceneObject> _parent, _line, _tr;  ///< all of it; the line; what grows and shrinks
    Ref<ScreenImage> _fond;
    float scaleBase = 1;
};
